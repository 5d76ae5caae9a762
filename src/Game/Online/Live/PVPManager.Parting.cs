namespace Korvessa;

/// <summary>What becomes of a live match when one of the players is lost.</summary>
public sealed partial class PVPManager
{
    /// <summary>So often the line is laid in vain before the match is given up.</summary>
    const int MostAttempts = 5;

    /// <summary>How often the server is asked who has lied, and how long the player waits for the answer, in seconds.</summary>
    const float AccuseInterval = 10, VerdictPatience = 60;

    /// <summary>Whether the server is finding out who has lied.</summary>
    bool IsChecked => Difference != "" && !IsOver;

    /// <summary>What the player has to know of the line; empty while it stands.</summary>
    public string Trouble =>
        IsOver ? ""
        : IsChecked ? Localisation.GetString("t.pvp.ingame.check")
        : !GameSocket.IsConnected
            ? $"{Localisation.GetString("t.pvp.ingame.retry")} ({Math.Clamp(GameSocket.RetryAttempts, 1, MostAttempts)}/{MostAttempts})"
        : GameSocket.Instance?.OpponentsAbsence is { } left ? Localisation.GetString("t.pvp.ingame.away", ("time", $"{(int)left / 60}:{(int)left % 60:00}"))
        : "";

    /// <summary>The battle has come to its own end.</summary>
    public void Finish()
    {
        if (Leave()) GameSocket.SendEndGame(messageOrder);
    }

    /// <summary>The opponent's game says what can't be. His side does nothing more until the server has found out who lies.</summary>
    public override void Refute(string why)
    {
        if (Difference != "") return;
        Log.Warning(Difference = $"the opponent's game can't be believed: {why}");
        if (!IsOver) Start(Accuse());
    }

    IEnumerator<Wait> Accuse()
    {
        for (float waited = 0; waited < VerdictPatience && !IsOver; waited += AccuseInterval)
        {
            GameSocket.Accuse();
            double next = World.clock.RealTime + AccuseInterval;
            yield return Wait.Until(() => IsOver || World.clock.RealTime >= next);
        }
        if (Leave()) Annul("t.pvp.ingame.annulled"); // nobody knows who is right
    }

    /// <summary>Whatever came of the match here is taken back.</summary>
    /// <param name="why">Which text tells the player.</param>
    void Annul(string why)
    {
        GameSocket.AbortGame();
        battleController.Annul(why);
    }

    void ClientDisconnected(GameSocket line)
    {
        if (!line.ComesBack)
        {
            if (Leave()) Annul("t.pvp.ingame.taken");
        }
        else if (GameSocket.RetryAttempts >= MostAttempts) LosePeer();
    }

    void GameStopped(ServerMessage message) => LosePeer();

    void OpponentDisconnected(ServerMessage message)
    {
        if (message.sessionID == GameSocket.SessionID && Leave()) Start(Win());
    }

    void LosePeer()
    {
        bool wasChecked = IsChecked;
        if (!Leave()) return;
        if (wasChecked) Annul("t.pvp.ingame.annulled");
        else Start(GoOnAlone());
    }

    bool Leave()
    {
        if (IsOver) return false;
        IsEnabled = false;
        return true;
    }

    /// <summary>Until what is being shown has been seen.</summary>
    Wait ForAPause() => Wait.Until(() => battleController.GetState() == GameState.GameOver
        || battleController is { IsShowing: false, ActionsQueued: false } && battleController.GetState() == GameState.Playing);

    IEnumerator<Wait> Win()
    {
        GameSocket.ForgetGame();
        yield return ForAPause();
        if (battleController.GetState() == GameState.GameOver) yield break;
        Herald.Current.OpponentLeft(hasLied: Difference != "", () =>
        {
            if (battleController.GetState() != GameState.Playing) return;
            var local = battleController.GetLocalPlayer();
            foreach (var side in battleController.GetPlayers())
                if (side == local) side.isWinner = true;
                else side.SetRouted(true);
            battleController.GameOver();
        });
    }

    /// <summary>The computer takes the opponent's place, and nothing is sent any more.</summary>
    IEnumerator<Wait> GoOnAlone()
    {
        GameSocket.ForgetGame();
        yield return ForAPause();
        if (battleController.GetState() == GameState.GameOver) yield break;
        MessageDisplay.Show(Localisation.GetString("t.pvp.ingame.clientdisconnect"));
        MessageDisplay.Show(Localisation.GetString("t.battle.msg.ai"));
        wait = false;
        Scenario.Instance.GetMission().online = false;
        IsLedByComputer = true;
        foreach (var side in battleController.GetPlayers().OfType<RemotePlayer>()) side.SetAIControlled();
    }
}
