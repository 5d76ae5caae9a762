namespace Korvessa;

/// <summary>What the page "campaign" shows, in the order of its tabs.</summary>
public enum CampaignState { Missions, News, Leaderboards, Map }

/// <summary>Where the town crier stands: battles to choose from, news, boards, and the map of the city.</summary>
[Kind("campaign")]
public sealed partial class CampaignPage : CampPage
{
    const float SheetTop = CampHeader.Height + 12, FootSpace = 122;

    static readonly (string name, string icon)[] tabs =
        [("t.campaign.missions", "fight"), ("t.campaign.news", "scroll"), ("t.campaign.boards", "leader"), ("t.campaign.map", "campaign")];

    static readonly WorldSlot<Wish> wish = new(() => new());

    readonly LeaderboardPanel boards = new();
    readonly NewsList news = new();
    readonly RewardReveal reward = new();
    readonly List<CampaignState> open = []; // the tab on show; none before the tournament was asked for
    readonly List<int> shown = []; // the place whose card is open
    CityMapData plan = new();
    MissionPanel missions = null!;
    CityMap map = null!;
    OnlineMissionHandler live = null!;
    bool startingMission;
    Pile? cards;
    Control? card;
    Control[] missionCards = [];
    RunningTask? telling;

    internal CampaignState? State => open.Count == 0 ? null : open[0];

    internal MissionData? Selected => missions.selectedMission;

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        yield return Wait.For(AssetLoader.LoadNeeded<CityMapData>("city", "plan", loaded => plan = loaded));
        bool inTutorial = TutorialManager.inTutorial;
        var offers = inTutorial ? null : Host.Add(new LiveOffers()); // nobody meets a stranger in his first lessons
        live = Host.Add(new OnlineMissionHandler { failed = () => startingMission = false });
        missions = new(Warband, offers) { Begin = LoadMission, Chosen = LookAtMission, inTutorial = inTutorial };
        map = new(World, plan)
        {
            at = new(top: SheetTop), Pressed = ShowInfo, Reached = UncoverPlaces, visible = () => ShowsMap,
            Covered = () => State == CampaignState.Missions ? missionCards : card != null ? [card] : [],
        };
        World.Find<DriftingEye>()?.GoTo("crier");
        World.Part<Interface>().Tell("crier_bell");
        yield return Wait.For(AskForTournament());
        EnterState(TakeWish());
    }

    protected override IEnumerable<Control> Body() =>
    [
        map,
        new Repeat<CampaignState>(() => open, state => state switch
        {
            CampaignState.News => Board(news.Content()),
            CampaignState.Leaderboards => Board(boards.Content()),
            CampaignState.Map => PlaceCards(),
            _ => Missions(),
        }),
    ];

    static Pile Board(Control content) => new()
    {
        at = new(left: 24, right: 24, top: Top, bottom: FootSpace), maxWidth = 1000, entrance = Entrance.Dealt, children = { content },
    };

    Pile Missions()
    {
        var list = missions.List();
        var choice = missions.Choice(mission => new MapCutout(plan, mission.locationId));
        (list.at, choice.at) = (new(left: 24, top: Top + 8), new(right: 24, top: Top + 8));
        missionCards = [list, choice];
        return new() { at = Anchor.Fill, maxWidth = Look.CampWidth, children = { list, choice } };
    }

    protected override IEnumerable<Control> Foot()
    {
        var back = BackButton();
        back.minWidth = 168;
        var row = new Row { gap = 8, grow = 1 };
        for (var state = CampaignState.Missions; state <= CampaignState.Map; state++) row.Add(Tab(state));
        return [back, row];
    }

    Button Tab(CampaignState state) => new(tabs[(int)state].name, () => SelectPanel(state))
    {
        icon = tabs[(int)state].icon, style = Look.Tab with { Height = 52 }, grow = 1, chosen = () => State == state,
    };

    void SelectPanel(CampaignState state)
    {
        if (State != state) EnterState(state);
    }

    void EnterState(CampaignState state)
    {
        ExitState();
        open.Clear();
        open.Add(state);
        if (state == CampaignState.Missions) missions.Init();
        else if (state == CampaignState.News) news.Init();
        else if (state == CampaignState.Leaderboards) OpenBoards();
        else OpenMap();
    }

    void OpenBoards()
    {
        boards.Init();
        if (Warband.type == "orcs") Start(SendCrierAway());
    }

    /// <summary>No crier stays to hear what orcs say of their place. He comes back when they have done reading.</summary>
    IEnumerator<Wait> SendCrierAway()
    {
        AnimatedCharacter? crier = null;
        yield return Wait.Until(() => (crier = World.Find<AnimatedCharacter>()) != null); // at first he may still be dressing
        crier!.Host.IsActive = false;
        yield return Wait.Until(() => State != CampaignState.Leaderboards);
        crier.Host.IsActive = true;
    }

    void ExitState()
    {
        if (State == CampaignState.Leaderboards) boards.Clear();
        if (State == CampaignState.Map) CloseMap();
        missions.Close();
    }

    /// <summary>The player has pressed an invitation: the missions open with that match chosen.</summary>
    internal void ShowInvitation()
    {
        if (State != null && !startingMission) EnterState(CampaignState.Missions);
    }

    /// <summary>Whoever looks at a mission or a place goes back to the others first.</summary>
    protected override bool Cancel()
    {
        bool isMission = State == CampaignState.Missions && missions.HasChoice, isPlace = State == CampaignState.Map && shown.Count > 0;
        if (World.Part<Interface>().IsTeaching || !isMission && !isPlace) return base.Cancel();
        World.Part<Interface>().Tell("back");
        if (isMission) missions.MissionCleared();
        else HideInfo();
        return true;
    }
}
