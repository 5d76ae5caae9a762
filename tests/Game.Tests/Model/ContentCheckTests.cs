namespace Korvessa.Tests;

public class ContentCheckTests
{
    [Test]
    public void TheContentHasNoFaults()
    {
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        Assert.That(ContentCheck.Faults(), Is.Empty);
        Assert.That(world.log.Errors, Is.Empty);
    }

    /// <summary>What an author does on a bad day: a file, what stood there, what stands there now, and what the check says.</summary>
    static readonly (string file, string was, string now, string fault)[] slips =
    [
        ("items/pouch.json", "\"ability\": \"ale\"", "\"ability\": \"beer\"", "items/pouch.json: human_ale: there is no ability \"beer\""),
        ("items/pouch.json", "\"ale_used\"", "\"ale_spilt\"", "items/pouch.json: human_ale: there is no effect \"ale_spilt\""),
        ("spells/wizards.json", "\"spell_fireball_hit\"", "\"spell_fizz\"", "spells/fireball: there is no sound \"spell_fizz\""),
        ("spells/grivnak.json", "\"min\": 1, \"max\": 3", "\"min\": 3, \"max\": 2", "spells/ratspawn: min 3 is more than max 2"),
        ("skills/grivnak.json", "Spell warpfire", "Spell wharffire", "skills/grivnak_magic: wellfire: there is no Spell \"wharffire\""),
        ("items/household.json", "\"icons,candle\"", "\"icons,cake\"", "items/household.json: undead_grave_candle: there is no icon \"icons,cake\""),
        ("items/companions.json", "packmaster,whisperer", "beekeeper", "items/companions.json: grivnak_giant_rat: it follows nobody of grivnak_warband"),
        ("items/pouch.json", ", \"info\": \"t.item.info.spyglass\"", "", "items/pouch.json: human_spyglass: nothing tells the player what it does"),
        ("translation/en/items.json", "t.item.name.human.rope", "t.item.name.human.robe",
            "items/pouch.json: human_rope: there is no text \"t.item.name.human.rope\""),
        ("translation/en/skills.json", "__range__", "__reach__",
            "skills/wizard_magic: spark: it has not all numbers that \"t.skills.desc.spark\" tells"),
        ("translation/en/skills.json", "from across the street. Ballistic Skill +15", "from across the street. Ballistic Skill +10",
            "skills/human_shooting: steadyhand2: \"t.skills.desc.steadyhand2\" doesn't say \"Ballistic Skill +15\""),
        ("skills/priest.json", "\"unlocks\": \"Spell healinghand\"", "\"unlocks\": \"Spell healinghand\", \"dependencies\": \"mending2\"",
            "skills/priest_magic: mending: it can never be learnt"),
        ("skills/human.json", "\"unlocks\": \"Ability sidestep, Stat weaponskill\"", "\"unlocks\": \"SkillUnlock catslives\"",
            "skills/human_speed: sidestep: learning it teaches it again, without end"),
        ("skills/human.json", "\"unlocks\": \"Ability dodgewound\"", "\"unlocks\": \"SkillUnlock sidestep\"",
            "skills/human_speed: catslives: learning it teaches it again, without end"),
        ("abilities/habits.json", "\"key\": \"reaction\"", "\"key\": \"reactions\"", "abilities/firstblow: nobody asks for \"reactions\""),
        ("abilities/habits.json", "\"key\": \"combatbreak\"", "\"key\": \"stun\"",
            "abilities/partinggift: \"stun\" is asked too often to be answered by chance"),
        ("abilities/habits.json", "\"key\": \"routreroll\"", "\"key\": \"dodgewound\"",
            "abilities/lastlantern: it has to be called \"dodgewound\", or it would never be used up"),
        ("skills/possessed.json", "icons,gift_soul", "icons,gift_greater",
            "skills/possessed_possession: greatergift and daemonsoul have the same icon"),
        ("warbands/grivnak.json", "icons/factions,grivnak", "icons/factions,cousins", "warbands/grivnak_warband: there is no icon \"icons/factions,cousins\""),
        ("warbands/grivnak.json", "right=grivnak_whip", "right=human_sword_1",
            "warbands/grivnak_packmaster: it begins with \"human_sword_1\", which it may not use in grivnak_warband"),
        ("warbands/vandmark.json", "warbands,watchdog_heads", "warbands,bone_heads",
            "warbands/vandmark_watchdog: a dog can't wear bone_heads, which are for undead"),
        ("warbands/hired.json", "\"cellar_boxer\": {", "\"cellar_boxer\": { \"body\": \"nobody\",",
            "warbands/hired_cellar_boxer: nobody carves the model \"bodies,nobody\""),
        ("items/pouch.json", "gear,rope", "gear,robe", "items/pouch.json: human_rope: nobody carves the model \"gear,robe\""),
        ("warbands/undead.json", "\"leader\": \"necromancer\"", "\"leader\": \"zombie\"", "warbands/undead_warband: its leader is missing from its people"),
        ("core/scenariodata.json", "\"unlockOrder\": 7,", "\"unlockOrder\": 8,", "core/scenariodata: not each stage from 0 to 51 opens one place"),
        ("core/scenariodata.json", "\"pickupType\": \"urn\"", "\"pickupType\": \"urns\"", "core/scenariodata: place 3: there is no find \"urns\""),
        ("core/scenariodata.json", ", \"DefendTheFind Middle 8\"", "", "core/scenariodata: scenarioTimes: nobody can choose a DefendTheFind, for it has no time"),
        ("icons/custom/icons.json", "icons/emblems,boot", "icons/emblems,bot", "icons/custom/boot: there is no icon \"icons/emblems,bot\""),
        ("dialogue/grivnak_dialogue.json", "grivnak.flee.1", "grivnak.flea.1", "dialogue/grivnak_dialogue: there is no text \"t.dialogue.grivnak.flea.1\""),
        ("glyphs/shapes.json", "\"element\": \"South\"", "\"element\": \"Sooth\"", "glyphs/shapes: no gamepad has a button \"Sooth\""),
        ("maps/map2.txt", "&", "@", "maps/map2: there are 0 grounds to defend, so a battle for them may end in a draw"),
    ];

    [Test]
    public void EverySlipIsNamedAtOnceWithItsPlace()
    {
        string content = RealContent.Copy();
        try
        {
            foreach (var (file, was, now, _) in slips)
            {
                // What English lacks, no other language may have.
                foreach (string lang in file.Contains("/en/") ? Localisation.available : ["en"])
                {
                    string path = Path.Combine(content, file.Replace("/en/", $"/{lang}/")), text = File.ReadAllText(path);
                    if (lang == "en") Assert.That(text, Does.Contain(was), file);
                    File.WriteAllText(path, text.Replace(was, now));
                }
            }

            File.Delete(Path.Combine(content, "core/colours.json"));

            using var world = DataWorld.Make(bundles: DataWorld.BundlesOf(content));
            var named = slips.Select(slip => slip.fault).Append("there is no TeamColourData \"colours\" in the bundle \"core\"");
            Assert.That(named, Is.SubsetOf(ContentCheck.Faults()));
        }
        finally { Directory.Delete(content, recursive: true); }
    }
}
