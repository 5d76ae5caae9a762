namespace Korvessa.Tests.Battle;

/// <summary>What strikes a warrior on its way.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class InterruptTests : IDisposable
{
    readonly Muster muster = new("plain", "plain plain");
    readonly Character warrior, foe;

    public InterruptTests()
    {
        (warrior, foe) = (muster.At(muster.Tall, 0, 1, -21), muster.At(muster.Small, 0, 3, -21));
        muster.At(muster.Small, 1, 25, 25);
        muster.Begin();
    }

    public void Dispose() => muster.Dispose();

    static void Give(Character warrior, string key) => warrior.AddAbility(new SimpleBoolAbility { key = Question<bool>.Named(key), value = true });

    [TestCase("", ExpectedResult = "")]
    [TestCase("combatbreak", ExpectedResult = "attack")]
    [TestCase("combatbreak, stunned", ExpectedResult = "")]
    [TestCase("combatbreak, fallen", ExpectedResult = "")]
    [TestCase("combatbreak, out of reach", ExpectedResult = "")]
    public string WhoeverTurnsItsBack(string how)
    {
        warrior.AddToCombatList(foe);
        foreach (string word in how.Split(", "))
            if (word == "combatbreak") Give(foe, word);
            else if (word == "out of reach") foe.Position = new(7, 0, -21);
            else if (word != "") foe.HitPoints = word == "stunned" ? 0 : -5;
        muster.Tall.BreakFromCombatAttacks(warrior);
        return muster.Told;
    }

    /// <summary>Marksmen find it as easy to hit as anybody who lies still.</summary>
    [TestCase(true, ExpectedResult = MoveRate.None)]
    [TestCase(false, ExpectedResult = MoveRate.Move)]
    public MoveRate WhoeverGoesDownAtOnceHasNotMoved(bool isStruck)
    {
        warrior.AddToCombatList(foe);
        if (isStruck) Give(foe, "combatbreak");
        foe.GetStatLine().Strength = 90;
        foe.GetStatLine().WeaponSkill = 90;
        warrior.HitPoints = 1;
        muster.Tall.SetDestination(new(-3, 0, -21));
        muster.Tall.StartMove();
        Assert.That(warrior.HitPoints, isStruck ? Is.LessThan(1) : Is.EqualTo(1));
        return warrior.lastMoveRate;
    }

    [Test]
    public void AHiddenMarksmanShootsOnceARound()
    {
        var marksman = muster.At(muster.Small, 1, -5, -9);
        foe.HitPoints = -5;
        Give(marksman, "ambush");
        marksman.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { type = "bow", range = 20, strength = 10 });
        marksman.Hidden = true;
        warrior.hiddenState = HiddenState.Visible;
        muster.Tall.SetDestination(new(-21, 0, -9));
        muster.Tall.CheckAmbush(warrior);
        muster.Tall.CheckAmbush(warrior);
        Assert.That(muster.Told, Is.EqualTo("range"));
        Assert.That(warrior.Position, Is.EqualTo(new Vector3(1, 0, -21)), "it was only thought of as being there");
        muster.PassUntilRound(2);
        muster.Tall.CheckAmbush(warrior);
        Assert.That(muster.Told, Is.EqualTo("range range"));
    }

    [TestCase(31, true, ExpectedResult = "attack")]
    [TestCase(30, true, ExpectedResult = "")] // as quick as the charger is not quicker
    [TestCase(31, false, ExpectedResult = "")]
    public string AQuickVictimStrikesTheChargerFirst(int initiative, bool charging)
    {
        Give(foe, "reaction");
        foe.GetStatLine().Initiative = initiative;
        warrior.Position = new(-9, 0, -21);
        warrior.charging = charging;
        muster.Tall.SetDestination(new(1, 0, -21));
        muster.Tall.ReactionAttack(warrior, foe);
        muster.Tall.ReactionAttack(warrior, foe);
        return muster.Told;
    }
}
