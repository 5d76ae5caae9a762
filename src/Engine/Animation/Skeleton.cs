namespace Korvessa.Engine;

/// <summary>
/// The joints of one figure. It knows the rules by which one pose fits all builds: a stooped back, level soles,
/// feet on the base, and two hands on a long weapon.
/// </summary>
public sealed partial class Skeleton : Asset, IBinaryAsset<Skeleton>
{
    public Build build;
    /// <summary>Where the left hand takes hold of what the right one carries, seen from there; none if it is free.</summary>
    public Vector3? secondGrip;

    public static Skeleton Read(BinaryReader reader)
    {
        var build = reader.ReadArray<Build>();
        var grip = reader.ReadArray<Vector3>();
        if (build.Length != 1 || grip.Length > 1)
            throw new InvalidDataException($"a skeleton has one build and at most one second grip, not {build.Length} and {grip.Length}");
        return new() { build = build[0], secondGrip = grip.Length == 1 ? grip[0] : null };
    }

    public void Write(BinaryWriter writer)
    {
        writer.WriteArray([build]);
        writer.WriteArray(secondGrip is { } grip ? new[] { grip } : []);
    }
}
