using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves every built place behind the menus as its camera shows it, to be looked at after a change of what stands there.</summary>
[NonParallelizable]
public class DioramaPictures
{
    [TestCase("tovrin_haven_diorama", "camp")]
    [TestCase("burrow_main", "camp")]
    [TestCase("store", "market")]
    [TestCase("homecoming", "home", "fallen")]
    [TestCase("fate_temple", "temple", "deathBlessing", "xpBlessing", "donate")]
    [TestCase("inn", "place 1", "place 3")]
    [TestCase("burrow", "place 1", "place 3")]
    [TestCase("crypt", "place 1", "place 3")]
    [TestCase("shrine", "place 1", "place 3")]
    [TestCase("sisters_shrine", "place 1", "place 3")]
    public void HasItsOwnLight(string diorama, params string[] views)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        using var window = Window.Open("Korvessa");
        var opened = world.LoadScene(diorama)!;
        window.Until(world, () => opened.IsDone);
        foreach (string view in views)
        {
            world.Find<DriftingEye>()!.GoTo(view);
            window.Pass(world, frames: 40);
            using var picture = new KeptPicture(window.Keep(world, $"dioramas/{diorama} {view}.png"));
            Assert.That(picture.Brightness(), Is.InRange(25, 140), "nobody could be made out there");
        }
        if (world.Find<TakingHand>() is not { } hand) return;
        hand.Take();
        window.Pass(world, frames: 24);
        window.Keep(world, $"dioramas/{diorama} takes.png");
    }

    /// <summary>Each faction hires in a tavern of its own, where one sees who waits.</summary>
    [TestCase("grivnak")]
    [TestCase("undead")]
    [TestCase("witchhunters")]
    public void HiringInItsOwnTavern(string faction)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        var game = GameController.Instance;
        var starting = game.Start(game.Init());
        world.RunUntil(() => starting.IsDone, seconds: 60);
        var founding = new Founding(faction, seed: 4) { size = 3 };
        world.RunUntil(() => world.tasks.Start(founding.Run()).IsDone && founding.Warband != null, seconds: 60);
        (game.activeWarband = founding.Warband)!.gold = 240;
        MenuSystem.LoadMenuScreen("hire", record: true);
        window.Until(world, () => !LevelManager.loading && world.Find<Page>() is { IsReady: true });
        window.Pass(world, frames: 40);
        window.Keep(world, $"dioramas/hire {faction}.png");
        Assert.That(world.FindAll<Avatar>().Count(avatar => avatar.loaded), Is.EqualTo(4));
    }
}
