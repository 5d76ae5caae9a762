namespace Korvessa.Tests.Battle;

/// <summary>Plain warriors have 30 in every skill, Move 4, Attacks 1 and 10 wounds. Each test changes one thing.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class NumbersTests : IDisposable
{
    readonly Muster muster = new();
    readonly Character warrior, foe;

    public NumbersTests() => (warrior, foe) = (muster.Tall.characters[0], muster.Small.characters[0]);

    public void Dispose() => muster.Dispose();

    /// <summary>Puts a weapon of this type into its hand, ready for the next blow.</summary>
    static void Hold(Character warrior, string type, Characteristic stat = Characteristic.Strength, int value = 0)
    {
        var weapon = new CombatItemData { type = type, stats = [new() { stat = stat, baseValue = value }] };
        warrior.SetSlotItem(ItemSlot.RightHand, weapon);
        warrior.ActiveItem = weapon;
    }

    static void Give(Character warrior, string key) => warrior.AddAbility(new SimpleBoolAbility { key = Question<bool>.Named(key), value = true });

    [TestCase(45, ExpectedResult = 22)]
    [TestCase(35, ExpectedResult = 18)] // a half goes to the even side
    public int TheStunnedHaveHalfTheirSkill(int skill)
    {
        warrior.GetStatLine().WeaponSkill = skill;
        warrior.HitPoints = 0;
        return warrior.GetWeaponSkill();
    }

    [Test]
    public void TheTormentedHaveOnlyTheirWeapon()
    {
        Give(warrior, "torment");
        Hold(warrior, "sword", Characteristic.WeaponSkill, 5);
        Assert.That(warrior.GetWeaponSkill(), Is.EqualTo(5));
    }

    [Test]
    public void RageComesBeforeTheRedMist()
    {
        warrior.UpdateMentalState(MentalState.Frenzy);
        Give(warrior, "double_attacks");
        Assert.That(warrior.GetAttacks(), Is.EqualTo(4));
    }

    [Test]
    public void ATreasureSlowsARunAndNoWalk()
    {
        warrior.AddCollectedItem(new Pickup { type = "treasure" });
        Assert.That((warrior.GetMove(), warrior.GetRun()), Is.EqualTo((8, 14)));
    }

    [Test]
    public void AFlailNeedsARunUp()
    {
        Hold(warrior, "flail", value: 20);
        Assert.That(warrior.GetStrength(), Is.EqualTo(30));
        warrior.charging = true;
        Assert.That(warrior.GetStrength(), Is.EqualTo(50));
    }

    [TestCase(3, ExpectedResult = "sees 20, notices 2")]
    [TestCase(39, ExpectedResult = "sees 78, notices 6")]
    [TestCase(70, ExpectedResult = "sees 96, notices 14")]
    public string QuickEyes(int initiative)
    {
        warrior.GetStatLine().Initiative = initiative;
        return $"sees {warrior.GetVisualRange()}, notices {warrior.GetAwarenessRange()}";
    }

    [TestCase(0f, ExpectedResult = 5)]
    [TestCase(2f, ExpectedResult = 4)]
    public int WhoeverStandsAboveIsNearer(float height)
    {
        warrior.Position = new(0, height, 0);
        foe.Position = new(10, 0, 0);
        return warrior.GetDistanceToTarget(foe);
    }

    /// <summary>The warrior has a Defence of 40.</summary>
    [TestCase("by a bare fist", ExpectedResult = 40)]
    [TestCase("by a sharp axe", ExpectedResult = 30)]
    [TestCase("by a hammer of 25", ExpectedResult = 25)] // it does not mind thick plates
    [TestCase("by a hammer of 50", ExpectedResult = 40)]
    [TestCase("by a hammer of 0", ExpectedResult = 40)]
    [TestCase("with nowhere to step aside", ExpectedResult = 30)]
    [TestCase("by claws that know the soft spot", ExpectedResult = 15)]
    [TestCase("in righteous plate", ExpectedResult = 40)] // never less than half of its 80
    public int Struck(string how)
    {
        warrior.GetStatLine().Defence = 40;
        if (how.Contains("hammer")) Hold(foe, "hammer", Characteristic.Defence, int.Parse(how.Split(' ')[^1]));
        if (how.Contains("axe")) Hold(foe, "axe", Characteristic.Defence, -10);
        if (how.Contains("aside")) Give(foe, "noparry");
        if (how.Contains("aside")) Give(warrior, "stepaside");
        if (how.Contains("claws")) foe.AddAbility(new RendingClawsAbility { max = 30 });
        if (how.Contains("soft spot")) foe.AddAbility(new PerfectKillerAbility());
        if (how.Contains("plate")) warrior.AddAbility(new ArmourOfRighteousnessAbility());
        if (how.Contains("plate")) foe.AddAbility(new PerfectKillerAbility { bonus = -90 });
        return warrior.GetDefence(foe);
    }

    [TestCase(30, 30, ExpectedResult = 50)]
    [TestCase(50, 30, ExpectedResult = 70)]
    [TestCase(30, 90, ExpectedResult = 10)] // nobody is hopeless
    public int TheBetterFighterHits(int own, int other)
    {
        (warrior.GetStatLine().WeaponSkill, foe.GetStatLine().WeaponSkill) = (own, other);
        return muster.Rules.GetMeleeToHit(warrior, foe);
    }

    [Test]
    public void ASignHalvesTheFirstBlowOfADeadHand()
    {
        warrior.data.warband = WarbandType.Undead;
        foe.AddAbility(new SignOfTovrinAbility());
        Assert.That(muster.Rules.GetMeleeToHit(warrior, foe), Is.EqualTo(35));
        warrior.attackedOpponents.Add(foe);
        Assert.That(muster.Rules.GetMeleeToHit(warrior, foe), Is.EqualTo(50));
    }

    /// <summary>Ten for each who helps, on both sides. The stunned help nobody.</summary>
    [TestCase(0, 0, ExpectedResult = 50)]
    [TestCase(2, 0, ExpectedResult = 70)]
    [TestCase(1, 2, ExpectedResult = 40)]
    public int FriendsHelpInAFight(int friends, int enemies)
    {
        var (tall, small) = (muster.Tall.characters, muster.Small.characters);
        for (int i = 1; i <= friends; i++) tall[i].AddToCombatList(foe);
        for (int i = 1; i <= enemies; i++) small[i].AddToCombatList(warrior);
        int chance = muster.Rules.GetMeleeToHit(warrior, foe);
        foreach (var helper in tall.Skip(1).Concat(small.Skip(1))) helper.HitPoints = 0;
        Assert.That(muster.Rules.GetMeleeToHit(warrior, foe), Is.EqualTo(50));
        return chance;
    }

    /// <summary>Ten steps are five range units: 30 + 50 - 5 x 3. A low wall stands at x -4.</summary>
    [TestCase("in the open", ExpectedResult = 65)]
    [TestCase("behind a wall", ExpectedResult = 50)]
    [TestCase("after a step", ExpectedResult = 50)]
    [TestCase("that has moved 7", ExpectedResult = 53)]
    [TestCase("as the third in a row", ExpectedResult = 45)]
    [TestCase("in the next turn", ExpectedResult = 65)]
    [TestCase("with a bell", ExpectedResult = 75)]
    [TestCase("that sidesteps", ExpectedResult = 50)]
    [TestCase("nobody could hit", ExpectedResult = 0)]
    public int ShootingAtSomebody(string how)
    {
        int x = how == "behind a wall" ? -13 : 13;
        muster.At(muster.Tall, 0, x, -9);
        muster.At(muster.Small, 0, x + 10, -9);
        warrior.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { type = "bow", baseAccuracy = 3, range = 20 });
        if (how == "after a step") warrior.lastMoveRate = MoveRate.Move;
        if (how == "that has moved 7") (foe.lastMoveRate, foe.lastMoveDistance) = (MoveRate.Move, 7);
        if (how is "as the third in a row" or "in the next turn") warrior.shotsTaken = 2;
        if (how == "in the next turn") warrior.StartTurn();
        if (how == "with a bell") foe.SetSlotItem(ItemSlot.LeftHand, new ItemData { tags = "bell" });
        if (how == "that sidesteps") foe.AddAbility(new DodgeAbility());
        if (how == "nobody could hit") warrior.GetStatLine().BallisticSkill = -60;
        var reasons = new List<Reason>();
        int chance = muster.Rules.GetRangeToHit(warrior, foe, reasons);
        int told = warrior.GetBallisticSkill() + 50 + reasons.Sum(reason => reason.Points);
        Assert.That(Math.Max(0, told), Is.EqualTo(chance), "the player isn't told all that counts");
        return chance;
    }
}
