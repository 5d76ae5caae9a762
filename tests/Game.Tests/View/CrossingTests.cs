namespace Korvessa.Tests;

/// <summary>Ladders and gaps, for whoever looks and for whoever only wants to get there.</summary>
public class CrossingTests
{
    static readonly Vector3 here = new(1, 0, 1);

    static Block Slab(float x, float height) => new()
    {
        centre = new(x, height - 0.5f, 1), half = new(1, 0.5f, 1), rotation = Quaternion.Identity, layer = Layers.Ground, walkable = true,
    };

    /// <summary>Puts a warrior before a link that leads to other ground.</summary>
    static Character Put(World world, GroundLink link)
    {
        world.Part<Walking>().ground = new Ground([Slab(1, 0), Slab(5, link.to.Y)], [link]);
        var thing = new WarriorTemplate().Build();
        thing.Position = here;
        world.Add(thing);
        return thing.Get<Character>()!;
    }

    /// <returns>The movement of the figure while its warrior waited at the link.</returns>
    [TestCase(LinkKind.Ladder, 4.5f, true, ExpectedResult = "climb")]
    [TestCase(LinkKind.Ladder, -4.5f, true, ExpectedResult = "climb")]
    [TestCase(LinkKind.Climb, 4.5f, true, ExpectedResult = "climb")]
    [TestCase(LinkKind.Jump, -2f, true, ExpectedResult = "jump")]
    [TestCase(LinkKind.Ladder, 4.5f, false, ExpectedResult = "")]
    public string IsCrossedOnce(LinkKind kind, float height, bool hasFigure)
    {
        var there = new Vector3(5, height, 1);
        using var world = new World();
        var warrior = Put(world, new GroundLink(kind, here, there));
        if (hasFigure) Figures.Give(warrior);

        int arrivals = 0;
        string shown = "";
        warrior.GetMoveController().targetReachedCallback += _ => arrivals++;
        warrior.Move(there);
        Assert.That(arrivals, Is.Zero);
        world.RunUntil(() =>
        {
            if (warrior.GetAnimator() is { } figure && figure.Host.Position != warrior.Position)
            {
                shown = figure.Get<Animator>()!.Current!.name;
                Assert.That(warrior.Position, Is.EqualTo(here));
            }
            return arrivals > 0;
        }, seconds: 5);
        world.Run(seconds: 5);
        Assert.That((arrivals, warrior.Position), Is.EqualTo((1, there)));
        Assert.That(warrior.GetAnimator()?.Host.Position ?? there, Is.EqualTo(there));
        return shown;
    }

    /// <summary>Over a ladder, down again or over a gap: aloft, and never quicker than before.</summary>
    [TestCase(LinkKind.Ladder, 4.5f)]
    [TestCase(LinkKind.Ladder, -4.5f)]
    [TestCase(LinkKind.Jump, 0)]
    public void WhoeverFliesGlidesOver(LinkKind kind, float height)
    {
        Vector3 there = new(5, height, 1), aloft = new(0, 1, 0);
        using var world = new World();
        var warrior = Put(world, new GroundLink(kind, here, there));
        var figure = Figures.Give(warrior);
        (figure.agent, figure.Host.LocalPosition) = (warrior.NavAgent, aloft);

        var way = new List<Vector3> { here + aloft };
        warrior.Move(there, runs: true);
        world.RunUntil(() =>
        {
            way.Add(figure.Host.Position);
            return warrior.Position == there;
        }, seconds: 5);
        Assert.That(way[^1], Is.EqualTo(there + aloft));
        Assert.That(way.Min(place => place.Y), Is.EqualTo(Math.Min(0, height) + aloft.Y));
        Assert.That(way.Zip(way.Skip(1), Vector3.Distance).Max(), Is.InRange(0.1f, AnimatedCharacter.RunSpeed / world.stepsPerSecond + 0.001f));
    }
}
