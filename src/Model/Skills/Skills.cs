namespace Korvessa;

/// <summary>Finds skills, and changes the warriors that learn them.</summary>
public static class Skills
{
    public const int WOUND_INCREASE = 3, STAT_INCREASE = 5;

    public static readonly IReadOnlyList<string> treeTypes =
        ["combat", "shooting", "academic", "strength", "speed", "magic", "possession"];

    static readonly WorldSlot<SkillTreeManifest> manifest = new();

    /// <summary>Without it nothing can be said about anybody's skills.</summary>
    public static bool IsLoaded => manifest.ValueOrNull != null;

    public static IEnumerator<Wait> Init() =>
        AssetLoader.LoadNeeded<SkillTreeManifest>("skills", "skilltree_manifest", loaded => manifest.Value = loaded);

    public static SkillTreeType GetTreeType(string name)
    {
        for (int i = 0; i < treeTypes.Count; i++)
            if (treeTypes[i] == name) return (SkillTreeType)i;
        return SkillTreeType.None;
    }

    public static SkillTreeData? LoadSkillTree(SkillTreeType type, string prefix) =>
        manifest.ValueOrNull?.GetEntry(TreeName(type, prefix));

    public static string TreeName(SkillTreeType type, string prefix) => $"{prefix}_{treeTypes[(int)type]}";

    public static SkillTreeData? GetSkillTree(SkillTreeType type, List<TreeTypeData> trees)
    {
        foreach (var tree in trees)
            if (tree.type == type) return string.IsNullOrEmpty(tree.prefix) ? null : LoadSkillTree(type, tree.prefix);
        return null;
    }

    public static SkillData? FindSkill(string id, List<TreeTypeData> trees) => FindSkill(id, trees, out _);

    public static SkillData? FindSkill(string id, List<TreeTypeData> trees, out SkillTreeData? tree)
    {
        for (var type = SkillTreeType.Combat; type < SkillTreeType.Count; type++)
        {
            tree = GetSkillTree(type, trees);
            if (tree?.FindSkill(id) is { } skill) return skill;
        }
        tree = null;
        return null;
    }

    /// <summary>The skills that a warrior has and that its trees still hold, in the order in which it learnt them.</summary>
    public static IEnumerable<SkillData> Owned(CharacterData warrior)
    {
        // By index: learning a skill may open a tree, or add a skill, while this is walked.
        for (int i = 0; i < warrior.skills.Count; i++)
            if (FindSkill(warrior.skills[i], warrior.TreeTypes) is { } skill) yield return skill;
    }

    /// <summary>What a warrior could learn next, and to which subject it belongs.</summary>
    public static IEnumerable<(SkillData skill, SkillTreeType subject)> Open(CharacterData warrior)
    {
        for (var subject = SkillTreeType.Combat; subject < SkillTreeType.Count; subject++)
            foreach (var skill in GetSkillTree(subject, warrior.TreeTypes)?.skills ?? [])
                if (skill.active && skill.GetState(warrior) == SkillState.Available) yield return (skill, subject);
    }

    public static bool MayLearn(CharacterData warrior, SkillData skill) => skill.GetState(warrior) == SkillState.Available && warrior.points >= skill.cost;

    /// <summary>Pays for a skill with the warrior's points. What follows from a ritual is not decided here.</summary>
    /// <returns>False if it is out of reach, and nothing was paid.</returns>
    public static bool Learn(WarbandData warband, CharacterData warrior, SkillData skill, GameRandom random)
    {
        if (!MayLearn(warrior, skill)) return false;
        warrior.points -= skill.cost;
        UnlockSkill(warrior, skill);
        if (skill.type == SkillType.TemplateChange) WarbandData.RefreshCharacterData(warband.GetTemplate(), warrior, refund: true, random, warband);
        MagicItems.Read(warrior, skill.id);
        return true;
    }

    public static void UnlockSkill(CharacterData warrior, SkillData skill) => UnlockSkill(warrior, skill, []);

    static void UnlockSkill(CharacterData warrior, SkillData skill, List<SkillData> chain)
    {
        if (!warrior.skills.Contains(skill.id)) warrior.skills.Add(skill.id);
        // Skills that teach each other would go on for ever.
        if (skill.type == SkillType.Possession || chain.Contains(skill)) return;
        foreach (var unlock in skill.unlocks)
            if (unlock.type != SkillType.SkillUnlock) Apply(warrior, skill, unlock);
            else if (FindSkill(unlock.data, warrior.TreeTypes) is { } taught) UnlockSkill(warrior, taught, [.. chain, skill]);
    }

    static void Apply(CharacterData warrior, SkillData skill, UnlockData unlock)
    {
        switch (unlock.type)
        {
            case SkillType.Stat:
                var stat = StatLine.GetStatFromString(unlock.data);
                warrior.stats.AddHistory(stat, StatHistoryType.SkillIncrease, Increase(stat), skill.id);
                break;
            case SkillType.ItemUnlock:
                if (!warrior.Unlocks.Contains(unlock.data)) warrior.Unlocks.Add(unlock.data);
                break;
            case SkillType.ItemLevelUnlock:
                warrior.IncreaseItemLevel(unlock.data);
                break;
            case SkillType.TreeUnlock:
                OpenTree(warrior, unlock.data);
                break;
            case SkillType.TemplateChange:
                warrior.overrideTemplate = unlock.data;
                break;
        }
    }

    /// <summary>How much one step of training adds.</summary>
    public static int Increase(Characteristic stat) => stat switch
    {
        Characteristic.Attacks => 1,
        Characteristic.Wounds => WOUND_INCREASE,
        _ => STAT_INCREASE,
    };

    static void OpenTree(CharacterData warrior, string data)
    {
        var parts = data.Split('_');
        var type = parts.Length > 1 ? GetTreeType(parts[1]) : SkillTreeType.None;
        var tree = warrior.TreeTypes.Find(tree => tree.type == type);
        if (tree == null) warrior.TreeTypes.Add(tree = new TreeTypeData { type = type });
        tree.prefix = parts[0];
    }

    /// <summary>Takes away what the warrior's trees no longer hold, and gives the points back if asked to.</summary>
    public static void ValidateSkills(CharacterData warrior, bool refund)
    {
        int removed = warrior.skills.RemoveAll(id => FindSkill(id, warrior.TreeTypes) == null);
        if (refund) warrior.points += removed;
    }

    public static void RefreshItemUnlocks(CharacterData warrior) =>
        ApplyAgain(warrior, SkillType.ItemUnlock, SkillType.ItemLevelUnlock);

    public static void RefreshTreeUnlocks(CharacterData warrior) => ApplyAgain(warrior, SkillType.TreeUnlock);

    static void ApplyAgain(CharacterData warrior, params ReadOnlySpan<SkillType> types)
    {
        foreach (var skill in Owned(warrior))
            foreach (var unlock in skill.unlocks)
                if (types.Contains(unlock.type)) Apply(warrior, skill, unlock);
    }

    public static int CalculateLevel(int xp) => Experience.Level(xp);

    public static int GetXpForLevel(int level) => Experience.For(level);
}
