namespace Korvessa.Content;

/// <summary>Four tiled slopes that meet in one point, above the middle of a square.</summary>
public sealed class TentRoof : Piece
{
    /// <summary>From the middle to the eaves, and from there up to the point.</summary>
    public float run, rise;

    public override void Build(Bench bench)
    {
        for (int side = 0; side < 4; side++)
        {
            var (x, z) = side switch { 0 => (-run, -run), 1 => (-run, run), 2 => (run, run), _ => (run, -run) };
            bench.Put(new RoofSlope { length = 2 * run, run = run, rise = rise, hip = run - 0.02f, roofing = Roofing.Tiles }, x, z, side * 90);
            bench.Put(new RidgeTiles(new(x, 0.05f, z), new(0, rise + 0.05f, 0), Roofing.Tiles), Place.Origin);
        }
    }
}
