namespace Korvessa;

/// <summary>What came of fighting a battle again.</summary>
/// <param name="Winner">The place of the side that has won; -1 if the recording ends before the battle.</param>
/// <param name="Fault">Why the recording can't be true; empty if all came out alike.</param>
public sealed record Verdict(int Winner, string Fault)
{
    /// <summary>The place of the side whose word is missing at the end; -1 if the recording doesn't end before the battle.</summary>
    public int Turn { get; init; } = -1;

    /// <summary>The place of the side that has told what can't be; -1 if nobody has, or it can't be known.</summary>
    public int Liar { get; init; } = -1;

    /// <summary>Whether anything was done in it before it ended, or before somebody lied.</summary>
    public bool HasDeeds { get; init; }

    /// <summary>What has gone wrong with the judging itself. Then the battle may be true or not.</summary>
    public Exception? Trouble { get; init; }
}

/// <summary>
/// Fights recorded battles again to see whether they are true: choices come from the recording, dice are thrown anew. The
/// first side belongs to whoever recorded it.
/// </summary>
public static class Referee
{
    /// <summary>Nothing that is recorded takes longer to happen.</summary>
    const float Patience = 60;

    /// <param name="recording">With <see cref="MatchRecord.Tellers"/> both sides were led by people; without, the computer chooses for the second anew.</param>
    public static Verdict Judge(World world, MatchRecord recording)
    {
        bool isLive = recording.Tellers != null;
        if (recording.FindFault(mayBeEmpty: isLive) is { } damage) return new(-1, damage);
        var before = BattleController.CurrentOrNull;
        Begin(world, recording, isLive);
        if (!world.RunUntil(HasBegun, Patience)) return new(-1, "the battle can't begin");
        var battle = BattleController.Current;
        var playback = battle.Need<PlaybackManager>();
        for (int left = int.MaxValue; !IsOver() && playback.Left < left;)
        {
            left = playback.Left;
            world.RunUntil(() => IsOver() || playback.Left < left, Patience);
        }
        battle.Host.IsActive = false; // nobody is here who wants to go back to the menus
        string fault = playback.Difference != "" ? playback.Difference
            : battle.GetState() != GameState.GameOver ? "the battle stands still"
            : playback.Left > 0 && !isLive ? "the battle ends before its recording" : ""; // or a loser would only have to talk on
        int winner = fault == "" && Scenario.Instance.GetWinningPlayer(battle.GetPlayers()) is { } side ? side.Team : -1;
        return new(winner, fault) { Turn = playback.Awaited, Liar = playback.Liar, HasDeeds = playback.Proven > 0 };

        bool HasBegun() => BattleController.CurrentOrNull is { } now && now != before && now.GetState() >= GameState.Playing;
        bool IsOver() => playback.Difference != "" || battle.GetState() == GameState.GameOver;
    }

    static void Begin(World world, MatchRecord recording, bool isLive)
    {
        (BattleController.playbackMode, BattleController.matchRecord) = (PlaybackMode.Proof, recording);
        var mission = recording.GetMission();
        (mission.online, mission.opponent) = (isLive, recording.warbands[1]);
        Scenario.Create(mission);
        world.LoadScene(Scenario.Instance.map);
    }
}
