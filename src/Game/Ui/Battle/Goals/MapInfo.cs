namespace Korvessa;

/// <summary>Opens a battle: where it is fought, why, and how it is won.</summary>
public sealed class MapInfo : Component
{
    /// <summary>How many seconds a player has to read the text in a live match. Then the battle begins by itself.</summary>
    const float ReadSeconds = 20;

    const float FadeSeconds = 0.25f, ReadableAfter = 0.4f;

    readonly Visibility visibility = new();
    double since;
    bool isOpen;

    /// <summary>The opacity of the opening text; 0 when it has gone.</summary>
    public float Share => visibility.Share;

    public string Place { get; private set; } = "";

    public string Flavour { get; private set; } = "";

    /// <summary>The ways to win, with a title before them.</summary>
    public IReadOnlyList<string> Conditions { get; private set; } = [];

    /// <summary>Whether they are shown again during the battle.</summary>
    public bool RecallsConditions { get; private set; }

    /// <summary>Whether the player may go on. Whoever presses a key before the text could be seen has not read it.</summary>
    public bool CanContinue => isOpen && World.clock.Time - since >= ReadableAfter;

    /// <summary>The seconds until the battle begins by itself; null if it waits for the player.</summary>
    public float? SecondsLeft => Scenario.IsLive ? (float)(since + ReadableAfter + ReadSeconds - World.clock.Time) : null;

    internal void Init()
    {
        var (scenario, battle) = (Scenario.Instance, BattleController.Current);
        Place = Localisation.GetString($"t.location.name.{scenario.GetMission().locationId}");
        Flavour = GetFlavourText(scenario.GetMission(), battle);
        Conditions = ConditionsOf(scenario.type, battle.GetLocalPlayer()?.defender == true);
        (isOpen, since) = (true, World.clock.Time);
        visibility.Fade(1, FadeSeconds);
    }

    protected override void Update()
    {
        if (isOpen && SecondsLeft <= 0) Continue();
        if (InstructionText.AreShown) HideConditions();
    }

    public void Continue()
    {
        if (!CanContinue) return;
        isOpen = false;
        BattleController.CurrentOrNull?.StartPlaying();
    }

    public void Hide()
    {
        isOpen = false;
        visibility.Fade(0, FadeSeconds);
    }

    /// <summary>Shows the ways to win again, or puts them away.</summary>
    public void Recall() => Recall(!RecallsConditions, "HintButton");

    /// <summary>Puts the ways to win away, because the player has clicked on them.</summary>
    public void PutAway() => Recall(false, "TextBox");

    void Recall(bool shows, string pressed)
    {
        RecallsConditions = shows;
        if (shows) InstructionText.RemoveAll();
        Metrics.CustomEvent("uiInteraction", ("UIAction", "Clicked"), ("UILocation", "Battle"), ("UIName", shows ? "Show" : "Hide"), ("UIType", pressed));
    }

    /// <summary>Puts the ways to win away, to make room for something else to read.</summary>
    public void HideConditions() => RecallsConditions = false;

    /// <summary>Tells of the enemy who has really come, wherever the battle found him.</summary>
    static string GetFlavourText(MissionData mission, BattleController battle)
    {
        string side = mission.IsAttack ? "attacker" : "defender";
        var enemy = battle.GetPlayers().Find(player => player != battle.GetLocalPlayer());
        return Foe.Tell(Wordings.Next($"t.mission.flavourtext.{side}.{mission.scenarioType}.{mission.time}".ToLowerInvariant()),
            mission, enemy?.GetWarbandName() ?? "", enemy?.GetWarbandType() ?? "vandmark");
    }

    /// <summary>What is special about a battle, in one sentence, for whoever has to choose.</summary>
    public static string AimOf(ScenarioType type, bool defends) =>
        Tell(type == ScenarioType.Breakthrough && defends ? "breakthrough.defender" : WaysToWin(type, defends)[0]);

    static string[] WaysToWin(ScenarioType type, bool defends) => type switch
    {
        ScenarioType.StreetFight => ["streetfight", "default"],
        ScenarioType.HiddenTreasure => ["hiddentreasure", "default"],
        ScenarioType.QuelliteHunt => ["quellitehunt", "default"],
        ScenarioType.Occupy => ["occupy", "default"],
        ScenarioType.Breakthrough when !defends => ["breakthrough.attacker", "default"],
        ScenarioType.DefendTheFind => ["defendthefind"],
        _ => ["default"],
    };

    public static List<string> ConditionsOf(ScenarioType type, bool defends)
    {
        string[] ways = WaysToWin(type, defends);
        string more = type switch
        {
            ScenarioType.StreetFight => "streetfight.1",
            ScenarioType.QuelliteHunt => "quellitehunt.1",
            ScenarioType.Breakthrough when defends => "breakthrough.defender",
            ScenarioType.SurpriseAttack => defends ? "surpriseattack.defender" : "surpriseattack",
            ScenarioType.DefendTheFind when defends => "defendthefind.defender",
            _ => "",
        };
        return [Tell(ways.Length > 1 ? "any" : "title"), .. ways.Select(way => "- " + Tell(way)), .. more == "" ? (string[])[] : [Tell(more)]];
    }

    static string Tell(string key) => Localisation.GetString("t.battle.condition." + key);
}
