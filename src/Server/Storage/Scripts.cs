using System.Data.Common;
using System.Reflection;
using Npgsql;

namespace Korvessa.Server;

/// <summary>Numbered scripts that make the tables and bring old data up to date, each once.</summary>
static class Scripts
{
    static readonly Assembly home = typeof(Scripts).Assembly;

    static readonly List<string> all = [.. home.GetManifestResourceNames().Where(name => char.IsAsciiDigit(name[0])).Order(StringComparer.Ordinal)];

    /// <param name="backUp">Called before data that exist already are changed.</param>
    /// <param name="last">The last script that is known; a test stands for an older server.</param>
    internal static void BringUpToDate(Store store, Action backUp, string last = "~")
    {
        using var data = store.Open();
        store.Begin(data);
        data.RunScript("CREATE TABLE IF NOT EXISTS scripts (name text PRIMARY KEY)");
        data.Run($"COMMIT");
        var done = data.All($"SELECT name FROM scripts", row => row.GetString(0));
        RefuseNewer(done);
        var missing = all.Except(done).Where(script => string.CompareOrdinal(script, last) <= 0).ToList();
        if (done.Count > 0 && missing.Count > 0) backUp();
        foreach (string script in missing)
        {
            store.Begin(data);
            // Another server may have done it meanwhile.
            if (data.Number($"SELECT COUNT(*) FROM scripts WHERE name = {script}") == 0)
            {
                data.RunScript(Read(script, store));
                data.Run($"INSERT INTO scripts (name) VALUES ({script})");
            }
            data.Run($"COMMIT");
        }
    }

    /// <summary>Changes nothing.</summary>
    /// <param name="toChange">Whether somebody wants to change the data, for which he has to know all tables.</param>
    /// <exception cref="StoreException">He can't use them.</exception>
    internal static void Check(Store store, bool toChange)
    {
        using var data = store.Open();
        List<string> done;
        try { done = data.All($"SELECT name FROM scripts", row => row.GetString(0)); }
        catch (DbException error) when (!store.IsTrouble(error) && error.SqlState is null or PostgresErrorCodes.UndefinedTable)
        {
            throw new StoreException("No server has kept anything there yet. Open one with it first, or name another place.", error);
        }
        if (!toChange) return;
        RefuseNewer(done);
        if (all.Except(done).Any())
            throw new StoreException("The data are those of an older server. Open the new one first: it keeps a copy, and brings them up to date.");
    }

    internal static void RefuseNewer(IEnumerable<string> done)
    {
        if (done.Except(all).FirstOrDefault() is { } newer)
            throw new StoreException($"The data were written by a newer server, which knows the script \"{newer}\".");
    }

    static string Read(string script, Store store)
    {
        using var reader = new StreamReader(home.GetManifestResourceStream(script)!);
        return store.Dialect.Aggregate(reader.ReadToEnd(), (text, word) => text.Replace(word.word, word.meaning));
    }
}
