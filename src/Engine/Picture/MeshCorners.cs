namespace Korvessa.Engine;

/// <summary>
/// Corners as they lie in a bundle: a third of their size in memory. Places are counted in 65,535ths of the mesh's
/// box, directions in 127ths, and only a built place has lamplight: a whole number, and behind its point the violet one.
/// </summary>
static class MeshCorners
{
    record struct Packed(
        ushort X, ushort Y, ushort Z, sbyte NormalX, sbyte NormalZ, sbyte RoundedX, sbyte RoundedZ, byte Finish, byte Bone, uint Paint,
        Half A, Half B, Half C, Half D);

    const float Steps = ushort.MaxValue, VioletSteps = 2048;

    public static void Write(BinaryWriter writer, Mesh mesh)
    {
        var size = Vector3.Max(mesh.high - mesh.low, new(1e-6f));
        writer.WriteArray([mesh.low, size]);
        bool isLit = mesh.corners.Any(corner => corner.part.X != (byte)corner.part.X);
        writer.WriteColumns(isLit ? Array.ConvertAll(mesh.corners, corner => (ushort)corner.part.X) : []);
        bool isViolet = isLit && mesh.corners.Any(corner => corner.part.X != (ushort)corner.part.X);
        writer.WriteColumns(isViolet ? Array.ConvertAll(mesh.corners, corner => (ushort)(corner.part.X % 1 * VioletSteps)) : []);
        writer.WriteColumns(Array.ConvertAll(mesh.corners, corner => Pack(corner, mesh.low, size)));
    }

    public static MeshCorner[] Read(BinaryReader reader)
    {
        var box = reader.ReadArray<Vector3>();
        var (warm, violet) = (reader.ReadColumns<ushort>(), reader.ReadColumns<ushort>());
        var packed = reader.ReadColumns<Packed>();
        if (box.Length != 2 || warm.Length > 0 && warm.Length != packed.Length || violet.Length > 0 && violet.Length != warm.Length)
            throw new InvalidDataException(
                $"a mesh of {packed.Length} corners has light for {warm.Length} and {violet.Length}, and a box of {box.Length} values");
        var corners = new MeshCorner[packed.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = Unpack(packed[i], box[0], box[1]);
            if (warm.Length > 0) corners[i].part.X = warm[i] + (violet.Length > 0 ? violet[i] / VioletSteps : 0);
        }
        return corners;
    }

    static Packed Pack(in MeshCorner corner, Vector3 low, Vector3 size)
    {
        var at = (corner.position - low) / size * Steps + new Vector3(0.5f);
        var normal = MeshCorner.Octahedral(corner.normal);
        return new((ushort)at.X, (ushort)at.Y, (ushort)at.Z, Small(normal.X), Small(normal.Y), Small(corner.rounded.X), Small(corner.rounded.Y),
            (byte)corner.part.Y, (byte)Math.Min(corner.part.X, byte.MaxValue), corner.paint,
            (Half)corner.edges.X, (Half)corner.edges.Y, (Half)corner.edges.Z, (Half)corner.edges.W);
    }

    static MeshCorner Unpack(in Packed packed, Vector3 low, Vector3 size) => new()
    {
        position = low + new Vector3(packed.X, packed.Y, packed.Z) * size / Steps,
        normal = MeshCorner.Direction(new Vector2(packed.NormalX, packed.NormalZ) / 127),
        rounded = new Vector2(packed.RoundedX, packed.RoundedZ) / 127,
        part = new(packed.Bone, packed.Finish),
        paint = packed.Paint,
        edges = new((float)packed.A, (float)packed.B, (float)packed.C, (float)packed.D),
    };

    static sbyte Small(float share) => (sbyte)MathF.Round(share * 127);
}
