namespace Korvessa;

/// <summary>Tells the player, in the camp, that somebody waits for an opponent.</summary>
public sealed class PVPNotify : Component
{
    bool display;
    GameSession? availableSession;
    InstructionText? instructionText;

    protected override void Started()
    {
        if (GameSocket.Instance is not { } socket) return;
        socket.OnGameFound.Reach(this, OnGameFound);
        socket.OnGameFull.Reach(this, GameFull);
        socket.OnGameStopped.Reach(this, GameFull);
        socket.OnGameJoined.Reach(this, GameJoined);
    }

    void OnGameFound(GameSession session)
    {
        if (TutorialManager.inTutorial || GameController.InMatch()) return;
        (availableSession, display) = (session, true);
        Metrics.CustomEvent("pvpSequence", ("sequenceState", "NotificationReceived"));
    }

    void GameFull(GameSession session)
    {
        Withdraw(session.sessionID);
        if (LiveOffers.notifiedMission?.sessionID == session.sessionID) LiveOffers.notifiedMission = null;
    }

    void GameJoined(GameResponse response) => Withdraw(response.sessionID);

    /// <summary>Removes the popup when the other player no longer waits: pressing it would lead nowhere.</summary>
    void Withdraw(string session)
    {
        if (availableSession?.sessionID != session) return;
        availableSession = null;
        ClearPopup();
    }

    static bool AllowedMenu(string name) => name is "warband" or "roster" or "campaign";

    protected override void Update()
    {
        if (!display || GameController.InMatch() || !AllowedMenu(MenuSystem.GetActiveMenuScreenName())) return;
        ClearPopup();
        display = false;
        if (TutorialManager.inTutorial || availableSession is not { mission: { opponent: { } opponent } mission }) return;
        var enemy = EnemyInfo.Tell(mission, opponent.name, opponent.power, Scenario.GetLocationName(mission.locationId));
        instructionText = InstructionText.ShowInstruction(enemy, Dismiss, "t.pvp.label.select");
    }

    void ClearPopup()
    {
        instructionText?.Remove();
        instructionText = null;
    }

    void Dismiss()
    {
        ClearPopup();
        LiveOffers.notifiedMission = availableSession;
        if (World.Find<CampaignPage>() is { } page)
        {
            page.ShowInvitation();
            return;
        }
        Metrics.CustomEvent("pvpSequence", ("sequenceState", "NotificationSelected"));
        MenuSystem.LoadMenuScreen("campaign", record: true);
    }
}
