namespace Korvessa.Engine;

/// <summary>What a part is made of: how it shines and which way its grain runs.</summary>
public enum Finish
{
    Paint, WoodUp, WoodAlongX, WoodAlongZ, Stone, Steel, Quellite, Fire, Water, Varnish, Plaster,
    /// <summary>On figures: the paint is a shade, multiplied by the colour that the figure's view names.</summary>
    TeamColour, FirstColour, SecondColour, ThirdColour, SkinColour,
}

/// <summary>Triangles to draw, clockwise as seen from outside, in the game's units and left-handed axes.</summary>
public sealed class Mesh : Asset, IBinaryAsset<Mesh>
{
    /// <summary>Indices have 16 bits; a larger mesh is split.</summary>
    public const int MaxCorners = 65_000;

    public MeshCorner[] corners = [];
    public ushort[] triangles = [];
    public Vector3 low, high;

    public static Mesh Read(BinaryReader reader) => Whole(MeshCorners.Read(reader), MeshTriangles.Read(reader));

    /// <summary>Reads what <see cref="WriteShape"/> wrote.</summary>
    public static Mesh ReadShape(BinaryReader reader) =>
        Whole(Array.ConvertAll(reader.ReadColumns<Vector3>(), place => new MeshCorner { position = place }), MeshTriangles.Read(reader));

    static Mesh Whole(MeshCorner[] corners, ushort[] triangles)
    {
        if (corners.Length > MaxCorners || triangles.Any(corner => corner >= corners.Length))
            throw new InvalidDataException($"a mesh of {corners.Length} corners has triangles beyond them");
        var mesh = new Mesh { corners = corners, triangles = triangles };
        mesh.Measure();
        return mesh;
    }

    public void Write(BinaryWriter writer)
    {
        Measure();
        MeshCorners.Write(writer, this);
        MeshTriangles.Write(writer, triangles);
    }

    /// <summary>Writes its places only, each once, for what throws shadows and is never seen.</summary>
    public void WriteShape(BinaryWriter writer)
    {
        var places = corners.Select(corner => corner.position).Distinct().ToArray();
        var numbers = places.Index().ToDictionary(place => place.Item, place => (ushort)place.Index);
        writer.WriteColumns(places);
        MeshTriangles.Write(writer, Array.ConvertAll(triangles, corner => numbers[corners[corner].position]));
    }

    /// <summary>What carries it, and how much, stays known.</summary>
    protected internal override void Hide()
    {
        BoxesByBone();
        (corners, triangles) = (corners[..Math.Min(1, corners.Length)], []);
    }

    /// <summary>Works out <see cref="low"/> and <see cref="high"/> after the corners were set.</summary>
    public void Measure()
    {
        if (corners.Length == 0) return;
        low = high = corners[0].position;
        foreach (ref readonly var corner in corners.AsSpan())
        {
            low = Vector3.Min(low, corner.position);
            high = Vector3.Max(high, corner.position);
        }
    }

    (Vector3 low, Vector3 high)[]? boxes;

    /// <summary>The box around what each bone carries, before the bone moves it. One that carries nothing has its low corner above its high one.</summary>
    public (Vector3 low, Vector3 high)[] BoxesByBone()
    {
        if (boxes != null) return boxes;
        var found = new (Vector3 low, Vector3 high)[Build.Bones];
        Array.Fill(found, (new(float.MaxValue), new(float.MinValue)));
        foreach (ref readonly var corner in corners.AsSpan())
        {
            ref var box = ref found[corner.Bone];
            box = (Vector3.Min(box.low, corner.position), Vector3.Max(box.high, corner.position));
        }
        return boxes = found;
    }
}
