namespace Korvessa;

/// <summary>What a player does, and which achievements that brings.</summary>
public static partial class AchievementManager
{
    const int ManyHeavyArmours = 8, ManyInjuries = 4, FullWarband = 7, MightyBlow = 12;

    static readonly SkillTreeType[] bodyAndMind =
        [SkillTreeType.Combat, SkillTreeType.Shooting, SkillTreeType.Academic, SkillTreeType.Strength, SkillTreeType.Speed];

    public static void CheckLocationAchievements(int location)
    {
        string? id = location switch
        {
            5 => "explorer", 11 => "slummingit", 28 => "librarian", 45 => "adventurer", 49 => "outofthepit", _ => null,
        };
        if (id != null) UnlockAchievement(id);
    }

    public static void CheckSkillAchievements(CharacterData warrior, SkillData skill)
    {
        if (skill.unlocks.Exists(unlock => unlock is { type: SkillType.Stat, data: "wounds" })) UnlockAchievement("resilient");
        if (skill.unlocks.Exists(unlock => unlock is { type: SkillType.Ability, data: "combat5" })) UnlockAchievement("blademaster");
        if (skill.type == SkillType.Stat && bodyAndMind.All(HasLearntAll)) UnlockAchievement("paragon");

        bool HasLearntAll(SkillTreeType type) => Skills.GetSkillTree(type, warrior.TreeTypes)?.skills
            .TrueForAll(taught => taught.type != SkillType.Stat || warrior.skills.Contains(taught.id)) ?? true;
    }

    public static void IncrementShardAchievements(int shards)
    {
        foreach (string id in new[] { "sifter", "searcher", "scavenger", "hoarder", "seeker" }) IncrementAchievement(id, shards);
    }

    public static void CheckEquipAchievements(CharacterData warrior, ItemSlot slot, string item)
    {
        bool isInHand = slot is ItemSlot.LeftHand or ItemSlot.RightHand;
        if (isInHand) IncrementAchievement("outfitter", 1);
        if (HasTag(item, "ostrelyn")) UnlockAchievement("fey");
        if (slot == ItemSlot.Armour && IsHeavy(item)) UnlockAchievement("toughnut");
        if (slot == ItemSlot.Armour && GameController.GetActiveWarband()?.characters.Count(WearsHeavy) >= ManyHeavyArmours) UnlockAchievement("heavymetal");
        if (slot is ItemSlot.Armour or ItemSlot.RightHand && HasTag(warrior.items.GetSlotItem(ItemSlot.Armour), "kaldrum")
            && HasTag(warrior.items.GetSlotItem(ItemSlot.RightHand), "kaldrum")) UnlockAchievement("mastercrafted");

        static bool HasTag(string item, string tag) => Equipment.GetItemManifest()?.GetEntry(item)?.HasTag(tag) == true;
        static bool IsHeavy(string item) => Equipment.GetItemManifest()?.GetEntry(item)?.type == "heavyarmour";
        static bool WearsHeavy(CharacterData warrior) => IsHeavy(warrior.items.GetSlotItem(ItemSlot.Armour));
    }

    /// <summary>A warrior has struck or shot.</summary>
    public static void CheckCombatAchievements(Character attacker, int damage)
    {
        if (!attacker.player.IsLocal) return;
        string? id = attacker.ActiveItem?.type switch
        {
            "thrown" => "outofthedark",
            "shortbow" or "longbow" or "bow" => "bowman",
            "axe" or "twoaxe" => "axemaster",
            "dagger" => "backstabber",
            "longrifle" => "stalker",
            _ => null,
        };
        if (id != null) IncrementAchievement(id, 1);
        if (attacker.ActiveItem is RangedItemData { closeCombat: true }) IncrementAchievement("upclose", 1);
        if (damage >= MightyBlow) UnlockAchievement("mightyblow");
    }

    /// <param name="isGiant">Whether the others were more than twice as strong.</param>
    public static void CheckVictoryAchievements(bool isGiant)
    {
        UnlockAchievement("onetowatch");
        IncrementAchievement("vanquisher", 1);
        if (isGiant) UnlockAchievement("giantslayer");
    }

    public static void CheckDeathAchievements(List<BattleResult> results)
    {
        int fallen = results.Count(result => result.dead);
        if (fallen == 0) return;
        UnlockAchievement("vethissgrace");
        IncrementAchievement("vethissmessenger", fallen);
    }

    public static void CheckInjuryAchievements()
    {
        if (GameController.GetActiveWarband()?.characters.Exists(warrior => !warrior.dead && warrior.PermanentInjuryCount() >= ManyInjuries) == true)
            UnlockAchievement("blackandblue");
    }

    /// <summary>Somebody has joined.</summary>
    public static void CheckWarbandAchievements()
    {
        int most = GameController.GetActiveWarband()?.highestCharacterCount ?? 0;
        if (most < FullWarband) return;
        UnlockAchievement("sergeant");
        IncrementAchievement("captain", 1);
        if (most > FullWarband) IncrementAchievement("general", 1);
    }
}
