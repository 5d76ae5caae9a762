namespace Korvessa;

sealed class ItemFaults(ContentCheck check)
{
    /// <summary>What the rules, the computer's warbands and the lessons ask for by name.</summary>
    static readonly string[] named =
    [
        "fist", "ghoul_claws", "ghoul_unarmoured_1", "ghoul_unarmoured_2", "possessed_great_claw", "possessed_darksoul",
        "undead_zombie", "silver_arrows", "blessed_water", "halfling_cook_book", "map_of_korvessa",
        "human_dagger_1", "human_sword_1", "human_axe_1", "human_hammer_1", "human_great_axe_1", "human_great_hammer_1",
        "human_long_sword_1", "human_buckler_1", "human_shield_1", "human_bow", "human_short_bow", "human_long_bow",
        "human_pistol", "human_light_armour_2", "human_medium_armour_3", "human_thrown_knife", "human_healing_herb",
        "human_mandrake", "human_crimson", "human_powder", "human_arrows", "grivnak_dagger", "grivnak_throwing_knife",
    ];

    internal void Find()
    {
        foreach (string item in named) check.Item("items", item);
        check.Unique("items", check.manifest.entries.Select(entry => entry.name));
        foreach (var item in check.items) Look(item, check.manifest.GetEntry(item.AssetName)!);
    }

    void Look(ItemData item, ItemManifestEntry entry)
    {
        string place = ContentCheck.PlaceOf(entry);
        check.Text(place, "t.item.name." + entry.name);
        check.Text(place, "t.item.desc." + entry.name);
        foreach (string key in item.info) check.Text(place, key, item.Numbers);
        check.Unless(item.info.Count > 0 || TellsByNumbers(item), place, "nothing tells the player what it does");
        check.Icon(place, item.icon);
        if (item.usedEffect != "") check.Effect(place, item.usedEffect);
        if (item.usedSound != "") check.Sound(place, item.usedSound);
        if (item.activeEffect != "") check.Effect(place, item.activeEffect);
        check.Unless(!entry.includeTemplates.Contains(' '), place, "a list of kinds of warriors has commas and no blanks");
        var looks = item.variantSets.SelectMany(set => set.varients).Select(look => look.location);
        foreach (string model in item.variants.Select(variant => variant.model).Concat(looks).Append(item.model))
            if (model != "") check.Model(place, model);
        foreach (var set in item.variantSets)
            check.Unless(set.varients.Exists(theme => theme.name == SlotData.NoTheme), place, "its themes lack the plain one");
        if (item is ConsumableItemData { ability: var drunk }) check.Ability(place, drunk);
        if (item is AbilityItemData { ability: var carried }) check.Ability(place, carried);
        if (item is SpellItemData { spell: var cast }) check.Unless(SpellData.GetAsset(cast) != null, place, $"there is no spell \"{cast}\"");
        if (item is PetItemData pet) Look(pet, entry, place);
        check.Unless(IsOfUse(item, entry), place, "nobody who may have it can ever use it");
    }

    static bool TellsByNumbers(ItemData item) => item is CombatItemData or ArmourItemData or PetItemData || item.spellBonus > 0;

    void Look(PetItemData pet, ItemManifestEntry entry, string place)
    {
        foreach (var faction in check.factions.Where(faction => (faction.type & entry.warbands) != 0))
        {
            bool isKnown = faction.creatureTemplates.Exists(creature => creature.id == pet.template);
            check.Unless(isKnown, place, $"{faction.AssetName} has no creature \"{pet.template}\"");
            bool isWanted = pet.requiredWarrior == "" || faction.templates.Exists(owner => pet.requiredWarrior.Contains(owner.id));
            check.Unless(isWanted, place, $"it follows nobody of {faction.AssetName}");
        }
    }

    bool IsOfUse(ItemData item, ItemManifestEntry entry)
    {
        if (!item.valid) return true;
        var people = check.factions.SelectMany(faction => faction.All().Select(kind => (faction, kind))).ToList();
        if (people.Exists(one => one.kind.unarmedItem == entry.name)) return true;
        bool isForLater = (entry.warbands & ~check.factions.Aggregate(WarbandType.None, (all, faction) => all | faction.type)) != 0;
        var owners = people.FindAll(one => (one.faction.type & entry.warbands) != 0 || entry.IncludesTemplate(one.kind.id));
        return isForLater || owners.Exists(owner => CanLearn(owner.kind, entry.type));
    }

    /// <summary>Whether the kind of warrior uses the type from the start, or can learn to.</summary>
    static bool CanLearn(WarriorTemplateData kind, string type) => kind.unlocks.Contains(type)
        || kind.treeTypes.Exists(tree => Skills.LoadSkillTree(tree.type, tree.prefix)?.skills
            .Exists(skill => skill.unlocks.Exists(unlock => unlock.type == SkillType.ItemUnlock && unlock.data == type)) == true);
}
