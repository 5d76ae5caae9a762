/*
 * Carves closed shapes into the corner and triangle lists from which meshes are made. Add places
 * the shape, draws its tones and hands each visible face to AddFace, which writes the corners and
 * then joins them. Many-sided faces become a fan around an extra middle corner if that middle sees
 * the whole rim; plain faces and the rest go through Triangulate. Tones come from the shared
 * chance, so the order of parts and faces decides the colours.
 */
namespace Korvessa.Content;

public sealed partial class Carving
{
    /// <summary>Adds a closed part. Its tone differs a little from its neighbours', and so does each of its faces.</summary>
    public void Add(Shape shape, Matrix4x4 place, Paint paint, int bone = 0)
    {
        var solid = new PlacedShape(shape, place);
        // Shared looks no further back than this, so corners merge within one part and not across
        // parts.
        int first = corners.Count;
        float tone = 1 + chance.Either(paint.Variation);
        for (int face = 0; face < solid.topology.faces.Length; face++)
        {
            // Bit n hides face n, so 5 leaves out faces 0 and 2; faces from 32 on are carved
            // whatever the bits say.
            if (face < 32 && (shape.hiddenFaces >> face & 1) != 0) continue;
            // The reversed faces keep their numbers, so tints fit either way.
            var color = shape.tints?.GetValueOrDefault(face, paint.Color) ?? paint.Color;
            // A variation of 0.05 puts the part within 0.95 to 1.05 and the face within 0.96 to
            // 1.04 of that. Hidden and plain faces draw nothing, which shifts what later parts
            // get.
            float faceTone = plain ? tone : tone * (1 + chance.Either(paint.Variation * 0.8f));
            AddFace(solid, face, paint with { Color = color.Toned(faceTone) }, bone, first);
        }
    }

    public void Add(Shape shape, Vector3 at, Paint paint, int bone = 0) =>
        Add(shape, At(at), paint, bone);

    void AddFace(in PlacedShape solid, int face, Paint paint, int bone, int firstOfShape)
    {
        int[] around = solid.topology.faces[face];
        // A corner holds four edge distances. Beyond four sides one must do for the whole rim: 0
        // at the rim, and the inner radius, counted in bevels, at the middle.
        bool manySided = around.Length > 4;
        float inner = manySided && !plain ? InnerRadius(solid, face) : 0;
        Span<int> ids = stackalloc int[around.Length];
        for (int i = 0; i < around.Length; i++)
            ids[i] = Shared(new()
            {
                position = solid.corners[around[i]],
                normal = manySided ? solid.normals[face] : solid.Softened(face, around[i], plain),
                rounded = solid.rounded[around[i]],
                paint = paint.Color, finish = paint.Finish, bone = bone,
                edges = plain ? new(NoEdge) : manySided ? new(inner > 0 ? 0 : NoEdge, NoEdge, NoEdge, NoEdge) : Edges(solid, face, i, paint.Bevel),
            }, firstOfShape);
        if (inner <= 0)
        {
            Triangulate(solid.corners, around, solid.normals[face], ids);
            return;
        }
        int middle = Corner(new()
        {
            position = solid.middles[face], normal = solid.normals[face], rounded = solid.normals[face],
            paint = paint.Color, finish = paint.Finish, bone = bone,
            edges = new(inner / Bevel(paint.Bevel), NoEdge, NoEdge, NoEdge),
        });
        for (int i = 0; i < ids.Length; i++) Triangle(middle, ids[i], ids[(i + 1) % ids.Length]);
    }

    static float Bevel(float width) => Math.Max(width, 0.004f);

