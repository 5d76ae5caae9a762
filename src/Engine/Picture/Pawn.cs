/*
 * Builds simple figures by turning an outline of widths and heights around the vertical axis in
 * twelve flat sides. The Carve methods choose the outline and the bone, Turn makes a face for each
 * stretch and side through AddFace, and At places the points. One mesh serves as near, far and
 * shadow.
 */
namespace Korvessa.Engine;

/// <summary>Plain turned pieces of wood for what can't be loaded: a pawn for a figure, a ball for a head, a stick for what hands hold.</summary>
static class Pawn
{
    const int Sides = 12;

    /// <summary>Width and height, from the foot to the tip. The first two stretches are its base, which shows the side.</summary>
    static readonly Vector2[] body =
        [new(0.85f, 0), new(0.85f, 0.12f), new(0.74f, 0.25f), new(0.4f, 0.6f), new(0.3f, 1.9f), new(0.65f, 2.2f), new(0.65f, 2.75f), new(0, 3.2f)];

    static readonly Vector2[] head = [new(0, 0), new(0.2f, 0.08f), new(0.25f, 0.33f), new(0.18f, 0.58f), new(0, 0.66f)];
    static readonly Vector2[] stick = [new(0, -0.3f), new(0.07f, -0.26f), new(0.07f, 1), new(0, 1.04f)];

    internal static Figure Carve()
    {
        var pawn = Turn(Bone.Body, body, painted: 2);
        // Shot.DarkenGround sizes the shade under the pawn by baseRadius times scale, here 0.85.
        pawn.skeleton = new() { build = new() { scale = 1, baseRadius = body[0].X } };
        return pawn;
    }

    internal static Figure CarveHead() => Turn(Bone.Head, head);

    internal static Figure CarveStick(Bone hand) => Turn(hand, stick);

    /// <summary>
    /// The outline must run from foot to tip, since AddFace tells outside from inside by that
    /// order, and neighbouring points must differ or the normal would have no length.
    /// </summary>
    static Figure Turn(Bone bone, Vector2[] outline, int painted = 0)
    {
        var corners = new List<MeshCorner>();
        var triangles = new List<ushort>();
        for (int ring = 1; ring < outline.Length; ring++)
            for (int side = 0; side < Sides; side++)
            {
                // Must run before AddFace, while corners.Count is still the number of the face's
                // first corner.
                foreach (int corner in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) triangles.Add((ushort)(corners.Count + corner));
                var (finish, paint) = ring <= painted ? (Finish.TeamColour, Color.White) : (Finish.Varnish, Color.Hex("866A4B"));
                AddFace(corners, outline[ring - 1], outline[ring], side, bone, finish, MeshCorner.Paint(paint, 1));
            }
        var mesh = new Mesh { corners = [.. corners], triangles = [.. triangles] };
        mesh.Measure();
        return new() { near = mesh, far = mesh, shadow = mesh };
    }

    static void AddFace(List<MeshCorner> corners, Vector2 low, Vector2 high, int side, Bone bone, Finish finish, uint paint)
    {
        // The stretch turned by a quarter, so that it points outwards: from (0.85, 0.12) to (0.74,
        // 0.25) gives (0.13, 0.11) before normalizing, outwards and up.
        var slope = Vector2.Normalize(new(high.Y - low.Y, low.X - high.X));
        var normal = At(slope, side + 0.5f);
        // Where a width is 0, two of the four corners coincide and one of the triangles has no
        // area.
        foreach (var position in (ReadOnlySpan<Vector3>)[At(low, side), At(low, side + 1), At(high, side + 1), At(high, side)])
            corners.Add(new()
            {
                position = position, Normal = normal, Rounded = MeshCorner.Octahedral(normal), Bone = (int)bone, Finish = finish, Edges = new(9),
                paint = paint,
            });
    }

    static Vector3 At(Vector2 point, float side)
    {
        var (sin, cos) = MathF.SinCos(side / Sides * MathF.Tau);
        return new(point.X * sin, point.Y, point.X * cos);
    }
}
