using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

/// <summary>The first evening of a stranger and the next one, by actions alone, as keys and gamepads give them.</summary>
public class NewPlayerTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "icons/factions", "fonts", "interface", "glyphs", "maps", "dialogue", "effects", "city");

    World world = null!;

    internal static World StartGame(Storage files)
    {
        var world = new World { storage = files, bundles = content };
        GameInterface.Prepare(world);
        world.LoadScene("entry");
        return world;
    }

    void Strike(params Key[] keys)
    {
        foreach (var key in keys)
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportKey(key, isDown);
                world.Run(frames: 1);
            }
    }

    /// <summary>Waits for a page, and looks whether all its words are there, in the player's language, and have room.</summary>
    void Arrive(string page)
    {
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true }
            && !world.Find<FadeCover>().Exists(), seconds: 20), $"{page} never came, but {MenuSystem.GetActiveMenuScreenName()}");
        world.Run(seconds: 1);
        Look(page);
    }

    void Look(string where)
    {
        Assert.That(world.UnreadableTexts(Display.Smallest), Is.Empty, $"{where} in {Localisation.CurrentLang}");
        Assert.That(world.Shows("MISSING"), Is.False, $"{where} in {Localisation.CurrentLang}");
    }

    [Test]
    public void FoundsAWarbandAndFindsItAgain([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        var files = new MemoryStorage();
        string second = "";
        using (world = StartGame(files))
        {
            Arrive("start");
            Strike(Key.Enter);
            Arrive("intro");
            ChooseLanguage(lang);
            if (lang != "en")
                Assert.That(CompressedString.Decode(files.Read($"{files.Folder}/settings.dat")), Does.Contain($"\"{lang}\""), "a crash would bring English back");
            Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.intro.text.4")), seconds: 40), "the story is not told to its end");
            Look("the story");
            Arrive("faction");
            GameController.GetPlayerData()!.showTutorial = false;
            Strike(Key.Right);
            Look("the second faction");
            second = WarbandTemplate.GetWarbandStringFromType(WarbandTemplate.GetWarbands()[1]);
            Strike(Key.Enter, Key.Enter); // on to the command, and there
            Arrive("warband");
            Assert.That(GameController.ActiveWarband.type, Is.EqualTo(second));
            Assert.That(world.Shows(Localisation.GetString("t.warband.label." + second)));
            world.Part<Application>().ReportQuit();
        }
        using (world = StartGame(files))
        {
            Arrive("start");
            Assert.That(Localisation.CurrentLang, Is.EqualTo(lang));
            Strike(Key.Enter);
            Arrive("menu");
            Strike(Key.Enter);
            Arrive("warband");
            Assert.That(GameController.ActiveWarband.type, Is.EqualTo(second));
        }
    }

    /// <summary>From the camp into its first battle, and home with what it has brought.</summary>
    [Test]
    public void SetsOutAndComesHome()
    {
        using (world = StartGame(new MemoryStorage()))
        {
            Arrive("start");
            GameController.Instance.LoadPlayerData();
            Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
            GameController.ActiveWarband.gold = 0; // or the way would lead through the tavern
            MenuSystem.LeaveFor("warband");
            Arrive("warband");
            Strike(Key.Enter, Key.Enter);
            Arrive("campaign");
            Strike(Key.Enter, Key.Enter); // the first on the list, and there
            var taps = new Taps(world);
            taps.PlayUntil(() => taps.Battle.GetState() == GameState.GameOver);
            Assert.That(world.RunUntil(() => world.Shows("t.button.continue"), seconds: 60), "the result was never told");
            Strike(Key.Enter, Key.Enter);
            Arrive("results");
            Assert.That(GameController.ActiveWarband.battleResults, Is.Not.Empty);
            Strike(Key.Enter, Key.Enter);
            world.Run(seconds: 1);
            string leave = Localisation.GetString("t.results.dialog.leave");
            if (world.Shows(leave)) world.Press(leave); // the only one has fallen
            Arrive("warband");
            Assert.That((GameController.ActiveWarband.battleResults.Count, GameController.InMatch()), Is.EqualTo((0, false)));
        }
    }

    /// <summary>Nobody has taught this player that a leader alone is no warband.</summary>
    [Test]
    public void WhoCouldHireCompanyIsAskedBeforeGoingAlone()
    {
        using (world = StartGame(new MemoryStorage()))
        {
            Arrive("start");
            GameController.Instance.LoadPlayerData();
            Assert.That(GameController.Instance.CreateNewWarband("orcs"));
            MenuSystem.LeaveFor("warband");
            Arrive("warband");
            world.Press("t.warband.button.campaign.orcs");
            world.Run(seconds: 1);
            Assert.That(MenuSystem.GetActiveMenuScreenName(), Is.EqualTo("warband"));
            world.Press(Localisation.GetString("t.warband.button.campaign.orcs"));
            Arrive("campaign");
        }
    }

    void Found(ByHand hand, string faction)
    {
        Arrive("faction");
        GameController.GetPlayerData()!.showTutorial = false;
        hand.Press("t.warband.label." + faction);
        hand.Press("t.faction.button.found");
        Arrive("warband");
    }

    /// <summary>With one device alone three warbands are founded, one is let go, and another played on.</summary>
    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void ThreeWarbandsAreKept(string device)
    {
        using (world = StartGame(new MemoryStorage()))
        {
            var hand = ByHand.With(device, world);
            Arrive("start");
            hand.Begin();
            Arrive("intro");
            hand.Press("Deutsch");
            Assert.That(world.RunUntil(() => world.Shows("t.intro.skip"), seconds: 5));
            hand.Press("t.intro.skip");
            Found(hand, "undead");
            foreach (string faction in new[] { "witchhunters", "grivnak" })
            {
                LookAtPlaces(hand);
                hand.Press("t.load.label.empty");
                hand.Press("t.load.button.new");
                Found(hand, faction);
            }
            LookAtPlaces(hand);
            hand.Press("t.warband.label.witchhunters");
            hand.Press("t.load.button.delete");
            world.Run(seconds: 1);
            hand.Press(Localisation.GetString("t.load.button.delete"));
            world.Run(seconds: 1);
            Assert.That((world.Shows("t.load.label.empty"), world.Shows("t.warband.label.witchhunters")), Is.EqualTo((true, false)));
            hand.Press("t.warband.label.undead");
            hand.Press("t.load.button.load");
            Arrive("warband");
            Assert.That(GameController.ActiveWarband.type, Is.EqualTo("undead"));
        }
    }

    void LookAtPlaces(ByHand hand)
    {
        hand.Press("t.camp.menu");
        Arrive("menu");
        hand.Press("t.menu.load");
        Arrive("load");
    }

    /// <summary>The disc is full when the first warband is founded. Nothing is lost once there is room again.</summary>
    [Test]
    public void AFullDiscIsToldAndLosesNothing()
    {
        var disc = new StubbornDisc(new MemoryStorage());
        using (world = StartGame(disc))
        {
            Arrive("start");
            GameController.Instance.LoadPlayerData();
            MenuSystem.LeaveFor("faction");
            Arrive("faction");
            GameController.GetPlayerData()!.showTutorial = false;
            disc.refusesToWrite = true;
            world.Press("t.faction.button.found");
            Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.dialog.save.failed")), seconds: 5));
            world.Press("t.button.close");
            Arrive("warband");
            Assert.That(SaveData.CheckSavesExists(), Is.False);
            disc.refusesToWrite = false;
            world.Press("t.camp.menu");
            Assert.That(SaveData.LoadWarbandData(0)?.type, Is.EqualTo("vandmark"));
        }
    }

    /// <summary>One place is damaged, and the game begins with the others.</summary>
    [Test]
    public void ADamagedPlaceIsSetAsideAtTheStart()
    {
        var files = new MemoryStorage();
        using (world = StartGame(files))
        {
            Arrive("start");
            GameController.Instance.LoadPlayerData();
            GameController.Instance.CreateNewWarband("vandmark");
            GameController.Instance.CreateNewWarband("undead");
            QN.Tech.FileSystem.WriteFile(SaveData.GetWarbandFilePath(0), "torn");
        }
        using (world = StartGame(files))
        {
            Arrive("start");
            Strike(Key.Enter);
            string told = Localisation.GetString("t.dialog.body.deleted", ("slot", 1));
            Assert.That(world.RunUntil(() => world.Shows(told), seconds: 5), "nobody told it");
            world.Run(seconds: 1);
            Strike(Key.Enter);
            Arrive("menu");
            Assert.That((GameController.ActiveWarband.type, SaveData.WarbandDataExists(0)), Is.EqualTo(("undead", false)));
        }
    }

    /// <summary>All his warbands may be there, so "Load" comes with the answer. If there are none, the story begins with the first.</summary>
    [TestCase(0)]
    [TestCase(1)]
    public void WhileTheServerIsSilentNobodyKnowsWhoIsNew(int warbands)
    {
        using (world = StartGame(new MemoryStorage()))
        {
            List<ApiRequest> asked = [];
            Arrive("start");
            GameSettings.SetString("email", "ansis@korvessa.example");
            Api.Instance.server = asked.Add;
            Strike(Key.Enter);
            Arrive("menu");
            foreach (string reply in new[] { """{"status":1,"token":"seal"}""", $$$"""{"account":{"account_id":4,"total_warbands":{{{warbands}}}}}""" })
            {
                Assert.That(world.Shows("t.menu.load"), Is.False);
                asked.Find(request => request.Path.StartsWith("/accounts") && !request.IsDone)!.Answer(reply);
                world.Run(seconds: 1);
            }
            Assert.That(world.Shows("t.menu.load"), Is.EqualTo(warbands > 0));
            if (warbands > 0) return;
            world.Press("t.menu.new");
            Arrive("intro");
        }
    }

    /// <summary>His only warband was damaged while there was no line. With the next answer it can be loaded, and the story he knows.</summary>
    [TestCase(0, ExpectedResult = "faction")]
    [TestCase(1, ExpectedResult = "load")]
    public string WhoeverHasLostHisOnlyWarbandIsNoNewcomer(int stored)
    {
        var files = new MemoryStorage();
        using (world = StartGame(files))
        {
            Arrive("start");
            GameController.Instance.LoadPlayerData();
            GameController.GetPlayerData()!.tutorialProgress = ["intro", "faction", "battle"];
            GameController.Instance.CreateNewWarband("vandmark");
            GameSettings.SetString("email", "ansis@korvessa.example");
            GameController.Instance.Save(pausing: true);
            files.Write(SaveData.GetWarbandFilePath(0), "torn");
        }
        for (int day = 0; ; day++)
        {
            using (world = StartGame(files))
            {
                Arrive("start");
                if (day > 0) AccountData.Account = new() { account_id = 4, total_warbands = stored };
                Strike(Key.Enter);
                if (day == 0)
                {
                    Assert.That(world.RunUntil(() => world.Shows("t.button.close"), seconds: 5), "nobody told it");
                    world.Press("t.button.close");
                }
                Arrive("menu");
                if (day == 0) continue;
                world.Press(stored > 0 ? "t.dialog.button.yes" : "t.menu.new");
                world.Run(seconds: 3);
                return MenuSystem.GetActiveMenuScreenName();
            }
        }
    }

    void ChooseLanguage(string lang)
    {
        int from = Array.IndexOf(Localisation.available, "en"), to = Array.IndexOf(Localisation.available, lang);
        Strike([.. Enumerable.Repeat(Key.Down, to / 3), .. Enumerable.Repeat(to % 3 > from ? Key.Right : Key.Left, Math.Abs(to % 3 - from)), Key.Enter]);
        world.Run(seconds: 0.2f);
        Assert.That(Localisation.CurrentLang, Is.EqualTo(lang));
    }
}
