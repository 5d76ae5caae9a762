using System.Text.Json;

namespace Korvessa.Server;

/// <summary>What is known of a battle of which somebody tells. By other rules than the server's nothing can be said of it.</summary>
enum ProofState
{
    Waiting, Proven, Refuted, OtherRules,
    /// <summary>The server itself has failed. After its next start it tries once more.</summary>
    Unjudged,
    /// <summary>It waits again, and for the last time.</summary>
    LastTry,
    /// <summary>All is true, but nobody knows those who have won. Perhaps their warband comes later than its report: then it is tried once more.</summary>
    Strangers,
}

/// <param name="Own">The player's people as they fought, with the power that their player read; null if it didn't come to that.</param>
/// <param name="Strength">The power by which they would be matched.</param>
/// <param name="Trouble">What has gone wrong with the judging itself.</param>
sealed record Judgement(ProofState State, WarbandApiData? Own = null, int Strength = 0, Exception? Trouble = null);

/// <summary>
/// Decides what is true of a battle. What can't be read, or has no place in a battle, was made up. Whatever else goes wrong is the server's
/// own fault, and says nothing of who tells of it.
/// </summary>
static class Proof
{
    const int MostRecords = 50_000;

    /// <summary>Whether somebody has won against the computer, as he says.</summary>
    internal static Judgement Judge(World world, Report report, Seals seals)
    {
        (WarbandApiData? winner, int strength) = (null, 0);
        var verdict = Guard(world, () =>
        {
            var recording = Texts.Read<MatchRecord>(report.Recording, MostRecords);
            if (recording.warbands is not [var own, var other] || own.id != report.Warband || other.id != report.Other.Id)
                return new(-1, "others have fought it");
            if (Scenario.FaultOf(recording.GetMission()) is not "" and var fault) return new(-1, fault);
            if (!Opponents.WereLent(world, other, report, seals)) return new(-1, "the server has lent him nobody like this");
            var seen = Examined.Again(world, own);
            (winner, strength, own.power) = (own, seen.Power, seen.OwnPower);
            return Referee.Judge(world, recording);
        });
        var state = verdict.Trouble != null ? ProofState.Unjudged : verdict is { Fault: "", Winner: 0 } ? ProofState.Proven : ProofState.Refuted;
        return new(state, winner, strength, verdict.Trouble);
    }

    /// <summary>Both sides of a live match do once more what their players have chosen.</summary>
    internal static Verdict Judge(World world, KeptMatch match) => Guard(world, () =>
    {
        var tale = new LiveTale(match.Deeds);
        var recording = match.Plan.RecordingOf(0, tale.deeds);
        recording.Tellers = tale.tellers;
        var verdict = Referee.Judge(world, recording);
        if (verdict is { Fault: "", Winner: -1 } && tale.FindLiar(verdict.Turn) is >= 0 and var liar && MatchFate.LetsBlame(match.Fate, liar))
            return verdict with { Fault = "somebody acts out of turn", Liar = liar };
        return verdict;
    });

    static Verdict Guard(World world, Func<Verdict> judge)
    {
        world.log.LastFault = null;
        try
        {
            var verdict = judge();
            // A fault within the battle stops only what has failed, and what comes of that looks like a lie.
            return verdict is { Fault: not "", Liar: < 0 } && world.log.LastFault is { } fault ? Fail(fault) : verdict;
        }
        catch (Exception error) when (error is JsonException or NotSupportedException or Refusal) { return new(-1, error.Message); }
        catch (Exception error) { return Fail(error); }
    }

    static Verdict Fail(Exception error) => new(-1, "the server couldn't judge it") { Trouble = error };
}
