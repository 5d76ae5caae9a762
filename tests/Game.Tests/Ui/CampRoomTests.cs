using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>On every page and sheet of the camp all words have room, and keys and gamepad come everywhere.</summary>
public class CampRoomTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "fonts", "interface", "glyphs");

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

    /// <summary>What is wrong with what can be seen.</summary>
    IEnumerable<string> Faults(string where)
    {
        world.Run(seconds: 1);
        foreach (string text in world.CutTexts(new(1024, 576)).Concat(world.CutTexts(new(2560, 1080))).Distinct()) yield return $"{where}: no room for \"{text}\"";
        foreach (string text in world.OutOfReach()) yield return $"{where}: keys don't come to \"{text}\"";
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportGamepad(0, PadButton.Down, isDown);
            world.Run(frames: 1);
        }
        if (world.Part<Interface>().Focused == null) yield return $"{where}: nothing has the focus";
        if (world.Shows("MISSING")) yield return $"{where}: a text is missing";
    }

    [Test]
    public void WordsHaveRoomAndButtonsAreInReach([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Localisation.SetLanguage(lang);
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 1));
        var faults = new List<string>();
        foreach (string page in new[] { "warband", "hire", "shop", "iap_store", "equip" })
        {
            Show(page);
            faults.AddRange(Faults(page));
        }
        foreach (string sheet in new[] { "skills", "brush", "injured", "armour", "Town sword" })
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
}
