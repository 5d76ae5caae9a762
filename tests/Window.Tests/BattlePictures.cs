using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Leaves pictures of a fight between two computers, to be looked at after a change of figures, movements or maps.</summary>
[NonParallelizable]
public class BattlePictures
{
    const int Seed = 7, Rounds = 9;

    [Test]
    public void AFightOnTheMarket()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa")!;
        world.tasks.Start(Begin());
        window.Frame(world, 0.05);
        Pass(() => BattleController.Current?.GetState() == GameState.Playing);

        var battle = BattleController.Current!;
        var view = battle.Get<BattleView>()!;
        var eye = new SceneObject("eye") { new Camera() };
        world.Add(eye);
        var seen = new HashSet<string>();
        int number = 0;
        ActionData? last = null;
        Pass(() =>
        {
            if (view.currentAction is { } action && action != last)
            {
                last = action;
                if (seen.Add(action.type + (action.targets.FirstOrDefault()?.attackResult.ToString() ?? "")))
                    for (int i = 0; i < 8; i++) Picture(action, i);
            }
            return battle.GetRuleset().Round > Rounds || battle.GetState() == GameState.GameOver;
        });

        void Picture(ActionData action, int part)
        {
            var actor = action.character!;
            var victim = action.targets.FirstOrDefault()?.target ?? actor;
            var middle = (actor.Position + victim.Position) / 2 + new Vector3(0, 1.5f, 0);
            eye.Position = middle + new Vector3(-5, 5.5f, -5);
            eye.LookAt(middle);
            battle.GetMap().UpdateGhostChecker(middle);
            battle.GetMap().HideMapPieces(eye.Position, middle - eye.Position, eye.Rotation, Vector3.Distance(eye.Position, middle), Layers.Mask(Layers.Ghost));
            world.Part<Display>().pictureFile = Path.Combine(TestContext.CurrentContext.WorkDirectory, "../../../pictures/battle", $"{number++:000} {action.type} {action.targets.FirstOrDefault()?.attackResult} {part}.png");
            window.Frame(world, 0.05);
            world.Run(frames: 2);
        }

        void Pass(Func<bool> until)
        {
            for (int frames = 0; frames < 100_000 && !until(); frames++) world.Run(frames: 1);
        }

        IEnumerator<Wait> Begin()
        {
            FileSystem.Initialise(new GenericFS());
            yield return Wait.For(Localisation.Load());
            yield return Wait.For(GameData.Load());
            yield return Wait.For(Scenario.Init());
            BattleController.playbackMode = PlaybackMode.Simulation;
            foreach (string faction in new[] { "vandmark", "grivnak" })
            {
                var founding = new Founding(faction, Seed);
                yield return Wait.For(founding.Run());
                BattleController.Prepare(founding.Warband!);
            }
            Scenario.Create(new MissionData { scenarioType = ScenarioType.Skirmish, locationId = 1, seed = Seed });
            world.LoadScene("map1");
        }
    }
}
