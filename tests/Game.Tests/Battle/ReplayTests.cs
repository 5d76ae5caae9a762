/*
 * Checks that a battle can be told again from its recording. Most tests fight once, keep the tale
 * that Fight returns and a copy of the recording, then run a new Simulation on that copy and
 * compare the two tales. Others damage the copy and look at the faults, log lines or messages that
 * follow, or follow recordings through storage and the history screen. The recorder, the current
 * battle and the playback mode are static, so a test reads what it needs before the next fight
 * replaces it.
 */
namespace Korvessa.Tests.Battle;

public class ReplayTests
{
    /// <summary>
    /// The step rate is set before rules and scenarios are loaded, so that the world runs at it
    /// from the start. Storage passed in can outlive the world, which lets a second world find the
    /// same files.
    /// </summary>
    static World Open(int stepsPerSecond = 20, Storage? files = null)
    {
        var world = DataWorld.Make(files);
        world.stepsPerSecond = stepsPerSecond;
        DataWorld.Finish(world, Ruleset.LoadData());
        DataWorld.Finish(world, Scenario.Init());
        return world;
    }

    /// <summary>
    /// Prepare hands over its simulation through the callback, and Finish runs it to the end, so
    /// the variable is set before it is used.
    /// </summary>
    static string Fight(World world, ScenarioType type, int seed)
    {
        Simulation battle = null!;
        DataWorld.Finish(world, new BattleSeries { scenarios = [type], size = 5 }.Prepare(seed, prepared => battle = prepared));
        return Fight(world, battle);
    }

    /// <summary>
    /// Returns the told battle as text, which makes two fights comparable by a plain string
    /// comparison. It demands a decided battle without any difference first, so a replay that
    /// strays fails here already.
    /// </summary>
    static string Fight(World world, Simulation battle)
    {
        battle.Run(world);
        Assert.That(battle.IsDecided);
        Assert.That(battle.Difference, Is.Empty);
        return BattleTale.Tell(battle.Battle.GetRuleset());
    }

    /// <summary>
    /// Goes through JSON and back at each reading. Tests can damage the result without touching the
    /// recorder's own record, and only what survives being written is replayed.
    /// </summary>
    static MatchRecord Recording => Json.Read<MatchRecord>(Json.Write(MatchRecorder.CurrentRecord!));

    /// <summary>
    /// Neither the length of a frame nor what was fought before may change anything, and a recording tells all. These
    /// nine battles are fought on all maps and by every two factions.
    /// </summary>
    [Test]
    public void ABattleGoesAlikeEachTime([Values] ScenarioType type)
    {
        // Each type is a single bit, so Log2 gives its place: a type of value 4 has place 2 and
        // seed 8.
        int seed = 6 + BitOperations.Log2((uint)type);
        string end;
        MatchRecord recording;
        // The tuple is evaluated from left to right, so the recording is read after its battle has
        // been fought.
        using (var world = Open(stepsPerSecond: 5)) (end, recording) = (Fight(world, type, seed), Recording);
        using (var world = Open(stepsPerSecond: 20)) Assert.That(Fight(world, type, seed), Is.EqualTo(end));
        using (var world = Open(stepsPerSecond: 60))
        {
            // The replay comes first and the same battle is then fought afresh in the same world,
            // which shows that nothing of the first is left over.
            Assert.That(Fight(world, new Simulation(recording)), Is.EqualTo(end));
            Assert.That(Fight(world, type, seed), Is.EqualTo(end));
        }
    }

    /// <summary>The first page of the game is a scene too.</summary>
    [TestCase("entry")]
    [TestCase("rabbit")]
    public void WhereNobodyCanFightNothingIsPlayed(string map)
    {
        using var world = Open();
        Fight(world, ScenarioType.StreetFight, seed: 1);
        var recording = Recording;
        // Without a fault before the change, the one found afterwards can only come from the map.
        Assert.That(recording.FindFault(), Is.Null);
        recording.map = map;
        Assert.That(recording.FindFault(), Does.Contain(map));
    }

