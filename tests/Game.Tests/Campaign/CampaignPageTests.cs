namespace Korvessa.Tests.Campaign;

/// <summary>The way into the city and home again, by one device alone.</summary>
public class CampaignPageTests
{
    World world = null!;

    static WarbandData Warband => GameController.ActiveWarband;

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Begin(int stage = 12)
    {
        _ = RealContent.Bundles("city", "fonts");
        world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        Warband.characters.AddRange(DataWorld.Found(world, "vandmark", seed: 3, size: 4).characters.Skip(1));
        for (int i = 0; i < Warband.characters.Count; i++) Warband.characters[i].id = i + 1;
        DataWorld.Finish(world, Warband.RefreshCharacterAttributes());
        Warband.currentMission = stage;
    }

    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void AMissionOfOnesOwnIsMadeAndFought(string device)
    {
        Begin();
        Warband.canPickMission = true;
        BattleController.Prepare(DataWorld.Found(world, "undead", seed: 3, size: 2));
        world.Show("campaign");
        var hand = ByHand.With(device, world);
        hand.Press("t.button.custom");
        hand.Press("t.button.ok");
        Assert.That((Scenario.Instance.HasMission, Warband.canPickMission), Is.EqualTo((false, true)));
        hand.Press("t.campaign.start");
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull != null, seconds: 30));
        var mission = Scenario.Instance.GetMission();
        Assert.That((mission.custom, mission.defender, mission.scenarioType, Warband.canPickMission), Is.EqualTo((true, 1, ScenarioType.StreetFight, false)));
        Assert.That(Scenario.FaultOf(mission), Is.Empty);
        Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.warband.label.undead")), seconds: 30), "the opening names somebody else");
    }

    [Test]
    public void AClosedPlaceTellsWhatItAsksAndLetsNobodyIn()
    {
        Begin(stage: 40);
        world.Show("campaign");
        Assert.That(world.RunUntil(() => world.Shows("t.campaign.mission.text"), seconds: 10));
        world.Press("t.campaign.mission.text");
        world.Run(seconds: 1);
        Assert.That(world.Shows("The way there opens at"));
        Assert.That(() => world.Press("t.campaign.start"), Throws.InvalidOperationException.With.Message.Contains("switched off"));
    }

    /// <summary>In quotation marks nobody takes it for a door; and whoever is called stands in some already.</summary>
    [TestCase("The Garden Door", "", "Who is there? \"The Garden Door\".")]
    [TestCase("The Garden Door", ".2", "\"Why the hurry, The Garden Door?\"")]
    [TestCase("The Upstairs Staff", "", "Who is there? The Late Household.")] // as all are called who have no name of their own
    public void AWarbandsNameIsKnownForOne(string name, string wording, string told)
    {
        Begin();
        MissionOffer.GenerateMissions(Warband);
        var mission = Warband.Missions[0];
        (mission.opponent, mission.Story) = (new() { name = name, type = "undead" }, "t.campaign.flavourtext.skirmish.start" + wording);
        world.Show("campaign");
        world.Press($"t.location.name.{mission.locationId}");
        world.Run(seconds: 1);
        Assert.That(world.Shows(told));
    }

    [Test]
    public void NobodySetsOutWhoIsHurt()
    {
        Begin();
        foreach (var warrior in Warband.characters) warrior.injury = 1;
        world.Show("campaign");
        world.Press($"t.location.name.{Warband.Missions[0].locationId}");
        world.Press("t.campaign.start");
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.dialog.members")));
    }

    /// <summary>The place that was just won is shown first; after the last one the story ends, once.</summary>
    [TestCase(11, "+1", ExpectedResult = 11)]
    [TestCase(12, "+2", ExpectedResult = 12)]
    [TestCase(CampaignStage.Won, "+2", ExpectedResult = CampaignStage.Told)]
    public int AWonPlaceIsShownOnTheMap(int stage, string paid)
    {
        Begin(stage);
        CampaignPage.ShowMap();
        world.Show("campaign");
        Assert.That(world.RunUntil(() => world.Shows(paid), seconds: 5));
        Assert.That(world.RunUntil(() => world.Shows($"t.location.description.{stage - 1}"), seconds: 5));
        world.Run(seconds: 30);
        for (int i = 0; i < 3 && world.Shows(Localisation.GetString($"t.campaign.finished.{i + 1}", ("warband", Warband.name))); i++, world.Run(seconds: 2)) world.Press("t.button.continue");
        world.Press("t.campaign.missions");
        world.Press("t.campaign.map");
        world.Run(seconds: 20);
        Assert.That(world.log.Errors, Has.None.Contains("failed in Update"), "the map was asked before it lay there");
        Assert.That((world.Shows($"t.location.description.{stage - 1}"), CampaignPage.showMap), Is.EqualTo((false, false)));
        return Warband.currentMission;
    }

    [Test]
    public void KeysComeToEveryPlaceOfTheCity()
    {
        Begin();
        var faults = new List<string>();
        for (int stage = 0; stage <= CampaignStage.Told; stage++)
        {
            Warband.currentMission = stage;
            world.Show("campaign");
            world.Press("t.campaign.map");
            world.Run(seconds: 1);
            foreach (string view in new[] { "all of it", "a part of it" })
            {
                ShowFocus();
                faults.AddRange(world.OutOfReach().Select(place => $"{view} in stage {stage}: {place}"));
                world.Part<Input>().ReportMouse(new(300, 300));
                world.Part<Input>().ReportWheel(new(0, 20));
                world.Run(seconds: 1);
            }
        }
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    /// <summary>After a flight to a place that was won, nobody else could move the map before it shows all of the city.</summary>
    [TestCase(false, ExpectedResult = "the part that was looked at")]
    [TestCase(true, ExpectedResult = "the whole city")]
    public string BehindTheCardOfAPlaceLies(bool hasFlown)
    {
        Begin();
        if (hasFlown) CampaignPage.ShowMap();
        world.Show("campaign");
        if (!hasFlown) world.Press("t.campaign.map");
        world.Run(seconds: 5);
        world.Part<Input>().ReportMouse(new(300, 300));
        world.Part<Input>().ReportWheel(new(0, 20));
        world.Run(seconds: 1);
        if (!hasFlown) world.Find<CampaignPage>()!.ShowInfo(0);
        var before = PartInSight();
        Assert.That(before.Width, Is.LessThan(1));
        world.Press("t.button.close");
        return PartInSight() == before ? "the part that was looked at" : PartInSight().Width == 1 ? "the whole city" : "another part";

        Rect PartInSight() => world.Part<Interface>().Draw(new(1280, 720)).items.Find(item => item.part.Width > 0 && item.place.Width > 1000).part;
    }

    /// <summary>The card of one place lies over others.</summary>
    [Test]
    public void NobodyWalksToAPlaceThatHeCantSee()
    {
        Begin(CampaignStage.Told);
        world.Show("campaign");
        world.Press("t.campaign.map");
        world.Run(seconds: 1);
        ShowFocus();
        world.Find<CampaignPage>()!.ShowInfo(0);
        world.Run(seconds: 1);
        var ui = world.Part<Interface>();
        Assert.That(ui.Focused?.Parent is CityMap, Is.False, "the keys begin on the card");
        var card = ui.Focused!.Parent!.Place;
        for (int steps = 0; steps < 20; steps++)
        {
            Walk(steps % 2 == 0 ? Key.Up : Key.Right);
            Assert.That(ui.Focused!.Parent is CityMap && world.Shows("t.button.close") && card.Contains(ui.Focused.Place.Centre), Is.False, $"step {steps}");
        }
    }

    sealed class Sheet(Control shown) : Screen
    {
        protected override Control Layout() => shown;
    }

    /// <summary>It stands far above its foot, where the ring is.</summary>
    [TestCase(0, 0)]
    [TestCase(0, -35)]
    [TestCase(20, -35)]
    public void TheWholeFlagOfTheNextPlaceCanBePressed(float right, float down)
    {
        Begin();
        var pressed = new List<int>();
        var plan = (CityMapData)world.bundles.Read("city", "plan")!;
        var map = new CityMap(world, plan) { at = new(left: 0, top: 0), Pressed = pressed.Add };
        map.ShowVisited(Warband);
        world.Open(new Sheet(map));
        world.Run(seconds: 1);
        int next = CampaignStage.NextPlace(Warband)!.id;
        var (spot, size) = (plan.places[next], new Vector2(CityMap.Width / plan.width, CityMap.Height / plan.height));
        world.Part<Input>().ReportMouse(new Vector2(spot.x + right, spot.y + down) * size);
        foreach (bool isDown in new[] { true, false }) world.Part<Input>().ReportMouse(MouseButton.Left, isDown);
        world.Run(frames: 1);
        Assert.That(pressed, Is.EqualTo(new[] { next }));
    }

    [Test]
    public void NoTwoNamesOnTheMapReadAsOne([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        const float Line = 26; // from one line to the next, and some air
        Begin();
        Localisation.SetLanguage(lang);
        var plan = (CityMapData)world.bundles.Read("city", "plan")!;
        var map = new CityMap(world, plan) { at = new(left: 0, top: 0) };
        world.Open(new Sheet(map));
        world.Run(seconds: 1);
        var landmarks = plan.landmarks.ConvertAll(foot => new Vector2(foot.x * CityMap.Width / plan.width, foot.y * CityMap.Height / plan.height - 16));
        for (Warband.currentMission = 0; Warband.currentMission <= CampaignStage.Told; Warband.currentMission++)
        {
            map.ShowVisited(Warband);
            var names = world.Part<Interface>().Draw(new(1280, 720)).items.Where(item => item.kind == InterfaceItemKind.Text)
                .GroupBy(item => item.text).Select(rimmed => rimmed.Last()).ToList();
            Assert.That(names, Has.Count.GreaterThan(10));
            if (CampaignStage.NextPlace(Warband) is { } next)
                Assert.That(names.Select(name => name.text), Has.Member(Localisation.GetString($"t.location.name.{next.id}")));
            Assert.That(names.Where(name => landmarks.Exists(name.place.Contains)).Select(name => name.text), Is.Empty, "a landmark lies below");
            foreach (var name in names)
                Assert.That(names.Where(other => other.text != name.text && AreLines(other.place, name.place)).Select(other => other.text), Is.Empty, name.text);
        }

        static bool AreLines(Rect one, Rect other) => one.X < other.Right && other.X < one.Right && Math.Abs(one.Bottom - other.Bottom) < Line;
    }

    [TestCase("orcs", ExpectedResult = "gone, back")]
    [TestCase("vandmark", ExpectedResult = "back, back")]
    public string TheCrierIsAwayWhileOrcsReadTheBoards(string faction)
    {
        Begin();
        Warband.type = faction;
        CampaignPage.ShowLeaderboards();
        world.Show("campaign");
        var crier = world.Add(new SceneObject("crier") { new AnimatedCharacter() }); // he comes after the page
        string Look()
        {
            world.Run(seconds: 1);
            return crier.IsActive ? "back" : "gone";
        }
        string first = Look();
        world.Press("t.campaign.news");
        return $"{first}, {Look()}";
    }

    /// <summary>Whoever goes back to arm for a fight finds it still on offer.</summary>
    [Test]
    public void AVisitToTheCampChangesNoOffer()
    {
        Begin();
        world.Show("warband");
        Assert.That(world.RunUntil(() => Warband.Pool.Count > 0, seconds: 30));
        world.Show("campaign");
        world.Run(seconds: 20);
        var offer = Warband.Missions.ToList();
        Warband.characters[0].items.SetSlotItem(ItemSlot.RightHand, "human_great_axe_1");
        world.Show("warband");
        world.Run(seconds: 20);
        world.Show("campaign");
        Assert.That(Warband.Missions, Is.EqualTo(offer));
    }

    /// <summary>The question who waits at the next place was asked for the page that is gone.</summary>
    [Test]
    public void WhoeverComesBackBeforeTheServerHasAnsweredFindsTheNextPlaceToo()
    {
        Begin();
        var asked = new List<ApiRequest>();
        Api.Instance.server = asked.Add;
        foreach (string page in new[] { "campaign", "warband", "campaign" }) world.Show(page);
        foreach (var question in asked) question.Refuse(ApiError.NoConnection);
        Assert.That(world.RunUntil(() => world.Shows("t.campaign.mission.text"), seconds: 10));
    }

    [Test]
    public void ANameIsNoMarkUp()
    {
        Begin();
        Warband.characters[1].nick = "<i>Grim</i>";
        Warband.battleResults = [new() { character = 2, dead = true }];
        world.Show("results");
        Assert.That(world.Shows("<i>Grim</i> has died"));
    }

    [Test]
    public void TheDeadComeFirstAndLeavingThemIsFinal()
    {
        Begin();
        Warband.battleResults =
        [
            new() { character = 2, xp = 12, xpAwards = ["+12 xp"] }, new() { character = 99 }, new() { character = 3, dead = true },
        ];
        world.Show("results");
        Assert.That(world.Shows("t.results.msg.dead") || world.Shows($"{Warband.characters[2].GetName()} has died"));
        world.Press("t.results.next");
        world.Press("t.button.cancel");
        world.Run(seconds: 1);
        Assert.That(Warband.characters[2].dead, Is.False);
        world.Press("t.results.next");
        world.Press(Localisation.GetString("t.results.dialog.leave"));
        world.Run(seconds: 4);
        Assert.That((Warband.characters[2].dead, world.Shows("Level gained")), Is.EqualTo((true, true)));
        world.Press("t.results.next"); // the third is a stranger and has no page
        world.Arrive("warband");
        Assert.That(Warband.battleResults, Is.Empty);
    }

    /// <summary>What is advised has to be there too.</summary>
    [TestCase(0, ExpectedResult = false)]
    [TestCase(3, ExpectedResult = true)]
    public bool WhoeverKnowsFateHearsWhatItCanDoForTheDead(int fate)
    {
        Begin();
        PlayerData.fateToDisplay = fate;
        Warband.battleResults = [new() { character = 2, dead = true }];
        world.Show("results");
        Assert.That(world.Shows("t.hint.spendfateresurrect"), Is.EqualTo(world.Shows("t.button.resurrect")));
        return world.Shows("t.button.resurrect");
    }

    /// <summary>Whoever has no fate can do nothing else there.</summary>
    [Test]
    public void OneButtonAloneLeadsHomeFromAFuneral()
    {
        Begin();
        Warband.battleResults = [new() { character = 3, dead = true }];
        world.Show("results");
        world.Part<Input>().ReportGamepad(0, "a gamepad");
        for (int i = 0; i < 8 && MenuSystem.GetActiveMenuScreenName() == "results"; i++)
        {
            world.Part<Input>().ReportGamepad(0, PadButton.South, i % 2 == 0);
            world.Run(seconds: 1);
        }
        world.Arrive("warband");
    }

    /// <summary>Its second half would turn the next one's page, which never comes back.</summary>
    [Test]
    public void ADoubleClickTurnsOnePage()
    {
        Begin();
        Warband.battleResults = [.. Warband.characters.Select(warrior => new BattleResult { character = warrior.id, xp = 1 })];
        world.Show("results");
        for (int click = 0; click < 2; click++)
        {
            world.Press("t.results.next");
            world.Run(seconds: 0.1);
        }
        world.Run(seconds: 1);
        Assert.That(world.Shows(Warband.characters[1].GetName()));
    }

    [Test]
    public void WhoIsInAHurryTurnsToTheLastPageButPastNoneOfTheDead()
    {
        Begin();
        Warband.battleResults = [.. Warband.characters.Select(warrior => new BattleResult { character = warrior.id, xp = 1, dead = warrior.id == 2 })];
        int last = Warband.battleResults.Count - 1;
        world.Show("results");
        var page = world.Find<ResultsPage>()!;
        page.TurnTo(last);
        Assert.That(world.Shows($"{Warband.characters[1].GetName()} has died"));
        world.Press("t.results.next");
        world.Press(Localisation.GetString("t.results.dialog.leave"));
        world.Run(seconds: 1);
        page.TurnTo(last);
        world.Press("t.results.next");
        world.Arrive("warband");
    }

    /// <summary>Seven came home as they went, so one page is enough; if all did, a word is.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WhereNothingIsToldNobodyReads(bool hasOneStory)
    {
        Begin();
        Warband.battleResults = [.. Warband.characters.Select(warrior => new BattleResult { character = warrior.id })];
        if (hasOneStory) Warband.battleResults[1].gold = 5;
        world.Show("results");
        Assert.That(world.Shows(Localisation.GetString("t.results.nothing")), Is.EqualTo(!hasOneStory));
        if (hasOneStory) Assert.That(world.Find<ResultsPage>()!.Host.GetAll<HeadRenderer>().Count(), Is.EqualTo(Warband.characters.Count), "some faces are missing");
        world.Press(hasOneStory ? "t.results.next" : "t.button.close");
        world.Arrive("warband");
    }

    [Test]
    public void AfterABattleKeysBeginWithTheNextOne()
    {
        Begin();
        MenuSystem.SelectedCharacter = Warband.characters[1]; // armed for the last one
        Warband.battleResults = [new() { character = 2, gold = 5 }];
        world.Show("results");
        world.Press("t.results.next");
        world.Arrive("warband");
        ShowFocus();
        Assert.That(world.Part<Interface>().Focused is Pressable { mark: "fight" });
    }

    [Test]
    public void WhoComesBackToTheCampFindsTheKeysAtTheDoorThatHeTook()
    {
        Begin();
        MenuSystem.SelectedCharacter = Warband.characters[1]; // he was visited before
        world.Show("warband");
        world.Show("shop");
        world.Press("t.button.back");
        world.Arrive("warband");
        ShowFocus();
        Assert.That(world.WayTo("t.camp.shop"), Is.EqualTo(default(Vector2)));
    }

    void ShowFocus() => Walk(Key.Right); // the first key only shows where it is

    void Walk(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 3);
        }
    }

    [TestCase(false)]
    [TestCase(true)]
    public void WhomVethissBringsBackAsksForNothing(bool isInHaste)
    {
        Begin();
        BlessingsApi.GetBlessings()["deathBlessing"] = 60;
        Warband.battleResults = [new() { character = 2, dead = true, missBattles = 2, startingXP = 900 }];
        Warband.characters[1].injury = 2;
        world.Show("results");
        Assert.That(world.Shows("t.button.resurrect"), Is.False, "it costs nothing");
        if (isInHaste) world.Press("t.results.next");
        Assert.That(world.RunUntil(() => world.Shows(Localisation.GetString("t.results.msg.saved")), seconds: 10));
        Assert.That(world.Shows($"{Skills.CalculateLevel(900)}"), "the living have a seal on their page");
        world.Run(seconds: 1);
        world.Press("t.results.next");
        world.Arrive("warband");
        Assert.That((Warband.characters[1].dead, Warband.characters[1].injury), Is.EqualTo((false, 0)));
    }

    /// <summary>Level 2 begins with 2 points and level 3 with 6; each fills the bar in 2 seconds and is stamped.</summary>
    [TestCase(0, ExpectedResult = "0.00 of 0 on level 1")]
    [TestCase(1, ExpectedResult = "0.50 of 1 on level 1")]
    [TestCase(2.2f, ExpectedResult = "1.00 of 2 on level 1")]
    [TestCase(3.325f, ExpectedResult = "0.50 of 4 on level 2")]
    [TestCase(9, ExpectedResult = "0.33 of 8 on level 3")]
    public string TheBarFillsLevelByLevel(float seconds)
    {
        world = new World();
        var shown = ExperienceShow.At(0, 8, seconds);
        return FormattableString.Invariant($"{shown.Fill:0.00} of {shown.Amount} on level {shown.Level}");
    }
}
