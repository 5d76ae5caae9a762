using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace Korvessa.Server;

/// <summary>All data in one file, which needs nobody to look after it.</summary>
public sealed class SqliteStore(string file) : Store
{
    const int Busy = 5, Locked = 6, NoMemory = 7, ReadOnly = 8, Failed = 10, Damaged = 11, Full = 13, CantOpen = 14, NoDatabase = 26;

    // Else it counts its memory, for which all threads that read have to wait for each other.
    static SqliteStore()
    {
        SQLitePCL.Batteries_V2.Init();
        SQLitePCL.raw.sqlite3_config(SQLitePCL.raw.SQLITE_CONFIG_MEMSTATUS, 0);
    }

    protected internal override (string, string)[] Dialect => [("SERIAL", "INTEGER PRIMARY KEY AUTOINCREMENT"), ("BYTES", "BLOB")];

    protected override DbConnection Connect()
    {
        var connection = Connect(file, SqliteOpenMode.ReadWriteCreate);
        using var settings = connection.CreateCommand();
        settings.CommandText = "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON";
        settings.ExecuteNonQuery();
        return connection;
    }

    static SqliteConnection Connect(string file, SqliteOpenMode mode)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false, DefaultTimeout = 30 }.ToString());
        connection.Open();
        return connection;
    }

    protected internal override void Begin(Data data) => data.Run($"BEGIN IMMEDIATE");

    protected internal override bool IsTrouble(DbException error) =>
        error is SqliteException { SqliteErrorCode: Busy or Locked or NoMemory or ReadOnly or Failed or Damaged or Full or CantOpen or NoDatabase };

    /// <summary>What is wrong with a file; empty if nothing is. It is only read.</summary>
    internal static string FaultOf(string file)
    {
        try
        {
            using var data = new Data(Connect(file, SqliteOpenMode.ReadOnly));
            return data.Text($"PRAGMA quick_check(1)") is "ok" ? "" : "it is damaged";
        }
        catch (SqliteException error) { return error.Message; }
    }

    public override void BackUp(string copy) => Read(data => data.Run($"VACUUM INTO {copy}"));

    /// <summary>Puts a backup in place of the file, which is only set aside.</summary>
    /// <returns>Where it lies now; empty if there was none.</returns>
    internal static string Restore(string file, string backup)
    {
        if (FaultOf(backup) is not "" and var fault) throw new StoreException($"{backup} is no good backup, so nothing was changed: {fault}");
        string aside = "";
        for (int i = 1; File.Exists(file) && (aside == "" || File.Exists(aside)); i++) aside = $"{file}.replaced{i}";
        string beside = file + ".restored";
        File.Copy(backup, beside, overwrite: true);
        foreach (string end in new[] { "-wal", "-shm", "" }) // what isn't in the file yet lies beside it
            if (File.Exists(file + end)) File.Move(file + end, aside + end);
        File.Move(beside, file);
        return aside;
    }
}
