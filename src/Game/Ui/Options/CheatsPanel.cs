namespace Korvessa;

/// <summary>Lets a developer choose the next mission by hand, and gives the active warband what tests need.</summary>
public sealed class CheatsPanel : Sheet
{
    static readonly ScenarioType[] scenarios =
    [
        ScenarioType.StreetFight, ScenarioType.QuelliteHunt, ScenarioType.Occupy, ScenarioType.Skirmish, ScenarioType.Breakthrough,
        ScenarioType.SurpriseAttack, ScenarioType.ChanceEncounter, ScenarioType.DefendTheFind,
    ];

    readonly ScenarioData scenarioData = Scenario.Instance.GetData();
    readonly List<MapLocation> locations;
    MapLocation? location;
    ScenarioType scenario = scenarios[0];
    ScenarioTime? time;
    bool isDefender;

    public CheatsPanel()
    {
        locations = [.. scenarioData.locations.Where(place => place.active)];
        location = locations.FirstOrDefault();
        ScenarioSelected(scenario);
    }

    static WarbandData? Warband => GameController.GetActiveWarband() is { Valid: true } warband ? warband : null;

    protected override Control Layout() => DialogSheet.With(new Label("t.developer.title"),
        new DropDown<MapLocation>(() => locations, place => $"t.location.name.{place.id}", () => location, chosen => location = chosen),
        new Row
        {
            gap = 10, children =
            {
                new DropDown<ScenarioType>(() => scenarios, Named, () => scenario, ScenarioSelected) { grow = 1 },
                new DropDown<ScenarioTime?>(() => Times(), Named, () => time, chosen => time = chosen) { grow = 1 },
            },
        },
        new Row
        {
            gap = 10, children =
            {
                new Toggle("t.developer.defender", () => isDefender, on => isDefender = on) { style = Look.InkSwitch, grow = 1 },
                new Button("t.developer.mission", GenerateMission) { grow = 1, enabled = () => Warband != null },
            },
        },
        new Grid(2)
        {
            gap = 10, children =
            {
                For("t.developer.shop", warband => GameController.RandomiseShopContents(warband, true)),
                For("t.developer.warriors", warband => HirePool.GenerateCharacters(warband, 0, GameController.GetRNG())),
                For("t.developer.hired", warband => HirePool.GenerateCharacters(warband, 4, GameController.GetRNG())),
                For("t.developer.gold", warband => warband.gold += 100),
                For("t.developer.points", GiveSkillPoints),
                new Button(() => new Words("t.developer.injury", ("state", InjuryResolver.FORCE_INJURY)), ToggleForcInjury),
            },
        },
        new Button("t.button.close", Close) { isFirst = true, style = Look.Back });

    static Words Named<T>(T thing) => new PlainText($"{thing}");

    static Button For(Words text, Action<WarbandData> give) => new(text, () =>
    {
        if (Warband is { } warband) give(warband);
    }) { enabled = () => Warband != null };

    List<ScenarioTime?> Times() =>
        [.. scenarioData.scenarioTimes.Where(chance => chance.scenarioType == scenario).Select(chance => (ScenarioTime?)chance.time).Distinct()];

    void ScenarioSelected(ScenarioType chosen)
    {
        scenario = chosen;
        time = Times().FirstOrDefault();
    }

    void GenerateMission()
    {
        if (location == null) Log.Warning("invalid location");
        else if (time == null) Log.Warning("invalid time");
        else if (Warband is { } warband)
        {
            int defender = isDefender ? 0 : 1; // by their place among the sides, of which the player's is the first
            var mission = new MissionData { locationId = location.id, time = time.Value, scenarioType = scenario, defender = defender };
            warband.Missions.Clear();
            warband.Missions.AddRange([mission.Copy(), mission.Copy()]);
        }
    }

    static void GiveSkillPoints(WarbandData warband)
    {
        foreach (var warrior in warband.characters) warrior.points += 100;
    }

    static void ToggleForcInjury()
    {
        InjuryResolver.FORCE_INJURY = !InjuryResolver.FORCE_INJURY;
        Log.Info($"ForcInjury: {InjuryResolver.FORCE_INJURY}");
    }
}
