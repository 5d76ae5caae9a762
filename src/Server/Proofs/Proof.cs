namespace Korvessa.Server;

/// <summary>What is known of a battle of which somebody tells. By other rules than the server's nothing can be said of it.</summary>
enum ProofState { Waiting, Proven, Refuted, OtherRules }

/// <summary>Decides what is true of a battle. Whatever the game's own code can't fight again is not.</summary>
static class Proof
{
    const int MostRecords = 50_000;

    /// <summary>Whether a battle against the computer went as its player says.</summary>
    internal static Verdict Judge(World world, Report report) => Guard(() =>
    {
        var recording = Texts.Read<MatchRecord>(report.Recording, MostRecords);
        if (recording.warbands is not [var own, var other] || own.id != report.Own.Id || other.id != report.Other.Id
            || !Likeness.Of(own, report.Own) || !Likeness.Of(other, report.Other))
            return new(-1, "others have fought it");
        if (!Likeness.IsOwnPower(PowerOf(world, own), report.Own.Power) || !Likeness.IsOthersPower(PowerOf(world, other), report.Other.Power))
            return new(-1, "one side is not as strong as it was");
        var verdict = Referee.Judge(world, recording);
        return verdict.Fault == "" && verdict.Winner != (report.IsWon ? 0 : 1) ? new(-1, "it ended otherwise") : verdict;
    });

    static int PowerOf(World world, WarbandApiData warband) => Examined.Of(world, Json.Read<WarbandApiData>(Json.Write(warband))).Power;

    /// <summary>Both sides of a live match do once more what their players have chosen. Whoever has told what can't be has lost.</summary>
    internal static Verdict Judge(World world, KeptMatch match) => Guard(() =>
    {
        var tale = new LiveTale(match.Deeds);
        var recording = match.Plan.RecordingOf(0, tale.deeds);
        recording.Tellers = tale.tellers;
        var verdict = Referee.Judge(world, recording);
        if (verdict is { Fault: "", Winner: -1 } && tale.FindLiar(verdict.Turn) is >= 0 and var liar)
            verdict = verdict with { Fault = "somebody acts out of turn", Liar = liar };
        if (verdict.Liar >= 0) return verdict with { Winner = 1 - verdict.Liar };
        bool hasGivenUp = verdict is { Fault: "", Winner: -1 } && tale.deeds.Count > 0; // without a blow nobody has won
        return hasGivenUp ? verdict with { Winner = MatchFate.WinnerOf(match.Fate) } : verdict;
    });

    static Verdict Guard(Func<Verdict> judge)
    {
        try { return judge(); }
        catch (Exception error) { return new(-1, error.Message); }
    }
}
