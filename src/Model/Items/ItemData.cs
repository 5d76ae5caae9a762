namespace Korvessa;

/// <summary>How well a warrior handles a type of item.</summary>
public enum ItemLevel { Basic, Master }

/// <summary>The most a warrior may have moved in a turn in which it still shoots.</summary>
public enum MoveRate { None, Move, Run }

/// <summary>
/// Whatever a warrior can carry. Pictures and models are named as "bundle,asset".
/// </summary>
[Kind("item")]
public class ItemData : Asset
{
    public bool valid = true;
    public string tags = "";
    public string type = "";
    public string excludeChannels = "";
    public ItemSlot slot;
    public string icon = "";
    public string model = "";
    public string altModel = "";
    public string shopModel = "";
    public List<ItemVariant> variants = [];
    public List<VariantSet> variantSets = [];
    public List<ItemStat> stats = [];
    public int cost, fateCost;
    public int rarity = 100;
    public List<FactionRarity> factionRarities = [];
    /// <summary>Texts shown below its numbers.</summary>
    public List<string> info = [];
    public int weight;
    /// <summary>Per cent added to the wearer's chance to cast.</summary>
    public int spellBonus;
    public WarbandType warbands = WarbandType.All;
    /// <summary>Kinds of warrior that may have it whatever their faction, with commas and no blanks.</summary>
    public string includeTemplates = "";
    public string requiredRace = "";
    /// <summary>For a pet: the kinds of warrior that it follows.</summary>
    public string requiredWarrior = "";
    public bool removable = true;
    /// <summary>Effects that are seen when it is used, and for as long as it works.</summary>
    public string usedEffect = "", activeEffect = "";
    /// <summary>What is heard when it is used.</summary>
    public string usedSound = "";

    public static bool CompareBaseItemType(ItemData item, Type kind) => kind.IsInstanceOfType(item);

    public int GetRarity(WarbandType warband) => FactionRarity.Of(factionRarities, warband, rarity);

    public VariantSet? GetVariantSet(IEnumerable<string> keys) => VariantSet.Find(variantSets, keys);

    public string GetModelVariant(IEnumerable<string> keys)
    {
        foreach (string key in keys)
            if (variants.Find(variant => variant.key == key) is { } variant) return variant.model;
        return model;
    }

    public int GetStat(Characteristic stat, ItemLevel level)
    {
        foreach (var entry in stats)
            if (entry.stat == stat) return entry.At(level);
        return 0;
    }

    public string GetLocalisedName()
    {
        string name = Localisation.GetString("t.item.name." + AssetName);
        return name == "" ? AssetName : name;
    }

    /// <summary>What its lines of information can tell by name.</summary>
    public virtual (string name, object value)[] Numbers =>
        MagicItems.SpellToRead(AssetName) is { } spell ? [("skill", Localisation.GetString("t.skills.name." + spell))] : [];

    /// <summary>What it does, in the player's language.</summary>
    public IEnumerable<string> Info => info.Select(key => Localisation.GetString(key, Numbers));

    public string GetLocalisedDescription() => Localisation.GetString("t.item.desc." + AssetName);
}

/// <summary>A weapon for close combat.</summary>
[Kind("weapon")]
public class CombatItemData : ItemData
{
    public bool twoHanded;
    public float reach = 1, masterReach = 1;

    public float GetReach(ItemLevel level) => level == ItemLevel.Master ? masterReach : reach;
}

/// <summary>A weapon that shoots or is thrown.</summary>
[Kind("missile")]
public class RangedItemData : CombatItemData
{
    public bool noisy = true;
    public int strength;
    public int range = 1;
    /// <summary>Lower is better: 5 per cent of the chance to hit are lost for each point.</summary>
    public int baseAccuracy, masterAccuracy;
    public MoveRate moveRate = MoveRate.Move;
    public bool reload;
    /// <summary>Below zero it never runs out.</summary>
    public int ammo = -1, masterAmmo = -1;
    public int shots = 1, masterShots = 1;
    public bool closeCombat;

    public int GetAccuracy(ItemLevel level) => level == ItemLevel.Master ? masterAccuracy : baseAccuracy;
    public int GetShots(ItemLevel level) => level == ItemLevel.Master ? masterShots : shots;
    public int GetAmmo(ItemLevel level) => level == ItemLevel.Master ? masterAmmo : ammo;
}

[Kind("armour")]
public class ArmourItemData : ItemData;

/// <summary>Something in a pouch that is used up, or used, in battle.</summary>
[Kind("consumable")]
public class ConsumableItemData : ItemData
{
    public string ability = "";
    public bool oneUse;
}

/// <summary>An animal or other companion that fights beside its owner.</summary>
[Kind("pet")]
public class PetItemData : ItemData
{
    public string template = "";
    /// <summary>Where it stands beside its owner's portrait.</summary>
    public Vector3 avatarOffset = new(-1.25f, 0, 0);
}

/// <summary>An item that lets its owner cast a spell.</summary>
[Kind("spell_item")]
public class SpellItemData : ItemData
{
    public string spell = "";

    public override (string name, object value)[] Numbers => SpellData.GetAsset(spell)?.Numbers ?? [];
}

/// <summary>An item that gives its owner an ability.</summary>
[Kind("ability_item")]
public class AbilityItemData : ItemData
{
    public string ability = "";
}
