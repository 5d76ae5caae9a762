namespace Korvessa;

/// <summary>Explains one value of a warrior: what it is for, and everything that has raised or lowered it.</summary>
public sealed class ValueSheet(CharacterData warrior, Characteristic stat) : Screen
{
    public override int Layer => ScreenLayer.Sheet;

    public override bool IsDialog => true;

    protected override Control Layout()
    {
        string name = StatLine.GetStringFromStat(stat);
        int first = warrior.stats.stat[(int)stat];
        bool isMove = stat == Characteristic.Move;
        var lines = new Column { gap = 6, children = { Line(isMove ? $"{first}/{first}" : $"{first}", Localisation.GetString("t.equip.atfirst"), null) } };
        foreach (var (cause, amount) in warrior.GetOrigins(stat)) lines.Add(Line($"{amount:+0;−0}", cause, amount > 0 ? Inks.Good : Inks.Bad));
        if (isMove && Equipment.GetMoveReduction(warrior.GetWeight()) is var (move, run) && (move, run) != (0, 0))
            lines.Add(Line($"{move:0;−0}/{run:0;−0}", Localisation.GetString("t.stat.label.weight"), Inks.Bad));
        return new Column
        {
            at = Anchor.Middle, width = 480, ground = Look.Card, padding = new(32, 26), gap = 14,
            entrance = Entrance.Dropped, exit = Entrance.Dropped, children =
            {
                new Label("t.stat.label." + name) { style = Letters.DialogTitle, lean = Align.Middle, lines = 1 },
                new Label("t.stat.desc." + name) { style = Letters.Flavour, lean = Align.Middle },
                new Pile { ground = Look.InkRule, height = 1 },
                new Scroll { maxHeight = 260, children = { lines } },
                new Button("t.button.close", Close) { isFirst = true },
            },
        };
    }

    static Row Line(string amount, string cause, Color? ink) => new()
    {
        gap = 12, children =
        {
            new Label(new PlainText(amount)) { style = Letters.Strong, width = 44, color = ink },
            new Label(new PlainText(cause)) { grow = 1 },
        },
    };

    protected override bool Cancel()
    {
        Close();
        return true;
    }
}
