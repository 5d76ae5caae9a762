namespace Korvessa;

/// <summary>What the pages behind the title share: darkness at the left, the game's name, and its version.</summary>
static class TitleSheet
{
    internal static Pile With(params ReadOnlySpan<Control> content)
    {
        var sheet = new Pile
        {
            new Pile { ground = Look.ShadeFromLeft, at = new(left: 0, top: 0, bottom: 0), width = 700 },
            new Pile { ground = Look.ShadeFromBelow, at = new(left: 0, right: 0, bottom: 0), height = 240 },
            new Picture("interface,logo") { at = new(left: 6, top: 6), width = 640, color = Color.White, entrance = Entrance.FromTop },
            new Label("t.menu.subtitle") { style = Letters.Motto, at = new(left: 56, top: 138) },
            new Label(new PlainText(VersionText.Shown)) { style = Letters.Fine, at = new(left: 56, bottom: 18) },
        };
        foreach (var control in content) sheet.Add(control);
        return sheet;
    }

    /// <summary>The commands below the game's name.</summary>
    internal static Column Commands(params ReadOnlySpan<Control> commands)
    {
        var column = new Column { at = new(left: 56, top: 190), minWidth = 320, gap = 10, entrance = Entrance.FromLeft };
        foreach (var command in commands) column.Add(command);
        return column;
    }
}
