namespace Korvessa;

/// <summary>What is known of a spell before anybody casts it.</summary>
public abstract class SpellData : Asset
{
    static readonly WorldSlot<AssetManifest> manifest = new();

    /// <summary>Casting it does not use up the turn's spell.</summary>
    public bool freeAction;
    public bool applyArmourPenalty = true;
    /// <summary>The chance in 100 that it works, before armour and practice.</summary>
    public int difficulty = 100;
    /// <summary>What it adds to its owner's power, times the chance that it works.</summary>
    public float power;
    public string icon = "";

    /// <summary>Whether it is a power of the body: it needs no words, so it always works, after a spell too, but once a turn.</summary>
    public virtual bool IsInnate => false;

    /// <summary>What texts about it can tell: <c>__range__</c> is its range.</summary>
    public (string name, object value)[] Numbers =>
        [.. from number in GetType().GetFields() where number.GetValue(this) is int or float select (number.Name, number.GetValue(this))];

    public static IEnumerator<Wait> Init()
    {
        yield return Wait.For(AssetLoader.LoadNeeded<AssetManifest>("core", "spell_manifest", loaded => manifest.Value = loaded));
        if (manifest.ValueOrNull is { } list) yield return Wait.For(list.BuildMap());
    }

    public static SpellData? GetAsset(string id) => manifest.ValueOrNull?.GetEntry<SpellData>(id);

    /// <summary>Asks for a spell where the manifest may not be loaded.</summary>
    public static AssetLoadRequest? GetAssetAsync(string id) => AssetLoader.LoadAsync<SpellData>("spells", id);
}
