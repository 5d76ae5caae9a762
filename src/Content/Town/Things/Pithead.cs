/*
 * Builds tall things that stand about a mine, a canal or a ruin, with height as the upper measure
 * of their parts. PitTimber chooses between a Crib and three forms of its own, then sets one
 * stopping box whatever the choice. Those three forms finish with Shadow, which casts a single
 * plain box. MooringPiles and DomeShard have no variants, only random differences in their parts,
 * and the shard also puts a Rubble at its foot. Sizes must be set before Build.
 */
namespace Korvessa.Content;

/// <summary>What stands about a mine, tall enough to hide behind; no two are quite alike.</summary>
public sealed class PitTimber : Piece
{
    public float width = 0.85f, depth = 0.85f, height = 2.8f;

    public override void Build(Bench bench)
    {
        // A wide piece becomes a Crib without a draw, so its width also decides how many draws are
        // taken from bench.Chance. A new kind needs both a larger range and a branch before the
        // last else, which takes whatever remains.
        int kind = width > 1.2f ? 0 : bench.Chance.Range(0, 4);
        if (kind == 0) bench.Put(new Crib { width = width, depth = depth, height = height }, Place.Origin);
        else if (kind == 1) PropsInABundle(bench);
        else if (kind == 2) Chute(bench);
        else Tubs(bench);
        bench.Stop(new(0, height / 2, 0), new(width, height, depth));
    }

    /// <summary>Props for galleries that nobody will dig now, stood on end and tied.</summary>
    void PropsInABundle(Bench bench)
    {
        for (int x = -1; x <= 1; x++)
            for (int z = -1; z <= 1; z++)
            {
                // The middle prop alone reaches the full height; the eight round it end lower, at
                // 0.82 to 0.97 of it.
                float high = height * (x == 0 && z == 0 ? 1 : bench.Chance.Range(0.82f, 0.97f));
                // Heads stand closer together than feet, so the bundle tapers. Along x the props
                // are thicker than their spacing and leave no gaps.
                Vector3 foot = new(x * width * 0.33f, 0, z * depth * 0.33f), head = new(x * width * 0.27f, high, z * depth * 0.27f);
                bench.Trim(Shape.Turned(6, new(0, width * 0.19f), new(high, width * 0.155f)), From(foot, head),
                    new(bench.Chance.Pick(Palette.Planks).Toned(1.05f), Finish.WoodUp, 0.03f, 0.1f));
            }
        // The upper rope, at 0.68 of the height, stays below the shortest prop, which reaches at
        // least 0.82.
        foreach (float share in new[] { 0.25f, 0.68f })
            bench.Trim(Shape.Loft(8, 0.6f, [new(0, width * 0.52f, depth * 0.52f), new(0.09f, width * 0.51f, depth * 0.51f)]), new Vector3(0, height * share, 0),
                new(Palette.Rope, Finish.Plaster));
        Shadow(bench);
    }

    /// <summary>A shaft of boards that let air down, with iron round it and a hood on top.</summary>
    void Chute(Bench bench)
    {
        float eaves = height - 0.42f;
        for (int side = 0; side < 4; side++)
        {
            var turn = TurnY(side * 90);
            // Even sides run along the width and stand half the depth out; odd sides the other way
            // round.
            float length = side % 2 == 0 ? width : depth, away = (side % 2 == 0 ? depth : width) / 2;
            for (int i = 0; i < 3; i++)
                bench.Trim(Shape.Box(new Vector3(length / 3 - 0.015f, eaves - bench.Chance.Range(0, 0.08f), 0.07f), BoxSides.Back),
                    At((i - 1) * length / 3, eaves / 2, -away + 0.05f) * turn, new(bench.Chance.Pick(Palette.Shingles), Finish.WoodUp, 0.02f, 0.1f));
        }
        // The bands are a little wider than the shaft, so the iron lies outside the boards.
        foreach (float at in new[] { 0.3f, eaves * 0.5f, eaves - 0.2f })
            bench.Trim(Shape.Box(width + 0.03f, 0.08f, depth + 0.03f), new Vector3(0, at, 0), Bench.Iron(0.02f));
        bench.Add(Shape.Box(new Vector3(width * 1.12f, 0.42f, depth * 1.12f), 0.25f, 0.25f), new Vector3(0, eaves + 0.2f, 0),
            new(Palette.Shingles[0].Toned(0.85f), Finish.WoodAlongX, 0.04f));
        Shadow(bench);
    }

