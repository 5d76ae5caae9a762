namespace Korvessa;

/// <summary>Explains one value of a warrior: what it is for, and everything that has raised or lowered it.</summary>
public sealed class ValueSheet(CharacterData warrior, Characteristic stat) : CampSheet("t.stat.label." + StatLine.GetStringFromStat(stat), 480)
{
    protected override IEnumerable<Control> Lines()
    {
        int first = warrior.stats.stat[(int)stat];
        bool isMove = stat == Characteristic.Move;
        var origins = new Column { gap = 6, children = { Line(isMove ? $"{first}/{first}" : $"{first}", Localisation.GetString("t.equip.atfirst"), null) } };
        foreach (var (cause, amount) in warrior.GetOrigins(stat)) origins.Add(Line($"{amount:+0;−0}", cause, amount > 0 ? Inks.Good : Inks.Bad));
        if (isMove && Equipment.GetMoveReduction(warrior.GetWeight()) is var (move, run) && (move, run) != (0, 0))
            origins.Add(Line($"{move:0;−0}/{run:0;−0}", Localisation.GetString("t.stat.label.weight"), Inks.Bad));
        return
        [
            new Label("t.stat.desc." + StatLine.GetStringFromStat(stat)) { style = Letters.Flavour, lean = Align.Middle },
            new Pile { ground = Look.InkRule, height = 1 },
            new Scroll { maxHeight = 260, children = { origins } },
            new Button("t.button.close", Close) { isFirst = true },
        ];
    }

    static Row Line(string amount, string cause, Color? ink) => new()
    {
        gap = 12, children =
        {
            new Label(new PlainText(amount)) { style = Letters.Strong, width = 44, color = ink },
            new Label(new PlainText(cause)) { grow = 1 },
        },
    };
}
