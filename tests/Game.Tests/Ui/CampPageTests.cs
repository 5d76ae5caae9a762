using QN.Platform;

namespace Korvessa.Tests;

/// <summary>What fate and the temple do on the pages of the camp, and how names are taken.</summary>
public class CampPageTests
{
    [TestCase(0L, 0)]
    [TestCase(500L, 0)]
    [TestCase(0L, 40)]
    [TestCase(500L, 40)]
    public void FateBringsBackTheDeadOrTakesNothing(long refusal, int secondsLate)
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var captain = GameController.ActiveWarband.characters[0];
        (captain.dead, captain.injury) = (true, 2);
        PlayerData.fateToDisplay = 7;
        captain.stats.AddHistory(Characteristic.Move, StatHistoryType.Injury, -1, "1i");
        world.Show("equip");
        world.Press("injured");
        Assert.That(world.Shows("Severe leg wound"));
        var asked = new List<string>();
        Action answer = () => { };
        Api.Instance.server = request =>
        {
            asked.Add(request.Path + request.Body);
            answer = () =>
            {
                if (refusal == 0) request.Answer("""{"total_fate_points":4}""");
                else request.Refuse(refusal);
            };
            if (secondsLate == 0) answer();
        };
        world.Press("t.button.resurrect");
        world.Run(seconds: 1);
        if (secondsLate > 0)
        {
            Assert.Throws<InvalidOperationException>(() => world.Press("t.button.back"), "what isn't paid yet can't be left");
            world.Run(seconds: secondsLate);
            Assert.That(captain.dead);
            answer();
            world.Run(seconds: 1);
        }
        Assert.That(asked, Does.Contain("/fate/spend{\"amount\":3}"));
        Assert.That((captain.dead, captain.HasPermanentInjury()), Is.EqualTo((refusal != 0, refusal != 0)));
    }

    /// <summary>The header counts from what one saw last, and what another warband owns was never this one's.</summary>
    [TestCase(true, ExpectedResult = "")]
    [TestCase(false, ExpectedResult = "counts")]
    public string GoldThatIsGoneIsCounted(bool isAnother)
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        GameController.ActiveWarband.gold = 900;
        world.Show("warband");
        Assert.That(world.Shows("900"));
        if (isAnother) Assert.That(GameController.Instance.CreateNewWarband("undead"));
        GameController.ActiveWarband.gold = 123;
        MenuSystem.LoadMenuScreen("shop", record: true);
        Assert.That(world.RunUntil(() => world.Find<ShopPage>() != null && world.Shows("t.camp.gold"), seconds: 30));
        return world.Shows("123") ? "" : "counts";
    }

    [TestCase("Gilded", 0L, ExpectedResult = "gilded, 3 fate")]
    [TestCase("Gilded", 500L, ExpectedResult = "default, 3 fate")]
    [TestCase("Fish", 500L, ExpectedResult = "fish, 0 fate")] // what costs nothing asks nobody
    public string ALookIsWornOnceItIsPaid(string look, long refusal)
    {
        using var world = DataWorld.Begin();
        var captain = (GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1)).characters[0];
        captain.items.SetSlotItem(ItemSlot.RightHand, "human_sword_1");
        PlayerData.fateToDisplay = 7;
        world.Show("equip");
        int asked = 0;
        Api.Instance.server = request =>
        {
            if (request.Path == "/fate/spend") asked += int.Parse(request.Body.Where(char.IsDigit).ToArray());
            if (refusal == 0) request.Answer("""{"total_fate_points":4}""");
            else request.Refuse(refusal);
        };
        world.Press("brush");
        world.Press("hand");
        world.Press(look);
        world.Press(look);
        if (look == "Gilded") world.Press("t.button.ok");
        world.Run(seconds: 1);
        return $"{captain.items.GetSlotItemTheme(ItemSlot.RightHand)}, {asked} fate";
    }

    [Test]
    public void WhatFateHasPaidForIsThere()
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        var hand = warband.characters[0].items.slots.Find(place => place.slotType == ItemSlot.RightHand)!;
        (hand.item, hand.themeName) = ("human_sword_1", "gilded");
        new Outfit(warband, warband.characters[0]).PutDown(hand);
        Assert.That(warband.GetThemeStashItem("human_sword_1", "gilded"), Is.Not.Null, "put down, it has lost its look");

        PlayerData.fateToDisplay = 7;
        ShopRoll.Restock(warband, GameController.GetRNG());
        world.Show("shop");
        string before = Offered();
        Api.Instance.server = request => request.Answer("""{"total_fate_points":6}""");
        world.Press("t.shop.button.refresh");
        world.Press("t.button.ok");
        world.Run(seconds: 1);
        Assert.That(Offered(), Is.Not.EqualTo(before), "the other wares are the same");

        string Offered() => string.Join(", ", warband.ShopContents.Select(ware => $"{ware.name} {ware.themeName}"));
    }

    [TestCase("human_thrown_axe", "human_sword_1", ExpectedResult = "human_sword_1")]
    [TestCase("human_thrown_axe", "human_repeating_crossbow", ExpectedResult = "human_thrown_axe")]
    [TestCase("human_sword_1 999", "human_dagger_1", ExpectedResult = "human_dagger_1")]
    [TestCase("human_thrown_axe", "human_sword_1 999", ExpectedResult = "human_sword_1 999")]
    public string TheMarketOpensWithTheFirstThatSomebodyCanUseAndPayFor(params string[] wares)
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        warband.ShopContents.Clear();
        foreach (string[] ware in wares.Select(ware => ware.Split(' ')))
            warband.ShopContents.Add(new() { name = ware[0], cost = ware is [_, var cost] ? int.Parse(cost) : 36 });
        world.Show("shop");
        return wares.Single(ware => world.Shows(Localisation.GetString("t.item.desc." + ware.Split(' ')[0])));
    }

    [Test]
    public void WhatThePurseCannotPayIsNotPraised()
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        warband.gold = 50;
        warband.ShopContents.Clear();
        for (int i = 0; i < 2; i++) warband.ShopContents.Add(new() { name = "human_sword_1", cost = 36 });
        world.Show("shop");
        Assert.That(IsPraised(world), Is.True);
        world.Press("t.shop.label.buy");
        Assert.That((warband.gold, world.Offers("t.shop.label.buy"), IsPraised(world)), Is.EqualTo((14, true, false)));
    }

    [TestCase(1000, ExpectedResult = true)]
    [TestCase(0, ExpectedResult = false)]
    public bool WhomThePurseCanPayIsPraised(int gold)
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        GameController.ActiveWarband.gold = gold;
        world.Show("hire");
        Assert.That(world.Shows("t.hire.label.gold"));
        return IsPraised(world);
    }

    [TestCase(9, ExpectedResult = true)]
    [TestCase(1, ExpectedResult = false)]
    public bool TheTemplePraisesABlessingToWhoeverHasTheFateForIt(int fate)
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        Api.Instance.server = request => request.Answer("""{"status":1,"token":"seal"}""");
        PortalPlatform.Instance.SignIn("ansis@korvessa.example", "lantern", (_, _) => { });
        world.Show("iap_store");
        (Client.Authenticated, PlayerData.fateToDisplay) = (true, fate);
        world.Press("experience");
        Assert.That(world.Offers("t.shop.label.fate"));
        Assert.That(world.Shows("t.fate.needs.more.here"), Is.EqualTo(fate == 1), "nobody is sent to where he is");
        return IsPraised(world);
    }

    /// <summary>Whether any button is red.</summary>
    static bool IsPraised(World world)
    {
        var ui = world.Part<Interface>();
        ui.Draw(new(1280, 720));
        world.Run(seconds: 1); // a button changes its colour gradually
        return ui.Draw(new(1280, 720)).items.Exists(item => item.color == SurfaceStyle.Button(red: true).Color);
    }

    [Test]
    public void EachGuideLooksTheSameAtEachVisit()
    {
        using var world = DataWorld.Begin();
        string before = Guides();
        world.Run(seconds: 1);
        Assert.That(Guides(), Is.EqualTo(before));

        static string Guides() => string.Join('\n', WarbandTemplate.GetWarbands()
            .Select(type => Json.Write(TutorialManager.GetNPCData(WarbandTemplate.GetWarbandStringFromType(type)))));
    }

    /// <summary>Prices in something that one has never heard of would only be riddles.</summary>
    [TestCase(0, ExpectedResult = "")]
    [TestCase(7, ExpectedResult = "hire shop gilded looks wounds")]
    public string WhoHasNoFateIsAskedForNone(int fate)
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        var captain = warband.characters[0];
        captain.items.SetSlotItem(ItemSlot.RightHand, "human_sword_1");
        captain.injury = 2;
        var faction = warband.GetTemplate()!;
        warband.Hires.Clear();
        warband.Hires.Add(faction.GenerateCharacter(faction.hiredTemplates[0], new GameRandom(4)));
        warband.ShopContents.Clear();
        warband.ShopContents.Add(new() { name = "human_sword_1", fateCost = 3, themeName = "gilded" });
        PlayerData.fateToDisplay = fate;
        var met = new List<string>();
        world.Show("hire");
        Look("hire", "fate");
        world.Show("shop");
        Look("shop", "fate");
        Look("gilded", "Town sword (Gilded)");
        world.Show("equip");
        world.Press("brush");
        world.Press("hand");
        Look("looks", "Gilded");
        world.Press("injured");
        Look("wounds", "fate");
        return string.Join(' ', met);

        void Look(string place, string sign)
        {
            world.Run(seconds: 1);
            if (world.Offers(sign)) met.Add(place);
        }
    }

    [TestCase(false, 0L, ExpectedResult = 250)]
    [TestCase(true, 0L, ExpectedResult = 150)] // the second of a day costs 100
    [TestCase(true, 500L, ExpectedResult = 210)]
    public int TheTempleGivesGoldBack(bool hasGiven, long refusal)
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        (warband.gold, warband.canDonate) = (210, true);
        if (hasGiven) BlessingsApi.GetBlessings()[Blessing.DonationCooldown] = 60;
        world.Show("iap_store");
        Api.Instance.server = request =>
        {
            if (!request.Path.StartsWith("/fate/donate", StringComparison.Ordinal)) request.Refuse(400);
            else if (refusal != 0) request.Refuse(refusal);
            else request.Answer("""{"result":"gold","value":"40"}""");
        };
        string give = hasGiven ? "t.temple.donate.paid" : "t.temple.donate";
        world.Press(give);
        world.Run(seconds: 2);
        if (hasGiven && refusal == 0) Assert.That(world.Offers(give), Is.False, "nobody pays twice for a double click");
        Assert.That(world.Shows(refusal == 0 ? "+40" : "Nothing was taken"));
        return warband.gold;
    }

    [Test]
    public void AfterTheFreeGiftOneMayGiveAnother()
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        (warband.gold, warband.canDonate) = (210, true);
        world.Show("iap_store");
        Api.Instance.server = request =>
            request.Answer(request.Path.StartsWith("/fate/donate", StringComparison.Ordinal) ? """{"result":"gold","value":"40"}""" : """{"active":["donationCooldown"],"time":[3600]}""");
        world.Press("t.temple.donate");
        world.Run(seconds: 1);
        Assert.That(world.Offers("t.temple.donate.paid"), Is.False, "the second half of a double click would pay");
        world.Run(seconds: 2);
        Assert.That(world.Offers("t.temple.donate.paid"));
    }

    /// <summary>As on the market, a press on what one looks at leads to the button for it.</summary>
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void TwoPressesBringAnOffering(string device)
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        var hand = ByHand.With(device, world);
        world.Show("iap_store");
        var asked = new List<string>();
        Api.Instance.server = request => asked.Add(request.Path);
        hand.Press("t.temple.donate.free");
        world.Run(seconds: 1);
        Assert.That(asked, Is.Empty);
        hand.PressWhatGlows();
        world.Run(seconds: 1);
        Assert.That(asked, Has.One.StartsWith("/fate/donate"));
    }

    /// <summary>The button for it goes while the server is asked.</summary>
    [Test]
    public void WhoeverHasBoughtABlessingByKeysStaysWithIt()
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        PlayerData.fateToDisplay = 9;
        var (hand, asked) = (ByHand.With("keys", world), new List<ApiRequest>());
        world.Show("iap_store");
        Api.Instance.server = asked.Add;
        hand.LookAt("experience");
        var tile = world.Part<Interface>().Focused;
        for (int i = 0; i < 2; i++) hand.PressWhatGlows();
        world.Run(seconds: 1);
        world.Part<Interface>().Draw(new(1280, 720)); // as a window does all the time
        asked[0].Answer("""{"total_fate_points":7}""");
        world.Run(seconds: 1);
        asked[1].Answer("""{"active":["xpBlessing"],"time":[3600]}""");
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.blessing.active"));
        Assert.That(world.Part<Interface>().Focused, Is.EqualTo(tile));
    }

    /// <summary>The server takes its time to say what the player is blessed with, and hands are quick.</summary>
    [Test]
    public void ABlessingIsBoughtOnce()
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        PlayerData.fateToDisplay = 9;
        var (counter, asked, cues) = (new Counting(), new List<ApiRequest>(), new List<string>());
        Metrics.Use(counter);
        world.Show("iap_store");
        Api.Instance.server = asked.Add;
        world.Part<Interface>().Cued += cues.Add;
        world.Press("experience");
        world.Press("t.shop.label.fate");
        world.Run(seconds: 1);
        asked[0].Answer("""{"total_fate_points":7}""");
        world.Run(seconds: 1);
        Assert.That(() => world.Press("t.shop.label.fate"), Throws.InvalidOperationException);
        asked[1].Answer("""{"active":["xpBlessing"],"time":[3600]}""");
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.blessing.active"), world.Offers("t.shop.label.fate"), cues.Contains("thread_of_fate")), Is.EqualTo((true, false, true)));
        Assert.That(asked.Select(request => request.Path), Is.EqualTo(new[] { "/purchases/validate", "/accounts/blessing" }));
        Assert.That(counter.told, Is.EqualTo(new[]
        {
            $"productViewed xpBlessing {Localisation.GetString("t.blessing.xpBlessing.name")}", "fateSpent Blessing 5 xpBlessing False",
        }));
    }

    /// <summary>The player has bought it on another device, or really has too little.</summary>
    [TestCase("""{"active":["xpBlessing"],"time":[3600]}""", "t.blessing.active", "t.fate.dialog.nofate")]
    [TestCase("{}", "t.fate.dialog.nofate", "t.blessing.active")]
    public void WhoeverIsRefusedABlessingLearnsWhy(string blessings, string told, string other)
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        PlayerData.fateToDisplay = 9;
        var asked = new List<ApiRequest>();
        world.Show("iap_store");
        Api.Instance.server = asked.Add;
        world.Press("experience");
        world.Press("t.shop.label.fate");
        world.Run(seconds: 1);
        asked[0].Refuse(ApiError.Refused);
        world.Run(seconds: 1);
        asked[^1].Answer(blessings);
        world.Run(seconds: 1);
        Assert.That((world.Shows(Localisation.GetString(told)), world.Shows(Localisation.GetString(other))), Is.EqualTo((true, false)));
        world.Press("t.button.close");
        world.Run(seconds: 1);
        Assert.That(world.Offers("t.shop.label.fate"), Is.EqualTo(told == "t.fate.dialog.nofate"));
    }

    [TestCase(true, ExpectedResult = "warbandUpdated Colour")]
    [TestCase(false, ExpectedResult = "")]
    public string NewColoursAreCountedOnTheWayOut(bool dyes)
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        var counter = new Counting();
        Metrics.Use(counter);
        world.Show("warband");
        world.Show("equip");
        world.Press("brush");
        if (dyes) world.Press("done"); // it marks the dye that is worn
        world.Press("t.button.back");
        world.Arrive("warband");
        return string.Join(' ', counter.told.Where(told => told.StartsWith("warbandUpdated", StringComparison.Ordinal)));
    }

    /// <summary>Hasty hands press twice, and the buyer of quellite comes once. Who goes to the temple sees there that its gift is free.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void NewsOfTheTempleIsToldOneAfterTheOther(bool goes)
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        (warband.shards, warband.canSellShards) = (2, true);
        Api.Instance.server = request => request.Answer("""{"active":[],"time":[],"expired":["xpBlessing","donationCooldown"]}""");
        string blessing = Localisation.GetString("t.blessing.xpBlessing.name"), gift = Localisation.GetString("t.daily.ready"), question = Localisation.GetString("t.goto.store");
        world.Show("warband");
        BlessingsApi.FetchBlessings();
        Assert.That(Told(), Is.EqualTo((false, false, false)), "the buyer isn't heard out");
        world.Press("t.button.continue");
        Assert.That(Told(), Is.EqualTo((false, false, false)), "nothing is sold yet");
        StrikeTwice(Key.Escape);
        Assert.That(Told(), Is.EqualTo((true, false, true)));
        StrikeTwice(goes ? Key.Enter : Key.Escape);
        if (goes) world.Arrive("iap_store");
        Assert.That(Told(), Is.EqualTo((false, !goes, !goes)));

        (bool, bool, bool) Told()
        {
            world.Run(seconds: 1);
            return (world.Shows(blessing), world.Shows(gift), world.Shows(question));
        }

        void StrikeTwice(Key key)
        {
            foreach (int _ in new[] { 1, 2 })
            {
                foreach (bool isDown in new[] { true, false }) world.Part<Input>().ReportKey(key, isDown);
                world.Run(seconds: 0.25);
            }
        }
    }

    /// <summary>Another device takes the warband over while the temple counts.</summary>
    [Test]
    public void WhoeverHasNoWarbandAnyMoreWaitsForNoGift()
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        world.Show("iap_store");
        ApiRequest? gift = null;
        Api.Instance.server = request => gift = request;
        world.Press("t.temple.donate");
        GameController.Instance.WarbandMoved();
        world.Run(seconds: 1);
        world.Press("t.button.close");
        world.Arrive("start");
        int gold = warband.gold;
        gift!.Answer("""{"result":"gold","value":"40"}""");
        world.Run(seconds: 1);
        Assert.That((warband.gold - gold, world.Offers("t.label.click")), Is.EqualTo((40, true)));
    }

    /// <summary>The same while fate is paid for other candidates in the tavern, who would come to nobody.</summary>
    [Test]
    public void WhoeverHasNoWarbandAnyMoreGetsNothingForIt()
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        PlayerData.fateToDisplay = 7;
        world.Show("hire");
        ApiRequest? payment = null;
        Api.Instance.server = request =>
        {
            if (request.Path == "/fate/spend") payment = request;
        };
        world.Press("t.hire.button.refresh");
        world.Press("t.button.ok");
        GameController.Instance.WarbandMoved();
        world.Run(seconds: 1);
        world.Press("t.button.close");
        world.Arrive("start");
        payment!.Answer("""{"total_fate_points":6}""");
        world.Run(seconds: 1);
        Assert.That((PlayerData.GetFate(), world.Offers("t.label.click")), Is.EqualTo((6, true)));
        Assert.That(world.log.Errors.Where(error => error.StartsWith("a task of Api", StringComparison.Ordinal)), Is.Empty);
    }

    [Test]
    public void TheTempleIsOpenToWhoHasNoWarband()
    {
        using var world = DataWorld.Begin();
        world.Show("menu");
        world.Show("iap_store");
        Assert.That((world.Shows("t.blessing.deathBlessing.name"), world.Shows("t.temple.donate")), Is.EqualTo((true, false)));
        Assert.That(world.Shows("t.fate.needs.account"), "one is told before one presses");
        Api.Instance.server = request => request.Refuse(ApiError.SignedOut);
        world.Press("t.shop.label.fate");
        world.Run(seconds: 1);
        world.Press(Localisation.GetString("t.menu.options"));
        world.Arrive("options");
        world.Press("t.button.back");
        world.Arrive("menu");
    }

    /// <summary>The power fails a moment after somebody was paid.</summary>
    [TestCase(0)]
    [TestCase(4)] // pieces too few, for which fate makes up
    public void WhoIsPaidForIsOnTheDisc(int missing)
    {
        var disc = new MemoryStorage();
        using (var world = DataWorld.Begin(disc))
        {
            Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
            var warband = GameController.ActiveWarband;
            warband.gold = HirePool.CalculateGoldCost(warband, warband.GetTemplate()!.GetWarriorTemplate(warband.Hires[0].ActiveTemplate)!) - missing;
            Api.Instance.server = request => request.Answer("""{"total_fate_points":7}""");
            PlayerData.fateToDisplay = 8;
            world.Show("hire");
            world.Press("t.hire.label.gold");
            world.Run(seconds: 1);
            world.UnreadableTexts(new(1280, 720)); // draws the question
            Assert.That(world.log.Lines.Select(line => line.Text), Has.None.Contains("finds no"), "the sign of what is asked for is missing");
            world.Press(missing == 0 ? "t.button.ok" : "1");
            world.Run(seconds: 1);
        }
        using (DataWorld.Make(disc))
        {
            var saved = SaveData.LoadWarbandData(0)!;
            Assert.That((saved.characters.Count, saved.gold), Is.EqualTo((2, missing == 0 ? 0 : Payment.GoldPerFate - missing)));
        }
    }

    [Test]
    public void AdviceThatWasReadGoesByItsKey()
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        world.Show("shop");
        string advice = Localisation.GetString("t.hint.items");
        Assert.That(world.RunUntil(() => world.Shows(advice), seconds: 5));
        world.Run(seconds: 6);
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(Key.X, isDown);
            world.Run(frames: 2);
        }
        world.Run(seconds: 1);
        Assert.That((world.Shows(advice), world.log.Errors.Any(error => error.Contains("Acted"))), Is.EqualTo((false, false)));
    }

    [Test]
    public void WhatSomebodyHasLearntIsExplainedBeforeHeIsHired()
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var faction = GameController.ActiveWarband.GetTemplate()!;
        var surgeon = faction.GenerateCharacter(faction.GetWarriorTemplate("surgeon")!, new GameRandom(4));
        GameController.ActiveWarband.Hires.Clear();
        GameController.ActiveWarband.Hires.Add(surgeon);
        world.Show("hire");
        world.Press("t.skills.name.fieldsurgery");
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.skills.desc.fieldsurgery", Skills.FindSkill("fieldsurgery", surgeon.TreeTypes)!.Numbers)));
    }

    /// <summary>Whoever arms one after the other sees who could learn something.</summary>
    [Test]
    public void PointsToSpendAreSeenFromOtherSheets()
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 3, size: 2);
        GameController.ActiveWarband.characters[1].points = 173;
        world.Show("equip");
        bool isSeenBefore = world.Offers("173");
        world.Press("t.equip.next");
        world.Run(seconds: 1);
        Assert.That((isSeenBefore, world.Offers("173")), Is.EqualTo((false, true)));
    }

    /// <summary>Many double each click, and a point that was spent doesn't come back.</summary>
    [Test]
    public void ADoubleClickTeachesOneRank()
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 3, size: 2);
        var pupil = GameController.ActiveWarband.characters[0];
        (pupil.points, pupil.skills) = (3, []);
        world.Show("equip");
        world.Press("skills");
        world.Press("t.skills.name.firmgrip");
        world.Run(seconds: 1);
        for (int click = 0; click < 2; click++)
        {
            world.Press("t.equip.learn");
            world.Run(seconds: 0.1f);
        }
        Assert.That(pupil.points, Is.EqualTo(2));
        world.Run(seconds: 1);
        world.Press("t.equip.learn");
        Assert.That(pupil.points, Is.EqualTo(1));
    }

    [TestCase(300, ExpectedResult = false)]
    [TestCase(20, ExpectedResult = true)]
    [TestCase(14, ExpectedResult = false)]
    public bool WhoeverCantPayANewcomerHearsWhatALessonCosts(int gold)
    {
        using var world = DataWorld.Begin();
        GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1, size: 4);
        GameController.ActiveWarband.gold = gold;
        world.Show("hire");
        return world.Shows(Localisation.GetString("t.hire.train", ("gold", 15)));
    }

    /// <summary>Nobody puts down his own hands, not even for what others try on, but one would like to know how good they are.</summary>
    [Test]
    public void WhatHasGrownOnCanBeRead()
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("undead"));
        var warband = GameController.ActiveWarband;
        warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter("ghoul", new GameRandom(1)));
        warband.AddItem("human_sword_1");
        world.Show("equip");
        world.Press("t.item.name." + warband.characters[0].items.GetSlotItem(ItemSlot.RightHand));
        world.Press("Town sword");
        world.Press("t.equip.next");
        world.Press("Good claws");
        world.Run(seconds: 1);
        Assert.That(world.Shows(Localisation.GetString("t.item.desc.ghoul.claws")));
        Assert.That((world.Offers("t.equip.putdown"), world.Shows("Town sword")), Is.EqualTo((false, false)));
    }

    /// <summary>Drovers lead a dog from their first day, slingers don't.</summary>
    [TestCase("drover", ExpectedResult = true)]
    [TestCase("slinger", ExpectedResult = false)]
    public bool ASkillSaysWhetherItIsOfNoUse(string kind)
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("carrowfell"));
        var pupil = GameController.ActiveWarband.AddCharacter(GameController.ActiveWarband.GetTemplate()!.GenerateCharacter(kind, new GameRandom(1)));
        MenuSystem.SelectedCharacter = pupil;
        world.Show("equip");
        world.Find<EquipPage>()!.Subject = SkillTreeType.Academic;
        world.Press("skills");
        world.Run(seconds: 1);
        world.Press("t.skills.name.gooddog");
        world.Run(seconds: 1);
        return world.Shows(Localisation.GetString("t.skills.known"));
    }

    /// <summary>Others have come for the fate, and a quick hand presses before they can be seen.</summary>
    [Test]
    public void NobodyIsPaidWhoHasLeft()
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        GameController.ActiveWarband.gold = 900;
        PlayerData.fateToDisplay = 8;
        world.Show("hire");
        Api.Instance.server = request => request.Answer("""{"total_fate_points":7}""");
        world.Press("t.hire.button.refresh");
        world.Run(seconds: 1);
        world.Press("t.button.ok");
        for (int frame = 0; frame < 60 && !world.Shows("t.dialog.title.info"); frame++)
            if (world.Offers("t.hire.label.gold")) world.Press("t.hire.label.gold");
            else world.Run(frames: 1);
        world.Run(seconds: 1);
        world.Press("t.button.ok");
        world.Run(seconds: 1);
        Assert.That((GameController.ActiveWarband.characters.Count, GameController.ActiveWarband.gold < 900), Is.EqualTo((2, true)));
    }

    /// <summary>The newcomer still cheers, and nobody else is on show. Whoever plays by keys or gamepad needs no step to go on.</summary>
    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void NobodyIsHiredBeforeHeIsSeen(string device)
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        GameController.ActiveWarband.gold = 900;
        world.Show("hire");
        var hand = ByHand.With(device, world);
        foreach (string button in new[] { "t.hire.label.gold", "t.button.ok", "t.equip.next" })
        {
            Assert.That(world.Offers("t.hire.label.gold"), Is.EqualTo(button == "t.hire.label.gold"));
            hand.Press(button);
            world.Run(seconds: 1);
        }
        Assert.That(world.Shows(GameController.ActiveWarband.Hires[0].GetName()));
        Assert.That(device == "mouse" || world.WayTo("t.hire.label.gold") == default);
    }

    /// <summary>A book is pressed twice, as by somebody who hasn't read what stands below it.</summary>
    [TestCase(false, ExpectedResult = "one more spell, the book is gone")]
    [TestCase(true, ExpectedResult = "nothing new, the book is in the stash")]
    public string ABookIsRead(bool knowsAll)
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "undead", seed: 1, size: 1);
        var reader = warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter("street_wizard", new GameRandom(1)));
        if (knowsAll) reader.skills.AddRange(Skills.GetSkillTree(SkillTreeType.Magic, reader.TreeTypes)!.skills.Select(skill => skill.id).Except(reader.skills));
        int known = reader.skills.Count;
        warband.AddItem("wizard_notebook");
        MenuSystem.SelectedCharacter = reader;
        world.Show("equip");
        world.Press("t.slots.label.pouch");
        foreach (int _ in new[] { 1, 2 })
        {
            world.Press("Somebody's notebook");
            world.Run(seconds: 1);
        }
        Assert.That(world.Shows("finds nothing new"), Is.EqualTo(knowsAll));
        Assert.That(reader.items.HasItem("wizard_notebook"), Is.False, "nobody carries it into a battle");
        return $"{(reader.skills.Count == known ? "nothing new" : "one more spell")}, the book is {(warband.GetItemCount("wizard_notebook") == 1 ? "in the stash" : "gone")}";
    }

    /// <summary>Nobody carries it along, so nobody equips it.</summary>
    [Test]
    public void AMapIsReadLikeABook()
    {
        using var world = DataWorld.Begin();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1);
        warband.AddItem("map_of_korvessa");
        world.Show("equip");
        world.Press("t.slots.label.pouch");
        world.Press("Map of Korvessa");
        world.Press("t.equip.read");
        Assert.That((warband.canPickMission, warband.GetItemCount("map_of_korvessa")), Is.EqualTo((true, 0)));
    }

    [Test]
    public void OnlyEmblemsThatSomebodyHasDrawnAreOffered([Values] bool isDrawn)
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        if (!isDrawn) world.bundles = new();
        world.Open(new BannerPanel(GameController.ActiveWarband));
        Assert.That(world.Shows("icons/emblems,boot"), Is.EqualTo(isDrawn));
    }

    [Test]
    public void ASignThatNoNameCanHaveIsNotTakenAndNamed()
    {
        using var world = DataWorld.Begin();
        Assert.That(GameController.Instance.CreateNewWarband("witchhunters"));
        world.Open(new BannerPanel(GameController.ActiveWarband));
        world.Press(GameController.ActiveWarband.name);
        world.Write("Who's");
        world.Write(" asking?");
        Assert.That((world.Shows("Who's asking?"), world.Shows(Localisation.GetString("t.name.sign", ("sign", "?")))), Is.EqualTo((false, true)));
        world.Write("!");
        world.Write(" & Sons");
        world.Press("t.button.close");
        Assert.That(GameController.ActiveWarband.name, Is.EqualTo("Who\u02BCs asking Sons"));
    }

    [TestCase(" Grim-Jaw! the 2nd ", ExpectedResult = "GrimJaw the 2nd")]
    [TestCase("'Rose' de l'Étage", ExpectedResult = "Rose de l\u02BCÉtage")] // a letter, which every other computer keeps too
    [TestCase("Bastardo", ExpectedResult = "Bastardo")] // whole words only
    [TestCase("Bas'tard", ExpectedResult = "refused")]
    [TestCase("Old BASTARD", ExpectedResult = "refused")]
    [TestCase("Old\u00A0Bas\u200Btard", ExpectedResult = "refused")] // it looks the same
    [TestCase(" ?! ", ExpectedResult = "")]
    public string ANameIsKeptAsItMayBeCalled(string written)
    {
        using var world = DataWorld.Begin();
        string name = Naming.Clean(written);
        return RefusedNames.Hold(name) ? "refused" : name;
    }
}
