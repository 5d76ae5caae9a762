namespace Korvessa;

/// <summary>What the battle is fought for, and how that stands; on request all ways to win, and what was told last.</summary>
sealed class GoalCard : Pile
{
    const int Told = 6, Wide = 262;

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
                    ground = BattleLook.Slip, gap = 10, width = Wide, align = Align.Start, visible = () => frame.Counter.Text != "", children =
                    {
                        new Picture(() => Scenario.Instance.type == ScenarioType.HiddenTreasure ? "treasure" : "quellite_hunt") { width = 30, height = 30 },
                        new Label(() => frame.Counter.Text) { style = Letters.Strong, grow = 1 },
                    },
                },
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

    static LiveText TellOfCourage => $"{Localisation.GetString("t.battle.courage")}: {Localisation.GetString("t.battle.courage.help")}";

    static Label Tell((int, string Text) line) => new(new PlainText(line.Text)) { style = Letters.Fine };
}
