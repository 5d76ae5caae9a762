namespace Korvessa.Content;

/// <summary>
/// What the open ground of a map looks like at each point, in metres. Where one kind of ground meets another the
/// border runs as feet and weather made it, not as the squares were drawn.
/// </summary>
public sealed class MapGround(MapPlan plan)
{
    public const float Cell = Measures.Cell, Half = MapPlan.Size * Cell / 2;

    readonly Soil ground = Soil.Of(plan.ground), path = Soil.Of(plan.path);

    public static float X(float column) => column * Cell - Half;

    public static float Z(float row) => Half - row * Cell;

    public static (int column, int row) CellAt(float x, float z) =>
        (Math.Clamp((int)MathF.Floor((x + Half) / Cell), 0, MapPlan.Size - 1), Math.Clamp((int)MathF.Floor((Half - z) / Cell), 0, MapPlan.Size - 1));

    public Soil SoilOf(MapCell cell) => cell.Ground switch { '_' => Soil.Flagstones, ',' => path, '"' => Soil.Lawn, _ => ground };

    public Soil SoilAt(float x, float z)
    {
        var (column, row) = CellAt(x, z);
        var here = plan.Bottom[column, row];
        if (here.Ground == '_') return Soil.Flagstones;
        float strayX = x + 0.9f * (Noise.At(x * 1.1f, z * 1.1f) - 0.5f), strayZ = z + 0.9f * (Noise.At(x * 1.1f + 31, z * 1.1f) - 0.5f);
        var (otherColumn, otherRow) = CellAt(strayX, strayZ);
        var other = plan.Bottom[otherColumn, otherRow];
        return other.IsFloor && other.Ground is not ('_' or '=') && other.Height == here.Height ? SoilOf(other) : SoilOf(here);
    }

    /// <summary>How bare the ground is, from 0 to 1: there paving is lost and no grass grows.</summary>
    public static float Wear(float x, float z) => 1 - Noise.At(x * 0.55f + 40, z * 0.55f);
}
