namespace Korvessa;

/// <summary>The icons under which a warband can march.</summary>
public static class CustomIconManager
{
    static readonly WorldSlot<IconManifest> manifest = new();

    public static IEnumerator<Wait> Init() =>
        AssetLoader.LoadNeeded<IconManifest>("icons/custom", "iconmanifest", loaded => manifest.Value = loaded, "icon manifest");

    public static IconManifest? GetManifest() => manifest.ValueOrNull;
}

[Kind("icons")]
public class IconManifest : Manifest<CustomIconData>;

[Kind("icon")]
public class CustomIconData : Asset
{
    public WarbandType warbands = WarbandType.All;
    /// <summary>Only for accounts that were given it.</summary>
    public bool rewarded;
    public bool valid;
    public int price;
    /// <summary>The picture, as "bundle,asset".</summary>
    public string location = "";

    public string GetBundle() => location.Split(',')[0];

    public string GetAsset() => location.Split(',') is { Length: > 1 } parts ? parts[1] : "";
}

/// <summary>The picture that the temple shows for a reward.</summary>
public class RewardIcon
{
    public string reward = "";
    public string icon = "";
}
