using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>The pages of the camp, to be looked at after a change: <c>KORVESSA_SCREEN=1024x576 ./test</c> shows them small.</summary>
[NonParallelizable]
public class CampPictures
{
    [TestCase("en")]
    [TestCase("de")]
    [TestCase("ru")]
    public void EveryPage(string lang)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0));
        var game = GameController.Instance;
        var starting = game.Start(game.Init());
        world.RunUntil(() => starting.IsDone, seconds: 60);
        var founding = new Founding("vandmark", seed: 4) { size = 6 };
        world.RunUntil(() => world.tasks.Start(founding.Run()).IsDone && founding.Warband != null, seconds: 60);
        game.activeWarband = founding.Warband;
        (game.activeWarband!.gold, game.activeWarband.name) = (240, "The Lantern Oath");
        game.activeWarband.characters[1].points = 3;
        game.activeWarband.characters[4].injury = 2;
        game.activeWarband.characters[5].dead = true;
        foreach (string thing in new[] { "human_sword_1", "human_shield_1", "human_healing_herb" }) game.activeWarband.AddItem(thing);
        GameController.RandomiseShopContents(game.activeWarband, false);
        Localisation.SetLanguage(lang);
        (BlessingsApi.GetBlessings()["xpBlessing"], BlessingsApi.GetBlessings()[BlessingsApi.DonationCooldown]) = (90061, 7200);

        void Show(string page)
        {
            MenuSystem.LoadMenuScreen(page, record: true);
            window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
            window.Pass(world, frames: 40);
            Keep(page);
        }
        void Keep(string name)
        {
            window.Keep(world, $"camp {lang} {world.Part<Display>().Size.X} {name}.png");
            Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty, name);
        }

        Show("warband");
        world.Press("The Lantern Oath");
        window.Pass(world, frames: 40);
        Keep("banner");
        world.Press("t.button.close");
        window.Pass(world, frames: 20);
        MenuSystem.SelectedCharacter = game.activeWarband.characters[1];
        Show("equip");
        foreach (string sheet in new[] { "skills", "brush", "injured", "armour" })
        {
            world.Press(sheet);
            window.Pass(world, frames: 20);
            if (sheet != "armour") Keep(sheet);
        }
        world.Press("Town sword");
        window.Pass(world, frames: 30);
        world.Press("Town sword");
        window.Pass(world, frames: 30);
        Keep("gear");
        world.Press("+");
        window.Pass(world, frames: 30);
        Keep("fate for gold");
        world.Press("t.button.cancel");
        window.Pass(world, frames: 20);
        Show("iap_store");
        Show("hire");
        Show("shop");
    }
}
