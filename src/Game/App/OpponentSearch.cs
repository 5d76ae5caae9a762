namespace Korvessa;

/// <summary>The minute in which whoever has opened a live match waits for somebody to join it.</summary>
sealed class OpponentSearch : Component
{
    const float NoticeSeconds = 3;

    readonly MissionData mission = Scenario.Instance.GetMission();
    bool matchFound, isInterrupted, hasMissedSomebody;

    /// <summary>What the loading page says of it.</summary>
    internal string Text { get; private set; } = "";

    /// <summary>Nobody came, so there is no battle.</summary>
    internal bool HasFailed { get; private set; }

    internal IEnumerator<Wait> Run()
    {
        if (mission.IsAttack || GameSocket.Instance is not { } socket)
        {
            Scheduler.StartRoutine(Notice("t.pvp.wait.join")); // whoever joins is awaited already
            yield break;
        }
        socket.OnGameStarted.Reach(this, GameStarted);
        socket.OnMatchStopped.Reach(this, GameStopped);
        socket.OnClose.Reach(this, line => isInterrupted |= !line.ComesBack);
        socket.OnOtherVersion.Reach(this, () => hasMissedSomebody = true);
        if (socket.StartedGame is { } session) GameStarted(session);
        yield return Wait.For(CountDown());
        IsEnabled = false; // what comes from now on is for the battle
        if (!matchFound) yield return Wait.For(GiveUp());
    }

    IEnumerator<Wait> CountDown()
    {
        double end = World.clock.RealTime + GameSocket.MATCH_WAIT_TIME;
        while (!matchFound && !isInterrupted && World.clock.RealTime <= end)
        {
            Text = Localisation.GetString("t.pvp.wait.search", ("time", (int)Math.Round(end - World.clock.RealTime)));
            if (hasMissedSomebody) Text += "\n" + Localisation.GetString("t.pvp.wait.version");
            yield return Wait.Frame;
        }
    }

    void GameStarted(GameSession session)
    {
        if (matchFound) return;
        matchFound = true;
        Scenario.Create(session.mission);
        Scheduler.StartRoutine(Notice("t.pvp.wait.found"));
    }

    /// <summary>The line was cut, and the server has withdrawn the offer.</summary>
    void GameStopped(ServerMessage message) => isInterrupted = true;

    IEnumerator<Wait> Notice(string text)
    {
        Text = Localisation.GetString(text);
        yield return Wait.RealSeconds(NoticeSeconds);
        Text = "";
    }

    IEnumerator<Wait> GiveUp()
    {
        HasFailed = true;
        GameSocket.AbortGame();
        Metrics.CustomEvent("pvpSequence", ("sequenceState", "GameAborted"));
        yield return Wait.For(Notice(isInterrupted ? "t.dialog.body.interrupted" : hasMissedSomebody ? "t.pvp.wait.version" : "t.pvp.wait.abort"));
        GameController.MatchFinished();
    }
}
