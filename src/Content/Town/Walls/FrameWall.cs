namespace Korvessa.Content;

/// <summary>Timber frame and plaster. It runs along x from its place, its outside towards -z.</summary>
public sealed class FrameWall : Piece
{
    public const float Thickness = 0.2f;

    public float length, height = Measures.Storey;
    /// <summary>What still stands, at places spread evenly over the length; null is a whole wall.</summary>
    public float[]? broken;
    public Opening[] openings = [];
    public bool braced = true;
    /// <summary>Nobody sees its +z side.</summary>
    public bool blind;
    /// <summary>What the plaster was painted with, long ago.</summary>
    public Color wash = Palette.Plaster;

    public override void Build(Bench bench)
    {
        var crest = new Crest(length, height, broken, bench.Chance, 0.14f);
        foreach (var panel in WallPanel.Around(openings, crest)) Plaster(bench, crest, panel);
        BreakingEdge(bench, crest);
        Posts(bench, crest);
        foreach (float rail in new[] { 0.08f, height / 2, height - 0.08f }) Rail(bench, crest, rail);
        if (braced) Braces(bench, crest);
        WallBody.Build(bench, crest, Thickness, openings);
        foreach (var opening in openings)
            if (crest.Highest(opening.Left, opening.Right) >= opening.Head) OpeningFrame.Build(bench, opening, Thickness, ofStone: false);
    }

    void Plaster(Bench bench, Crest crest, WallPanel panel)
    {
        int across = Measures.Parts(panel.To - panel.From, 0.25f);
        int up = Math.Max(1, (int)MathF.Ceiling((panel.Head - panel.Foot) / 0.55f));
        foreach (int side in blind ? new[] { -1 } : [-1, 1])
            bench.Cover(across, up, (u, v) =>
            {
                float x = panel.From + (panel.To - panel.From) * (side < 0 ? u : 1 - u);
                float y = panel.Foot + (Math.Clamp(crest.At(x), panel.Foot, panel.Head) - panel.Foot) * v;
                // Flat at the edges, where the next panel begins with other columns.
                float bulge = (bench.Noise(new(x, y, 0), 1.7f) - 0.5f) * 0.8f * u * (1 - u) * v * (1 - v);
                return new(x, y, side * (Thickness / 2 - 0.03f + bulge));
            }, at => PlasterAt(bench, at, inside: side > 0, wash), Finish.Plaster);
    }

    public static Color PlasterAt(Bench bench, Vector3 at, bool inside, Color wash)
    {
        var stained = Color.Mix(wash, Palette.StainedPlaster, bench.Noise(at, 1.2f, shift: 7) * 0.9f);
        var color = Color.Mix(stained, Palette.PlasterFoot, Math.Clamp(0.8f - at.Y * 0.8f, 0, 0.8f));
        return inside ? color.Toned(0.84f) : color;
    }

    /// <summary>Laths and rough plaster where the wall broke off.</summary>
    void BreakingEdge(Bench bench, Crest crest)
    {
        for (int i = 0; i < crest.Columns; i++)
        {
            Vector3 from = new(crest.EdgeOf(i), crest.TopOf(i) - 0.025f, 0), to = new(crest.EdgeOf(i + 1), crest.TopOf(i + 1) - 0.025f, 0);
            bool cut = Math.Max(from.Y, to.Y) < height - 0.03f && Math.Max(from.Y, to.Y) > 0.05f;
            if (cut && !openings.Any(opening => opening.Holds((from.X + to.X) / 2, (from.Y + to.Y) / 2)))
                bench.Lath(from, to, Thickness - 0.03f, 0.07f, Palette.StainedPlaster.Toned(0.95f), 0.02f);
        }
    }

    /// <summary>A strong post at both ends and every two cells, a stud half-way between.</summary>
    void Posts(Bench bench, Crest crest)
    {
        int bays = Measures.Parts(length, 2 * Measures.Cell) * 2;
        for (int i = 0; i <= bays; i++)
        {
            float along = i * length / bays;
            bool strong = i % 2 == 0;
            // Oak outlasts plaster: on a broken wall the posts stand a little higher.
            float top = Math.Min(height, crest.At(along) + i * 7 % 3 * 0.16f);
            if (top < 0.3f || openings.Any(opening => opening.Holds(along, 1.2f))) continue;
            Timber(bench, new(along, 0, 0), new(along, top, 0), strong ? 0.22f : 0.14f, 0.09f);
        }
    }

    void Rail(Bench bench, Crest crest, float at)
    {
        float from = -1;
        for (int i = 0; i <= 40; i++)
        {
            float along = i / 40f * length;
            bool stands = i < 40 && crest.At(along) > at - 0.01f && !openings.Any(opening => opening.Holds(along, at));
            if (stands && from < 0) from = along;
            if (stands || from < 0) continue;
            Timber(bench, new(from, at, 0), new(along, at, 0), 0.16f, 0.11f);
            from = -1;
        }
    }

    void Braces(Bench bench, Crest crest)
    {
        int bays = Measures.Parts(length, 2 * Measures.Cell);
        float bay = length / bays;
        for (int i = 0; i < bays; i++)
        {
            bool leansLeft = i % 2 == 1;
            float foot = (i + (leansLeft ? 0.92f : 0.08f)) * bay, head = (i + (leansLeft ? 0.55f : 0.45f)) * bay;
            if (openings.Any(opening => opening.Right > Math.Min(foot, head) && opening.Left < Math.Max(foot, head))) continue;
            if (crest.IsWhole(foot, head)) Timber(bench, new(foot, height / 2 + 0.05f, 0), new(head, height - 0.1f, 0), 0.13f, 0.06f);
        }
    }

    /// <summary>A timber of the frame, which stands out on both sides of the plaster.</summary>
    void Timber(Bench bench, Vector3 from, Vector3 to, float width, float standsOut)
    {
        var y = Vector3.Normalize(to - from);
        var at = Axes(Vector3.Cross(y, Vector3.UnitZ), y, Vector3.UnitZ, (from + to) / 2);
        float length = Vector3.Distance(from, to);
        if (length > 0.05f)
            bench.Trim(Shape.Box(new(width, length, Thickness + standsOut), blind ? BoxSides.Back : BoxSides.None).Worn(bench.Chance, 0.012f), at,
                new(bench.Chance.Pick(Palette.Timber), Finish.WoodUp, 0.03f, 0.07f));
    }
}
