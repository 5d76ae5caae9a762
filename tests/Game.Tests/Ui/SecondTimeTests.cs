namespace Korvessa.Tests;

/// <summary>Whoever comes back in the middle of something, or knows the game already.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class SecondTimeTests
{
    readonly MemoryStorage files = new();

    static PlayerData Player => GameController.GetPlayerData()!;

    /// <summary>What the player is told or asked just now, if anything.</summary>
    static string Moment() => World.Current.Find<TutorialText>() is { IsRead: false, Key: var told } ? told : InstructionText.Task?.ToString() ?? "";

    /// <summary>The game is left at every single step of the lessons, and each time they go on from there.</summary>
    [TestCase("vandmark", false)]
    [TestCase("undead", true)]
    public void LessonsGoOnFromEveryMoment(string faction, bool isToldOfTheEnd)
    {
        HashSet<string> seen = [""];
        for (bool isOver = false; !isOver;)
        {
            using var world = NewPlayerTests.StartGame(files);
            new Newcomer(world, faction, "en").PlayUntil(() => (isOver = TutorialManager.Completed("cryer")) || seen.Add(Moment()));
            if (isToldOfTheEnd) world.Part<Application>().ReportQuit(); // otherwise the power has failed
        }
        Assert.That(seen, Has.Count.GreaterThan(30));
    }

    /// <summary>Whoever leaves before he has a warband isn't told the story again.</summary>
    [Test]
    public void TheStoryIsToldOnce()
    {
        using (var world = NewPlayerTests.StartGame(files)) new Newcomer(world, "vandmark", "en").PlayUntil(() => MenuSystem.GetActiveMenuScreenName() == "faction");
        using (var world = NewPlayerTests.StartGame(files))
        {
            world.Arrive("start");
            world.Press("t.label.click");
            world.Arrive("faction");
            world.Press("t.menu.quit");
            Assert.That(world.Shows("t.dialog.quit"), "whoever has but a mouse is kept here");
        }
    }

    /// <summary>Somebody who has a warband of Vandmark.</summary>
    World StartAgain(string faction = "vandmark")
    {
        var world = NewPlayerTests.StartGame(files);
        world.Arrive("start");
        GameController.Instance.LoadPlayerData();
        Player.tutorialProgress.Add("cryer");
        Player.warbandTutorialCompleted.Add("vandmark");
        Assert.That(GameController.Instance.CreateNewWarband(faction));
        return world;
    }

    /// <summary>The next evening with the same warband, which begins on this page.</summary>
    World GoOn(string page)
    {
        var world = NewPlayerTests.StartGame(files);
        world.Arrive("start");
        world.Press("t.label.click");
        world.Arrive("menu");
        world.Press("t.menu.continue");
        world.Arrive(page);
        return world;
    }

    /// <summary>He has led it before, so no story comes between him and it.</summary>
    [Test]
    public void WhoeverHasTakenAWarbandBackFindsItTheNextEvening()
    {
        using (StartAgain()) SaveData.PutAside(0);
        using (var world = NewPlayerTests.StartGame(files))
        {
            world.Arrive("start");
            world.Press("t.label.click");
            world.Arrive("menu");
            world.Press("t.dialog.button.yes");
            Assert.That(world.RunUntil(() => world.Shows("t.download.button.fetch"), seconds: 20));
            world.Press("t.download.button.fetch");
            Assert.That(world.RunUntil(() => world.Shows("t.load.button.load"), seconds: 5));
        }
        using (GoOn("warband")) { }
    }

    /// <summary>One of them has to go first, and that is done where they all are.</summary>
    [Test]
    public void WhoeverHasThreeWarbandsHearsWhyThereIsNoFourth()
    {
        using var world = StartAgain();
        for (int slot = 1; slot < SaveData.MAX_SAVE_SLOTS; slot++) SaveData.SaveWarbandData(slot, new() { type = "vandmark" });
        world.Press("t.label.click");
        world.Arrive("menu");
        world.Press("t.menu.new");
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.dialog.slots")));
        world.Press("t.button.close");
        world.Arrive("load");
    }

    [TestCase("undead", true, ExpectedResult = true)]
    [TestCase("undead", false, ExpectedResult = false)]
    [TestCase("vandmark", true, ExpectedResult = false)]
    public bool AnotherFactionTeachesWhoeverWantsIt(string faction, bool wantsLessons)
    {
        using var world = StartAgain();
        world.Press("t.label.click");
        world.Arrive("menu");
        world.Press("t.menu.options");
        world.Arrive("options");
        if (!wantsLessons) world.Press("t.options.tutorial");
        world.Press("t.button.back");
        world.Arrive("menu");
        world.Press("t.menu.new");
        world.Arrive("faction");
        world.Press("t.warband.label." + faction);
        world.Press("t.faction.button.found");
        Assert.That(world.RunUntil(() => TutorialManager.inTutorial || MenuSystem.GetActiveMenuScreenName() == "warband", seconds: 20));
        return TutorialManager.inTutorial;
    }

    /// <summary>They all look alike to whoever still has to learn the game.</summary>
    [TestCase(false, ExpectedResult = "possessed dwarfs strigoi orcs")]
    [TestCase(true, ExpectedResult = "")]
    public string WhoTeachesNobodySaysSo(bool hasLearnt)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        world.Arrive("start");
        GameController.Instance.LoadPlayerData();
        if (hasLearnt) Player.CompleteTutorial("battle");
        Player.Save();
        MenuSystem.LeaveFor("faction");
        world.Arrive("faction");
        return string.Join(' ', WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType).Where(SaysSo));

        bool SaysSo(string faction)
        {
            world.Press("t.warband.label." + faction);
            world.Run(seconds: 1);
            return world.Shows("t.faction.untaught");
        }
    }

    /// <summary>With the first warband nobody had learnt enough for it yet, and with the second there is no first hour.</summary>
    [TestCase(false)]
    [TestCase(true)] // an older game has left it to the first warband to remember that
    public void TheLessonAboutSkillsWaitsForTheNextWarband(bool isOld)
    {
        using (var world = StartAgain())
        {
            GameController.ActiveWarband.lessons = [.. Player.tutorialProgress];
            GameController.Instance.Save(false);
            MenuSystem.LeaveFor("faction");
            world.Arrive("faction");
            world.Press("t.warband.label.vandmark");
            world.Press("t.faction.button.found");
            world.Arrive("warband");
            GameController.ActiveWarband.characters[0].points = 1;
            if (isOld) Player.tutorialCompleted.Clear();
            world.Part<Application>().ReportQuit();
        }
        using (GoOn("warband")) Assert.That(TutorialManager.inTutorial);
    }

    /// <summary>Most often the server says so while the next page is being prepared, for the one before has just been saved.</summary>
    [TestCase("warband")]
    [TestCase("campaign")]
    public void WhoseWarbandWasContinuedElsewhereHearsThatAlone(string page)
    {
        using var world = StartAgain();
        var asked = new List<ApiRequest>();
        Api.Instance.server = asked.Add;
        GameController.ActiveWarband.uri = "/warbands/77";
        WarbandApi.UpdateWarband(GameController.ActiveWarband);
        MenuSystem.LeaveFor(page);
        Assert.That(world.RunUntil(() => world.Find<Page>() is { IsReady: false }, seconds: 20));
        asked[0].Refuse(409);
        world.Run(seconds: 5);
        Assert.That((world.Shows(Localisation.GetString("t.dialog.warband.moved")), world.Shows(Localisation.GetString("t.dialog.page.failed"))), Is.EqualTo((true, false)));
    }

    /// <summary>In the camp no battle can be lost, and whoever only goes back has read enough.</summary>
    [TestCase(Key.F10, ExpectedResult = true)]
    [TestCase(Key.Escape, ExpectedResult = false)]
    public bool WhoeverWantsToLeaveWhileSomebodySpeaksIsAskedPlainly(Key key)
    {
        using var world = StartAgain();
        MenuSystem.LeaveFor("warband");
        world.Arrive("warband");
        world.Open(new TutorialText("t.shards.npctext.vandmark"));
        world.Run(seconds: 1);
        new Newcomer(world, "vandmark", "en").Strike(key);
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.shards.npctext.vandmark"), world.Shows("t.battle.pause.title")), Is.EqualTo((key == Key.F10, false)));
        return world.Shows("t.dialog.quit");
    }

    /// <summary>Whoever it is that has learnt enough, the lesson must come to its end. A necromancer, for one, knows what stands first in his book.</summary>
    [TestCase("undead")]
    [TestCase("grivnak")]
    [TestCase("vandmark")]
    [TestCase("witchhunters")]
    public void TheFirstSkillIsLearntByPressingWhatGlows(string faction)
    {
        using var world = StartAgain(faction);
        var hand = new ByMouse(world);
        var warband = GameController.ActiveWarband;
        var template = warband.GetTemplate()!;
        foreach (var kind in template.GetAvailableTemplates(warband).Append(template.GetWarriorTemplate(warband.characters[0].template)!))
        {
            var pupil = template.GenerateCharacter(kind, new GameRandom(1));
            (pupil.points, pupil.leader, warband.characters) = (1, true, [pupil]);
            DataWorld.Finish(world, warband.RefreshCharacterAttributes());
            Player.tutorialCompleted.Clear();
            MenuSystem.LeaveFor("warband");
            world.Arrive("warband");
            Assert.That(TutorialManager.inTutorial, kind.id);
            Assert.That(world.RunUntil(() =>
            {
                world.Run(seconds: 0.5f);
                if (world.Offers("t.button.continue")) world.Press("t.button.continue");
                else hand.PressWhatGlows();
                return pupil.points == 0;
            }, seconds: 60), $"a {kind.id} learns nothing");
            world.Run(seconds: 1);
        }
    }

    [TestCase(1, false)]
    [TestCase(0, true)]
    public void NobodyIsTaughtWhoDoesntWantItOrHasNothingToLearn(int points, bool wantsLessons)
    {
        using var world = StartAgain();
        (Player.showTutorial, GameController.ActiveWarband.characters[0].points) = (wantsLessons, points);
        MenuSystem.LeaveFor("warband");
        world.Arrive("warband");
        Assert.That(TutorialManager.inTutorial, Is.False);
    }

    /// <summary>Whom the player has left behind stays dead; about the next one he is asked again.</summary>
    [Test]
    public void TheResultsAreReadToTheirEnd()
    {
        static string Tell() => string.Join(' ', GameController.ActiveWarband.characters.Select(warrior => warrior.dead ? "dead" : "alive"));
        using (var world = StartAgain())
        {
            var warband = GameController.ActiveWarband;
            warband.characters.AddRange(DataWorld.Found(world, "vandmark", seed: 3, size: 4).characters.Skip(1));
            for (int i = 0; i < warband.characters.Count; i++) warband.characters[i].id = i + 1;
            warband.battleResults = [new() { character = 2, xp = 3 }, new() { character = 3, dead = true }, new() { character = 4, dead = true }];
            MenuSystem.LeaveFor("results");
            world.Arrive("results");
            world.Press("t.results.next");
            world.Press("Leave behind");
            world.Run(seconds: 1);
            Assert.That(Tell(), Is.EqualTo("alive alive dead alive"));
            world.Part<Application>().ReportQuit();
        }
        using (var world = GoOn("results"))
        {
            foreach (string answer in new[] { "Leave behind", "Leave behind", "" })
            {
                world.Press("t.results.next");
                if (answer != "") world.Press(answer);
                world.Run(seconds: 1);
            }
            world.Arrive("warband");
            Assert.That((Tell(), GameController.ActiveWarband.battleResults.Count), Is.EqualTo(("alive alive dead dead", 0)));
        }
    }
}
