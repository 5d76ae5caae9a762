namespace Korvessa;

/// <summary>Opens a battle: where it is fought, why, and how it is won.</summary>
public sealed class MapInfo : Component
{
    const float FadeSeconds = 0.25f, ReadableAfter = 1;

    readonly Visibility visibility = new();
    double since;
    bool isOpen;

    /// <summary>0 when it has gone.</summary>
    public float Share => visibility.Share;

    public string Place { get; private set; } = "";

    public string Flavour { get; private set; } = "";

    /// <summary>The ways to win, with a title before them.</summary>
    public IReadOnlyList<string> Conditions { get; private set; } = [];

    /// <summary>Whether they are shown again during the battle.</summary>
    public bool RecallsConditions { get; private set; }

    /// <summary>Whoever presses a key before the text could be seen has not read it.</summary>
    public bool CanContinue => isOpen && World.clock.Time - since >= ReadableAfter;

    internal void Init()
    {
        var scenario = Scenario.Instance;
        Place = Localisation.GetString($"t.location.name.{scenario.GetMission().locationId}");
        Flavour = GetFlavourText(scenario.GetMission());
        Conditions = ConditionsOf(scenario.type, BattleController.Current.GetLocalPlayer()?.defender == true);
        (isOpen, since) = (true, World.clock.Time);
        visibility.Fade(1, FadeSeconds);
    }

    public void Continue()
    {
        if (!CanContinue) return;
        isOpen = false;
        GameUI.Current?.ActionContinue();
    }

    public void Hide()
    {
        isOpen = false;
        visibility.Fade(0, FadeSeconds);
    }

    /// <summary>Shows the ways to win again, or puts them away.</summary>
    public void Recall()
    {
        RecallsConditions = !RecallsConditions;
        if (RecallsConditions) InstructionText.RemoveAll();
        Metrics.CustomEvent("uiInteraction", ("UIAction", "Clicked"), ("UILocation", "Battle"),
            ("UIName", RecallsConditions ? "Show" : "Hide"), ("UIType", "HintButton"));
    }

    /// <summary>Makes room for something else to read.</summary>
    public void HideConditions() => RecallsConditions = false;

    public static string GetFlavourText(MissionData mission)
    {
        string side = mission.defender == 1 ? "attacker" : "defender";
        var (type, name) = mission.opponent is { Valid: true } opponent
            ? (opponent.type, opponent.name == NameOfKind(opponent.type) ? "" : opponent.name)
            : ("vandmark", "");
        return Localisation.GetString($"t.mission.flavourtext.{side}.{mission.scenarioType}.{mission.time}".ToLowerInvariant(),
            ("warband", Localisation.GetString("t.warband.label." + type)), ("name", name),
            ("location", Localisation.GetString($"t.location.name.{mission.locationId}")));
    }

    static string? NameOfKind(string type) =>
        WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(type) is { } template ? Localisation.GetString(template.name) : null;

    public static List<string> ConditionsOf(ScenarioType type, bool defends)
    {
        string[] keys = type switch
        {
            ScenarioType.StreetFight => ["streetfight", "streetfight.1", "default"],
            ScenarioType.HiddenTreasure => ["hiddentreasure", "default"],
            ScenarioType.QuelliteHunt => ["quellitehunt", "default"],
            ScenarioType.Occupy => ["occupy", "default"],
            ScenarioType.Breakthrough => [defends ? "breakthrough.defender" : "breakthrough.attacker", "default"],
            ScenarioType.DefendTheFind => defends ? ["defendthefind", "defendthefind.defender"] : ["defendthefind"],
            _ => ["default"],
        };
        return [Localisation.GetString("t.battle.condition.title"), .. keys.Select(key => "- " + Localisation.GetString("t.battle.condition." + key))];
    }
}
