using QN.Util;

namespace Korvessa.Tests.Battle;

/// <summary>What a player is offered for a tap, and what becomes of a press.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class OfferTests : IDisposable
{
    static readonly Vector3 chest = new(0, 2, 0);

    readonly Muster muster = new("bowman plain", "plain plain plain plain plain plain", isPlayed: true);
    readonly Taps taps;
    readonly Character warrior, foe, other;

    public OfferTests()
    {
        taps = new Taps(muster.world);
        (warrior, foe, other) = (muster.At(muster.Tall, 0, 1, -21), muster.At(muster.Small, 0, 13, -21), muster.At(muster.Small, 1, 17, -21));
        muster.At(muster.Tall, 1, -29, -29);
        for (int i = 2; i < 6; i++) muster.At(muster.Small, i, 2 * i - 33, 29);
    }

    public void Dispose() => muster.Dispose();

    void Begin()
    {
        Assert.That(muster.Begin(), Is.EqualTo(warrior));
        foe.hiddenState = other.hiddenState = HiddenState.Visible;
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
    }

    [TestCase(2, "", ExpectedResult = "Attack: attack")]
    [TestCase(12, "", ExpectedResult = "Attack: move attack")]
    [TestCase(12, "guessed at", ExpectedResult = "Move: move")]
    [TestCase(12, "fallen", ExpectedResult = "Move: move")]
    [TestCase(12, "has walked", ExpectedResult = "Shoot: range")]
    [TestCase(12, "has walked and shot", ExpectedResult = "Skip: skip")]
    [TestCase(30, "", ExpectedResult = "Move: move")]
    public string ATapOnAFoeOffers(int distance, string how)
    {
        Begin();
        foe.Position = new(1 + distance, 0, -21);
        if (how == "guessed at") foe.hiddenState = HiddenState.Hint;
        if (how == "fallen") foe.HitPoints = -9;
        if (how.StartsWith("has walked")) warrior.ClearAction("move");
        if (how == "has walked and shot") warrior.ClearAction("range");
        taps.Tap(foe);
        var offer = taps.Side.Buttons.First(button => button.Action != RadialActions.Cancel).Action;
        taps.Press(offer);
        return $"{offer}: {muster.Told.Replace(" finish", "")}";
    }

    [Test]
    public void WhoeverTapsWhereNothingCanBeDoneStillHasHisShot()
    {
        Begin();
        warrior.ClearAction("move");
        taps.Side.Pick(null, warrior.Position + new Vector3(0, 0, 4));
        Assert.That((taps.Side.HasPicked, taps.Offers(RadialActions.Target)), Is.EqualTo((false, true)));
    }

    /// <summary>Whoever hasn't noticed that his tap has offered a way would run where he means to aim.</summary>
    [Test]
    public void NoOtherCoinComesToLieWhereOneAims()
    {
        Begin();
        int aim = RingSeats.Of(taps.Side.Buttons.Single(coin => coin.Action == RadialActions.Target));
        taps.Side.Pick(null, warrior.Position + new Vector3(0, 0, 4));
        Assert.That(taps.Side.Buttons.Select(RingSeats.Of), Is.Not.Empty.And.None.EqualTo(aim));
    }

    /// <summary>No place is left on his side, and on this one nobody can strike him.</summary>
    [Test]
    public void NobodyChargesThroughAWall()
    {
        Begin();
        warrior.Position = new(1, 0, 1);
        (int x, int z)[] places = [(1, 7), (-1, 7), (3, 7), (-1, 9), (1, 9), (3, 9)];
        foreach (var ((x, z), one) in places.Zip(muster.Small.characters)) one.Position = new(x, 0, z);
        taps.Side.SurveyGround();
        taps.Tap(foe);
        Assert.That(taps.Side.Choice.Way!.Points[^1].Z, Is.EqualTo(5).Within(0.1));
        Assert.That(taps.Offers(RadialActions.Attack), Is.False);
    }

    [Test]
    public void AMarksmanWhoHasStruckHearsNothingOfShots()
    {
        (foe.Position, other.Position) = (new(3, 0, -21), new(29, 0, 29));
        warrior.AddToCombatList(foe);
        foe.AddToCombatList(warrior);
        Begin();
        taps.Tap(foe);
        taps.Press(RadialActions.Attack);
        muster.world.Run(seconds: 3);
        Assert.That(muster.Told, Does.StartWith("attack"));
        Assert.That(MessageDisplay.Shown, Has.None.Contains("street.far"));
    }

    [Test]
    public void WhoeverCantBeAimedAtSaysWhy()
    {
        var friend = muster.At(muster.Tall, 1, 15, -11);
        other.Position = new(13, 0, -11);
        Begin();
        friend.AddToCombatList(other);
        other.AddToCombatList(friend);
        taps.Side.FindRangedOpponents(warrior);
        taps.Press(RadialActions.Target);
        muster.world.Run(seconds: 2); // the eye arrives
        var sight = Ray.Towards(CameraScript.Current!.Host.Position, other.Position + new Vector3(0, 2, 0));
        TargetPicker.Current!.OnPointerDown(sight);
        TargetPicker.Current!.OnPointerUp(sight);
        Assert.That(GameUI.Current!.Need<InfoDisplay>().Items.Select(item => item.Text), Has.Some.Contains("t.battle.why.crowd"));
    }

    /// <summary>No place is left beside him, and yet one can come closer.</summary>
    [Test]
    public void TheWayToASurroundedFoeLeadsTowardsHim()
    {
        Begin();
        foe.Position = new(-31, 0, -31);
        (other.Position, muster.Small.characters[2].Position, muster.Tall.characters[1].Position) = (new(-29, 0, -31), new(-31, 0, -29), new(-29, 0, -29));
        taps.Side.SurveyGround();
        taps.Tap(foe);
        Assert.That(taps.Offers(RadialActions.Move));
        Assert.That((taps.Side.Choice.Way!.Points[^1].X < -3, taps.Side.Choice.HasNoRoom), Is.EqualTo((true, true)));
    }

    [Test]
    public void WhomPoisonBringsDownHasNoTurn()
    {
        warrior.HitPoints = 1;
        warrior.GetStatLine().Strength = 0;
        warrior.AddEffect("poisoned", true, false);
        muster.Begin();
        muster.Roll(99, 99, 99);
        Assert.That(muster.world.RunUntil(() => muster.Rules.ActiveCharacter != warrior, 10), "it stood up to be asked");
        Assert.That((warrior.isStunned(), muster.Told), Is.EqualTo((true, "poison finish")));
    }

    /// <summary>Whoever holds his ground presses once a round.</summary>
    [TestCase(RadialActions.Finish, ExpectedResult = 1)]
    [TestCase(RadialActions.Skip, ExpectedResult = 2)]
    public int OnesTurnCanBeOverForTheRound(RadialActions choice)
    {
        Begin();
        taps.Press(choice);
        taps.Wait(3);
        return muster.Rules.GetCharacterTurns(warrior).Count;
    }

    [Test]
    public void WhoeverHasFelledAFoeTurnsToTheNext()
    {
        Begin();
        (foe.Position, other.Position, foe.HitPoints) = (new(3, 0, -21), new(1, 0, -19), 1);
        warrior.GetStatLine().Attacks = 3;
        taps.Tap(foe);
        taps.Press(RadialActions.Attack);
        foe.HitPoints = -9;
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        Assert.That((taps.Side.Choice.Whom, taps.Side.Choice.Deed?.Action), Is.EqualTo((other, RadialActions.Attack)));
        Assert.That((taps.Side.Shown!.BlowsLeft, taps.Side.Shown.Blows), Is.EqualTo((2, 3)));
    }

    /// <summary>What the panels read from a tap to the press that follows it.</summary>
    [Test]
    public void ATapShowsWayAndChanceUntilTheBlowBegins()
    {
        Begin();
        taps.Tap(foe);
        var (side, ring) = (taps.Side, taps.Side.Buttons);
        taps.Tap(foe);
        Assert.That(side.Buttons, Is.SameAs(ring), "the ring opened anew for the same offer");
        Assert.That((side.Choice.Whom, side.Choice.Chance), Is.EqualTo((foe, (int?)taps.Battle.GetRuleset().GetMeleeToHit(warrior, foe))));
        Assert.That((side.Choice.Way!.Points[^1], side.Choice.Way.IsRun), Is.EqualTo((side.GetDestination(), true)));

        float health = side.Shown!.Health;
        taps.Press(RadialActions.Attack);
        warrior.HitPoints = 1;
        Assert.That((side.Buttons.Count, side.Choice.Whom, side.Choice.Way), Is.EqualTo((0, (Character?)null, (MoveLine?)null)));
        Assert.That(side.Shown.Health, Is.EqualTo(health), "the panel told of a wound that nobody has seen yet");
    }

    [Test]
    public void WhoeverTurnsItsBackForAChargeIsStruckFirst()
    {
        Begin();
        other.Position = new(3, 0, -21);
        other.AddAbility(new SimpleBoolAbility { key = Question.CombatBreak, value = true });
        (warrior.HitPoints, warrior.GetStatLine().Wounds) = (99, 99);
        warrior.AddToCombatList(other);
        var blows = new List<(object by, bool charging)>();
        EventManager.Subscribe("resolve_hits", args => blows.Add((args[0], warrior.charging)));
        taps.Tap(foe);
        taps.Press(RadialActions.Attack);
        Assert.That(blows, Is.EqualTo(new (object, bool)[] { (other, false), (warrior, true) }));
    }

    /// <summary>He strikes better at a run, and whomever he leaves for it still counts.</summary>
    [Test]
    public void AChargeHitsAsOftenAsWasSaid()
    {
        Begin();
        other.Position = new(3, 0, -21);
        (warrior.GetStatLine().WeaponSkill, foe.GetStatLine().WeaponSkill) = (40, 40);
        warrior.AddAbility(new ChargeAbility());
        warrior.AddToCombatList(other);
        other.AddToCombatList(warrior);
        int? rolled = null;
        EventManager.Subscribe("resolve_hits", _ => rolled ??= muster.Rules.GetMeleeToHit(warrior, foe));
        taps.Tap(foe);
        int? said = taps.Side.Choice.Chance;
        Assert.That(warrior.charging, Is.False, "it was only thought of");
        taps.Press(RadialActions.Attack);
        Assert.That((said, rolled), Is.EqualTo(((int?)55, (int?)55)));
    }

    /// <summary>The other player's game has never asked.</summary>
    [TestCase(2)]
    [TestCase(12)]
    public void WhoeverReadsWhatComesOfABlowChangesNothing(int distance)
    {
        Begin();
        (foe.Position, other.Position) = (new(1 + distance, 0, -21), new(1, 0, -19));
        warrior.AddToCombatList(other);
        other.AddToCombatList(warrior);
        foreach (var gift in (ReadOnlySpan<Ability>)[new CombatAttacksAbility(), new BerserkerAbility()]) warrior.AddAbility(gift);
        taps.Tap(foe);
        string[] before = WholeState.Tell(muster.Rules);
        Assert.That(taps.Side.HasBlowAfter(foe));
        foreach (var question in typeof(Prospects).GetProperties())
            _ = (question.GetValue(taps.Side.Prospects) as System.Collections.IEnumerable)?.Cast<object>().Count(); // some answer only then
        taps.Tap(foe);
        Assert.That(WholeState.Tell(muster.Rules), Is.EqualTo(before));
    }

    [Test]
    public void WhoeverWasToBeChargedIsStruckWhereHeIsPulledTo()
    {
        warrior.spells.Add(Spell.Get(new Beckon(), warrior)!);
        Begin();
        taps.Tap(foe);
        taps.Press(RadialActions.Magic);
        taps.Press(RadialActions.Magic);
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        taps.Press(RadialActions.Attack);
        Assert.That(muster.Told, Is.EqualTo("spell attack"));
    }

    [TestCase(false, ExpectedResult = RadialActions.Attack)]
    [TestCase(true, ExpectedResult = RadialActions.Magic)]
    public RadialActions? WhoeverHasOpenedASpellMeansItForWhomHePicksNext(bool isOpen)
    {
        warrior.spells.Add(Spell.Get(new Beckon(), warrior)!);
        Begin();
        taps.Tap(warrior);
        if (isOpen) taps.Side.Resting.Single().Press();
        taps.Tap(foe);
        return taps.Side.Choice.Deed?.Action;
    }

    /// <summary>What takes his breath reaches a friend only from whoever has opened its card; a tap alone tells how he feels, or helps him.</summary>
    [TestCase("", ExpectedResult = null)]
    [TestCase("and can heal", ExpectedResult = typeof(HealingHandsSpell))]
    [TestCase("and has opened it", ExpectedResult = typeof(HealthDrainSpell))]
    [TestCase("and opens it for him", ExpectedResult = typeof(HealthDrainSpell))]
    public Type? ATapOnAFriendFromWhoeverTakesBreath(string how)
    {
        var friend = muster.At(muster.Tall, 1, 3, -21);
        friend.HitPoints = 1;
        warrior.spells.Add(Spell.Get(new HealthDrainSpell(), warrior)!);
        if (how is "and can heal" or "and opens it for him") warrior.spells.Add(Spell.Get(new HealingHandsSpell { range = 6 }, warrior)!);
        Begin();
        if (how == "and has opened it") taps.Side.Resting.Single(button => button.Spell is HealthDrainSpell).Press();
        taps.Tap(friend);
        if (how == "and opens it for him") taps.Side.Buttons.Single(button => button.Spell is HealthDrainSpell).Press();
        Assert.That(taps.Side.Choice.Whom, Is.EqualTo(friend));
        return taps.Side.Choice.Deed?.Spell?.GetType();
    }

    /// <summary>The caster needs it himself, but that isn't what a tap on somebody else asks for.</summary>
    [TestCase(3, ExpectedResult = "")]
    [TestCase(13, ExpectedResult = "unfit")]
    public string AHealerWhoIsHurtCastsForWhomIsPicked(int place)
    {
        var friend = muster.At(muster.Tall, 1, place, -21);
        warrior.HitPoints = friend.HitPoints = 1;
        warrior.spells.Add(Spell.Get(new HealingHandsSpell { range = 2 }, warrior)!);
        Begin();
        taps.Tap(friend);
        Assert.That((taps.Side.Choice.Whom, taps.Side.Choice.Deed?.Spell != null), Is.EqualTo((friend, place == 3)));
        return taps.Side.Resting is [var resting] ? resting.Spell!.Hindrance : "";
    }

    [Test]
    public void NobodyStrikesAFriendWithHisTail()
    {
        var friend = muster.At(muster.Tall, 1, 3, -21);
        Begin();
        friend.hiddenState = HiddenState.Visible;
        foe.Position = new(-1, 0, -21);
        var tail = Spell.Get(new TailFightingSpell(), warrior)!;
        Assert.That((tail.CanAttack(warrior, friend), tail.CanAttack(warrior, foe)), Is.EqualTo((false, true)));
    }

    [Test]
    public void BeforeItIsCastASpellMarksWhomItWouldStrike()
    {
        warrior.spells.Add(Spell.Get(new SoulfireSpell { range = 3 }, warrior)!);
        (foe.Position, other.Position) = (new(5, 0, -21), new(9, 0, -21));
        Begin();
        Assert.That(muster.Rules.Characters.Where(taps.Side.Means), Is.Empty);
        taps.Press(RadialActions.Magic);
        Assert.That((muster.Rules.Characters.Where(taps.Side.Means).Single(), muster.Told), Is.EqualTo((foe, "")));
    }

    /// <summary>It lies where it always lies, and says what is missing; pressing it again uses nothing.</summary>
    [TestCase("", ExpectedResult = "pick")]
    [TestCase("tried", ExpectedResult = "spent")]
    [TestCase("has just got up", ExpectedResult = "risen")]
    [TestCase("alone", ExpectedResult = "nobody")]
    public string ASpellThatCantBeCastSaysWhy(string how)
    {
        warrior.spells.Add(Spell.Get(new Beckon { isBlind = how == "alone" }, warrior)!);
        Begin();
        if (how == "tried") warrior.AddUsedAction("spell");
        if (how == "has just got up") warrior.AddUsedAction("recover");
        taps.Tap(warrior);
        var resting = taps.Side.Resting.Single();
        for (int i = 0; i < 3; i++) resting.Press();
        Assert.That((taps.Side.Choice.Opened, resting.CanBeUsed, muster.Told), Is.EqualTo((resting, false, "")));
        Assert.That(resting.Spell!.IsReady, Is.EqualTo(how == ""), "a friend in need lies beside a dark coin");
        return resting.Spell.Hindrance;
    }

    [TestCase("bow", ExpectedResult = "shot")]
    [TestCase("bow, behind a wall", ExpectedResult = "last: t.battle.why.view")]
    [TestCase("bow, with nobody in sight", ExpectedResult = "last")]
    [TestCase("bow, and they can only be seen from here", ExpectedResult = "last: t.battle.why.view")]
    [TestCase("bow and herb", ExpectedResult = null)]
    [TestCase("bow and herb, behind a wall", ExpectedResult = ": t.battle.why.view")]
    [TestCase("herb", ExpectedResult = null)]
    [TestCase("spell for somebody near", ExpectedResult = "spell")]
    [TestCase("spell for somebody near, and nobody is", ExpectedResult = "last")]
    [TestCase("", ExpectedResult = "last")]
    public string? AWalkSaysWhetherItEndsTheTurn(string left)
    {
        Begin();
        if (!left.StartsWith("bow")) warrior.ClearAction("range");
        if (left == "bow, with nobody in sight") foe.hiddenState = other.hiddenState = HiddenState.None;
        if (left == "bow, and they can only be seen from here") 
            foe.Position = other.Position = warrior.Position - new Vector3(0, 0, warrior.GetVisualRange() / 2 - 1);
        if (left.EndsWith("behind a wall")) (warrior.Position, foe.Position, other.Position) = (new(1, 0, -3), new(1, 0, 7), new(3, 0, 7));
        if (left.Contains("herb")) warrior.AddAction("item");
        if (left.StartsWith("spell")) warrior.spells.Add(Spell.Get(new Beckon { isBlind = left.EndsWith("nobody is") }, warrior)!);
        taps.Side.Pick(null, warrior.Position + new Vector3(0, 0, 4));
        Assert.That(taps.Side.Choice.Way, Is.Not.Null);
        var home = warrior.Position;
        string? told = taps.Side.Prospects.LeftAfterDeed;
        Assert.That(warrior.Position, Is.EqualTo(home));
        return taps.Side.Prospects.WhyWayCostsShot is { } why ? $"{told}: {why}" : told;
    }

    /// <summary>Whoever has two swords loses both blows by a shot with his bow.</summary>
    [TestCase("blow", "", 1, ExpectedResult = "last")]
    [TestCase("blow", "", 2, ExpectedResult = null)]
    [TestCase("blow", "pistol", 1, ExpectedResult = null)]
    [TestCase("blow", "herb", 1, ExpectedResult = null)]
    [TestCase("blow", "flask, and nobody whom it hurts", 1, ExpectedResult = "last")]
    [TestCase("charge", "", 1, ExpectedResult = "last")]
    [TestCase("charge", "", 2, ExpectedResult = null)]
    [TestCase("charge", "pistol", 1, ExpectedResult = "last")] // at a run
    [TestCase("charge", "red mist", 1, ExpectedResult = null)]
    [TestCase("blow", "red mist", 1, ExpectedResult = "last")]
    [TestCase("charge", "elbow room", 1, ExpectedResult = "last")]
    [TestCase("charge", "elbow room, and the next already fights him", 1, ExpectedResult = null)]
    [TestCase("charge", "elbow room, and leaves another", 1, ExpectedResult = "last")]
    [TestCase("shot", "", 2, ExpectedResult = "last")]
    [TestCase("shot", "second arrow", 2, ExpectedResult = null)]
    [TestCase("shot", "pistol", 1, ExpectedResult = null)]
    [TestCase("shot", "spell", 2, ExpectedResult = "spell")]
    public string? ABlowOrAShotSaysWhetherItEndsTheTurn(string deed, string left, int blows)
    {
        warrior.GetStatLine().Attacks = blows;
        warrior.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { type = "bow", range = 24, closeCombat = left == "pistol", shots = left == "second arrow" ? 2 : 1 });
        if (left == "spell") warrior.spells.Add(Spell.Get(new Spell { difficulty = 100 }, warrior)!);
        if (left == "flask, and nobody whom it hurts") warrior.spells.Add(Spell.Get(new BlessedWaterSpell(), warrior)!);
        if (left == "red mist") warrior.AddAbility(new BerserkerAbility());
        if (left.StartsWith("elbow room")) warrior.AddAbility(new CombatAttacksAbility());
        if (left.Contains("another")) other.Position = new(-1, 0, -21);
        if (left.Contains("the next")) (foe.Position, other.Position) = (new(3, 0, -17), new(3, 0, -21));
        if (left.Contains(", and ") && left.StartsWith("elbow")) warrior.AddToCombatList(other);
        if (deed == "blow" || deed == "shot" && left == "pistol") foe.Position = new(3, 0, -21);
        Begin();
        if (left == "herb") warrior.AddAction("item");
        if (deed == "shot") taps.Press(RadialActions.Target);
        else taps.Tap(foe);
        Assert.That(taps.Side.Choice.Deed?.Action, Is.EqualTo(deed == "shot" ? RadialActions.Shoot : RadialActions.Attack));
        string? told = taps.Side.Prospects.LeftAfterDeed;
        foe.HitPoints = 99;
        taps.Press(taps.Side.Choice.Deed!.Action);
        muster.world.RunUntil(() => taps.MayChoose || muster.Rules.ActiveCharacter != warrior, 10);
        Assert.That(muster.Rules.ActiveCharacter != warrior, Is.EqualTo(told == "last"), "it came otherwise");
        return told;
    }

    [TestCase("", ExpectedResult = null)]
    [TestCase("in a fight", ExpectedResult = 0)]
    [TestCase("in a fight with somebody who strikes at backs", ExpectedResult = 1)]
    public int? AWalkOutOfAFightSaysWhatItMayCost(string where)
    {
        foe.Position = new(3, 0, -21);
        if (where != "") warrior.AddToCombatList(foe);
        if (where.EndsWith("backs")) foe.AddAbility(new RandomBoolAbility { key = Question.CombatBreak, chance = 50 });
        Begin();
        taps.Side.Pick(null, warrior.Position + new Vector3(0, 0, 6));
        string dice = muster.Rules.GetRNG().Seed.ToString();
        int? threats = taps.Side.Prospects.ThreatsOnWay?.Count;
        Assert.That(muster.Rules.GetRNG().Seed.ToString(), Is.EqualTo(dice), "to ask has rolled the battle's dice");
        return threats;
    }

    /// <summary>Whoever reads what a prayer for himself does can still strike whom he has picked; only to use it lets go of him.</summary>
    [TestCase(false, ExpectedResult = "attack")]
    [TestCase(true, ExpectedResult = "spell")]
    public string ReadingASpellForNobodyKeepsTheTarget(bool isUsed)
    {
        foe.Position = new(3, 0, -21);
        warrior.spells.Add(Spell.Get(new Spell { difficulty = 100 }, warrior)!);
        Begin();
        taps.Tap(foe);
        var spell = taps.Side.Resting.Single(button => button.Spell != null);
        spell.Press();
        Assert.That((taps.Side.Choice.Opened, taps.Side.Choice.Whom, taps.Side.Choice.Deed?.Action), Is.EqualTo((spell, foe, RadialActions.Attack)));
        if (isUsed) spell.Press();
        else taps.Press(RadialActions.Attack);
        return muster.Told;
    }

    /// <summary>Whoever holds a bow and sees somebody finds the coin for aiming, and on it why it rests.</summary>
    [TestCase("", ExpectedResult = "")]
    [TestCase("they fight", ExpectedResult = "t.battle.why.crowd.all")]
    [TestCase("one fights", ExpectedResult = "t.battle.why.view")]
    [TestCase("he fights", ExpectedResult = "t.battle.why.close")]
    [TestCase("he has run", ExpectedResult = "t.battle.why.ran")]
    [TestCase("he has left a fight", ExpectedResult = "t.battle.why.began")]
    [TestCase("nobody is seen", ExpectedResult = "")]
    [TestCase("a pistol still hits whom he fights", ExpectedResult = "")]
    public string AMarksmanWhoCantShootIsToldWhy(string how)
    {
        if (how.StartsWith("a pistol"))
        {
            warrior.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { type = "pistol", range = 24, closeCombat = true, shots = 1 });
            (warrior.Position, foe.Position, other.Position) = (new(1, 0, -3), new(3, 0, -3), new(1, 0, 7)); // the last behind a wall
            warrior.AddToCombatList(foe);
        }
        if (how == "he has left a fight") warrior.AddToCombatList(foe);
        Begin();
        if (how == "he has left a fight") warrior.lastMoveRate = MoveRate.Move;
        if (how == "they fight") foe.AddToCombatList(muster.Tall.characters[1]);
        if (how == "they fight") other.AddToCombatList(muster.Tall.characters[1]);
        if (how == "one fights")
        {
            foe.AddToCombatList(muster.Tall.characters[1]);
            warrior.ClearAction("range");
        }
        if (how == "he fights") warrior.AddToCombatList(foe);
        if (how == "he has run") warrior.lastMoveRate = MoveRate.Run + 1;
        if (how == "nobody is seen") foe.hiddenState = other.hiddenState = HiddenState.None;
        if (how.StartsWith("he ")) warrior.ClearAction("range");
        taps.Side.FindRangedOpponents(warrior);
        taps.Tap(warrior);
        var aim = taps.Side.Resting.SingleOrDefault(button => button.Action == RadialActions.Target);
        aim?.Press();
        Assert.That(taps.Side.CurrentActionState, Is.EqualTo(ActionState.Base));
        Assert.That(aim == null, Is.EqualTo(taps.Side.Choice.WhyNoShot == null));
        return taps.Side.Choice.WhyNoShot?.Why ?? "";
    }

    [Test]
    public void TheMarksmanChoosesHisTarget()
    {
        Begin();
        taps.Tap(foe);
        taps.Press(RadialActions.Target);
        Assert.That(taps.Side.Choice.Way, Is.Null, "he would seem to run there first");
        taps.Press(RadialActions.Cancel);
        taps.Press(RadialActions.Target);
        Assert.That(taps.Side.Targets, Is.EqualTo(new[] { foe, other }), "the nearest comes first");
        taps.Side.SetRangedOpponent(other);
        taps.Side.SetRangedOpponent(muster.Small.characters[2]); // nobody sees him
        Assert.That((taps.Side.GetRangedOpponent(), taps.Side.Choice.Whom), Is.EqualTo((other, other)));
        taps.Press(RadialActions.Shoot);
        Assert.That(MatchRecorder.CurrentRecord!.events.Single().targets.Single().target, Is.EqualTo(other));
    }

    /// <summary>On his chest, or on the number over his head. If he can't be seen well the eye flies to him, and then somebody else is seen on that spot.</summary>
    [TestCase(17, -21, 0, ExpectedResult = false)]
    [TestCase(17, -21, 55, ExpectedResult = false)]
    [TestCase(1, -5, 0, ExpectedResult = true)]
    [TestCase(1, -5, 95, ExpectedResult = true)]
    public bool TwoClicksOnOneSpotShootWhoeverStoodThere(int x, int z, int higher)
    {
        Aim(x, z);
        var spot = SpotOf(other, higher);
        Click(spot);
        Assert.That(taps.Side.Choice.Whom, Is.EqualTo(other));
        bool flies = CameraScript.Current!.IsFlying;
        muster.world.Run(seconds: 1);
        if (flies) PutBelow(spot, foe);
        Click(spot);
        Assert.That(Shot, Is.EqualTo(other));
        return flies;
    }

    /// <summary>The eye flies after the first, and so he finds somebody else on that spot when he looks there again.</summary>
    [TestCase("points elsewhere")]
    [TestCase("turns the view")]
    public void WhoeverLooksElsewhereBetweenTwoClicksMeansWhatHeSeesThen(string how)
    {
        Aim(1, -5);
        var (spot, input) = (SpotOf(other), muster.world.Part<Input>());
        Click(spot);
        Assert.That((CameraScript.Current!.IsFlying, taps.Side.Choice.Whom), Is.EqualTo((true, other)));
        if (how == "points elsewhere") input.ReportMouse(spot + new Vector2(40, 0));
        else foreach (bool isDown in new[] { true, false }) input.ReportKey(Key.E, isDown);
        muster.world.Run(seconds: 2);
        PutBelow(spot, foe);
        Click(spot);
        Assert.That((Shot, taps.Side.Choice.Whom), Is.EqualTo(((Character?)null, foe)));
    }

    /// <summary>He stands right behind whoever is aimed at already.</summary>
    [Test]
    public void AClickOnAChanceMeansWhoseItIs()
    {
        Aim(13, -17);
        Assert.That(taps.Side.Choice.Whom, Is.EqualTo(foe));
        var chance = muster.world.Part<Interface>().Draw(new(1280, 720)).items.FindAll(item => item.text?.EndsWith('%') == true)
            .Select(item => item.place.Centre).MinBy(place => Vector2.Distance(place, SpotOf(other, higher: 55)));
        Assert.That(Vector2.Distance(chance, SpotOf(foe)), Is.GreaterThan(40), "nobody sees at whom he aims");
        Click(chance);
        Assert.That((Shot, taps.Side.Choice.Whom), Is.EqualTo(((Character?)null, other)));
    }

    /// <summary>They tell him to click again.</summary>
    [Test]
    public void AClickOnTheWordsOfAShotShoots()
    {
        Aim(17, -21);
        var aimed = taps.Side.Choice.Whom;
        string again = Localisation.GetString("t.battle.street.click");
        Click(muster.world.Part<Interface>().Draw(new(1280, 720)).items.Find(item => item.text == again).place.Centre);
        Assert.That(Shot, Is.EqualTo(aimed).And.Not.Null);
    }

    /// <summary>Nobody else is there, but farther away the click may be meant for the street.</summary>
    [TestCase(35, 0, ExpectedResult = true)]
    [TestCase(-35, 0, ExpectedResult = true)]
    [TestCase(90, 0, ExpectedResult = false)]
    [TestCase(0, 55, ExpectedResult = true)] // where the chances of others stand
    [TestCase(0, -150, ExpectedResult = false)]
    public bool AMarksmanMayClickBesideHisTarget(int aside, int higher)
    {
        Aim(17, -21);
        Click(SpotOf(taps.Side.Choice.Whom!, higher) + new Vector2(aside, 0));
        return Shot != null;
    }

    /// <summary>While he aims he can't fetch it.</summary>
    [Test]
    public void AMarksmanMayClickOnWhatLiesBesideHisTarget()
    {
        Aim(17, -21);
        var place = taps.Side.Choice.Whom!.Position + new Vector3(1.6f, 0, -2);
        DataWorld.Finish(muster.world, Pickup.Spawn("satchel", place, 0, null));
        muster.world.Run(frames: 1);
        var seen = CameraScript.Current!.Need<Camera>().ToScreen(place + new Vector3(0, 0.6f, 0));
        Click(new(seen.X, seen.Y));
        Assert.That(Shot, Is.Not.Null);
    }

    /// <summary>He aims at the one on the left.</summary>
    [TestCase(0.47f, ExpectedResult = "shoots")]
    [TestCase(0.53f, ExpectedResult = "aims at the other")]
    public string WhoeverClicksBetweenTwoMeansTheNearer(float way)
    {
        Aim(17, -21);
        PutBelow(SpotOf(foe) + new Vector2(66, 0), other);
        Click(Vector2.Lerp(SpotOf(foe), SpotOf(other), way));
        return Shot == foe ? "shoots" : taps.Side.Choice.Whom == other ? "aims at the other" : "misses both";
    }

    [Test]
    public void KeysLeadFromTargetToTarget()
    {
        Aim(17, -21);
        var aimed = new List<Character?>();
        foreach (var key in new[] { Key.Right, Key.Right, Key.Left })
        {
            aimed.Add(taps.Side.Choice.Whom);
            foreach (bool isDown in new[] { true, false }) muster.world.Part<Input>().ReportKey(key, isDown);
            muster.world.Run(frames: 2);
        }
        Assert.That(aimed.Append(taps.Side.Choice.Whom), Is.EqualTo(new[] { foe, other, foe, other }));
    }

    [Test]
    public void AClickOnTheMarksmanTakesTheAimBackThoughAFoeIsRightBehind()
    {
        Aim(17, -21);
        var sight = CameraScript.Current!.Need<Camera>().FromScreen(SpotOf(warrior));
        var aimed = taps.Side.Choice.Whom!;
        aimed.Position = sight.At((0.5f - sight.Origin.Y) / sight.Direction.Y) with { Y = 0 };
        muster.world.Run(frames: 1);
        Click(SpotOf(warrior));
        Assert.That((Shot, taps.Side.CurrentActionState), Is.EqualTo(((Character?)null, ActionState.Base)));
    }

    /// <summary>The marksman chooses his target, with the other foe at this place.</summary>
    void Aim(int x, int z)
    {
        GameInterface.Prepare(muster.world);
        other.Position = new(x, 0, z);
        Begin();
        taps.Press(RadialActions.Target);
        muster.world.Run(seconds: 2);
    }

    static Character? Shot => MatchRecorder.CurrentRecord!.events.SingleOrDefault()?.targets.Single().target;

    static Vector2 SpotOf(Character warrior, int higher = 0)
    {
        var seen = CameraScript.Current!.Need<Camera>().ToScreen(warrior.Position + chest);
        return new(seen.X, seen.Y - higher);
    }

    void PutBelow(Vector2 spot, Character warrior)
    {
        var sight = CameraScript.Current!.Need<Camera>().FromScreen(spot);
        warrior.Position = sight.At((chest.Y - sight.Origin.Y) / sight.Direction.Y) - chest;
        muster.world.Run(frames: 1);
    }

    void Click(Vector2 spot)
    {
        var input = muster.world.Part<Input>();
        input.ReportMouse(spot);
        foreach (bool isDown in new[] { true, false })
        {
            input.ReportMouse(MouseButton.Left, isDown);
            muster.world.Run(frames: 2);
        }
    }

    /// <summary>Each chance can be read, and what is said of whoever is aimed at, however the targets stand behind each other.</summary>
    [TestCase(2, 0)]
    [TestCase(0, 4)]
    [TestCase(2, 2)]
    public void WhileOneAimsNoWordsCoverOthers(int x, int z)
    {
        GameInterface.Prepare(muster.world);
        Begin();
        foreach (var (i, one) in muster.Small.characters.Index())
            (one.Position, one.hiddenState) = (new(13 + (i - 2) * x, 0, -21 + (i - 2) * z), HiddenState.Visible);
        taps.Side.FindRangedOpponents(warrior);
        taps.Press(RadialActions.Target);
        foreach (var target in taps.Side.Targets)
        {
            taps.Side.SetRangedOpponent(target);
            muster.world.Run(seconds: 2); // the eye arrives
            var words = muster.world.Part<Interface>().Draw(new(1280, 720)).items
                .FindAll(item => item.text is { } text && (text.EndsWith('%') || text.StartsWith("t.battle.street")) && item.place.Y is > 84 and < 570);
            Assert.That(words, Has.Count.GreaterThanOrEqualTo(taps.Side.Targets.Count), "not all chances are told");
            Assert.That(from one in words from other in words where one != other && one.place.Within(other.place) is { Width: > 0, Height: > 0 }
                select $"{one.text} over {other.text}", Is.Empty);
        }
    }

    /// <summary>In a crowd one's chance may lie over another.</summary>
    [Test]
    public void WhoeverIsSeenBehindAChanceIsMeant()
    {
        GameInterface.Prepare(muster.world);
        Begin();
        foreach (var (i, one) in muster.Small.characters.Index()) (one.Position, one.hiddenState) = (new(13, 0, -21 + (i - 2) * 1.2f), HiddenState.Visible);
        taps.Side.FindRangedOpponents(warrior);
        taps.Press(RadialActions.Target);
        muster.world.Run(seconds: 2);
        var chances = muster.world.Part<Interface>().Draw(new(1280, 720)).items.FindAll(item => item.text?.EndsWith('%') == true);
        var covered = taps.Side.Targets.First(target => target != taps.Side.Choice.Whom && chances.Exists(chance => chance.place.Contains(SpotOf(target))));
        var spot = SpotOf(covered);
        Click(spot);
        Assert.That((Shot, taps.Side.Choice.Whom), Is.EqualTo(((Character?)null, covered)));
        muster.world.Run(seconds: 1);
        Click(spot);
        Assert.That(Shot, Is.EqualTo(covered));
    }

    /// <summary>What came of a blow still rises over the head when the next is offered, and round him others stand.</summary>
    [Test]
    public void TheWordsOfTheNextBlowHideNotWhatCameOfTheLast()
    {
        GameInterface.Prepare(muster.world);
        warrior.GetStatLine().Attacks = 2;
        (int x, int z)[] places = [(3, -21), (5, -21), (5, -23), (5, -19), (3, -19)];
        foreach (var ((x, z), one) in places.Zip(muster.Small.characters)) one.Position = new(x, 0, z);
        Begin();
        foreach (var one in muster.Small.characters) one.hiddenState = HiddenState.Visible;
        muster.world.Run(seconds: 1);
        taps.Tap(foe);
        taps.Press(RadialActions.Attack);
        Assert.That(muster.world.RunUntil(() => taps.Side.Choice.Deed?.Action == RadialActions.Attack, 10));
        muster.world.Run(frames: 2);
        var rising = GameUI.Current!.Need<InfoDisplay>().Items.Select(item => $"{item.Damage}{item.Text}").ToList();
        Assert.That(rising, Is.Not.Empty);
        var drawn = muster.world.Part<Interface>().Draw(new(1280, 720)).items.FindAll(item => item.text != null && item.place.Y is > 84 and < 570);
        Assert.That(from number in drawn where rising.Contains(number.text!) from words in drawn
            where !rising.Contains(words.text!) && words.place.Overlaps(number.place) select $"{words.text} over {number.text}", Is.Empty);
    }

    /// <summary>He seems larger than the screen, and all others can still be chosen.</summary>
    [Test]
    public void WhoeverStandsRightBeforeTheEyeDisturbsNobody()
    {
        GameInterface.Prepare(muster.world);
        Begin();
        taps.Tap(foe);
        taps.Press(RadialActions.Target);
        muster.world.Run(seconds: 2);
        var eye = CameraScript.Current!.Host;
        other.GetAnimator()!.Host.Position = eye.Position + 0.3f * eye.Forward + 0.5f * Vector3.Cross(eye.Forward, eye.Right) - new Vector3(0, 4.2f, 0);
        Assert.That(muster.world.Shows("t.battle.action.shoot"));
        Assert.That(muster.world.log.Errors, Has.None.Contains("can't be shown"));
    }

    /// <summary>The leader may give up when his side has lost enough, unless he thinks too long about it.</summary>
    [TestCase("t.battle.action.retreat", 1, false, ExpectedResult = "rout")]
    [TestCase("t.battle.action.retreat", 1, true, ExpectedResult = "rout")]
    [TestCase("t.button.cancel", 1, true, ExpectedResult = "")]
    [TestCase("t.battle.action.retreat", 31, false, ExpectedResult = "skip finish")]
    public string ARetreat(string answer, int seconds, bool fromMenu)
    {
        Scenario.Instance.GetMission().online = true;
        warrior.GetStatLine().Leadership = 60;
        muster.Tall.UpdateLeader();
        Begin();
        taps.Wait(2);
        Assert.That(muster.world.Shows("0:27"), "he doesn't know how long he may think");
        Assert.That(taps.Offers(RadialActions.Retreat), Is.False);
        if (fromMenu)
        {
            GameUI.Current!.OpenSettings();
            Assert.That((muster.world.Shows("t.battle.action.retreat"), muster.world.Offers("t.battle.action.retreat")), Is.EqualTo((true, false)));
        }
        foreach (var friend in muster.Tall.characters) friend.HitPoints = 1;
        muster.Tall.CheckRout();
        taps.Tap(warrior);
        var retreat = taps.Find(RadialActions.Retreat);
        if (fromMenu) muster.world.Press("t.battle.action.retreat");
        else for (int i = 0; i < 2; i++) retreat.Press();
        taps.Wait(seconds);
        muster.world.Press(answer);
        Assert.That(muster.world.Part<Input>().Mode, Is.EqualTo("Game"), "the battle gets no input any more");
        return muster.Told;
    }

    [Test]
    public void TheBewitchedPlayByThemselves()
    {
        Scenario.Instance.GetMission().online = true;
        warrior.AddAbility(new SimpleBoolAbility { key = Question.MindControlled, value = true });
        muster.Begin();
        bool wasAsked = false;
        muster.world.RunUntil(() =>
        {
            wasAsked |= taps.MayChoose || taps.Side.SecondsLeft != null;
            return taps.Side.CurrentTurn == 1;
        }, 100);
        Assert.That((wasAsked, taps.Side.CurrentTurn), Is.EqualTo((false, 1)));
        Assert.That(muster.Told, Does.Contain("move"));
    }
}
