namespace Korvessa;

/// <summary>What a thing does, a line for each value: its name at the left, and at the right how much.</summary>
static class ThingLines
{
    internal static IEnumerable<Control> Of(ItemData item, CharacterData? warrior, TextStyle style)
    {
        // What is held begins with the strength of whoever holds it, which stands among his values already.
        int known = warrior != null && item is CombatItemData and not RangedItemData ? 1 : 0;
        foreach (var (name, value, master) in Equipment.GetItemAttributes(warrior, item).Skip(known))
            if (value == "") yield return new Label(new PlainText(name)) { style = style };
            else yield return new Row
            {
                gap = 8, children =
                {
                    new Label(new PlainText(name)) { style = style, grow = 1, lines = 1 },
                    new Label(new PlainText(value)) { style = style with { Face = "strong", IsSoft = false }, lines = 1 },
                    new Label(new Words("t.item.master", ("value", master))) { style = style with { IsSoft = true }, lines = 1, visible = () => master != "" },
                },
            };
    }
}
