namespace Korvessa.Tests.Battle;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class PlayedBattleTests
{
    readonly MemoryStorage disc = new();

    /// <summary>Everything that a battle may bring or cost a warband.</summary>
    static string Belongings(WarbandData warband) =>
        $"gold {warband.gold}, shards {warband.shards} of {warband.totalShards}, things {warband.stash.Sum(entry => entry.count)}: "
        + string.Join(", ", warband.characters.Select(warrior =>
            $"{warrior.GetName()} xp {warrior.xp} level {warrior.level} points {warrior.points} injury {warrior.injury} dead {warrior.dead}"));

    /// <summary>A player's warband meets another on the practice field.</summary>
    Taps Meet(bool online = false)
    {
        var world = DataWorld.Make(disc);
        var game = GameController.Instance;
        game.LoadPlayerData();
        game.CreateNewWarband("vandmark");
        game.activeWarband = DataWorld.Found(world, "vandmark", 5);
        game.activeWarband.characters[0].items.SetPouchItem(2, "human_ale");
        DataWorld.Finish(world, Scenario.Init());
        Scenario.Instance!.GetMapLocation(0)!.map = "practice field";
        Scenario.Create(new MissionData { scenarioType = ScenarioType.Skirmish, seed = 7, online = online });
        BattleController.Prepare(DataWorld.Found(world, "grivnak", 2));
        world.LoadScene("practice field");
        return new Taps(world);
    }

    [Test]
    public void ABattlePlayedByHandPaysExactlyOnce()
    {
        string brought;
        var taps = Meet();
        using (var world = taps.World)
        {
            var warband = GameController.GetActiveWarband()!;
            int startingXP = warband.characters.Sum(warrior => warrior.xp);
            taps.PlayUntil(() => taps.Battle.GetState() == GameState.GameOver);
            Assert.That(taps.pressed, Is.SupersetOf((RadialActions[])[RadialActions.Attack, RadialActions.Move, RadialActions.Target, RadialActions.Shoot]));

            brought = Belongings(warband);
            Assert.That(warband.characters.Sum(warrior => warrior.xp) - startingXP, Is.EqualTo(warband.battleResults.Sum(result => result.xp)).And.Positive);
            taps.Battle.GameOver();
            taps.Wait(5);
            Assert.That(Belongings(warband), Is.EqualTo(brought));
        }

        using (var world = DataWorld.Make(disc))
        {
            DataWorld.Finish(world, GameController.Instance.LoadSave());
            Assert.That(Belongings(GameController.GetActiveWarband()!), Is.EqualTo(brought));
        }
    }

    [Test]
    public void ADrinkIsDescribedFirstAndDrunkOnce()
    {
        var taps = Meet();
        using var world = taps.World;
        taps.PlayUntil(() => taps.MayChoose && taps.Offers(RadialActions.Pouch));
        var drinker = taps.Side.ActiveCharacter;
        taps.Press(RadialActions.Pouch);
        taps.Press(RadialActions.Pouch);
        Assert.That(taps.Panel<PouchInfoPanel>("PouchInfoPanel").Item?.AssetName, Is.EqualTo("human_ale"));
        Assert.That(drinker.data.items.GetPouchItem(2), Is.EqualTo("human_ale"));
        taps.Press(RadialActions.Pouch);
        Assert.That(drinker.data.items.GetPouchItem(2), Is.Empty);
        Assert.That(drinker.UsedActionCount("item"), Is.EqualTo(1));
        taps.PlayUntil(() => taps.MayChoose);
        Assert.That(taps.Side.ActiveCharacter == drinker && taps.Offers(RadialActions.Pouch), Is.False, "it is offered again");
    }

    [Test]
    public void WhoeverLetsTheOtherWaitLosesTheTurn()
    {
        var taps = Meet(online: true);
        using var world = taps.World;
        taps.PlayUntil(() => taps.MayChoose);
        var (sleeper, skip) = (taps.Side.ActiveCharacter, taps.Find(RadialActions.Skip));
        var timer = taps.Panel<CharacterDisplay>("CharacterDisplay");
        taps.Wait(29);
        Assert.That((taps.MayChoose, timer.HasTimer, taps.Side.ActiveCharacter), Is.EqualTo((true, true, sleeper)));
        taps.Wait(1.5f);
        Assert.That((taps.MayChoose, timer.HasTimer), Is.EqualTo((false, false)));

        int records = MatchRecorder.CurrentRecord!.events.Count;
        skip.Press();
        taps.Tap(sleeper);
        Assert.That(MatchRecorder.CurrentRecord.events, Has.Count.EqualTo(records), "a press after the end of the turn did something");
    }
}
