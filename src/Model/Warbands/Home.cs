namespace Korvessa;

/// <summary>An account that knows the warband, on whichever server.</summary>
public class Home
{
    public string account = "", uri = "", code = "";
    public int refusal;
}

public partial class WarbandData
{
    /// <summary>Whether it was played by somebody else than who is known here now. Nobody's belongs to whoever sits at the computer.</summary>
    public bool IsOthers => owner != "" && owner != AccountData.Address;

    /// <summary>Goes to an account of the player who is known here. If the warband was there before it gets its address back, else it is new there.</summary>
    /// <returns>Whether anything has changed.</returns>
    public bool GoTo(string newAccount)
    {
        if ((owner, account) == (AccountData.Address, newAccount)) return false;
        if (account != "" && account != newAccount)
        {
            if (uri != "") homes.Add(new() { account = account, uri = uri, code = code, refusal = refusal });
            var home = homes.Find(home => home.account == newAccount) ?? new();
            homes.Remove(home);
            (uri, code, refusal) = (home.uri, home.code, home.refusal);
        }
        (owner, account) = (AccountData.Address, newAccount);
        return true;
    }

    /// <summary>No server knows it any more, so it will be a new warband there.</summary>
    public void BecomeNew()
    {
        (uri, account, code, refusal, sent) = ("", "", "", 0, 0);
        homes.Clear();
    }

    /// <summary>Goes back to this state, and yet stays with all servers what it has become there since.</summary>
    /// <param name="later">The same warband until now.</param>
    public void StayKnownAs(WarbandData later) =>
        (uri, owner, account, homes, code, refusal, saves, sent, evenings, kept) =
        (later.uri, later.owner, later.account, later.homes, later.code, later.refusal, later.saves, later.sent, later.evenings, later.kept);
}
