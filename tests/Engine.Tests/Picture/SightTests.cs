/*
 * Asks the Sight part of a World what its cameras would show, with figures placed by Stand. Take
 * returns the shots ordered by the depth of their cameras, and the tests examine the figures and
 * sparks in them. A shot tells how things stood at the call, so a test takes a new one after it
 * changes the world.
 */
namespace Korvessa.Tests;

/// <summary>What there is to see can be asked without any graphics.</summary>
public class SightTests
{
    static Figure Piece() => new()
    {
        near = new() { corners = [new() { position = new(-1, 0, -1) }, new() { position = new(1, 3, 1) }] },
        skeleton = new() { build = new() { scale = 1, baseRadius = 0.8f } },
    };

    static FigureView Stand(World world, Vector3 at, int layer = 0)
    {
        var view = new FigureView { figure = Piece() };
        world.Add(new SceneObject("piece") { view });
        view.Host.Position = at;
        view.Host.layer = layer;
        return view;
    }

    [Test]
    public void EachCameraSeesItsLayersAndDrawsInItsTurn()
    {
        using var world = new World();
        var hero = Stand(world, new(0, 0, 20));
        var sitter = Stand(world, new(0, 0, 20), layer: 13);
        // The masks complement each other: bit 13 alone for one camera, all bits but 13 for the
        // other. The cameras are added against their depth, so the order of adding can't produce
        // the expected order.
        var late = world.Add(new Camera { depth = 1, layers = ~(1u << 13) });
        var early = world.Add(new Camera { depth = -1, layers = 1u << 13, target = Image.Canvas(64, 64) });

        var shots = world.Part<Sight>().Take();
        Assert.That(shots.Select(shot => shot.camera), Is.EqualTo([early, late]));
        Assert.That(shots[0].figures.Single().View, Is.SameAs(sitter));
        Assert.That(shots[1].figures.Single().View, Is.SameAs(hero));

        hero.Host.IsActive = false;
        Assert.That(world.Part<Sight>().Take()[1].figures, Is.Empty);
    }

    [TestCase(0, 20, ExpectedResult = true)]
    [TestCase(0, -20, ExpectedResult = false)] // behind
    [TestCase(30, 20, ExpectedResult = false)]
    [TestCase(14.3f, 20, ExpectedResult = true)] // only an arm of it
    public bool KnowsWhatIsInThePicture(float x, float z)
    {
        using var world = new World();
        // Lowered by 1.5, the piece reaches from -1.5 to 1.5 in height. At x 14.3 its corners span
        // 13.3 to 15.3.
        Stand(world, new(x, -1.5f, z));
        world.Add(new Camera());
        var shot = world.Part<Sight>().Take()[0];
        return shot.Sees(shot.figures[0].Low, shot.figures[0].High);
    }

    [Test]
    public void WhatIsWornMovesWithItsWearer()
    {
        using var world = new World();
        var hero = Stand(world, new(4, 0, 20));
        Stand(world, new(-4, 0, 20));
        var hat = new FigureView { figure = Piece(), wearer = hero };
        world.Add(new SceneObject("hat") { hat });
        world.Add(new Camera());

        // The hat was added last and its own object was never moved, yet it must follow its wearer
        // directly and have the wearer's bounds.
        var figures = world.Part<Sight>().Take()[0].figures;
        Assert.That(figures.Select(figure => figure.View), Is.EqualTo([hero, hat, figures[2].View]), "they share bones and stand side by side");
        Assert.That(figures[1].Low, Is.EqualTo(figures[0].Low));
    }

    [Test]
    public void AnEffectLastsItsTimeWhetherAnybodyLooksOrNot()
    {
        using var world = new World();
        // A burst within the first 0.1 seconds and a life of 1 end by 1.1 seconds: still playing
        // after 1, over after 1.2.
        var dust = world.Add(new Particles(new() { rate = 0, burst = 5, seconds = 0.1f, life = 1 }));
        world.Run(seconds: 1);
        Assert.That(dust.IsPlaying);
        world.Run(seconds: 0.2);
        Assert.That(dust.IsPlaying, Is.False);

        dust.Play();
        world.Add(new Camera());
        Assert.That(world.Part<Sight>().Take()[0].sparks, Has.Count.EqualTo(5));
        world.Run(seconds: 1.1);
        Assert.That(world.Part<Sight>().Take()[0].sparks, Is.Empty);
    }
}
