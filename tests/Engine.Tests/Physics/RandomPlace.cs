namespace Korvessa.Tests;

/// <summary>Blocks, points and directions drawn from a seed.</summary>
public class RandomPlace(ulong seed)
{
    readonly ChanceSource chance = new(seed);

    public Vector3 Point() => new(chance.Range(-30f, 30f), chance.Range(0f, 14f), chance.Range(-30f, 30f));

    public Vector3 Direction() => Exact.Unit(Point() - Point());

    public float Number(float from, float to) => chance.Range(from, to);

    /// <summary>Every third block is turned in some way, the others lie along the axes.</summary>
    public Block[] Blocks(int count)
    {
        var blocks = new Block[count];
        for (int i = 0; i < count; i++)
            blocks[i] = new Block
            {
                centre = Point(),
                half = new(chance.Range(0.1f, 2f), chance.Range(0.1f, 3f), chance.Range(0.1f, 2f)),
                rotation = i % 3 == 0 ? Turns.About(Direction(), chance.Range(0, 360)) : Turns.AboutY(90 * (i % 4)),
                layer = i % 2,
            };
        return blocks;
    }

    /// <summary>Worked out apart from the engine, in double precision: how far a point lies outside a block.</summary>
    public static double Gap(Block block, Vector3 point)
    {
        var own = Vector3.Transform(point - block.centre, Quaternion.Conjugate(block.rotation));
        double x = Math.Max(Math.Abs((double)own.X) - block.half.X, 0);
        double y = Math.Max(Math.Abs((double)own.Y) - block.half.Y, 0);
        double z = Math.Max(Math.Abs((double)own.Z) - block.half.Z, 0);
        return Math.Sqrt(x * x + y * y + z * z);
    }
}
