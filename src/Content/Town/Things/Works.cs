namespace Korvessa.Content;

/// <summary>Props and braces of a mine or a crane, tall enough to hide behind.</summary>
public sealed class Trestle : Piece
{
    public float width = 0.85f, depth = 0.85f, height = 2.8f;

    public override void Build(Bench bench)
    {
        Color Wood() => bench.Chance.Pick(Palette.Timber).Toned(1.15f);
        Vector3 Corner(int x, int z, float y) => new(x * (width / 2 - 0.08f), y, z * (depth / 2 - 0.08f));
        foreach (int x in new[] { -1, 1 })
            foreach (int z in new[] { -1, 1 }) bench.Beam(Corner(x, z, 0), Corner(x, z, height), 0.17f, 0.17f, Wood());
        foreach (float y in new[] { 0.25f, height * 0.52f, height - 0.1f })
            foreach (int side in new[] { -1, 1 })
            {
                bench.Lath(Corner(-1, side, y), Corner(1, side, y), 0.13f, 0.15f, Wood());
                bench.Lath(Corner(side, -1, y), Corner(side, 1, y), 0.13f, 0.15f, Wood());
            }
        // Boards on all sides, or one could shoot through.
        for (int side = 0; side < 4; side++)
        {
            float length = side % 2 == 0 ? width : depth, away = (side % 2 == 0 ? depth : width) / 2 - 0.1f;
            int boards = Math.Max(2, (int)MathF.Round(length / 0.24f));
            for (int i = 0; i < boards; i++)
            {
                float high = height * bench.Chance.Range(0.82f, 0.97f);
                bench.Trim(Shape.Box(new(length / boards - 0.02f, high, 0.05f), BoxSides.Back | BoxSides.Below),
                    Matrix4x4.CreateTranslation((i + 0.5f) * length / boards - length / 2, high / 2, -away) * Matrix4x4.CreateRotationY(side * MathF.PI / 2),
                    new(bench.Chance.Pick(Palette.Planks).Toned(0.78f), Finish.WoodUp, 0.02f, 0.1f));
            }
        }
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}

/// <summary>A flat boat, its load piled as high as a warrior's breast on the quay. Put it at street height, its length along x.</summary>
public sealed class Barge : Piece
{
    public float length = 1, width = 0.95f;

    public override void Build(Bench bench)
    {
        float water = Measures.WaterLevel, half = length / 2, side = width / 2;
        var hull = Shape.Prism(0.36f, new(-half, -side * 0.72f), new(-half * 0.8f, -side), new(half * 0.7f, -side), new(half, -side * 0.3f), new(half, side * 0.3f), new(half * 0.7f, side), new(-half * 0.8f, side), new(-half, side * 0.72f));
        bench.Add(hull, Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, water + 0.08f, 0), new(Palette.Planks[3], Finish.WoodAlongX, 0.04f));
        int stacks = Math.Max(1, (int)MathF.Round(length / Measures.Cell));
        for (int i = 0; i < stacks; i++)
        {
            float x = (i + 0.5f) * length / stacks - half, foot = water + 0.26f, rest = Measures.Low - foot;
            float lower = rest * 0.52f;
            bench.Put(new Bale { width = length / stacks * 0.78f, depth = width * 0.76f, height = lower }, new Place(x, 0, bench.Chance.Either(4), foot));
            bench.Put(new Bale { width = length / stacks * 0.62f, depth = width * 0.62f, height = rest - lower }, new Place(x, 0, bench.Chance.Either(9), foot + lower));
        }
        bench.Stop(new(0, (water + Measures.Low) / 2, 0), new(length, Measures.Low - water, width));
    }
}

/// <summary>Cloth or straw, tied with rope.</summary>
public sealed class Bale : Piece
{
    static readonly Color[] cloths = [Color.Hex("8F7D5C"), Color.Hex("75664D"), Color.Hex("6B5B4A"), Color.Hex("7A6A55")];

    public float width, depth, height;

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Loft(8, 0.7f, [new(0, width * 0.47f, depth * 0.47f), new(height * 0.2f, width / 2, depth / 2), new(height * 0.8f, width / 2, depth / 2), new(height, width * 0.44f, depth * 0.44f)]),
            Vector3.Zero, new(bench.Chance.Pick(cloths), Finish.Plaster, 0.05f));
        foreach (int side in new[] { -1, 1 })
            bench.Trim(Shape.Box(0.035f, height + 0.03f, depth + 0.03f), new Vector3(side * width * 0.24f, height / 2, 0), new(Palette.Rope, Finish.WoodAlongZ, 0.01f));
    }
}

/// <summary>Fallen stones and beams, heaped breast-high.</summary>
public sealed class RubbleHeap : Piece
{
    public float width = 1, depth = 1, height = 1.1f;

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Loft(7, 0.3f, [new(-0.05f, width * 0.5f, depth * 0.5f), new(height * 0.45f, width * 0.38f, depth * 0.38f), new(height * 0.85f, width * 0.15f, depth * 0.15f)]).Worn(bench.Chance, 0.06f),
            Vector3.Zero, new(Color.Hex("57503F"), Finish.Stone, 0.05f));
        for (int i = (int)(22 * width * depth); i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = MathF.Sqrt(bench.Chance.Range(0f, 1f)), size = bench.Chance.Range(0.16f, 0.34f);
            var at = Matrix4x4.CreateFromYawPitchRoll(i, bench.Chance.Either(0.6f), bench.Chance.Either(0.6f))
                * Matrix4x4.CreateTranslation(cos * away * width * 0.42f, (1 - away) * height * 0.88f + 0.08f, sin * away * depth * 0.42f);
            if (i % 8 == 0) bench.Trim(Shape.Box(bench.Chance.Range(0.5f, 0.9f), 0.11f, 0.1f), at, new(bench.Chance.Pick(Palette.Timber), Finish.WoodAlongX));
            else bench.Trim(Shape.Box(size * 1.3f, size * 0.8f, size).Worn(bench.Chance, size * 0.14f), at, new(i % 5 == 0 ? Palette.Brick : bench.Chance.Pick(Palette.Stones), Finish.Stone, 0.03f));
        }
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}

/// <summary>A ring in the stone, for whoever brings a rope. It hangs at its place, outside towards -z.</summary>
public sealed class IronRing : Piece
{
    public override void Build(Bench bench)
    {
        const int parts = 8;
        bench.Trim(Shape.Box(0.16f, 0.16f, 0.06f), new Vector3(0, 0, 0), Bench.Iron(0.02f));
        for (int i = 0; i < parts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / parts);
            bench.Trim(Shape.Box(0.13f, 0.05f, 0.05f), Matrix4x4.CreateRotationZ(i * MathF.Tau / parts + MathF.PI / 2) * Matrix4x4.CreateTranslation(cos * 0.15f, sin * 0.15f - 0.15f, -0.07f), Bench.Iron(0.015f));
        }
    }
}
