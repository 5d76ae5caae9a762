namespace Korvessa;

/// <summary>Where words stand beside a thing on the street, so that they hide nobody whom the player wants to see.</summary>
public static class WordPlace
{
    /// <summary>How many places there are: right, left, above, at the upper corners and below, first close to the thing, then a step away.</summary>
    public const int Count = 12;

    const float Near = 12, Far = 60, LaterIsWorse = 0.05f, BeyondIsWorse = 20;

    /// <summary>Something that should stay in sight, and how much that matters.</summary>
    public readonly record struct Sight(Rect Place, float Weight);

    /// <param name="free">Beside something at its upper or lower edge they move down or up to stay within.</param>
    public static Rect At(int number, Rect thing, Vector2 size, Rect free)
    {
        float gap = number < Count / 2 ? Near : Far, middleX = thing.Centre.X - size.X / 2, middleY = thing.Centre.Y - size.Y / 2;
        var (x, y) = (number % (Count / 2)) switch
        {
            0 => (thing.Right + gap, middleY),
            1 => (thing.X - gap - size.X, middleY),
            2 => (middleX, thing.Y - gap / 2 - size.Y),
            3 => (thing.Right + gap, thing.Y - size.Y / 2),
            4 => (thing.X - gap - size.X, thing.Y - size.Y / 2),
            _ => (middleX, thing.Bottom + gap),
        };
        return new(x, Math.Max(free.Y, Math.Min(y, free.Bottom - size.Y)), size.X, size.Y);
    }

    /// <summary>Where the lines lean towards the thing.</summary>
    public static Align LeanAt(int number) => (number % (Count / 2)) switch { 1 or 4 => Align.End, 2 or 5 => Align.Middle, _ => Align.Start };

    /// <summary>The place that hides least.</summary>
    public static int Best(Rect thing, Vector2 size, Rect free, IReadOnlyList<Sight> sights)
    {
        int best = 0;
        for (int number = 1; number < Count; number++)
            if (Cost(number) < Cost(best)) best = number;
        return best;

        float Cost(int number) => Hidden(At(number, thing, size, free), free, sights) + LaterIsWorse * number;
    }

    /// <summary>The shortest way for a thing to where it is free of all that lies on the screen; none if it is, or never can be.</summary>
    public static Vector2 WayOut(Rect thing, Rect free, IReadOnlyList<Rect> papers)
    {
        const float Hair = 0.1f;
        var core = thing.Grown(-Hair);
        if (IsFree(default)) return default;
        List<float> across = [free.X - thing.X, free.Right - thing.Right, 0], along = [free.Y - thing.Y, free.Bottom - thing.Bottom, 0];
        foreach (var paper in papers)
        {
            across.AddRange([paper.X - thing.Right, paper.Right - thing.X]);
            along.AddRange([paper.Y - thing.Bottom, paper.Bottom - thing.Y]);
        }
        // The shortest first, so that most need not be tried.
        across.Sort(Nearer);
        along.Sort(Nearer);
        var (shortest, least) = (Vector2.Zero, float.MaxValue);
        foreach (float x in across)
            foreach (float y in along)
            {
                var way = new Vector2(x, y);
                if (way.LengthSquared() >= least) break;
                if (IsFree(way)) (shortest, least) = (way, way.LengthSquared());
            }
        return shortest;

        static int Nearer(float one, float other) => Math.Abs(one).CompareTo(Math.Abs(other));

        bool IsFree(Vector2 way)
        {
            var place = core.Moved(way);
            if (!free.Contains(new(place.X, place.Y)) || !free.Contains(new(place.Right, place.Bottom))) return false;
            foreach (var paper in papers)
                if (place.Overlaps(paper)) return false;
            return true;
        }
    }

    /// <summary>
    /// Where a sign at the edge of the screen lies over none of the others there, for each can be pressed: it moves along its edge,
    /// away from the corner.
    /// </summary>
    public static Vector2 BesideOthers(Vector2 at, float size, Vector2 middle, bool isAside, IReadOnlyList<Vector2> others)
    {
        const float Air = 4;
        var step = isAside ? new Vector2(0, at.Y < middle.Y ? 1 : -1) : new(at.X < middle.X ? 1 : -1, 0);
        while (others.Any(other => Rect.Around(other, 2 * (size + Air)).Contains(at))) at += step;
        return at;
    }

    /// <summary>How much would lie below the words, or how much of them beyond the free part of the screen; 0 if nothing.</summary>
    public static float Hidden(Rect words, Rect free, IReadOnlyList<Sight> sights)
    {
        var inside = words.Within(free);
        float sum = BeyondIsWorse * (1 - inside.Width * inside.Height / (words.Width * words.Height));
        for (int i = 0; i < sights.Count; i++)
        {
            var (sight, common) = (sights[i].Place, words.Within(sights[i].Place));
            if (common is { Width: > 0, Height: > 0 }) sum += sights[i].Weight * (0.5f + common.Width * common.Height / (sight.Width * sight.Height));
        }
        return sum;
    }
}
