/*
 * Builds a barrel upright from its foot, then uses one matrix, at, to place staves, hoops and lid
 * alike. A fallen barrel differs only in that matrix and in the box that stops walkers. Size must
 * be set before Build and scales both.
 */
namespace Korvessa.Content;

/// <summary>Staves of different wood, two hoops, a lid.</summary>
public sealed class Barrel : Piece
{
    const float Height = 0.95f;

    public float size = 1;
    /// <summary>Lies on its side, along x.</summary>
    public bool fallen;

    public override void Build(Bench bench)
    {
        var at = Grown(size);
        // Read from left to right: the middle moves to the origin while still unscaled, then the
        // barrel grows, tips over and rises by about its scaled radius to lie on the ground.
        if (fallen)
            at = At(0, -Height / 2, 0) * at * TurnZ(90)
                * At(0, 0.34f * size, 0);
        var staves = Shape.Turned(12, new(0, 0.27f), new(0.25f, 0.335f), new(0.5f, 0.355f), new(0.72f, 0.335f), new(Height, 0.27f));
        var woods = Enumerable.Range(0, 12).Select(_ => bench.Chance.Pick(Palette.Planks).Toned(bench.Chance.Range(0.85f, 1.1f))).ToArray();
        // Five rings make four bands of 12 faces, so face % 12 gives one stave the same wood from
        // foot to top.
        for (int face = 0; face < 48; face++) staves.Tint(face, woods[face % 12]);
        bench.Add(staves, at, new(Palette.Planks[1], Finish.WoodUp));
        Hoop(bench, at, 0.16f, 0.325f);
        Hoop(bench, at, 0.74f, 0.34f);
        bench.Trim(Shape.Turned(12, new(Height - 0.02f, 0.23f), new(Height + 0.005f, 0.23f)), at, new(Palette.Timber[1], Finish.WoodAlongX, 0.01f));
        var box = fallen ? new Vector3(Height, 0.68f, 0.68f) : new(0.68f, Height, 0.68f);
        bench.Stop(new(0, box.Y * size / 2, 0), box * size);
    }

    static void Hoop(Bench bench, Matrix4x4 at, float height, float radius) =>
        bench.Trim(Shape.Turned(12, new(height - 0.04f, radius), new(height + 0.04f, radius + 0.008f)), at, Bench.Iron());
}
