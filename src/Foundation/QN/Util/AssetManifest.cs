namespace QN.Util;

/// <summary>A list of other assets, found by their names.</summary>
[Kind("manifest")]
public class AssetManifest : Asset
{
    public string assetType = "";
    public List<Asset> entries = [];

    Dictionary<string, Asset> map = [];

    // In one go, for other worlds may be looking at it.
    public void BuildMap() => map = entries.ToDictionary(entry => entry.AssetName);

    public T? GetEntry<T>(string name) where T : class => map.GetValueOrDefault(name) as T;
}
