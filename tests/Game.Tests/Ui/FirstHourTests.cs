using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

/// <summary>The first hour of somebody who has never seen the game, and presses only what glows.</summary>
public class FirstHourTests
{
    static bool IsInRealBattle => !TutorialManager.inTutorial && BattleController.CurrentOrNull?.GetState() == GameState.Playing;

    [TestCase("vandmark", "de")]
    [TestCase("grivnak", "ru")]
    [TestCase("undead", "pl")]
    [TestCase("witchhunters", "fr")]
    [TestCase("undead", "es")]
    [TestCase("vandmark", "it")]
    [TestCase("grivnak", "pt")]
    [TestCase("witchhunters", "tr")]
    [TestCase("vandmark", "en")]
    [TestCase("sisters", "en")]
    public void LeadsFromTheTitleIntoTheFirstRealBattle(string faction, string lang)
    {
        var files = new MemoryStorage();
        using (var world = NewPlayerTests.StartGame(files))
        {
            new Newcomer(world, faction, lang).PlayUntil(() => IsInRealBattle);
            Assert.That(BattleController.Current.GetPlayer(1).characters, Has.Count.EqualTo(2));
            Assert.That(GameController.ActiveWarband.characters, Has.Count.EqualTo(3).And.All.Matches<CharacterData>(IsArmed));
            Assert.That(MatchRecorder.GetTimestamps(), Is.Empty, "the scripted battle can't be replayed, and in the other nothing has happened yet");
            world.Part<Application>().ReportQuit();
        }
        using (var world = NewPlayerTests.StartGame(files))
        {
            var player = new Newcomer(world, faction, lang);
            player.PlayUntil(() => MenuSystem.GetActiveMenuScreenName() == "menu");
            Assert.That((TutorialManager.inTutorial, world.Part<Interface>().IsTeaching), Is.EqualTo((false, false)));
        }
    }

    /// <summary>Whoever came with a weapon has one still.</summary>
    static bool IsArmed(CharacterData warrior) => warrior.items.GetSlotItem(ItemSlot.RightHand) != ""
        || GameController.ActiveWarband.GetTemplate()!.GetWarriorTemplate(warrior.ActiveTemplate)!.equipment[0].GetSlotItem(ItemSlot.RightHand) == "";

    /// <summary>The game is left as soon as something was learnt, and goes on behind it.</summary>
    [Test]
    public void GoesOnWhereItWasLeftAfterEverySection([Values("vandmark", "grivnak", "undead", "witchhunters")] string faction)
    {
        var files = new MemoryStorage();
        for (int learnt = 1; learnt < 8; learnt++)
        {
            using var world = NewPlayerTests.StartGame(files);
            new Newcomer(world, faction, "en").PlayUntil(() => GameController.GetPlayerData()?.tutorialProgress.Count >= learnt);
            // Not told of the end, as when the power fails.
        }
        using var last = NewPlayerTests.StartGame(files);
        new Newcomer(last, faction, "en").PlayUntil(() => IsInRealBattle);
        Assert.That(GameController.GetPlayerData()!.tutorialProgress, Is.EqualTo(new[] { "intro", "faction", "battle", "camp1", "hire", "camp2", "warband", "cryer" }));
    }

    /// <summary>All but the pages of the stories.</summary>
    const string Steps = """
        selectWarband confirmWarband dismissFactionNarrative1
        dismissBarfightNarrative1 dismissBarfightAgent1 dismissBarfightPlayer1 dismissBarfightAgent2 dismissBarfightPlayer2 dismissBarfightEnemy1
        dismissBarfightAgent3 selectMove confirmMove dismissBarfightAgent4 selectShoot confirmShoot dismissBarfightAgent5 selectEnemy confirmAttack
        dismissBarfightAgent6 dismissHireAgent1 hiredOne hiredTwo dismissHireAgent2 hireExit dismissCampAgent1 namedWarband dismissCampAgent2 selectedCamp
        dismissEquipAgent1 selectWarrior equiptutorialstarted equipSelected slotSelected weaponEquipped equiptutorialbothequip equiptutorialbackactive
        nextWarrior equipExit dismissEquipAgent2 dismissMissionAgent1 missionChosen missionConfirm dismissMissionAgent2
        """;

