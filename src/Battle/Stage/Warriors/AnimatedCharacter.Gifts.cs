namespace Korvessa;

/// <summary>What the wells have given a warrior, as its body shows it.</summary>
public sealed partial class AnimatedCharacter
{
    /// <summary>Null for whoever has received nothing.</summary>
    public MutationVisualController? Gifts => Host.Get<MutationVisualController>();

    IEnumerator<Wait> LoadGifts(CharacterData data)
    {
        string size = data.Kind?.GetTags().Contains("large") == true ? "_large" : "";
        MutationVisualController? all = null;
        foreach (string gift in Possession.SeenOn(data))
        {
            var (atRest, strikes) = (Grow(gift), gift is "tentacle" or "scorpiontail" ? Grow(gift + "_strikes") : null);
            yield return Wait.For(atRest);
            if (strikes != null) yield return Wait.For(strikes);
            all ??= new() { record = data };
            all.Add(gift, Show(atRest), strikes == null ? null : Show(strikes));
        }
        if (all != null) Host.Add(all);

        AssetLoadRequest Grow(string shape) => AssetLoader.LoadFromBundleAsync<Figure>("marks", $"gift_{shape}{size}");

        SceneObject? Show(AssetLoadRequest load) => load.GetAsset<Figure>() is { } figure ? Wear(figure, Host) : null;
    }
}
