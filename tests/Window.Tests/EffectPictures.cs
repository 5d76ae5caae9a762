using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves a picture of each effect at three moments beside a warrior, to be looked at after a change.</summary>
[NonParallelizable]
public class EffectPictures
{
    static readonly double[] ages = [0.9, 0.4, 0.1];

    [Test]
    public void EveryEffect()
    {
        var bundles = BundleSource.Shipped();
        using var window = Window.Open("Korvessa")!;
        foreach (string name in bundles.NamesIn("effects")) Keep(window, bundles, name);
    }

    static void Keep(Window window, BundleSource bundles, string name)
    {
        using var world = new World { bundles = bundles };
        var city = (Stage)bundles.Read("dioramas", "road_to_korvessa_diorama")!;
        world.Add(new StageView { stage = city });
        var middle = city.Point("own 4").Position;
        var eye = world.Add(new Camera()).Host;
        eye.Position = middle + new Vector3(0, 8, -10.5f);
        eye.LookAt(middle + new Vector3(0, 1.4f, 0));
        window.Frame(world, 0.05); // from now on there is something to see
        double now = 0;
        for (int i = 0; i < ages.Length; i++)
        {
            var warrior = new SceneObject("warrior") { new FigureView { figure = (Figure)bundles.Read("figures", "vandmark_captain")! } };
            world.Add(warrior);
            warrior.Position = middle + new Vector3(4.5f * (i - 1), 0, 0);
            for (; ages[0] - ages[i] > now; now += 0.05) window.Frame(world, 0.05);
            Effects.Play(name, warrior, up: 0.2f);
        }
        window.Pass(world, frames: (int)(ages[^1] / 0.05));
        window.Keep(world, $"effects/{name}.png");
        Assert.That(world.log.Errors, Is.Empty);
    }
}
