namespace Korvessa;

/// <summary>What a warrior carries, place by place.</summary>
public sealed class BelongingsPanel : Pile
{
    static readonly string[] emptyIcons = ["head", "armour", "buckler", "hand", "pouch", "pet"]; // by ItemSlot

    /// <param name="press">What happens to a place that is pressed; without it they can only be looked at.</param>
    public BelongingsPanel(CharacterData warrior, Action<SlotData>? press = null)
    {
        ground = Look.Panel;
        var places = new Grid(3) { gap = 8 };
        foreach (var place in warrior.items.All()) places.Add(Tile(warrior, place, press));
        Add(new Column
        {
            gap = 8, at = new(left: 0, right: 0, top: 0),
            children = { new Label("t.equip.gear") { style = Letters.CardTitle, lines = 1 }, new Pile { ground = Look.BrassRule, height = 1 }, places },
        });
    }

    static Control Tile(CharacterData warrior, SlotData place, Action<SlotData>? press) => press == null
        ? new Pile { ground = Look.Card, padding = new(4, 5), height = 76, children = { Thing(warrior, place) } }
        : new Button(() => press(place)) { mark = $"place {place.slotType}", style = Look.CardButton with { Padding = new(4, 5) }, height = 76, children = { Thing(warrior, place) } };

    static Column Thing(CharacterData warrior, SlotData place) => new()
    {
        gap = 2, at = Anchor.Middle, children =
        {
            new Picture(() => warrior.FindItemInCache(place.item) is { } item ? ThingPicture.Name(item, place.themeName, warrior) : emptyIcons[(int)place.slotType])
            {
                width = 26, height = 26, align = Align.Middle, color = place.IsEmpty ? Inks.InkSoft.Faded(0.4f) : null,
            },
            new Label(() => place.IsEmpty ? "" : Localisation.GetString("t.item.name." + place.item)) { style = Letters.Fine, lean = Align.Middle, lines = 2 },
        },
    };
}
