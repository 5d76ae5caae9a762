/*
 * Checks how colliders on scene objects are found by casts and box searches, and how spheres
 * report those who enter them. Casts and searches are asked directly after objects are moved, with
 * no frame run between. Entering is different: the tests move or grow something, run frames, and
 * then read the list that the spheres' handlers have filled. Warriors share one capsule and one
 * layer, and the numbers expected follow from that capsule's size.
 */
namespace Korvessa.Tests;

/// <summary>Colliders of objects, which move about.</summary>
public class ColliderTests
{
    const int Player = 10;
    const uint Players = 1 << Player;

    static SceneObject Warrior(World world, float x, string name = "warrior", float z = 0)
    {
        // The capsule stands on the ground and reaches up to 3.2. Its round ends have their
        // centres at heights 0.85 and 2.35, which the distances below depend on.
        var thing = new SceneObject(name) { new CapsuleCollider { Radius = 0.85f, Height = 3.2f, Centre = new(0, 1.6f, 0) } };
        thing.layer = Player;
        thing.Position = new(x, 0, z);
        return world.Add(thing);
    }

    [Test]
    public void AWarriorIsSeenWhereHeStandsAtTheMoment()
    {
        using var world = new World();
        var physics = world.Part<Physics>();
        var warrior = Warrior(world, 1);
        // The ray starts below the feet and rises to 1.5, well into the capsule. No frame is run
        // between the questions, so a changed position or a disabled collider has to count at
        // once.
        bool IsTaken(float x) => physics.CastRay(new Ray(new(x, -1.5f, 0), Vector3.UnitY), 3, Players, out _);

        Assert.That((IsTaken(1), IsTaken(5)), Is.EqualTo((true, false)));
        warrior.Position = new(5, 0, 0);
        Assert.That((IsTaken(1), IsTaken(5)), Is.EqualTo((false, true)));
        warrior.Position = new(1, 0, 0);
        Assert.That((IsTaken(1), IsTaken(5)), Is.EqualTo((true, false)));
        warrior.Get<CapsuleCollider>()!.IsEnabled = false;
        Assert.That(IsTaken(1), Is.False);
    }

    [Test]
    public void SightPassesWarriorsInOrderAndEndsAtTheWall()
    {
        using var world = new World();
        var physics = world.Part<Physics>();
        physics.place = new BlockIndex([Block.Between(new(8, 0, -1), new(9, 5, 1), layer: 9)]);
        // Added out of order, so the hits must be sorted by distance, with the wall at 8 among
        // them. The warrior at 12 is beyond the ray's length of 10.
        foreach (var (x, name) in new[] { (6f, "far"), (3f, "near"), (12f, "hidden") }) Warrior(world, x, name);
        var hits = new Hit[64];
        int count = physics.CastRay(new Ray(new(0, 3, 0), Vector3.UnitX), 10, Players | 1u << 9, hits);
        // A hit on a block has no object, so it is named by its layer.
        Assert.That(hits[..count].Select(hit => hit.Thing?.name ?? $"layer {hit.layer}"), Is.EqualTo(new[] { "near", "far", "layer 9" }));
        // At height 3 the ray passes 0.65 above the centre of the round top, and meets it after
        // about 3 - 0.55 = 2.45.
        Assert.That(hits[0].distance, Is.EqualTo(3 - MathF.Sqrt(0.85f * 0.85f - 0.65f * 0.65f)).Within(1e-4)); // through the round top
    }

    [Test]
    public void EquallyNearWarriorsComeInTheOrderOfTheScene()
    {
        using var world = new World();
        var warriors = new[] { "first", "second", "third" }.Select(name => Warrior(world, 3, name)).ToArray();
        warriors[0].IsActive = false;
        // Switching off and on must not move it behind the others. With room for two hits, the
        // order also decides that "third" is dropped.
        warriors[0].IsActive = true; // now the last to be switched on
        var hits = new Hit[2];
        world.Part<Physics>().CastRay(new Ray(new(0, 1, 0), Vector3.UnitX), 10, Players, hits);
        Assert.That(hits.Select(hit => hit.Thing!.name), Is.EqualTo(new[] { "first", "second" }));
    }

