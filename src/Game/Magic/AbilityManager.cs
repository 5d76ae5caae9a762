namespace Korvessa;

[Kind("abilities")]
public class AbilityManifest : Manifest<Ability>;

/// <summary>Knows every ability by its id.</summary>
public static class AbilityManager
{
    static readonly WorldSlot<AbilityManifest> manifest = new();

    public static IEnumerator<Wait> Init() =>
        GameData.Load<AbilityManifest>("abilities", "ability_manifest", loaded => manifest.Value = loaded);

    public static Ability? Get(string type) => manifest.ValueOrNull?.GetEntry(type);

    /// <summary>The abilities of these ids in their order; an unknown id is left out.</summary>
    public static List<Ability> InstantiateAbilities(IEnumerable<string> types) => [.. types.Select(Get).OfType<Ability>()];
}
