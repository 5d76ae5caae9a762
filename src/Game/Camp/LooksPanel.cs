namespace Korvessa;

/// <summary>What a warrior is called, and the colours of its clothes.</summary>
sealed class LooksPanel : Pile
{
    /// <summary>The dyes that can be had in the city; those of all factions are among them.</summary>
    static readonly Color[] dyes =
    [
        .. new[]
        {
            "C6B998", "8C887C", "6B5A48", "4A3B30", "26323A", "1B1613",
            "E8DFC8", "D9B44A", "B08A45", "A67A34", "C9772B", "5E3A22",
            "D98A7A", "B4472F", "8C2F27", "6E1F24", "C4C8C4", "55595F",
            "8A7F45", "6E8B3D", "3F5E34", "3E8E86", "4F7EA3", "2C4F7C",
        }.Select(Color.Hex),
    ];

    readonly CharacterData warrior;
    readonly Action<int, Color> paint;
    string name;
    int part;

    public LooksPanel(CharacterData warrior, Action<int, Color> paint)
    {
        (this.warrior, this.paint, name) = (warrior, paint, warrior.nick);
        ground = Look.Card;
        var parts = new Row { gap = 8 };
        for (int i = 0; i < warrior.customColors.Count; i++) parts.Add(Tab(i));
        var cloths = new Grid(6) { gap = 8 };
        foreach (var dye in dyes) cloths.Add(Swatch(dye));
        Add(new Column
        {
            gap = 10, at = Anchor.Fill, children =
            {
                new Label("t.equip.name") { style = Letters.CardTitle, lines = 1 },
                new NameField(() => name, written => name = written, TakeName, usual: warrior.name),
                new Label("t.equip.colours") { style = Letters.CardTitle, lines = 1 }, parts, cloths,
            },
        });
    }

    void TakeName()
    {
        name = Naming.Clean(name);
        if (RefusedNames.Hold(name))
        {
            name = warrior.nick;
            Naming.Refuse("t.dialog.offensive");
        }
        else warrior.nick = name;
    }

    Button Tab(int index) => new(() => part = index)
    {
        style = Look.Tab, grow = 1, chosen = () => part == index,
        children = { new Patch(() => warrior.customColors[index].ToColor()) { width = 56, height = 22, at = Anchor.Middle } },
    };

    Button Swatch(Color dye) => new(() => Dye(dye))
    {
        style = Look.CardButton with { Padding = new(6, 6) }, height = 46, chosen = () => IsWorn(dye), children =
        {
            new Patch(() => dye) { at = Anchor.Fill },
            new Picture("done") { width = 22, height = 22, at = Anchor.Middle, color = Color.White, visible = () => IsWorn(dye) },
        },
    };

    bool IsWorn(Color dye)
    {
        if (part >= warrior.customColors.Count) return false;
        ColorData worn = warrior.customColors[part], other = ColorData.FromColor(dye);
        return (worn.r, worn.g, worn.b) == (other.r, other.g, other.b);
    }

    void Dye(Color dye)
    {
        if (part >= warrior.customColors.Count) return;
        warrior.customColors[part] = ColorData.FromColor(dye);
        paint(part, dye);
    }
}

/// <summary>A piece of cloth.</summary>
sealed class Patch(Func<Color> colour) : Control
{
    protected override Vector2 MeasureContent(float room) => default;

    protected override void DrawContent(Pen pen) => pen.Surface(SurfaceStyle.Flat(colour(), 2), Place);
}
