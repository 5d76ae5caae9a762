namespace Korvessa;

/// <summary>What the battle is fought for, and how that stands; on request all ways to win, and what was told last.</summary>
sealed class GoalCard : Pile
{
    const int Told = 6, Wide = 262;
    const string Key = "ShowThreat";

    readonly Threats threats = new();

    static readonly ButtonStyle slip = Look.CardButton with { Padding = BattleLook.Slip.Padding, Height = 0 };

    public GoalCard(GameUI frame)
    {
        var info = frame.Need<MapInfo>();
        at = new(left: 16, top: 84);
        Add(new Column
        {
            gap = 8, children =
            {
                new Row
                {
                    ground = BattleLook.Slip, gap = 10, width = Wide, align = Align.Start,
                    visible = () => frame.Counter.Text != "" && !IsTreasureLost, children =
                    {
                        new Picture(() => Scenario.Instance.type == ScenarioType.HiddenTreasure ? "treasure" : "quellite_hunt") { width = 30, height = 30 },
                        new Label(() => frame.Counter.Text) { style = Letters.Strong, grow = 1 },
                    },
                },
                new Repeat<Threat>(() => threats.Now, Warn),
                new Row // the cards of the choices lie below
                {
                    visible = () => info.RecallsConditions, gap = 8, children =
                    {
                        new Button(info.PutAway)
                        {
                            style = slip, explains = true, width = Wide, align = Align.Start, entrance = Entrance.Dropped, children =
                            {
                                new Column { gap = 8, children = { new ConditionLines(info), new Label(() => TellOfCourage) { style = Letters.Fine } } },
                            },
                        },
                        new Column
                        {
                            ground = BattleLook.Slip, gap = 4, width = Wide, align = Align.Start, entrance = Entrance.Dropped,
                            visible = () => MessageDisplay.Shown.Count > 0,
                            children = { new Repeat<(int, string Text)>(() => MessageDisplay.Shown.Index().TakeLast(Told), Tell) },
                        },
                    },
                },
            },
        });
    }

    /// <summary>Then a warning says it.</summary>
    bool IsTreasureLost => Scenario.Instance.type == ScenarioType.HiddenTreasure && threats.Now.Count > 0;

    /// <summary>A press on it shows whom it is about; a key presses the uppermost.</summary>
    Button Warn(Threat threat) => new(() => Show(threat))
    {
        style = slip, width = Wide, align = Align.Start, entrance = Entrance.Dropped, action = Key, children =
        {
            new Row
            {
                gap = 10, children =
                {
                    new Picture("seen") { width = 30, height = 30, color = Inks.Bad },
                    new Label(threat.Words) { style = Letters.Strong, color = Inks.Bad, grow = 1 },
                    new GlyphImage(Key) { align = Align.Middle, visible = () => threats.Now is [var first, ..] && first == threat },
                },
            },
        },
    };

    static void Show(Threat threat)
    {
        if (threat.Place is { } place) CameraScript.Current?.SetTarget(place);
    }

    static LiveText TellOfCourage => $"{Localisation.GetString("t.battle.courage")}: {Localisation.GetString("t.battle.courage.help")}";

    static Label Tell((int, string Text) line) => new(new PlainText(line.Text)) { style = Letters.Fine };
}
