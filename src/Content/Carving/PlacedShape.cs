/*
 * Works out in its constructor what Carving needs to cut faces from a shape. Corners are placed
 * first, as the winding is judged by them; each face then gets its normal and middle and adds its
 * share to the rounded normals, which are brought to unit length last. Carving afterwards asks for
 * softened normals, bends and edge distances by this topology's face numbers.
 */
namespace Korvessa.Content;

/// <summary>A shape where it belongs: wound outwards, with all directions that its corners need.</summary>
readonly ref struct PlacedShape
{
    /// <summary>Neighbours bent less than about 52° are shaded as one rounded surface.</summary>
    const float Gentle = 0.62f;

    /// <summary>
    /// Normals and middles are indexed by face, corners and rounded by the shape's corner numbers.
    /// </summary>
    public readonly Vector3[] corners, normals, middles, rounded;
    public readonly Topology topology;

    public PlacedShape(Shape shape, in Matrix4x4 place)
    {
        corners = new Vector3[shape.corners.Length];
        for (int i = 0; i < corners.Length; i++) corners[i] = Vector3.Transform(shape.corners[i], place);
        // A mirroring matrix makes the volume negative, so the faces are reversed to look outwards
        // again.
        topology = Volume(corners, shape.topology.faces) < 0 ? shape.topology.Reversed : shape.topology;
        normals = new Vector3[topology.faces.Length];
        middles = new Vector3[topology.faces.Length];
        rounded = new Vector3[corners.Length];
        for (int face = 0; face < normals.Length; face++) MeasureFace(face);
        foreach (ref var normal in rounded.AsSpan()) normal = Straight(normal);
    }

    /// <summary>Six times the volume; negative if the faces are wound inwards.</summary>
    public static float Volume(Vector3[] corners, int[][] faces)
    {
        // Adds up tetrahedra between the origin and each face's triangles. The origin may lie
        // outside a closed shape: a cube of side 2 gives 48 anywhere.
        float volume = 0;
        foreach (int[] face in faces)
            for (int i = 1; i + 1 < face.Length; i++)
                volume += Vector3.Dot(corners[face[0]], Vector3.Cross(corners[face[i]], corners[face[i + 1]]));
        return volume;
    }

    void MeasureFace(int face)
    {
        int[] around = topology.faces[face];
        Vector3 normal = default, middle = default;
        for (int i = 0; i < around.Length; i++)
        {
            // The sum points along the normal even if the face has inward corners, where a single
            // corner's product could point backwards.
            normal += Vector3.Cross(corners[around[i]], corners[around[(i + 1) % around.Length]]);
            middle += corners[around[i]];
        }
        normals[face] = normal = Straight(normal);
        middles[face] = middle / around.Length;
        for (int i = 0; i < around.Length; i++)
        {
            var corner = corners[around[i]];
            var before = corners[around[(i + around.Length - 1) % around.Length]] - corner;
            var after = corners[around[(i + 1) % around.Length]] - corner;
            float lengths = before.Length() * after.Length();
            // Weighting by angle keeps a flat face's share the same however it is divided: 90°
            // counts as much as twice 45°. Without the clamp, rounding beyond 1 would make Acos
            // return NaN.
            float angle = lengths < 1e-10f ? 1 : MathF.Acos(Math.Clamp(Vector3.Dot(before, after) / lengths, -1, 1));
            rounded[around[i]] += normal * angle;
        }
    }

    static Vector3 Straight(Vector3 way) => way.LengthSquared() > 1e-14f ? Vector3.Normalize(way) : Vector3.UnitY;

    /// <summary>A face's normal, leaning towards its gently bent neighbours at this corner: so limbs look whittled, not faceted.</summary>
    public Vector3 Softened(int face, int corner, bool plain)
    {
        // With a neighbour bent by 40° the sum leans 20°, and the blend about 11°. A cube's
        // neighbours, at 90°, are left out.
        var sum = Vector3.Zero;
        foreach (int other in topology.around[corner])
            if (Vector3.Dot(normals[other], normals[face]) > (plain ? 0.25f : Gentle)) sum += normals[other];
        sum = Vector3.Normalize(sum);
        return plain ? sum : Vector3.Normalize(normals[face] * 0.45f + sum * 0.55f);
    }

    public Bend BendAt(int face, int edge)
    {
        int other = topology.across[face][edge];
        if (other < 0) return Bend.Sharp;
        float straightness = Vector3.Dot(normals[face], normals[other]);
        // Bends under about 10° count as flat. A neighbour whose middle does not lie below this
        // face's plane bends inward or level, and gets no bevel.
        if (straightness > 0.985f || Vector3.Dot(middles[other] - middles[face], normals[face]) >= 0) return Bend.FlatOrInward;
        return straightness < Gentle ? Bend.Sharp : Bend.Gentle;
    }

    public float DistanceToEdge(int face, int edge, Vector3 point)
    {
        int[] around = topology.faces[face];
        var from = corners[around[edge]];
        var along = corners[around[(edge + 1) % around.Length]] - from;
        float length = along.Length();
        // The cross product's length is the distance times the edge's length; an edge too short to
        // divide by counts as 9 m away.
        return length < 1e-6f ? 9 : Vector3.Cross(point - from, along).Length() / length;
    }
}

enum Bend { FlatOrInward, Gentle, Sharp }
