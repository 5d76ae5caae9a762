namespace Korvessa;

/// <summary>What one sees of a battle map. Only a window needs it.</summary>
public sealed class BattlefieldPicture : Asset, IBinaryAsset<BattlefieldPicture>
{
    /// <summary>Parts of the open ground with all that stands there.</summary>
    public Stage[] ground = [];
    /// <summary>Houses, upper floors and high things such as trees, each of which can hide what is behind or below it.</summary>
    public Stage[] covers = [];
    /// <summary>What is added at some locations, in the order of the map's changes.</summary>
    public Stage[] changes = [];
    /// <summary>What lies in each house, which one sees only while that lets the eye through.</summary>
    public Stage[] interiors = [];

    /// <summary>The light that belongs to the place.</summary>
    public Light light = Light.Lantern;

    public static BattlefieldPicture Read(BinaryReader reader) => new()
    {
        light = reader.ReadArray<Light>()[0],
        ground = ReadStages(reader),
        covers = ReadStages(reader),
        changes = ReadStages(reader),
        interiors = ReadStages(reader),
    };

    public void Write(BinaryWriter writer)
    {
        writer.WriteArray([light]);
        foreach (var stages in new[] { ground, covers, changes, interiors })
        {
            writer.Write(stages.Length);
            foreach (var stage in stages) stage.Write(writer);
        }
    }

    static Stage[] ReadStages(BinaryReader reader) => [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => Stage.Read(reader))];
}
