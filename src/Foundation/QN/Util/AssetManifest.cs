using Korvessa;

namespace QN.Util;

/// <summary>A list of other assets, found by their names.</summary>
[Kind("manifest")]
public class AssetManifest : Asset
{
    public string assetType = "";
    /// <summary>Each as "bundle,asset".</summary>
    public List<string> entries = [];

    Dictionary<string, Asset> map = [];

    /// <summary>Loads each entry by itself: one that is damaged is told in the log and missing here, and the others are there.</summary>
    public IEnumerator<Wait> BuildMap()
    {
        var loads = entries.ConvertAll(entry => entry.Split(',') is [var bundle, var asset] ? AssetLoader.LoadAsync<Asset>(bundle, asset) : null);
        foreach (var load in loads)
            if (load != null) yield return Wait.For(load);
        for (int i = 0; i < loads.Count; i++)
            if (loads[i]?.GetAsset<Asset>() == null) Log.Error($"{AssetName} lists \"{entries[i]}\", which can't be had");
        // In one go, for other worlds may be looking at it.
        map = loads.Select(load => load?.GetAsset<Asset>()).OfType<Asset>().ToDictionary(asset => asset.AssetName);
    }

    public T? GetEntry<T>(string name) where T : class => map.GetValueOrDefault(name) as T;
}
