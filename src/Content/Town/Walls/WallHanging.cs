/*
 * Decorates a wall with one of four arrangements: two shelves of vessels, hanging coats, a
 * tapestry or three tools. Build draws which, and the chosen method hands its shapes to the bench
 * through Trim. Picks, gaps and tilts come from bench.Chance, and nothing is kept between calls.
 */
namespace Korvessa.Content;

/// <summary>What people keep on the inside of a wall. It hangs at its place, breast-high and flat, and looks towards -z.</summary>
public sealed class WallHanging : Piece
{
    static readonly Color[] cloths = [Color.Hex("7E3B2C"), Color.Hex("4D6158"), Color.Hex("8A7340"), Color.Hex("51566E")];

    public override void Build(Bench bench)
    {
        switch (bench.Chance.Range(0, 4))
        {
            case 0: Shelf(bench); break;
            case 1: Coats(bench); break;
            case 2: Tapestry(bench); break;
            default: Tools(bench); break;
        }
    }

    static void Shelf(Bench bench)
    {
        foreach (float height in new[] { 1.3f, 1.75f })
        {
            bench.Trim(Shape.Box(0.84f, 0.04f, 0.18f), new Vector3(0, height, -0.09f), new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX));
            // Gaps of 0.13 to 0.24 give a board three to six vessels. The smallest gap exceeds
            // their greatest width, 2 * 0.06, and the last stands before 0.36, so it ends within
            // the board's half, 0.42.
            for (float x = -0.34f; x < 0.36f; x += bench.Chance.Range(0.13f, 0.24f))
                bench.Trim(Shape.Turned(6, new(0, 0.045f), new(0.07f, 0.06f), new(0.15f, 0.03f), new(0.19f, 0.035f)), new Vector3(x, height + 0.02f, -0.09f),
                    new(bench.Chance.Happens(0.5f) ? Palette.Brick : bench.Chance.Pick(cloths), Finish.Varnish, 0.01f, 0.1f));
        }
    }

    static void Coats(Bench bench)
    {
        bench.Trim(Shape.Box(0.8f, 0.08f, 0.04f), new Vector3(0, 1.8f, -0.02f), new(Palette.Planks[1], Finish.WoodAlongX));
        foreach (float x in new[] { -0.22f, 0.18f })
            bench.Trim(Shape.Loft(6, 0.3f, [new(0, 0.17f, 0.06f), new(0.5f, 0.13f, 0.06f), new(0.78f, 0.04f, 0.03f)]).Worn(bench.Chance, 0.015f),
                new Vector3(x, 1, -0.08f), new(bench.Chance.Pick(cloths).Toned(0.9f), Finish.Plaster, 0.03f));
    }

    static void Tapestry(Bench bench)
    {
        var cloth = bench.Chance.Pick(cloths);
        bench.Trim(Shape.Box(0.86f, 0.05f, 0.05f), new Vector3(0, 2.05f, -0.03f), new(Palette.Ladder, Finish.WoodAlongX));
        bench.Trim(Shape.Box(0.74f, 1.1f, 0.03f), new Vector3(0, 1.48f, -0.04f), new(cloth, Finish.Plaster, 0.04f));
        // Turned about its own middle first, then moved; the other way round it would swing about
        // the piece's origin.
        bench.Trim(Shape.Box(0.3f, 0.3f, 0.02f), TurnZ(45) * At(0, 1.5f, -0.06f), new(Palette.Brass, Finish.Plaster, 0.03f));
        foreach (float height in new[] { 1.05f, 1.93f })
            bench.Trim(Shape.Box(0.74f, 0.06f, 0.02f), new Vector3(0, height, -0.06f), new(Palette.Plaster, Finish.Plaster, 0.01f));
    }

    static void Tools(Bench bench)
    {
        for (int i = 0; i < 3; i++)
        {
            var at = TurnZ(bench.Chance.Either(7)) * At(-0.28f + i * 0.28f, 1.5f, -0.05f);
            bench.Trim(Shape.Box(0.04f, 0.72f, 0.04f), at, new(Palette.Ladder, Finish.WoodUp, 0.01f));
            // Placed in the handle's own frame, 0.34 up from its middle, and only then tilted and
            // moved with it, so head and handle stay joined.
            bench.Trim(Shape.Box(i == 1 ? 0.3f : 0.16f, i == 1 ? 0.07f : 0.2f, 0.05f), At(0, 0.34f, 0) * at, Bench.Iron());
        }
    }
}
