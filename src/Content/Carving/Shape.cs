namespace Korvessa.Content;

/// <summary>A closed solid with flat faces, in metres. Which way its faces are wound does not matter.</summary>
public sealed partial class Shape(Vector3[] corners, Topology topology)
{
    public readonly Vector3[] corners = corners;
    public readonly Topology topology = topology;
    /// <summary>Faces with a paint of their own.</summary>
    public Dictionary<int, Color>? tints;

    public Shape(Vector3[] corners, int[][] faces) : this(corners, new Topology(corners.Length, faces)) { }

    /// <summary>One bit for each face that nobody can see, and that is left out.</summary>
    public uint hiddenFaces;

    public Shape Tint(int face, Color paint)
    {
        (tints ??= [])[face] = paint;
        return this;
    }

    /// <summary>Moves every corner a little, as a knife does.</summary>
    public Shape Worn(ChanceSource chance, float by)
    {
        foreach (ref var corner in corners.AsSpan())
            corner += new Vector3(chance.Either(by), chance.Either(by), chance.Either(by));
        return this;
    }

    public Shape Bent(Func<Vector3, Vector3> bend)
    {
        foreach (ref var corner in corners.AsSpan()) corner = bend(corner);
        return this;
    }

    public Shape Placed(Matrix4x4 place) => Bent(corner => Vector3.Transform(corner, place));
}
