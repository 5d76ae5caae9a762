namespace Korvessa.Engine;

public record struct Bone(int Parent, Vector3 Offset);

/// <summary>The joints of one figure. All figures have the same bones in the same order, at places of their own.</summary>
public sealed class Skeleton : IBinaryAsset<Skeleton>
{
    public Bone[] bones = [];

    public static Skeleton Read(BinaryReader reader) => new() { bones = reader.ReadArray<Bone>() };

    public void Write(BinaryWriter writer) => writer.WriteArray(bones);
}
