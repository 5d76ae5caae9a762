namespace Korvessa.Tests;

/// <summary>One evening in the camp, with one device alone: whatever the player has paid, changed and learnt is there the next day.</summary>
public class CampWalkTests
{
    World world = null!;
    ByHand hand = null!;

    static WarbandData Warband => GameController.ActiveWarband;

    static CharacterData Recruit => Warband.characters[^1];

    [TestCase("mouse")]
    [TestCase("keys")]
    [TestCase("gamepad")]
    public void AnEveningInTheCamp(string device)
    {
        var files = new MemoryStorage();
        string left;
        using (world = NewPlayerTests.StartGame(files))
        {
            hand = ByHand.With(device, world);
            Found();
            Hire();
            SellQuellite();
            Trade();
            hand.Press(Recruit.GetName());
            Arrive("equip");
            Arm();
            NameAndPaint();
            Train();
            Teach();
            LeaveLeader();
            Rename();
            left = Tell();
            hand.Press("t.camp.menu");
            Arrive("menu");
            hand.Press("t.menu.quit");
            Settle();
            hand.Press(Localisation.GetString("t.dialog.button.quit"));
            Assert.That(world.Part<Application>().wantsToQuit);
        }
        using (world = NewPlayerTests.StartGame(files))
        {
            hand = ByHand.With(device, world);
            Arrive("start");
            hand.Begin();
            Arrive("menu");
            hand.Press("t.menu.continue");
            Arrive("warband");
            Assert.That(Tell(), Is.EqualTo(left));
        }
    }

    void Found()
    {
        Arrive("start");
        hand.Begin();
        Arrive("intro");
        hand.Press("English");
        Assert.That(world.RunUntil(() => world.Shows("t.intro.skip"), seconds: 5));
        hand.Press("t.intro.skip");
        Arrive("faction");
        (GameController.GetPlayerData()!.showTutorial, GameController.GetPlayerData()!.showHints) = (false, false);
        hand.Press("t.warband.label.vandmark");
        hand.Press("t.faction.button.found");
        Arrive("warband");
        (Warband.gold, Warband.shards, Warband.canSellShards) = (900, 3, true); // as if they had come from a battle
        HirePool.GenerateCharacters(Warband, new GameRandom(1));
    }

    /// <summary>Does something, and looks whether it has cost as much as it should.</summary>
    void Pay(int price, Action act)
    {
        int gold = Warband.gold;
        act();
        Settle();
        Assert.That(gold - Warband.gold, Is.EqualTo(price));
    }

    void Hire()
    {
        hand.Press("t.tavern.name.vandmark");
        Arrive("hire");
        var kind = Warband.GetTemplate()!.GetWarriorTemplate(Warband.Hires[0].ActiveTemplate)!;
        Pay(HirePool.WithSurcharge(Warband, kind, HirePool.CalculateGoldCost(Warband, kind)), () =>
        {
            hand.Press("t.hire.label.gold");
            Settle();
            hand.Press("t.button.ok");
        });
        Assert.That(Warband.characters, Has.Count.EqualTo(2));
        hand.Press("t.button.back");
        Arrive("warband");
    }

    void SellQuellite()
    {
        hand.Press("t.button.continue");
        Settle();
        Pay(-Shards.Worth(Warband, 3), () => hand.Press("t.camp.shards.sell"));
        Assert.That((Warband.shards, Warband.canSellShards), Is.EqualTo((0, false)));
    }

