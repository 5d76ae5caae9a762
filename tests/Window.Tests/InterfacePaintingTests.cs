using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>The painter keeps what rests and draws only changed places again. Nobody may see that.</summary>
[NonParallelizable]
public class InterfacePaintingTests
{
    sealed class Tally(int count) : Screen
    {
        protected override Control Layout() => new Column
        {
            at = new(left: 100, top: 80), width = 400, gap = 12, ground = Look.Card, children =
            {
                new Label(() => $"{count} torches"),
                new Label(new PlainText("The last one")) { visible = () => count == 1 },
                new Bar(() => count / 5f) { height = 12 },
                new Button(new PlainText("Put one out"), () => count--) { icon = "burning" },
                new Button(new PlainText("Light another"), () => count++) { icon = "candle", enabled = () => count < 3 },
            },
        };
    }

    [Test]
    public void ChangedPlacesLookAsIfAllWereDrawnAnew()
    {
        using var window = Window.Open("Korvessa");
        using var world = WorldWith(new Tally(3));
        Pass(seconds: 1, world, window);
        var before = PictureOf(world, window, "before.png");
        world.Press("Put one out");
        Pass(seconds: 0.1, world, window);
        world.Press("Put one out");
        Pass(seconds: 1, world, window);
        var changed = PictureOf(world, window, "changed.png");
        Assert.That(changed, Is.Not.EqualTo(before));

        using var other = WorldWith(new Tally(1));
        Pass(seconds: 1, other, window);
        var anew = PictureOf(other, window, "anew.png");
        Assert.That(changed.AsSpan().SequenceEqual(anew), Is.True, $"the pictures differ: see changed.png and anew.png in {Folder}");
    }

    static World WorldWith(Screen screen)
    {
        var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        world.Open(screen);
        return world;
    }

    static string Folder => Path.GetFullPath(Path.Combine(TestContext.CurrentContext.WorkDirectory, "../../../pictures"));

    static void Pass(double seconds, World world, Window window)
    {
        for (double passed = 0; passed < seconds; passed += 0.05) window.Frame(world, 0.05);
    }

    static byte[] PictureOf(World world, Window window, string name)
    {
        string file = Path.Combine(Folder, name);
        world.Part<Display>().pictureFile = file;
        window.Frame(world, 0.05);
        return File.ReadAllBytes(file);
    }
}
