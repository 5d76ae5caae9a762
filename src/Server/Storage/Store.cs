using System.Collections.Concurrent;
using System.Data.Common;

namespace Korvessa.Server;

/// <summary>
/// All that the server must never forget. Reads go on side by side; changes are made one after another, so that each sees
/// all before it and none has to reckon with another beside it.
/// </summary>
public abstract class Store : IDisposable
{
    readonly ConcurrentBag<Data> resting = [];
    readonly Lazy<Writer> writer;

    protected Store() => writer = new(() => new Writer(this));

    /// <summary>What the scripts call by a word of their own, since databases differ there.</summary>
    protected internal abstract (string word, string meaning)[] Dialect { get; }

    protected abstract DbConnection Connect();

    /// <summary>Begins a change that no other server makes at the same time.</summary>
    protected internal abstract void Begin(Data data);

    /// <summary>Whether the trouble is the database's own, such as a full disc, and not the command's.</summary>
    protected internal abstract bool IsTrouble(DbException error);

    /// <summary>Keeps all data as they are now in a file, while others go on working.</summary>
    public abstract void BackUp(string file);

    static string FileIn(string folder) => Path.Combine(folder, "server.db");

    /// <summary>The data of a server, brought up to date.</summary>
    /// <exception cref="StoreException">They can't be used; nothing was changed.</exception>
    public static Store Open(ServeOptions options)
    {
        Directory.CreateDirectory(options.data);
        string file = FileIn(options.data), backup = Path.Combine(options.data, "before-update");
        if (options.database == "" && File.Exists(file) && SqliteStore.FaultOf(file) is not "" and var fault)
            throw new StoreException($"{file} can't be used, and was left as it is: {fault}\nTo go back to a backup, type: ./play serve restore FILE");
        Store store = options.database == "" ? new SqliteStore(file) : new PostgresStore(options.database);
        try
        {
            Scripts.BringUpToDate(store, () =>
            {
                File.Delete(backup);
                store.BackUp(backup);
            });
            return store;
        }
        catch (DbException error)
        {
            store.Dispose();
            throw new StoreException($"The data can't be used: {error.Message}", error);
        }
    }

    /// <summary>Goes back to a backup, which nobody may work with meanwhile.</summary>
    /// <returns>One sentence about what was done.</returns>
    internal static string Restore(ServeOptions options, string backup)
    {
        if (options.database != "")
        {
            PostgresStore.Restore(options.database, backup);
            return "The data are as they were in the backup.";
        }
        string aside = SqliteStore.Restore(FileIn(options.data), backup);
        return $"The data are as they were in the backup.{(aside == "" ? "" : $" What was there lies in {aside} now.")}";
    }

    internal Data Open() => new(Connect());

    public T Read<T>(Func<Data, T> question)
    {
        if (!resting.TryTake(out var data)) data = Open();
        try
        {
            var answer = question(data);
            resting.Add(data);
            return answer;
        }
        catch (DbException error)
        {
            data.Dispose();
            throw IsTrouble(error) ? new StoreException(error.Message, error) : error;
        }
        catch
        {
            resting.Add(data);
            throw;
        }
    }

    /// <summary>Makes a change wholly or, if anything is thrown, not at all. Once the task has ended, it lies on the disc.</summary>
    /// <exception cref="StoreException">The database can't keep it just now.</exception>
    public Task<T> Write<T>(Func<Data, T> change) => writer.Value.Add(change);

    public Task Write(Action<Data> change) => Write(data =>
    {
        change(data);
        return true;
    });

    public virtual void Dispose()
    {
        if (writer.IsValueCreated) writer.Value.Dispose();
        while (resting.TryTake(out var data)) data.Dispose();
        GC.SuppressFinalize(this);
    }
}

/// <summary>The database can't answer or keep anything just now; nothing was changed.</summary>
public sealed class StoreException(string message, Exception? cause = null) : Exception(message, cause);
