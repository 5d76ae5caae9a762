/*
 * Builds the stalls of a market: a counter with wares, a closed cloth booth and a loaded barrow.
 * Their looks come from draws on bench.Chance, made in the order of the code. Booth is the
 * intricate one: it describes a wall and a roof slope as functions of two shares, and Stripes
 * samples them strip by strip for the four sides. The others stack simple shapes upwards from the
 * ground.
 */
namespace Korvessa.Content;

/// <summary>A table of wares, breast-high with what lies on it.</summary>
public sealed class Counter : Piece
{
    static readonly Color[] cloths = [Color.Hex("7E3B2C"), Color.Hex("4D6158"), Color.Hex("8A7340"), Color.Hex("51566E")];
    static readonly Color[] goods = [Color.Hex("8E4430"), Color.Hex("7A7E48"), Palette.Brass, Palette.Plaster];

    public float width = 1, depth = 0.9f;

    public override void Build(Bench bench)
    {
        const float top = 0.78f;
        var cloth = bench.Chance.Pick(cloths);
        bench.Add(Shape.Box(width, 0.06f, depth), new Vector3(0, top, 0), new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX));
        bench.Trim(Shape.Box(new(width - 0.06f, top - 0.12f, depth - 0.06f), BoxSides.Below | BoxSides.Above), new Vector3(0, top / 2, 0),
            new(cloth, Finish.Plaster, 0.03f));
        bench.Trim(Shape.Box(width + 0.02f, 0.03f, depth * 0.6f), new Vector3(0, top + 0.035f, 0), new(cloth.Toned(1.15f), Finish.Plaster));
        // At least two boxes, otherwise one for each full 0.4 of width: a width of 1.5 gives 3.
        // They divide the width evenly.
        int boxes = Math.Max(2, (int)(width / 0.4f));
        for (int i = 0; i < boxes; i++)
        {
            // Its height is that of a box's underside. The box is lifted by half its own height
            // for drawing, while the wares count from here and add the full height.
            var at = new Vector3((i + 0.5f) * width / boxes - width / 2, top + 0.05f, bench.Chance.Either(depth * 0.18f));
            float high = bench.Chance.Range(0.12f, 0.24f);
            bench.Trim(Shape.Box(width / boxes - 0.07f, high, depth * 0.5f), at with { Y = at.Y + high / 2 },
                new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.02f));
            var ware = bench.Chance.Pick(goods);
            for (int piece = 0; piece < 5; piece++)
            {
                var aside = new Vector3(bench.Chance.Either(0.09f), high + 0.04f, bench.Chance.Either(depth * 0.17f));
                bench.Trim(Shape.Ball(5, 2, new(0.08f, 0.075f, 0.08f)), at + aside, new(ware, Variation: 0.14f));
            }
        }
        bench.Stop(new(0, 0.57f, 0), new(width, 1.14f, depth));
    }
}

/// <summary>A tall booth of striped cloth, closed all round.</summary>
public sealed class Booth : Piece
{
    static readonly Color[] cloths = [Color.Hex("56695F"), Color.Hex("7E4030"), Color.Hex("5A5F78"), Color.Hex("8C7440")];

    public float width = 1, depth = 1, height = 2.8f;

