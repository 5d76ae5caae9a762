namespace Korvessa;

/// <summary>
/// Writes names on the map: the next place, which always has one, districts on ribbons, then the open place and the famous ones
/// that were won. Each takes the first free spot beside its flag, or stays away until the map is larger.
/// </summary>
sealed class MapNames(CityMapData map)
{
    const float RibbonHeight = 28, RibbonEnd = 20, Air = 3;

    /// <summary>Those with a landmark.</summary>
    internal static readonly int[] Famous = [0, 5, 6, 9, 11, 20, 28, 41, 45, 46, 49, 51];

    /// <summary>The empty ribbon that is printed for the title.</summary>
    static readonly MapSpot title = new(124, 59);

    /// <summary>Where flags stand in the middle of a district, its ribbon hangs beside it, as near as there is room.</summary>
    static readonly Vector2[] besides =
    [
        .. from x in Enumerable.Range(-10, 21) from y in Enumerable.Range(-10, 21)
           let beside = 4 * new Vector2(x, y)
           orderby beside.LengthSquared()
           select beside,
    ];

    readonly List<Rect> taken = [];
    readonly List<int> written = []; // the places whose names can be read

    /// <param name="isCrowded">So much lies over the map that only the names in question are written.</param>
    internal void Draw(
        Pen pen, Interface ui, Rect sheet, Func<MapSpot, Vector2> toSheet,
        IReadOnlyList<MapMarker> markers, bool isCrowded, int selected, float zoom, IReadOnlyList<Control> cards)
    {
        taken.Clear();
        written.Clear();
        foreach (var card in cards) taken.Add(card.Place.Moved(new(-sheet.X, -sheet.Y)));
        foreach (var marker in markers)
        {
            var foot = toSheet(marker.Spot);
            taken.Add(marker.IsNext ? new(foot.X - 8, foot.Y - 46, 36, 48) : new(foot.X - 4, foot.Y - 24, 20, 26));
        }
        var origin = new Vector2(sheet.X, sheet.Y);
        if (toSheet(title) is { X: > 110, Y: > 30 } ribbon) Title(pen, ui, origin + ribbon, zoom);
        foreach (var foot in map.landmarks.Select(toSheet)) taken.Add(new(foot.X - 20, foot.Y - 34, 40, 36));
        if (markers.FirstOrDefault(marker => marker.IsNext) is { } next) Name(pen, ui, origin, toSheet(next.Spot), next);
        for (int i = 0; i < map.districts.Count; i++) Ribbon(pen, ui, origin, toSheet(map.districts[i]), $"t.district.{(MapAreaType)i}".ToLowerInvariant());
        var named = markers.Where(marker => !marker.IsNext && (marker.Id == selected || !isCrowded && Famous.Contains(marker.Id)));
        foreach (var marker in named.OrderBy(marker => marker.Id == selected ? 0 : 1)) Name(pen, ui, origin, toSheet(marker.Spot), marker);
    }

    static void Title(Pen pen, Interface ui, Vector2 middle, float scale)
    {
        var font = ui.Font("title");
        string name = Localisation.GetString("t.campaign.map.title");
        float size = 24 * scale, wide = font.Width(name, size);
        pen.Text(name, font, size, middle + new Vector2(-wide / 2, font.capitals * size / 2 - 4 * scale), wide, Inks.Ink);
    }

    void Ribbon(Pen pen, Interface ui, Vector2 origin, Vector2 middle, string key)
    {
        var font = ui.Font("title");
        const float Size = 14, Tip = 5; // which may touch a flag
        string name = Localisation.GetString(key);
        float text = font.Width(name, Size), width = text + 2 * RibbonEnd + 4;
        var places = besides.Select(beside => new Rect(middle.X + beside.X - width / 2, middle.Y + beside.Y - RibbonHeight / 2, width, RibbonHeight));
        if (places.FirstOrDefault(place => Fits(place with { X = place.X + Tip, Width = place.Width - 2 * Tip })) is not { Width: > 0 } place) return;
        taken.Add(place with { Y = place.Y - 2 * Air, Height = RibbonHeight + 2 * Air }); // or a name above would read as one with it
        if (ui.Picture("city,ribbon") is not { } ribbon) return;
        var at = place.Moved(origin);
        const float Share = RibbonEnd / 64;
        pen.Picture(ribbon, at with { Width = RibbonEnd }, Color.White, new(0, 0, Share, 1));
        pen.Picture(ribbon, new(at.X + RibbonEnd, at.Y, width - 2 * RibbonEnd, RibbonHeight), Color.White, new(Share, 0, 1 - 2 * Share, 1));
        pen.Picture(ribbon, new(at.Right - RibbonEnd, at.Y, RibbonEnd, RibbonHeight), Color.White, new(1 - Share, 0, Share, 1));
        pen.Text(name, font, Size, new(at.X + RibbonEnd + 2, at.Y + 16.5f), text, Inks.Ink);
    }

