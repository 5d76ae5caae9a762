/*
 * Builds a box slightly smaller than its size, then lays battens along its twelve edges and a
 * slanting brace on its four upright sides. The measures derive from size, so a crate keeps its
 * proportions when it grows.
 */
namespace Korvessa.Content;

/// <summary>A box in a frame of battens, with a brace on each side.</summary>
public sealed class Crate : Piece
{
    public float size = 0.9f;

    public override void Build(Bench bench)
    {
        float batten = 0.145f * size, rim = size / 2 - batten * 0.2f, middle = size / 2;
        var planks = new Paint(bench.Chance.Pick(Palette.Planks).Toned(0.75f), Finish.WoodAlongX);
        bench.Add(Shape.Box(new Vector3(size * 0.92f)), new Vector3(0, middle, 0), planks);
        // The four pairs of signs pick the four parallel edges in a direction, and the three calls
        // take the three directions: twelve edges, none twice.
        foreach (int a in Sides)
            foreach (int b in Sides)
            {
                Batten(bench, new(size, batten, batten), new(0, middle + a * rim, b * rim), Finish.WoodAlongX);
                Batten(bench, new(batten, size, batten), new(a * rim, middle, b * rim), Finish.WoodUp);
                Batten(bench, new(batten, batten, size), new(a * rim, middle + b * rim, 0), Finish.WoodAlongZ);
            }
        for (int side = 0; side < 4; side++)
        {
            // The order matters: the brace slants in its own plane, moves out to the rim, turns to
            // its side and only then rises to the middle. Lifting it earlier would change nothing,
            // but turning before moving out would stack the four on one side.
            var at = Matrix4x4.CreateRotationZ(0.78f) * At(0, 0, rim)
                * Matrix4x4.CreateRotationY(side * MathF.PI / 2) * At(0, middle, 0);
            bench.Trim(Shape.Box(size * 1.15f, batten * 0.9f, batten * 0.6f), at, new(bench.Chance.Pick(Palette.Planks), Finish.WoodAlongX, 0.018f));
        }
        bench.Stop(new(0, middle, 0), new(size));
    }

    static void Batten(Bench bench, Vector3 size, Vector3 at, Finish grain) =>
        bench.Trim(Shape.Box(size), at, new(bench.Chance.Pick(Palette.Planks), grain, 0.018f));
}
