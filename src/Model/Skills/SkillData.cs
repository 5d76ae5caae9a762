namespace Korvessa;

public enum SkillTreeType { None = -1, Combat, Shooting, Academic, Strength, Speed, Magic, Possession, Count }

/// <summary>What learning a skill does.</summary>
public enum SkillType
{
    Stat, ItemUnlock, ItemLevelUnlock, SkillUnlock, Ability, Spell, SpellLevel, TreeUnlock, TemplateChange, Possession,
}

public enum SkillState { Locked, Available, Unlocked }

public enum SkillDependencyType { List, Item, Count, Stat, Template }

[Kind("skill_trees")]
public class SkillTreeManifest : Manifest<SkillTreeData>;

/// <summary>A page of skills; its name is who learns from it and its subject, such as "human_combat".</summary>
[Kind("skill_tree")]
public class SkillTreeData : Asset
{
    public SkillTreeType type;
    /// <summary>The text above the page.</summary>
    public string label = "";
    public List<SkillData> skills = [];

    public SkillData? FindSkill(string id)
    {
        foreach (var skill in skills)
            if (skill.active && skill.id == id) return skill;
        return null;
    }
}

public class SkillData
{
    public string id = "";
    public string group = "";
    public int groupIndex;
    public bool active = true;
    public string excludeChannels = "";
    public string icon = "";
    public int cost;
    public int row, col;
    public SkillType type;
    public List<UnlockData> unlocks = [];
    public List<SkillDependency> dependencies = [];

    /// <summary>For its description: the numbers of the spell that it teaches, or how many of 100 rites end in which way.</summary>
    public (string name, object value)[] Numbers =>
        type == SkillType.Possession ? [.. unlocks.Select(end => (end.data, (object)end.value))] :
        unlocks.Find(unlock => unlock.type == SkillType.Spell) is { } taught && SpellData.GetAsset(taught.data) is { } spell ? spell.Numbers : [];

    public SkillState GetState(CharacterData warrior)
    {
        if (warrior.skills.Contains(id)) return SkillState.Unlocked;
        return dependencies.TrueForAll(dependency => dependency.IsMet(warrior)) ? SkillState.Available : SkillState.Locked;
    }
}

public class UnlockData
{
    public SkillType type;
    /// <summary>The characteristic, item type, skill, ability, spell, tree or template that is meant.</summary>
    public string data = "";
    public int value;
}

public class SkillDependency
{
    public SkillDependencyType dependencyType;
    public List<string> items = [];
    public int threshold;

    public bool IsMet(CharacterData warrior) => dependencyType switch
    {
        SkillDependencyType.List => items.Exists(warrior.skills.Contains),
        SkillDependencyType.Item => warrior.items.pouches.Exists(pouch => !pouch.IsEmpty && pouch.item == First),
        SkillDependencyType.Stat => warrior.stats.Get(StatLine.GetStatFromString(First)) >= threshold,
        SkillDependencyType.Template => warrior.ActiveTemplate == First,
        _ => false,
    };

    string First => items.Count > 0 ? items[0] : "";
}

/// <summary>Names the tree that a warrior has for a subject.</summary>
public class TreeTypeData
{
    public SkillTreeType type;
    public string prefix = "";

    public TreeTypeData Copy() => new() { type = type, prefix = prefix };
}
