namespace Korvessa.Content;

/// <summary>Logs laid crosswise, as they hold up the roof of a mine; tall enough to hide behind.</summary>
public sealed class Crib : Piece
{
    public float width = 0.85f, depth = 0.85f, height = 2.8f;

    public override void Build(Bench bench)
    {
        const float log = 0.21f;
        int layers = Measures.Parts(height, log, least: 2);
        float each = height / layers;
        for (int i = 0; i < layers; i++)
        {
            bool isAlongX = i % 2 == 0;
            float length = isAlongX ? width : depth, away = (isAlongX ? depth : width) / 2 - log * 0.62f;
            int logs = Math.Max(2, (int)MathF.Round(2 * away / 0.75f) + 1);
            for (int number = 0; number < logs; number++)
            {
                float aside = -away + number * 2 * away / (logs - 1), over = bench.Chance.Range(0, 0.1f);
                var (half, middle) = (length / 2 + over, (i + 0.5f) * each);
                var (from, to) = isAlongX ? (new Vector3(-half, middle, aside), new Vector3(half, middle, aside))
                    : (new(aside, middle, -half), new(aside, middle, half));
                bench.Lath(from, to, log * 1.05f, each * 0.98f,
                    bench.Chance.Pick(bench.Chance.Happens(0.3f) ? Palette.Planks : Palette.Timber).Toned(1.12f), 0.04f, 0.016f);
            }
        }
        // Full of rubble, so that nobody shoots through.
        var fill = Shape.Box(width - 2 * log, height - 0.06f, depth - 2 * log);
        bench.Trim(fill, new Vector3(0, height / 2, 0), new(Color.Hex("40362B"), Finish.Stone, 0.05f));
        bench.Cast(Shape.Box(width - 0.1f, height, depth - 0.1f), new Vector3(0, height / 2, 0));
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }
}

/// <summary>A flat boat, its load piled as high as a warrior's breast on the quay. Put it at street height, its length along x.</summary>
public sealed class Barge : Piece
{
    public float length = 1.1f, width = 1;

    public override void Build(Bench bench)
    {
        float water = Measures.WaterLevel, half = length / 2, side = width / 2;
        var hull = Shape.Prism(0.36f, new(-half, -side * 0.72f), new(-half * 0.8f, -side), new(half * 0.7f, -side), new(half, -side * 0.3f),
            new(half, side * 0.3f), new(half * 0.7f, side), new(-half * 0.8f, side), new(-half, side * 0.72f));
        bench.Add(hull, TurnX(-90) * At(0, water + 0.08f, 0),
            new(Palette.Planks[3], Finish.WoodAlongX, 0.04f));
        int stacks = Measures.Parts(length, Measures.Cell);
        for (int i = 0; i < stacks; i++)
        {
            float x = (i + 0.5f) * length / stacks - half, foot = water + 0.26f, box = (Measures.Low - foot) * 0.54f;
            bench.Put(new Crate { size = box }, new Place(x, 0, bench.Chance.Either(6), foot));
            if (bench.Chance.Happens(0.5f)) bench.Put(new Barrel { size = 0.8f }, new Place(x, 0, bench.Chance.Range(0f, 90f), foot + box));
            else bench.Put(new Bale { width = 0.74f, depth = 0.66f, height = box * 0.8f }, new Place(x, 0, bench.Chance.Either(12), foot + box));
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
        bench.Add(Shape.Loft(8, 0.7f, [new(0, width * 0.47f, depth * 0.47f), new(height * 0.2f, width / 2, depth / 2),
            new(height * 0.8f, width / 2, depth / 2), new(height, width * 0.44f, depth * 0.44f)]),
            Vector3.Zero, new(bench.Chance.Pick(cloths), Finish.Plaster, 0.05f));
        foreach (int side in Sides)
            bench.Trim(Shape.Box(0.035f, height + 0.03f, depth + 0.03f), new Vector3(side * width * 0.24f, height / 2, 0),
                new(Palette.Rope, Finish.WoodAlongZ, 0.01f));
    }
}

/// <summary>Fallen stones and beams, heaped breast-high.</summary>
public sealed class RubbleHeap : Piece
{
    public float width = 1, depth = 1, height = 1.1f;

    public override void Build(Bench bench)
    {
        bench.Add(Shape.Loft(7, 0.3f, [new(-0.05f, width * 0.5f, depth * 0.5f), new(height * 0.45f, width * 0.38f, depth * 0.38f),
            new(height * 0.85f, width * 0.15f, depth * 0.15f)]).Worn(bench.Chance, 0.06f),
            Vector3.Zero, new(Color.Hex("57503F"), Finish.Stone, 0.05f));
        for (int i = (int)(22 * width * depth); i > 0; i--)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = MathF.Sqrt(bench.Chance.Range(0f, 1f)), size = bench.Chance.Range(0.16f, 0.34f);
            var at = Matrix4x4.CreateFromYawPitchRoll(i, bench.Chance.Either(0.6f), bench.Chance.Either(0.6f))
                * At(cos * away * width * 0.42f, (1 - away) * height * 0.88f + 0.08f, sin * away * depth * 0.42f);
            if (i % 8 == 0) bench.Trim(Shape.Box(bench.Chance.Range(0.5f, 0.9f), 0.11f, 0.1f), at,
                new(bench.Chance.Pick(Palette.Timber), Finish.WoodAlongX));
            else bench.Trim(Shape.Box(size * 1.3f, size * 0.8f, size).Worn(bench.Chance, size * 0.14f), at,
                new(i % 5 == 0 ? Palette.Brick : bench.Chance.Pick(Palette.Stones), Finish.Stone, 0.03f));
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
            float angle = i * MathF.Tau / parts;
            var at = new Vector3(MathF.Cos(angle) * 0.15f, MathF.Sin(angle) * 0.15f - 0.15f, -0.07f);
            bench.Trim(Shape.Box(0.13f, 0.05f, 0.05f), Matrix4x4.CreateRotationZ(angle + MathF.PI / 2) * At(at), Bench.Iron(0.015f));
        }
    }
}
