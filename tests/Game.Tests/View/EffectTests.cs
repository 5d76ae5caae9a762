/*
 * Plays effects from a small bundle in a world whose time the tests drive, and checks when
 * something is visible and when the effect's object is gone. Make supplies the world, Effects.Play
 * or SpellEffects.Burst starts an effect, world.Run lets time pass and IsSeen reads the picture.
 * The waits follow from the lives and rates written in Make, so a changed number there shifts the
 * moments at which the tests may look.
 */
namespace Korvessa.Tests;

public class EffectTests
{
    /// <summary>
    /// The ring of puff begins at 0.5 and lasts 1, so puff ends at 1.5, though its five sparks live
    /// only 1. Halo has a steady rate and goes on until it is ended.
    /// </summary>
    static World Make()
    {
        var bundle = new BundleWriter("effects");
        bundle.AddRecord("puff", new Effect { particles = [new() { rate = 0, burst = 5, life = 1 }], rings = [new() { after = 0.5f, seconds = 1 }] });
        bundle.AddRecord("halo", new Effect { particles = [new() { rate = 20, life = 1 }] });
        bundle.AddRecord("ball", new Effect { speed = 10, arrival = "puff", particles = [new() { rate = 20, life = 0.2f }], lights = [new()] });
        var source = new BundleSource();
        source.Add(bundle);
        var world = new World { bundles = source };
        world.Part<Display>().isShown = true;
        return world;
    }

    /// <summary>
    /// Counts sparks and boxes; a light alone does not make an effect seen.
    /// </summary>
    static bool IsSeen(World world)
    {
        var shot = world.Part<Sight>().Take()[0];
        return shot.sparks.Count + shot.marks.boxes.Count > 0;
    }

    [Test]
    public void OneThatEndsByItselfLeavesNothing()
    {
        using var world = Make();
        world.Add(new Camera());
        var puff = Effects.Play("puff", new Vector3(0, 0, 5));
        // At 1.3 the sparks have died and the ring still shows; at 1.8 that is over too.
        world.Run(seconds: 1.3);
        Assert.That(IsSeen(world));
        world.Run(seconds: 0.5);
        Assert.That((IsSeen(world), puff.Exists()), Is.EqualTo((false, false)));
    }

    [Test]
    public void OneThatLastsFadesWhenItIsEndedAndGoesWithItsOwner()
    {
        using var world = Make();
        world.Add(new Camera());
        SceneObject owner = new("owner"), other = new("other");
        world.Add(owner);
        world.Add(other);
        PlayedEffect ended = Effects.Play("halo", owner), left = Effects.Play("halo", other);
        world.Run(seconds: 30);
        Assert.That(IsSeen(world));

        other.Destroy();
        ended.End();
        // Sparks live for 1, so 0.3 after the end some still fly, and after 1.3 none do.
        world.Run(seconds: 0.3);
        Assert.That((IsSeen(world), left.Exists()), Is.EqualTo((true, false)));
        world.Run(seconds: 1);
        Assert.That((IsSeen(world), ended.Exists()), Is.EqualTo((false, false)));
    }

    [Test]
    public void AReusedOneIsPlayedAgainWheneverItIsSwitchedOn()
    {
        using var world = Make();
        world.Add(new Camera());
        var puff = Effects.Play("puff", default(Vector3));
        puff.isReused = true;
        for (int time = 0; time < 2; time++)
        {
            world.Run(seconds: 0.2);
            Assert.That(IsSeen(world));
            world.Run(seconds: 2);
            Assert.That((IsSeen(world), puff.Host.IsActive), Is.EqualTo((false, false)));
            puff.Host.IsActive = true;
        }
    }

    [Test]
    public void OneThatIsSentLightsItsWayAndBreaksOutWhereItArrives()
    {
        using var world = Make();
        world.Add(new Camera());
        SpellEffects.Burst("ball", new Vector3(0, 0, 5), towards: new(0, 0, 15));
        world.Run(seconds: 0.5);
        Assert.That(world.Part<Sight>().Take()[0].gleams.Single().Position.Z, Is.EqualTo(10).Within(1.5));
        // A way of 10 at speed 10 takes one second. At 1.4 the trail, with its life of 0.2, has
        // died, and the five sparks of the arrival are 0.4 old.
        world.Run(seconds: 0.9);
        var sparks = world.Part<Sight>().Take()[0].sparks;
        Assert.That((sparks.Count, sparks.TrueForAll(spark => spark.Position.Z > 13)), Is.EqualTo((5, true)));
        world.Run(seconds: 2);
        Assert.That((IsSeen(world), world.FindAll<PlayedEffect>(inactiveToo: true).Count), Is.EqualTo((false, 0)));
    }

    [Test]
    public void OneThatNobodyWroteIsToldByNameAndGone()
    {
        using var world = Make();
        var nothing = Effects.Play("nothing", default(Vector3));
        world.Run(seconds: 1);
        Assert.That(nothing.Exists(), Is.False);
        Assert.That(world.log.Errors.Single(), Does.Contain("nothing"));
    }
}
