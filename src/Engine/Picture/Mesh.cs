using System.Runtime.InteropServices;

namespace Korvessa.Engine;

/// <summary>What a part is made of: how it shines and which way its grain runs.</summary>
public enum Finish
{
    Paint, WoodUp, WoodAlongX, WoodAlongZ, Stone, Steel, Quellite, Fire, Water, Varnish, Plaster,
    /// <summary>On figures: the paint is a shade, multiplied by the colour that the figure's view names.</summary>
    TeamColour, FirstColour, SecondColour, ThirdColour, SkinColour,
}

/// <summary>
/// A corner of a mesh. Faces are flat and know how far each of their edges is, so that a shader can draw the
/// bevel that a carver's knife leaves.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshCorner
{
    public Vector3 position;
    /// <summary>Softened: between the face's own normal and those of its gently bent neighbours.</summary>
    public Vector3 normal;
    /// <summary>x: number of the bone that carries the corner, or baked lamplight in a town: floor(64 warm) + cold / 8; y: the <see cref="Finish"/>.</summary>
    public Vector2 part;
    /// <summary>The mean normal of all faces that meet here, octahedral.</summary>
    public Vector2 rounded;
    /// <summary>Distance to each of the face's four edges, in widths of the bevel.</summary>
    public Vector4 edges;
    /// <summary>Paint (sRGB), with the baked occlusion in the last byte: 255 is open to the sky.</summary>
    public uint paint;

    public static uint Paint(Color paint, float openness) =>
        Byte(paint.r) | Byte(paint.g) << 8 | Byte(paint.b) << 16 | Byte(openness) << 24;

    /// <summary>A direction in two numbers: the octahedron around it, unfolded, with y up in its middle.</summary>
    public static Vector2 Octahedral(Vector3 direction)
    {
        direction /= Math.Abs(direction.X) + Math.Abs(direction.Y) + Math.Abs(direction.Z);
        return direction.Y >= 0
            ? new(direction.X, direction.Z)
            : new(MathF.CopySign(1 - Math.Abs(direction.Z), direction.X), MathF.CopySign(1 - Math.Abs(direction.X), direction.Z));
    }

    /// <summary>The direction of which <see cref="Octahedral"/> made two numbers.</summary>
    public static Vector3 Direction(Vector2 octahedral)
    {
        var (x, z) = (octahedral.X, octahedral.Y);
        float y = 1 - Math.Abs(x) - Math.Abs(z);
        if (y < 0) (x, z) = (MathF.CopySign(1 - Math.Abs(z), x), MathF.CopySign(1 - Math.Abs(x), z));
        return Vector3.Normalize(new(x, y, z));
    }

    /// <summary>Warm and violet lamplight in one number: whole 64ths of the warm, and an eighth of the violet behind the point.</summary>
    public static float Lamplight(float warm, float cold) => MathF.Floor(Math.Min(warm * 64, 4000)) + Math.Min(cold / 8, 0.98f);

    static uint Byte(float part) => (uint)Math.Clamp(part * 255 + 0.5f, 0, 255);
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
            ref var box = ref found[(int)corner.part.X];
            box = (Vector3.Min(box.low, corner.position), Vector3.Max(box.high, corner.position));
        }
        return boxes = found;
    }
}
