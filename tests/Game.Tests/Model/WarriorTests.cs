using System.Text;

namespace Korvessa.Tests;

public class WarriorTests
{
    [TestCase(-4, ExpectedResult = 1)]
    [TestCase(1, ExpectedResult = 1)]
    [TestCase(2, ExpectedResult = 2)]
    [TestCase(5, ExpectedResult = 2)]
    [TestCase(6, ExpectedResult = 3)]
    [TestCase(int.MaxValue, ExpectedResult = 46341)]
    public int LevelAt(int xp) => Skills.CalculateLevel(xp);

    [Test]
    public void PowerHasAnAnswerForABrokenAim()
    {
        var archer = new WarriorPower.Numbers { ballisticSkill = 30, rangedStrength = 30, shots = 1, wounds = 10, move = 4 };
        Assert.That(WarriorPower.Of(archer with { accuracy = 0 }), Is.EqualTo(WarriorPower.Of(archer with { accuracy = 1 })).And.LessThan(100));
    }

    /// <summary>Somebody who can learn these skills and no others.</summary>
    static CharacterData Pupil(World world, SkillTreeType subject, params List<SkillData> skills)
    {
        string tree = Skills.TreeName(subject, "odd");
        var bundle = new BundleWriter("skills");
        bundle.AddRecord(tree, new SkillTreeData { type = subject, skills = skills });
        bundle.Add("skilltree_manifest", "skill_trees", Encoding.UTF8.GetBytes($$"""{"entries":["skills,{{tree}}"]}"""));
        world.bundles = new BundleSource(); // the game's own is for all tests
        world.bundles.Add(bundle);
        DataWorld.Finish(world, Skills.Init());
        var warrior = new CharacterData();
        warrior.TreeTypes.Add(new TreeTypeData { type = subject, prefix = "odd" });
        return warrior;
    }

    [TestCase(SkillType.Stat, SkillType.Spell, ExpectedResult = true)] // the spell is the second that it teaches
    [TestCase(SkillType.Stat, SkillType.SpellLevel, ExpectedResult = false)]
    public bool PowerGrowsWith(SkillType kind, SkillType taught)
    {
        using var world = DataWorld.Make();
        var warrior = Pupil(world, SkillTreeType.Magic, new SkillData { id = "spark", type = SkillType.Spell, unlocks = [new() { type = SkillType.Spell, data = "fireball" }] },
            new SkillData { id = "hat", type = kind, unlocks = [new() { data = "wounds" }, new() { type = taught, data = "fireball", value = 10 }] });
        warrior.skills.Add("spark");
        float before = warrior.GetSpellPower();
        warrior.skills.Add("hat");
        return warrior.GetSpellPower() > before;
    }

    [TestCase("human_hammer_pair_1", ExpectedResult = 10)]
    [TestCase("human_axe_pair_1", ExpectedResult = 0)]
    public int WhoKnowsHeavyWeaponsStrikesBetterWithTwoHammers(string weapon)
    {
        using var world = DataWorld.Make();
        var warrior = DataWorld.Found(world, "vandmark", seed: 1, size: 1).characters[0];
        warrior.items.SetSlotItem(ItemSlot.RightHand, weapon);
        DataWorld.Finish(world, warrior.RefreshAtOnce());
        int before = warrior.GetStatBonus(Characteristic.WeaponSkill);
        Skills.UnlockSkill(warrior, Skills.FindSkill("anythingheavy", warrior.TreeTypes)!);
        DataWorld.Finish(world, warrior.RefreshAtOnce());
        return warrior.GetStatBonus(Characteristic.WeaponSkill) - before;
    }

    /// <summary>Whoever practises outside the books casts better, but is feared no more than before.</summary>
    [Test]
    public void PracticeHelpsWhereverItWasLearnt()
    {
        using var world = DataWorld.Make();
        var warrior = Pupil(world, SkillTreeType.Academic,
            new SkillData { id = "sermon", type = SkillType.SpellLevel, unlocks = [new() { type = SkillType.SpellLevel, data = "fireball", value = 20 }] });
        var (chance, power) = (warrior.GetCastChance("fireball"), warrior.GetSpellPower());
        warrior.skills.Add("sermon");
        Assert.That((warrior.GetCastChance("fireball") - chance, warrior.GetSpellPower() - power), Is.EqualTo((20, 0f)));
    }

    /// <summary>As in a battle, which looks into each pouch.</summary>
    [Test]
    public void EachOfTwoEqualBooksHelps()
    {
        using var world = DataWorld.Make();
        var warrior = DataWorld.Found(world, "vandmark", seed: 1, size: 1).characters[0];
        int BonusWith(int books)
        {
            for (int i = 0; i < EquipmentData.POUCH_COUNT; i++) warrior.items.SetPouchItem(i, i < books ? "undead_household_book" : "");
            DataWorld.Finish(world, warrior.RefreshAtOnce());
            return warrior.GetSpellBonus();
        }
        Assert.That(new[] { 1, 2, 1 }.Select(BonusWith), Is.EqualTo(new[] { 5, 10, 5 }));
    }

    [Test]
    public void SkillsThatTeachEachOtherEnd()
    {
        using var world = new World();
        var warrior = Pupil(world, SkillTreeType.Combat,
            new SkillData { id = "egg", unlocks = [new() { type = SkillType.SkillUnlock, data = "hen" }, new() { data = "strength" }] },
            new SkillData { id = "hen", unlocks = [new() { type = SkillType.SkillUnlock, data = "egg" }, new() { data = "wounds" }, new() { data = "attacks" }] });
        Skills.UnlockSkill(warrior, Skills.FindSkill("egg", warrior.TreeTypes)!);
        Assert.That(warrior.skills, Is.EqualTo(new[] { "egg", "hen" }));
        Assert.That(new[] { Characteristic.Strength, Characteristic.Wounds, Characteristic.Attacks }.Select(warrior.stats.Get), Is.EqualTo(new[] { 5, 3, 1 }));
    }

    [Test]
    public void PlacesInTheCampAreTakenFromTheFront()
    {
        var warband = new WarbandData();
        for (int i = 0; i < 9; i++) warband.AddCharacter(new CharacterData());
        Assert.That(warband.characters.Select(warrior => warrior.slot), Is.EqualTo(Enumerable.Range(0, 8)), "the ninth stays outside");
        warband.characters[2].dead = true;
        var heir = warband.AddCharacter(new CharacterData());
        Assert.That((heir.slot, heir.id, warband.highestCharacterCount), Is.EqualTo((2, 8, 9)));
    }

    [Test]
    public void AStoppedRefreshCanBeginAgain()
    {
        using var world = DataWorld.Make();
        var warrior = DataWorld.Found(world, "vandmark", seed: 1, size: 1).characters[0];
        warrior.ClearAttributes();
        Assert.That(warrior.GetWeight() + warrior.GetAbilityCache().Length, Is.Zero);
        var refresh = world.tasks.Start(warrior.RefreshAttributes());
        refresh.Stop();
        warrior.ClearAttributes();
        DataWorld.Finish(world, warrior.RefreshAttributes());
        Assert.That(warrior.FindItemInSlot(ItemSlot.RightHand), Is.Not.Null);
    }
}