    public override void Build(Bench bench)
    {
        var cloth = bench.Chance.Pick(cloths);
        float eaves = height * 0.74f;
        foreach (int x in Sides)
            foreach (int z in Sides)
                bench.Lath(new(x * width / 2, 0, z * depth / 2), new(x * width / 2, eaves + 0.06f, z * depth / 2), 0.08f, 0.08f,
                    bench.Chance.Pick(Palette.Timber));
        // Sides at 90 and 270 degrees swap width and depth: length runs along the side, away is
        // the distance between it and the one opposite.
        foreach (var (yaw, length, away) in new[] { (0f, width, depth), (90, depth, width), (180, width, depth), (270, depth, width) })
        {
            var side = TurnY(yaw) * At(default);
            // The walls hang in folds; the roof's slopes meet in a point.
            Vector3 Wall(float u, float v) =>
                new((u - 0.5f) * length, 0.04f + v * (eaves - 0.04f), 0.05f * MathF.Sin(u * MathF.Tau * 2.5f) * (1 - v) - away / 2);
            Vector3 Slope(float u, float v)
            {
                // Narrower shrinks from 1 to 0.06, which nearly closes the tip. Up bulges the
                // slope: halfway along, it has climbed 0.56 of the way and not 0.5.
                float narrower = 1 - 0.94f * v, up = v * (1.25f - 0.25f * v);
                return new((u - 0.5f) * (length + 0.16f) * narrower, eaves - 0.02f + (height - eaves) * up, -(away / 2 + 0.09f) * narrower);
            }
            Stripes(bench, side, length, Wall, cloth);
            Stripes(bench, side, length, Slope, cloth.Toned(1.1f));
        }
        // A plain box up to the eaves is cast in place of the folded cloth and leaves the roof
        // out.
        bench.Cast(Shape.Box(width, eaves, depth), new Vector3(0, eaves / 2, 0));
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }

    /// <summary>
    /// Lays a separate sheet for each stripe, so the colours meet in a hard edge. Length only sets
    /// the number of stripes; their places come from at, which receives shares of the whole side.
    /// </summary>
    static void Stripes(Bench bench, Matrix4x4 side, float length, Func<float, float, Vector3> at, Color cloth)
    {
        int stripes = Measures.Parts(length, 0.24f, least: 4);
        for (int i = 0; i < stripes; i++)
        {
            var color = i % 2 == 0 ? cloth : Palette.Plaster.Toned(0.9f);
            // Without the cast this would be a division of integers, and the stripes would lie on
            // top of one another at 0.
            float from = i / (float)stripes;
            bench.Cover(1, 3, (u, v) => Vector3.Transform(at(from + u / stripes, v), side), _ => color, Finish.Plaster);
        }
    }
}

/// <summary>A barrow with sacks, its handles towards x.</summary>
public sealed class Barrow : Piece
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 4; i++)
            bench.Lath(new(-0.48f, 0.4f, i * 0.19f - 0.285f), new(0.48f, 0.44f, i * 0.19f - 0.285f), 0.17f, 0.06f, bench.Chance.Pick(Palette.Planks));
        foreach (int side in Sides)
        {
            bench.Beam(new(-0.5f, 0.5f, side * 0.4f), new(0.74f, 0.62f, side * 0.36f), 0.07f, 0.07f, bench.Chance.Pick(Palette.Timber));
            // The hub's height equals the wheel's radius, so the wheel touches the ground. Disc
            // and axle share this matrix and stay centred on each other.
            var wheel = TurnX(90) * At(-0.12f, 0.33f, side * 0.46f);
            bench.Add(Shape.Turned(10, new(-0.035f, 0.33f), new(0.035f, 0.33f)), wheel, new(Palette.Timber[1], Finish.WoodAlongX, 0.03f));
            bench.Trim(Shape.Turned(6, new(-0.07f, 0.09f), new(0.07f, 0.09f)), wheel, Bench.Iron());
        }
        for (int i = 0; i < 7; i++)
            bench.Add(Shape.Ball(7, 3, new(0.2f, 0.15f, 0.26f)),
                TurnY(i * 57) * At(-0.32f + i % 4 * 0.2f, i < 4 ? 0.62f : 0.88f, i < 4 ? bench.Chance.Either(0.15f)
                : bench.Chance.Either(0.08f)),
                new(Color.Hex(i % 2 == 0 ? "9C8A68" : "7E6D52"), Finish.Plaster));
        bench.Stop(new(0, 0.57f, 0), new(0.97f, 1.14f, 0.97f));
    }
}
