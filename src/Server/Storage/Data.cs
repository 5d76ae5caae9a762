using System.Data.Common;

namespace Korvessa.Server;

/// <summary>
/// One line to the database, for one thread at a time. What stands in braces travels as a value, never as a part of the
/// command: <c>data.Run($"UPDATE accounts SET fate = {fate} WHERE id = {account}")</c>.
/// </summary>
public sealed class Data(DbConnection connection) : IDisposable
{
    readonly Dictionary<string, DbCommand> commands = []; // each is understood once, and then only filled

    /// <returns>How many rows were changed.</returns>
    public int Run(FormattableString sql) => Fill(sql).ExecuteNonQuery();

    /// <summary>The one number that is asked for; 0 if there is none.</summary>
    public long Number(FormattableString sql) => Fill(sql).ExecuteScalar() is { } number and not DBNull ? Convert.ToInt64(number) : 0;

    /// <summary>The one text that is asked for; empty if there is none.</summary>
    public string Text(FormattableString sql) => Fill(sql).ExecuteScalar() as string ?? "";

    public T? First<T>(FormattableString sql, Func<DbDataReader, T> read)
    {
        using var rows = Fill(sql).ExecuteReader();
        return rows.Read() ? read(rows) : default;
    }

    public List<T> All<T>(FormattableString sql, Func<DbDataReader, T> read)
    {
        using var rows = Fill(sql).ExecuteReader();
        var found = new List<T>();
        while (rows.Read()) found.Add(read(rows));
        return found;
    }

    /// <summary>A whole script, as it stands.</summary>
    internal void RunScript(string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.CommandTimeout = 0; // old data may be many
        command.ExecuteNonQuery();
    }

    DbCommand Fill(FormattableString sql)
    {
        if (!commands.TryGetValue(sql.Format, out var command)) command = commands[sql.Format] = Understand(sql);
        for (int i = 0; i < sql.ArgumentCount; i++) command.Parameters[i].Value = sql.GetArgument(i);
        return command;
    }

    DbCommand Understand(FormattableString sql)
    {
        var command = connection.CreateCommand();
        var names = Enumerable.Range(0, sql.ArgumentCount).Select(i => $"@p{i}").ToArray();
        command.CommandText = string.Format(sql.Format, names);
        foreach (string name in names)
        {
            var parameter = command.CreateParameter();
            parameter.ParameterName = name;
            command.Parameters.Add(parameter);
        }
        return command;
    }

    public void Dispose()
    {
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
    }
}
