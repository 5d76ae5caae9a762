namespace Korvessa.Content;

/// <summary>A corner while it is carved: in metres, its directions still whole.</summary>
public struct CarvedCorner
{
    public Vector3 position, normal, rounded;
    public Color paint;
    public Finish finish;
    public Vector4 edges;
    public int bone;
    /// <summary>Baked: how much of the sky it sees, and the light of lamps that never move.</summary>
    public float openness, warmLight, coldLight;
}

/// <summary>
/// Collects carved parts and makes meshes of them. Lengths are metres; the game's units come into being once, when
/// the meshes are made. Numerics' own matrices are used, so the last one named acts last.
/// </summary>
public sealed partial class Carving(ulong seed)
{
    /// <summary>Written for an edge that shows no bevel.</summary>
    const float NoEdge = 9;

    public readonly List<CarvedCorner> corners = [];
    public readonly List<int> triangles = [];
    /// <summary>Carved with x to the left of where z looks, and mirrored when the meshes are made.</summary>
    public bool rightHanded;
    /// <summary>A faint chisel line runs along gently bent edges too: good on figures, restless on a town.</summary>
    public bool chiselLines;
    /// <summary>Without edges and with shared corners, for what is seen from afar or only throws a shadow.</summary>
    public bool plain;

    /// <summary>Draws tones and wear. A builder exchanges it, so that one piece more leaves the others as they were.</summary>
    public ChanceSource chance = new(seed);

    void Triangle(int a, int b, int c)
    {
        triangles.Add(a);
        triangles.Add(b);
        triangles.Add(c);
    }

    int Corner(in CarvedCorner corner)
    {
        corners.Add(corner with { openness = 1 });
        return corners.Count - 1;
    }
}
