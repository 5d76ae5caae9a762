namespace Korvessa.Tests;

/// <summary>Ladders and gaps, for whoever looks and for whoever only wants to get there.</summary>
public class CrossingTests
{
    static readonly Vector3 here = new(1, 0, 1);

    static Block Slab(float x, float height) => new()
    {
        centre = new(x, height - 0.5f, 1), half = new(1, 0.5f, 1), rotation = Quaternion.Identity, layer = Layers.Ground, walkable = true,
    };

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
        world.Part<Walking>().ground = new Ground([Slab(1, 0), Slab(5, height)], [new GroundLink(kind, here, there)]);
        var thing = new WarriorTemplate().Build();
        thing.Position = here;
        world.Add(thing);
        var warrior = thing.Get<Character>()!;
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
}