    /// <summary>
    /// Takes at most four sides, as a fifth would overrun the vector. On a sharp-edged square of 1
    /// m with a bevel of 0.02, corner 0 gets 0 for edges 0 and 3, which it touches, and 50 for the
    /// others.
    /// </summary>
    Vector4 Edges(in PlacedShape solid, int face, int corner, float bevel)
    {
        var edges = new Vector4(NoEdge);
        int sides = solid.topology.faces[face].Length;
        for (int edge = 0; edge < sides; edge++)
        {
            var bend = solid.BendAt(face, edge);
            if (bend == Bend.FlatOrInward || bend == Bend.Gentle && !chiselLines) continue;
            bool touches = edge == corner || (edge + 1) % sides == corner;
            float distance = touches ? 0 : solid.DistanceToEdge(face, edge, solid.corners[solid.topology.faces[face][corner]]);
            edges[edge] = distance / Bevel(bevel) + (bend == Bend.Gentle ? 0.62f : 0);
        }
        return edges;
    }

    /// <summary>Distance from the middle to the nearest edge, or 0 if the middle does not see all of them.</summary>
    static float InnerRadius(in PlacedShape solid, int face)
    {
        int[] around = solid.topology.faces[face];
        float radius = float.MaxValue;
        for (int i = 0; i < around.Length; i++)
        {
            var from = solid.corners[around[i]] - solid.middles[face];
            var to = solid.corners[around[(i + 1) % around.Length]] - solid.middles[face];
            // Spokes that turn backwards, or not at all, would fold the fan; 0 sends the face to
            // Triangulate.
            if (Vector3.Dot(Vector3.Cross(from, to), solid.normals[face]) <= 0) return 0;
            radius = Math.Min(radius, solid.DistanceToEdge(face, i, solid.middles[face]));
        }
        return radius;
    }

    /// <summary>
    /// Plain corners merge if their normals differ by less than about 14°, and the earlier normal
    /// stays. Finish and bone need no comparing: they are the same throughout one Add.
    /// </summary>
    int Shared(in CarvedCorner corner, int firstOfShape)
    {
        if (!plain) return Corner(corner);
        for (int i = corners.Count - 1; i >= firstOfShape; i--)
        {
            ref var other = ref corners.AsSpan()[i];
            if (other.position == corner.position && other.paint == corner.paint
                && Vector3.Dot(other.normal, corner.normal) > 0.97f) return i;
        }
        return Corner(corner);
    }

    /// <summary>Cuts off ears, so faces with inward corners work too.</summary>
    void Triangulate(Vector3[] places, int[] around, Vector3 normal, ReadOnlySpan<int> ids)
    {
        var left = new List<int>(Enumerable.Range(0, around.Length));
        // Each cut starts the search anew, since it may have made an ear of a neighbour. A full
        // round without an ear ends it.
        for (int i = 0; left.Count > 3 && i < left.Count; i++)
        {
            int before = left[(i + left.Count - 1) % left.Count], tip = left[i], after = left[(i + 1) % left.Count];
            Vector3 a = places[around[before]], b = places[around[tip]], c = places[around[after]];
            if (Vector3.Dot(Vector3.Cross(b - a, c - b), normal) <= 1e-9f) continue;
            if (left.Any(other => other != before && other != tip && other != after
                && Inside(places[around[other]], a, b, c, normal))) continue;
            Triangle(ids[before], ids[tip], ids[after]);
            left.RemoveAt(i);
            i = -1;
        }
        // Fans out what is left, so n corners give n - 2 triangles even if no ear was found. A
        // square becomes 3, 0, 1 and then 1, 2, 3.
        for (int i = 1; i + 1 < left.Count; i++) Triangle(ids[left[0]], ids[left[i]], ids[left[i + 1]]);
    }

    static bool Inside(Vector3 point, Vector3 a, Vector3 b, Vector3 c, Vector3 normal) =>
        Vector3.Dot(Vector3.Cross(b - a, point - a), normal) >= 0
        && Vector3.Dot(Vector3.Cross(c - b, point - b), normal) >= 0
        && Vector3.Dot(Vector3.Cross(a - c, point - c), normal) >= 0;
}
