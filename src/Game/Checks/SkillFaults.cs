namespace Korvessa;

sealed class SkillFaults(ContentCheck check)
{
    internal void Find()
    {
        foreach (var tree in check.trees.entries) Look(tree, "skills/" + tree.AssetName);
    }

    void Look(SkillTreeData tree, string place)
    {
        check.Text(place, tree.label);
        check.Unique(place, tree.skills.Select(skill => skill.id));
        foreach (var skill in tree.skills)
        {
            string here = $"{place}: {skill.id}";
            check.Text(here, "t.skills.name." + skill.id);
            check.Text(here, "t.skills.desc." + skill.id, skill.Numbers);
            check.Icon(here, skill.icon);
            check.Unless(skill is { col: >= 0 and < 3, row: >= 0 }, here, $"the page has no place at row {skill.row}, column {skill.col}");
            foreach (var unlock in skill.unlocks) Look(unlock, tree, here);
            foreach (var stat in skill.unlocks.Where(unlock => unlock.type == SkillType.Stat).GroupBy(unlock => unlock.data))
                check.Sum(here, "t.skills.desc." + skill.id, stat.Key, stat.Count() * Skills.Increase(StatLine.GetStatFromString(stat.Key)));
            if (TeachesItself(skill, tree)) check.Fault(here, "learning it teaches it again, without end");
        }
        FindLookalikes(tree, place);
        FindRoots(tree, place);
    }

    /// <summary>The buttons of a page are small, so one tells its skills by their pictures. The levels of one lesson share theirs.</summary>
    void FindLookalikes(SkillTreeData tree, string place)
    {
        foreach (var icon in tree.skills.Where(skill => skill.type != SkillType.SpellLevel).GroupBy(skill => skill.icon, Lesson))
            if (icon.Distinct().ToList() is { Count: > 1 } alike) check.Fault(place, $"{string.Join(" and ", alike)} have the same icon");

        static string Lesson(SkillData skill) => skill.group == "" ? skill.id : skill.group;
    }

    void Look(UnlockData unlock, SkillTreeData tree, string place)
    {
        bool isKnown = unlock.type switch
        {
            SkillType.Stat => StatLine.GetStatFromString(unlock.data) != Characteristic.None,
            SkillType.ItemUnlock or SkillType.ItemLevelUnlock => check.items.Exists(item => item.type == unlock.data),
            SkillType.SkillUnlock => tree.FindSkill(unlock.data) != null,
            SkillType.Ability => AbilityManager.Get(unlock.data) != null,
            SkillType.TreeUnlock => check.trees.entries.Exists(other => other.AssetName == unlock.data),
            SkillType.TemplateChange => check.factions.Exists(faction => faction.GetWarriorTemplate(unlock.data) != null),
            SkillType.Spell or SkillType.SpellLevel => SpellData.GetAsset(unlock.data) != null,
            _ => true,
        };
        check.Unless(isKnown, place, $"there is no {unlock.type} \"{unlock.data}\"");
    }

    static bool TeachesItself(SkillData skill, SkillTreeData tree)
    {
        var taught = new HashSet<string>();
        var next = new Queue<SkillData>([skill]);
        while (next.TryDequeue(out var one))
            foreach (var unlock in one.unlocks.Where(unlock => unlock.type == SkillType.SkillUnlock))
            {
                if (unlock.data == skill.id) return true;
                if (taught.Add(unlock.data) && tree.FindSkill(unlock.data) is { } other) next.Enqueue(other);
            }
        return false;
    }

    /// <summary>Learns all that can be learnt, and names what is left.</summary>
    void FindRoots(SkillTreeData tree, string place)
    {
        var learnt = new HashSet<string>();
        while (tree.skills.Find(skill => !learnt.Contains(skill.id) && skill.dependencies.TrueForAll(CanBeMet)) is { } skill) learnt.Add(skill.id);
        if (learnt.Count == 0) check.Fault(place, "no skill can be learnt first");
        else
            foreach (var skill in tree.skills.Where(skill => !learnt.Contains(skill.id)))
                check.Fault($"{place}: {skill.id}", "it can never be learnt");

        bool CanBeMet(SkillDependency dependency) => dependency.dependencyType switch
        {
            SkillDependencyType.List => dependency.items.Exists(learnt.Contains),
            SkillDependencyType.Item => dependency.items.Exists(item => check.manifest.GetEntry(item) != null),
            SkillDependencyType.Stat => dependency.items.Exists(stat => StatLine.GetStatFromString(stat) != Characteristic.None),
            SkillDependencyType.Count => true, // nobody learns it: a rite gives it
            SkillDependencyType.Template => dependency.items.Exists(id => check.factions.Exists(faction => faction.GetWarriorTemplate(id) != null)),
            _ => false,
        };
    }
}
