namespace Korvessa.Tests.Live;

/// <summary>How a match ends, by how the two stand to it and what the server finds when it fights their battle again.</summary>
public class MatchFateTests
{
    static readonly Verdict won = new(0, ""), undecided = new(-1, "") { Turn = 1 }, lie = new(-1, "he strikes harder") { Liar = 1 }, nonsense = new(-1, "nobody knows who");

    /// <summary>The creator, who is 0, wins whatever is decided, and it is the other's turn in what isn't.</summary>
    static readonly (string what, Standing creator, double seconds, Standing joiner, double others, Verdict? verdict, string fate)[] cases =
    [
        ("both come to the end", Standing.Done, 9, Standing.Done, 0, won, "fought"),
        ("nothing was ever told, and both say that it is over", Standing.Done, 9, Standing.Done, 0, undecided, "fought"),
        ("both come to the end, and one has lied", Standing.Done, 9, Standing.Done, 0, lie, "left by 1"),
        ("the winner's line dies after the last blow", Standing.Away, 60, Standing.Done, 61, won, "won by 0"),
        ("the loser closes the window at once", Standing.Done, 1, Standing.Gone, 2, won, "won by 0"),
        ("one says too early that it is over, and the other's line dies", Standing.Done, 200, Standing.Away, 60, undecided, "broken off"),
        ("the loser closes the window before the winner's game has said anything", Standing.Fighting, 300, Standing.Gone, 2, won, "won by 0"),
        ("both lines die after the last blow", Standing.Lost, 61, Standing.Lost, 60, won, "won by 0"),
        ("both lines die before it", Standing.Lost, 61, Standing.Lost, 60, undecided, "broken off"),
        ("one is gone for a minute, and the other's line is cut for a moment", Standing.Away, 3, Standing.Away, 60, undecided, ""),
        ("both lines die, and one comes back", Standing.Fighting, 20, Standing.Lost, 60, undecided, "broken off"),
        ("both are lost with their server", Standing.Away, 60, Standing.Away, 60, undecided, "broken off"),
        ("neither has ever got there", Standing.Missing, 60, Standing.Missing, 61, undecided, "broken off"),
        ("one may come back still", Standing.Fighting, 300, Standing.Away, 59, null, ""),
        ("one is gone for a minute", Standing.Fighting, 300, Standing.Away, 60, undecided, "left by 1"),
        ("one has never got there", Standing.Fighting, 300, Standing.Missing, 60, undecided, "missed by 1"),
        ("one leaves, and then the other", Standing.Gone, 1, Standing.Gone, 2, undecided, "left by 1"),
        ("one leaves, and was lied to before", Standing.Gone, 1, Standing.Fighting, 300, lie, "left by 1"),
        ("one leaves, and something in it can't be", Standing.Gone, 1, Standing.Fighting, 300, nonsense, "left by 0"),
        ("one says in the middle of his turn that it is over", Standing.Fighting, 300, Standing.Ending, 20, undecided, "left by 1"),
        ("the rest of his turn may be on its way", Standing.Fighting, 300, Standing.Ending, 19, null, ""),
        ("both say so", Standing.Done, 1, Standing.Ending, 0, won, "fought"),
        ("one is done, and the other thinks", Standing.Done, 200, Standing.Fighting, 300, null, ""),
    ];

    [Test]
    public void ByItself()
    {
        foreach (var (what, creator, seconds, joiner, others, verdict, fate) in cases)
        {
            string seeming = MatchFate.ByStanding((creator, seconds), (joiner, others));
            Assert.That(seeming == "" ? "" : MatchFate.ByBattle(seeming, verdict), Is.EqualTo(fate), what);
        }
    }

    /// <summary>Nobody has left, and somebody says that he waits in vain or is lied to.</summary>
    static readonly (string what, string seeming, Verdict? verdict, string fate)[] complaints =
    [
        ("nobody moves for five minutes", "", undecided, "left by 1"),
        ("the winner never says that he has won", "", won, "won by 0"),
        ("somebody waits for a liar", "", lie, "left by 1"),
        ("somebody waits, and the server knows only half of it", "", null, "broken off"),
        ("somebody waits, and something in it can't be", "", nonsense, "broken off"),
        ("the winner accuses", "left by 0", won, "won by 0"),
        ("the loser accuses", "left by 1", won, "won by 0"),
        ("somebody accuses a liar", "left by 0", lie, "left by 1"),
        ("a liar accuses", "left by 1", lie, "left by 1"),
        ("somebody accuses for nothing", "left by 0", undecided, "left by 0"),
        ("somebody accuses by other rules than the server's", "left by 0", null, "broken off"),
    ];

    [Test]
    public void ByComplaint()
    {
        foreach (var (what, seeming, verdict, fate) in complaints) Assert.That(MatchFate.ByBattle(seeming, verdict), Is.EqualTo(fate), what);
    }

    /// <summary>Two who belong together could feed each other with victories, and fight for none.</summary>
    [Test]
    public void WhereNothingWasDoneNothingIsWon()
    {
        foreach (var (verdict, fate, before, after) in new[]
        {
            (won, "fought", 0, 0), (undecided, "left by 1", -1, 0), (lie, "left by 1", -1, 0), (nonsense, "left by 1", -1, -1), (undecided, "fought", -1, -1),
        })
        {
            Assert.That(MatchFate.CountsFor(fate, verdict), Is.EqualTo(before), $"{fate}: {verdict}");
            Assert.That(MatchFate.CountsFor(fate, verdict with { HasDeeds = true }), Is.EqualTo(after), $"{fate} after a turn: {verdict}");
        }
    }
}
