/*
 * Packs a mesh's corners into a smaller form for the bundle and unpacks them again. Write puts
 * down the box, the warm column, the violet column and the packed corners, and Read takes them in
 * that same order, so the two must change together. Write relies on the mesh's low and high being
 * up to date, which Mesh.Write ensures by measuring first.
 */
namespace Korvessa.Engine;

/// <summary>
/// Corners as they lie in a bundle: their places are counted in 65,535ths of the mesh's box, and only a built place has
/// lamplight: a whole number, and behind its point the violet one.
/// </summary>
static class MeshCorners
{
    record struct Packed(
        ushort X, ushort Y, ushort Z, sbyte NormalX, sbyte NormalZ, sbyte RoundedX, sbyte RoundedZ, byte Finish, byte Bone, uint Paint,
        Half A, Half B, Half C, Half D);

    const float Steps = ushort.MaxValue;

    public static void Write(BinaryWriter writer, Mesh mesh)
    {
        // A flat mesh has no extent along one axis; the tiny minimum keeps Pack from dividing by
        // zero there.
        var size = Vector3.Max(mesh.high - mesh.low, new(1e-6f));
        writer.WriteArray([mesh.low, size]);
        // Carriers up to 255 fit the Bone byte of Packed and need no column. Violet light forces
        // the warm column too, because Read refuses a violet column whose length differs from the
        // warm one's.
        bool isViolet = mesh.corners.Any(corner => corner.Violet > 0), isLit = isViolet || mesh.corners.Any(corner => corner.carrier > byte.MaxValue);
        writer.WriteColumns(isLit ? Array.ConvertAll(mesh.corners, corner => corner.carrier) : []);
        writer.WriteColumns(isViolet ? Array.ConvertAll(mesh.corners, corner => (ushort)corner.Violet) : []);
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
        // A graphics driver may read them where they lie. Among things that move they would hold gaps open.
        var corners = GC.AllocateUninitializedArray<MeshCorner>(packed.Length, pinned: true);
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = Unpack(packed[i], box[0], box[1]);
            // Replaces the byte from Packed, which Pack capped at 255.
            if (warm.Length > 0) corners[i].carrier = warm[i];
            // Has to follow Unpack, since the setter keeps the finish that already lies in look.
            if (violet.Length > 0) corners[i].Violet = violet[i];
        }
        return corners;
    }

    static Packed Pack(in MeshCorner corner, Vector3 low, Vector3 size)
    {
        // The cast cuts off fractions, so the added half rounds to the nearest step: the middle of
        // the box gives 32767.5 + 0.5 = 32768, and its top 65535.5 becomes 65535, still within 16
        // bits.
        var at = (corner.position - low) / size * Steps + new Vector3(0.5f);
        return new((ushort)at.X, (ushort)at.Y, (ushort)at.Z, corner.normalX, corner.normalZ, corner.roundedX, corner.roundedZ,
            (byte)corner.Finish, (byte)Math.Min(corner.carrier, byte.MaxValue), corner.paint,
            corner.firstEdge, corner.secondEdge, corner.thirdEdge, corner.fourthEdge);
    }

    static MeshCorner Unpack(in Packed packed, Vector3 low, Vector3 size) => new()
    {
        position = low + new Vector3(packed.X, packed.Y, packed.Z) * size / Steps,
        normalX = packed.NormalX, normalZ = packed.NormalZ, roundedX = packed.RoundedX, roundedZ = packed.RoundedZ,
        carrier = packed.Bone, look = packed.Finish, paint = packed.Paint,
        firstEdge = packed.A, secondEdge = packed.B, thirdEdge = packed.C, fourthEdge = packed.D,
    };
}
