/*
 * Lets a warrior die on a small piece of ground and tells from the place of the head which way the
 * body fell.
 */
namespace Korvessa.Tests;

public class FallingTests
{
    /// <summary>
    /// The centre lies half a thickness below the given height, so that height is the top face.
    /// </summary>
    static Block Slab(float x, float z, float height = 0) => new()
    {
        centre = new(x, height - 0.5f, z), half = new(2, 0.5f, 2), rotation = Quaternion.Identity, layer = Layers.Ground, walkable = true,
    };

    /// <summary>Everybody falls backwards, but not over a ledge or through a wall.</summary>
    [TestCase(0, -4, ExpectedResult = "behind")]
    [TestCase(4, 0, ExpectedResult = "to the right")]
    [TestCase(0, 4, ExpectedResult = "in front")]
    public string TheFallenLieWhereThereIsGround(float x, float z)
    {
        using var world = new World();
        // Slabs are 4 wide, so one that is 4 away joins the first without a gap. The one opposite
        // rises to 3 and bars that way, and the two remaining sides have no ground.
        Block[] ground = [Slab(0, 0), Slab(x, z), Slab(-x, -z, height: 3)];
        world.Part<Physics>().place = new BlockIndex(ground);
        var thing = new WarriorTemplate().Build();
        world.Add(thing);
        var figure = Figures.Give(thing.Get<Character>()!);
        var body = figure.Get<FigureView>()!;
        body.figure = (Figure)BundleSource.Shipped().Read("bodies", "vandmark_recruit")!;
        figure.LieDown("die");
        world.Run(seconds: 3);
        var head = body.PlaceOf(Bone.Head).Translation;
        Assert.That(head.Y, Is.LessThan(1.2f), "still on its feet");
        return Math.Abs(head.X) > Math.Abs(head.Z) ? head.X > 0 ? "to the right" : "to the left" : head.Z > 0 ? "in front" : "behind";
    }
}
