/*
 * Checks that partial repainting leaves the same picture as a full one. One world counts down from
 * three torches to one by button presses, and a second world starts at one. Both are shown in the
 * same window, and their kept files are compared byte for byte.
 */
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>The painter keeps what rests and draws only changed places again. Nobody may see that.</summary>
[NonParallelizable]
public class InterfacePaintingTests
{
    /// <summary>
    /// The count parameter is the screen's state: the buttons change it and the lambdas read it
    /// again. From 3 to 1 the bar falls from 0.6 to 0.2, the hidden label appears and the second
    /// button becomes enabled.
    /// </summary>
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
        window.Pass(world, frames: 20);
        var before = File.ReadAllBytes(window.Keep(world, "before.png"));
        world.Press("Put one out");
        window.Pass(world, frames: 2);
        world.Press("Put one out");
        window.Pass(world, frames: 20);
        var changed = File.ReadAllBytes(window.Keep(world, "changed.png"));
        // Without this, a screen that ignored the presses would be compared for nothing.
        Assert.That(changed, Is.Not.EqualTo(before));

        using var other = WorldWith(new Tally(1));
        window.Pass(other, frames: 20);
        var anew = File.ReadAllBytes(window.Keep(other, "anew.png"));
        Assert.That(changed.AsSpan().SequenceEqual(anew), Is.True, $"the pictures differ: see changed.png and anew.png in {Pictures.folder}");
    }

    /// <summary>
    /// The caller owns the world and must dispose it. The interface is prepared before the screen
    /// opens.
    /// </summary>
    static World WorldWith(Screen screen)
    {
        var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        world.Open(screen);
        return world;
    }
}
