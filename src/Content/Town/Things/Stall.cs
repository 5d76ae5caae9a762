namespace Korvessa.Content;

/// <summary>A market stall under a striped awning; one buys from its -z side.</summary>
public sealed class Stall : Piece
{
    static readonly Color[] goods = [Color.Hex("8E4430"), Color.Hex("7A7E48"), Palette.Brass];

    public override void Build(Bench bench)
    {
        foreach (int x in Sides)
            foreach (int z in Sides)
                bench.Beam(new(x * 1.25f, 0, z * 0.85f), new(x * 1.25f, z > 0 ? 2.35f : 1.95f, z * 0.85f), 0.11f, 0.11f, bench.Chance.Pick(Palette.Timber));
        for (int i = 0; i < 4; i++)
            bench.Beam(new(-1.35f, 0.86f, 0.1f - i * 0.24f), new(1.35f, 0.86f, 0.1f - i * 0.24f), 0.23f, 0.06f, bench.Chance.Pick(Palette.Planks));
        bench.Beam(new(-1.25f, 0.45f, -0.8f), new(1.25f, 0.45f, -0.8f), 0.05f, 0.55f, bench.Chance.Pick(Palette.Planks).Toned(0.8f));
        Awning(bench);
        for (int i = 0; i < 3; i++) Tray(bench, new(-0.85f + i * 0.85f, 0.95f, -0.3f), goods[i]);
        bench.Stop(new(0, 0.5f, -0.25f), new(2.7f, 1, 1.2f));
    }

    static void Awning(Bench bench)
    {
        const int stripes = 12, along = 4;
        var cloth = Shape.Sheet(stripes, along, 0.04f, (u, v) =>
        {
            float sag = 0.16f * MathF.Sin(v * MathF.PI) * (0.5f + 0.5f * MathF.Cos(u * MathF.Tau));
            return new((u - 0.5f) * 2.9f, 2.42f - 0.5f * v - sag - (v > 0.95f ? 0.16f : 0), (0.5f - v) * 2.25f);
        });
        for (int face = 0; face < 2 * stripes * along; face++)
            cloth.Tint(face, face / (2 * along) % 2 == 0 ? Palette.Plaster.Toned(0.92f) : Color.Hex("56695F"));
        bench.Add(cloth, Vector3.Zero, new(Color.Hex("56695F"), Finish.Plaster, 0.025f));
    }

    static void Tray(Bench bench, Vector3 at, Color fruit)
    {
        bench.Trim(Shape.Box(0.72f, 0.14f, 0.62f), at, new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX));
        for (int i = 0; i < 9; i++)
            bench.Trim(Shape.Ball(5, 2, new(0.095f, 0.085f, 0.095f)),
                at + new Vector3((i % 3 - 1) * 0.21f, 0.11f + bench.Chance.Range(0, 0.05f), (i / 3 - 1) * 0.2f), new(fruit, Variation: 0.12f));
    }
}