    void Name(Pen pen, Interface ui, Vector2 origin, Vector2 foot, MapMarker marker)
    {
        const float Ring = 22; // around the place at which somebody points
        var font = ui.Font("strong");
        float size = marker.IsNext ? 17 : 15, high = size * 1.2f, flag = marker.IsNext ? 34 : Ring, top = marker.IsNext ? 34 : 18;
        string name = Localisation.GetString($"t.location.name.{marker.Id}");
        float wide = font.Width(name, size);
        Vector2[] spots =
        [
            new(foot.X + flag, foot.Y - top), new(foot.X - wide - Ring, foot.Y - top),
            new(foot.X - wide / 2, foot.Y + Ring / 2), new(foot.X - wide / 2, foot.Y - top - high - 12),
        ];
        // Between many flags the name of the next place stands a little farther away.
        foreach (var spot in marker.IsNext ? besides.SelectMany(beside => spots, (beside, spot) => spot + beside) : spots)
        {
            var place = new Rect(spot.X, spot.Y, wide, high);
            if (!Fits(place)) continue;
            taken.Add(place with { Y = place.Y - high / 2, Height = 2 * high }); // or two names would read as one of two lines
            written.Add(marker.Id);
            Write(pen, name, font, size, origin + spot + new Vector2(0, high * 0.78f), wide, marker.IsNext ? Inks.Bad : Inks.Ink);
            return;
        }
    }

    /// <summary>The name of a place at which somebody points, if it isn't written there anyway: on a slip of paper over all else.</summary>
    internal void Tag(Pen pen, Interface ui, Rect sheet, Vector2 foot, int place)
    {
        if (written.Contains(place)) return;
        const float Size = 16, High = 30, Side = 12, AboveFlag = 66;
        var font = ui.Font("strong");
        string name = Localisation.GetString($"t.location.name.{place}");
        float text = font.Width(name, Size), wide = text + 2 * Side;
        float left = Math.Clamp(foot.X - wide / 2, Side, CityMap.Width - Side - wide), top = Math.Max(foot.Y - AboveFlag, Side);
        var slip = new Rect(sheet.X + left, sheet.Y + top, wide, High);
        pen.Surface(SurfaceStyle.Parchment(shadow: 7, line: 0), slip);
        pen.Text(name, font, Size, new(slip.X + Side, slip.Y + 20.5f), text, Inks.Ink);
    }

    /// <summary>With a rim of paper, so that it can be read on everything.</summary>
    static void Write(Pen pen, string name, Font font, float size, Vector2 start, float wide, Color ink)
    {
        const float Rim = 1.6f;
        foreach (var side in (ReadOnlySpan<Vector2>)[new(-1, 0), new(1, 0), new(0, -1), new(0, 1), new(-1, -1), new(1, 1), new(-1, 1), new(1, -1)])
            pen.Text(name, font, size, start + Rim * side, wide, Inks.Pale);
        pen.Text(name, font, size, start, wide, ink);
    }

    bool Fits(Rect place)
    {
        if (place.X < 12 || place.Y < 12 || place.Right > CityMap.Width - 12 || place.Bottom > CityMap.Height - 12) return false;
        foreach (var other in taken)
            if (place.X < other.Right + Air && place.Right > other.X - Air && place.Y < other.Bottom && place.Bottom > other.Y) return false;
        return true;
    }
}
