namespace Korvessa;

/// <summary>Tells what an item or spell does before it is used.</summary>
sealed class PouchInfoPanel : Pile
{
    static readonly ButtonStyle small = Look.Plain with { Height = 44 };

    readonly Func<LocalPlayer?> side;
    readonly List<string> lines = [];
    RadialButton? described;

    public PouchInfoPanel(Func<LocalPlayer?> side)
    {
        this.side = side;
        (ground, width) = (Look.Card, 320);
        visible = () => side()?.Described != null;
        entrance = Entrance.Dealt;
        Add(new Column
        {
            gap = 10, children =
            {
                new Label(() => described == null ? "" : ActionNames.Of(described, described.Side))
                {
                    style = Letters.DialogTitle with { Size = 24 }, lines = 1,
                },
                new Repeat<string>(() => lines, line => new Label(new RichText(line))),
                new Row
                {
                    gap = 10, children =
                    {
                        new Button("t.battle.button.use", Use)
                        {
                            style = small, grow = 1, visible = () => described is { Spell: not null } or { Item: ConsumableItemData },
                        },
                        new Button("t.button.close", () => side()?.ClosePanel())
                        {
                            style = small, grow = 1, action = "GameContext2", visible = () => described?.Spell == null,
                        },
                    },
                },
            },
        });
    }

    /// <summary>What a second press of its button does.</summary>
    void Use() => described?.Press();

    protected override void Refresh()
    {
        if (side()?.Described is { } now && now != described)
        {
            described = now;
            lines.Clear();
            if (now.Spell is { } spell) lines.AddRange(LinesOf(spell));
            if (now.Item is { } item) lines.AddRange(LinesOf(item));
        }
        base.Refresh();
    }

    static IEnumerable<string> LinesOf(Spell spell) => [$"Cast Chance: {spell.GetDifficulty()}%", Localisation.GetString("t.spell.recast")];

    static IEnumerable<string> LinesOf(ItemData item)
    {
        foreach (string line in item.Info) yield return line;
        if (item.type == "consumable") yield return Localisation.GetString("t.spell.recast");
    }
}
