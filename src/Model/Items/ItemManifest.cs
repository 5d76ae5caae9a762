namespace Korvessa;

/// <summary>Lists every item with what shop, repair and equip rules ask about it.</summary>
[Kind("items")]
public class ItemManifest : Asset
{
    public List<ItemManifestEntry> entries = [];

    Dictionary<string, ItemManifestEntry>? byName;

    public ItemManifestEntry? GetEntry(string name) =>
        (byName ??= entries.DistinctBy(entry => entry.name).ToDictionary(entry => entry.name)).GetValueOrDefault(name);
}

public class ItemManifestEntry
{
    public string name = "";
    public string tags = "";
    public string path = "";
    public string bundle = "";
    public bool valid = true;
    public string type = "";
    public List<VariantSet> variantSet = [];
    public string excludeChannels = "";
    public ItemSlot slot;
    public WarbandType warbands;
    public string includeTemplates = "";
    public string requiredRace = "";
    public int cost, fateCost;
    public int rarity;
    public List<FactionRarity> factionRarities = [];
    public bool removable, twoHanded;

    /// <summary>The line that the manifest has for an item.</summary>
    public static ItemManifestEntry Of(ItemData item, string name, string path, string bundle) => new()
    {
        name = name, tags = item.tags, path = path, bundle = bundle, valid = item.valid, type = item.type,
        variantSet = item.variantSets, excludeChannels = item.excludeChannels, slot = item.slot, warbands = item.warbands,
        includeTemplates = item.includeTemplates, requiredRace = item.requiredRace, cost = item.cost,
        fateCost = item.fateCost, rarity = item.rarity, factionRarities = item.factionRarities, removable = item.removable,
        twoHanded = item is CombatItemData { twoHanded: true },
    };

    public int GetRarity(WarbandType warband) => FactionRarity.Of(factionRarities, warband, rarity);

    public VariantSet? GetVariantSet(IEnumerable<string> keys) => VariantSet.Find(variantSet, keys);

    public bool HasLook(string theme) => variantSet.Exists(set => set.varients.Exists(look => look.name == theme));

    public bool HasTag(string tag) => tags.Contains(tag, StringComparison.Ordinal);

    public bool IncludesTemplate(string id)
    {
        foreach (var part in includeTemplates.AsSpan().Split(','))
            if (includeTemplates.AsSpan(part).SequenceEqual(id)) return true;
        return false;
    }
}
