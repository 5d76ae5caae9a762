namespace Korvessa;

/// <summary>
/// Whose a warband is, which servers know it, and how new this state of it is. The warband inherits it, for files have all this beside the rest.
/// Saved under these names: renaming one loses it in old files.
/// </summary>
public abstract class OwnedWarband
{
    public const int TakeoverStep = 1_000_000;

    /// <summary>Older ones are forgotten. A state from so long ago may be offered again, though the newer one has all of it.</summary>
    const int MostEvenings = 200;

    /// <summary>Its address on the game server; empty until it was first sent there.</summary>
    public string uri = "";
    /// <summary>The account that knows it by this address: each server counts its warbands from one.</summary>
    public string account = "";
    /// <summary>The e-mail address of the player to whom it belongs; empty if nobody was signed in yet.</summary>
    public string owner = "";
    /// <summary>Other players of this computer who have taken a copy of it.</summary>
    public List<string> takers = [];
    /// <summary>Where else it is known.</summary>
    public List<Home> homes = [];
    /// <summary>
    /// How often it was saved to be sent, so that of two states the newer is known. Whoever takes the warband over from another device
    /// begins <see cref="TakeoverStep"/> higher, above all that was saved there without a line.
    /// </summary>
    public long saves;
    /// <summary>The same of the last state that this server has taken.</summary>
    public long sent;
    /// <summary>When it was played, the last at the end.</summary>
    public List<Evening> evenings = [];
    /// <summary>Why the server doesn't keep it, by the number of its answer, once the player knows; else 0.</summary>
    public int refusal;
    /// <summary>The tournament that it fights in there.</summary>
    public string code = "";

    /// <summary>What lies of it on the disc, as far as this game knows.</summary>
    internal string kept = "";
    bool isPlayedTonight;

    /// <summary>How the server that answers now knows it.</summary>
    Home Here
    {
        get => new() { account = account, uri = uri, code = code, refusal = refusal, sent = sent };
        set => (account, uri, code, refusal, sent) = (value.account, value.uri, value.code, value.refusal, value.sent);
    }

    /// <summary>Whether it was played by somebody else than who is known here now. Nobody's belongs to whoever sits at the computer.</summary>
    public bool IsOthers => owner != "" && owner != AccountData.Address;

    /// <summary>Whether the server has had all of it.</summary>
    public bool IsSent => saves > 0 && sent == saves;

    /// <summary>Goes to an account of the player who is known here. If the warband was there before it gets its address back, else it is new there.</summary>
    /// <returns>Whether anything has changed.</returns>
    public bool GoTo(string newAccount)
    {
        if ((owner, account) == (AccountData.Address, newAccount)) return false;
        if (account != "" && account != newAccount)
        {
            if (uri != "") homes.Add(Here);
            Here = homes.Find(home => home.account == newAccount) ?? new();
            homes.RemoveAll(home => home.account == newAccount);
        }
        (owner, account) = (AccountData.Address, newAccount);
        return true;
    }

    /// <summary>The server that answers now has lost it, so it will be a new warband there.</summary>
    public void BecomeNewHere() => Here = new() { account = account };

    /// <summary>No server knows it any more.</summary>
    public void BecomeNew()
    {
        Here = new();
        homes.Clear();
    }

    /// <summary>The player who is known here has taken it from another. From now on it is a warband of its own, and belongs to him.</summary>
    public void BecomeCopy()
    {
        BecomeNew();
        (owner, takers) = (AccountData.Address, []);
    }

    /// <summary>Goes back to this state, and yet stays with all servers what it has become there since.</summary>
    /// <param name="later">The same warband until now.</param>
    public void StayKnownAs(OwnedWarband later) =>
        (Here, owner, takers, homes, saves, evenings, isPlayedTonight, kept) =
        (later.Here, later.owner, later.takers, later.homes, later.saves, later.evenings, later.isPlayedTonight, later.kept);

    /// <summary>It isn't any more what a file or a server knows.</summary>
    public void Advance()
    {
        if (!isPlayedTonight)
        {
            if (evenings.Count == 0 && saves > 0) evenings.Add(new() { mark = "", saves = saves });
            evenings.Add(new() { mark = $"{Guid.NewGuid():N}"[..12] });
        }
        isPlayedTonight = true;
        saves++;
        evenings[^1] = evenings[^1] with { saves = saves };
        if (evenings.Count > MostEvenings) evenings.RemoveAt(0);
    }

    /// <summary>From now on it is played on this device, as the server has it.</summary>
    public void TakeOver()
    {
        Advance();
        sent = saves += TakeoverStep;
    }

    /// <summary>
    /// Whether all that has happened to it has happened to the other as well: who has that one misses nothing. Of two states of a warband
    /// neither is part of the other if both were played on since they parted.
    /// </summary>
    public bool IsPartOf(OwnedWarband other) =>
        evenings.Count > 0 && other.evenings.Exists(evening => evening.mark == evenings[^1].mark && evening.saves >= evenings[^1].saves)
        || IsSent && uri != "" && (account, uri) == (other.account, other.uri) && saves <= other.OnlyCounted;

    /// <summary>How often it had been saved when an older game played it last.</summary>
    long OnlyCounted => evenings.Count == 0 ? saves : evenings[0].mark == "" ? evenings[0].saves : 0;
}

/// <summary>How an account knows a warband, on whichever server.</summary>
public class Home
{
    public string account = "", uri = "", code = "";
    public int refusal;
    public long sent;
}

/// <summary>An evening on which a warband was played, on whichever device.</summary>
public struct Evening
{
    /// <summary>Each game that begins to play makes a new one. Empty for all that older games have played, which only counted.</summary>
    public string mark;
    /// <summary>How often the warband had been saved by the end of it.</summary>
    public long saves;
}
