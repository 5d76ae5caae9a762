namespace Korvessa;

/// <summary>What stands on the buttons of one kind of gamepad.</summary>
[Kind("GlyphMap")]
public sealed class GlyphMap : Asset, IShown
{
    public List<GlyphMapElement> elements = [];

    public GlyphMapElement? GetElement(string id) => elements.Find(element => element.element == id);
}

/// <summary>A button by where it lies, and its letter or else its picture in the bundle "glyphs".</summary>
public sealed class GlyphMapElement
{
    public string element = "", name = "", icon = "";

    public Glyph Glyph => new(GlyphKind.Button, icon == "" ? name : $"glyphs,{icon}");
}

/// <summary>Which map belongs to which gamepads.</summary>
[Kind("GlyphMapCollection")]
public sealed class GlyphMapCollection : Asset, IShown
{
    public List<GlyphMapEntry> entries = [];

    /// <summary>The first entry that knows a word of the gamepad's name; one without words knows all.</summary>
    public string GetMapName(string gamepad) => entries.Find(entry => entry.joystick.Count == 0
        || entry.joystick.Exists(word => gamepad.Contains(word, StringComparison.OrdinalIgnoreCase)))?.name ?? "";
}

public sealed class GlyphMapEntry
{
    /// <summary>Words in the names by which such gamepads report themselves.</summary>
    public List<string> joystick = [];
    public string name = "";
}
