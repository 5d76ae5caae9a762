namespace Korvessa.Engine;

/// <summary>A plain turned pawn, which stands on the table for a figure that can't be loaded.</summary>
static class Pawn
{
    const int Sides = 12;

    /// <summary>Width and height, from the foot to the tip.</summary>
    static readonly Vector2[] outline =
        [new(0.85f, 0), new(0.85f, 0.25f), new(0.4f, 0.6f), new(0.3f, 1.9f), new(0.65f, 2.2f), new(0.65f, 2.75f), new(0, 3.2f)];

    internal static Figure Carve()
    {
        var corners = new List<MeshCorner>();
        var triangles = new List<ushort>();
        for (int ring = 1; ring < outline.Length; ring++)
            for (int side = 0; side < Sides; side++)
            {
                foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) triangles.Add((ushort)(corners.Count + corner));
                AddFace(corners, outline[ring - 1], outline[ring], side);
            }
        var mesh = new Mesh { corners = [.. corners], triangles = [.. triangles] };
        mesh.Measure();
        var build = new Build { scale = 1, baseRadius = outline[0].X };
        return new() { near = mesh, far = mesh, shadow = mesh, skeleton = new() { build = build } };
    }

    static void AddFace(List<MeshCorner> corners, Vector2 low, Vector2 high, int side)
    {
        var slope = Vector2.Normalize(new(high.Y - low.Y, low.X - high.X));
        var normal = At(slope, side + 0.5f);
        foreach (var position in (ReadOnlySpan<Vector3>)[At(low, side), At(low, side + 1), At(high, side + 1), At(high, side)])
            corners.Add(new()
            {
                position = position, normal = normal, rounded = MeshCorner.Octahedral(normal),
                part = new((int)Bone.Body, (int)Finish.Paint), edges = new(9), paint = MeshCorner.Paint(new Color(0.5f, 0.5f, 0.5f), 1),
            });
    }

    static Vector3 At(Vector2 point, float side)
    {
        var (sin, cos) = MathF.SinCos(side / Sides * MathF.Tau);
        return new(point.X * sin, point.Y, point.X * cos);
    }
}
