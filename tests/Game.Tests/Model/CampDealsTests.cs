namespace Korvessa.Tests;

/// <summary>What is bought, sold, put on and paid in the camp: after each step gold, stash, shop and gear add up.</summary>
public class CampDealsTests
{
    World world = null!;
    WarbandData warband = null!;

    [SetUp]
    public void Found()
    {
        world = DataWorld.Make();
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1, size: 3);
        warband.ShopContents.Clear();
        (warband.gold, warband.stash, warband.themeStash) = (100, [], []);
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    ItemData Item(string name)
    {
        var request = Equipment.GetItemDataAsync(name)!;
        world.RunUntil(() => request.IsDone, seconds: 5);
        return request.Asset!;
    }

    [Test]
    public void AGildedSwordIsAnotherThingThanAPlainOne()
    {
        warband.AddItem("human_sword_1");
        warband.AddItem("human_sword_1", "gold");
        warband.ShopContents.Add(new ShopItemData { name = "human_sword_1", cost = 40 });
        warband.ShopContents.Add(new ShopItemData { name = "human_sword_1", fateCost = 3, themeName = "gold" });
        var wares = Ware.All(warband, ItemSlot.RightHand);
        Assert.That(wares.Select(ware => (ware.Theme, ware.Owned, ware.Offer?.cost)), Is.EqualTo(new[] { ("gold", 1, (int?)0), ("default", 1, 40) }));
        Assert.That(Ware.All(warband, ItemSlot.Head), Is.Empty);

        var gilded = wares[0];
        Assert.That((gilded.Sell(), gilded.Sell()), Is.EqualTo((true, false)), "it is gone after the first time");
        Assert.That((warband.gold, warband.GetItemCount("human_sword_1")), Is.EqualTo((100 + gilded.SalePrice, 1)));

        wares[1].Deliver();
        Assert.That((warband.GetItemCount("human_sword_1"), warband.ShopContents.Single().themeName), Is.EqualTo((2, "gold")));
        Assert.That(() => wares[1].Deliver(), Throws.InvalidOperationException);
    }

    [Test]
    public void ATwoHanderTakesBothHands()
    {
        var warrior = warband.characters[0];
        var outfit = new Outfit(warband, warrior);
        SlotData Place(ItemSlot slot) => warrior.items.slots.Find(place => place.slotType == slot)!;
        foreach (var place in warrior.items.slots) (place.item, place.themeName) = ("", SlotData.NoTheme);
        string[] things = ["human_shield_1", "human_sword_1", "human_great_axe_1"];
        foreach (string thing in things) warband.AddItem(thing);
        string Tell() => $"{Place(ItemSlot.LeftHand).item}|{Place(ItemSlot.RightHand).item}|{string.Join(',', warband.stash.Select(entry => entry.name))}";
        void Take(ItemSlot slot, string item)
        {
            Assert.That(outfit.TakeFromStash(Place(slot), Item(item), SlotData.NoTheme));
            DataWorld.Finish(world, warrior.RefreshAttributes());
        }

        Take(ItemSlot.LeftHand, "human_shield_1");
        Take(ItemSlot.RightHand, "human_sword_1");
        Assert.That(Tell(), Is.EqualTo("human_shield_1|human_sword_1|human_great_axe_1"));
        Take(ItemSlot.RightHand, "human_great_axe_1");
        Assert.That(Tell(), Is.EqualTo("|human_great_axe_1|human_shield_1,human_sword_1"));
        Take(ItemSlot.LeftHand, "human_shield_1");
        Assert.That(Tell(), Is.EqualTo("human_shield_1||human_sword_1,human_great_axe_1"));
        Assert.That(outfit.TakeFromStash(Place(ItemSlot.RightHand), Item("human_axe_1"), SlotData.NoTheme), Is.False);

        Place(ItemSlot.RightHand).item = "possessed_great_claw"; // it has grown on
        Assert.That((outfit.IsFree(Place(ItemSlot.RightHand)), outfit.Fits(Place(ItemSlot.LeftHand), Item("human_great_axe_1"))), Is.EqualTo((false, false)));
    }

