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

    /// <summary>Whoever is taught to compare values has to read them, though a lesson lets him press only what it asks for.</summary>
    static readonly ButtonStyle line = Look.Row with { Height = 36, Padding = new(0), Disabled = Look.Row.Normal };

    readonly CharacterData warrior;
    readonly Func<CharacterData?>? compared;

    /// <param name="compared">The warrior as it would be after a choice that it hasn't made yet; what that changes stands beside the values.</param>
    public ValuesPanel(CharacterData warrior, Func<CharacterData?>? compared = null)
    {
        (this.warrior, this.compared) = (warrior, compared);
        ground = Look.Card;
        padding = new(18, 12);
        if (left.Concat(right).Any(one => Value(warrior, one.stat) >= 90)) HintManager.ShowHint("statcap");
        Add(new Column
        {
            gap = 5, at = Anchor.Fill, children =
            {
                new Label("t.equip.values") { style = Letters.CardTitle, lines = 1 },
                new Pile { ground = Look.InkRule, height = 1 },
                new Row { gap = 10, children = { Values(left), Values(right) } },
            },
        });
    }

    Column Values((Characteristic stat, string icon)[] stats)
    {
        var column = new Column { gap = 0, grow = 1, align = Align.Start };
        foreach (var (stat, icon) in stats) column.Add(Line(stat, icon));
        return column;
    }

    Button Line(Characteristic stat, string icon) => new(() => World.Current.Open(new ValueSheet(warrior, stat)))
    {
        style = line, height = 36, children =
        {
            new Row
            {
                gap = 6, at = Anchor.Fill, children =
                {
                    new Picture(icon) { width = 22, height = 22 },
                    new Label("t.stat.label." + StatLine.GetStringFromStat(stat)) { grow = 1, lines = 1 },
                    new Label(() => $"{Bonus(warrior, stat):+0;−0}")
                    {
                        style = Letters.Strong, visible = () => Change(stat) == 0 && Bonus(warrior, stat) != 0, color = Inks.InkSoft,
                    },
                    new Label(() => $"{Change(stat):+0;−0}") { style = Letters.Strong, visible = () => Change(stat) > 0, color = Inks.Good },
                    new Label(() => $"{Change(stat):+0;−0}") { style = Letters.Strong, visible = () => Change(stat) < 0, color = Inks.Bad },
                    new Label(() => $"{Value(compared?.Invoke() ?? warrior, stat)}") { style = Letters.Number },
                },
            },
        },
    };

    int Change(Characteristic stat) => compared?.Invoke() is { } other ? Value(other, stat) - Value(warrior, stat) : 0;

    static int Value(CharacterData warrior, Characteristic stat) => warrior.stats.Get(stat) + Bonus(warrior, stat);

    static int Bonus(CharacterData warrior, Characteristic stat) =>
        stat == Characteristic.Move ? warrior.GetMoveBonus(MoveStatType.Move) : warrior.GetStatBonus(stat);
}
