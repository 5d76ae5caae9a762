namespace Korvessa;

/// <summary>A place as it is printed on the map, larger than there.</summary>
sealed class MapCutout(CityMapData map, int place) : Control
{
    const float Larger = 1.4f, AboveFoot = 0.86f;

    readonly MapSpot foot = FootOf(map, place);

    /// <summary>A famous building stands beside its flag, and what one wants to see is the building.</summary>
    static MapSpot FootOf(CityMapData map, int place)
    {
        const float Near = 50;
        var flag = map.places[place];
        if (!MapNames.Famous.Contains(place)) return flag;
        var building = map.landmarks.MinBy(Distance);
        return Distance(building) < Near ? building : flag;

        float Distance(MapSpot spot) => Vector2.Distance(new(spot.x, spot.y), new(flag.x, flag.y));
    }

    protected override Vector2 MeasureContent(float room) => new(Math.Min(room, 300), 96);

    protected override void DrawContent(Pen pen)
    {
        pen.Surface(SurfaceStyle.Flat(Inks.Ink), new(Place.X - 1.5f, Place.Y - 1.5f, Place.Width + 3, Place.Height + 3));
        if (Ui.Picture("city,map") is not { } picture) return;
        var size = Place.Size / Larger;
        float left = Math.Clamp(foot.x - size.X / 2, 0, map.width - size.X), top = Math.Clamp(foot.y - size.Y * AboveFoot, 0, map.height - size.Y);
        pen.Picture(picture, Place, Color.White, new(left / map.width, top / map.height, size.X / map.width, size.Y / map.height));
    }
}
