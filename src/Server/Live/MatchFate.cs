namespace Korvessa.Server;

/// <summary>How one of the two stands to their match.</summary>
enum Standing
{
    Fighting,

    /// <summary>His battle is over, and all that his game had to tell is here. Now he may go.</summary>
    Done,

    /// <summary>His game says that the battle is over, and has told only a part of his last turn. The other's waits for the rest.</summary>
    Ending,

    /// <summary>His line has ended, and he may come back.</summary>
    Away,

    /// <summary>He is away, and for long he couldn't come back. Whether he wanted to nobody knows.</summary>
    Lost,

    /// <summary>His line died before he had done anything. Whether he meant it nobody knows.</summary>
    Missing,

    /// <summary>He has closed his game.</summary>
    Gone,
}

/// <summary>How a match ends, as it is written down: first by how the two stand to it, and then by their battle, for what was fought counts more.</summary>
static class MatchFate
{
    static readonly int[] sides = [0, 1];

    /// <summary>Both games came to the end of the battle.</summary>
    internal const string Fought = "fought";

    /// <summary>Nobody has won, for the server could hold it no longer, or can't say who is right.</summary>
    internal const string BrokenOff = "broken off";

    /// <summary>The battle came to its end, though not both games have said so.</summary>
    /// <param name="side">0 for the creator.</param>
    internal static string WonBy(int side) => $"won by {side}";

    /// <summary>He has gone before the end, or lied.</summary>
    internal static string LeftBy(int side) => $"left by {side}";

    internal static string MissedBy(int side) => $"missed by {side}";

    /// <summary>In how many seconds somebody counts as gone; null if he never does.</summary>
    /// <param name="passed">For how many he has stood so.</param>
    internal static double? GoesIn(Standing standing, double passed) => standing switch
    {
        Standing.Away or Standing.Lost or Standing.Missing => 60,
        Standing.Ending => 20, // his game asks every few seconds to tell all again, and on a bad line that gets lost too
        Standing.Gone => 0,
        _ => (double?)null,
    } - passed;

    /// <summary>How it ends by what the server sees of the two.</summary>
    /// <param name="two">And for how many seconds they have stood so.</param>
    /// <returns>Empty while the match goes on.</returns>
    internal static string ByStanding(params (Standing standing, double passed)[] two)
    {
        if (Array.TrueForAll(two, side => side.standing is Standing.Done or Standing.Ending)) return Fought;
        double?[] goes = [.. two.Select(side => GoesIn(side.standing, side.passed))];
        if (goes.Min() is not <= 0) return "";
        int first = Array.IndexOf(goes, goes.Min());
        var (gone, other) = (two[first].standing, two[1 - first].standing);
        if (IsAway(gone) && IsAway(other)) return goes.Max() <= 0 ? BrokenOff : ""; // the other may be away only for a moment
        // Nor can anybody leave a battle that is over: who has won will show when it is fought again.
        if (gone == Standing.Lost || other == Standing.Done) return BrokenOff;
        return gone == Standing.Missing ? MissedBy(first) : LeftBy(first);

        static bool IsAway(Standing standing) => standing is Standing.Away or Standing.Lost or Standing.Missing;
    }

    /// <summary>How it ends when the server has fought the battle again.</summary>
    /// <param name="seeming">How it has ended as far as one sees; empty if nobody has left, and somebody waits in vain.</param>
    /// <param name="verdict">Null if the server can't say what is true of it. Then nobody is blamed.</param>
    internal static string ByBattle(string seeming, Verdict? verdict) => verdict switch
    {
        null => BrokenOff,
        { Liar: >= 0 and var liar } => LeftBy(liar),
        { Winner: >= 0 and var winner } => seeming == Fought ? Fought : WonBy(winner),
        { Fault: "", Turn: >= 0 and var side } when seeming == "" => LeftBy(side),
        _ => seeming == "" ? BrokenOff : seeming,
    };

    /// <summary>Who has left; -1 if nobody has.</summary>
    internal static int LeaverOf(string fate) => Array.FindIndex(sides, side => fate == LeftBy(side) || fate == MissedBy(side));

    /// <summary>Who hears that he has won; -1 if nobody need hear it.</summary>
    internal static int WinnerOf(string fate) => Array.FindIndex(sides, side => fate == WonBy(side) || LeaverOf(fate) == 1 - side);

    /// <summary>For whom it counts on the boards; -1 for nobody. Where nothing was done before somebody left or lied, nothing is won.</summary>
    internal static int CountsFor(string fate, Verdict verdict) =>
        verdict.Winner >= 0 ? verdict.Winner
        : verdict.HasDeeds && (verdict.Fault == "" || verdict.Liar >= 0) ? WinnerOf(fate)
        : -1;

    /// <summary>
    /// Whether somebody who seems to act out of turn has lied. If the other was lost with the match's server, only the turns of whoever
    /// stayed are there.
    /// </summary>
    internal static bool LetsBlame(string fate, int side) => fate is "" or Fought || LeaverOf(fate) == side;
}
