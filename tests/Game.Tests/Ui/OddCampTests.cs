namespace Korvessa.Tests;

/// <summary>Warbands that have nothing, or too much, or something that nobody knows.</summary>
public class OddCampTests
{
    World world = null!;
    WarbandData warband = null!;

    [SetUp]
    public void Open()
    {
        world = DataWorld.Begin();
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 2, size: 3);
        ShopRoll.Restock(warband, GameController.GetRNG());
    }

    [TearDown]
    public void NothingWasWrong()
    {
        string faults = string.Join('\n', world.log.Errors.Where(error => !error.Contains("there is no bundle"))); // nothing is shown behind the pages
        world.Dispose();
        Assert.That(faults, Is.Empty);
    }

    void Show(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        Arrive(page);
    }

    void Arrive(string page)
    {
        world.Arrive(page);
        world.UnreadableTexts(new(1280, 720)); // lays out all there is
    }

    void Press(string text)
    {
        world.Press(text);
        world.Run(seconds: 1);
    }

    /// <summary>All are buried one after the other, and then the first to come costs nothing.</summary>
    [Test]
    public void EverybodyIsDead()
    {
        foreach (var warrior in warband.characters) warrior.dead = true;
        warband.gold = 0;
        Show("warband");
        Press("t.camp.fight");
        Assert.That(world.Shows("fit to fight"));
        Press("t.button.cancel");
        while (warband.characters.Count > 0)
        {
            Press(warband.characters[0].GetName());
            Arrive("equip");
            Press("t.equip.dismiss");
            world.Press(Localisation.GetString("t.equip.dismiss"));
            Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "warband" && !LevelManager.loading, seconds: 30));
            Arrive("warband");
        }
        Press("t.tavern.name.vandmark");
        Arrive("hire");
        Press("t.hire.label.gold");
        Press("t.button.ok");
        Assert.That((warband.characters.Count, warband.gold), Is.EqualTo((1, 0)));
    }

    /// <summary>Advice below a dialog would count as read when that is closed.</summary>
    [Test]
    public void WhoeverSendsTheLeaderAwayCanReadWhatFollows()
    {
        GameController.Instance.playerData = PlayerData.Create();
        Show("warband");
        Press(warband.GetLeader()!.GetName());
        Arrive("equip");
        Press("t.equip.dismiss");
        Press(Localisation.GetString("t.equip.dismiss"));
        world.Run(seconds: 10); // he reads who leads now
        Assert.That(IsAdvised, Is.False);
        Press("t.button.close");
        Arrive("warband");
        Assert.That(IsAdvised);

        bool IsAdvised() => world.Shows(Localisation.GetString("t.hint.promotion"));
    }

    /// <summary>Wounds heal while others fight, so somebody has to come who does, whatever there is to pay him.</summary>
    [Test]
    public void EverybodyIsHurt()
    {
        while (warband.characters.Count < 6) warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter(warband.GetTemplate()!.GetWarriorTemplate("recruit")!, new GameRandom(5)));
        foreach (var warrior in warband.characters) warrior.injury = 3;
        warband.gold = 0;
        HirePool.GenerateCharacters(warband, new GameRandom(2));
        warband.Hires.RemoveAll(candidate => candidate.type != WarriorType.HiredSword);
        Show("warband");
        Press("t.camp.fight");
        Press(Localisation.GetString("t.tavern.name.vandmark"));
        Arrive("hire");
        Press("t.hire.label.gold");
        Press("t.button.ok");
        Assert.That((warband.IsValid(), warband.gold), Is.EqualTo((true, 0)));
        Press("t.equip.next");
        Press("t.hire.label.gold");
        Assert.That(warband.characters, Has.Count.EqualTo(7), "the next one wants his share again");
    }

    [Test]
    public void EightAreEnough()
    {
        while (warband.characters.Count < WarbandData.MaxWarriors) warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter(warband.GetTemplate()!.GetWarriorTemplate("recruit")!, new GameRandom(5)));
        warband.gold = 5000;
        Show("hire");
        Press("t.hire.label.gold");
        Assert.That(world.Shows("has to leave first"));
        Assert.That((warband.characters.Count, warband.gold), Is.EqualTo((WarbandData.MaxWarriors, 5000)));
    }

    /// <summary>An old save may have more than there are places: each has a card.</summary>
    [Test]
    public void TwelveHaveCards()
    {
        for (int i = 0; i < 9; i++)
        {
            var fallen = warband.characters[i % 3].Copy();
            (fallen.id, fallen.name, fallen.dead) = (100 + i, $"Fallen {i}", true);
            warband.characters.Add(fallen);
        }
        Show("warband");
        Press("Fallen 8");
        Arrive("equip");
        Assert.That(world.Shows("Fallen 8"));
    }

    [Test]
    public void NobodyKnowsTheseThings()
    {
        warband.customIcon = "a sign of the future";
        warband.characters[0].items.SetSlotItem(ItemSlot.RightHand, "human_sword_1");
        warband.characters[0].items.SetSlotItemTheme(ItemSlot.RightHand, "a look of the future");
        BlessingsApi.GetBlessings()["a blessing of the future"] = 90;
        Show("warband");
        Assert.That(world.Shows("candle"));
        Show("equip");
        Press("Town sword");
        Assert.That(world.Shows("Town sword (Plain)"));
        foreach (string what in new[] { "a blessing", "a sign", "a look" })
            Assert.That(world.log.Lines.Count(line => line.Text.Contains($"{what} of the future")), Is.EqualTo(1), what);
    }

    /// <summary>In a long list keys stop once at each thing.</summary>
    [Test]
    public void KeysSkipNothing()
    {
        foreach (var entry in Equipment.GetItemManifest()!.entries) warband.AddItem(entry.name);
        Show("equip");
        Press("t.slots.label.pouch");
        var seen = new List<string>();
        var wares = Ware.All(warband, ItemSlot.Pouch).Where(ware => ware.Owned > 0).ToList();
        for (int i = 0; i <= wares.Count + 1; i++)
        {
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportKey(Key.Down, isDown);
                world.Run(frames: 1);
            }
            seen.Add($"{world.Part<Interface>().Focused?.GetHashCode()}");
        }
        Assert.That(seen.Distinct().Count(), Is.GreaterThan(wares.Count));
    }
}
