namespace Korvessa.Content;

/// <summary>Bakes into each corner how much of the sky it sees, so that corners and joints lie in soft shade.</summary>
/// <param name="Cell">Size of the cells that one should look through, in metres.</param>
/// <param name="Reach">How far away something may be and still take light.</param>
/// <param name="Floor">The darkest that it gets.</param>
public sealed record Occlusion(float Cell, float Reach, float Power, float Floor)
{
    public static readonly Occlusion Town = new(0.14f, 1.7f, 1.25f, 0.12f), Figure = new(0.035f, 0.34f, 1, 0.42f);

    static readonly Vector3[] directions = EvenlySpread(40);

    /// <summary>Bakes one carving among its own parts.</summary>
    /// <param name="pose">For a figure: where each bone carries its parts.</param>
    public void Bake(Carving carving, Matrix4x4[]? pose = null) => Bake(carving, Voxels.Around(carving, Cell, pose), pose);

    public void Bake(Carving carving, Voxels among, Matrix4x4[]? pose = null)
    {
        foreach (ref var corner in carving.corners.AsSpan())
        {
            var normal = pose == null ? corner.normal : Vector3.TransformNormal(corner.normal, pose[corner.bone]);
            corner.openness = Openness(Voxels.Posed(corner, pose), normal, among);
        }
    }

    float Openness(Vector3 at, Vector3 normal, Voxels among)
    {
        float taken = 0, whole = 0;
        int steps = (int)(Reach / among.cell);
        // Not from the surface itself: its own cells are filled.
        var from = at + normal * among.cell * 1.6f;
        foreach (var direction in directions)
        {
            float weight = Vector3.Dot(normal, direction);
            if (weight < 0.18f) continue;
            whole += weight;
            int met = among.StepsToFilled(from, direction, steps);
            if (met > 0) taken += weight * (1 - met / (steps + 1f));
        }
        return Math.Max(Floor, MathF.Pow(Math.Clamp(1 - taken / Math.Max(whole, 0.01f) * 1.15f, 0, 1), Power));
    }

    static Vector3[] EvenlySpread(int count)
    {
        var spread = new Vector3[count];
        for (int i = 0; i < count; i++)
        {
            float y = 1 - 2 * (i + 0.5f) / count, radius = MathF.Sqrt(1 - y * y);
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            spread[i] = new(cos * radius, y, sin * radius);
        }
        return spread;
    }
}