    [Test]
    public void TryingSomethingOnLeavesNoTrace()
    {
        var warrior = warband.characters[0];
        DataWorld.Finish(world, warrior.RefreshAttributes());
        string before = string.Join('\n', DataWorld.Tell(warband));
        var hand = warrior.items.slots.Find(place => place.slotType == ItemSlot.RightHand)!;
        var tried = new Outfit(warband, warrior).With(hand, Item("human_great_axe_1"), SlotData.NoTheme);
        Assert.That((tried.items.GetSlotItem(ItemSlot.RightHand), tried.items.GetSlotItem(ItemSlot.LeftHand)), Is.EqualTo(("human_great_axe_1", "")));
        Assert.That((string.Join('\n', DataWorld.Tell(warband)), warband.stash.Count), Is.EqualTo((before, 0)));
    }

    [Test]
    public void WhatChangesWhileAWarriorLoadsCountsToo()
    {
        var warrior = warband.characters[0];
        world.tasks.Start(warrior.RefreshAttributes());
        warrior.items.SetSlotItem(ItemSlot.RightHand, "human_great_axe_1");
        DataWorld.Finish(world, warrior.RefreshAttributes());
        Assert.That(warrior.FindItemInCache("human_great_axe_1"), Is.Not.Null);
    }

    [Test]
    public void WhoeverLosesItsLeaderFindsAnother()
    {
        var captain = warband.GetLeader()!;
        captain.items.SetSlotItem(ItemSlot.RightHand, "human_sword_1");
        captain.items.SetSlotItemTheme(ItemSlot.RightHand, "gilded");
        var others = warband.characters.Where(warrior => warrior != captain).ToList();
        foreach (var other in others) other.stats.Set(Characteristic.Leadership, 40);

        var heir = Farewell.To(warband, captain);
        Assert.That((heir, warband.GetLeader()), Is.EqualTo((others[0], others[0])), "the first of equals");
        Assert.That(warband.themeStash.Select(entry => (entry.name, entry.themeName)), Is.EqualTo(new[] { ("human_sword_1", "gilded") }));
        Assert.That(Farewell.To(warband, others[1]), Is.Null, "the leader is still there");
        Assert.That(Farewell.IsAllowed(warband, heir!), Is.False, "nobody else lives");
        heir!.dead = true;
        Assert.That(Farewell.IsAllowed(warband, heir));
    }

    [Test]
    public void ALevelOfTrainingBringsAPoint()
    {
        var pupil = warband.characters[0];
        (pupil.xp, pupil.level, pupil.points) = (1, 1, 0);
        pupil.GainExperience(1);
        Assert.That((pupil.level, pupil.points), Is.EqualTo((2, 1)));
        pupil.GainExperience(3);
        Assert.That((pupil.level, pupil.points), Is.EqualTo((2, 1)));
        pupil.GainExperience(6);
        Assert.That((pupil.xp, pupil.level, pupil.points), Is.EqualTo((11, 3, 2)));
    }

    [Test]
    public void NobodyLearnsTheSecondBeforeTheFirst()
    {
        var pupil = warband.characters[0];
        pupil.points = 9;
        var taught = Skills.GetSkillTree(SkillTreeType.Combat, pupil.TreeTypes)!.skills;
        var second = taught.First(skill => skill.dependencies.Count > 0);
        var first = taught.First(skill => skill.id == second.dependencies[0].items[0]);
        bool Learn(SkillData skill) => Skills.Learn(warband, pupil, skill, GameController.GetRNG());
        Assert.That((Learn(second), Learn(first), Learn(second), Learn(second)), Is.EqualTo((false, true, true, false)));
    }

