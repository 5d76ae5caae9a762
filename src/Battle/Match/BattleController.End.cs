using QN.Util;

namespace Korvessa;

/// <summary>How a battle ends, and what it brings home.</summary>
public sealed partial class BattleController
{
    /// <summary>How long the battle was fought, in seconds.</summary>
    public int GameLength { get; private set; }

    public void GameOver()
    {
        if (state == GameState.GameOver) return;
        state = GameState.GameOver;
        decided?.Invoke();
        witness.Decided(this);
        GameLength = (int)(World.clock.Now - startTime).TotalSeconds;
        Log.Info($"gameLength: {GameLength} secs");
        Start(LeaveWhenSeen());
        foreach (var player in players)
            if (player.IsRouted()) player.Retreat();
        witness.Over(this);
        if (tutorialBattle) return;
        var winner = Scenario.Instance.GetWinningPlayer(players);
        winner?.Victory();
        witness.Won(this, winner);
        MatchRecorder.SaveRecord();
    }

    /// <summary>It ends here, and has never been: nobody wins, learns or falls by it.</summary>
    /// <param name="why">Which text tells the player.</param>
    public void Annul(string why)
    {
        if (state == GameState.GameOver) return;
        state = GameState.GameOver;
        witness.Annulled(this, why);
    }

    /// <summary>A recording holds no more, and its battle has not ended.</summary>
    public void BreakOffReplay()
    {
        string why = matchRecord?.rules == RulesVersion.Current ? "short" : "rules"; // by others everybody may soon stand elsewhere
        MessageDisplay.Show(Localisation.GetString("t.battle.msg.replay." + why));
        GameOver();
    }

    IEnumerator<Wait> LeaveWhenSeen()
    {
        if (tutorialBattle) yield return Wait.For(witness.Conclude(this));
        else if (playbackMode == PlaybackMode.Normal) yield break; // the player leaves by himself
        else yield return Wait.Seconds(3);
        ReturnToMenu();
    }

    /// <summary>Whoever has seen enough of a past battle goes.</summary>
    public void LeaveReplay()
    {
        if (playbackMode != PlaybackMode.Historic || state == GameState.GameOver) return; // then it leaves by itself
        state = GameState.GameOver;
        ReturnToMenu();
    }

    /// <summary>A lesson, or a battle that can't begin, ends here, and nothing follows from it. Who calls this opens the next page.</summary>
    public void BreakOff()
    {
        state = GameState.GameOver;
        Leave();
    }

    public void ReturnToMenu()
    {
        var (mode, wasLesson) = (playbackMode, tutorialBattle);
        Leave();
        witness.Left(mode, wasLesson);
    }

    static void Leave()
    {
        EventManager.Trigger("PlayMenu");
        EventManager.Trigger("RemoveBattleMusic");
        (tutorialBattle, playbackMode) = (false, PlaybackMode.Normal);
    }

    /// <summary>Against whom the mission sends the player of this machine, if it says how strong they are.</summary>
    WarbandApiData? MissionsOpponent(Player player) =>
        player == GetLocalPlayer() && !Scenario.IsLive && Scenario.Instance.GetMission().opponent is { power: > 0 } opponent ? opponent : null;

    public int GetAverageOpponentRating(Player player)
    {
        if (MissionsOpponent(player) is { } opponent) return opponent.power;
        var others = players.FindAll(other => other != player);
        return others.Count == 0 ? 0 : others.Sum(other => other.GetRating()) / others.Count;
    }

    public int GetHighestPower(Player player)
    {
        int own = Ratings.Threshold(player.GetRating());
        if (MissionsOpponent(player) is { } opponent) return Math.Max(own, opponent.power);
        return Math.Max(own, players.Max(other => other.GetRating()));
    }

    public bool IsUnderdog(Player player) => Ruleset.IsUnderDogRating(player.GetRating());
}
