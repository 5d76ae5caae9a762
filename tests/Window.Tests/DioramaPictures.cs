using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>Leaves every built place behind the menus as its camera shows it, to be looked at after a change of what stands there.</summary>
[NonParallelizable]
public class DioramaPictures
{
    [TestCase("tovrin_haven_diorama", "camp")]
    [TestCase("store", "market")]
    [TestCase("fate_temple", "temple")]
    [TestCase("inn", "place 1", "place 3")]
    [TestCase("burrow", "place 1", "place 3")]
    [TestCase("crypt", "place 1", "place 3")]
    [TestCase("shrine", "place 1", "place 3")]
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
    }
}