    /// <summary>A habit that helps only now and then counts half for the power, but the sheet says what it does.</summary>
    [Test]
    public void TheSheetKeepsWhatAHabitPromises()
    {
        var warrior = warband.characters[0];
        foreach (var place in warrior.items.slots) place.item = "";
        warrior.items.SetSlotItem(ItemSlot.RightHand, "human_sword_1");
        DataWorld.Finish(world, warrior.RefreshAttributes());
        int before = warrior.GetShownBonus(Characteristic.Parry);
        warrior.skills.Add("lightfeet");
        DataWorld.Finish(world, warrior.RefreshAttributes());
        Assert.That(warrior.GetShownBonus(Characteristic.Parry) - before, Is.EqualTo(25));
        Assert.That(warrior.GetOrigins(Characteristic.Parry).Sum(origin => origin.amount), Is.EqualTo(before + 25), "and tells where it comes from");
    }

    [TestCase(MentalState.FearImmune, ExpectedResult = false)] // a gift
    [TestCase(MentalState.Stupid, ExpectedResult = true)]
    public bool OnlyWhatAilsIsHealed(MentalState state) => new CharacterData { mentalHistory = [state] }.IsAiling;

    /// <summary>Whatever a warband has, it has on the next device too.</summary>
    [Test]
    public void NothingIsLeftBehindOnTheWay()
    {
        warband.AddItem("human_sword_1", "gilded");
        warband.AddItem("human_axe_1");
        (warband.shards, warband.totalShards, warband.canPickMission, warband.canDonate) = (3, 9, true, true);
        (warband.visited, warband.iconStash, warband.customIcon, warband.blessings) = ([3, 4], ["raven"], "raven", ["company"]);
        warband.CreateBattleResult(0).xp = 4;
        var back = new WarbandData();
        back.CopyFromApiData(Json.Read<WarbandApiData>(Json.Write(warband.CopyToApiData())));
        (back.uri, back.code, back.version) = (warband.uri, warband.code, warband.version);
        Assert.That(Json.Write(back), Is.EqualTo(Json.Write(warband)));
    }

    [Test]
    public void AfterABattleWoundsAreOlderAndWaresAreNew()
    {
        warband.characters[0].injury = 3;
        warband.shards = 5;
        int worth = Shards.Worth(warband, 2);
        GameController.Instance.StartedBattle();
        GameController.Instance.RefreshContents();
        Shards.Sell(warband, 2);
        Assert.That((warband.characters[0].injury, warband.ShopContents.Count > 0, warband.shards, warband.gold), Is.EqualTo((2, true, 3, 100 + worth)));
    }

    [Test]
    public void WhatCostsNothingAnyMoreComesBeforeAllOtherSigns()
    {
        (warband.customIcon, warband.iconStash, PlayerData.fateToDisplay) = ("lantern", ["lantern", "raven"], 1);
        Assert.That(new BannerPanel(warband).Offered.Select(icon => icon.AssetName),
            Is.EqualTo(new[] { "open_door", "lantern", "boot", "raven", "soup_bowl", "empty_chest", "cheese", "broken_clock" }), "nor another faction's, nor a reward");
    }

    [TestCase(100, 0L, ExpectedResult = 0)]
    [TestCase(101, 0L, ExpectedResult = 14)] // one point of fate
    [TestCase(115, 0L, ExpectedResult = 0)]
    [TestCase(101, 401L, ExpectedResult = 100)]
    public int WhatGoldLacksFateMakesUp(int price, long refusal)
    {
        Api.Instance.server = request =>
        {
            Assert.That((request.Path, request.Body), Is.EqualTo(("/fate/spend", "{\"amount\":1}")));
            if (refusal == 0) request.Answer("""{"total_fate_points":7}""");
            else request.Refuse(refusal);
        };
        int bought = 0;
        PlayerData.fateToDisplay = 8;
        Payment.Gold(warband, price, "Really?", () => bought++, "human_sword_1");
        world.Run(frames: 2);
        world.Press(price > 100 ? "1" : "t.button.ok");
        world.Run(frames: 5);
        Assert.That(bought, Is.EqualTo(refusal == 0 ? 1 : 0));
        return warband.gold;
    }
}
