namespace Korvessa;

/// <summary>Says why something can't be had yet, and what would help.</summary>
static class Help
{
    /// <summary>Whether the warrior can use a thing, and has not learnt all that stands in it.</summary>
    internal static bool Serves(WarbandData warband, CharacterData warrior, ItemData item) =>
        new Outfit(warband, warrior).WhyNot(item) == EquipReason.None
        && (MagicItems.SpellToRead(item.AssetName) == null || MagicItems.Teaches(item.AssetName, warrior));

    /// <summary>Why the warrior can't use a thing, and which skill would teach it, or who else could.</summary>
    internal static string ToUse(WarbandData warband, CharacterData warrior, ItemData item)
    {
        var reason = new Outfit(warband, warrior).WhyNot(item);
        if (reason == EquipReason.None)
            return Serves(warband, warrior, item) ? "" : Localisation.GetString("t.item.locked.nothingnew", ("name", warrior.GetName()));
        if (reason == EquipReason.Unsolveable && MakersOf(item, warrior.warband) is { Count: > 0 } others)
            return Localisation.GetString("t.item.locked.others", ("names", string.Join(", ", others)));
        string why = Localisation.GetString("t.item.locked." + reason.ToString().ToLowerInvariant()), names = TeachersOf(warrior, item);
        if (reason == EquipReason.Skill && names != "") return $"{why} {Localisation.GetString("t.item.locked.learn", ("skill", names))}";
        var other = warband.characters.Find(other => !other.dead && Serves(warband, other, item));
        return other == null ? why : $"{why} {Localisation.GetString("t.item.locked.other", ("name", other.GetName()))}";
    }

    /// <summary>For whom a thing is made that others can't use; empty if the warrior's own people can, or many.</summary>
    static List<string> MakersOf(ItemData item, WarbandType own)
    {
        const int Most = 2;
        var users = Equipment.GetItemManifest()?.GetEntry(item.AssetName)?.warbands ?? own;
        var makers = WarbandTemplate.availableWarbands.Where(type => users.HasFlag(type)).ToList();
        return makers.Contains(own) || makers.Count > Most ? []
            : makers.ConvertAll(type => Localisation.GetString("t.warband.label." + WarbandTemplate.GetWarbandStringFromType(type)));
    }

    /// <summary>The skills by which the warrior would learn to use such things; empty if there are none.</summary>
    static string TeachersOf(CharacterData warrior, ItemData item)
    {
        bool Teaches(SkillData skill) => skill.active && skill.unlocks.Exists(unlock => unlock.type == SkillType.ItemUnlock && unlock.data == item.type);
        return string.Join(", ", PagesOf(warrior).SelectMany(page => page.skills).Where(Teaches).Select(NameOf));
    }

    /// <summary>For a thing that nobody in the warband can use: who could learn it, and by which skill.</summary>
    internal static string ToServeAnybody(WarbandData warband, ItemData item)
    {
        string nobody = Localisation.GetString("t.shop.nobody");
        var pupil = warband.characters.Find(warrior =>
            !warrior.dead && new Outfit(warband, warrior).WhyNot(item) == EquipReason.Skill && TeachersOf(warrior, item) != "");
        return pupil == null ? nobody
            : $"{nobody} {Localisation.GetString("t.shop.pupil", ("name", pupil.GetName()), ("skill", TeachersOf(pupil, item)))}";
    }

    /// <summary>Somebody looks at a thing for the first time: what one has to know of all of its kind.</summary>
    internal static void Explain(ItemData item)
    {
        Metrics.CustomEvent("itemViewed", ("viewedProductID", item.AssetName), ("viewedProductName", item.GetLocalisedName()));
        if (item is CombatItemData { twoHanded: true }) HintManager.ShowHint("twohanded");
        if (item is RangedItemData or ArmourItemData { type: "shield" }) HintManager.ShowHint("lefthanded");
    }

    internal static void Explain(SkillData skill) => DialogBox.Tell("t.skills.name." + skill.id, new("t.skills.desc." + skill.id, skill.Numbers));

    /// <summary>What a skill asks for, a line for each thing, and whether the warrior has it.</summary>
    internal static IEnumerable<(string text, bool isMet)> ToLearn(CharacterData warrior, SkillData skill)
    {
        foreach (var need in skill.dependencies)
        {
            string first = need.items.FirstOrDefault("");
            string what = need.dependencyType switch
            {
                SkillDependencyType.List => string.Join(Localisation.GetString("t.skills.or"), need.items
                    .Select(id => Skills.FindSkill(id, warrior.TreeTypes)).OfType<SkillData>().Select(NameOf)),
                SkillDependencyType.Item => Localisation.GetString("t.item.name." + first),
                SkillDependencyType.Stat => $"{Localisation.GetString("t.stat.label." + first)} {need.threshold}",
                SkillDependencyType.Template => WarbandTemplate.Instance.GetWarbandTemplate(warrior.warband)?.GetWarriorTemplate(first)?.GetLabel() ?? "",
                _ => "",
            };
            if (what != "") yield return (Localisation.GetString("t.skills.needs", ("what", what)), need.IsMet(warrior));
        }
    }

    static string NameOf(SkillData skill) => Localisation.GetString("t.skills.name." + skill.id);

    static IEnumerable<SkillTreeData> PagesOf(CharacterData warrior) =>
        warrior.TreeTypes.Select(tree => Skills.GetSkillTree(tree.type, warrior.TreeTypes)).OfType<SkillTreeData>();
}
