namespace Korvessa.Tests.Battle;

/// <summary>Everybody has Leadership 50 here: a draw of 50 holds, and one of 51 does not.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class NerveTests : IDisposable
{
    readonly Muster muster = new("plain plain plain", "plain plain plain");

    Player Side => muster.Tall;

    public void Dispose() => muster.Dispose();

    void Gather() // all within reach of each other, far from the enemy
    {
        for (int i = 0; i < 3; i++) muster.At(Side, i, 2 * i + 11, 21);
        for (int i = 0; i < 3; i++) muster.At(muster.Small, i, 2 * i - 21, -21);
    }

    static void Give(Character warrior, string key, bool value = true) => warrior.AddAbility(new SimpleBoolAbility { key = Question<bool>.Named(key), value = value });

    [TestCase("", 50, ExpectedResult = true)]
    [TestCase("", 51, ExpectedResult = false)]
    [TestCase("blessed", 51, 50, ExpectedResult = true)]
    [TestCase("fearless", 90, ExpectedResult = true)]
    [TestCase("fearless", 91, ExpectedResult = false)] // nobody is quite fearless
    [TestCase("led", 70, ExpectedResult = true)]
    [TestCase("led from afar", 70, ExpectedResult = false)]
    [TestCase("led by somebody stunned", 70, ExpectedResult = false)]
    public bool Courage(string how, params int[] draws)
    {
        Gather();
        var (warrior, leader) = (Side.characters[1], Side.characters[0]);
        Side.UpdateLeader();
        if (how == "blessed") Give(warrior, "blessedsight");
        if (how == "fearless") warrior.GetStatLine().Leadership = 100;
        if (how.StartsWith("led")) leader.GetStatLine().Leadership = 70;
        if (how.EndsWith("afar")) leader.Position = new(-21, 0, 21);
        if (how.EndsWith("stunned")) leader.HitPoints = 0;
        muster.Roll(draws);
        return muster.Rules.LeadershipTest(warrior, reroll: false);
    }

    [Test]
    public void ASecondRollIsTold()
    {
        Give(Side.characters[0], "blessedsight");
        foreach (int first in (ReadOnlySpan<int>)[50, 51])
        {
            muster.Roll(first, 50);
            muster.Rules.LeadershipTest(Side.characters[0], false);
        }
        Assert.That(MessageDisplay.Shown, Is.EqualTo((string[])[Localisation.GetString("t.battle.msg.reroll")]));
    }

    [Test]
    public void ADeepBreathHelpsOnce()
    {
        var warrior = Side.characters[0];
        warrior.AddAbility(AbilityManager.Get("autoleadership"));
        muster.Roll(100, 100);
        Assert.That((muster.Rules.LeadershipTest(warrior, false), muster.Rules.GetRNG().CallCount), Is.EqualTo((true, 0)));
        Assert.That(muster.Rules.LeadershipTest(warrior, false), Is.False);
        Assert.That(warrior.abilitiesToRemove, Is.EqualTo((string[])["autoleadership"]));
    }

    [TestCase(MentalState.None, MentalState.None, ExpectedResult = false)]
    [TestCase(MentalState.None, MentalState.Fear, ExpectedResult = true)]
    [TestCase(MentalState.FearImmune, MentalState.Fear, ExpectedResult = false)]
    [TestCase(MentalState.Frenzy, MentalState.Fear, ExpectedResult = false)]
    public bool ATerribleSight(MentalState own, MentalState sight)
    {
        var (warrior, terror) = (Side.characters[0], muster.Small.characters[0]);
        warrior.UpdateMentalState(own);
        terror.UpdateMentalState(sight);
        muster.Roll(51, 100);
        bool afraid = muster.Rules.FearTestFailed(warrior, terror);
        Assert.That(muster.Rules.FearTestFailed(warrior, terror), Is.False, "one look a turn is enough");
        return afraid;
    }

    [TestCase(0, 3, 1, ExpectedResult = false)]
    [TestCase(15, 3, 1, ExpectedResult = true)] // half of thirty wounds
    [TestCase(14, 3, 1, ExpectedResult = false)]
    [TestCase(13, 3, 5, ExpectedResult = true)] // each round takes a twentieth of what courage is left
    public bool LossesShakeASide(int lost, int warriors, int round)
    {
        muster.Begin();
        muster.PassUntilRound(round);
        foreach (var warrior in Side.characters)
            for (; lost > 0 && warrior.HitPoints > 1; lost--) warrior.HitPoints--;
        Side.CheckRout();
        return Side.CanRout;
    }

    [TestCase(5, 2, ExpectedResult = false)]
    [TestCase(5, 3, ExpectedResult = true)]
    [TestCase(4, 2, ExpectedResult = true)]
    public bool OrHalfItsPeople(int people, int fallen)
    {
        using var crowd = new Muster(string.Join(' ', Enumerable.Repeat("plain", people)));
        crowd.Rules.hpBasedRout = false;
        foreach (var warrior in crowd.Tall.characters.Take(fallen)) warrior.HitPoints = -5;
        crowd.Tall.CheckRout();
        return crowd.Tall.CanRout;
    }

    [TestCase(false, 50, ExpectedResult = false)]
    [TestCase(false, 51, ExpectedResult = true)]
    [TestCase(true, 0, ExpectedResult = true)]
    public bool TheLeaderHoldsTheSide(bool stunned, int draw)
    {
        var leader = Side.characters[0];
        if (stunned) leader.HitPoints = 0;
        leader.AddAction("move");
        muster.Roll(draw);
        var action = muster.Rules.ResolveRout(leader, force: false);
        Assert.That((Side.IsRouted(), action.clearActions, !leader.HasActions()), Is.EqualTo((action.result, action.result, action.result)));
        return action.result;
    }

    static readonly object[] tempers =
    [
        new object[] { "nothing", 84, "" },
        new object[] { "sulks", 85, "stupid" },
        new object[] { "charges", 90, "frenzy move attack" },
        new object[] { "charges a friend", 95, "frenzy move attack" },
    ];

    [TestCaseSource(nameof(tempers))]
    public void AnimosityTakesSomeTurns(string what, int draw, string told)
    {
        muster.At(muster.Small, 0, 9, -21);
        muster.At(Side, 1, -3, -21);
        var warrior = muster.At(Side, 0, 1, -21);
        muster.Begin();
        warrior.AddAbility(AbilityManager.Get("animosity"));
        muster.Small.characters[0].hiddenState = HiddenState.Visible;
        muster.Grid.BuildMoveList(warrior);
        muster.Rules.GetRNG().Seed = Dice.Seed(stream => stream.Range(0, 100) == draw);
        Assert.That(Side.CheckMentalEffects(), Is.EqualTo(told != ""), what);
        Assert.That(muster.Told, Is.EqualTo(told));
        if (draw >= 90) Assert.That(Side.Target!.player, Is.SameAs(draw >= 95 ? Side : muster.Small));
    }

    [TestCase(MentalState.Stupid, 51, ExpectedResult = "stupid")]
    [TestCase(MentalState.Stupid, 50, ExpectedResult = "")]
    [TestCase(MentalState.Broken, 50, ExpectedResult = "broken")]
    [TestCase(MentalState.Broken, 51, ExpectedResult = "broken flee move")]
    public string AMindNotItsOwn(MentalState state, int draw)
    {
        Gather();
        var warrior = muster.Begin();
        warrior.UpdateMentalState(state);
        muster.Grid.BuildMoveList(warrior);
        muster.Roll(draw);
        Side.CheckMentalEffects();
        return muster.Told;
    }

    [Test]
    public void WhoeverFleesRunsAsFarAsItCan()
    {
        Gather();
        var warrior = muster.Begin();
        warrior.shouldFlee = true;
        muster.Grid.BuildMoveList(warrior);
        Assert.That(Side.CompulsoryFlee());
        Assert.That((Side.CompulsoryFlee(), warrior.HasActions()), Is.EqualTo((false, false)));
        var foes = muster.Small.GetCharacters().Aggregate(Vector3.Zero, (sum, foe) => sum + foe.Position) / muster.Small.GetCharacters().Length;
        var refuge = MatchRecorder.CurrentRecord!.events[^1].endPosition;
        Assert.That(Vector3.Distance(refuge, foes), Is.GreaterThan(Vector3.Distance(warrior.Position, foes) + 10));
    }

    [TestCase(10, ExpectedResult = "10, standing")]
    [TestCase(0, ExpectedResult = "1, standing")]
    [TestCase(-1, ExpectedResult = "0, stunned")]
    public string TheStunnedGetUp(int hitPoints)
    {
        var warrior = Side.characters[0];
        warrior.HitPoints = hitPoints;
        muster.Rules.ResolveRecover(warrior);
        return $"{warrior.HitPoints}, {(warrior.isStunned() ? "stunned" : "standing")}";
    }

    [TestCase(30, ExpectedResult = 10)]
    [TestCase(31, ExpectedResult = 9)]
    public int StrengthResistsPoison(int draw)
    {
        muster.Roll(draw);
        muster.Rules.ResolvePoison(Side.characters[0]);
        return Side.characters[0].HitPoints;
    }
}
