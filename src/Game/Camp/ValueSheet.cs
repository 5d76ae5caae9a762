namespace Korvessa;

/// <summary>One value of a warrior: what it is for, and everything that has raised or lowered it.</summary>
public sealed class ValueSheet(CharacterData warrior, Characteristic stat) : InfoSheet
{
    protected override Words Title => new Words("t.stat.label." + StatLine.GetStringFromStat(stat));

    protected override Words Story => new Words("t.stat.desc." + StatLine.GetStringFromStat(stat));

    protected override IEnumerable<Control> Lines()
    {
        int first = warrior.stats.stat[(int)stat];
        bool isMove = stat == Characteristic.Move;
        yield return Line(isMove ? $"{first}/{first}" : $"{first}", Localisation.GetString("t.equip.atfirst"), null);
        foreach (var (cause, amount) in warrior.GetOrigins(stat)) yield return Line($"{amount:+0;−0}", cause, amount > 0 ? Inks.Good : Inks.Bad);
        if (isMove && Equipment.GetMoveReduction(warrior.GetWeight()) is var (move, run) && (move, run) != (0, 0))
            yield return Line($"{move:0;−0}/{run:0;−0}", Localisation.GetString("t.stat.label.weight"), Inks.Bad);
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
