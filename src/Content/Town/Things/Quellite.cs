namespace Korvessa.Content;

/// <summary>Crystals that broke up through the paving. The only violet thing in the world.</summary>
public sealed class Quellite : Piece
{
    public float size = 1.35f;
    /// <summary>How far its smaller crystals and the stones that it broke lie from its middle; below 1 there is room to stand beside it.</summary>
    public float spread = 1;

    public override void Build(Bench bench)
    {
        Crystal(bench, Vector3.Zero, 0, lean: 0.1f, length: 1.45f * size, thickness: 0.19f * size);
        for (int i = 1; i < 15; i++)
            Crystal(bench, Around(i * 2.4f, 0.1f + 0.045f * i), i * 2.4f, bench.Chance.Range(0.22f, 0.8f) * spread,
                bench.Chance.Range(0.45f, 1.15f) * (1 - i * 0.03f) * size, bench.Chance.Range(0.06f, 0.13f) * size);
        for (int i = 0; i < 22; i++)
        {
            var at = Around(i * 2.4f, bench.Chance.Range(0.15f, 1f));
            Splinter(bench, at with { Y = bench.Chance.Range(0.9f, 2.7f) * (size * 1.1f - at.Length() * 0.4f) });
        }
        for (int i = 0; i < 16; i++)
            bench.Stone(Around(i * 0.41f + bench.Chance.Either(0.2f), bench.Chance.Range(0.6f, 1.15f)) with { Y = 0.07f },
                new(bench.Chance.Range(0.25f, 0.5f), bench.Chance.Range(0.2f, 0.4f), bench.Chance.Range(0.2f, 0.4f)),
                bench.Chance.Pick(Palette.Cobbles).Toned(0.8f), bench.Chance.Range(0f, 180f), 0.05f);
        bench.Light(new(0, 0.96f * size, 0), 7.5f, 3.6f, cold: true);
        bench.Mark("quellite", Vector3.Zero);
        bench.Stop(new(0, 0.6f * size, 0), new Vector3(1.1f, 1.2f, 1.1f) * size);
    }

    Vector3 Around(float angle, float radius) => new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * radius * size * spread;

    /// <summary>Dark at its foot, nearly white at its tip, each of its six sides in a tone of its own.</summary>
    /// <param name="away">The direction in which it leans, in radians.</param>
    /// <param name="paleness">Of its tip. A large one that is as pale as small ones blinds.</param>
    internal static void Crystal(Bench bench, Vector3 at, float away, float lean, float length, float thickness, float paleness = 1)
    {
        float shoulder = length * bench.Chance.Range(0.62f, 0.74f);
        var shape = Shape.Turned(6, new(-0.1f, thickness * 0.75f), new(length * 0.25f, thickness * 0.92f, thickness * 0.85f),
            new(length * 0.5f, thickness, thickness * 0.92f), new(shoulder, thickness * 1.05f, thickness * 0.95f),
            new(length, thickness * 0.08f, thickness * 0.08f, thickness * 0.3f));
        for (int face = 0; face < 24; face++)
        {
            float up = face / 6 / 3f;
            var color = up < 0.5f ? Color.Mix(Palette.QuelliteFoot, Palette.Quellite, up * 2)
                : Color.Mix(Palette.Quellite, Palette.QuelliteTip, (up * 2 - 1) * paleness);
            shape.Tint(face, color.Toned(0.5f + 0.5f * Noise.Speck(face % 6, (int)(away * 10))));
        }
        var axis = new Vector3(MathF.Sin(away), 0, -MathF.Cos(away));
        bench.Add(shape, Matrix4x4.CreateRotationY(away * 1.7f) * Matrix4x4.CreateFromAxisAngle(axis, -lean) * At(at),
            new(Palette.QuelliteTip, Finish.Quellite, 0.022f, 0.02f));
    }

    /// <summary>Splinters hang in the air above it.</summary>
    internal static void Splinter(Bench bench, Vector3 at)
    {
        float half = bench.Chance.Range(0.018f, 0.04f);
        bench.Trim(Shape.Loft(4, 0, [new(-half * 1.6f, 0.002f), new(0, half), new(half * 1.6f, 0.002f)], turn: 0), at,
            new(Palette.QuelliteTip, Finish.Quellite, 0.004f, 0));
    }
}

/// <summary>Crystals as thick as men, tall enough to hide behind.</summary>
public sealed class CrystalRock : Piece
{
    public float width = 1, depth = 1, height = 2.8f;

    public override void Build(Bench bench)
    {
        int crystals = Math.Max(3, (int)(width * depth * 4));
        for (int i = 0; i < crystals; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = MathF.Sqrt((i + 0.5f) / crystals) * 0.8f;
            Quellite.Crystal(bench, new(cos * away * width / 2, -0.3f, sin * away * depth / 2), i * 2.4f, lean: 0.16f * away,
                length: (height + 0.25f) * bench.Chance.Range(0.5f, 1f), thickness: bench.Chance.Range(0.16f, 0.28f), paleness: 0.5f);
        }
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}
