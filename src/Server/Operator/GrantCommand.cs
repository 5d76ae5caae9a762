namespace Korvessa.Server;

/// <summary>Gives an account something, or takes it back.</summary>
abstract class RightsCommand(bool isGiven) : OperatorCommand
{
    /// <summary>Lets a player use the game's own tools for testers.</summary>
    const string Administrator = "administrator";

    /// <summary>Everybody has this right until it is taken away.</summary>
    const string Entry = "entry";

    [Option("ADDRESS", "the player's mail address")]
    public string address = "";

    [Option("WHAT", $"an icon, the rights of an \"{Administrator}\", or \"{Entry}\": without that he can't sign in")]
    public string what = "";

    [Option("[WARBAND]", "the number of the one that gets the icon, else all do", least: 1)]
    public int warband = 0;

    internal override async Task<string> Work()
    {
        address = address.ToLowerInvariant();
        if (isGiven) what = Options.OneOf([Administrator, Entry, .. Icons()], what, "right or icon");
        using var store = Store.OpenAsItIs(Place);
        int account = (int)store.Read(data => data.Number($"SELECT id FROM accounts WHERE address = {address}"));
        if (account == 0) throw new CommandException($"Nobody has an account with the address {address}.");
        int changed = await store.Write(data => (what, isGiven) switch
        {
            (Administrator, _) => data.Run($"UPDATE accounts SET permissions = {(isGiven ? 1 : 0)} WHERE id = {account}"),
            (Entry, _) => SignIn.LetIn(data, account, isGiven),
            (_, true) => data.Run($"INSERT INTO icons (account, asset, warband) VALUES ({account}, {what}, {warband}) ON CONFLICT DO NOTHING"),
            _ => data.Run($"DELETE FROM icons WHERE account = {account} AND asset = {what} AND warband = {warband}"),
        });
        if (changed == 0 && !isGiven) throw new CommandException($"{address} has no \"{what}\" that could be taken back.");
        return $"{address} {(isGiven ? "has" : "no longer has")} \"{what}\" from the next sign-in on.";
    }

    /// <summary>Those that can't be bought.</summary>
    static IEnumerable<string> Icons() =>
        BundleSource.Shipped().Read("icons/custom", "iconmanifest") is not IconManifest icons ? []
            : icons.entries.Where(icon => icon.rewarded).Select(icon => icon.AssetName);
}

[Kind("grant")]
sealed class GrantCommand() : RightsCommand(isGiven: true)
{
    public override string Help => "gives an account an icon or a right";
}

[Kind("revoke")]
sealed class RevokeCommand() : RightsCommand(isGiven: false)
{
    public override string Help => "takes back what was granted, or keeps a player out";
}
