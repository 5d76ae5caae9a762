namespace Korvessa;

/// <summary>What a thing does, a line for each value: its name at the left, and at the right how much.</summary>
static class ThingLines
{
    const string Parting = " : ";

    internal static IEnumerable<Control> Of(ItemData item, CharacterData? warrior, TextStyle style)
    {
        foreach (string line in Equipment.GetItemAttributes(warrior, item))
            if (line.Split(Parting) is not [var name, var value]) yield return new Label(new PlainText(line)) { style = style };
            else if (name != value) yield return new Row // without a warrior nobody knows whose strength it will be
            {
                gap = 8, children =
                {
                    new Label(new PlainText(name)) { style = style, grow = 1, lines = 1 },
                    new Label(new PlainText(value.Split('(')[0])) { style = style with { Face = "strong", IsSoft = false }, lines = 1 },
                    new Label(new Words("t.item.master", ("value", MastersValue(value))))
                    {
                        style = style with { IsSoft = true }, lines = 1, visible = () => MastersValue(value) != "",
                    },
                },
            };
    }

    /// <summary>What stands in brackets is for those who have mastered such things.</summary>
    static string MastersValue(string value) => value.Split('(') is [_, var master] ? master.TrimEnd(')') : "";
}
