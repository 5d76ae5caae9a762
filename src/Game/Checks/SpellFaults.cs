namespace Korvessa;

/// <summary>What spells name has to be there, and what they do has to come to an end.</summary>
sealed class SpellFaults(ContentCheck check)
{
    internal void Find()
    {
        var manifest = check.Need<QN.Util.AssetManifest>("core", "spell_manifest");
        check.Unique("spells", manifest.entries);
        foreach (string id in check.source.NamesIn("spells"))
            if (check.source.Read("spells", id) is Spell spell) Look(spell, "spells/" + id);
    }

    void Look(Spell spell, string place)
    {
        check.Text(place, "t.spell.name." + spell.AssetName);
        check.Icon(place, spell.icon);
        check.Unless(!spell.AssetName.Contains('_'), place, "its records use \"_\" for something else");
        check.Unless(!spell.freeAction || spell.IsInnate, place, "as a free action it could be tried for ever");
        if (spell.ability != "") check.Ability(place, spell.ability);
        foreach (var field in spell.GetType().GetFields()) LookAtBounds(spell, field.Name, place);
        foreach (string effect in SpellEffects.Of(spell)) check.Effect(place, effect);
        foreach (string sound in spell.NamedBy("clip")) check.Sound(place, sound);
        foreach (string model in spell.NamedBy("model")) check.Model(place, model);
        foreach (string item in NamedIn(spell, "item", "itemName", "tailData")) check.Item(place, item);
        foreach (string kind in NamedIn(spell, "template", "templateName", "validTargets", "validTemplates", "invalidTargets", "excludeList", "warriorTypes"))
            check.Unless(Factions(kind).Any(), place, $"there is no kind of warrior \"{kind}\"");
        if (spell is FreeTurnSpell { warriorTypes: var servants })
            foreach (string kind in servants.Where(kind => Factions(kind).Any(found => CanCast(found, spell.AssetName))))
                check.Fault(place, $"a \"{kind}\" can learn it too, and the two would never stop");
    }

    /// <summary>A draw between bounds that are upside down is an error in the middle of a battle.</summary>
    void LookAtBounds(Spell spell, string least, string place)
    {
        string most = least.Replace("min", "max").Replace("Min", "Max");
        if (most != least && Value(most) is int upper && Value(least) is int lower)
            check.Unless(lower <= upper, place, $"{least} {lower} is more than {most} {upper}");

        object? Value(string field) => spell.GetType().GetField(field)?.GetValue(spell);
    }

    static IEnumerable<string> NamedIn(Spell spell, params string[] fields) =>
        fields.Select(field => spell.GetType().GetField(field)?.GetValue(spell)).SelectMany(named => named switch
        {
            string one => [one],
            List<string> several => several,
            _ => Enumerable.Empty<string>(),
        });

    IEnumerable<WarriorTemplateData> Factions(string kind) => check.factions.Select(faction => faction.GetWarriorTemplate(kind)).OfType<WarriorTemplateData>();

    static bool CanCast(WarriorTemplateData kind, string spell) => kind.treeTypes.Exists(tree => Skills.LoadSkillTree(tree.type, tree.prefix)?.skills
        .Exists(skill => skill.unlocks.Exists(unlock => unlock.type == SkillType.Spell && unlock.data == spell)) == true);
}
