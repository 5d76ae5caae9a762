using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace Korvessa.Server;

/// <summary>All data in one file, which needs nobody to look after it.</summary>
public sealed class SqliteStore(string file) : Store
{
    const int Busy = 5, Locked = 6, NoMemory = 7, ReadOnly = 8, Failed = 10, Damaged = 11, Full = 13, CantOpen = 14, NoDatabase = 26;
    const long LeastRoom = 1 << 20;
    const string FullDisc = "the disc is full, so make room on it.";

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
        var place = new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false, DefaultTimeout = 30 };
        var connection = new SqliteConnection(place.ToString());
        connection.Open();
        return connection;
    }

    protected internal override void Begin(Data data) => data.Run($"BEGIN IMMEDIATE");

    protected internal override bool IsTrouble(DbException error) =>
        error is SqliteException { SqliteErrorCode: Busy or Locked or NoMemory or ReadOnly or Failed or Damaged or Full or CantOpen or NoDatabase };

    protected override string ReasonOf(Exception error) => error switch
    {
        SqliteException { SqliteErrorCode: Full } => FullDisc,
        SqliteException { SqliteErrorCode: Failed } when IsDiscFull() => FullDisc,
        SqliteException { SqliteErrorCode: CantOpen } when !File.Exists(file) => $"{file} isn't there any more.",
        SqliteException { SqliteErrorCode: ReadOnly or CantOpen } => $"{file} can't be written by this user, and perhaps belongs to another.",
        _ => base.ReasonOf(error),
    };

    bool IsDiscFull()
    {
        try { return new DriveInfo(Path.GetDirectoryName(Path.GetFullPath(file))!).AvailableFreeSpace < LeastRoom; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException) { return false; } // it is gone, or a network's
    }

    /// <exception cref="StoreException">The file is damaged.</exception>
    internal void RefuseDamage()
    {
        if (File.Exists(file) && DamageTo(file) is not "" and var damage)
            throw new StoreException($"{file} can't be used, and was left as it is: {damage}\nTo go back to a backup, type: ./play serve restore FILE");
    }

    /// <summary>Empty if there is none. A full disc and the like are no damage.</summary>
    static string DamageTo(string file)
    {
        try
        {
            using var data = new Data(Connect(file, SqliteOpenMode.ReadOnly));
            return data.Text($"PRAGMA quick_check(1)") is "ok" ? "" : "it is damaged";
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Damaged or NoDatabase) { return error.Message; }
    }

    protected override void Copy(string copy) => Read(data => data.Run($"VACUUM INTO {copy}"));

    protected override string FaultOf(string copy)
    {
        if (DamageTo(copy) is not "" and var damage) return damage;
        using var data = new Data(Connect(copy, SqliteOpenMode.ReadOnly));
        return data.Number($"SELECT COUNT(*) FROM sqlite_master WHERE name = 'accounts'") == 1 ? "" : "it holds no server's data";
    }

    protected internal override int LastWarband(Data data) => (int)data.Number($"SELECT seq FROM sqlite_sequence WHERE name = 'warbands'");

    protected internal override void SkipNumbers(Data data, int least)
    {
        data.Run($"""
            INSERT INTO sqlite_sequence (name, seq) SELECT name, 0 FROM sqlite_master
            WHERE type = 'table' AND sql LIKE '%AUTOINCREMENT%' AND name NOT IN (SELECT name FROM sqlite_sequence)
            """);
        data.Run($"UPDATE sqlite_sequence SET seq = MAX(seq, {least}) + {Skipped}");
    }

    protected override bool Replace(string copy, string aside, Action<Store> prepare)
    {
        string beside = $"{file}.restored-{Guid.NewGuid():N}"; // what a restore that broke off has left stays out of this one, and may be the copy
        try
        {
            File.Copy(copy, beside);
            using (var restored = new SqliteStore(beside)) prepare(restored);
        }
        catch
        {
            foreach (string end in new[] { "", "-wal", "-shm" }) File.Delete(beside + end);
            throw;
        }
        foreach (string end in new[] { "-wal", "-shm" }) // a server that died has left there what isn't in its file yet
            if (File.Exists(file + end)) File.Move(file + end, aside + end);
        if (File.Exists(file)) File.Replace(beside, file, aside); // in one step: without a file a server would begin a new one
        else File.Move(beside, file);
        return File.Exists(aside);
    }
}
