/*
 * Builds a cart from a sloping bed of boards, two long shafts, a wheel on either side and a row of
 * sacks. Woods and sack positions are drawn from bench.Chance as the parts are made, so changing
 * the order of calls changes how a cart looks.
 */
namespace Korvessa.Content;

/// <summary>A handcart with sacks, its shafts towards x.</summary>
public sealed class Cart : Piece
{
    public override void Build(Bench bench)
    {
        for (int i = 0; i < 5; i++)
            bench.Beam(new(-1, 0.62f, i * 0.21f - 0.42f), new(1, 0.72f, i * 0.21f - 0.42f), 0.2f, 0.07f, bench.Chance.Pick(Palette.Planks));
        foreach (int side in Sides)
        {
            bench.Beam(new(-1, 0.72f, side * 0.5f), new(2, 0.9f, side * 0.5f), 0.1f, 0.1f, bench.Chance.Pick(Palette.Timber));
            Wheel(bench, new(-0.2f, 0.5f, side * 0.65f));
        }
        for (int i = 0; i < 5; i++)
            bench.Add(Shape.Ball(8, 4, new(0.26f, 0.2f, 0.3f)),
                TurnY(i * 57) * At(-0.7f + i * 0.36f, 0.88f + i % 2 * 0.08f, bench.Chance.Either(0.18f)),
                new(Color.Hex(i % 2 == 0 ? "9C8A68" : "7E6D52"), Finish.Plaster));
        // The box ends at x 1.05, so the shafts, which reach to 2, stick out of it.
        bench.Stop(new(0, 0.55f, 0), new(2.1f, 1.1f, 1.4f));
    }

    /// <summary>
    /// The rim is ten straight blocks. At radius 0.46 they stand about 0.29 apart and are 0.32
    /// long, so they overlap and close the ring. Even blocks also get a spoke.
    /// </summary>
    static void Wheel(Bench bench, Vector3 hub)
    {
        const int parts = 10;
        for (int i = 0; i < parts; i++)
        {
            float angle = i * MathF.Tau / parts;
            var outwards = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            bench.Add(Shape.Box(0.1f, 0.32f, 0.1f), Matrix4x4.CreateRotationZ(angle) * At(hub + outwards * 0.46f),
                new(bench.Chance.Pick(Palette.Timber), Finish.WoodUp));
            if (i % 2 == 0) bench.Beam(hub, hub + outwards * 0.44f, 0.05f, 0.05f, bench.Chance.Pick(Palette.Planks));
        }
        bench.Trim(Shape.Turned(8, new(-0.1f, 0.1f), new(0.1f, 0.1f)), TurnX(90) * At(hub), Bench.Iron());
    }
}
