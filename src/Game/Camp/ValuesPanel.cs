namespace Korvessa;

/// <summary>What a warrior can do, in numbers, equipment and injuries included.</summary>
public sealed class ValuesPanel : Pile
{
    static readonly (Characteristic stat, string icon)[] left =
    [
        (Characteristic.Move, "move"), (Characteristic.WeaponSkill, "fight"), (Characteristic.BallisticSkill, "aim"),
        (Characteristic.Strength, "strength"), (Characteristic.Wounds, "wounds"), (Characteristic.Initiative, "initiative"),
    ], right =
    [
        (Characteristic.Attacks, "attacks"), (Characteristic.Leadership, "leadership"), (Characteristic.Defence, "defence"),
        (Characteristic.CriticalHit, "critical"), (Characteristic.Parry, "parry"),
    ];

    readonly CharacterData warrior;

    public ValuesPanel(CharacterData warrior)
    {
        this.warrior = warrior;
        ground = Look.Card;
        padding = new(18, 12);
        Add(new Column
        {
            gap = 6, at = Anchor.Fill, children =
            {
                new Label("t.equip.values") { style = Letters.CardTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Row { gap = 18, children = { Values(left), Values(right) } },
            },
        });
    }

    Column Values((Characteristic stat, string icon)[] stats)
    {
        var column = new Column { gap = 0, grow = 1, align = Align.Start };
        foreach (var (stat, icon) in stats) column.Add(Line(stat, icon));
        return column;
    }

    Row Line(Characteristic stat, string icon) => new()
    {
        gap = 8, height = 39, children =
        {
            new Picture(icon) { width = 24, height = 24 },
            new Label("t.stat.label." + StatLine.GetStringFromStat(stat)) { grow = 1, lines = 1 },
            new Label(() => $"{Bonus(stat):+0;-0}") { style = Letters.Strong, visible = () => Bonus(stat) != 0, color = Inks.InkSoft },
            new Label(() => $"{warrior.stats.Get(stat) + Bonus(stat)}") { style = Letters.Number },
        },
    };

    int Bonus(Characteristic stat) => stat == Characteristic.Move ? warrior.GetMoveBonus(MoveStatType.Move) : warrior.GetStatBonus(stat);
}
