namespace Korvessa.Content;

/// <summary>What stands in a warrior's way and what carries him.</summary>
public sealed partial class Bench
{
    /// <summary>Stops feet, views and bolts.</summary>
    public void Stop(Vector3 middle, Vector3 size) => AddBlock(middle, size, Layers.Obstacles, walkable: false);

    /// <summary>Something to stand on; its upper face is where the soles are.</summary>
    /// <param name="tilt">Degrees by which its far end (+z) is raised.</param>
    public void Floor(Vector3 middleOfTop, float width, float depth, float tilt = 0, float thickness = 0.2f)
    {
        var (sin, cos) = tilt == 0 ? (0, 1) : MathF.SinCos(float.DegreesToRadians(tilt));
        var up = new Vector3(0, cos, -sin);
        AddBlock(middleOfTop - up * thickness / 2, new(width, thickness, depth), Layers.Ground, walkable: true, tilt);
    }

    void AddBlock(Vector3 middle, Vector3 size, int layer, bool walkable, float tilt = 0)
    {
        int quarters = tilt == 0 ? place.QuarterTurns : -1;
        if (quarters is 1 or 3) size = new(size.Z, size.Y, size.X);
        site.blocks.Add(new()
        {
            centre = OnGrid(Carving.ToUnits(place.ToSite(middle))),
            half = OnGrid(Carving.ToUnits(size * place.Size / 2)),
            rotation = quarters >= 0 ? Quaternion.Identity : Turns.AboutY(place.Yaw) * Turns.AboutX(-tilt),
            layer = layer, walkable = walkable,
        });
    }

    /// <summary>Cells are whole numbers in units but not in metres: takes back what the way through metres has blurred.</summary>
    static Vector3 OnGrid(Vector3 units) =>
        new Vector3(MathF.Round(units.X * 1024), MathF.Round(units.Y * 1024), MathF.Round(units.Z * 1024)) / 1024;
}
