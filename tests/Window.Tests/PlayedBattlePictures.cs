using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Plays through a battle as a player sees it, and leaves a picture of each stage.</summary>
[NonParallelizable]
public class PlayedBattlePictures
{
    [Test]
    public void ABattleByTaps()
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
        int seen = 0;
        var eye = CameraScript.Current!.Get<Camera>()!;
        for (int turn = 0; turn < 3 && BattleController.Current.GetState() == GameState.Playing; turn++)
        {
            var side = (LocalPlayer)BattleController.Current.GetLocalPlayer()!;
            window.Until(world, () => side.Buttons.Count > 0 || BattleController.Current.GetState() == GameState.GameOver, () => Keep($"foe {BattleController.Current.Get<BattleView>()!.currentAction.type}"));
            if (side.Buttons.Count == 0) break;
            window.Pass(world, frames: 25);
            Keep("turn");
            var warrior = side.ActiveCharacter;
            var foe = BattleController.Current.GetPlayers()[1].GetCharacters().Where(foe => !foe.isOutOfAction()).MinBy(foe => Vector3.Distance(foe.Position, warrior.Position))!;
            if (foe.hiddenState == HiddenState.Visible) Tap(foe.Position + new Vector3(0, 2, 0));
            else Tap(BattleGrid.GridPosition(warrior.Position + 8 * Vector3.Normalize((foe.Position - warrior.Position) with { Y = 0 })));
            window.Pass(world, frames: 5);
            Keep("tap");
            if (!Press(RadialActions.Target)) { if (!Press(RadialActions.Attack) && !Press(RadialActions.Move) && !Press(RadialActions.Reload)) Press(RadialActions.Skip); }
            else { window.Pass(world, frames: 25); Keep("aim"); Press(RadialActions.Shoot); }
            for (int i = 0; i < 3; i++) { window.Pass(world, frames: 12); Keep("act"); }

            bool Press(RadialActions action)
            {
                var button = side.Buttons.FirstOrDefault(button => button.Action == action);
                button?.Press();
                return button != null;
            }
        }
        Assert.That(world.log.Errors, Is.Empty);

        void Keep(string what) => window.Keep(world, $"played/{++seen:000} {what}.png");

        void Tap(Vector3 place)
        {
            var pixel = eye.ToScreen(place);
            var input = world.Part<Input>();
            input.ReportMouse(new Vector2(pixel.X, pixel.Y));
            window.Pass(world, frames: 1);
            input.ReportMouse(MouseButton.Left, true);
            window.Pass(world, frames: 1);
            input.ReportMouse(MouseButton.Left, false);
            window.Pass(world, frames: 1);
        }
    }

    static IEnumerator<Wait> Begin(World world)
    {
        FileSystem.Initialise(new GenericFS());
        yield return Wait.For(Localisation.Load());
        yield return Wait.For(GameData.Load());
        yield return Wait.For(Ruleset.LoadData());
        yield return Wait.For(Scenario.Init());
        yield return Wait.For(new BattleSeries { maps = [Environment.GetEnvironmentVariable("MAP") ?? "map1"], scenarios = [ScenarioType.Skirmish], size = 5 }
            .Prepare(7, battle => battle.Begin(world, isPlayed: true)));
    }
}
