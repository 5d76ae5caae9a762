namespace Korvessa.Content;

/// <summary>A piece of the building kit: a recipe, in metres and axes of its own, for what one sees, bumps into and stands on.</summary>
public abstract class Piece
{
    public abstract void Build(Bench bench);
}

/// <summary>Another piece, put down elsewhere than it would begin.</summary>
public sealed class Moved(Piece piece, Place by) : Piece
{
    public override void Build(Bench bench) => bench.Put(piece, by);
}
