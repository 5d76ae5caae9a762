namespace Korvessa;

[Kind("abilities")]
public class AbilityManifest : Manifest<Ability>;

/// <summary>Knows every ability by its id.</summary>
public static class AbilityManager
{
    static readonly WorldSlot<AbilityManifest> manifest = new();

    public static IEnumerator<Wait> Init()
    {
        var request = AssetLoader.LoadAsync<AbilityManifest>("abilities", "ability_manifest");
        if (request == null)
        {
            Log.Error("failed to load ability_manifest");
            yield break;
        }
        yield return Wait.For(request);
        if (request.GetAsset<AbilityManifest>() is not { } loaded) yield break;
        loaded.BuildMap();
        manifest.Value = loaded;
    }

    public static Ability? Get(string type) => manifest.ValueOrNull?.GetEntry(type);

    /// <summary>The abilities of these ids in their order; an unknown id is left out.</summary>
    public static List<Ability> InstantiateAbilities(IEnumerable<string> types) => [.. types.Select(Get).OfType<Ability>()];
}
