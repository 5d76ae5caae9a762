using System.ComponentModel;
using System.Data.Common;
using System.Diagnostics;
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
    protected internal override bool IsTrouble(DbException error) => error is not PostgresException { SqlState: ['2' or '4', ..] };

    protected override void Copy(string file) => Run("pg_dump", "--format=custom", $"--file={file}");

    protected override string FaultOf(string copy)
    {
        try { return Run("pg_restore", "--list", copy).Contains(" accounts ") ? "" : "it holds no server's data"; }
        catch (StoreException error) { return error.Message; }
    }

    protected override string Replace(string copy)
    {
        Run("pg_restore", "--clean", "--if-exists", "--no-owner", "--single-transaction", $"--dbname={new NpgsqlConnectionStringBuilder(connection).Database}", copy);
        return "";
    }

    /// <summary>Lets one of the database's own programs work.</summary>
    /// <returns>What it says.</returns>
    string Run(string program, params string[] args)
    {
        var place = new NpgsqlConnectionStringBuilder(connection);
        var start = new ProcessStartInfo(program, args) { RedirectStandardOutput = true, RedirectStandardError = true };
        (string name, string? value)[] settings = [("PGHOST", place.Host), ("PGPORT", $"{place.Port}"), ("PGDATABASE", place.Database), ("PGUSER", place.Username), ("PGPASSWORD", place.Password)];
        foreach (var (name, value) in settings)
            if (value != null) start.Environment[name] = value;
        try
        {
            using var running = Process.Start(start)!;
            var trouble = running.StandardError.ReadToEndAsync();
            string said = running.StandardOutput.ReadToEnd();
            running.WaitForExit();
            return running.ExitCode == 0 ? said : throw new StoreException($"{program} failed: {trouble.Result}");
        }
        catch (Win32Exception error) { throw new StoreException($"This needs {program}, which comes with PostgreSQL: {error.Message}", error); }
    }

    public override void Dispose()
    {
        base.Dispose();
        source.Dispose();
    }
}
