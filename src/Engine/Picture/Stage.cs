namespace Korvessa.Engine;

/// <summary>A named spot of a built place, for what a scene puts there.</summary>
public record struct StagePoint(string Name, Vector3 Position, float Yaw);

/// <summary>A light that never moves. The place has it baked in; figures take theirs from here.</summary>
public record struct StageLamp
{
    public Vector3 position;
    public float reach, power;
    /// <summary>Above 0: quellite, which shines violet. Else a flame.</summary>
    public int cold;
}

/// <summary>A place built from pieces of the kit: what a camera sees of it and what stands in a walker's way.</summary>
public sealed class Stage : Asset, IBinaryAsset<Stage>
{
    /// <summary>Carved solids, the highest triangles first, so that covered ground fails the depth test early.</summary>
    public Mesh[] solids = [];
    /// <summary>Plain shapes of the same things that throw the shadows.</summary>
    public Mesh[] casters = [];
    public Mesh[] water = [];
    public Block[] blocks = [];
    public StageLamp[] lamps = [];
    public StagePoint[] points = [];

    /// <summary>The spot of this name. A place without it is a mistake of whoever built it.</summary>
    public StagePoint Point(string name)
    {
        foreach (var point in points)
            if (point.Name == name) return point;
        throw new ArgumentException($"{AssetName} has no point called \"{name}\", only {string.Join(", ", points.Select(point => point.Name))}");
    }

    public static Stage Read(BinaryReader reader) => new()
    {
        solids = ReadMeshes(reader), casters = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => Mesh.ReadShape(reader))], water = ReadMeshes(reader),
        blocks = reader.ReadArray<Block>(), lamps = reader.ReadArray<StageLamp>(),
        points = [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => new StagePoint(
            reader.ReadString(), new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()), reader.ReadSingle()))],
    };

    public void Write(BinaryWriter writer)
    {
        WriteMeshes(writer, solids);
        writer.Write(casters.Length);
        foreach (var caster in casters) caster.WriteShape(writer);
        WriteMeshes(writer, water);
        writer.WriteArray(blocks);
        writer.WriteArray(lamps);
        writer.Write(points.Length);
        foreach (var (name, position, yaw) in points)
        {
            writer.Write(name);
            writer.Write(position.X);
            writer.Write(position.Y);
            writer.Write(position.Z);
            writer.Write(yaw);
        }
    }

    static void WriteMeshes(BinaryWriter writer, Mesh[] meshes)
    {
        writer.Write(meshes.Length);
        foreach (var mesh in meshes) mesh.Write(writer);
    }

    static Mesh[] ReadMeshes(BinaryReader reader) => [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => Mesh.Read(reader))];
}
