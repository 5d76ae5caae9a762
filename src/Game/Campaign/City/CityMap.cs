namespace Korvessa;

/// <summary>
/// The map of Korvessa with the flags of one warband. Each place that it knows can be pressed; the mouse pulls the map, and its
/// wheel brings it closer.
/// </summary>
public sealed class CityMap : Pile
{
    public const float Width = 1152, Height = 520;

    static readonly PanelStyle frame = new(new(SurfaceStyle.Parchment(shadow: 14, line: 0), Inks.Ink, Inks.InkSoft));

    readonly CityMapData map;
    readonly List<MapMarker> markers = [];
    readonly MapNames names;
    Vector2 pulledFrom;

    public MapCamera Camera { get; }

    /// <summary>Told when the player asks for a place.</summary>
    public Action<int>? Pressed { get; set; }

    /// <summary>Told when keys or gamepad have come to a place.</summary>
    public Action? Reached { get; set; }

    /// <summary>The cards that lie over it, so that no name hides below them.</summary>
    internal Func<IReadOnlyList<Control>>? Covered { get; set; }

    /// <summary>The place whose card is open; none at -1.</summary>
    internal int Selected { get; set; } = -1;

    /// <summary>Whether the player may choose places on it, or only looks.</summary>
    internal bool IsOpen { get; set; } = true;

    public CityMap(World world, CityMapData map)
    {
        (this.map, ground, width, height, isMap) = (map, frame, Width, Height, true);
        Camera = new(map, () => world.clock.RealTime);
        names = new(map);
    }

    internal IReadOnlyList<MapMarker> Markers => markers;

    /// <summary>Puts up the flags of all that a warband has won, and of the place that comes next.</summary>
    /// <param name="unlocked">The place that was just won: its flag drops in, and the next one after it.</param>
    public void ShowVisited(WarbandData warband, int unlocked = -1)
    {
        markers.Clear();
        children.Clear();
        for (int id = 0; id < map.places.Count; id++)
        {
            if (Scenario.GetLocationsForID(id) is not { } place || place.unlockOrder > warband.currentMission) continue;
            bool isNext = place.unlockOrder == warband.currentMission;
            double delay = unlocked < 0 ? double.NegativeInfinity : id == unlocked ? 0.75 : isNext ? 1.5 : double.NegativeInfinity;
            var marker = new MapMarker(id, map.places[id], isNext, delay);
            marker.Button = new Button(() => Pressed?.Invoke(marker.Id))
            {
                style = MapMarker.Style, width = MapMarker.Ring.Width, height = MapMarker.Ring.Height, beyond = marker.Flag,
                reached = () => Reach(marker), enabled = () => IsOpen, children = { new Pile() },
            };
            markers.Add(marker);
        }
        markers.Sort((one, other) => one.Spot.y.CompareTo(other.Spot.y)); // whose flag lies above another's is pressed there
        children.AddRange(markers.Select(marker => marker.Button));
    }

    void Reach(MapMarker marker)
    {
        Reached?.Invoke();
        Camera.Follow(marker.Spot);
    }

    protected override void Refresh()
    {
        bool isSteered = Ui.World.Part<Input>().IsSteered; // then the map follows to whatever lies beyond its edge
        foreach (var marker in markers)
        {
            var foot = ToSheet(marker.Spot);
            var ring = MapMarker.Ring.Moved(foot);
            marker.Button.at = new(left: ring.X, right: Width - ring.Right, top: ring.Y); // with both it keeps its width beyond the edge
            marker.Button.visible = () => isSteered || IsInSight(foot, marker);
        }
        base.Refresh();
    }

    /// <summary>From the map to the sheet's upper left corner.</summary>
    Vector2 ToSheet(MapSpot spot)
    {
        var view = Camera.View;
        return new((spot.x - view.X) / view.Width * Width, (spot.y - view.Y) / view.Height * Height);
    }

    static bool IsInSight(Vector2 foot, MapMarker marker) => foot is { X: > 14 and < Width - 30, Y: < Height - 8 } && foot.Y > marker.Height;

    protected override void DrawChildren(Pen pen)
    {
        const float Edge = 4;
        var view = Camera.View;
        var place = new Rect(Place.X + Edge, Place.Y + Edge, Place.Width - 2 * Edge, Place.Height - 2 * Edge);
        if (Ui.Picture("city,map") is { } picture)
            pen.Picture(picture, place, Color.White, new(view.X / map.width, view.Y / map.height, view.Width / map.width, view.Height / map.height));
        double now = Ui.World.clock.RealTime;
        foreach (var marker in markers)
        {
            var foot = ToSheet(marker.Spot);
            if (IsInSight(foot, marker)) marker.Draw(pen, Ui, new Vector2(Place.X, Place.Y) + foot, now, marker.Id == Selected);
        }
        base.DrawChildren(pen);
        if (Camera.IsFlying) return;
        var seen = markers.FindAll(marker => IsInSight(ToSheet(marker.Spot), marker));
        names.Draw(pen, Ui, Place, ToSheet, seen, !IsOpen, Selected, Camera.Scale, Covered?.Invoke() ?? []);
        if (IsOpen && markers.Find(IsPointedAt) is { } pointed) names.Tag(pen, Ui, Place, ToSheet(pointed.Spot), pointed.Id);
    }

    bool IsPointedAt(MapMarker marker) => Ui.Focused == marker.Button || Ui.IsHovered(marker.Button);

    protected override bool IsPulled => true;

    protected override void PointerPressed(Vector2 point) => pulledFrom = point;

    protected override void PointerDragged(Vector2 point)
    {
        Camera.Drag((pulledFrom - point) * (Camera.View.Width / Width));
        pulledFrom = point;
    }

    /// <summary>Two fingers bring the map closer as they part. To be called in each frame.</summary>
    internal void FeelFingers()
    {
        const float LeastPinch = 2;
        if (Ui?.World.Part<Input>().Touches is not [var one, var other]) return; // it may not have been laid out yet
        float now = Vector2.Distance(one.Place, other.Place), before = Vector2.Distance(one.Place - one.Moved, other.Place - other.Moved);
        if (Math.Abs(before - now) / Ui.Scale > LeastPinch) Camera.Zoom((before - now) / Ui.Scale);
    }

    protected override bool ScrollBy(float units)
    {
        float before = Camera.Scale;
        Camera.Zoom(units);
        return Camera.Scale != before;
    }
}
