namespace Korvessa;

sealed class GlyphFaults(ContentCheck check)
{
    static readonly HashSet<string> buttons = [.. Enum.GetNames<PadButton>(), .. Enum.GetNames<PadAxis>()];

    internal void Find()
    {
        foreach (var entry in check.Need<GlyphMapCollection>("glyphs", "glyph_map_collection").entries)
            foreach (var element in check.Need<GlyphMap>("glyphs", entry.name).elements)
            {
                string place = $"glyphs/{entry.name}";
                check.Unless(buttons.Contains(element.element), place, $"no gamepad has a button \"{element.element}\"");
                check.Unless(element.name != "" || element.icon != "", place, $"nothing stands on the button {element.element}");
                if (element.icon != "") check.Need<Image>("glyphs", element.icon);
            }
    }
}
