using Korvessa.Engine.Desktop;
using Raylib_cs;
using Camera = Korvessa.Engine.Camera;
using Image = Korvessa.Engine.Image;

namespace Korvessa.Tests;

/// <summary>The renderer keeps whatever rests from frame to frame. Nobody may see that.</summary>
[NonParallelizable]
public class SceneryTests
{
    /// <summary>A corner of the city with one figure.</summary>
    static (World world, SceneObject figure) City()
    {
        var world = new World { bundles = BundleSource.Shipped() };
        var stage = (Stage)world.bundles.Read("dioramas", "road_to_korvessa_diorama")!;
        world.Add(new StageView { stage = stage });
        var figure = new FigureView { figure = (Figure)world.bundles.Read("figures", "vandmark_captain")! };
        world.Add(new SceneObject("captain") { figure });
        var camera = world.Add(new Camera());
        camera.Host.Position = stage.Point("view wide").Position;
        camera.Host.LookAt(stage.Point("view wide target").Position);
        figure.Host.Position = stage.Point("own 4").Position;
        return (world, figure.Host);
    }

    static KeptPicture PictureOf(Window window, World world, string name)
    {
        window.Pass(world, frames: 15); // a resting picture becomes finer for a while
        return new KeptPicture(window.Keep(world, name));
    }

    [Test]
    public void WhoWalksAwayLeavesNoTrace()
    {
        using var window = Window.Open("Korvessa");
        var (world, figure) = City();
        using var _ = world;
        window.Pass(world, frames: 3);
        var start = figure.Position;
        for (int step = 1; step <= 12; step++)
        {
            figure.Position = start + new Vector3(0.7f, 0, 0.5f) * step;
            window.Pass(world, frames: 1);
        }
        using var walked = PictureOf(window, world, "walked.png");

        var (other, there) = City();
        using var __ = other;
        there.Position = figure.Position;
        using var stood = PictureOf(window, other, "stood.png");
        // The last bit may be rounded otherwise.
        Assert.That(walked.DifferenceTo(stood), Is.LessThanOrEqualTo(2), $"see walked.png and stood.png in {Pictures.folder}");

        there.Position = start;
        using var back = PictureOf(window, other, "back.png");
        Assert.That(back.DifferenceTo(stood), Is.GreaterThan(50), "the figure can't be seen at all");
    }

    [Test]
    public void ATownThatComesLaterHasTheSameShadows()
    {
        using var window = Window.Open("Korvessa");
        var (world, _) = City();
        using var __ = world;
        using var atOnce = PictureOf(window, world, "at once.png");

        var (other, _) = City();
        using var ___ = other;
        var town = other.Find<StageView>()!;
        town.IsEnabled = false;
        window.Pass(other, frames: 2);
        town.IsEnabled = true;
        using var later = PictureOf(window, other, "later.png");
        Assert.That(later.DifferenceTo(atOnce), Is.LessThanOrEqualTo(2), $"see at once.png and later.png in {Pictures.folder}");
    }

    [Test]
    public void EdgesAreSmoothedAlsoWhileNothingMoves()
    {
        using var window = Window.Open("Korvessa");
        var (world, figure) = City();
        using var _ = world;
        figure.IsActive = false; // round it all is drawn in each frame
        using var always = PictureOf(window, world, "always smooth.png");
        world.Part<Display>().smoothEdges = false;
        using var rough = PictureOf(window, world, "rough.png");
        world.Part<Display>().smoothEdges = true;
        using var again = PictureOf(window, world, "smooth again.png");
        Assert.That(rough.DifferenceTo(always), Is.GreaterThan(50));
        Assert.That(again.DifferenceTo(always), Is.LessThanOrEqualTo(2));
    }

    [Test]
    public void AnotherSizeGivesAnotherPicture()
    {
        using var window = Window.Open("Korvessa");
        var (world, _) = City();
        using var __ = world;
        window.Pass(world, frames: 2);
        Raylib.SetWindowSize(900, 500);
        for (int i = 0; i < 100 && world.Part<Display>().Size.X != 900; i++) window.Pass(world, frames: 1); // the X server takes its time
        Assert.That(world.Part<Display>().Size, Is.EqualTo(new Vector2(900, 500)));
        using var small = PictureOf(window, world, "small.png");
        Assert.That((small.Width, small.Height), Is.EqualTo((900, 500)));
        Assert.That(small.Brightness(450, 250), Is.GreaterThan(10), "the middle of the picture is black");
    }

    [Test]
    public void ADamagedPictureIsToldAndTheGameGoesOn()
    {
        using var window = Window.Open("Korvessa");
        using var world = new World();
        world.Open(new Poster(new Image { width = 8, height = 8, png = [1, 2, 3] }));
        window.Pass(world, frames: 3);
        Assert.That(world.log.Errors.Count(error => error.Contains("can't be read")), Is.EqualTo(1));
    }

    sealed class Poster(Image image) : Screen
    {
        sealed class Sheet(Image image) : Control
        {
            protected override Vector2 MeasureContent(float room) => new(100);
            protected override void DrawContent(Pen pen) => pen.Picture(image, Place, Engine.Color.White);
        }

        protected override Control Layout() => new Sheet(image);
    }
}
