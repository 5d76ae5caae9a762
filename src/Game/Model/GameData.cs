namespace Korvessa;

/// <summary>Loads all that authors have written about warbands: what a camp, a battle or a command needs first.</summary>
public static class GameData
{
    public static IEnumerator<Wait> Load()
    {
        yield return Wait.For(AbilityManager.Init());
        yield return Wait.For(CustomIconManager.Init());
        yield return Wait.For(Skills.Init());
        yield return Wait.For(Spell.Init());
        yield return Wait.For(Equipment.LoadItemManifest());
        WarbandTemplate.Init();
        yield return Wait.For(WarbandTemplate.Instance!.PreloadTemplates());
    }

    /// <summary>Loads one asset that the game can't do without, and hands it on.</summary>
    /// <param name="called">Its name in the log, where that is another.</param>
    internal static IEnumerator<Wait> Load<T>(string bundle, string asset, Action<T> use, string? called = null) where T : Asset
    {
        var request = AssetLoader.LoadFromBundleAsync<T>(bundle, asset);
        yield return Wait.For(request);
        if (request.GetAsset<T>() is { } loaded) use(loaded);
        else Log.Error("failed to load " + (called ?? asset));
    }
}
