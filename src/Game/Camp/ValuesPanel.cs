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

    internal static string IconOf(Characteristic stat) => left.Concat(right).First(one => one.stat == stat).icon;

    static readonly ButtonStyle line = Look.Row with { Height = 34, Padding = new(4, 0) };

    /// <summary>What matters most for this kind of warrior glows.</summary>
    static readonly Coat glow = new(SurfaceStyle.Flat(Inks.Brass.Faded(0.3f), 3), Inks.Ink, Inks.InkSoft);
    static readonly ButtonStyle keyLine = line with { Normal = glow };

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
                new Row
                {
                    children =
                    {
                        new Label("t.equip.values") { style = Letters.CardTitle, lines = 1, grow = 1 },
                        new Pile
                        {
                            ground = new(glow) { Padding = new(8, 2) }, align = Align.Middle, visible = () => left.Concat(right).Any(one => IsKey(one.stat)),
                            children = { new Label("t.equip.keyvalues") { style = Letters.Fine, lines = 1 } },
                        },
                    },
                },
                new Pile { ground = Look.InkRule, height = 1 },
                new Row { gap = 8, children = { Values(left), Values(right) } },
            },
        });
    }

    Column Values((Characteristic stat, string icon)[] stats)
    {
        var column = new Column { gap = 0, grow = 1, align = Align.Start };
        foreach (var (stat, icon) in stats) column.Add(Line(stat, icon));
        return column;
    }

    bool IsKey(Characteristic stat) => warrior.Kind?.keyStats.Contains(stat) == true;

    Button Line(Characteristic stat, string icon) => new(() => World.Current.Open(new ValueSheet(warrior, stat)))
    {
        style = IsKey(stat) ? keyLine : line, height = 34, mark = "explained", explains = true, children =
        {
            new Row
            {
                gap = 4, at = Anchor.Fill, children =
                {
                    new Picture(icon) { width = 20, height = 20 },
                    new Label(() => NameOf(stat)) { grow = 1, lines = 1 },
                    new Label(() => $"{Bonus(warrior, stat):+0;−0}")
                    {
                        style = Letters.Fine, visible = () => Change(stat) == 0 && Bonus(warrior, stat) != 0, color = Inks.InkSoft,
                    },
                    new Label(() => $"{Change(stat):+0;−0}") { style = Letters.Strong, visible = () => Change(stat) > 0, color = Inks.Good },
                    new Label(() => $"{Change(stat):+0;−0}") { style = Letters.Strong, visible = () => Change(stat) < 0, color = Inks.Bad },
                    new Label(() => stat == Characteristic.Move ? $"{Value(Shown, stat)}/+{Run(Shown)}" : $"{Value(Shown, stat)}") { style = Letters.Number },
                },
            },
        },
    };

    /// <summary>Of two numbers each has its name.</summary>
    static Words NameOf(Characteristic stat) => "t.stat.label." + (stat == Characteristic.Move ? "walkrun" : StatLine.GetStringFromStat(stat));

    CharacterData Shown => compared?.Invoke() ?? warrior;

    /// <summary>Of a load that only a run feels, too.</summary>
    int Change(Characteristic stat) =>
        Value(Shown, stat) - Value(warrior, stat) + (stat == Characteristic.Move ? Run(Shown) - Run(warrior) : 0);

    static int Value(CharacterData warrior, Characteristic stat) => warrior.stats.Get(stat) + Bonus(warrior, stat);

    /// <summary>How much further a run goes than a walk.</summary>
    static int Run(CharacterData warrior) => warrior.stats.Get(Characteristic.Move) + warrior.GetMoveBonus(MoveStatType.Run);

    static int Bonus(CharacterData warrior, Characteristic stat) =>
        stat == Characteristic.Move ? warrior.GetMoveBonus(MoveStatType.Move) : warrior.GetShownBonus(stat);
}
