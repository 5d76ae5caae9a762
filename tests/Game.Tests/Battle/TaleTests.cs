namespace Korvessa.Tests.Battle;

/// <summary>What a player reads of a battle. The practice field has no texts: their keys are read instead.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class TaleTests : IDisposable
{
    readonly Muster muster = new("plain plain", "plain plain", ScenarioType.StreetFight, isPlayed: true);
    readonly Character warrior, foe;

    public TaleTests()
    {
        warrior = muster.Begin();
        foe = muster.At(muster.Small, 0, 1, 1);
        foe.hiddenState = HiddenState.Visible;
    }

    public void Dispose() => muster.Dispose();

    /// <returns>The last words of all keys that were told.</returns>
    static string Told() => string.Join(' ', MessageDisplay.Shown.Where(line => line.Contains("tale.")).Select(line => line["MISSING: t.battle.tale.".Length..]));

    void See(string type, Character actor, Character victim, AttackResult result = AttackResult.Hit, bool charging = false, BaseResult injury = default)
    {
        var view = muster.Battle.Need<BattleView>();
        bool isOver = false;
        view.finishedCallback = () => isOver = true;
        var record = new ActionData(type, actor) { result = true, charging = charging };
        var outcome = record.AddTarget(victim);
        (outcome.attackResult, outcome.injury) = (result, injury);
        view.AnimateAction(record);
        Assert.That(muster.world.RunUntil(() => isOver, 20));
    }

    [TestCase("attack", AttackResult.Hit, ExpectedResult = "blow.hit")]
    [TestCase("range", AttackResult.Miss, ExpectedResult = "shot.missed")]
    [TestCase("range", AttackResult.Resisted, ExpectedResult = "resisted")]
    public string EachDeedHasItsLine(string type, AttackResult result)
    {
        See(type, warrior, foe, result);
        return Told();
    }

    static readonly object[] powers =
    [
        new TestCaseData(new FireballSpell()).Returns("cast harm.out"),
        new TestCaseData(new TailFightingSpell()).Returns("blow.out"),
        new TestCaseData(new ScorpionTailFightingSpell()).Returns("blow.out"),
    ];

    [TestCaseSource(nameof(powers))]
    public string NobodyCastsHisTail(Spell power)
    {
        muster.Teach(warrior, power);
        warrior.lastUsedSpell = 0;
        See("spell", warrior, foe, AttackResult.OutOfAction);
        return Told();
    }

    /// <summary>He is heard, and seen before it is told who casts.</summary>
    [Test]
    public void WhoeverCastsInSightIsNamed()
    {
        muster.Teach(foe, new FireballSpell());
        (foe.lastUsedSpell, foe.Position, foe.hiddenState) = (0, warrior.Position + new Vector3(6, 0, 0), HiddenState.Hint);
        See("spell", foe, muster.Small.characters[1], AttackResult.Deflected);
        Assert.That(Told(), Does.StartWith("cast"));
    }

    /// <summary>Some wait for the dead. Of one's own people nobody knows before the battle is over.</summary>
    [TestCase(false, BaseResult.Dead, ExpectedResult = "blow.out dead")]
    [TestCase(false, BaseResult.Injured, ExpectedResult = "blow.out")]
    [TestCase(true, BaseResult.Dead, ExpectedResult = "blow.out")]
    public string WhoeverDiesIsNamed(bool isOurs, BaseResult injury)
    {
        See("attack", isOurs ? foe : warrior, isOurs ? muster.Tall.characters[1] : foe, AttackResult.OutOfAction, injury: injury);
        return Told().Replace("turned ", "");
    }

    /// <summary>Whoever strikes in another's turn has a reason that one couldn't see.</summary>
    [TestCase("attack", false, ExpectedResult = "turned blow.hit")]
    [TestCase("attack", true, ExpectedResult = "quicker blow.hit")]
    [TestCase("range", false, ExpectedResult = "ambush shot.hit")]
    public string AnInterruptionIsExplained(string type, bool isCharged)
    {
        if (isCharged) See("move", warrior, foe, charging: true);
        See(type, foe, warrior);
        return Told();
    }

    /// <summary>He has run past an ambush, and is out of everybody's sight at the end of his way.</summary>
    [Test]
    public void WhoeverIsShotAtIsSeen()
    {
        foe.hiddenState = HiddenState.Hint;
        foe.RefreshHiddenState();
        See("range", warrior, foe, AttackResult.OutOfAction);
        Assert.That((foe.IsSeen, foe.GetAnimator()!.IsVisible), Is.EqualTo((true, true)));
    }

    /// <summary>The low wall at x -4 hides him from whoever isn't near.</summary>
    [TestCase(20, ExpectedResult = "")]
    [TestCase(-7, ExpectedResult = "unearthed")]
    public string WhoeverIsFoundInHidingHearsOfIt(int x)
    {
        var hidden = muster.At(muster.Tall, 1, -5, -9);
        foe.Position = new(20, 0, -9);
        Assert.That(muster.world.RunUntil(() => new Taps(muster.world).MayChoose, 10));
        muster.Tall.UpdateHiddenStates(out _);
        Assert.That(hidden.Hidden);
        for (int i = 0; i < 2 && muster.Rules.ActivePlayer == muster.Tall; i++)
        {
            muster.Tall.EndTurn();
            muster.world.RunUntil(() => muster.Rules.ActivePlayer != muster.Tall || new Taps(muster.world).MayChoose, 10);
        }
        foe.Position = new(x, 0, -9);
        muster.Tall.UpdateHiddenStates(out _);
        return Told();
    }

    [Test]
    public void WhoeverIsHiddenHasNoName()
    {
        foe.hiddenState = HiddenState.Hint;
        Assert.That(new BattleLine("__name__ yawns.", ("name", foe)).IsSeen, Is.False);
        var line = new BattleLine("__name__ hits __victim__ for __damage__.", ("name", foe), ("victim", warrior), ("damage", 2));
        Assert.That((line.IsSeen, line.Read().Plain), Is.EqualTo((true, $"MISSING: t.battle.tale.somebody hits {warrior.Name} for 2.")));
    }

    sealed class Sheet(Words words) : Screen
    {
        protected override Control Layout() => new Label(words);
    }

    [Test]
    public void ANameIsNoMarkUp()
    {
        warrior.Host.name = warrior.data.nick = "<color=red>Rat</color> __victim__";
        muster.world.Open(new Sheet(new BattleLine("__name__ hits __victim__.", ("name", warrior), ("victim", foe)).Read().Coloured));
        muster.world.Run(frames: 1);
        Assert.That(muster.world.Shows($"<color=red>Rat</color> __victim__ hits {foe.Name}."));
    }

    /// <summary>The warband begins at (-22, -22) or (22, 22), a foe runs 16.</summary>
    [TestCase(10, true, ExpectedResult = "near.streetfight")]
    [TestCase(10, false, ExpectedResult = "")]
    [TestCase(30, true, ExpectedResult = "")]
    public string AnEnemyWhoIsAboutToWinIsAnnounced(float away, bool isSeen)
    {
        var home = muster.Tall.spawn!.Host.Position;
        foe.Position = BattleGrid.GridPosition(home * ((home.Length() - 6 - away) / home.Length()));
        muster.Tall.characters.ForEach(friend => friend.Position = isSeen ? foe.Position + new Vector3(6, 0, 0) : new(-29, 0, 29));
        var step = new ActionData("move", foe) { result = true };
        muster.Battle.Need<BattleView>().AnimateAction(step);
        muster.world.Run(seconds: 5);
        return Told();
    }

    [TestCase("goal", ExpectedResult = "streetfight.theirs, at the goal")]
    [TestCase("fall", ExpectedResult = "felled, at the fallen")]
    [TestCase("rout", ExpectedResult = "ran, at the foe")]
    public string TheEndNamesWhoDecidedIt(string how)
    {
        var victim = muster.Tall.characters[1];
        muster.Small.isWinner = true;
        muster.At(muster.Small, 1, 29, -29);
        if (how == "goal") foe.Position = muster.Tall.spawn!.Host.Position;
        else See(how == "rout" ? "rout" : "attack", how == "rout" ? warrior : foe, victim, AttackResult.OutOfAction);
        if (how == "fall") muster.Tall.characters.ForEach(friend => friend.HitPoints = -99);
        if (how == "rout") muster.Tall.SetRouted(true);
        var end = BattleEnd.Of(muster.Battle);
        string place = how == "goal" && end.Place == foe.Position ? "goal" : end.Place == victim.Position ? "fallen" : end.Place == foe.Position ? "foe" : $"{end.Place}";
        return $"{end.Who["MISSING: t.battle.end.".Length..]}, at the {place}";
    }
}
