namespace Korvessa;

/// <summary>What a warrior carries, place by place.</summary>
public sealed class BelongingsPanel : Pile
{
    const float IconSize = 48;

    static readonly string[] emptyIcons = ["head", "armour", "buckler", "hand", "pouch", "pet"], // by ItemSlot
        names = ["head", "armour", "left", "right", "pouch", "pet"];

    readonly Dictionary<SlotData, Control> tiles = [];

    /// <param name="press">What happens to a place that is pressed; without it, what lies there is explained.</param>
    public BelongingsPanel(CharacterData warrior, Action<SlotData>? press = null)
    {
        ground = Look.Panel;
        var places = new Grid(3) { gap = 8, grow = 1 };
        foreach (var place in warrior.items.All()) places.Add(tiles[place] = Tile(warrior, place, press));
        Add(new Column
        {
            gap = 8, at = Anchor.Fill, children =
            {
                new Label("t.equip.gear") { style = Letters.CardTitle, lines = 1 }, new Pile { ground = Look.BrassRule, height = 1 }, places,
            },
        });
    }

    /// <summary>Keys and gamepad go on from a place.</summary>
    internal void Focus(SlotData place)
    {
        if (tiles.TryGetValue(place, out var tile)) World.Current.Part<Interface>().Focus(tile);
    }

    internal static string NameOf(ItemSlot slot) => "t.slots.label." + names[(int)slot];

    static Control Tile(CharacterData warrior, SlotData place, Action<SlotData>? press)
    {
        var edge = new Edges(4);
        var thing = place.IsEmpty ? Nothing(place.slotType) : Thing(warrior, place);
        if (press == null && place.IsEmpty) return new Pile { ground = Look.EmptyPlace with { Padding = edge }, children = { thing } };
        return new Button(() => (press ?? Explain)(place))
        {
            mark = press == null ? "explained" : $"place {place.slotType}", explains = press == null,
            style = (place.IsEmpty ? Look.EmptyCardButton : Look.CardButton) with { Padding = edge }, children = { thing },
        };

        void Explain(SlotData place)
        {
            if (warrior.FindItemInCache(place.item) is { } item) World.Current.Open(new ThingSheet(warrior, item));
        }
    }

    static Column Thing(CharacterData warrior, SlotData place) => new()
    {
        gap = 3, at = Anchor.Middle, children =
        {
            new Picture(() => IconOf(warrior, place)) { width = IconSize, height = IconSize, align = Align.Middle },
            new Label("t.item.name." + place.item) { style = Letters.Fine, lean = Align.Middle, lines = 2, margin = 5 },
        },
    };

    static string IconOf(CharacterData warrior, SlotData place) => warrior.FindItemInCache(place.item) is { } item
        ? ThingPicture.Name(item, place.themeName, warrior)
        : emptyIcons[(int)place.slotType];

    static Column Nothing(ItemSlot slot) => new()
    {
        gap = 3, at = Anchor.Middle, children =
        {
            new Picture(emptyIcons[(int)slot]) { width = IconSize, height = IconSize, align = Align.Middle, color = Inks.PaleFaint.Faded(0.6f) },
            new Label(NameOf(slot)) { style = Letters.Fine, lean = Align.Middle, lines = 2, margin = 5, color = Inks.PaleFaint },
        },
    };
}
