using System.Text;

namespace Korvessa.Server;

/// <summary>What is known of a battle of which somebody tells.</summary>
enum ProofState { Waiting, Proven, Refuted }

/// <summary>Decides what is true of a battle. Whatever the game's own code can't fight again is not.</summary>
static class Proof
{
    /// <summary>Whether a battle against the computer went as its player says.</summary>
    internal static Verdict Judge(World world, Report report) => Guard(() =>
    {
        var recording = Json.Read<MatchRecord>(report.Recording);
        if (recording.warbands is not [var own, var other] || own.id != report.Warband || other.id != report.Opponent) return new(-1, "others have fought it");
        var verdict = Referee.Judge(world, recording, isLive: false);
        return verdict.Fault == "" && verdict.Winner != (report.IsWon ? 0 : 1) ? new(-1, "it ended otherwise") : verdict;
    });

    /// <summary>A live match is fought once from each side's place, for each game has thrown its own dice.</summary>
    internal static Verdict Judge(World world, KeptMatch match) => Guard(() =>
    {
        var deeds = match.Deeds.SelectMany(side => side.Select(frame => Json.Read<ActionRequest>(Encoding.UTF8.GetString(frame))))
            .OrderBy(deed => deed.group).ThenBy(deed => deed.order).Select(deed => deed.action).ToList();
        var verdict = Referee.Judge(world, match.Plan.RecordingOf(0, deeds), isLive: true);
        if (verdict.Fault == "") verdict = verdict with { Fault = Referee.Judge(world, match.Plan.RecordingOf(1, deeds), isLive: true).Fault };
        return verdict is { Fault: "", Winner: -1 } ? verdict with { Winner = MatchFate.WinnerOf(match.Fate) } : verdict;
    });

    static Verdict Guard(Func<Verdict> judge)
    {
        try { return judge(); }
        catch (Exception error) { return new(-1, error.Message); }
    }
}
