using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves a picture of each effect at three moments beside a warrior, to be looked at after a change.</summary>
[NonParallelizable]
public class EffectPictures
{
    const double Frame = 0.1;

    static readonly BundleSource bundles = BundleSource.Shipped();

    /// <summary>In frames, when the picture is kept.</summary>
    static readonly int[] ages = [9, 4, 1];

    [Test]
    public void EveryEffect()
    {
        using var window = Window.Open("Korvessa")!;
        using var world = new World { bundles = bundles };
        var city = (Stage)bundles.Read("dioramas", "road_to_korvessa_diorama")!;
        world.Add(new StageView { stage = city });
        var middle = city.Point("own 4").Position;
        var eye = world.Add(new Camera()).Host;
        eye.Position = middle + new Vector3(0, 8, -10.5f);
        eye.LookAt(middle + new Vector3(0, 1.4f, 0));
        SceneObject[] warriors = [.. ages.Select((_, i) => Place(world, middle + new Vector3(4.5f * (i - 1), 0, 0)))];
        window.Frame(world, Frame); // from now on there is something to see
        foreach (string name in bundles.NamesIn("effects"))
        {
            for (int left = ages[0]; left > 0; left--)
            {
                if (Array.IndexOf(ages, left) is >= 0 and var i) Effects.Play(name, warriors[i], up: 0.2f);
                window.Frame(world, Frame);
            }
            window.Keep(world, $"effects/{name}.png");
            foreach (var played in world.FindAll<PlayedEffect>()) played.Host.DestroyNow();
        }
        Assert.That(world.log.Errors, Is.Empty);
    }

    static SceneObject Place(World world, Vector3 place)
    {
        var warrior = new SceneObject("warrior") { new FigureView { figure = (Figure)bundles.Read("figures", "vandmark_captain")! } };
        world.Add(warrior);
        warrior.Position = place;
        return warrior;
    }
}
