/*
 * Resolves blows and shots with dice laid out beforehand and compares what came of them. The
 * constructor puts two foes 2 apart, and as each case gets an instance of its own, none inherits
 * wounds from another. A test usually weakens the attacker, lays out draws with Muster.Roll and
 * lets Strike resolve the blow and put the first target into words. Within one test the blows add
 * up. The last test writes its blows down as records and applies them in a second muster.
 */
namespace Korvessa.Tests.Battle;

/// <summary>
/// Strength 30 makes three rolls. With 50 to hit and no armour, a draw up to 50 hits. A critical hit needs a draw up to
/// 15 afterwards, but only if something hit.
/// </summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class AttackTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so the muster is ready when the two
    /// warriors are placed.
    /// </summary>
    readonly Muster muster = new();
    readonly Character attacker, defender;

    public AttackTests() => (attacker, defender) = (muster.At(muster.Tall, 0, 1, -21), muster.At(muster.Small, 0, 3, -21));

    public void Dispose() => muster.Dispose();

    static string Tell(ActionData action)
    {
        var hit = action.targets[0];
        string marks = (hit.critical ? ", critical" : "") + (hit.parried ? ", parried" : "") + (hit.poisoned ? ", poisoned" : "");
        return $"{hit.attackResult}{marks}: {hit.damage} damage, {hit.stopped} stopped, {hit.endHP} left";
    }

    /// <summary>
    /// The blow is really dealt: the defender loses hit points, and another call goes on from
    /// there.
    /// </summary>
    string Strike() => Tell(muster.Rules.ResolveAttack(attacker, defender));

    /// <summary>One roll, so that few dice are needed.</summary>
    void Weaken() => attacker.GetStatLine().Strength = 10;

    /// <summary>
    /// The first draw is for the hit, the second for the critical. 51 misses, and nothing else is
    /// thrown; 50 hits. Then 16 leaves it at 1 damage, while 15 doubles it, and 10 - 2 leaves 8.
    /// </summary>
    [TestCase(51, ExpectedResult = "Miss: 0 damage, 0 stopped, 10 left")]
    [TestCase(50, 16, ExpectedResult = "Hit: 1 damage, 0 stopped, 9 left")]
    [TestCase(50, 15, ExpectedResult = "Hit, critical: 2 damage, 0 stopped, 8 left")]
    public string ABlow(params int[] draws)
    {
        Weaken();
        muster.Roll(draws);
        return Strike();
    }

    /// <summary>The order of the dice is part of the rules: the other player and every replay have to throw them alike.</summary>
    [Test]
    public void NothingIsThrownThatNobodyNeeds()
    {
        Weaken();
        muster.Roll(51);
        Strike();
        Assert.That(muster.Rules.GetRNG().CallCount, Is.EqualTo(1), "a miss");
        muster.Roll(50, 50);
        Strike();
        // Roll starts the count afresh, or the miss before would make it 3.
        Assert.That(muster.Rules.GetRNG().CallCount, Is.EqualTo(2), "a hit, and whether it is critical");
        Arm(defender, Characteristic.Parry, 50);
        // The parry is thrown last, after the hit and the critical. The high draw lets it fail,
        // but it has been thrown all the same.
        muster.Roll(Dice.Low, 50, Dice.High);
        Strike();
        Assert.That(muster.Rules.GetRNG().CallCount, Is.EqualTo(3), "and a parry");
    }

    /// <summary>
    /// Puts a sword with a single stat into the right hand. Given to a defender with Parry, it adds
    /// a third throw to a blow that hits.
    /// </summary>
    static void Arm(Character warrior, Characteristic stat, int value) =>
        warrior.SetSlotItem(ItemSlot.RightHand, new CombatItemData { type = "sword", stats = [new() { stat = stat, baseValue = value }] });

    [Test]
    public void AParryTakesTwoHits()
    {
        Weaken();
        Arm(defender, Characteristic.Parry, 50);
        // One roll hits, the 15 makes it critical and thus worth two hits, and the one successful
        // parry takes both. The blow stays marked as critical though nothing is left of it.
        muster.Roll(Dice.Low, 15, Dice.Low);
        Assert.That(Strike(), Is.EqualTo("Miss, critical, parried: 0 damage, 0 stopped, 10 left"));
        // Two draws are enough here: against this charge no parry is thrown, although the defender
        // still holds his sword.
        muster.Roll(50, 15);
        attacker.AddAbility(new UnsettlingChargeAbility());
        attacker.charging = true;
        Assert.That(Strike(), Is.EqualTo("Hit, critical: 2 damage, 0 stopped, 8 left"), "a charge that can't be parried");
    }

    [TestCase(10, 1, ExpectedResult = "Hit: 1 damage, 0 stopped, 9 left")]
    [TestCase(10, 1, true, ExpectedResult = "Hit: 1 damage, 0 stopped, 9 left")]
    [TestCase(10, 10, ExpectedResult = "Stunned: 1 damage, 0 stopped, 0 left")]
    [TestCase(10, 10, true, ExpectedResult = "Hit: 1 damage, 0 stopped, 0 left")] // somebody with a thick skull
    [TestCase(10, 15, ExpectedResult = "OutOfAction: 1 damage, 0 stopped, -5 left")]
    [TestCase(1, 1, ExpectedResult = "OutOfAction: 1 damage, 0 stopped, 0 left")] // with one wound nobody is only stunned
    public string WoundsAddUp(int wounds, int lost, bool thickSkull = false)
    {
        Weaken();
        defender.GetStatLine().Wounds = wounds;
        if (thickSkull) defender.AddAbility(new ThickSkullAbility());
        defender.UpdateMentalState(MentalState.Frenzy);
        // The blow takes one more, so he ends at wounds - lost. With 10 wounds and 15 lost he
        // starts at -4 and ends at -5; with 10 lost he starts at 1 and ends at 0.
        defender.HitPoints = wounds - lost + 1;
        // 0 hits and 50 is not critical, so exactly 1 damage is done.
        muster.Roll(0, 50);
        string told = Strike();
        // Only being stunned ends a frenzy; a plain hit or going out of action leaves the state as
        // it was.
        Assert.That(defender.GetMentalState(), Is.EqualTo(told.StartsWith("Stunned") ? MentalState.None : MentalState.Frenzy));
        return told;
    }

    [Test]
    public void ACatHasOneMoreLife()
    {
        Weaken();
        defender.AddAbility(AbilityManager.Get("dodgewound"));
        // The same dice as for the second blow below, so only the ability, which is used up by the
        // first, can make the difference.
        muster.Roll(50, 50);
        var action = muster.Rules.ResolveAttack(attacker, defender);
        Assert.That(Tell(action), Is.EqualTo("Deflected: 0 damage, 0 stopped, 10 left"));
        // Writes into the record what a replay needs, here the name of the ability that was spent.
        action.GenerateIndices(muster.Rules);
        Assert.That(action.targets[0].abilities, Is.EqualTo((string[])["dodgewound"]), "replays have to know that it is gone");
        muster.Roll(50, 50);
        Assert.That(Strike(), Is.EqualTo("Hit: 1 damage, 0 stopped, 9 left"));
    }

    [Test]
    public void PoisonIsNoticedOnce()
    {
        Weaken();
        attacker.AddAbility(new VenomAbility()); // and it makes the blow stronger while there is somebody to poison
        muster.Roll(Dice.Low, Dice.High, Dice.High);
        Assert.That(Strike(), Is.EqualTo("Hit, poisoned: 1 damage, 0 stopped, 9 left"));
        // The same dice as before, but now the defender is poisoned already, so the record doesn't
        // tell of it again. The damage still counts: 9, then 8.
        muster.Roll(Dice.Low, Dice.High, Dice.High);
        Assert.That(Strike(), Is.EqualTo("Hit: 1 damage, 0 stopped, 8 left"));

        new TearsAbility().Activate(defender);
        // After the tears the effect reads null, not false, and he can't be poisoned any more.
        // With nobody to poison, the attacker is back at the 10 that Weaken gave him.
        Assert.That((defender.HasEffect("poisoned"), defender.IsPoisonable()), Is.EqualTo(((bool?)null, false)));
        Assert.That(attacker.GetStrength(), Is.EqualTo(10));
    }

    [Test]
    public void FearSpoilsTheFirstBlowOnly()
    {
        defender.UpdateMentalState(MentalState.Fear);
        muster.Roll(51);
        var action = muster.Rules.ResolveAttack(attacker, defender);
        Assert.That(action.mentalState, Is.EqualTo(MentalState.Fear));
        Assert.That(attacker.fearTestTaken, Is.False, "the next blow needs a test of its own");
    }

    [TestCase(WarbandType.Undead, "greatgrudge", ExpectedResult = "Hit")]
    [TestCase(WarbandType.Undead, "righteousfury", ExpectedResult = "Hit")]
    [TestCase(WarbandType.Vandmark, "greatgrudge", ExpectedResult = "Deflected")]
    [TestCase(WarbandType.Vandmark, "magichatred", ExpectedResult = "Deflected")] // no magic there
    [TestCase(WarbandType.Vandmark, "reroll", ExpectedResult = "Hit")]
    public string OldScores(WarbandType foes, string gift)
    {
        Weaken();
        attacker.AddAbility(new SimpleBoolAbility { key = Question<bool>.Named(gift), value = true });
        defender.data.warband = foes;
        // With 90 the armour stops a draw of 40 that would have hit without it. So the result is
        // Deflected and not Miss, unless the gift allows another throw.
        defender.GetStatLine().Defence = 90;
        // The 40 is stopped by the armour. If the gift counts against these foes, the low draw is
        // the second try and hits, and the high one keeps it from being critical. Otherwise the
        // last two are not used for a hit.
        muster.Roll(40, Dice.Low, Dice.High);
        return $"{muster.Rules.ResolveAttack(attacker, defender).targets[0].attackResult}";
    }

    [Test]
    public void AShotUsesAmmunition()
    {
        attacker.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { strength = 10, range = 20, reload = true, ammo = 2 });
        attacker.Reload();
        attacker.AddAction("range");
        muster.Roll(50, 50);
        Assert.That(Tell(muster.Rules.ResolveRangeAttack(attacker, defender)), Is.EqualTo("Hit: 1 damage, 0 stopped, 9 left"));
        Assert.That((attacker.Ammo, attacker.HasAction("range"), defender.lastDamage), Is.EqualTo((1, true, DamageType.Ranged)));
        // No dice are laid out for this shot, because its outcome isn't looked at. It takes the
        // last of the ammunition, and with it goes the range action that was still there after the
        // first.
        muster.Rules.ResolveRangeAttack(attacker, defender);
        Assert.That((attacker.Ammo, attacker.HasAction("range")), Is.EqualTo((0, false)));
    }

    /// <summary>Whoever only hears of a blow throws no dice and comes to the same end.</summary>
    [Test]
    public void ARecordDoesTheSameElsewhere()
    {
        List<(string record, string end)> blows = [];
        attacker.AddAbility(AbilityManager.Get("venom"));
        Wound();
        // Full strength and no dice laid out: the blows take what the battle's own stream gives.
        // Each is written down with the state it left behind, so that the copy can be compared
        // step by step.
        for (int blow = 0; blow < 6; blow++)
        {
            var action = muster.Rules.ResolveAttack(attacker, defender);
            action.GenerateIndices(muster.Rules);
            blows.Add((Json.Write(action), End(muster)));
        }
        // Makes sure that the blows go all the way: a series that ended with the victim standing
        // would leave going out of action untested.
        Assert.That(blows[^1].end, Does.Contain("out of action"));

        using var elsewhere = new Muster();
        // Wound finds its victim through the current battle, so it has to come after the new
        // muster is made. The attacker here gets no venom: what it did has to come from the
        // record.
        Wound();
        foreach (var (record, end) in blows)
        {
            var action = Json.Read<ActionData>(record);
            // A record read from JSON has to be tied to the warriors of this muster before it can
            // be applied. It is the counterpart of GenerateIndices.
            action.FindWarriors(elsewhere.Rules);
            // The count is taken before the record is applied and has to be the same afterwards.
            int thrown = elsewhere.Rules.GetRNG().CallCount;
            elsewhere.Rules.ApplyAction(action);
            Assert.That((End(elsewhere), elsewhere.Rules.GetRNG().CallCount), Is.EqualTo((end, thrown)));
        }
    }

    /// <summary>
    /// Brings the victim of the current battle to the same start in both musters: a second life and
    /// 3 hit points, few enough to go out of action within six blows.
    /// </summary>
    static void Wound()
    {
        var victim = BattleController.Current.GetCharacter(1, 0)!;
        victim.AddAbility(AbilityManager.Get("dodgewound"));
        victim.HitPoints = 3;
    }

    /// <summary>
    /// Puts into one line what both musters have to agree on, for the victim as well as for the
    /// killer, whose kills and fights change too.
    /// </summary>
    static string End(Muster muster)
    {
        var (killer, victim) = (muster.Tall.characters[0], muster.Small.characters[0]);
        string state = victim.isOutOfAction() ? "out of action" : victim.isStunned() ? "stunned" : "standing";
        return $"{victim.HitPoints} hit points, {state}, {victim.injuryResult}, poisoned {victim.HasEffect("poisoned")}, "
            + $"second life {victim.HasAbility("dodgewound")}, hurt by {victim.lastDamage}, fighting {killer.inCombat}, kills {killer.kills}";
    }
}
