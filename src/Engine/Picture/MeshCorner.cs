using System.Runtime.InteropServices;

namespace Korvessa.Engine;

/// <summary>
/// A corner of a mesh, packed as the graphics card gets it. Faces are flat and know how far each of their edges is, so
/// that a shader can draw the bevel that a carver's knife leaves.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshCorner
{
    const float DirectionSteps = 127, VioletSteps = 2048;
    const int FinishBits = 5;

    public Vector3 position;
    /// <summary>Folded directions, in 127ths.</summary>
    internal sbyte normalX, normalZ, roundedX, roundedZ;
    /// <summary>Of a figure the bone, of a built place the warm lamplight in 64ths.</summary>
    internal ushort carrier;
    /// <summary>The finish, and above its bits the violet lamplight.</summary>
    internal ushort look;
    /// <summary>Paint (sRGB), with the baked occlusion in the last byte: 255 is open to the sky.</summary>
    public uint paint;
    internal Half firstEdge, secondEdge, thirdEdge, fourthEdge;

    /// <summary>Softened: between the face's own normal and those of its gently bent neighbours.</summary>
    public Vector3 Normal
    {
        readonly get => Direction(new Vector2(normalX, normalZ) / DirectionSteps);
        set => (normalX, normalZ) = Small(Octahedral(value));
    }

    /// <summary>The mean normal of all faces that meet here, octahedral.</summary>
    public Vector2 Rounded
    {
        readonly get => new Vector2(roundedX, roundedZ) / DirectionSteps;
        set => (roundedX, roundedZ) = Small(value);
    }

    /// <summary>For a figure: the number of the bone that carries the corner.</summary>
    public int Bone
    {
        readonly get => carrier;
        set => carrier = (ushort)value;
    }

    /// <summary>For a built place: the baked <see cref="Lamplight"/>.</summary>
    public float Light
    {
        readonly get => carrier + Violet / VioletSteps;
        set => (carrier, Violet) = ((ushort)value, (int)(value % 1 * VioletSteps));
    }

    public Finish Finish
    {
        readonly get => (Finish)(look & (1 << FinishBits) - 1);
        set => look = (ushort)(Violet << FinishBits | (int)value);
    }

    /// <summary>The lamplight behind the point of <see cref="Light"/>, in 2048ths.</summary>
    internal int Violet
    {
        readonly get => look >> FinishBits;
        set => look = (ushort)(value << FinishBits | (int)Finish);
    }

    /// <summary>Distance to each of the face's four edges, in widths of the bevel.</summary>
    public Vector4 Edges
    {
        readonly get => new((float)firstEdge, (float)secondEdge, (float)thirdEdge, (float)fourthEdge);
        set => (firstEdge, secondEdge, thirdEdge, fourthEdge) = ((Half)value.X, (Half)value.Y, (Half)value.Z, (Half)value.W);
    }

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

    static (sbyte x, sbyte z) Small(Vector2 folded) =>
        ((sbyte)MathF.Round(folded.X * DirectionSteps), (sbyte)MathF.Round(folded.Y * DirectionSteps));
}