    /// <summary>Ore tubs, piled up by somebody who meant to come back.</summary>
    void Tubs(Bench bench)
    {
        const int tubs = 3;
        float each = height / tubs;
        for (int i = 0; i < tubs; i++)
        {
            // The tub turns on its own axis before it is lifted to its level. The rim below uses
            // the same matrix, so it turns along.
            var at = TurnY(bench.Chance.Either(9)) * At(0, i * each, 0);
            // The third ring goes back inwards and down from the edge, which gives the tub a lip.
            bench.Trim(Shape.Loft(4, 1, [new(0.06f, width * 0.36f, depth * 0.36f), new(each - 0.05f, width * 0.48f, depth * 0.48f),
                new(each - 0.1f, width * 0.42f, depth * 0.42f)]), at,
                new(Palette.Iron.Toned(1.15f + 0.1f * i), Finish.Steel, 0.04f));
            bench.Trim(Shape.Box(width * 0.98f, 0.07f, depth * 0.98f), At(0, each - 0.05f, 0) * at, new(Color.Hex("7A4B36"), Finish.Steel, 0.02f));
        }
        for (int i = 0; i < 6; i++)
            bench.Trim(Shape.Ball(5, 2, new(0.14f, 0.1f, 0.14f)).Worn(bench.Chance, 0.03f),
                new Vector3(bench.Chance.Either(width * 0.28f), height - 0.04f, bench.Chance.Either(depth * 0.28f)),
                new(Color.Hex("7D5140"), Finish.Stone, 0.03f, 0.12f));
        Shadow(bench);
    }

    /// <summary>
    /// One box, slightly narrower than the piece, stands for its many parts when it casts.
    /// </summary>
    void Shadow(Bench bench) => bench.Cast(Shape.Box(width - 0.1f, height, depth - 0.1f), new Vector3(0, height / 2, 0));
}

/// <summary>Piles driven into a canal and tied at the top, for barges to lie against.</summary>
public sealed class MooringPiles : Piece
{
    public float width = 0.85f, height = 2.8f;

    public override void Build(Bench bench)
    {
        // Piles 0 to 5 form a ring with 60 degrees between them; number 6 stands in the middle and
        // reaches the full height.
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            var way = i == 6 ? Vector3.Zero : new Vector3(cos, 0, sin) * width;
            float high = height * (i == 6 ? 1 : bench.Chance.Range(0.85f, 0.96f));
            // The foot goes 0.3 below the water while the head is measured from street level, so
            // the pile's length is taken from the distance between them and exceeds height.
            Vector3 foot = way * 0.38f + new Vector3(0, Measures.WaterLevel - 0.3f, 0), head = way * 0.27f + new Vector3(0, high, 0);
            bench.Trim(Shape.Turned(7, new(0, width * 0.17f), new(0.9f, width * 0.16f), new(Vector3.Distance(foot, head), width * 0.15f)), From(foot, head),
                new(Color.Mix(bench.Chance.Pick(Palette.Timber), Palette.Moss, 0.15f).Toned(1.2f), Finish.WoodUp, 0.03f, 0.1f));
        }
        for (int i = 0; i < 3; i++)
            bench.Trim(Shape.Turned(9, new(0, width * 0.47f), new(0.07f, width * 0.48f)), new Vector3(0, height * 0.7f + i * 0.09f, 0),
                new(Palette.Rope.Toned(0.9f), Finish.Plaster));
        bench.Cast(Shape.Box(width * 0.8f, height, width * 0.8f), new Vector3(0, height / 2, 0));
    }
}

/// <summary>A piece of a dome that fell and stuck in its own rubble, its inside still painted with gold.</summary>
public sealed class DomeShard : Piece
{
    public float width = 1, depth = 1, height = 2.8f;

    public override void Build(Bench bench)
    {
        const int rows = 7, across = 3;
        // Sets how far the shard curves over: the lowest blocks lie about half of this towards -z,
        // the topmost about 0.88 of it towards +z.
        float lean = depth * 0.35f;
        for (int row = 0; row < rows; row++)
            for (int i = 0; i < across; i++)
            {
                float share = (row + 0.5f) / rows, side = (i + 0.5f) / across * 2 - 1;
                // Breaks the upper edge: the top row keeps only its middle block and the row below
                // loses its first, so 18 of 21 remain.
                if (row == rows - 1 && i != 1 || row == rows - 2 && i == 0) continue;
                // The square of share bends the shard more the higher it goes, and the square of
                // side brings the outer columns forward, so the hollow looks towards +z.
                var at = new Vector3(side * width * 0.42f, height * share, lean * (share * share * 1.6f - 0.5f) + 0.12f * side * side);
                var turn = TurnX(-8 - 26 * share) * TurnY(side * -9) * At(at);
                // Blocks are somewhat larger than their share of the width and height, so they
                // overlap and the curve shows no cracks.
                bench.Add(Shape.Box(width / across * 1.16f, height / rows * 1.06f, 0.3f).Worn(bench.Chance, 0.03f), turn,
                    Bench.Masonry(Color.Mix(bench.Chance.Pick(Palette.Stones), Color.Hex("5B534C"), bench.Chance.Range(0.05f, 0.4f))));
                // Half the block's thickness is 0.15, so the plate sits on its hollow side. Moving
                // it before turn keeps it flat on the tilted block.
                if (row % 2 == 1) bench.Trim(Shape.Box(0.17f, 0.17f, 0.03f), At(0, 0, 0.165f) * turn, new(Palette.Brass, Finish.Steel, 0.02f));
            }
        bench.Put(new Rubble { radius = Math.Min(width, depth) * 0.62f, height = 0.4f }, Place.Origin);
    }
}