    /// <summary>Buys a shield, and sells the herb that was found.</summary>
    void Trade()
    {
        Warband.AddItem("human_healing_herb");
        Warband.ShopContents.Clear();
        Warband.ShopContents.AddRange([new() { name = "human_sword_1", cost = 11 }, new() { name = "human_shield_1", cost = 12 }]);
        hand.Press("t.camp.shop");
        Arrive("shop");
        hand.Press("buckler");
        Settle();
        hand.Press(Localisation.GetString("t.item.name.human.shield.1"));
        Pay(12, () => hand.Press("t.shop.label.buy"));
        hand.Press("pouch");
        Settle();
        hand.Press("×1");
        Pay(-Ware.All(Warband, ItemSlot.Pouch).First(ware => ware.Name == "human_healing_herb").SalePrice, () => hand.Press("t.shop.label.sell"));
        Assert.That((Warband.GetItemCount("human_shield_1"), Warband.GetItemCount("human_healing_herb")), Is.EqualTo((1, 0)));
        hand.Press("t.button.back");
        Arrive("warband");
    }

    void Arm()
    {
        Recruit.items.SetSlotItem(ItemSlot.LeftHand, "");
        hand.Press("skills");
        hand.Press("armour");
        Settle();
        hand.Press("t.slots.label.left");
        Settle();
        hand.Press("×1");
        if (Recruit.items.GetSlotItem(ItemSlot.LeftHand) == "") hand.Press("t.equip.puton");
        Settle();
        Assert.That((Recruit.items.GetSlotItem(ItemSlot.LeftHand), Warband.GetItemCount("human_shield_1")), Is.EqualTo(("human_shield_1", 0)));
    }

    void NameAndPaint()
    {
        hand.Press("brush");
        Settle();
        hand.Write(Recruit.name, "Grim");
        Settle();
        var before = Recruit.customColors[0].ToColor();
        hand.PressBeside("done");
        Assert.That((Recruit.nick, Recruit.customColors[0].ToColor() != before), Is.EqualTo(("Grim", true)));
    }

    void Train()
    {
        int missing = Skills.GetXpForLevel(Recruit.level + 1) - Recruit.xp, points = Recruit.points;
        Pay(15 * missing, () =>
        {
            hand.Press("t.equip.train");
            Settle();
            hand.Press("t.equip.train");
            Settle();
            hand.Press("t.button.ok");
        });
        Assert.That(Recruit.points, Is.EqualTo(points + 1));
    }

    void Teach()
    {
        int points = Recruit.points;
        hand.Press("skills");
        Settle();
        hand.Press("t.skills.name.elbowroom");
        hand.Press("t.equip.learn");
        Settle();
        Assert.That((Recruit.skills.Contains("elbowroom"), Recruit.points), Is.EqualTo((true, points - 1)));
    }

    void LeaveLeader()
    {
        var heir = Recruit;
        hand.Press("t.equip.previous");
        Settle();
        hand.Press("t.equip.dismiss");
        Settle();
        hand.Press(Localisation.GetString("t.equip.dismiss"));
        Settle();
        hand.Press("t.button.close"); // who has heard who leads from now on
        Arrive("warband");
        Assert.That((Warband.characters.Single(), heir.leader), Is.EqualTo((heir, true)));
    }

    void Rename()
    {
        hand.Press(Warband.name);
        Settle();
        hand.Write(Warband.name, "Night Shift");
        Settle();
        hand.Press(new BannerPanel(Warband).Offered.First(icon => icon.price == 0).location);
        Settle();
        hand.Press("t.button.close");
        Settle();
        Assert.That((Warband.name, Warband.customIcon), Is.Not.EqualTo(("Night Shift", "")));
        Assert.That(Warband.name, Is.EqualTo("Night Shift"));
    }

    static string Tell() => string.Join('\n', DataWorld.Tell(Warband)
        .Append($"{Warband.name} under {Warband.customIcon}, {Warband.gold} gold, {Warband.shards} quellite, {string.Join(' ', Warband.stash.Select(entry => $"{entry.count} {entry.name}"))}")
        .Append(string.Join(' ', Recruit.customColors.Select(colour => $"{colour.r} {colour.g} {colour.b}"))));

    void Settle() => world.Run(seconds: 1);

    void Arrive(string page)
    {
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true }
            && !world.Find<FadeCover>().Exists(), seconds: 20), $"{page} never came, but {MenuSystem.GetActiveMenuScreenName()}");
        Settle();
        Settle();
    }
}
