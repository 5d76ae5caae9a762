using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>What a battle has brought, to be looked at after a change: a death, a new level, a wound.</summary>
[NonParallelizable]
public class ResultPictures
{
    [TestCase("en")]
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
        var warband = game.activeWarband = founding.Warband!;
        Localisation.SetLanguage(lang = Languages.Or(lang));
        world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 5); // what is told of a battle is written at its end
        warband.battleResults =
        [
            new() { character = warband.characters[0].id, startingXP = 4, xp = 9, gold = 35, items = ["human_sword_1", "human_healing_herb"], xpAwards = [Award("kills", 5), Award("underdog", 4)] },
            new() { character = warband.characters[1].id, startingXP = 3, xp = 1, missBattles = 2, injuries = [Localisation.GetString("t.injury.name.1")] },
            new() { character = warband.characters[2].id, dead = true },
            new() { character = warband.characters[3].id, xp = 1 },
        ];
        MenuSystem.LoadMenuScreen("results", record: true);
        window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == "results" && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
        Keep("a death");
        world.Press("t.results.next");
        window.Pass(world, frames: 20);
        world.Press(Localisation.GetString("t.results.dialog.leave"));
        Keep("a level");
        world.Press("t.results.next");
        Keep("a wound");

        static string Award(string why, int xp) => Localisation.GetString("t.results.xp." + why, ("xp", xp), ("kills", 3));

        void Keep(string name)
        {
            world.Run(seconds: 6);
            window.Pass(world, frames: 6);
            window.Keep(world, $"results {lang} {world.Part<Display>().Size.X} {name}.png");
            Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty, name);
        }
    }
}
