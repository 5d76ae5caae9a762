namespace Korvessa.Content;

/// <summary>Leans from its place towards +z, up to a height.</summary>
public sealed class Ladder : Piece
{
    public float height = Measures.Storey, lean = 0.9f;

    public override void Build(Bench bench)
    {
        const float half = 0.31f;
        // It ends an arm's length above the edge, to hold on to.
        var way = Vector3.Normalize(new Vector3(0, height, lean));
        float length = (height + 0.5f) / way.Y;
        foreach (int side in Sides)
            bench.Beam(new(side * half, 0, 0), new Vector3(side * half, 0, 0) + way * length, 0.09f, 0.09f, Palette.Ladder, 0.02f);
        for (float at = 0.25f; at < length - 0.1f; at += 0.33f)
            bench.Beam(new Vector3(-half * 1.15f, 0, 0) + way * at, new Vector3(half * 1.15f, 0, 0) + way * at, 0.055f, 0.055f,
                Palette.Ladder.Toned(1.12f), 0.015f);
    }
}

/// <summary>Steps up towards +z from its place; the last one is as high as stated.</summary>
public sealed class Steps : Piece
{
    public float width = 1.7f, height = 0.28f;

    public override void Build(Bench bench)
    {
        int steps = Measures.Parts(height, 0.14f);
        const float tread = 0.3f;
        for (int i = 0; i < steps; i++)
        {
            float top = (i + 1) * height / steps, middle = (i + 0.5f) * tread;
            bench.Stone(new(0, top / 2, middle), new(width, top, tread), bench.Chance.Pick(Palette.Stones));
            bench.Floor(new(0, top, middle), width, tread, thickness: top);
        }
    }
}

/// <summary>
/// A trough of boards and iron down which goods slide, and whoever is in a hurry. It falls from the edge at its place
/// towards +z, so steeply that there is room to stand at its foot.
/// </summary>
public sealed class Chute : Piece
{
    const float Half = 0.36f, Reach = 0.62f, Rim = 0.2f;

    public float height;

    public override void Build(Bench bench)
    {
        const int parts = 7;
        for (int i = 0; i < parts; i++)
        {
            Vector3 from = Way(i / (float)parts), to = Way((i + 1f) / parts);
            bench.Beam(from, to, 2 * Half, 0.05f, bench.Chance.Pick(Palette.Planks).Toned(1.1f), 0.02f, 0.004f);
            foreach (int side in Sides)
            {
                var aside = new Vector3(side * Half, Rim / 2, Rim / 3);
                bench.Beam(from + aside, to + aside, 0.05f, Rim, bench.Chance.Pick(Palette.Timber).Toned(1.15f), 0.02f, 0.004f);
            }
        }
        // Bright where everything slid over the edge, and a hoop to hold on to.
        bench.Trim(Shape.Box(2 * Half, 0.05f, 0.5f), new Vector3(0, 0.02f, -0.2f), new(Palette.Iron.Toned(1.5f), Finish.Steel, 0.02f));
        foreach (int side in Sides)
            bench.Beam(new(side * (Half + 0.04f), -0.1f, -0.08f), new(side * (Half + 0.04f), 0.95f, -0.08f), 0.08f, 0.08f, Palette.Timber[0]);
        bench.Beam(new(-Half - 0.1f, 0.92f, -0.08f), new(Half + 0.1f, 0.92f, -0.08f), 0.08f, 0.08f, Palette.Timber[0]);
    }

    /// <summary>Nearly upright at first; its foot bends outwards.</summary>
    Vector3 Way(float share)
    {
        float down = MathF.Sin(share * MathF.PI / 2);
        return new(0, 0.03f - (height - 0.1f) * down, 0.04f + Reach * (0.3f * share + 0.7f * MathF.Pow(share, 5)));
    }
}
