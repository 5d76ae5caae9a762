namespace Korvessa;

/// <summary>What the page "campaign" shows, in the order of its tabs.</summary>
public enum CampaignState { Missions, News, Leaderboards, Map }

/// <summary>Where the town crier stands: battles to choose from, news, boards, and the map of the city.</summary>
[Kind("campaign")]
public sealed partial class CampaignPage : CampPage
{
    static readonly (string name, string icon)[] tabs =
        [("t.campaign.missions", "fight"), ("t.campaign.news", "sealed_file"), ("t.campaign.boards", "tournament_cup"), ("t.campaign.map", "map")];

    readonly LeaderboardPanel boards = new();
    readonly NewsList news = new();
    readonly List<CampaignState> open = []; // the tab on show; none before the tournament was asked for
    MissionPanel missions = null!;
    bool startingMission;

    internal CampaignState? State => open.Count == 0 ? null : open[0];

    protected override IEnumerator<Wait> Init()
    {
        yield return Wait.For(base.Init());
        missions = new(Warband) { Begin = LoadMission };
        World.Find<DriftingEye>()?.GoTo("crier");
        yield return Wait.For(AskForTournament());
        EnterState(TakeWish());
    }

    protected override IEnumerable<Control> Body() =>
    [
        new Repeat<CampaignState>(() => open, state => state switch
        {
            CampaignState.News => Board(news.Content()),
            CampaignState.Leaderboards => Board(boards.Content()),
            CampaignState.Map => new Pile(),
            _ => Missions(),
        }),
    ];

    static Pile Board(Control content) => new() { at = new(left: 24, right: 24, top: Top, bottom: 126), maxWidth = 1000, entrance = Entrance.Dealt, children = { content } };

    Pile Missions()
    {
        var (list, card) = (missions.List(), missions.Card(_ => null));
        list.at = new(left: 24, top: Top);
        return new Pile { at = Anchor.Fill, maxWidth = Look.CampWidth, children = { list, new Pile { at = new(right: 24, top: Top), children = { card } } } };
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
        if (State == CampaignState.Leaderboards) boards.Clear();
        open.Clear();
        open.Add(state);
        if (state == CampaignState.Missions) missions.Init();
        else if (state == CampaignState.News) news.Init();
        else if (state == CampaignState.Leaderboards) boards.Init();
    }
}
