namespace Korvessa;

/// <summary>What an item adds to a characteristic.</summary>
public class ItemStat
{
    public Characteristic stat;
    public int baseValue, masterValue;

    public int At(ItemLevel level) => level == ItemLevel.Master ? masterValue : baseValue;
}

/// <summary>Another model for a kind of warrior or a faction.</summary>
public class ItemVariant
{
    public string key = "";
    public string model = "";
}

/// <summary>The looks in which an item is sold to a kind of warrior, to a faction, or to all ("default").</summary>
public class VariantSet
{
    public string key = "";
    public List<ThemeData> varients = [];

    internal static VariantSet? Find(List<VariantSet> sets, IEnumerable<string> keys)
    {
        foreach (string key in keys)
            if (sets.Find(set => set.key == key) is { } set) return set;
        return sets.Find(set => set.key == "default");
    }

    public ThemeData? FindThemeData(string themeName)
    {
        if (varients.Find(theme => theme.name == themeName) is { } found) return found;
        Log.Warning($"Theme {themeName} not found switching to default");
        return varients.Find(theme => theme.name == SlotData.NoTheme);
    }
}

public class ThemeData
{
    public string name = "";
    public int price;
    /// <summary>The model, as "bundle,asset".</summary>
    public string location = "";
    /// <summary>The picture, as "bundle,asset"; empty for the item's own.</summary>
    public string iconLocation = "";
}

/// <summary>How often a faction's shop has an item.</summary>
public class FactionRarity
{
    public WarbandType warband = WarbandType.Vandmark;
    public int rarityOverride;

    internal static int Of(List<FactionRarity> list, WarbandType warband, int otherwise) =>
        list.Find(entry => entry.warband == warband)?.rarityOverride ?? otherwise;
}

public class ItemLevelData
{
    public string itemType = "";
    public ItemLevel itemLevel;
}

/// <summary>A row of a table of finds; the type is an item's id or "gold".</summary>
public class ItemChance
{
    public string type = "";
    public int chance;
}

/// <summary>An offer of the shop.</summary>
public class ShopItemData
{
    public string name = "";
    public int cost, fateCost;
    public string themeName = SlotData.NoTheme;
}

/// <summary>What a magic item teaches or grants.</summary>
public class MagicItemData
{
    public string item = "";
    /// <summary>Whoever has it learns another spell.</summary>
    public string skill = "";
    /// <summary>For everybody, in the next battle.</summary>
    public string blessing = "";
    /// <summary>The warband may say itself where, for what and when to fight next.</summary>
    public bool mission;
}
