using System.Data.Common;
using Npgsql;

namespace Korvessa.Server;

/// <summary>All data in a PostgreSQL database, which several servers may share.</summary>
public sealed class PostgresStore(string connection) : Store
{
    readonly NpgsqlDataSource source = NpgsqlDataSource.Create(new NpgsqlConnectionStringBuilder(connection) { MaxAutoPrepare = 200, AutoPrepareMinUsages = 2 });

    protected internal override (string, string)[] Dialect => [("SERIAL", "integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY"), ("BYTES", "bytea")];

    protected override DbConnection Connect() => source.OpenConnection();

    protected internal override void Begin(Data data)
    {
        data.Run($"BEGIN");
        data.Run($"SELECT pg_advisory_xact_lock(8888)"); // as if all servers had one writer
    }

    // What a command gets wrong comes back as an error about it; everything else is about the line, the disc or the memory.
    protected internal override bool IsTrouble(DbException error) =>
        error is not PostgresException { SqlState: ['0' or '2' or '4', ..] };

    public override void BackUp(string file) => throw new NotImplementedException();

    public override void Dispose()
    {
        base.Dispose();
        source.Dispose();
    }
}
