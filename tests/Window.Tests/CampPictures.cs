using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>The pages of the camp and all that opens on them, to be looked at after a change, in windows of several shapes.</summary>
[NonParallelizable]
public class CampPictures
{
    World world = null!;
    Window window = null!;
    string shape = "";

    static WarbandData Warband => GameController.ActiveWarband;

    [TestCase(1280, 720, "en")]
    [TestCase(1024, 576, "de")]
    [TestCase(1024, 576, "ru")]
    [TestCase(2560, 1080, "en")]
    public void EveryPage(int width, int height, string lang)
    {
        lang = Languages.Or(lang);
        shape = $"{width} {lang}";
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            using (window = Window.Open("Korvessa"))
            {
                Raylib.SetWindowSize(width, height);
                window.Pass(world, frames: 2);
                Found();
                Localisation.SetLanguage(lang);
                Hub();
                OneWarrior();
                Temple();
                Show("hire");
                Show("shop");
            }
        }
    }

    void Found()
    {
        var game = GameController.Instance;
        var starting = game.Start(game.Init());
        world.RunUntil(() => starting.IsDone, seconds: 60);
        var founding = new Founding("vandmark", seed: 4) { size = 8, power = 900 };
        starting = world.tasks.Start(founding.Run());
        world.RunUntil(() => starting.IsDone, seconds: 60);
        game.LoadPlayerData();
        GameController.GetPlayerData()!.activeSlot = 0;
        game.activeWarband = founding.Warband;
        (Warband.gold, Warband.shards, Warband.canSellShards, Warband.name) = (240, 5, true, "The Lantern Oath");
        foreach (var warrior in Warband.characters) warrior.xp += 7 * warrior.level / 5;
        Warband.characters[1].points = 3;
        Warband.characters[4].injury = 2;
        Warband.characters[5].dead = true;
        foreach (string thing in new[] { "human_sword_1", "human_shield_1", "human_healing_herb" }) Warband.AddItem(thing);
        GameController.RandomiseShopContents(Warband, false);
        (BlessingsApi.GetBlessings()["xpBlessing"], BlessingsApi.GetBlessings()[BlessingsApi.DonationCooldown]) = (90061, 7200);
    }

    void Hub()
    {
        Open("warband");
        Keep("guide");
        window.Until(world, () => world.Find<TutorialText>() is { CanContinue: true });
        Press("t.button.continue");
        Keep("quellite");
        Press("t.button.cancel");
        Keep("warband");
        Press("The Lantern Oath");
        Keep("banner");
        world.Part<Input>().ReportGamepad(0, "a gamepad");
        Strike(PadButton.Up, PadButton.Up, PadButton.Up, PadButton.Up, PadButton.South);
        Keep("letters");
        Strike(PadButton.East, PadButton.East);
        world.Part<Input>().ReportGamepadGone(0);
    }

    void OneWarrior()
    {
        MenuSystem.SelectedCharacter = Warband.characters[1];
        Show("equip");
        foreach (string sheet in new[] { "skills", "brush", "injured" })
        {
            Press(sheet);
            Keep(sheet);
        }
        Press("armour");
        Press("t.item.name." + Warband.characters[1].items.GetSlotItem(ItemSlot.RightHand));
        Keep("gear");
        foreach (var (name, opens, closes) in new[]
        {
            ("fate for gold", "+", "t.button.cancel"), ("training", "t.equip.train", "t.button.cancel"), ("value", "t.stat.label.strength", "t.button.close"),
        })
        {
            Press(opens);
            Keep(name);
            Press(closes);
        }
    }

    /// <summary>Each thing in its own view, and then what the hand gives back.</summary>
    void Temple()
    {
        Open("iap_store");
        BlessingsApi.GetBlessings().Clear();
        foreach (string thing in new[] { "experience", "healed", "gold" })
        {
            Press(thing);
            Keep($"temple {thing}");
        }
        Api.Instance.server = request => request.Answer("""{"result":"gold","value":"40"}""");
        Press("t.temple.donate");
        window.Pass(world, frames: 24);
        Keep("offering");
    }

    void Strike(params PadButton[] buttons)
    {
        foreach (var button in buttons)
        {
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportGamepad(0, button, isDown);
                window.Pass(world, frames: 1);
            }
            window.Pass(world, frames: 8);
        }
    }

    void Show(string page)
    {
        Open(page);
        Keep(page);
    }

    void Open(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
        window.Pass(world, frames: 30);
    }

    void Press(string text)
    {
        world.Press(text);
        window.Pass(world, frames: 20);
    }

    void Keep(string name)
    {
        window.Keep(world, $"camp/{name} {shape}.png");
        Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty, name);
    }
}
