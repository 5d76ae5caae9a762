namespace Korvessa;

/// <summary>
/// A player whom the computer leads. To the rules, the server and his opponent he is a person: he looks for a live match,
/// fights it to the end, and looks for the next one with another warband.
/// </summary>
public sealed class LiveCompany(int seed) : Component
{
    const float AnswerSeconds = 5;

    readonly string[] factions = [.. WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType)];
    readonly LiveOffers offers = new();
    readonly OnlineMissionHandler handler = new();
    bool isTold;

    public bool IsFighting { get; private set; }

    /// <summary>Whether something is going on that needs nobody else: then time may fly.</summary>
    public bool IsBusy =>
        IsFighting && GameSocket.IsConnected && BattleController.CurrentOrNull is { } battle && battle.Get<PVPManager>() is not { IsWaiting: true };

    public int size = WarbandData.MaxWarriors;

    /// <summary>What his warbands are trained for; 0 takes them as they come.</summary>
    public int power;

    /// <summary>Whoever can cast anything knows all magic of his kind.</summary>
    public bool hasMasters;

    /// <summary>How long he looks for somebody who waits before he opens a match himself.</summary>
    public float patience = 3;

    /// <summary>Told of each match, with the state of everybody at its end in words.</summary>
    public Action<BattleReport, string>? fought;

    protected override void Started()
    {
        Host.KeepAcrossScenes();
        Host.Add(offers);
        Host.Add(handler);
        offers.changed = () => isTold = true;
        Start(Live());
    }

    IEnumerator<Wait> Live()
    {
        for (int match = seed; ; match++)
        {
            yield return Wait.For(TakeWarband(match));
            while (!GameController.InMatch() || BattleController.CurrentOrNull == null) yield return Wait.For(FindMatch());
            yield return Wait.For(Fight(BattleController.Current));
        }
    }

    IEnumerator<Wait> TakeWarband(int match)
    {
        int number = match & int.MaxValue;
        var founding = new Founding(factions[number % factions.Length], number) { size = size, power = power };
        yield return Wait.For(founding.Run());
        if (hasMasters) yield return Wait.For(new Training(founding.Warband!, new GameRandom(number)).InMagic());
        var warband = GameController.Instance.activeWarband = founding.Warband!;
        warband.Missions.Add(Scenario.Instance.PickMission(warband, warband.GetTotalPowerLevel()));
        QN.Util.EventManager.Trigger("volatile_rating_changed", warband);
    }

    IEnumerator<Wait> FindMatch()
    {
        yield return Wait.Until(() => GameSocket.IsConnected);
        yield return Wait.For(Ask());
        var warband = GameController.ActiveWarband;
        if (offers.Session == "")
        {
            yield return Wait.RealSeconds(patience); // perhaps somebody opens one meanwhile
            if (warband.Missions.Count == 0) warband.Missions.Add(Scenario.Instance.PickMission(warband, warband.GetTotalPowerLevel()));
        }
        var mission = offers.Mission ?? throw new InvalidOperationException("there is nothing to fight for");
        if (offers.Session != "") handler.JoinGame(warband, mission, offers.Session);
        else handler.CreateGame(warband, mission);
        yield return Wait.Until(() => !handler.Waiting);
        yield return Wait.Until(() => !LevelManager.loading);
        World.Find<Dialog>()?.Dismiss();
    }

    IEnumerator<Wait> Ask()
    {
        isTold = false;
        offers.Search();
        double end = World.clock.RealTime + AnswerSeconds;
        yield return Wait.Until(() => isTold || World.clock.RealTime >= end);
    }

    IEnumerator<Wait> Fight(BattleController battle)
    {
        (string tale, string end) = ("", "");
        battle.decided = () => (tale, end) = (BattleTale.Tell(battle.GetRuleset()), BattleTale.Checksum(battle.GetRuleset()));
        yield return Wait.Until(() => battle.GetState() == GameState.Intro);
        IsFighting = true;
        if (battle.GetLocalPlayer() is LocalPlayer side) side.isLedByComputer = true;
        battle.StartPlaying();
        while (battle.GetState() != GameState.GameOver)
        {
            yield return Wait.RealSeconds(1);
            World.Find<Dialog>()?.Dismiss();
        }
        IsFighting = false;
        var report = BattleReport.Of(battle, MatchRecorder.CurrentRecord, end, 0);
        battle.Host.IsActive = false; // nobody is here who wants to see what it brought
        GameController.MatchFinished();
        fought?.Invoke(report, tale);
    }
}
