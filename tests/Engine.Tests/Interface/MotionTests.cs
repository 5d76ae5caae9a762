namespace Korvessa.Tests;

/// <summary>What changes on a screen by itself, and ends where it should.</summary>
public class MotionTests
{
    sealed class Purse : Screen
    {
        public int gold = 10;
        public Counter counter = null!;
        public string? owner = "Brom";

        protected override Control Layout() => new Pile
        {
            (counter = new Counter(() => gold) { at = new(left: 0, top: 0) }),
            new Label(() => owner!.ToUpperInvariant())
            {
                at = new(left: 0, top: 100), visible = () => owner != null, entrance = Entrance.Faded, exit = Entrance.FromBottom with { Seconds = 0.2f },
            },
        };
    }

    World world = null!;
    Purse purse = null!;

    [SetUp]
    public void Open()
    {
        world = new World();
        purse = world.Open(new Purse());
        Seen();
        Pass(0.3);
    }

    [TearDown]
    public void Close() => world.Dispose();

    void Pass(double seconds)
    {
        for (double end = world.clock.RealTime + seconds - 0.001; world.clock.RealTime < end;)
        {
            world.Step(0.01);
            Seen();
        }
    }

    List<InterfaceItem> Seen() => world.Part<Interface>().Draw(new(1280, 720)).items;

    InterfaceItem? Written(string text) => Seen().Cast<InterfaceItem?>().FirstOrDefault(item => item!.Value.text == text);

    [Test]
    public void ANumberCountsToItsNewValue()
    {
        Assert.That(Written("10"), Is.Not.Null, "it has nothing to count from at first");
        purse.gold = 0;
        Seen();
        Pass(0.06);
        Assert.That(Written("4") ?? Written("3"), Is.Not.Null);
        Pass(0.05);
        Assert.That(Written("0"), Is.Not.Null);
        purse.counter.CountFrom(1000);
        Assert.That(Written("1000"), Is.Not.Null);
    }

    [Test]
    public void WhatLeavesIsSeenAsItWasAndTurnsRoundWhenCalledBack()
    {
        var (place, opacity) = (Written("BROM")!.Value.place, Written("BROM")!.Value.color.a);
        purse.owner = null;
        Pass(0.1);
        var leaving = Written("BROM")!.Value;
        Assert.That(leaving.place.Y, Is.GreaterThan(place.Y + 5));
        Assert.That(leaving.color.a, Is.InRange(0.3f * opacity, 0.8f * opacity));
        Assert.That(world.Shows("BROM"), Is.False, "nobody can press what leaves");
        purse.owner = "Brom";
        Assert.That(Written("BROM")!.Value.color.a, Is.GreaterThan(0.3f * opacity));
        purse.owner = null;
        Pass(0.25);
        Assert.That(Written("BROM"), Is.Null);
        Assert.That(world.log.Errors, Is.Empty);
    }
}
