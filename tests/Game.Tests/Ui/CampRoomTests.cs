using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>On every page and sheet of the camp, and on the way into the city and home, all words have room, and keys and gamepad come everywhere.</summary>
public class CampRoomTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "icons/emblems", "fonts", "interface", "glyphs", "city", "maps", "dialogue", "effects");

    [Kind("test_yard")]
    public class Yard : Scene { }

    World world = null!;
    WarbandData warband = null!;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = content };
        FileSystem.Initialise(new GenericFS());
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 4, size: 6);
        (warband.gold, warband.shards) = (240, 3);
        warband.characters[1].points = 3;
        warband.characters[1].items.SetSlotItem(ItemSlot.RightHand, "human_sword_1");
        warband.characters[4].injury = 2;
        warband.characters[5].dead = true;
        warband.ShopContents.Clear();
        ShopRoll.Fill(warband, warband.GetTemplate()!, Equipment.GetItemManifest()!, includeAll: false, new GameRandom(4));
        HirePool.GenerateCharacters(warband, new GameRandom(4));
        MenuSystem.SelectedCharacter = warband.characters[1];
        world.Part<Input>().ReportGamepad(0, "a gamepad");
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Show(string page)
    {
        MenuSystem.LoadMenuScreen(new MenuScreenSettings(page, "test_yard"), record: true);
        Assert.That(world.RunUntil(() => !LevelManager.loading && MenuSystem.GetActiveMenuScreenName() == page && world.Find<Page>() is { IsReady: true }, seconds: 20), page);
    }

    void Strike(PadButton button)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportGamepad(0, button, isDown);
            world.Run(frames: 1);
        }
    }

    /// <summary>What is wrong with what can be seen.</summary>
    IEnumerable<string> Faults(string where)
    {
        world.Run(seconds: 1);
        foreach (string text in world.UnreadableTexts(Display.Smallest).Concat(world.UnreadableTexts(new(2560, 1080))).Distinct()) yield return $"{where}: no room for \"{text}\"";
        foreach (string text in world.OutOfReach()) yield return $"{where}: keys don't come to \"{text}\"";
        Strike(PadButton.Down);
        if (world.Part<Interface>().Focused == null) yield return $"{where}: nothing has the focus";
        if (world.Shows("MISSING")) yield return $"{where}: a text is missing";
    }

    void Speak(string lang)
    {
        Localisation.SetLanguage(lang);
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 1));
    }

    [Test]
    public void WordsHaveRoomAndButtonsAreInReach([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Speak(lang);
        var faults = new List<string>();
        foreach (string page in new[] { "warband", "hire", "shop", "iap_store", "equip" })
        {
            Show(page);
            faults.AddRange(Faults(page));
        }
        foreach (string sheet in new[] { "skills", "brush", "injured", "armour", Localisation.GetString("t.item.name.human.sword.1") })
        {
            world.Press(sheet);
            faults.AddRange(Faults(sheet));
        }
        foreach (var sheet in new Screen[] { new BannerPanel(warband), new ShardPanel(warband), new TrainingPanel(warband, warband.characters[1]), new FateGoldPanel(warband), new ValueSheet(warband.characters[1], Characteristic.Strength) })
        {
            world.Open(sheet);
            faults.AddRange(Faults(sheet.GetType().Name));
            sheet.Close();
            world.Run(seconds: 1);
        }
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    /// <summary>The command stands as low as a full list would reach, and far from a short one.</summary>
    [Test]
    public void KeysComeToTheCommandBesideAFewGoods([Values(1, 4, 7)] int goods)
    {
        warband.ShopContents.Clear();
        foreach (var entry in Equipment.GetItemManifest()!.entries.Take(goods)) warband.ShopContents.Add(new() { name = entry.name, cost = 10 });
        Show("shop");
        Strike(PadButton.Down);
        Assert.That(world.OutOfReach(), Is.Empty);
    }

    [Test]
    public void EveryThingCanBeRead([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Speak(lang);
        warband.ShopContents.Clear();
        warband.ShopContents.AddRange(Equipment.GetItemManifest()!.entries.Select(entry => new ShopItemData { name = entry.name, cost = 999 }));
        Show("shop");
        var faults = new HashSet<string>();
        foreach (var ware in warband.ShopContents.ToArray())
        {
            world.Press(Localisation.GetString("t.item.name." + ware.name));
            foreach (string text in world.UnreadableTexts(Display.Smallest)) faults.Add($"{ware.name}: no room for \"{text}\"");
        }
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    [Test]
    public void EveryFactionAndItsPeopleCanBeRead([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Speak(lang);
        var faults = new HashSet<string>();
        foreach (var type in WarbandTemplate.GetWarbands())
        {
            string name = WarbandTemplate.GetWarbandStringFromType(type);
            var faction = WarbandTemplate.Instance.GetWarbandTemplate(type)!;
            Show("faction");
            world.Press("t.warband.label." + name);
            foreach (string text in world.UnreadableTexts(Display.Smallest)) faults.Add($"{name}: no room for \"{text}\"");
            warband = GameController.Instance.activeWarband = DataWorld.Found(world, name, seed: 4, size: 1);
            (warband.gold, PlayerData.fateToDisplay) = (20, 5); // most is said to whoever has little
            warband.Hires.Clear();
            foreach (var kind in faction.templates.Concat(faction.hiredTemplates)) warband.Hires.Add(faction.GenerateCharacter(kind, new GameRandom(4)));
            Show("hire");
            foreach (var person in warband.Hires)
            {
                Strike(PadButton.Right);
                Assert.That(world.Shows(person.GetName()));
                foreach (string text in world.UnreadableTexts(Display.Smallest).Except([person.GetName()])) faults.Add($"{name}: no room for \"{text}\"");
            }
        }
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    /// <summary>What can be read in lists once they have come to rest, and isn't cut by their edge.</summary>
    List<string> WholeInLists()
    {
        Draw();
        world.Run(seconds: 1);
        return [.. from item in Draw()
                   where item.text != null && item.clip.Height > 0 && item.place.Y >= item.clip.Y && item.place.Bottom <= item.clip.Bottom
                   select item.text];

        List<InterfaceItem> Draw() => world.Part<Interface>().Draw(new(1280, 720)).items;
    }

    /// <summary>Below a thing that can be had for gold or for fate most is said.</summary>
    [TestCase("human_sword_1", "human_dagger_1")]
    [TestCase("human_sword_1", "human_dagger_1", "human_mace_1")]
    public void AFewThingsAreSeenAllAtOnce(params string[] things)
    {
        string[] names = [.. things.Select(thing => Localisation.GetString("t.item.name." + thing))];
        PlayerData.fateToDisplay = 5;
        warband.ShopContents.Clear();
        warband.ShopContents.Add(new() { name = things[1], cost = 10, fateCost = 1 });
        foreach (string owned in things[2..]) warband.AddItem(owned);
        Show("equip");
        world.Press(names[0]);
        foreach (string name in names)
        {
            world.Press(name);
            Assert.That(names.Except(WholeInLists()), Is.Empty, $"beside {name}");
        }
    }

    /// <summary>More can be done with what is worn, and that takes room from the list above.</summary>
    [Test]
    public void TheLastThingInSightStaysWholeWhenItIsBought()
    {
        warband.ShopContents.Clear();
        foreach (string thing in new[] { "dagger", "mace", "axe", "spear", "flail", "halberd" }) warband.ShopContents.Add(new() { name = $"human_{thing}_1", cost = 10 });
        Show("equip");
        foreach (string thing in new[] { "human_sword_1", "human_dagger_1" }) world.Press(Localisation.GetString("t.item.name." + thing));
        string last = WholeInLists().FindLast(text => warband.ShopContents.Exists(offer => text == Localisation.GetString("t.item.name." + offer.name)))!;
        world.Press(last);
        world.Press("t.shop.label.buy");
        world.Press("t.button.ok");
        Assert.That(WholeInLists(), Has.Member(last));
    }

    [Test]
    public void EverySkillCanBeRead([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Speak(lang);
        Show("equip");
        var faults = new HashSet<string>();
        var trees = MenuSystem.SelectedCharacter!.TreeTypes;
        foreach (var tree in ((SkillTreeManifest)content.Read("skills", "skilltree_manifest")!).entries)
        {
            trees.Clear();
            trees.Add(new() { type = tree.type, prefix = tree.AssetName[..tree.AssetName.LastIndexOf('_')] });
            world.Press("skills");
            foreach (var skill in tree.skills)
            {
                if (!world.Shows("t.skills.name." + skill.id)) continue; // a later rank of another
                world.Press("t.skills.name." + skill.id);
                foreach (string text in world.UnreadableTexts(Display.Smallest)) faults.Add($"{skill.id}: no room for \"{text}\"");
            }
        }
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    [Test]
    public void TheWayIntoTheCityAndHomeCanBeRead([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Speak(lang);
        warband.currentMission = 12;
        warband.characters[5].dead = false;
        var faults = new List<string>();
        Show("campaign");
        faults.AddRange(Faults("missions"));
        foreach (var mission in warband.Missions.ToArray())
        {
            world.Press(mission.campaign ? "t.campaign.mission.text" : $"t.location.name.{mission.locationId}");
            faults.AddRange(Faults($"mission at {mission.locationId}"));
        }
        foreach (string tab in new[] { "map", "boards" })
        {
            world.Press("t.campaign." + tab);
            faults.AddRange(Faults(tab));
        }
        string[] awards = ["survived", "underdog", "small", "victory", "kills", "blessing", "breakthrough", "quellite", "treasure"];
        warband.battleResults =
        [
            new()
            {
                character = warband.characters[0].id, xp = 9, gold = 35, items = ["human_sword_1", "human_healing_herb"],
                xpAwards = [.. awards.Select(why => Localisation.GetString("t.results.xp." + why, ("xp", 5), ("kills", 3)))],
            },
            new() { character = warband.characters[1].id, missBattles = 2, injuries = [Localisation.GetString("t.injury.name.1")] },
            new() { character = warband.characters[2].id, dead = true },
        ];
        Show("results");
        for (int page = 0; page < 3; page++)
        {
            world.Run(seconds: 9);
            faults.AddRange(Faults($"result {page + 1}"));
            world.Press("t.results.next");
            if (page == 0) world.Press(Localisation.GetString("t.results.dialog.leave"));
        }
        Assert.That(string.Join('\n', faults), Is.Empty);
    }
}
