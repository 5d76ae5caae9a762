namespace Korvessa.Tests.Battle;

/// <summary>Plain warriors have 30 in every skill, Move 4, Attacks 1, Leadership 50 and 10 wounds. Each row changes one thing.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class NumbersTests : IDisposable
{
    readonly Muster muster = new();

    public void Dispose() => muster.Dispose();

    static CombatItemData Weapon(string type, Characteristic stat = Characteristic.None, int value = 0, string tags = "") =>
        new() { type = type, tags = tags, stats = stat == Characteristic.None ? [] : [new() { stat = stat, baseValue = value, masterValue = value }] };

    static void Arm(Character warrior, ItemData item, ItemSlot slot = ItemSlot.RightHand)
    {
        warrior.SetSlotItem(slot, item);
        if (slot == ItemSlot.RightHand) warrior.ActiveItem = item;
    }

    static void Give(Character warrior, string key) => warrior.AddAbility(new SimpleBoolAbility { key = key, value = true });

    static readonly object[] own =
    [
        Row("a stunned warrior fights with half its skill, rounded to even", 22, (w, _) => { w.GetStatLine().WeaponSkill = 45; w.HitPoints = 0; return w.GetWeaponSkill(); }),
        Row("and 17.5 rounds up", 18, (w, _) => { w.GetStatLine().WeaponSkill = 35; w.HitPoints = 0; return w.GetWeaponSkill(); }),
        Row("a tormented one with nothing but its weapon", 5, (w, _) => { Give(w, "torment"); Arm(w, Weapon("sword", Characteristic.WeaponSkill, 5)); return w.GetWeaponSkill(); }),
        Row("rage and red mist", 4, (w, _) => { w.UpdateMentalState(MentalState.Frenzy); Give(w, "double_attacks"); return w.GetAttacks(); }),
        Row("a treasure slows a run", 14, (w, _) => { w.AddCollectedItem(new Pickup { type = "treasure" }); return w.GetRun(); }),
        Row("but not a walk", 8, (w, _) => { w.AddCollectedItem(new Pickup { type = "treasure" }); return w.GetMove(); }),
        Row("a flail hangs limp", 30, (w, _) => { Arm(w, Weapon("flail", Characteristic.Strength, 20)); return w.GetStrength(); }),
        Row("until somebody runs with it", 50, (w, _) => { Arm(w, Weapon("flail", Characteristic.Strength, 20)); w.charging = true; return w.GetStrength(); }),
        Row("nobody sees further than 48", 96, (w, _) => { w.GetStatLine().Initiative = 70; return w.GetVisualRange(); }),
        Row("nor less than 10", 20, (w, _) => { w.GetStatLine().Initiative = 3; return w.GetVisualRange(); }),
        Row("full tens of Initiative notice the hidden", 6, (w, _) => { w.GetStatLine().Initiative = 39; return w.GetAwarenessRange(); }),
        Row("who stands above its target is nearer", 4, (w, foe) => { (w.Position, foe.Position) = (new(0, 2, 0), new(10, 0, 0)); return w.GetDistanceToTarget(foe); }),
        Row("a parry comes from gifts and things, not from the record", 10, (w, _) =>
            { w.GetStatLine()[Characteristic.Parry] = 40; Arm(w, Weapon("sword", Characteristic.Parry, 10)); return w.GetParryChance(); }),
    ];

    static readonly object[] armour =
    [
        Row("nothing", 40, (w, foe) => w.GetDefence(foe)),
        Row("a hammer does not mind thick plates", 25, (w, foe) => { Arm(foe, Weapon("hammer", Characteristic.Defence, 25)); return w.GetDefence(foe); }),
        Row("and helps nobody in thin ones", 40, (w, foe) => { Arm(foe, Weapon("hammer", Characteristic.Defence, 50)); return w.GetDefence(foe); }),
        Row("a hammer without a value is a hammer", 40, (w, foe) => { Arm(foe, Weapon("hammer")); return w.GetDefence(foe); }),
        Row("a sharp blade", 30, (w, foe) => { Arm(foe, Weapon("axe", Characteristic.Defence, -10)); return w.GetDefence(foe); }),
        Row("who steps aside has nowhere to step", 30, (w, foe) => { Give(foe, "noparry"); Give(w, "stepaside"); return w.GetDefence(foe); }),
        Row("claws, then a soft spot", 15, (w, foe) =>
            { foe.AddAbility(new RendingClawsAbility { max = 30 }); foe.AddAbility(new PerfectKillerAbility()); return w.GetDefence(foe); }),
        Row("righteous plate is never thinner than half", 40, (w, foe) =>
            { w.AddAbility(new ArmourOfRighteousnessAbility()); foe.AddAbility(new PerfectKillerAbility { bonus = -90 }); return w.GetDefence(foe); }),
    ];

    static readonly object[] blows =
    [
        Row("equals", 50, (a, d) => 0),
        Row("the better fighter", 70, (a, d) => a.GetStatLine().WeaponSkill = 50),
        Row("nobody is hopeless", 10, (a, d) => d.GetStatLine().WeaponSkill = 90),
        Row("the first blow of a dead hand", 35, (a, d) => { a.data.warband = WarbandType.Undead; d.AddAbility(new SignOfTovrinAbility()); return 0; }),
        Row("but not the second", 50, (a, d) => { a.data.warband = WarbandType.Undead; a.attackedOpponents.Add(d); d.AddAbility(new SignOfTovrinAbility()); return 0; }),
    ];

    static object[] Row(string what, int expected, Func<Character, Character, int> ask) => [new Case(what, ask), expected];

    /// <summary>A name for the list of tests, and what is done and asked.</summary>
    public sealed record Case(string What, Func<Character, Character, int> Ask)
    {
        public override string ToString() => What;
    }

    [TestCaseSource(nameof(own))]
    public void AWarriorAsItStands(Case row, int expected) => Assert.That(row.Ask(muster.Tall.characters[0], muster.Small.characters[0]), Is.EqualTo(expected));

    [TestCaseSource(nameof(armour))]
    public void DefenceDependsOnWhoStrikes(Case row, int expected)
    {
        var warrior = muster.Tall.characters[0];
        warrior.GetStatLine().Defence = 40;
        Assert.That(row.Ask(warrior, muster.Small.characters[0]), Is.EqualTo(expected));
    }

    [TestCaseSource(nameof(blows))]
    public void AChanceToHit(Case row, int expected)
    {
        var (attacker, defender) = (muster.Tall.characters[0], muster.Small.characters[0]);
        row.Ask(attacker, defender);
        Assert.That(muster.Rules.GetMeleeToHit(attacker, defender), Is.EqualTo(expected));
    }

    /// <summary>Ten for each who helps, on both sides. The stunned help nobody, and third parties don't count.</summary>
    [TestCase(0, 0, ExpectedResult = 50)]
    [TestCase(2, 0, ExpectedResult = 70)]
    [TestCase(1, 2, ExpectedResult = 40)]
    public int FriendsHelpInAFight(int attackers, int defenders)
    {
        var (tall, small) = (muster.Tall.characters, muster.Small.characters);
        for (int i = 1; i <= attackers; i++) tall[i].AddToCombatList(small[0]);
        for (int i = 1; i <= defenders; i++) small[i].AddToCombatList(tall[0]);
        int chance = muster.Rules.GetMeleeToHit(tall[0], small[0]);
        foreach (var stunned in tall.Concat(small).Skip(1)) stunned.HitPoints = 0;
        small[0].HitPoints = 10;
        Assert.That(muster.Rules.GetMeleeToHit(tall[0], small[0]), Is.EqualTo(50));
        return chance;
    }

    static readonly RangedItemData bow = new() { type = "bow", baseAccuracy = 3, masterAccuracy = 3, range = 20 };

    // Ten units are five range units: 30 + 50 - 5 x 3.
    static readonly object[] shots =
    [
        Row("an open field", 65, (a, d) => 0),
        Row("a hedge between", 50, (a, d) => 1),
        Row("after a step", 50, (a, d) => { a.lastMoveRate = MoveRate.Move; return 0; }),
        Row("at somebody who has moved 7", 53, (a, d) => { (d.lastMoveRate, d.lastMoveDistance) = (MoveRate.Move, 7); return 0; }),
        Row("the third in a row", 45, (a, d) => { a.shotsTaken = 2; return 0; }),
        Row("a bell rings", 75, (a, d) => { Arm(d, Weapon("bell", tags: "bell"), ItemSlot.LeftHand); return 0; }),
        Row("a side step", 50, (a, d) => { d.AddAbility(new DodgeAbility()); return 0; }),
        Row("hopeless", 0, (a, d) => { a.GetStatLine().BallisticSkill = -60; return 0; }),
    ];

    [TestCaseSource(nameof(shots))]
    public void AChanceToShoot(Case row, int expected)
    {
        // Beside the low wall at x -4, or far from all walls.
        var (attacker, defender) = (muster.Tall.characters[0], muster.Small.characters[0]);
        Arm(attacker, bow, ItemSlot.LeftHand);
        bool covered = row.Ask(attacker, defender) == 1;
        muster.At(muster.Tall, 0, covered ? -13 : 13, -9);
        muster.At(muster.Small, 0, covered ? -3 : 23, -9);
        Assert.That(muster.Rules.GetRangeToHit(attacker, defender), Is.EqualTo(expected));
    }
}
