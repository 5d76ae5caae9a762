using System.Collections.Concurrent;
using System.Data.Common;

namespace Korvessa.Server;

/// <summary>
/// All that the server must never forget. Reads go on side by side; changes are made one after another, so that each sees
/// all before it and none has to reckon with another beside it.
/// </summary>
public abstract class Store : IDisposable
{
    /// <summary>More than were given out within the minute in which a restore counts.</summary>
    protected const int Skipped = 1_000_000;

    readonly ConcurrentBag<Data> resting = [];
    readonly Lazy<Writer> writer;
    readonly Silence silence = new();

    protected Store() => writer = new(() => new Writer(this));

    /// <summary>What the scripts call by a word of their own, since databases differ there.</summary>
    protected internal abstract (string word, string meaning)[] Dialect { get; }

    protected abstract DbConnection Connect();

    /// <summary>Begins a change that no other server makes at the same time.</summary>
    protected internal abstract void Begin(Data data);

    /// <summary>Whether the trouble is the database's own, such as a full disc, and not the command's.</summary>
    protected internal abstract bool IsTrouble(DbException error);

    /// <summary>What the trouble is, in words for the operator.</summary>
    protected virtual string ReasonOf(Exception error) => Log.ReasonOf(error);

    internal StoreException TroubleOf(Exception error) => new(ReasonOf(error), error);

    /// <summary>Writes all data as they are now into an empty file, while others go on working.</summary>
    protected abstract void Copy(string file);

    /// <summary>What is wrong with such a copy; empty if nothing is. It is only read.</summary>
    protected abstract string FaultOf(string copy);

    /// <summary>Puts a sound copy in the place of all data.</summary>
    /// <param name="aside">Where those are kept; nothing is there yet.</param>
    /// <param name="prepare">Makes the copy fit for use.</param>
    /// <returns>Whether there were any.</returns>
    protected abstract bool Replace(string copy, string aside, Action<Store> prepare);

    /// <summary>The highest number that a warband has ever had.</summary>
    protected internal abstract int LastWarband(Data data);

    /// <summary>Lets whatever is new have much higher numbers, and none below this one.</summary>
    protected internal abstract void SkipNumbers(Data data, int least);

    /// <summary>Whether it was waited for in vain.</summary>
    protected virtual bool IsSilence(Exception error) => false;

    /// <summary>Whether only this line is dead, perhaps for long, and another may be better.</summary>
    protected internal virtual bool IsOfLine(DbException error) => false;

    static string FileIn(string folder) => Path.Combine(folder, "server.db");

    static Store Of(DataOptions place)
    {
        OwnFiles.Protect(place.data);
        return place.database == "" ? new SqliteStore(FileIn(place.data)) : new PostgresStore(place.database);
    }

    /// <summary>The data of a server, brought up to date.</summary>
    /// <exception cref="StoreException">They can't be used; nothing was changed.</exception>
    public static Store Open(DataOptions place)
    {
        Directory.CreateDirectory(place.data);
        return Open(place, store =>
        {
            if (store is SqliteStore file) file.RefuseDamage();
            Scripts.BringUpToDate(store, () => store.BackUp(Path.Combine(place.data, "before-update")));
        });
    }

    /// <summary>The data of a server that may be running meanwhile. Only a server itself makes tables and brings them up to date.</summary>
    /// <param name="toChange">Whether the tables have to be those that this program knows.</param>
    /// <exception cref="StoreException">There are none, or they can't be used; nothing was changed.</exception>
    internal static Store OpenAsItIs(DataOptions place, bool toChange = true)
    {
        if (place.database == "" && !IsThere(FileIn(place.data))) throw new StoreException($"No server keeps its data in {Path.GetFullPath(place.data)}.");
        return Open(place, store => Scripts.Check(store, toChange));
    }

    /// <exception cref="UnauthorizedAccessException">This user may not look there.</exception>
    internal static bool IsThere(string file)
    {
        try { return !File.GetAttributes(file).HasFlag(FileAttributes.Directory); }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException) { return false; }
    }

    static Store Open(DataOptions place, Action<Store> check)
    {
        var store = Of(place);
        try
        {
            check(store);
            return store;
        }
        catch (Exception error)
        {
            store.Dispose();
            if (error is not DbException) throw;
            throw new StoreException($"The data can't be used just now, and were left as they are: {store.ReasonOf(error)}", error);
        }
    }

    /// <summary>Keeps all data as they are now, while others go on working. A file gets this name only once it is whole.</summary>
    /// <exception cref="StoreException">It can't be kept.</exception>
    internal void BackUp(string file)
    {
        string beside = file + ".unfinished";
        try
        {
            File.WriteAllBytes(beside, []);
            Copy(beside);
            if (FaultOf(beside) is not "" and var fault) throw new StoreException(fault);
            File.Move(beside, file, overwrite: true);
        }
        catch (Exception error) when (error is StoreException or IOException or UnauthorizedAccessException)
        {
            throw new StoreException($"{file} can't be made, and there is no backup: {error.Message}", error);
        }
        finally
        {
            if (File.Exists(beside)) File.Delete(beside);
        }
    }

    /// <summary>Goes back to a backup, which nobody may work with meanwhile.</summary>
    /// <returns>One sentence about what was done.</returns>
    internal static string Restore(DataOptions place, string backup, DateTimeOffset now)
    {
        using var store = Of(place);
        if (store.FaultOf(backup) is not "" and var fault) throw new StoreException($"{backup} is no good backup, so nothing was changed: {fault}");
        using var folder = ServerFolder.Take(place.data);
        int number = 1;
        while (File.Exists(Aside())) number++;
        var known = Gap.KnownIn(place);
        bool wereThere = store.Replace(backup, Aside(), restored => Gap.Leave(restored, known, now));
        return $"The data are as they were in the backup.{(wereThere ? $" What was there lies in {Aside()} now." : "")}";

        string Aside() => $"{FileIn(place.data)}.replaced{number}";
    }

    internal Data Open() => new(Connect());

    public T Read<T>(Func<Data, T> question)
    {
        silence.Respect();
        bool isRested = resting.TryTake(out var data);
        try
        {
            data ??= Open();
            var answer = question(data);
            resting.Add(data);
            silence.End();
            return answer;
        }
        catch (DbException error)
        {
            data?.Dispose();
            if (!IsTrouble(error)) throw;
            TakeNote(error);
            if (!isRested || !IsOfLine(error)) throw TroubleOf(error);
        }
        catch
        {
            if (data != null) resting.Add(data);
            throw;
        }
        DropLines(); // this one has died while it rested, and so have the others
        return Read(question);
    }

    /// <summary>What comes next begins on new lines.</summary>
    protected internal virtual void DropLines()
    {
        while (resting.TryTake(out var data)) data.Dispose();
    }

    /// <summary>Lets the writer work, unless it would be in vain.</summary>
    internal void Respect() => silence.Respect();

    internal void TakeNote(Exception? error)
    {
        if (error == null) silence.End();
        else if (IsSilence(error)) silence.Begin();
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
        DropLines();
        GC.SuppressFinalize(this);
    }
}

/// <summary>The database can't answer or keep anything just now; nothing was changed.</summary>
public sealed class StoreException(string message, Exception? cause = null) : Exception(message, cause);
