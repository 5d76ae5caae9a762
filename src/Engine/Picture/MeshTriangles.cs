namespace Korvessa.Engine;

/// <summary>
/// Triangles as they lie in a bundle. Most use corners that are new or were used a moment ago, so each corner is told by
/// how far it lies behind the next new one: small numbers, often the same.
/// </summary>
static class MeshTriangles
{
    public static void Write(BinaryWriter writer, ushort[] triangles)
    {
        int next = 0;
        writer.WriteColumns(Array.ConvertAll(triangles, corner =>
        {
            ushort behind = (ushort)(next - corner);
            next = Math.Max(next, corner + 1);
            return behind;
        }));
    }

    public static ushort[] Read(BinaryReader reader)
    {
        int next = 0;
        return Array.ConvertAll(reader.ReadColumns<ushort>(), behind =>
        {
            ushort corner = (ushort)(next - behind);
            next = Math.Max(next, corner + 1);
            return corner;
        });
    }
}
