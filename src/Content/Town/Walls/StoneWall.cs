namespace Korvessa.Content;

/// <summary>Hewn blocks in offset rows. It runs along x from its place.</summary>
public sealed class StoneWall : Piece
{
    public float length, height = Measures.Storey, thickness = 0.42f, row = 0.34f;
    /// <summary>What still stands, at places spread evenly over the length; null is a whole wall.</summary>
    public float[]? broken;
    public Opening[] openings = [];
    /// <summary>Nobody sees its +z side.</summary>
    public bool blind;
    /// <summary>A tone that all of its stones share, such as soot.</summary>
    public Color? wash;
    /// <summary>Below ground, as in a canal, it throws no shadow and stops nobody.</summary>
    public bool sunken;

    public override void Build(Bench bench)
    {
        var crest = new Crest(length, height, broken, bench.Chance, 0.12f);
        int rows = Measures.Parts(height, row);
        for (int i = 0; i < rows; i++) LayRow(bench, crest, i, height / rows);
        Mortar(bench, crest, height / rows);
        if (!sunken) WallBody.Build(bench, crest, thickness, openings);
        foreach (var opening in openings)
            if (crest.At(opening.Middle) >= opening.Head) OpeningFrame.Build(bench, opening, thickness, ofStone: true);
    }

    void LayRow(Bench bench, Crest crest, int number, float high)
    {
        float middle = (number + 0.5f) * high;
        for (float along = number % 2 * -0.25f; along < length;)
        {
            float next = along + bench.Chance.Range(0.42f, 0.78f);
            // No slivers at the end.
            if (length - next < 0.2f) next = length;
            foreach (var (from, to) in Beside(Math.Max(along, 0), Math.Min(next, length), middle))
                if (to - from > 0.1f && Stands(crest, (from + to) / 2, middle)) Lay(bench, crest, from, to, middle, high);
            along = next;
        }
    }

    static bool Stands(Crest crest, float along, float middle) => middle <= crest.At(along);

    void Lay(Bench bench, Crest crest, float from, float to, float middle, float high)
    {
        var color = Color.Mix(bench.Chance.Pick(Palette.Stones), Palette.Cobbles[3], Math.Clamp(0.5f - middle * 0.35f, 0, 0.5f));
        if (wash is { } tone) color = Color.Mix(color, tone, 0.6f);
        bench.Course(new((from + to) / 2, middle, 0), new(to - from - 0.02f, high - 0.02f, thickness + bench.Chance.Either(0.05f)),
            color, bench.Chance.Either(1), 0.015f, Hidden(crest, from, to, middle, high));
    }

    /// <summary>The sides of a stone that lie against other stones; mortar shows between them.</summary>
    BoxSides Hidden(Crest crest, float from, float to, float middle, float high)
    {
        bool Covered(float along, float height) => along > 0 && along < length && height < this.height
            && Stands(crest, along, height) && !openings.Any(opening => opening.Holds(along, height));
        var hidden = BoxSides.Below;
        if (blind) hidden |= BoxSides.Back;
        // A neighbour may end anywhere, so look a stone's length around.
        if (Covered(from - 0.4f, middle + high) && Covered((from + to) / 2, middle + high) && Covered(to + 0.4f, middle + high)) hidden |= BoxSides.Above;
        if (Covered(from - 0.05f, middle) && Covered(from - 0.4f, middle)) hidden |= BoxSides.Left;
        if (Covered(to + 0.05f, middle) && Covered(to + 0.4f, middle)) hidden |= BoxSides.Right;
        return hidden;
    }

    /// <summary>Everywhere a little behind the stones: it shows in joints, not on a wall's top or at its ends.</summary>
    void Mortar(Bench bench, Crest crest, float high)
    {
        const float deep = 0.05f;
        var mortar = new Paint(Palette.Mud.Toned(0.9f), Finish.Stone, Variation: 0);
        foreach (var panel in WallPanel.Around(openings, crest))
        {
            var core = panel with { From = panel.From + deep, To = panel.To - deep, Head = panel.Head - deep };
            if (core.Outline(crest, lowered: high * 0.6f) is { } outline) bench.Trim(Shape.Prism(thickness - 2 * deep, outline), Vector3.Zero, mortar);
        }
    }

    /// <summary>What remains of a stone beside the openings at its height.</summary>
    IEnumerable<(float from, float to)> Beside(float from, float to, float height)
    {
        foreach (var opening in openings.Where(opening => height > opening.Sill && height < opening.Head).OrderBy(opening => opening.Middle))
        {
            if (opening.Right <= from || opening.Left >= to) continue;
            if (opening.Left > from) yield return (from, opening.Left);
            from = Math.Max(from, opening.Right);
        }
        if (from < to) yield return (from, to);
    }
}
