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
            bench.Beam(new Vector3(-half * 1.15f, 0, 0) + way * at, new Vector3(half * 1.15f, 0, 0) + way * at, 0.055f, 0.055f, Palette.Ladder.Toned(1.12f), 0.015f);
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
