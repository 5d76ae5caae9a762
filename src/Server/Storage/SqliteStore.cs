using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace Korvessa.Server;

/// <summary>All data in one file, which needs nobody to look after it.</summary>
public sealed class SqliteStore(string file) : Store
{
    const int Busy = 5, Locked = 6, NoMemory = 7, ReadOnly = 8, Failed = 10, Damaged = 11, Full = 13, CantOpen = 14, NoDatabase = 26;

    protected internal override (string, string)[] Dialect => [("SERIAL", "INTEGER PRIMARY KEY AUTOINCREMENT"), ("BYTES", "BLOB")];

    protected override DbConnection Connect()
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 30 }.ToString());
        connection.Open();
        using var settings = connection.CreateCommand();
        settings.CommandText = "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON";
        settings.ExecuteNonQuery();
        return connection;
    }

    protected internal override void Begin(Data data) => data.Run($"BEGIN IMMEDIATE");

    protected internal override bool IsTrouble(DbException error) =>
        error is SqliteException { SqliteErrorCode: Busy or Locked or NoMemory or ReadOnly or Failed or Damaged or Full or CantOpen or NoDatabase };

    public override void BackUp(string copy) => Read(data => data.Run($"VACUUM INTO {copy}"));
}