    /// <summary>Orcs quarrel, and whoever looks on is told whether a friend or an enemy is charged.</summary>
    [Test]
    public void AReplayKnowsWhomTheFrenziedCharge()
    {
        using var world = Open();
        // Not every battle has a frenzy. The first seed that brings a charge ends the test, and 20
        // seeds without one fail it.
        for (int seed = 1; seed <= 20; seed++)
        {
            Simulation battle = null!;
            DataWorld.Finish(world, new BattleSeries { factions = ["orcs", "orcs"], firstFaction = "orcs" }.Prepare(seed, prepared => battle = prepared));
            battle.Run(world);
            var recording = Recording;
            // The charge is the event right after a frenzy, and its first target is the one
            // charged: a frenzy followed by an action against number 5 gives 5.
            var charges = recording.events.Where((_, i) => i > 0 && recording.events[i - 1].type == "frenzy").Select(charge => charge.targets[0].index).ToList();
            var shown = new List<int>();
            ActionData? last = null;
            new Simulation(recording).Run(world, () =>
            {
                // This is called again and again while one action is shown. Comparing with the
                // last one counts each frenzy once, however many steps it lasts.
                if (BattleController.Current.Need<BattleView>().CurrentActionOrNull is not { type: "frenzy" } rage || rage == last) return;
                last = rage;
                shown.Add(BattleController.Current.GetRuleset().GetCharacterIndex(rage.character.player.Target!));
            });
            Assert.That(shown, Is.EqualTo(charges));
            if (charges.Count > 0) return;
        }
        Assert.Fail("nobody was frenzied");
    }

    /// <summary>Each meets each, from both sides.</summary>
    [Test]
    public void WarbandsOfAFileAreCompared()
    {
        using var world = Open();
        string[] factions = ["vandmark", "undead", "grivnak"];
        var series = new BattleSeries { compared = [.. factions.Select(faction => DataWorld.Found(world, faction, seed: 3, size: 2).CopyToApiData())] };
        var met = new List<string>();
        // Three factions make 3 * 2 = 6 ordered pairs, and six seeds in a row have to bring each
        // pair once, in whatever order.
        for (int seed = 0; seed < 6; seed++)
        {
            Simulation battle = null!;
            DataWorld.Finish(world, series.Prepare(seed, prepared => battle = prepared));
            met.Add(string.Join('-', battle.Run(world).factions));
        }
        Assert.That(met, Is.EquivalentTo(from one in factions from other in factions where one != other select $"{one}-{other}"));
    }

    /// <summary>Then the camera flies from one to the other, and they wait for it.</summary>
    [Test]
    public void ARecordingEndsAlikeWhenItIsWatched()
    {
        using var world = Open();
        string end = Fight(world, ScenarioType.Skirmish, 3);
        var recording = Recording;
        // Switched on only now: the battle was fought unseen, and its replay is watched.
        world.Part<Display>().isShown = true;
        Assert.That(Fight(world, new Simulation(recording)), Is.EqualTo(end));
        // Proves that there was a camera, without which the comparison above would say nothing
        // about watching.
        Assert.That(CameraScript.Current, Is.Not.Null);
    }

    /// <summary>Nobody who watches has a turn, with which it comes back in his own battles.</summary>
    [Test]
    public void AfterAMeleeTheEyeTurnsBackInARecordingToo()
    {
        using var world = Open();
        Fight(world, ScenarioType.Skirmish, 16);
        var recording = Recording;
        world.Part<Display>().isShown = true;
        var angles = new List<float>();
        new Simulation(recording).Run(world, () =>
        {
            // Before the first round, or without a camera, there is no angle worth noting.
            if (CameraScript.Current is not { } eye || Ruleset.CurrentOrNull is not { Round: > 0 } rules) return;
            // Angles are taken only while the active character walks, is not in combat and the
            // camera has left the melee. Those are the moments in which it should have turned
            // back.
            if (!eye.IsInMelee && BattleController.Current.Need<BattleView>() is { Animating: true, currentAction.type: "move" } view
                && !view.Actor.inCombat && view.Actor == rules.ActiveCharacter) angles.Add(eye.Angle);
        });
        // One distinct angle means that it came back each time. No angle at all would fail too, so
        // the test can't pass by seeing nothing.
        Assert.That(angles.Distinct().Count(), Is.EqualTo(1), string.Join(" ", angles.Distinct()));
    }

    /// <summary>They are used up with the battle, but not in its recording. The same helps once, so that a second waits for the next battle.</summary>
    [Test]
    public void BlessingsHelpInAReplayToo()
    {
        using var world = Open();
        var (blessed, others) = (DataWorld.Found(world, "grivnak", 1, size: 4), DataWorld.Found(world, "vandmark", 2, size: 4));
        blessed.blessings.AddRange(["firstlight", "company", "firstlight"]);
        string end = Fight(world, new Simulation(new MissionData { scenarioType = ScenarioType.Skirmish, seed = 3 }, blessed, others));
        var recording = Recording;
        // Of the three, one "firstlight" and the "company" are used up and the second "firstlight"
        // stays. The recording still lists all three, as the replay needs them from the start.
        Assert.That((string.Join(' ', blessed.blessings), recording.warbands[0].blessings.Count), Is.EqualTo(("firstlight", 3)));
        Assert.That(Fight(world, new Simulation(recording)), Is.EqualTo(end));
    }

