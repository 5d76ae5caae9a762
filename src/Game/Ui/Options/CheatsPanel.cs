namespace Korvessa;

/// <summary>Lets a developer choose the next mission by hand, and gives the active warband what tests need.</summary>
public sealed class CheatsPanel : Sheet
{
    readonly List<MapLocation> locations = Scenario.Instance.GetData().locations.FindAll(place => place.active);
    MapLocation location;
    ScenarioType scenario;
    ScenarioTime time;
    bool isDefender;
    readonly DebugPanel debug = new();

    public CheatsPanel()
    {
        location = locations[0];
        ScenarioSelected(MissionSelectPanel.scenarios[0]);
    }

    static WarbandData? Warband => GameController.GetActiveWarband() is { Valid: true } warband ? warband : null;

    protected override Control Layout() => DialogSheet.With(new Label("t.developer.title"),
        new DropDown<MapLocation>(() => locations, place => $"t.location.name.{place.id}", () => location, chosen => location = chosen),
        new Row
        {
            gap = 10, children =
            {
                new DropDown<ScenarioType>(() => MissionSelectPanel.scenarios, Named, () => scenario, ScenarioSelected) { grow = 1 },
                new DropDown<ScenarioTime>(() => MissionSelectPanel.TimesOf(scenario), Named, () => time, chosen => time = chosen) { grow = 1 },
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
                For("t.developer.shop", warband => ShopRoll.Restock(warband, GameController.GetRNG(), includeAll: true)),
                For("t.developer.warriors", warband => HirePool.GenerateCharacters(warband, 0, GameController.GetRNG())),
                For("t.developer.hired", warband => HirePool.GenerateCharacters(warband, 4, GameController.GetRNG())),
                For("t.developer.gold", warband => warband.gold += 100),
                For("t.developer.points", GiveSkillPoints),
                new Button(() => new Words("t.developer.injury", ("state", InjuryResolver.FORCE_INJURY)), ToggleForcInjury),
            },
        },
        debug,
        new Row
        {
            gap = 10, children =
            {
                new Button("t.developer.debug", debug.Toggle) { grow = 1 },
                new Button("t.button.close", Close) { isFirst = true, style = Look.Back, grow = 1 },
            },
        });

    static Words Named<T>(T thing) => new PlainText($"{thing}");

    static Button For(Words text, Action<WarbandData> give) => new(text, () =>
    {
        if (Warband is { } warband) give(warband);
    }) { enabled = () => Warband != null };

    void ScenarioSelected(ScenarioType chosen)
    {
        scenario = chosen;
        time = MissionSelectPanel.TimesOf(chosen).FirstOrDefault();
    }

    void GenerateMission()
    {
        if (Warband is not { } warband) return;
        if (!MissionSelectPanel.TimesOf(scenario).Contains(time))
        {
            Log.Error("invalid time");
            return;
        }
        int defender = isDefender ? 0 : 1; // by their place among the sides, of which the player's is the first
        var mission = new MissionData { locationId = location.id, time = time, scenarioType = scenario, defender = defender };
        warband.Missions.Clear();
        warband.Missions.AddRange([mission, mission.Copy()]);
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
