namespace Korvessa.Server;

[Kind("grant")]
sealed class GrantCommand : OperatorCommand
{
    /// <summary>What is granted under this name lets a player use the game's own tools for testers.</summary>
    internal const string Administrator = "administrator";

    /// <summary>Everybody has this right until it is taken away.</summary>
    internal const string Entry = "entry";

    internal override (string, string) Help => ("ADDRESS WHAT [WARBAND]", $"gives an account an icon, for one warband or all, the rights of an {Administrator}, or {Entry} again");

    internal override Task<string> Run(ServeOptions options, string[] values) => Change(options, values, isGiven: true);

    internal static async Task<string> Change(ServeOptions options, string[] values, bool isGiven)
    {
        var (address, what, warband) = (values[0].ToLowerInvariant(), values[1], 0);
        if (values.Length > 2 && !int.TryParse(values[2], out warband)) throw new FormatException($"\"{values[2]}\" is no warband's number.");
        using var store = Store.Open(options);
        int account = (int)store.Read(data => data.Number($"SELECT id FROM accounts WHERE address = {address}"));
        if (account == 0) throw new FormatException($"Nobody has an account with the address {address}.");
        await store.Write(data => (what, isGiven) switch
        {
            (Administrator, _) => data.Run($"UPDATE accounts SET permissions = {(isGiven ? 1 : 0)} WHERE id = {account}"),
            (Entry, _) => SignIn.LetIn(data, account, isGiven),
            (_, true) => data.Run($"INSERT INTO icons (account, asset, warband) VALUES ({account}, {what}, {warband}) ON CONFLICT DO NOTHING"),
            _ => data.Run($"DELETE FROM icons WHERE account = {account} AND asset = {what} AND warband = {warband}"),
        });
        return $"{address} {(isGiven ? "has" : "no longer has")} \"{what}\" from the next sign-in on.";
    }
}

[Kind("revoke")]
sealed class RevokeCommand : OperatorCommand
{
    internal override (string, string) Help => ("ADDRESS WHAT [WARBAND]", $"takes back what was granted; without {GrantCommand.Entry} a player can't sign in");

    internal override Task<string> Run(ServeOptions options, string[] values) => GrantCommand.Change(options, values, isGiven: false);
}
