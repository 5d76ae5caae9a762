/*
 * Gives abilities to warriors and compares what they change with worked numbers. Most tests make a
 * Muster, add an ability, bring about the moment it waits for and then read a stat or put a
 * question through the warrior, so that the way from AddAbility to the answer is covered too. The
 * first test goes through the game's own manifest instead and passes null where a battle would be.
 */
namespace Korvessa.Tests.Battle;

public class AbilityTests
{
    /// <summary>
    /// The list holds questions answered by a whole number; those with a yes or no have another
    /// type and don't fit in. Each is put with 10 as the value to start from.
    /// </summary>
    static readonly Question<int>[] questions =
    [
        Question.Weight, Question.Shots, Question.RangedStrength, Question.SpellBonus, Question.ArmourPenalty, Question.LeaderRange,
        Question.ItemRarity, Question.ItemCost,
    ];

    /// <summary>Each ability of the game finds its class, and its class can be asked anything at home without a battle.</summary>
    [Test]
    public void TheCampMayAskEveryAbilityAnything()
    {
        using var world = DataWorld.Make();
        var warrior = DataWorld.Found(world, "vandmark", 1).characters[0];
        var abilities = ((AbilityManifest)world.bundles.Read("abilities", "ability_manifest")!).entries;
        // An empty manifest would let the loop pass without checking anything.
        Assert.That(abilities, Has.Count.GreaterThan(60));
        foreach (var ability in abilities.Cast<Ability>())
        {
            // An entry that is exactly an Ability has found no class of its own. The asset name
            // tells which one it was.
            Assert.That(ability.GetType(), Is.Not.EqualTo(typeof(Ability)), ability.AssetName);
            foreach (var stat in Enum.GetValues<Characteristic>()) ability.ApplyToStat(null, warrior, stat, 0);
            foreach (var question in questions) ability.Apply(null, warrior, question, 10);
            Assert.That(ability.Activate(null));
        }
    }

    /// <summary>
    /// Half of 15 is 7 and half of -15 is -7: the half is cut towards zero, as whole numbers are
    /// divided in C#, so a drawback isn't rounded to -8.
    /// </summary>
    [TestCase(15, true, ExpectedResult = 7)]
    [TestCase(-15, true, ExpectedResult = -7)]
    [TestCase(15, false, ExpectedResult = 15)]
    public int WhatHelpsNowAndThenCountsHalf(int bonus, bool conditional) =>
        new SimpleStatAbility { conditional = conditional, stats = [new() { stat = Characteristic.Strength, bonus = bonus }] }
            .GetPowerStatBonus(new CharacterData(), Characteristic.Strength, 0);

    /// <summary>The last one that answers for itself decides; later ones may add to it.</summary>
    [Test]
    public void AnswersAreHandedOn()
    {
        using var muster = new Muster();
        var warrior = muster.Tall.characters[0];
        foreach (bool value in new[] { true, false }) warrior.AddAbility(new SimpleBoolAbility { key = Question.Reroll, value = value });
        foreach (Ability ability in new Ability[] { new RendingClawsAbility(), new PerfectKillerAbility() }) warrior.AddAbility(ability);
        // The value put in is what the abilities start from. Of the two with the same key, the
        // later false replaces the earlier true, and an enemy's defence of 70 comes out as 35.
        Assert.That((warrior.ApplyAbilities(Question.Reroll, false), warrior.ApplyAbilities(Question.EnemyDefence, 70)), Is.EqualTo((false, 35)));
    }

    [TestCase(0, ExpectedResult = "standing")]
    [TestCase(-1, ExpectedResult = "stunned")]
    [TestCase(-2, ExpectedResult = "out of action")]
    public string HardToKill(int hitPoints)
    {
        using var muster = new Muster();
        var warrior = muster.Tall.characters[0];
        // Four wounds replace the plain warrior's ten. With them he still stands at 0, is stunned
        // at -1 and is out of action at -2.
        warrior.GetStatLine().Wounds = 4;
        warrior.AddAbility(new HardToKillAbility());
        warrior.HitPoints = hitPoints;
        return warrior.isOutOfAction() ? "out of action" : warrior.isStunned() ? "stunned" : "standing";
    }

    /// <summary>
    /// Each row holds an ability, a moment and the expected Weapon Skill and Attacks. Unaided these
    /// are 30 and 1; a charging berserker gives up 10 skill for one more attack and so shows 20 2.
    /// ItsMomentComes compares the moments as text, so a new one has to be handled there too, or it
    /// counts as no moment at all.
    /// </summary>
    static readonly object[] moments =
    [
        new object[] { new BerserkerAbility(), "charging", "20 2" },
        new object[] { new BerserkerAbility(), "", "30 1" },
        new object[] { new ChargeAbility(), "charging", "45 1" },
        new object[] { new CombatAttacksAbility(), "fighting two", "30 2" },
        new object[] { new CombatAttacksAbility(), "fighting one", "30 1" },
        new object[] { new PitFighterAbility(), "in cover", "40 1" },
        new object[] { Held(Characteristic.WeaponSkill, 5), "", "25 1" },
        new object[] { Held(Characteristic.Attacks, 1), "", "30 1" }, // never the last of it
    ];

