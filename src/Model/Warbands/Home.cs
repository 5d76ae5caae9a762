namespace Korvessa;

/// <summary>An account that knows the warband, on whichever server.</summary>
public class Home
{
    public string account = "", uri = "", code = "";
    public int refusal;
}

public partial class WarbandData
{
    /// <summary>Goes to another account. If the warband was there before it gets its address back, else it is new there.</summary>
    /// <param name="before">The account that answered until now, for older files don't say whose the address is.</param>
    /// <returns>Whether anything has changed.</returns>
    public bool GoTo(string newAccount, string before)
    {
        if (account == newAccount) return false;
        if (account == "") account = before;
        if (account != newAccount)
        {
            if (uri != "") homes.Add(new() { account = account, uri = uri, code = code, refusal = refusal });
            var home = homes.Find(home => home.account == newAccount) ?? new();
            homes.Remove(home);
            (uri, code, refusal) = (home.uri, home.code, home.refusal);
        }
        account = newAccount;
        return true;
    }

    /// <summary>Goes back to this state, and yet stays with all servers what it has become there since.</summary>
    /// <param name="later">The same warband until now.</param>
    public void StayKnownAs(WarbandData later) =>
        (uri, account, homes, code, refusal, saves, sent) = (later.uri, later.account, later.homes, later.code, later.refusal, later.saves, later.sent);
}
