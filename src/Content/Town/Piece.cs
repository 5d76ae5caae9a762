namespace Korvessa.Content;

/// <summary>A piece of the building kit: a recipe, in metres and axes of its own, for what one sees, bumps into and stands on.</summary>
/// <example>
/// A bench by the wall. Who wants one puts it down: <c>site.Put(new Settle { length = 2 }, x, z, yaw)</c>.
/// <code>
/// public sealed class Settle : Piece
/// {
///     public float length = 1.2f; // what others may choose
///
///     public override void Build(Bench bench)
///     {
///         bench.Beam(new(0, 0.42f, 0), new(length, 0.42f, 0), 0.34f, 0.06f, bench.Chance.Pick(Palette.Planks));
///         foreach (float x in new[] { 0.1f, length - 0.1f })
///             bench.Stone(new(x, 0.2f, 0), new(0.12f, 0.4f, 0.3f), bench.Chance.Pick(Palette.Stones));
///         bench.Stop(new(length / 2, 0.22f, 0), new(length, 0.45f, 0.34f)); // nobody walks through
///     }
/// }
/// </code>
/// </example>
public abstract class Piece
{
    public abstract void Build(Bench bench);
}

/// <summary>Another piece, put down elsewhere than it would begin.</summary>
public sealed class Moved(Piece piece, Place by) : Piece
{
    public override void Build(Bench bench) => bench.Put(piece, by);
}
