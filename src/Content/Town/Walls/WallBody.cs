namespace Korvessa.Content;

/// <summary>An upright part of a wall between two places, from a height up to another or to the wall's own crest.</summary>
public readonly record struct WallPanel(float From, float To, float Foot, float Head)
{
    /// <summary>A wall without its openings.</summary>
    public static IEnumerable<WallPanel> Around(IEnumerable<Opening> openings, Crest crest)
    {
        float from = 0;
        foreach (var opening in openings.OrderBy(opening => opening.Middle))
        {
            if (opening.Left > from) yield return new(from, opening.Left, 0, crest.height);
            if (opening.Sill > 0) yield return new(opening.Left, opening.Right, 0, opening.Sill);
            if (opening.Head < crest.height) yield return new(opening.Left, opening.Right, opening.Head, crest.height);
            from = opening.Right;
        }
        if (from < crest.length) yield return new(from, crest.length, 0, crest.height);
    }

    /// <summary>What stands of it, as a flat outline; null if nothing does.</summary>
    /// <param name="lowered">How far the outline stays below a broken edge.</param>
    public Vector2[]? Outline(Crest crest, float lowered = 0)
    {
        var (foot, head) = (Foot, Head);
        Vector2 At(float along) => new(along, Math.Clamp(crest.At(along) - (crest.At(along) < head ? lowered : 0), foot, head));
        var outline = new List<Vector2> { new(From, foot), new(To, foot), At(To) };
        for (int i = crest.IsWhole(From, To) ? -1 : crest.Columns; i >= 0; i--)
            if (crest.EdgeOf(i) > From + 0.01f && crest.EdgeOf(i) < To - 0.01f) outline.Add(At(crest.EdgeOf(i)));
        outline.Add(At(From));
        return outline.Max(point => point.Y) > foot + 0.05f ? [.. outline] : null;
    }
}

/// <summary>The plain body that all walls have: its shadow and what it stops. A wall runs along x, its outside towards -z.</summary>
public static class WallBody
{
    public static void Build(Bench bench, Crest crest, float thickness, IReadOnlyList<Opening> openings)
    {
        // Thinner than what one sees, or joints and plaster would lie in the wall's own shadow.
        float core = Math.Max(0.06f, thickness - 0.16f);
        foreach (var panel in WallPanel.Around(openings, crest))
        {
            if (panel.Outline(crest) is { } outline) bench.Cast(Shape.Prism(core, outline), Vector3.Zero);
            Stop(bench, crest, thickness, panel);
        }
        foreach (var door in openings.Where(opening => opening.Filling == Filling.Door))
            bench.Stop(new(door.Middle, door.Head / 2, 0), new(door.Width, door.Head, thickness));
    }

    /// <summary>Boxes half a cell long, joined where the wall goes on as high.</summary>
    static void Stop(Bench bench, Crest crest, float thickness, WallPanel panel)
    {
        int parts = Measures.Parts(panel.To - panel.From, Measures.Cell / 2);
        float Edge(int part) => panel.From + (panel.To - panel.From) * part / parts;
        float Top(int part) => Math.Min(panel.Head, crest.Highest(Edge(part), Edge(part + 1)));
        for (int first = 0, next; first < parts; first = next)
        {
            float top = Top(first);
            for (next = first + 1; next < parts && Math.Abs(Top(next) - top) < 0.15f; next++) top = Math.Max(top, Top(next));
            if (top - panel.Foot < 0.1f) continue;
            bench.Stop(new((Edge(first) + Edge(next)) / 2, (panel.Foot + top) / 2, 0), new(Edge(next) - Edge(first), top - panel.Foot, thickness));
        }
    }
}
