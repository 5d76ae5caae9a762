using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Plays through a battle as a player sees it, and leaves a picture of each stage.</summary>
[NonParallelizable]
public class PlayedBattlePictures
{
    [Test]
    public void ABattleFromItsOpening()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        window.Frame(world, 0.05); // from now on there is something to see
        world.tasks.Start(Begin(world));
        window.Until(world, () => BattleController.CurrentOrNull?.GetState() == GameState.Intro);
        window.Pass(world, frames: 20);
        window.Keep(world, "played/opening.png");
        window.Until(world, () => GameUI.Current!.CanContinue);
        GameUI.Current!.ActionContinue();
        window.Until(world, () => BattleController.Current.GetLocalPlayer() is LocalPlayer { Buttons.Count: > 0 });
        window.Pass(world, frames: 40);
        window.Keep(world, "played/turn.png");
        Assert.That(world.log.Errors, Is.Empty);
    }

    static IEnumerator<Wait> Begin(World world)
    {
        FileSystem.Initialise(new GenericFS());
        yield return Wait.For(Localisation.Load());
        yield return Wait.For(GameData.Load());
        yield return Wait.For(Ruleset.LoadData());
        yield return Wait.For(Scenario.Init());
        yield return Wait.For(new BattleSeries { maps = ["map1"], scenarios = [ScenarioType.Skirmish], size = 4 }
            .Prepare(7, battle => battle.Begin(world, isPlayed: true)));
    }
}