    /// <summary>Whoever looks at somebody else in the midst of a lesson still finds the way on.</summary>
    [Test]
    public void EachStepIsCounted()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var counter = new Counting();
        Metrics.Use(counter);
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => InstructionText.Task == "t.tutorial.text.equip.c");
        world.Press("t.equip.previous"); // the last in the row has left his weapon
        newcomer.PlayUntil(() => IsInRealBattle);
        Assert.That(counter.steps.Where(step => !step.Contains("IntroNarrative") && !step.Contains("CampNarrative")),
            Is.EquivalentTo(Steps.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)));
    }

    /// <summary>What the list offered was once another battle than the one that came.</summary>
    [Test]
    public void TheFirstRealBattleIsTheOneOnTheList()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Playing);
        var fallen = Foes();
        Assert.That(Scenario.FaultOf(Scenario.Instance.GetMission()), Is.Empty);
        newcomer.PlayUntil(() => world.Shows("t.tutorial.text.mission"));
        Assert.That((world.Shows("Skirmish"), world.Shows("you attack")), Is.EqualTo((true, false)));
        newcomer.PlayUntil(() => IsInRealBattle);
        Assert.That((Scenario.Instance.type, BattleController.Current.GetLocalPlayer()!.defender), Is.EqualTo((ScenarioType.Skirmish, false)));
        Assert.That(Scenario.FaultOf(Scenario.Instance.GetMission()), Is.Empty);
        Assert.That(Foes().Intersect(fallen), Is.Empty, "somebody came back from the dead");

        static string[] Foes() => [.. BattleController.Current.GetPlayer(1).characters.Select(foe => foe.Name)];
    }

    /// <summary>What one presses between two battles, the nearest to the next one first.</summary>
    static readonly string[] wayOn = ["t.campaign.start", "Leave behind", "t.button.ok", "t.button.close", "t.camp.shards.sell", "t.results.next", "t.button.continue", "t.camp.fight"];

    /// <summary>Behind the lessons nobody says any more what to press, and the device must do for all.</summary>
    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void ComesToTheThirdMission(string device)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        new Newcomer(world, "vandmark", "en").PlayUntil(() => IsInRealBattle);
        var hand = ByHand.With(device, world);
        for (int mission = 2; mission <= 3; mission++)
        {
            new Taps(world).PlayUntil(() => BattleController.Current.GetState() == GameState.GameOver);
            Assert.That(world.RunUntil(() =>
            {
                world.Run(seconds: 1);
                if (TutorialManager.inTutorial && !world.Offers("t.button.continue")) hand.PressWhatGlows();
                else if (Array.Find(wayOn, world.Offers) is { } next) hand.Press(next);
                else if (MenuSystem.GetActiveMenuScreenName() == "campaign" && GameController.ActiveWarband.Missions is [_, var chosen, ..]) hand.Press(Scenario.GetLocationName(chosen.locationId));
                else if (MenuSystem.GetActiveMenuScreenName() == "equip") hand.Press("t.button.back"); // where a lesson has led
                return BattleController.CurrentOrNull?.GetState() == GameState.Intro;
            }, seconds: 300), $"the way to mission {mission} ends on {MenuSystem.GetActiveMenuScreenName()}");
        }
        TestContext.Out.WriteLine($"{world.clock.Time / 60:0} minutes");
    }

    [TestCase("", ExpectedResult = "intro")]
    [TestCase("faction", ExpectedResult = "battle")]
    [TestCase("cryer", ExpectedResult = "")]
    [TestCase("fencing", ExpectedResult = "")] // from another version: the lessons end, and don't begin anew
    public string KnowsWhatComesNext(string section) => TutorialManager.GetNext(section);

    /// <summary>In later battles this one shows how to win, in place of whatever lies there.</summary>
    [Test]
    public void NoKeyTakesTheFirstBattlesLessonAway()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Playing && InstructionText.Task != null);
        string task = InstructionText.Task!;
        newcomer.Strike(Key.C);
        Assert.That(world.Shows(task));
        newcomer.Strike(Key.Escape); // the guide has led the pointer to the spot, and it goes back nowhere
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.tutorial.pause.continue"));
    }

    /// <summary>Whoever has pulled it off the screen is shown the way back.</summary>
    [Test]
    public void WhatGlowsIsFoundAgain()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        new Newcomer(world, "vandmark", "en").PlayUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Playing && InstructionText.Task != null);
        world.Part<Input>().ReportMouse(new(1000, 560));
        world.Run(seconds: 1);
        for (int i = 0; i < 40; i++) CameraScript.Current!.InputDrag(new(60, 0));
        world.Run(seconds: 1);
        Assert.That(IsMarkInView(), Is.False);
        world.Press("candle");
        world.Run(seconds: 2);
        Assert.That(IsMarkInView());

        static bool IsMarkInView() => CameraScript.Current!.InView(TutorialSequence.Instance!.Marked!.Value);
    }

    /// <summary>Whoever points at the enemy first, or beside him, is not left without a way on.</summary>
    [Test]
    public void AClickOnTheEnemyTakesAim()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        new Newcomer(world, "vandmark", "en").PlayUntil(() => InstructionText.Task == "t.tutorial.battle.text.c");
        var taps = new Taps(world);
        taps.Side.Pick(null, new(1, 0, 1));
        Assert.That(taps.Offers(RadialActions.Target), "nothing is left to press");
        taps.Tap(taps.Side.GetOpponents()[0]);
        taps.Press(RadialActions.Shoot);
        Assert.That(world.RunUntil(() => InstructionText.Task == "t.tutorial.battle.text.d" || world.Find<TutorialText>() is { IsRead: false }, seconds: 30));
    }

    /// <summary>There are no foes for these, so the road goes on behind the battle.</summary>
    [Test]
    public void ABattleThatCantBeLoadedIsTold()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => MenuSystem.GetActiveMenuScreenName() == "faction" && world.Shows("t.faction.button.found") && !world.Find<FadeCover>().Exists());
        world.Press("t.faction.button.found");
        Assert.That(world.RunUntil(() => TutorialManager.Completed("faction"), seconds: 5));
        GameController.ActiveWarband.type = "dwarfs";
        Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.tutorial.battle.missing")), seconds: 5));
        GameController.ActiveWarband.type = "vandmark";
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "intro_camp" && !world.Find<FadeCover>().Exists(), seconds: 5));
        world.Run(seconds: 1);
        world.Press("t.button.close");
        newcomer.PlayUntil(() => MenuSystem.GetActiveMenuScreenName() == "hire");
    }

    /// <summary>Over the warband's first name lies a sheet. What to do on it has to be read beside that, and whoever types there writes.</summary>
    [Test]
    public void TheSheetForTheNameHidesNoLessonAndTakesLettersAtOnce()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, "vandmark", "de");
        newcomer.PlayUntil(() => world.Find<BannerPanel>() != null && InstructionText.Task == "t.tutorial.text.camp2.b");
        world.Run(seconds: 1);
        Assert.That(world.IsUncovered(Localisation.GetString("t.tutorial.text.camp2.b")));
        newcomer.Strike(Key.Backspace);
        world.Part<Input>().ReportLetter('P');
        newcomer.Strike(Key.P); // which elsewhere in a lesson is for a pause
        newcomer.Strike(Key.Enter);
        Assert.That((GameController.ActiveWarband.name, world.Find<BannerPanel>()!.IsClosing, world.Find<PauseMenu>()), Is.EqualTo(("P", false, (PauseMenu?)null)));
    }

    /// <summary>The guide gives a dagger to whoever has nothing, and whoever has left something better in the chest takes that.</summary>
    [Test]
    public void NobodyLeavesTheArmouryWorseArmed([Values("vandmark", "grivnak", "undead", "witchhunters")] string faction)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, faction, "en");
        newcomer.PlayUntil(() => TutorialManager.Completed("camp2"));
        string[] before = Weapons();
        newcomer.PlayUntil(() => TutorialManager.Completed("warband"));
        Assert.That(Weapons().Zip(before), Is.All.Matches<(string now, string then)>(hand => hand.now == hand.then || hand.then == ""));
        Assert.That(Weapons().Count(weapon => weapon == ""), Is.EqualTo(before.Count(weapon => weapon == "") - 1));
        Assert.That(Ware.All(GameController.ActiveWarband, ItemSlot.RightHand).Where(ware => ware.Owned > 0).Select(ware => ware.Name),
            Is.SubsetOf(new[] { "human_dagger_1", "grivnak_dagger" }));

        static string[] Weapons() => [.. GameController.ActiveWarband.characters.Select(warrior => warrior.items.GetSlotItem(ItemSlot.RightHand))];
    }

    /// <summary>Whoever has other warbands isn't kept from them by a lesson, which waits in the main menu.</summary>
    [TestCase("battle", Key.Escape)]
    [TestCase("battle", Key.P)]
    [TestCase("hire", Key.Escape)]
    [TestCase("hire", Key.P)]
    [TestCase("hire", Key.F10)]
    public void ALessonCanBePutOff(string section, Key key)
    {
        var files = new MemoryStorage();
        for (int evening = 0; evening < 2; evening++)
        {
            using var world = NewPlayerTests.StartGame(files);
            var newcomer = new Newcomer(world, "vandmark", "en");
            newcomer.PlayUntil(() => TutorialManager.GetNext(TutorialManager.CurrentProgress()) == section && MayPause(world, section));
            newcomer.Strike(key);
            world.Run(seconds: 1);
            world.Press("t.camp.menu");
            Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "menu" && world.Offers("t.menu.load"), seconds: 20), "other warbands are out of reach");
            Assert.That((BattleController.tutorialBattle, GameController.InMatch()), Is.EqualTo((false, false)));
            world.Press("t.menu.continue");
            Assert.That(world.RunUntil(() => MayPause(world, section), seconds: 20), "the lesson is lost");
        }
    }

    /// <summary>Whatever else is looked at meanwhile, how far one is belongs to the warband that has begun the lessons.</summary>
    [TestCase("")]
    [TestCase("another warband")]
    [TestCase("another warband, and an older game has saved this one")]
    public void ALessonWaitsForItsWarband(string meanwhile)
    {
        const string Section = "hire";
        var files = new MemoryStorage();
        using (var world = NewPlayerTests.StartGame(files))
        {
            var newcomer = new Newcomer(world, "vandmark", "en");
            newcomer.PlayUntil(() => MayPause(world, Section));
            newcomer.Strike(Key.F10);
            world.Run(seconds: 1);
            world.Press("t.camp.menu");
            world.Arrive("menu");
            if (meanwhile.EndsWith("older game has saved this one")) GameController.ActiveWarband.lessons.Clear();
            GameController.Instance.Save(false);
        }
        using (var world = NewPlayerTests.StartGame(files))
        {
            world.Arrive("start");
            world.Press("t.label.click");
            Assert.That(world.RunUntil(() => MayPause(world, Section), seconds: 20));
            new Newcomer(world, "vandmark", "en").Strike(Key.F10);
            world.Run(seconds: 1);
            world.Press("t.camp.menu");
            world.Arrive("menu");
            if (meanwhile != "")
            {
                world.Press("t.menu.new");
                world.Arrive("faction");
                world.Press("t.warband.label.vandmark");
                world.Press("t.faction.button.found");
                world.Arrive("warband");
                Assert.That(TutorialManager.inTutorial, Is.False, "one learns it once");
                MenuSystem.LeaveFor("menu");
                world.Arrive("menu");
            }
            world.Press("t.menu.load");
            world.Arrive("load");
            world.Find<SaveSlotPage>()!.SlotSelected(0);
            world.Press("t.load.button.load");
            Assert.That(world.RunUntil(() => MayPause(world, Section), seconds: 20), "the lesson is lost");
        }
    }

    /// <summary>In the midst of one, which has to be put off for that.</summary>
    static void TurnLessonsOff(World world)
    {
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => MayPause(world, "hire"));
        newcomer.Strike(Key.F10);
        world.Run(seconds: 1);
        world.Press("t.camp.menu");
        world.Arrive("menu");
        GameController.GetPlayerData()!.showTutorial = false;
    }

    [Test]
    public void WhoeverTurnsTheLessonsOffGoesOnWithoutThem()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        TurnLessonsOff(world);
        world.Press("t.menu.continue");
        world.Arrive("warband");
        Assert.That(TutorialManager.inTutorial, Is.False);
    }

    /// <summary>Whoever founds another warband without lessons hasn't begun them with it, whatever he says later.</summary>
    [Test]
    public void ALessonIsForNoOtherWarband()
    {
        var files = new MemoryStorage();
        using (var world = NewPlayerTests.StartGame(files))
        {
            TurnLessonsOff(world);
            world.Press("t.menu.new");
            world.Arrive("faction");
            world.Press("t.warband.label.undead");
            world.Press("t.faction.button.found");
            world.Arrive("warband");
            world.Part<Application>().ReportQuit();
        }
        using (var world = NewPlayerTests.StartGame(files))
        {
            world.Arrive("start");
            world.Press("t.label.click");
            world.Arrive("menu");
            GameController.GetPlayerData()!.showTutorial = true;
            world.Press("t.menu.load");
            world.Arrive("load");
            world.Press("t.load.button.load");
            Assert.That(world.RunUntil(() => TutorialManager.inTutorial || MenuSystem.GetActiveMenuScreenName() == "warband", seconds: 20));
            Assert.That((GameController.ActiveWarband.type, TutorialManager.inTutorial), Is.EqualTo(("undead", false)));
        }
    }

    /// <summary>Whoever has an account already may be asked to the temple any moment, where a lesson lets nothing be pressed.</summary>
    [Test]
    public void NobodyIsAskedOutOfALesson()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => InstructionText.Task == "t.tutorial.text.hire.a");
        BlessingsApi.DonateExpired();
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.daily.ready")), Is.False);
        newcomer.PlayUntil(() => IsInRealBattle);
    }

    /// <summary>He had too little gold in a lesson, and wants an account for fate.</summary>
    [Test]
    public void WhoeverLeavesALessonForAnAccountIsFreeThere()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        new Newcomer(world, "vandmark", "en").PlayUntil(() => InstructionText.Task == "t.tutorial.text.hire.a");
        Payment.Report(new ApiError { code = ApiError.SignedOut });
        world.Run(seconds: 1);
        world.Press(Localisation.GetString("t.menu.options"));
        world.Arrive("options");
        world.Press("t.button.back");
        world.Arrive("menu");
        world.Press("t.menu.continue");
        Assert.That(world.RunUntil(() => MayPause(world, "hire"), seconds: 20), "the lesson is lost");
    }

    [Test]
    public void WhoseWarbandAnotherDeviceTakesFromALessonCanBeginAnew()
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        new Newcomer(world, "vandmark", "en").PlayUntil(() => InstructionText.Task == "t.tutorial.text.hire.b");
        GameController.Instance.WarbandMoved();
        world.Run(seconds: 1);
        world.Press("t.button.close");
        world.Arrive("start");
        Assert.That(world.Offers("t.label.click"));
    }

    static bool MayPause(World world, string section) => TutorialManager.inTutorial && world.Find<TutorialText>() is { Startles: false }
        && (section == "battle" ? BattleController.CurrentOrNull != null : MenuSystem.GetActiveMenuScreenName() == section);

    /// <summary>Keys that lead back, and whatever else is on the page, do nothing while a lesson asks for something.</summary>
    [TestCase(Key.Escape)]
    [TestCase(Key.P)]
    public void OnlyWhatIsAskedForCanBePressed(Key pause)
    {
        using var world = NewPlayerTests.StartGame(new MemoryStorage());
        var newcomer = new Newcomer(world, "vandmark", "en");
        newcomer.PlayUntil(() => MenuSystem.GetActiveMenuScreenName() == "hire" && world.Shows(Localisation.GetString("t.tutorial.text.hire.a")));
        Assert.That(() => world.Press("t.button.back"), Throws.InvalidOperationException);
        newcomer.Strike(pause);
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.tutorial.pause.continue"), world.Shows("t.menu.key.pause")), Is.EqualTo((true, false)), "the key would lead back now");
        newcomer.Strike(Key.Escape);
        world.Run(seconds: 1);
        Assert.That((MenuSystem.GetActiveMenuScreenName(), world.Shows("t.tutorial.pause.continue")), Is.EqualTo(("hire", false)));
        world.Part<Input>().ReportMouse(new(640, 360));
        world.Press("t.menu.key.pause");
        Assert.That(world.Shows("t.tutorial.pause.continue"), "whoever has but a mouse is kept here");
    }
}
