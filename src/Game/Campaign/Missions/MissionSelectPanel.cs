namespace Korvessa;

/// <summary>Where a player who holds the map of the city says where, for what and when to fight.</summary>
public sealed class MissionSelectPanel
{
    /// <summary>So many places are known to those who sell maps, but for three.</summary>
    const int MappedPlaces = 34;

    static readonly int[] ignoreLocals = [27, 29, 31];

    /// <summary>What one can choose to fight for.</summary>
    internal static readonly ScenarioType[] scenarios =
    [
        ScenarioType.StreetFight, ScenarioType.QuelliteHunt, ScenarioType.Occupy, ScenarioType.Skirmish,
        ScenarioType.Breakthrough, ScenarioType.SurpriseAttack, ScenarioType.ChanceEncounter, ScenarioType.DefendTheFind,
    ];

    readonly List<MapLocation> places =
        [.. Scenario.Instance.GetData().locations.Take(MappedPlaces).Where((place, i) => place.active && !ignoreLocals.Contains(i))];
    readonly Action<MissionData> generated;
    MapLocation place;
    ScenarioType scenario = scenarios[0];
    ScenarioTime time;
    bool isAttacker = true;

    public MissionSelectPanel(Action<MissionData> generated)
    {
        (this.generated, place) = (generated, places[0]);
        Choose(scenario);
    }

    /// <summary>Only those at which such a fight can be met; none if an author has crossed them all out.</summary>
    internal static List<ScenarioTime> TimesOf(ScenarioType type) =>
        [.. Scenario.Instance.GetData().scenarioTimes.Where(pair => pair.scenarioType == type).Select(pair => pair.time).Distinct()];

    void Choose(ScenarioType type)
    {
        scenario = type;
        var times = TimesOf(type);
        if (!times.Contains(time)) time = times.FirstOrDefault();
    }

    void GenerateMission()
    {
        if (!TimesOf(scenario).Contains(time)) Log.Error("invalid time");
        else generated(new() { locationId = place.id, scenarioType = scenario, time = time, defender = isAttacker ? 1 : 0, custom = true });
    }

    public Control Content() => new Column
    {
        width = MissionPanel.CardWidth, ground = Look.Card, gap = 10, entrance = Entrance.Dealt, children =
        {
            new Label("t.button.custom") { style = Letters.CardTitle, lines = 1 },
            new Pile { ground = Look.InkRule, height = 1 },
            new Label("t.campaign.custom.place") { style = Letters.Strong },
            new DropDown<MapLocation>(() => places, option => $"t.location.name.{option.id}", () => place, chosen => place = chosen),
            new Label("t.campaign.custom.fight") { style = Letters.Strong },
            new DropDown<ScenarioType>(() => scenarios, type => MissionButton.NameOf(type), () => scenario, Choose),
            new Label("t.campaign.custom.time") { style = Letters.Strong },
            new DropDown<ScenarioTime>(() => TimesOf(scenario), option => $"t.scenario.time.{option}".ToLowerInvariant(), () => time, chosen => time = chosen),
            new Toggle("t.campaign.custom.attack", () => isAttacker, on => isAttacker = on) { style = Look.InkSwitch },
            new Button("t.button.ok", GenerateMission) { icon = "done", isFirst = true },
        },
    };
}
