namespace Korvessa.Content;

public sealed partial class Shape
{
    /// <summary>Follows a path, as horns, ropes, chains and tentacles do.</summary>
    /// <param name="thickness">Its radius, for shares from 0 to 1 of the path's points.</param>
    public static Shape Tube(int sides, ReadOnlySpan<Vector3> path, Func<float, float> thickness)
    {
        var rings = new Ring[path.Length];
        for (int i = 0; i < rings.Length; i++) rings[i] = new(i, 1);
        var tube = Turned(sides, rings);
        var side = Vector3.Normalize(Vector3.Cross(path[1] - path[0], new(0.31f, 0.17f, 0.93f)));
        for (int i = 0; i < path.Length; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            side = Vector3.Normalize(side - along * Vector3.Dot(side, along));
            var up = Vector3.Cross(along, side);
            float radius = thickness(i / (path.Length - 1f));
            for (int corner = 0; corner < sides; corner++)
            {
                var (sin, cos) = MathF.SinCos(corner * MathF.Tau / sides);
                tube.corners[i * sides + corner] = path[i] + (cos * side + sin * up) * radius;
            }
        }
        return tube;
    }

    /// <summary>A tube along a curve.</summary>
    public static Shape Tube(int sides, int steps, Func<float, Vector3> curve, Func<float, float> thickness)
    {
        var path = new Vector3[steps + 1];
        for (int i = 0; i <= steps; i++) path[i] = curve(i / (float)steps);
        return Tube(sides, path, thickness);
    }
}
