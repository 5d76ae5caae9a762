namespace Korvessa.Content;

/// <summary>A rope along its x, and what somebody washed on the last morning.</summary>
public sealed class WashingLine : Piece
{
    const float Thickness = 0.02f;

    static readonly Color[] cloths =
        [Color.Hex("C6B998"), Color.Hex("B9B09C"), Color.Hex("A67A34"), Color.Hex("8C4A36"), Color.Hex("5D7074"), Color.Hex("C6B998"), Color.Hex("7F7A50")];

    public float length;
    /// <summary>How much higher its far end is.</summary>
    public float rise;
    /// <summary>The height of the poles that hold it; without any it hangs on a wall behind it.</summary>
    public float pole;

    public override void Build(Bench bench)
    {
        foreach (var end in new[] { At(0), At(1) })
            if (pole > 0) bench.Beam(end with { Y = end.Y - pole }, end with { Y = end.Y + 0.1f }, 0.08f, 0.08f, bench.Chance.Pick(Palette.Timber));
            else bench.Lath(end with { Z = -0.05f }, end with { Z = 0.3f }, 0.06f, 0.06f, bench.Chance.Pick(Palette.Timber));
        const int parts = 4;
        for (int i = 0; i < parts; i++) bench.Lath(At(i / (float)parts), At((i + 1f) / parts), 0.03f, 0.03f, Palette.Rope, 0.005f, 0);
        for (float along = 0.12f; along < length - 0.3f;)
        {
            float wide = Math.Min(bench.Chance.Range(0.3f, 0.62f), length - 0.1f - along);
            if (bench.Chance.Happens(0.85f)) Hang(bench, along, wide);
            along += wide + bench.Chance.Range(0.06f, 0.2f);
        }
    }

    /// <summary>A point of the rope, which sags.</summary>
    Vector3 At(float share) => new(share * length, pole + rise * share - 0.22f * share * (1 - share) * MathF.Sqrt(length), 0);

    /// <summary>A cloth, or a shirt by its hem.</summary>
    void Hang(Bench bench, float along, float wide)
    {
        float high = bench.Chance.Range(0.45f, 0.8f), blown = bench.Chance.Range(0.01f, 0.05f) * (pole > 0 ? 3 : 1);
        bool isShirt = wide < 0.5f;
        var cloth = Shape.Sheet(3, 3, Thickness, (u, v) =>
        {
            float wider = isShirt && v > 0.6f ? 1.45f : 1; // the sleeves
            return new(along + wide * (0.5f + (u - 0.5f) * wider), At((along + u * wide) / length).Y - v * high, blown * v * MathF.Sin(2.2f * u + 1 + along));
        });
        bench.Add(cloth, Vector3.Zero, new(bench.Chance.Pick(cloths), Finish.Plaster, 0.02f, 0.08f));
    }
}
