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

    /// <summary>A player's warband meets another.</summary>
    Taps Meet(int location = 0, bool online = false, WarbandApiData? opponent = null)
    {
        var world = DataWorld.Make(disc);
        var game = GameController.Instance;
        game.LoadPlayerData();
        game.CreateNewWarband("vandmark");
        var grown = DataWorld.Found(world, "vandmark", 5);
        grown.StayKnownAs(game.activeWarband!);
        grown.uri = "/warbands/7";
        game.activeWarband = grown;
        foreach (int pouch in (ReadOnlySpan<int>)[1, 2]) game.activeWarband.characters[0].items.SetPouchItem(pouch, "human_ale");
        DataWorld.Finish(world, Scenario.Init());
        Scenario.Create(new MissionData { scenarioType = ScenarioType.Skirmish, locationId = location, time = ScenarioTime.Middle, seed = 7, online = online, opponent = opponent });
        if (location == 0) Scenario.Instance.map = "practice field"; // of this battle only, for all worlds share the list of places
        if (opponent == null) BattleController.Prepare(DataWorld.Found(world, "grivnak", 2, size: 4));
        world.LoadScene(Scenario.Instance.map);
        return new Taps(world);
    }

    /// <summary>Lays ale and 11 pieces of gold a few steps behind somebody, for before him may be a wall.</summary>
    static void LayBehind(World world, Character warrior)
    {
        Assert.That(world.Part<Walking>().FindNearest(BattleGrid.GridPosition(warrior.Position - 6 * warrior.Host.Forward), 4, out var place));
        DataWorld.Finish(world, Pickup.Spawn("satchel", place, Quaternion.Identity, satchel =>
        {
            satchel.gold = 11;
            satchel.AddToContents("human_ale");
        }));
    }

    /// <summary>Somebody falls before the first blow, and has to stay in bed for longer than this battle.</summary>
    static void Injure(Taps taps, Character warrior)
    {
        var fates = taps.Battle.Get<InjuryResolver>()!;
        warrior.HitPoints = -warrior.GetStatLine().Wounds;
        fates.forcedResult = BaseResult.Injured;
        fates.ResolveOutOfAction(warrior);
        fates.forcedResult = BaseResult.Invalid;
        warrior.Die();
    }

    /// <summary>On the practice field, and where the campaign leads first.</summary>
    [TestCase(0, RadialActions.Shoot)]
    [TestCase(1, RadialActions.Attack)]
    public void ABattlePlayedByHandPaysExactlyOnce(int location, RadialActions used)
    {
        string brought;
        var taps = Meet(location);
        using (var world = taps.World)
        {
            var warband = GameController.GetActiveWarband()!;
            var (gold, xp) = (warband.gold, warband.characters.Sum(warrior => warrior.xp));
            taps.PlayUntil(() => taps.Battle.GetState() == GameState.Intro);
            LayBehind(world, taps.Side.Leader!);
            Injure(taps, taps.Side.characters[1]);
            taps.PlayUntil(() => taps.Battle.GetState() == GameState.GameOver);
            Assert.That(taps.pressed, Is.SupersetOf((RadialActions[])[RadialActions.Move, used]));

            brought = Belongings(warband);
            var results = warband.battleResults;
            Assert.That(warband.characters.Sum(warrior => warrior.xp) - xp, Is.EqualTo(results.Sum(result => result.xp)).And.Positive);
            Assert.That(warband.stash.Sum(entry => entry.count), Is.EqualTo(results.Sum(result => result.items.Count)));
            Assert.That(results.SelectMany(result => result.items), Has.Member("human_ale"));
            Assert.That(warband.shards, Is.Positive);
            Assert.That(warband.characters[1].injury, Is.Positive);
            taps.Battle.GameOver();
            taps.Wait(5);
            Assert.That(Belongings(warband), Is.EqualTo(brought));
            var told = GameUI.Current!.Need<GameResultDisplay>();
            Assert.That(world.RunUntil(() => told.CanContinue, seconds: 30));
            Assert.That(warband.gold - gold, Is.EqualTo(results.Sum(result => result.gold) + told.Gold).And.AtLeast(11));

            var report = MatchesApi.pendingRequests.Single();
            Assert.That((report.player_warband_id, report.opponent_warband_id, report.data.result, report.data.shards),
                Is.EqualTo((7, -1, taps.Side.isWinner ? 1 : 0, warband.shards)));
            Assert.That(report.data.record.events, Is.Empty, "what can't count needs no proof");
            Assert.That(MatchRecorder.CurrentRecord.events, Is.Not.Empty);
            Assert.That(MatchRecorder.CurrentRecord.warbands.Select(one => one.id), Is.EqualTo(new[] { report.player_warband_id, report.opponent_warband_id }));
        }

        using (var world = DataWorld.Make(disc))
        {
            DataWorld.Finish(world, GameController.Instance.LoadSave());
            Assert.That(Belongings(GameController.GetActiveWarband()!), Is.EqualTo(brought));
        }
    }

    /// <summary>Such as one from a newer game, with factions that this one lacks.</summary>
    [Test]
    public void AnOpponentThatNobodyKnowsIsReplaced()
    {
        var taps = Meet(opponent: new WarbandApiData { type = "gardeners", characters = [new CharacterData { template = "weeder" }] });
        using var world = taps.World;
        taps.PlayUntil(() => taps.Battle.GetState() == GameState.Playing);
        Assert.That(taps.Battle.GetPlayers()[1].GetCharacters(), Is.Not.Empty);
    }

    /// <summary>Somebody taps and presses without sense, and everything twice. The battle ends, and its recording does too.</summary>
    [Test]
    public void WhateverIsPressedTheBattleGoesOn([Values(1, 2, 3)] int seed)
    {
        var taps = Meet(online: seed == 2);
        using var world = taps.World;
        var dice = new GameRandom(seed);
        taps.PlayUntil(() => taps.MayChoose);
        Assert.That(world.RunUntil(() =>
        {
            if (world.Shows("t.button.ok")) world.Press(Any(["t.button.ok", "t.button.cancel"]));
            else if (dice.Range(0, 2) == 0 || taps.Side.Buttons.Count == 0) taps.Tap(Any(taps.Battle.GetRuleset().Characters));
            else
            {
                var button = Any(taps.Side.Buttons);
                button.Press();
                button.Press();
            }
            return taps.Battle.GetState() == GameState.GameOver;
        }, seconds: 50_000));

        string end = BattleTale.Tell(taps.Battle.GetRuleset());
        var replay = new Simulation(Json.Read<MatchRecord>(Json.Write(MatchRecorder.CurrentRecord!)));
        replay.Run(world);
        Assert.That(BattleTale.Tell(replay.Battle.GetRuleset()), Is.EqualTo(end), replay.Difference);

        T Any<T>(IReadOnlyList<T> things) => things[dice.Range(0, things.Count)];
    }

    [Test]
    public void ADrinkIsDescribedFirstAndDrunkOnce()
    {
        var taps = Meet();
        using var world = taps.World;
        taps.PlayUntil(() => taps.MayChoose && taps.Offers(RadialActions.Pouch));
        var drinker = taps.Side.ActiveCharacter;
        taps.Press(RadialActions.Pouch);
        var (first, second) = (taps.Side.Buttons[1], taps.Side.Buttons[2]);
        first.Press();
        second.Press(); // the same drink, but another bottle
        Assert.That(taps.Side.Choice.Opened?.Item?.AssetName, Is.EqualTo("human_ale"));
        Assert.That(drinker.data.items.GetPouchItem(2), Is.EqualTo("human_ale"));
        second.Press();
        second.Press();
        Assert.That((drinker.data.items.GetPouchItem(1), drinker.data.items.GetPouchItem(2)), Is.EqualTo(("human_ale", "")));
        Assert.That(drinker.UsedActionCount("item"), Is.EqualTo(1));
    }

    [Test]
    public void WhoeverLetsTheOtherWaitLosesTheTurn()
    {
        var taps = Meet(online: true);
        using var world = taps.World;
        taps.PlayUntil(() => taps.MayChoose);
        var (sleeper, skip) = (taps.Side.ActiveCharacter, taps.Find(RadialActions.Skip));
        taps.Wait(29);
        Assert.That((taps.MayChoose, taps.Side.SecondsLeft != null, taps.Side.ActiveCharacter), Is.EqualTo((true, true, sleeper)));
        taps.Wait(1.5f);
        Assert.That((taps.MayChoose, taps.Side.SecondsLeft != null), Is.EqualTo((false, false)));

        int records = MatchRecorder.CurrentRecord!.events.Count;
        skip.Press();
        taps.Tap(sleeper);
        Assert.That(MatchRecorder.CurrentRecord.events, Has.Count.EqualTo(records), "a press after the end of the turn did something");
    }
}
