namespace Korvessa;

/// <summary>Looks at the map of the city: at all of it, or closer at a part. Lengths are units of the map.</summary>
public sealed class MapCamera(CityMapData map, Func<double> now)
{
    const float focusSpeed = 1, celebrationSpeed = 1.25f, FocusZoom = 2.2f, MostZoom = 2.6f, ZoomPerUnit = 0.002f;

    readonly Vector2 whole = new(map.width, map.height);
    Vector2 from, to, place = new Vector2(map.width, map.height) / 2;
    float zoomFrom, zoomTo, zoom = 1, seconds;
    double start = double.NegativeInfinity;

    /// <summary>On the way to a place, and there until <see cref="Reset"/>, nobody else moves it.</summary>
    public bool gesturesDisabled { get; private set; }

    public bool IsFlying => now() - start < seconds;

    /// <summary>How many times larger than the whole map it shows things.</summary>
    public float Scale => IsFlying ? zoomFrom + (zoomTo - zoomFrom) * Way : zoom;

    float Way => Easing.Smooth((float)((now() - start) / seconds));

    /// <summary>The part of the map that it shows.</summary>
    public Rect View
    {
        get
        {
            var size = whole / Scale;
            var middle = Vector2.Clamp(IsFlying ? from + (to - from) * Way : place, size / 2, whole - size / 2);
            return new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        }
    }

    /// <summary>Shows the whole city.</summary>
    public void Reset() => (zoom, place, start, gesturesDisabled) = (1, whole / 2, double.NegativeInfinity, false);

    /// <summary>Flies to a place, from wherever it is now.</summary>
    public void Focus(MapSpot spot, float delay = 0) => Fly(spot, delay, focusSpeed);

    void Fly(MapSpot spot, float delay, float speed)
    {
        (from, zoomFrom) = (View.Centre, Scale);
        (to, zoomTo) = (new(spot.x, spot.y), FocusZoom);
        (place, zoom, seconds, start, gesturesDisabled) = (to, zoomTo, 1 / speed, now() + delay, true);
    }

    public void Zoom(float delta)
    {
        if (gesturesDisabled) return;
        place = View.Centre;
        zoom = Math.Clamp(zoom * (1 - delta * ZoomPerUnit), 1, MostZoom);
    }

    public void Drag(Vector2 delta)
    {
        if (!gesturesDisabled) place = View.Centre + delta;
    }

    /// <summary>Moves just enough to show a place to whoever steps from one to the next.</summary>
    public void Follow(MapSpot spot)
    {
        const float Air = 60;
        var view = View;
        var air = Vector2.Min(new(Air), view.Size / 2);
        Drag(new(Beyond(spot.x, view.X + air.X, view.Right - air.X), Beyond(spot.y, view.Y + air.Y, view.Bottom - air.Y)));

        static float Beyond(float at, float low, float high) => at < low ? at - low : at > high ? at - high : 0;
    }

    /// <summary>Flies over the famous places of a city that is won.</summary>
    public IEnumerator<Wait> CampaignCelebrate()
    {
        yield return Wait.RealSeconds(0.5f);
        foreach (int id in (int[])[0, 9, 6, 46, 20, 41, 49])
        {
            Fly(map.places[id], 0, celebrationSpeed);
            yield return Wait.RealSeconds(0.5f);
        }
    }
}
