using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Leaves one picture of each kind of action in a fight, to be looked at after a change of figures, movements or maps.</summary>
[NonParallelizable]
public class BattlePictures
{
    const int Seed = 7, Rounds = 5;

    readonly SceneObject eye = new("eye") { new Camera() };

    [Test]
    public void AFightAtTheHarbour()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa")!;
        world.tasks.Start(Begin(world));
        window.Frame(world, 0.05); // from now on there is something to see
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Playing, 60), "the battle never began");
        CameraScript.Current!.Get<Camera>()!.IsEnabled = false;
        world.Add(eye);

        var battle = BattleController.Current;
        var view = battle.Get<BattleView>()!;
        var seen = new HashSet<string>();
        world.RunUntil(() =>
        {
            if (view.CurrentActionOrNull is { } action && seen.Add(Name(action)))
            {
                string name = Name(action);
                world.Run(seconds: 0.5);
                LookAt(action, battle.GetMap());
                window.Keep(world, $"battle/{name}.png");
            }
            return battle.GetRuleset().Round > Rounds || battle.GetState() == GameState.GameOver;
        }, 10_000);
        Assert.That(seen, Has.Count.GreaterThan(5));
        Assert.That(world.log.Errors, Is.Empty);
    }

    /// <summary>What is done and what comes of it; on a ladder or over a gap, how the figure moves.</summary>
    static string Name(ActionData action)
    {
        var figure = action.character.GetAnimator()!;
        bool isCrossing = figure.Host.Position != action.character.Position;
        return isCrossing ? figure.Get<Animator>()!.Current!.name : $"{action.type} {action.targets.FirstOrDefault()?.attackResult}".Trim();
    }

    /// <summary>Goes round the action until nothing stands between.</summary>
    void LookAt(ActionData action, Map map)
    {
        var actor = action.character.GetAnimator()!.Host;
        var other = action.targets.FirstOrDefault()?.target!.Host ?? actor;
        var middle = (actor.Position + other.Position) / 2 + new Vector3(0, 1.5f, 0);
        var places = Enumerable.Range(0, 12).Select(hour => middle + Vector3.Transform(new(0, 6, -7.5f), Turns.AboutY(30 * hour))).ToList();
        uint walls = Layers.Mask(Layers.Ground, Layers.Obstacles);
        eye.Position = places.Find(place => map.World.Part<Physics>().IsClear(place, middle, walls)) is var free && free != default ? free : places[0];
        eye.LookAt(middle);
        map.HideMapPieces(eye.Position, middle);
    }

    static IEnumerator<Wait> Begin(World world)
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
        world.LoadScene(Scenario.Instance.map);
    }
}