    [Test]
    public void WhatDoesNotFitIsLeftOutOfAReplay()
    {
        using var world = Open();
        string end = Fight(world, ScenarioType.Skirmish, 3);
        var recording = Recording;
        // Each of these fails in another way: an unknown type, a character or target that doesn't
        // exist, no target, an item or spell not owned, and places that are no number, far outside
        // or high in the air.
        ActionData[] strange =
        [
            new() { type = "dance", index = 0 }, new() { type = "move", index = 99 }, new() { type = "attack", index = 0 },
            new() { type = "attack", index = 0, targets = [new() { index = -1 }] }, new() { type = "item", index = 0, selectedItem = 7 },
            new() { type = "spell", index = 0, selectedSpell = 3 }, new() { type = "move", index = 0, endPosition = new(float.NaN, 0, 0) },
            new() { type = "move", index = 0, endPosition = new(1e12f, 0, 0) }, new() { type = "move", index = 0, endPosition = new(0, 900, 0) },
        ];
        // Those inserted earlier lie before the later ones, so they end up at 0, 10, 20 and so on
        // up to 80. The recording needs at least 72 events of its own for that.
        for (int i = 0; i < strange.Length; i++) recording.events.Insert(10 * i, strange[i]);
        int leftOut = 0;
        world.log.Written += line => leftOut += line.Text.Contains("is left out") ? 1 : 0;
        Assert.That(Fight(world, new Simulation(recording)), Is.EqualTo(end));
        // One line for each, so none is dropped silently and no honest action is left out with
        // them.
        Assert.That(leftOut, Is.EqualTo(strange.Length));
    }

    [Test]
    public void AReplayTellsWhatItsRecordingLacks()
    {
        using var world = Open();
        Fight(world, ScenarioType.Skirmish, 3);
        var whole = Recording;
        // The undamaged recording comes first, to show that the faults below stem from the damage.
        Assert.That(Faults(_ => { }), Is.Empty);
        Assert.That(Faults(events => events.RemoveAt(events.Count - 1)), Is.EqualTo(new[] { "the recording ends before its battle" }));
        Assert.That(Faults(events => events.Add(events[^1])), Has.Exactly(1).Contains("the battle ends before its recording"));
        // A move that ends where it began would not be missed, so one that leads elsewhere is
        // taken out. The character then stands in another place than the recording says.
        Assert.That(Faults(events => events.RemoveAt(events.FindIndex(action => action.type == "move" && action.endPosition != action.startPosition))), Has.Exactly(1).Contains(" stands at "));
        Assert.That(Faults(events => events.RemoveRange(1, events.Count - 1)), Has.Exactly(1).Contains("the recording ends"));
        Assert.That(Faults(events => events.RemoveAll(action => action.type != "attack")), Has.Some.Contains("the recording ends"), "a battle without a turn");
        whole.events.Clear();
        Assert.That(whole.FindFault(), Is.Not.Null);

        // Damages a new copy each time, so that the cases don't add up, and returns what the
        // replay finds after running to its end.
        string[] Faults(Action<List<ActionData>> damage)
        {
            var recording = Json.Read<MatchRecord>(Json.Write(whole));
            damage(recording.events);
            var replay = new Simulation(recording);
            replay.Run(world);
            return [.. replay.Faults];
        }
    }

    [TestCase(false, "short")]
    [TestCase(true, "rules")]
    public void ARecordingThatBreaksOffEndsItsReplayAndSaysWhy(bool isOld, string why)
    {
        using var world = Open();
        Fight(world, ScenarioType.Skirmish, 3);
        var recording = Recording;
        // Keeps the first 50 events, far too few for a decision.
        recording.events.RemoveRange(50, recording.events.Count - 50);
        if (isOld) recording.rules = "";
        var replay = new Simulation(recording);
        // Over, but without a winner: the replay must neither wait for more nor award the battle.
        Assert.That(replay.Run(world).winner, Is.Empty);
        Assert.That(replay.Battle.GetState(), Is.EqualTo(GameState.GameOver));
        Assert.That(world.log.Lines.Select(line => line.Text), Has.Member("the recording ends before its battle"));
        Assert.That(MessageDisplay.Shown, Has.Member(Localisation.GetString("t.battle.msg.replay." + why)));
    }