    /// <summary>
    /// The box ends at 1 and the capsule reaches 0.85, so 1.85 is the limit along a side. At the
    /// corner the distance counts: from (1.5, 1.5) it is 0.71, from (1.7, 1.7) it is 0.99.
    /// </summary>
    [TestCase(1.84f, 0, ExpectedResult = true)]
    [TestCase(1.86f, 0, ExpectedResult = false)]
    [TestCase(1.5f, 1.5f, ExpectedResult = true)] // round beside a square corner
    [TestCase(1.7f, 1.7f, ExpectedResult = false)]
    public bool ABoxFindsTheWarriorsThatReachIntoIt(float x, float z)
    {
        using var world = new World();
        Warrior(world, x, z: z);
        var found = new Collider[4];
        return world.Part<Physics>().FindInBox(Vector3.Zero, new(1, 1, 1), Turns.AboutY(90), Players, found) == 1;
    }

    [Test]
    public void ATurnedBoxIsLookedIntoAlongItsOwnSides()
    {
        using var world = new World();
        Warrior(world, 3);
        var found = new Collider[4];
        int Find(float degrees) => world.Part<Physics>().FindInBox(Vector3.Zero, new(3, 1, 0.2f), Turns.AboutY(degrees), Players, found);
        // The warrior's distance from the box's long axis is 3 times the sine of the turn, and 0.2
        // + 0.85 = 1.05 is near enough. At 10 degrees it is 0.52, at 45 it is 2.12.
        Assert.That((Find(0), Find(10), Find(45), Find(90)), Is.EqualTo((1, 1, 0, 0)));
    }

    /// <summary>A chest that warriors find, and what they found in which order.</summary>
    static SphereCollider Chest(World world, float x, List<string> found, float radius = 1)
    {
        var sphere = new SphereCollider { Radius = radius, EnteredBy = Players };
        // Notes where the visitor stands while the handler runs, which need not be where the walk
        // ends.
        sphere.Entered += other => found.Add(FormattableString.Invariant($"{other.Host.name} at {other.Host.Position.X:0.00} in {x}"));
        world.Add(new SceneObject($"chest {x}") { sphere }).Position = new(x, 0, 0);
        return sphere;
    }

    [Test]
    public void AWalkSetsOffWhatLiesOnItInItsOrder()
    {
        using var world = new World();
        var found = new List<string>();
        foreach (float x in new[] { 20f, 10f, 5f }) Chest(world, x, found);
        var warrior = Warrior(world, 0, "Brom");
        world.Run(frames: 2);

        // Setting the position and putting it back before a frame runs must set off nothing.
        warrior.Position = new(5, 0, 0); // a place taken only to ask a question
        warrior.Position = new(0, 0, 0);
        world.Run(frames: 2);
        Assert.That(found, Is.Empty);

        world.Part<Physics>().Carry(warrior, new(15, 0, 0));
        world.Run(frames: 2);
        // Chest and capsule touch when their round centres are 1.85 apart. These differ by 0.85 in
        // height, which leaves 1.64 along x: 5 - 1.64 = 3.36. The chest at 20 is out of reach from
        // 15.
        Assert.That(found, Is.EqualTo(new[] { "Brom at 3.36 in 5", "Brom at 8.36 in 10" }));
        Assert.That(warrior.Position, Is.EqualTo(new Vector3(15, 0, 0)));
    }

    [Test]
    public void ATriggerThatGrowsOverSomebodyIsEnteredOnce()
    {
        using var world = new World();
        var found = new List<string>();
        var chest = Chest(world, 5, found);
        Warrior(world, 0, "Brom");
        // Stands in the same spot on a layer that the chest's mask leaves out, so it must not
        // appear in the list.
        Warrior(world, 0, "ghost").layer = 11;
        world.Run(frames: 2);
        Assert.That(found, Is.Empty);
        for (int i = 0; i < 5; i++)
        {
            // The radius goes from 3 to 11. Brom is first reached at 5, and the three larger sizes
            // must not report him again.
            chest.Radius += 2;
            world.Run(frames: 1);
        }
        Assert.That(found, Is.EqualTo(new[] { "Brom at 0.00 in 5" }));
    }

    [Test]
    public void ATriggerStopsNothing()
    {
        using var world = new World();
        // On a layer the ray does look for, so only its being a trigger can keep it from being
        // hit.
        Chest(world, 5, []).Host.layer = Player;
        Assert.That(world.Part<Physics>().CastRay(new Ray(Vector3.Zero, Vector3.UnitX), 10, uint.MaxValue, out _), Is.False);
    }
}