    /// <summary>
    /// The bonus is written as a positive number but taken away: 30 - 5 leaves a skill of 25, while
    /// 1 - 1 still leaves one attack.
    /// </summary>
    static TentacleAbility Held(Characteristic stat, int bonus) => new() { stats = [new() { stat = stat, bonus = bonus }] };

    /// <summary>Weapon Skill and Attacks of a plain warrior, at the moment for which the ability waits and at others.</summary>
    [TestCaseSource(nameof(moments))]
    public void ItsMomentComes(Ability ability, string when, string expected)
    {
        using var muster = new Muster();
        // At this z, an x of -5 stands in cover and 21 in the open.
        var warrior = muster.At(muster.Tall, 0, when == "in cover" ? -5 : 21, -9);
        warrior.AddAbility(ability);
        warrior.charging = when == "charging";
        // Being in the combat list is enough to count as fighting; the foes are not moved next to
        // him.
        for (int i = 0; i < (when == "fighting two" ? 2 : when == "fighting one" ? 1 : 0); i++) warrior.AddToCombatList(muster.Small.characters[i]);
        Assert.That($"{warrior.GetWeaponSkill()} {warrior.GetAttacks()}", Is.EqualTo(expected));
    }

    [Test]
    public void AnOgreWithoutCompanyLosesTheThread()
    {
        using var muster = new Muster("plain plain", "plain");
        var ogre = muster.At(muster.Tall, 0, 1, -21);
        ogre.AddAbility(new OgreStupidityAbility());
        // The friend is first about 46 away, which is no company, and later 2 away. StartTurn
        // judges anew each time, so the second call also lifts the stupidity that the first one
        // brought.
        muster.At(muster.Tall, 1, 21, 21);
        ogre.StartTurn();
        Assert.That(ogre.GetMentalState(), Is.EqualTo(MentalState.Stupid));
        muster.At(muster.Tall, 1, 3, -21);
        ogre.StartTurn();
        Assert.That(ogre.GetMentalState(), Is.EqualTo(MentalState.None));
    }

    /// <summary>Even if the friend is one too: they would ask each other for ever.</summary>
    [TestCase(3, 70, ExpectedResult = 70)]
    [TestCase(3, 10, ExpectedResult = 20)] // fear it has of its own
    [TestCase(21, 70, ExpectedResult = 20)] // too far away to be heard
    public int AnEchoRepeatsAFriendsCourage(int away, int courage)
    {
        using var muster = new Muster("plain plain", "plain");
        // The echo stands at x 1 and away is the friend's x, so 3 puts them 2 apart and 21 puts
        // them 20 apart. In hearing, the higher of both values counts: 70 beats his own 20, but 10
        // doesn't.
        var (echo, friend) = (muster.At(muster.Tall, 0, 1, -21), muster.At(muster.Tall, 1, away, -21));
        (echo.GetStatLine().Leadership, friend.GetStatLine().Leadership) = (20, courage);
        foreach (var one in new[] { echo, friend }) one.AddAbility(new EchoAbility());
        return echo.GetLeadership();
    }

    /// <summary>Some abilities draw from the game's own stream, whether or not anybody plays.</summary>
    [Test]
    public void ItsLuckBelongsToTheBattle()
    {
        // Makes a whole new battle for each call, so that only the seed and the pause can make a
        // difference. The large maximum makes it unlikely that two seeds find the same sum by
        // chance.
        int Find(int seed, float pause)
        {
            using var muster = new Muster(seed: seed);
            muster.world.Run(seconds: pause);
            muster.Tall.characters[0].AddAbility(new TreasureGoldAbility { max = 1_000_000 });
            return muster.Tall.characters[0].ApplyAbilities(Question.TreasureGold, 0);
        }
        Assert.That(Find(seed: 7, pause: 1), Is.EqualTo(Find(seed: 7, pause: 0)).And.Not.EqualTo(Find(seed: 8, pause: 0)));
    }

    [Test]
    public void AHerbHealsAndIsUsedUp()
    {
        using var muster = new Muster();
        var warrior = muster.Tall.characters[0];
        warrior.HitPoints = 1;
        var herb = (ConsumableItemData)muster.world.bundles.Read("items", "herb")!;
        // Healing goes up to the warrior's 10 wounds. Hit points that are already above them stay
        // as they are, and Activate still returns true.
        Assert.That((herb.Activate(warrior), warrior.HitPoints), Is.EqualTo((true, 10)));
        warrior.HitPoints = 14; // lent by somebody else
        Assert.That((herb.Activate(warrior), warrior.HitPoints), Is.EqualTo((true, 14)));
    }
}
