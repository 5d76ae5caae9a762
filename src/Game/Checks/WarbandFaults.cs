namespace Korvessa;

sealed class WarbandFaults(ContentCheck check)
{
    internal void Find()
    {
        foreach (var faction in check.factions) Look(faction, "warbands/" + faction.AssetName);
    }

    void Look(WarbandTemplateData faction, string place)
    {
        string label = "t.warband.label." + WarbandTemplate.GetWarbandStringFromType(faction.type);
        string[] names = [label, faction.name, faction.description, faction.campName, faction.tavernName, faction.templeName, faction.departure];
        foreach (string key in names.Concat(faction.info)) check.Text(place, key);
        if (faction.fightName != "") check.Text(place, faction.fightName);
        foreach (string scene in new[] { faction.campScene, faction.tavernScene })
            check.Unless(Kinds.Find<Scene>(scene) != null, place, $"no scene is called \"{scene}\"");
        check.Unless(faction.warriorLimit is > 0 and <= WarbandData.MaxWarriors, place, $"a warband can't have {faction.warriorLimit} warriors");
        check.Unless(faction.leaderTemplate is { leader: true }, place, "its leader is none");
        check.Unless(faction.templates.Exists(kind => kind.id == faction.leaderTemplate?.id), place, "its leader is missing from its people");
        foreach (string id in new[] { "agent", "avatar" })
            check.Unless(faction.templates.Exists(kind => kind.id == id), place, $"it has no \"{id}\"");
        check.Icon(place, faction.icon);
        LookAtGuide(faction, place);
        LookAtRivals(faction, place);

        var kinds = faction.All().ToList();
        check.Unique(place, kinds.Select(kind => kind.id));
        // Items name kinds of warriors in one text, where a part of a longer id would match too.
        foreach (var (one, other) in from one in kinds from other in kinds where one.id != other.id && other.id.Contains(one.id) select (one, other))
            check.Fault(place, $"\"{one.id}\" is part of \"{other.id}\"");
        foreach (var kind in kinds) Look(kind, faction, $"warbands/{kind.AssetName}");
    }

    /// <summary>Everybody has a guide in the camp, who also speaks in the lessons of those that have any.</summary>
    void LookAtGuide(WarbandTemplateData faction, string place)
    {
        string type = WarbandTemplate.GetWarbandStringFromType(faction.type);
        check.Text(place, "t.guide.name." + type);
        check.Text(place, "t.shards.npctext." + type);
        if (!faction.hasTutorial) return;
        check.Text(place, "t.tutorial.battle.narrative." + type);
        // The sisters' first battle is a turn shorter.
        foreach (char letter in type == "sisters" ? "abcdefhik" : "abcdefghik") check.Text(place, $"t.tutorial.battle.npctext.{type}.{letter}");
        foreach (string lesson in new[] { "hire", "camp", "campaign" })
            foreach (char letter in "ab") check.Text(place, $"t.tutorial.npctext.{lesson}.{type}.{letter}");
        foreach (string lesson in new[] { "roster", "equip" }) check.Text(place, $"t.tutorial.npctext.{lesson}.{type}");
        string foes = faction.firstFoes;
        check.Unless(check.source.Read("warbands", foes + "_enemy") is TextAsset, place, $"its first opponents, \"{foes}\", are missing");
        check.Text(place, "t.warband.first." + foes);
    }

    /// <summary>As foes they come under names that the game gives them.</summary>
    void LookAtRivals(WarbandTemplateData faction, string place)
    {
        string type = WarbandTemplate.GetWarbandStringFromType(faction.type);
        for (int i = 1; i <= Rivals.NamesOfFaction; i++) check.Text(place, $"t.warband.rival.{type}.{i}");
    }

    void Look(WarriorTemplateData kind, WarbandTemplateData faction, string place)
    {
        check.Text(place, $"t.{kind.TextId}.label");
        check.Text(place, $"t.{kind.TextId}.description");
        foreach (string key in kind.attributes) check.Text(place, key);
        foreach (string ability in kind.abilities) check.Ability(place, ability);
        check.Model(place, $"{kind.bodyBundle},{kind.body}");
        foreach (var head in kind.headSettings?.heads ?? []) check.Model(place, $"{head.bundle},{head.visual}");
        check.Unless(kind.race != "", place, "it has no race");
        check.Unless(kind.colours is { Count: > 0 }, place, "it has no colours");
        check.Unless(kind.headSettings is { heads.Count: > 0, hairChances.Count: > 0 }, place, "its heads or hair are missing");
        if (kind.headSettings is { } looks)
            check.Unless(looks.races.Contains(kind.race), place,
                $"a {kind.race} can't wear {looks.AssetName}, which are for {string.Join(" and ", looks.races)}");
        bool hasHand = check.manifest.GetEntry(kind.unarmedItem) is { slot: ItemSlot.RightHand };
        check.Unless(hasHand, place, $"\"{kind.unarmedItem}\" is nothing for a bare right hand");
        LookAtStats(kind, place);
        LookAtSkills(kind, place);
        LookAtEquipment(kind, faction, place);
    }

    void LookAtStats(WarriorTemplateData kind, string place)
    {
        // Pets appear in the middle of live battles, where both players have to get the same one.
        check.Unless(kind.type != WarriorType.Creature || kind.equipment.Count == 1, place, "a creature's equipment can't be drawn");
        foreach (var range in kind.stats)
        {
            check.Unless(range.min <= range.max, place, $"{range.stat} from {range.min} to {range.max} is upside down");
            check.Unless(kind.type != WarriorType.Creature || range.min == range.max, place, $"a creature's {range.stat} can't be drawn");
        }
        check.Unless(kind.GetStatData(Characteristic.Wounds) is { min: > 0 }, place, "it has no wounds to lose");
    }

    void LookAtSkills(WarriorTemplateData kind, string place)
    {
        var trees = kind.treeTypes.Select(tree => (tree, skills: Skills.LoadSkillTree(tree.type, tree.prefix))).ToList();
        foreach (var (tree, skills) in trees)
            check.Unless(skills != null, place, $"there are no skills \"{Skills.TreeName(tree.type, tree.prefix)}\"");
        check.Unique(place, trees.SelectMany(tree => tree.skills?.skills ?? []).Select(skill => skill.id));
        foreach (string skill in kind.skills)
            check.Unless(Skills.FindSkill(skill, kind.treeTypes) != null, place, $"none of its trees has \"{skill}\"");
    }

    void LookAtEquipment(WarriorTemplateData kind, WarbandTemplateData faction, string place)
    {
        var warrior = faction.GenerateCharacter(kind, new GameRandom(1));
        foreach (var worn in kind.equipment.SelectMany(set => set.slots).Where(worn => !worn.IsEmpty))
            foreach (string item in worn.item.Split(','))
            {
                if (check.manifest.GetEntry(item) is not { } entry) check.Fault(place, $"there is no item \"{item}\"");
                else if (entry.slot != worn.slotType) check.Fault(place, $"\"{item}\" is for {entry.slot}, not for {worn.slotType}");
                else if (!warrior.CanEquip(entry, out _)) check.Fault(place, $"it begins with \"{item}\", which it may not use in {faction.AssetName}");
            }
    }
}
