using System.ComponentModel;
using System.Data.Common;
using System.Diagnostics;
using Npgsql;

namespace Korvessa.Server;

/// <summary>All data in a PostgreSQL database, which several servers may share.</summary>
public sealed class PostgresStore(string connection) : Store
{
    /// <summary>
    /// Whatever the operator writes counts more. Where the database says nothing, its driver waits in turn for a line, for an answer,
    /// and to take the question back; to agree on encryption by Kerberos it would wait a minute.
    /// </summary>
    const string Usual = "Timeout=3;Command Timeout=3;GSS Encryption Mode=Disable;Max Auto Prepare=200;Auto Prepare Min Usages=2;";

    /// <summary>A lock that each line holds while it stands, so that nobody replaces the data under a server, wherever that runs.</summary>
    const int InUse = 8889;

    readonly NpgsqlDataSource source = NpgsqlDataSource.Create(Usual + connection);

    protected internal override (string, string)[] Dialect => [("SERIAL", "integer GENERATED ALWAYS AS IDENTITY PRIMARY KEY"), ("BYTES", "bytea")];

    protected override DbConnection Connect()
    {
        var line = source.OpenConnection();
        try
        {
            using var hold = new NpgsqlCommand($"SELECT pg_advisory_lock_shared({InUse})", line);
            hold.ExecuteNonQuery();
            return line;
        }
        catch
        {
            line.Dispose();
            throw;
        }
    }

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

    protected internal override int LastWarband(Data data) =>
        (int)data.Number($"SELECT pg_sequence_last_value(pg_get_serial_sequence('warbands', 'id')::regclass)");

    protected internal override void SkipNumbers(Data data, int least) => data.Run($"""
        SELECT setval(sequence, GREATEST(pg_sequence_last_value(sequence), {least}) + {Skipped})
        FROM (SELECT pg_get_serial_sequence(table_name, 'id')::regclass AS sequence FROM information_schema.columns
            WHERE is_identity = 'YES' AND table_schema = current_schema()) AS numbered
        """);

    protected override bool Replace(string copy, string aside, Action<Store> prepare)
    {
        KeepOthersOut();
        string scripts = Run("pg_restore", "--data-only", "--table=scripts", "--file=-", copy);
        Scripts.RefuseNewer(scripts.Split('\n').Where(line => line != "" && char.IsAsciiDigit(line[0])));
        string database = $"--dbname={new NpgsqlConnectionStringBuilder(connection).Database}";
        bool wereThere = Read(data => data.Number($"SELECT COUNT(*) FROM information_schema.tables WHERE table_name = 'accounts'")) > 0;
        if (wereThere) BackUp(aside);
        Run("pg_restore", "--clean", "--if-exists", "--no-owner", "--single-transaction", database, copy);
        DropLines();
        prepare(this);
        return wereThere;
    }

    /// <summary>Until the lines are dropped. One that has just closed may hold on for a moment.</summary>
    /// <exception cref="StoreException">A server works with the data.</exception>
    void KeepOthersOut()
    {
        try { Read(data => data.Run($"SET lock_timeout = '2s'; SELECT pg_advisory_lock({InUse})")); }
        catch (StoreException error) when (error.InnerException is PostgresException { SqlState: PostgresErrorCodes.LockNotAvailable })
        {
            throw new StoreException("A server runs on this database, perhaps on another computer. Close it first.", error);
        }
    }

    protected override bool IsSilence(Exception error) => error is TimeoutException || error.InnerException is { } cause && IsSilence(cause);

    protected internal override bool IsOfLine(DbException error) => IsTrouble(error) && !IsSilence(error);

    protected internal override void DropLines()
    {
        base.DropLines();
        source.Clear();
    }

    /// <summary>Lets one of the database's own programs work.</summary>
    /// <returns>What it says.</returns>
    string Run(string program, params string[] args)
    {
        var place = new NpgsqlConnectionStringBuilder(connection);
        var start = new ProcessStartInfo(program, args) { RedirectStandardOutput = true, RedirectStandardError = true };
        (string name, string? value)[] settings =
        [
            ("PGHOST", place.Host), ("PGPORT", $"{place.Port}"), ("PGDATABASE", place.Database),
            ("PGUSER", place.Username), ("PGPASSWORD", place.Password),
        ];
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
