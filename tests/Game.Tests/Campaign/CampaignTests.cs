using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Campaign;

/// <summary>A campaign without a page: who is met, what is offered, and what a victory changes.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class CampaignTests
{
    readonly MemoryStorage disc = new();

    static WarbandData Warband => GameController.ActiveWarband;

    World Begin(int stage = 12)
    {
        var world = DataWorld.Make(disc);
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        GameController.Instance.LoadPlayerData();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        Warband.characters.AddRange(DataWorld.Found(world, "vandmark", seed: 3, size: 4).characters.Skip(1));
        DataWorld.Finish(world, Warband.RefreshCharacterAttributes());
        Warband.currentMission = stage;
        return world;
    }

    static void Meet(World world)
    {
        WarbandApi.FetchWarbands(Warband);
        Assert.That(world.RunUntil(() => Warband.Pool.Count > 0, seconds: 30));
    }

    static string Tell(IEnumerable<MissionData> offer) =>
        string.Join(' ', offer.Select(mission => mission.campaign ? "campaign" : mission.defender == 1 ? "attack" : "defence"));

    [Test]
    public void WhoReachesNoServerMeetsOthersAboutAsStrong()
    {
        using var world = Begin(CampaignStage.Won);
        WarbandApi.FetchWarbands(Warband);
        Assert.That(Warband.Pool, Is.Empty, "it was answered within the question");
        Meet(world);
        int power = Warband.GetVolatilePowerLevel();
        int factions = Math.Min(10, WarbandTemplate.GetWarbands().Length);
        Assert.That((Warband.Pool.Count, Warband.Pool.DistinctBy(rival => rival.type).Count(), Warband.Pool.DistinctBy(rival => rival.name).Count()), Is.EqualTo((10, factions, 10)));
        Assert.That(Warband.Pool, Is.All.Matches<WarbandApiData>(rival => rival.power > power / 3 && rival.power < power * 1.5f));
        Assert.That(PoolData.Load(0).list, Has.Count.EqualTo(10));
    }

    /// <summary>Whoever is down finds somebody to beat, and nobody ever stands before twice as many.</summary>
    [TestCase(1, 1)]
    [TestCase(2, 2)]
    [TestCase(4, 3)]
    [TestCase(5, 5)]
    [TestCase(6, 7)]
    [TestCase(8, 8)]
    public void RivalsAreHardlyMoreThanThePlayerCanSend(int fit, int most)
    {
        using var world = Begin(30);
        Warband.characters = DataWorld.Found(world, "vandmark", seed: 3, power: 400).characters;
        foreach (var warrior in Warband.characters.Skip(fit)) warrior.injury = 1;
        Warband.WinRate = Matching.MostStreak;
        Meet(world);
        Assert.That(Warband.Pool.Max(rival => rival.characters.Count), Is.EqualTo(most));
    }

    /// <summary>The place asks for more than he has. After a defeat he needn't grow before he can win it.</summary>
    [Test]
    public void WhoeverHoldsAPlaceAfterADefeatIsNoStrongerThanThePlayer()
    {
        using var world = Begin(22);
        var place = CampaignStage.NextPlace(Warband)!;
        int own = Warband.GetVolatilePowerLevel();
        Assert.That(PowerOfGuard(), Is.GreaterThan(1.5 * own));
        Warband.visited.Add(place.id);
        Assert.That(PowerOfGuard(), Is.LessThan(1.1 * own));

        int PowerOfGuard()
        {
            WarbandApiData? guard = null;
            Rivals.MakeGuard(place, Warband, found => guard = found);
            Assert.That(world.RunUntil(() => guard != null, seconds: 30));
            return guard!.power;
        }
    }

    /// <summary>A third of what a battle pays lies in the street, and nobody walks past it for want of a word.</summary>
    [Test]
    public void TheFirstRoundTellsOfFinds()
    {
        using var world = Begin(6);
        DataWorld.Finish(world, HintManager.LoadHintManager());
        MissionOffer.GenerateMissions(Warband);
        MissionOffer.Choose(Warband, Warband.Missions[0]);
        GameController.Instance.LoadGame();
        var taps = new Taps(world);
        taps.PlayUntil(() => GameController.ActivePlayer.HintSeen("finds"));
        Assert.That(taps.Battle.GetRuleset().Round, Is.EqualTo(1));
    }

    /// <summary>Whoever comes into the city next holds the place where the campaign has got to, and is met nowhere before.</summary>
    [TestCase(0)]
    [TestCase(9)]
    [TestCase(22)]
    [TestCase(48)]
    public void NewcomersHoldThePlaceAtWhichTheyAppear(int stage)
    {
        using var world = Begin(stage);
        var arrivals = Scenario.Instance.GetData().arrivals;
        var known = arrivals.FindAll(arrival => arrival.stage == 0 || arrival.stage < stage);
        Meet(world);
        var met = Warband.Pool.SelectMany(rival => rival.characters).Where(foe => !foe.leader).Select(foe => foe.template).Distinct();
        Assert.That(met, Is.SubsetOf(known.SelectMany(arrival => arrival.kinds)));
        if (stage == 0) return;

        MissionData? found = null;
        MissionOffer.RequestCampaignWarband(Warband, mission => found = mission);
        Assert.That(world.RunUntil(() => found != null, seconds: 30));
        var newcomers = arrivals.Find(arrival => arrival.stage == stage)!;
        Assert.That(found!.opponent!.type, Is.EqualTo(WarbandTemplate.GetWarbandStringFromType(newcomers.warband)));
        Assert.That(found.opponent.characters.Select(foe => foe.template), Is.SupersetOf(newcomers.kinds.Take(2)));
    }

    /// <summary>The server takes its time, and the player has set out. One number too many, and his battle goes otherwise than his opponent's.</summary>
    [Test]
    public void WhoeverIsFoundLateDrawsNothingFromABattle()
    {
        using var world = Begin(12);
        MissionData? found = null;
        MissionOffer.RequestCampaignWarband(Warband, mission => found = mission);
        GameRandom[] dice = [GameController.GetRNG(), Scenario.Instance.GetRNG()];
        foreach (var die in dice) die.Seed = 7;
        Assert.That(world.RunUntil(() => found != null, seconds: 30));
        Assert.That(dice.Select(die => die.Range(0, 1000)), Is.All.EqualTo(new GameRandom(7).Range(0, 1000)));
    }

    /// <summary>
    /// Whoever knows all people of a faction meets others, even if these would come into the city a little later, until he knows
    /// everybody. The last are kept for the last places.
    /// </summary>
    [TestCase(9, 0, 10)]
    [TestCase(9, 2, 10)]
    [TestCase(9, 7, 0)]
    [TestCase(24, 7, 10)]
    [TestCase(24, 11, 0)]
    public void RivalsBringSomebodyWhomThePlayerHasNotMet(int stage, int factionsKnown, int strange)
    {
        using var world = Begin(stage);
        var arrivals = Scenario.Instance.GetData().arrivals;
        var known = arrivals.Select(arrival => arrival.warband).Distinct().Take(factionsKnown).ToList();
        Warband.Meet(arrivals.FindAll(arrival => known.Contains(arrival.warband)).SelectMany(arrival => arrival.kinds));
        Meet(world);
        Assert.That(Warband.Pool, Has.Count.EqualTo(10));
        Assert.That(Warband.Pool.Count(rival => rival.characters.Exists(foe => !foe.leader && !Warband.met.Contains(foe.template))), Is.EqualTo(strange));
    }

    /// <summary>He sets out while they are still being founded, and in that battle he meets the last whom he didn't know.</summary>
    [Test]
    public void RivalsComeThoughNobodyIsAStrangerAnyMore()
    {
        using var world = Begin(24);
        var arrivals = Scenario.Instance.GetData().arrivals;
        var known = arrivals.Select(arrival => arrival.warband).Distinct().Take(7).ToList(); // so factions come that aren't in the city yet
        Warband.Meet(arrivals.FindAll(arrival => known.Contains(arrival.warband)).SelectMany(arrival => arrival.kinds));
        WarbandApi.FetchWarbands(Warband);
        world.Run(frames: 5);
        Warband.Meet(arrivals.SelectMany(arrival => arrival.kinds));
        Assert.That(world.RunUntil(() => Warband.Pool.Count > 0, seconds: 30));
    }

    [TestCase(12, ExpectedResult = "defence defence attack campaign")]
    [TestCase(CampaignStage.Won, ExpectedResult = "defence defence attack attack")]
    public string TheOfferIsToppedUpAndHoldsOneCampaignMission(int stage)
    {
        using var world = Begin(stage);
        Meet(world);
        for (int visit = 0; visit < 3; visit++) // the second comes before the first is answered
        {
            MissionOffer.GenerateMissions(Warband);
            MissionOffer.RequestCampaignWarband(Warband, _ => { });
            if (visit > 0) world.Run(seconds: 3);
        }
        Assert.That(Warband.Missions.Select(mission => mission.locationId), Is.Unique);
        if (stage < CampaignStage.Won)
            Assert.That((Warband.Missions[^1].locationId, Warband.Missions[^1].opponent!.power), Is.EqualTo((12, 180)).Using<(int id, int power)>((one, other) => one.id == other.id && Math.Abs(one.power - other.power) < 40));
        return Tell(Warband.Missions);
    }

    [Test]
    public void WhoeverWaitsIsCalledAsInTheLanguageThatIsReadNow()
    {
        using var world = Begin();
        Meet(world);
        MissionOffer.GenerateMissions(Warband);
        var foe = Warband.Missions.Find(mission => mission.IsAttack)!.opponent!;
        string english = foe.name;
        Localisation.SetLanguage("de");
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == "de", seconds: 5));
        MissionOffer.GenerateMissions(Warband);
        Assert.That(foe.name, Is.EqualTo(Localisation.GetString($"t.warband.rival.{foe.type}.{foe.givenName}")).And.Not.EqualTo(english));
        (foe.name, foe.givenName) = ("As Typed", 0);
        MissionOffer.GenerateMissions(Warband);
        Assert.That(foe.name, Is.EqualTo("As Typed"));
    }

    [TestCase(10, 1)]
    [TestCase(51, 2)]
    public void AWonPlaceCountsWithThePayOutAndIsSaved(int stage, int extraShards)
    {
        using (var world = Begin(stage))
        {
            MissionOffer.GenerateMissions(Warband);
            MissionOffer.RequestCampaignWarband(Warband, _ => { });
            Assert.That(world.RunUntil(() => Warband.Missions.Exists(mission => mission.campaign), seconds: 30));
            MissionOffer.Choose(Warband, Warband.Missions[^1]);
            Warband.characters[1].injury = 3;
            Warband.ShopContents.Clear();
            GameController.Instance.LoadGame();
            var taps = new Taps(world);
            taps.PlayUntil(() => taps.Battle.GetState() == GameState.Playing);
            foreach (var foe in taps.Battle.GetPlayers()[1].characters) foe.HitPoints = -99;
            taps.PlayUntil(() => taps.Battle.GetState() == GameState.GameOver);
            Assert.That((Warband.currentMission, Warband.shards > extraShards, CampaignPage.showMap), Is.EqualTo((stage + 1, true, true)));
            Assert.That((Warband.characters[1].injury, Warband.ShopContents.Count > 0), Is.EqualTo((2, true)), "time has passed in the camp too");
        }
        using (var world = DataWorld.Make(disc)) // the player quits before the map opens
        {
            DataWorld.Finish(world, GameController.Instance.LoadSave());
            Assert.That((Warband.currentMission, Warband.met.Count > 0), Is.EqualTo((stage + 1, true)));
            var fallen = Warband.battleResults[^1];
            fallen.dead = true;
            Aftermath.SortBattleResults(Warband);
            Assert.That(Warband.battleResults[0], Is.EqualTo(fallen));
            DataWorld.Finish(world, Aftermath.Settle(Warband));
            Assert.That((Warband.battleResults.Count, Warband.characters.Count(warrior => warrior.dead)), Is.EqualTo((0, 1)));
        }
    }

    /// <summary>Whoever believes a battle asks this of its mission. No offer may look like a lie.</summary>
    [Test]
    public void WhateverIsOfferedCanBeFought()
    {
        using var world = Begin(stage: 6);
        var scenario = Scenario.Instance;
        var made = new List<MissionData>();
        foreach (int stage in new[] { 1, 30, CampaignStage.Won })
        {
            Warband.Missions.Clear();
            Warband.currentMission = stage;
            Meet(world);
            MissionOffer.GenerateMissions(Warband);
            made.AddRange(Warband.Missions);
            made.AddRange(Enumerable.Range(0, 30).Select(_ => scenario.PickMission(Warband, rating: 100)));
        }
        made.AddRange(Enumerable.Range(0, 52).Select(stage => scenario.PickCampaignMission(Warband, stage)));
        made.AddRange(Enumerable.Range(0, 99).Select(new BattleSeries().MissionOf));
        for (int i = 0; i < 30; i++) made.Add(new() { scenarioType = scenario.PickScenarioType(online: true, out var time), time = time, online = true });
        Assert.That(made.Select(Scenario.FaultOf), Is.All.Empty);
    }

    [TestCase(52, ScenarioType.Skirmish, ScenarioTime.Start, 0, false)]
    [TestCase(0, ScenarioType.QuelliteHunt, ScenarioTime.Start, 0, false)] // nothing lies there yet, and so it would be won at once
    [TestCase(0, ScenarioType.QuelliteHunt | ScenarioType.Skirmish, ScenarioTime.Middle, 0, false)]
    [TestCase(0, ScenarioType.Skirmish, ScenarioTime.Start, 2, false)]
    [TestCase(0, ScenarioType.SurpriseAttack, ScenarioTime.Start, 0, true)]
    [TestCase(0, ScenarioType.Skirmish, ScenarioTime.Start, 1, true)]
    public void NobodyMakesUpAMission(int place, ScenarioType type, ScenarioTime time, int defender, bool isLive)
    {
        using var world = Begin();
        var mission = new MissionData { locationId = place, scenarioType = type, time = time, defender = defender, online = isLive };
        Assert.That(Scenario.FaultOf(mission), Is.Not.Empty);
    }

    [Test]
    public void OnlyTheCampaignsOwnMissionLeadsOn()
    {
        using var world = Begin();
        int place = CampaignStage.NextPlace(Warband)!.id;
        CampaignStage.Advance(Warband, new MissionData { locationId = place, custom = true });
        Assert.That(Warband.currentMission, Is.EqualTo(12));
        CampaignStage.Advance(Warband, new MissionData { locationId = place, campaign = true });
        Assert.That(Warband.currentMission, Is.EqualTo(13));
    }

    [TestCase(100, 50, ExpectedResult = 51)] // half is not enough
    [TestCase(0, 0, ExpectedResult = 0)]
    public int APlaceOpensToSomebodyWeaker(int asked, int refused)
    {
        using var world = DataWorld.Make(disc);
        DataWorld.Finish(world, Ruleset.LoadData());
        if (asked > 0) Assert.That(Ruleset.IsCampaignMissionLocked(refused, asked));
        return CampaignStage.PowerToEnter(new MapLocation { ratingRequired = asked });
    }

    /// <summary>The number beside a lock is the one that opens it, however strong somebody is who waits behind it.</summary>
    [Test]
    public void ALockNamesItsRating()
    {
        using var world = Begin(stage: 20);
        var place = CampaignStage.NextPlace(Warband)!;
        Assert.That(CampaignStage.IsLocked(Warband, place));
        var mission = new MissionData { locationId = place.id, campaign = true, opponent = new() { type = "vandmark", power = 9999 } };
        Assert.That(new MissionButton(mission).Second(Warband).Key, Does.EndWith($" {CampaignStage.PowerToEnter(place)}"));
    }
}