    [Test]
    public void RecordingsAreKeptAsFiles()
    {
        using var world = Open();
        MatchRecorder.SaveMatches = true;
        MatchRecorder.CreateNewRecord();
        MatchRecorder.SaveRecord();
        // A record without events isn't listed after saving.
        Assert.That(MatchRecorder.GetTimestamps(), Is.Empty, "nothing has happened yet");
        Fight(world, ScenarioType.Skirmish, 3);
        var fought = MatchRecorder.CurrentRecord!;
        // Cut off in the middle, yet listed as 1, since the number comes from the file's name. The
        // other file has no number for a name and is passed over.
        FileSystem.WriteFile(FileSystem.persistentDataPath + "/match/1.json", "{ \"seed\": 5, ");
        FileSystem.WriteFile(FileSystem.persistentDataPath + "/match/notes.json", "");
        Assert.That(MatchRecorder.GetTimestamps(), Is.EqualTo(new[] { fought.timestamp, 1 }), "damaged ones have to be listed, or nobody could delete them");
        Assert.That(MatchRecorder.LoadRecord(fought.timestamp).events, Has.Count.EqualTo(fought.events.Count));
        MatchRecorder.DeleteRecord(fought.timestamp);
        // Loading a deleted recording doesn't throw; it gives a record that has a fault.
        Assert.That(MatchRecorder.LoadRecord(fought.timestamp).FindFault(), Is.Not.Null);
    }

    [Test]
    public void WhoeverHasNoWarbandComesBackFromThePastToItsList()
    {
        // Both worlds share this storage. The first is disposed of before the second begins, so
        // the recording can only reach it as a file.
        var disc = new MemoryStorage();
        long fought;
        using (var before = Open(files: disc))
        {
            MatchRecorder.SaveMatches = true;
            Fight(before, ScenarioType.Skirmish, 3);
            fought = MatchRecorder.GetTimestamps().Single();
        }
        using var world = DataWorld.Begin(disc);
        world.Show("history");
        world.Press($"{fought}");
        world.Press("t.history.play");
        // The battle is awaited first. Otherwise the wait for a menu below could be met by the
        // list from which the replay was started.
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull != null, seconds: 30));
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() != "", seconds: 50_000));
        world.Arrive("history");
        Assert.That((GameController.InMatch(), BattleController.playbackMode), Is.EqualTo((false, PlaybackMode.Normal)));
    }

    [Test]
    public void ADiscThatKeepsNoRecordingsStopsNoBattle()
    {
        var disc = new StubbornDisc(new MemoryStorage()) { refusesToWrite = true };
        using var world = Open(files: disc);
        MatchRecorder.SaveMatches = true;
        Fight(world, ScenarioType.Skirmish, 3);
        // The battle has run to its end by now, and the failed write shows only in the log.
        Assert.That(world.log.Errors, Has.Some.Contains("/match can't be made: the disc is full"));

        disc.refusesToWrite = false;
        // The recorder still holds the record, so it can be saved once the disc takes it.
        MatchRecorder.SaveRecord();
        Assert.That(MatchRecorder.GetTimestamps(), Has.Count.EqualTo(1));
        disc.refusesToRead = true;
        // An unreadable disc gives an empty list, not an exception.
        Assert.That(MatchRecorder.GetTimestamps(), Is.Empty);
    }

    [TestCase(false)]
    [TestCase(true)]
    public void AKeptBattleIsSeenAgainAndPaysNothing(bool isLeft)
    {
        using var world = Open();
        MatchRecorder.SaveMatches = true;
        string end = Fight(world, ScenarioType.Skirmish, 3);
        var game = GameController.Instance;
        game.activeWarband = DataWorld.Found(world, "vandmark", 5);
        // Taken as text, since the warband itself could change in place and would then equal
        // itself.
        string before = Json.Write(game.activeWarband);
        var fought = BattleController.CurrentOrNull;

        game.LoadMatchHistory(MatchRecorder.CurrentRecord!.timestamp);
        // The battle just fought may still be the current one, so it has to be told apart from the
        // one being loaded.
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull is { } battle && battle != fought && battle.GetState() == GameState.Playing, 100));
        var seen = BattleController.Current;
        if (isLeft) seen.LeaveReplay();
        else Assert.That(world.RunUntil(() => seen.GetState() == GameState.GameOver, 100_000));
        // Only a replay seen to its end can be compared; one that was left breaks off somewhere.
        if (!isLeft) Assert.That(BattleTale.Tell(seen.GetRuleset()), Is.EqualTo(end));
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "history", 10), "it never came back to the list");
        Assert.That(GameController.InMatch(), Is.False);
        Assert.That(BattleController.playbackMode, Is.EqualTo(PlaybackMode.Normal));
        Assert.That(Json.Write(game.activeWarband), Is.EqualTo(before));
    }
}
