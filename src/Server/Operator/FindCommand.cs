using System.Data.Common;
using System.Globalization;
using System.Text;

namespace Korvessa.Server;

/// <summary>The log tells accounts' numbers, boards warbands' names, and players write from their mail addresses: here they come together.</summary>
[Kind("find")]
sealed class FindCommand : OperatorCommand
{
    const int Most = 50;

    [Option("WHAT", "a mail address or a warband's name, or a part of it, or the number of either")]
    public string what = "";

    public override string Help => "finds accounts and their warbands";

    sealed record Account(int Id, string Address, long Created, bool IsBarred);

    internal override Task<string> Work()
    {
        using var store = Store.OpenAsItIs(Place);
        var found = store.Read(Find);
        if (found.Count == 0) throw new CommandException($"No account and no player's warband here is known as \"{what}\".");
        var told = new StringBuilder();
        foreach (var account in found.Take(Most))
        {
            told.AppendLine($"Account {account.Id}: {account.Address}, since {Times.Write(account.Created)}{(account.IsBarred ? ", kept out" : "")}");
            foreach (string warband in store.Read(data => WarbandsOf(data, account.Id))) told.AppendLine($"  Warband {warband}");
        }
        if (found.Count > Most) told.AppendLine($"There are more. Tell more of what you look for.");
        return Task.FromResult($"{told}".TrimEnd());
    }

    /// <summary>Some names are numbers too, but a number usually comes from the log.</summary>
    List<Account> Find(Data data)
    {
        if (int.TryParse(what, NumberStyles.None, CultureInfo.InvariantCulture, out int id)
            && data.All($"""
                SELECT id, address, created, is_barred FROM accounts WHERE id = {id} OR id = (SELECT account FROM warbands WHERE id = {id}) ORDER BY id
                """, Read) is { Count: > 0 } numbered) return numbered;
        string part = $"%{what.ToLowerInvariant().Replace("!", "!!").Replace("%", "!%").Replace("_", "!_")}%";
        return data.All($"""
            SELECT id, address, created, is_barred FROM accounts WHERE address LIKE {part} ESCAPE '!' OR id IN
                (SELECT account FROM warbands WHERE LOWER(name) LIKE {part} ESCAPE '!' OR LOWER(shown_name) LIKE {part} ESCAPE '!')
            ORDER BY id LIMIT {Most + 1}
            """, Read);

        static Account Read(DbDataReader row) => new(row.GetInt32(0), row.GetString(1), row.GetInt64(2), row.GetInt32(3) != 0);
    }

    static List<string> WarbandsOf(Data data, int account) =>
        data.All($"SELECT id, name, shown_name, power FROM warbands WHERE account = {account} ORDER BY id", row =>
        {
            string shown = row.GetString(2) is not "" and var other ? $", shown as \"{Texts.ForLog(other)}\"" : "";
            return $"{row.GetInt32(0)}: \"{Texts.ForLog(row.GetString(1))}\"{shown}, power {row.GetInt32(3)}";
        });
}
