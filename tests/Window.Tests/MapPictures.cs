/*
 * Builds battle maps without a battle, photographs them and measures the pictures. One test
 * compares the brightness and shadows of all maps, each averaged over four sides; the other looks
 * at the water for movement and glare. Both get their world from Place and read pixels back
 * through KeptPicture, so each picture must be written before it can be measured.
 */
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves each battle map as players see it from four sides, to be looked at after a change of houses, things or light.</summary>
[NonParallelizable]
public class MapPictures
{
    /// <summary>
    /// Takes scenes whose type is exactly BattleScene; a derived type would not match.
    /// </summary>
    static readonly string[] maps = [.. Kinds.Names<Scene>().Where(name => Kinds.Find<Scene>(name) == typeof(BattleScene))];

    /// <summary>
    /// A map fails when its mean is under 0.8 of the mean over all maps: with 100 overall, 79 fails
    /// and 80 passes.
    /// </summary>
    const float Distance = 40, MostDarker = 0.8f;

    /// <summary>Open water at the Quays.</summary>
    static readonly Vector3 canal = new(0, -1, 8);

    [Test]
    public void EveryMapFromFourSidesIsAboutAsBright()
    {
        using var window = Window.Open("Korvessa");
        var brightness = maps.ToDictionary(map => map, map => BrightnessOf(window, map));
        double mean = brightness.Values.Average(map => map.mean);
        Assert.That(brightness.Where(map => map.Value.mean < MostDarker * mean), Is.Empty, "figures can't be told apart there");
        Assert.That(brightness.Where(map => map.Value.shadows is < 0.20 or > 0.28), Is.Empty, "its shadows swallow what stands in them, or there are none");
    }

    /// <summary>
    /// Both results are means over the four sides. The shadow value is scaled from 0–255 to 0–1, so
    /// the allowed 0.20 to 0.28 means a level of about 51 to 71.
    /// </summary>
    static (double mean, double shadows) BrightnessOf(Window window, string map)
    {
        using var world = Place(map);
        var camera = world.Find<Camera>()!;
        double sum = 0, shadows = 0;
        foreach (var (side, yaw) in new[] { ("north-east", 45), ("south-east", 135), ("south-west", 225), ("north-west", 315) })
        {
            Look(camera, yaw, 45);
            window.Pass(world, frames: 12); // a resting picture becomes finer for a while
            using var picture = new KeptPicture(window.Keep(world, $"maps/{map} from the {side}.png"));
            sum += picture.Brightness();
            shadows += picture.EndOfDarkestQuarter() / 255.0;
        }
        return (sum / 4, shadows / 4);
    }

    [Test]
    public void WaterFlowsAndMirrorsNoWhiteSheet()
    {
        using var window = Window.Open("Korvessa");
        using var world = Place("map3");
        // Turning x and z round mirrors the light's direction about the upright: (0.6, 0.8, 0)
        // becomes (-0.6, 0.8, 0). From there the camera looks straight into the light's reflection
        // on level water, the worst case for glare.
        var towardsLantern = Vector3.Normalize(world.Find<LightView>()!.light.ToLight * new Vector3(-1, 1, -1));
        var camera = world.Find<Camera>()!;
        camera.Host.Position = canal + towardsLantern * 7;
        camera.Host.LookAt(canal);
        window.Pass(world, frames: 12);
        using var before = new KeptPicture(window.Keep(world, "maps/water.png"));
        window.Pass(world, frames: 12);
        using var later = new KeptPicture(window.Keep(world, "maps/water later.png"));
        // One colour part of one pixel changing by more than 20 is enough to count as flowing.
        Assert.That(later.DifferenceTo(before), Is.GreaterThan(20), "it stands");
        Assert.That(later.Brightness(), Is.LessThan(110), "it blinds");
    }

    static World Place(string map)
    {
        var world = new World { bundles = BundleSource.Shipped() };
        var picture = (BattlefieldPicture)world.bundles.Read("map_pictures", map)!;
        var table = (Stage)world.bundles.Read("map_pictures", "table")!;
        foreach (var stage in picture.covers.Concat(picture.ground).Append(table)) 
        {
            var view = world.Add(new StageView { stage = stage });
            // The machines hang on the view's host, so the view has to be added first.
            foreach (var machine in Machine.On(view.Host, stage)) world.Add(machine);
        }
        world.Add(new LightView { light = picture.light });
        world.Add(new WaterView());
        world.Add(new Camera { fieldOfView = 42 });
        return world;
    }

    static void Look(Camera camera, float yaw, float down)
    {
        // Splits the distance into height and reach: at 45 degrees both are about 0.71 of 40, or
        // 28.3. The yaw then turns that point about the middle of the map, which the camera faces.
        var (up, away) = MathF.SinCos(float.DegreesToRadians(down));
        camera.Host.Position = Vector3.Transform(new Vector3(0, up, away) * Distance, Turns.AboutY(yaw));
        camera.Host.LookAt(default);
    }
}
