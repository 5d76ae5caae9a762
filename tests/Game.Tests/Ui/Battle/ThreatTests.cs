using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Ui.Battle;

/// <summary>Nobody loses to somebody whom he could have stopped without having read it.</summary>
public class ThreatTests
{
    const string Near = "t.battle.tale.near.", Stop = "t.treasure.stop", Ahead = "t.battle.tale.ahead", Losing = "t.battle.tale.ahead.now";

    /// <summary>The tall ones are the player's. One of two enemies stands so far from where he would win.</summary>
    [TestCase(ScenarioType.StreetFight, 14, "", ExpectedResult = Near + "streetfight")]
    [TestCase(ScenarioType.StreetFight, 14, "hidden", ExpectedResult = "")]
    [TestCase(ScenarioType.StreetFight, 14, "fallen", ExpectedResult = "")]
    [TestCase(ScenarioType.StreetFight, 30, "", ExpectedResult = "")]
    [TestCase(ScenarioType.Breakthrough, 14, "", ExpectedResult = Near + "breakthrough")]
    [TestCase(ScenarioType.HiddenTreasure, 14, "", ExpectedResult = "")]
    [TestCase(ScenarioType.HiddenTreasure, 14, "has the treasure", ExpectedResult = Near + "hiddentreasure")]
    [TestCase(ScenarioType.HiddenTreasure, 30, "has the treasure", ExpectedResult = Stop)]
    [TestCase(ScenarioType.HiddenTreasure, 14, "has the treasure, hidden", ExpectedResult = Stop)]
    [TestCase(ScenarioType.QuelliteHunt, 10, "has the rest", ExpectedResult = Near + "quellitehunt")]
    [TestCase(ScenarioType.QuelliteHunt, 10, "", ExpectedResult = "")]
    [TestCase(ScenarioType.Occupy, 10, "", ExpectedResult = "")]
    [TestCase(ScenarioType.Occupy, 10, "late", ExpectedResult = Near + "ground")]
    [TestCase(ScenarioType.Occupy, 0, "late", ExpectedResult = Ahead)]
    [TestCase(ScenarioType.DefendTheFind, 0, "late", ExpectedResult = Ahead)]
    [TestCase(ScenarioType.Occupy, 0, "too late", ExpectedResult = Losing)]
    [TestCase(ScenarioType.Skirmish, 0, "", ExpectedResult = "")]
    public string AsLongAsAnEnemyCanDecideTheBattleOneReadsIt(ScenarioType scenario, int away, string how)
    {
        using var muster = new Muster("plain plain", "plain plain", scenario, ScenarioTime.Middle, isPlayed: true);
        GameInterface.Prepare(muster.world);
        muster.Begin();
        var enemy = (AIPlayer)muster.Small;
        enemy.canMove = enemy.canAttack = false;
        var taps = new Taps(muster.world);
        while (how.Contains("late") && muster.Rules.Round < Scenario.Instance.LastRound + (how == "too late" ? 1 : 0))
        {
            Assert.That(muster.world.RunUntil(() => taps.MayChoose, 30));
            taps.Side.EndTurn();
        }
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 30));
        foreach (var (i, warrior) in muster.Tall.characters.Concat(muster.Small.characters).Index()) warrior.Position = new(-29, 0, 4 * i - 6);
        var foe = muster.Small.characters[0];
        foe.hiddenState = how.Contains("hidden") ? HiddenState.Hint : HiddenState.Visible;
        if (how.Contains("treasure")) foe.AddCollectedItem(new Pickup { type = "treasure" });
        var goal = GoalOf(muster, how.Contains("rest") ? foe : null);
        foe.Position = goal + away * Vector3.Normalize(new Vector3(0, 0, goal.Z > 0 ? -1 : 1));
        if (how == "fallen") foe.HitPoints = -9;
        muster.world.Run(seconds: 1);

        string[] told = [Near + $"{scenario}".ToLowerInvariant(), Near + "ground", Stop, Losing, Ahead];
        string shown = told.FirstOrDefault(text => muster.world.Offers(text), "");
        foreach (bool isByKey in shown == "" ? (bool[])[] : [false, true])
        {
            CameraScript.Current!.SetTarget(-foe.Position);
            muster.world.Run(seconds: 3);
            if (isByKey) Strike(muster.world, Key.T);
            else muster.world.Press(shown);
            muster.world.Run(seconds: 3);
            Assert.That(CameraScript.Current.InView(how.Contains("hidden") ? goal : foe.Position), "he, or where he has to come, isn't shown");
        }
        return shown;
    }

    /// <summary>In his own turn his friends let him out of a corner, and the player's people don't.</summary>
    [TestCase(true, ExpectedResult = true)]
    [TestCase(false, ExpectedResult = false)]
    public bool WhoeverIsHemmedInThreatensNothing(bool isByFriends)
    {
        using var muster = new Muster("plain plain plain plain", "plain plain plain plain", isPlayed: true);
        muster.Begin();
        Assert.That(muster.world.RunUntil(() => new Taps(muster.world).MayChoose, 30));
        var foe = muster.At(muster.Small, 0, -31, -31);
        (int x, int z)[] around = [(-29, -31), (-31, -29), (-29, -29)];
        foreach (var ((x, z), one) in around.Zip((isByFriends ? muster.Small : muster.Tall).characters.Skip(1))) one.Position = new(x, 0, z);
        return Scenario.Instance.IsOneRunFrom(foe, place => Vector3.Distance(place, foe.Position) > 6);
    }

    static void Strike(World world, Key key)
    {
        foreach (bool isDown in (ReadOnlySpan<bool>)[true, false])
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    /// <summary>Where that enemy would win. In a hunt he, or nobody, has all pieces but the last.</summary>
    static Vector3 GoalOf(Muster muster, Character? collector)
    {
        if (Scenario.Instance.type == ScenarioType.Skirmish) return default;
        if (Scenario.Instance.type != ScenarioType.QuelliteHunt) return Scenario.Instance.GetObjectives(muster.Small)[0].Host.Position with { Y = 0 };
        var pieces = muster.world.FindAllByTag("Pickup").Select(thing => thing.Get<Pickup>()!).Where(find => find.Contains("quellite")).ToList();
        foreach (var piece in pieces.Skip(1))
        {
            piece.pickedUp = true;
            piece.Host.IsActive = false;
            collector?.AddCollectedItem(piece);
        }
        return pieces[0].Host.Position;
    }
}
