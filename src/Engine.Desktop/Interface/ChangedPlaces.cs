namespace Korvessa.Engine.Desktop;

/// <summary>Finds where the interface looks other than before: a few rectangles that hold every item that came, went or changed.</summary>
sealed class ChangedPlaces
{
    const int MostPlaces = 6;

    readonly List<InterfaceItem> before = [];
    readonly List<Rect> places = [];

    /// <summary>In units; they may touch but never overlap.</summary>
    /// <param name="renewed">Pictures that look other than before.</param>
    public ReadOnlySpan<Rect> Between(List<InterfaceItem> items, HashSet<Image> renewed)
    {
        places.Clear();
        Span<InterfaceItem> old = before.AsSpan(), now = items.AsSpan();
        // What came or went shifts all that follow, so an equal end is compared with an equal end.
        int start = old.CommonPrefixLength(now), end = 0;
        while (end < Math.Min(old.Length, now.Length) - start && old[^(end + 1)] == now[^(end + 1)]) end++;
        bool sameCount = old.Length == now.Length;
        for (int i = start; i < old.Length - end; i++)
            if (!sameCount || old[i] != now[i]) Add(Extent.Of(old[i]));
        for (int i = start; i < now.Length - end; i++)
            if (!sameCount || old[i] != now[i]) Add(Extent.Of(now[i]));
        foreach (ref readonly var item in now)
            if (item.picture != null && renewed.Contains(item.picture)) Add(Extent.Of(item));
        before.Clear();
        before.AddRange(items);
        return places.AsSpan();
    }

    public void Forget() => before.Clear();

    void Add(Rect place)
    {
        if (place.Width <= 0 || place.Height <= 0) return;
        for (int i = places.Count - 1; i >= 0; i--)
        {
            var other = places[i].Within(place);
            if (other.Width * other.Height <= 0 && places.Count < MostPlaces) continue;
            place = Around(places[i], place);
            places.RemoveAt(i);
            i = places.Count; // having grown, it may meet those that it passed
        }
        places.Add(place);
    }

    static Rect Around(Rect a, Rect b)
    {
        float x = Math.Min(a.X, b.X), y = Math.Min(a.Y, b.Y);
        return new(x, y, Math.Max(a.Right, b.Right) - x, Math.Max(a.Bottom, b.Bottom) - y);
    }
}
