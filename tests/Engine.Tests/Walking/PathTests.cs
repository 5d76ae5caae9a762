/*
 * Checks the search for ways on small drawn maps, whose cells are 2 wide with their middles at odd
 * coordinates. Each test builds a world from letters and extra blocks, asks for a way, a reach or
 * the nearest point to stand on, and compares the answer with numbers that can be worked out by
 * hand. Most ways are compared as text made by Way and Describe. A recurring number is 0.6, the
 * distance that a way keeps from walls, houses and the edge of the ground.
 */
using static Korvessa.Tests.DrawnPlace;

namespace Korvessa.Tests;

/// <summary>Ways over the ground, in small places where one sees the answer.</summary>
public class PathTests
{
    /// <summary>
    /// Gives the status and then the corners, rounded to two decimals and written with a point in
    /// every culture. A way without corners leaves just the status, a colon and a blank.
    /// </summary>
    static string Describe(WalkPath path) => $"{path.Status}: " + string.Join(" ", path.Corners.ToArray().Select(corner =>
        FormattableString.Invariant($"({corner.X:0.##} {corner.Y:0.##} {corner.Z:0.##})")));

    static string Way(World world, Vector3 from, Vector3 to, uint areas = GroundLink.EverybodysArea)
    {
        var path = new WalkPath();
        world.Part<Walking>().FindPath(from, to, path, areas);
        return Describe(path);
    }

    [Test]
    public void AWayTurnsOnlyAtTheCornersOfWhatStandsThere()
    {
        using var world = new World();
        world.Walking(Blocks("0#00", "0000"));
        Assert.That(Way(world, Cell(0, 0), Cell(3, 0)), Is.EqualTo("Complete: (1 0 1) (7 0 1)"));
        // The house covers x 2 to 4 and z 2 to 4. Its southern corners, moved out by 0.6 both
        // ways, are (1.4, 1.4) and (4.6, 1.4).
        Assert.That(Way(world, Cell(0, 1), Cell(3, 1)), Is.EqualTo("Complete: (1 0 3) (1.4 0 1.4) (4.6 0 1.4) (7 0 3)"));
    }

    [Test]
    public void ADoorwayBetweenThickWallsIsWideEnough()
    {
        using var world = new World();
        world.Walking([.. Blocks("000", "000"), Wall(0, 2, 2, 2), Wall(4, 2, 6, 2)]);
        // The walls leave a gap from x 2 to 4 and are 0.75 thick, from z 1.625 to 2.375. With 0.6
        // added, the way turns at x 2.6 and at z 1.025 and 2.975, shown rounded.
        Assert.That(Way(world, Cell(0, 0), Cell(0, 1)), Is.EqualTo("Complete: (1 0 1) (2.6 0 1.03) (2.6 0 2.98) (1 0 3)"));
    }

    /// <summary>
    /// The number serves as both x and z. Huge values and NaN must simply find nothing, without an
    /// exception.
    /// </summary>
    [TestCase(1, ExpectedResult = true)]
    [TestCase(1e12f, ExpectedResult = false)]
    [TestCase(-1e12f, ExpectedResult = false)]
    [TestCase(float.NaN, ExpectedResult = false)]
    public bool OnlyAPointNearTheGroundHasAPlaceToStand(float x)
    {
        using var world = new World();
        world.Walking(Blocks("00", "00"));
        return world.Part<Walking>().FindNearest(new(x, 0, x), radius: 1, out _);
    }

    [TestCase("0123", ExpectedResult = "Complete: (1 0 1) (7 2.7 1)")] // stairs
    [TestCase("0023", ExpectedResult = "Partial: (1 0 1) (3 0 1)")] // two steps at once are a ledge
    [TestCase("00 0", ExpectedResult = "Partial: (1 0 1) (3 0 1)")]
    public string OneStepIsWalkedTwoAreNot(string cells)
    {
        using var world = new World();
        world.Walking(Blocks(cells));
        // The goal's height comes from the last digit, so "0123" asks for a point at 2.7.
        return Way(world, Cell(0, 0), Cell(3, 0, (cells[3] - '0') * 0.9f));
    }

    /// <summary>
    /// The middles lie 4 apart, from x 1 to 5, so the limit itself still counts as short enough.
    /// </summary>
    [TestCase("000", 4, ExpectedResult = true)]
    [TestCase("000", 3.9f, ExpectedResult = false)]
    [TestCase("0 0", 100, ExpectedResult = false)] // only a way all the way counts
    public bool AWayMayBeTooLong(string cells, float longest)
    {
        using var world = new World();
        var path = new WalkPath();
        // The status is checked as well because a true result alone need not mean that the goal
        // was reached.
        return world.Walking(Blocks(cells)).FindPath(Cell(0, 0), Cell(2, 0), path, longest: longest) && path.Status == PathStatus.Complete;
    }

    [Test]
    public void ARampLeadsUpToTheGallery()
    {
        using var world = new World();
        // Rises from (4, 0) to (8, 2.5), a slope 4.72 long at about 32 degrees. The added 1 lets
        // it run on past both ends, into the ground and the gallery, so no gap is left.
        var ramp = new Block { centre = new(6, 1.25f, 1), half = new(MathF.Sqrt(4 * 4 + 2.5f * 2.5f) / 2 + 1, 0.1f, 1), walkable = true,
            rotation = Turns.AboutZ(float.RadiansToDegrees(MathF.Atan2(2.5f, 4))) };
        // Half the thickness, 0.1, measured upright on this slope is 0.1 / cos 32° = 0.118.
        // Lowering the block by that puts its upper face, not its middle, on the line between
        // ground and gallery.
        world.Walking([.. Blocks("00"), ramp with { centre = ramp.centre + new Vector3(0, -0.118f, 0) },
            Block.Between(new(8, 2.3f, 0), new(14, 2.5f, 2), layer: 0, walkable: true)]);
        Assert.That(Way(world, Cell(0, 0), Cell(5, 0, 2.5f)), Does.StartWith("Complete").And.EndsWith("(11 2.5 1)"));
    }

    [Test]
    public void StairsAreReachedFromBesideABridgeThatIsTooLowForTheFirstStep()
    {
        using var world = new World();
        // The bridge hangs over cell (3, 0), beside the lowest step at (3, 1). Its underside at
        // 3.4 leaves 3.4 above the ground but only 2.5 above the step, which is 0.9 high. The
        // stairs must stay open from (4, 1).
        world.Walking([.. Blocks("444400", "432100", "000000"), Block.Between(new(6, 3.4f, 0), new(8, 3.6f, 2), layer: 0, walkable: true)]);
        Assert.That(Way(world, Cell(5, 0), Cell(0, 1, 3.6f)), Does.StartWith("Complete"));
    }

    [Test]
    public void TwoStoreysLieAboveEachOther()
    {
        using var world = new World();
        var loft = Block.Between(new(2, 4.3f, 0), new(6, 4.5f, 2), layer: 0, walkable: true);
        var ladder = new GroundLink(LinkKind.Ladder, Cell(0, 0), Cell(1, 0, 4.5f));
        var walking = world.Walking([.. Blocks("0000"), loft], ladder);
        Assert.That(Way(world, Cell(3, 0), Cell(2, 0, 4.5f)), Is.EqualTo("Complete: (7 0 1) (1 0 1) (3 4.5 1) (5 4.5 1)"));
        // These points lie below the loft, so the height of a point must decide which storey is
        // meant.
        Assert.That(Way(world, Cell(1, 0), Cell(2, 0)), Is.EqualTo("Complete: (3 0 1) (5 0 1)"));
        var reach = new Reach();
        walking.FindReach(Cell(0, 0), 4, reach);
        // Cell 3 is the far one on the loft: 2 for the ladder, measured on the level, and 2 along
        // the loft. That is just the limit of 4, which is included.
        Assert.That(reach.Length(3), Is.EqualTo(4), "the way up counted as well");
        // Fixes the numbering that reaches rely on: here from west to east, and the upper storey
        // before the lower one in the same column.
        Assert.That(Enumerable.Range(0, walking.ground.CellCount).Select(walking.ground.Cell),
            Is.EqualTo(new[] { Cell(0, 0), Cell(1, 0, 4.5f), Cell(1, 0), Cell(2, 0, 4.5f), Cell(2, 0), Cell(3, 0) }));
    }

    [TestCase(0, 1, 1u, ExpectedResult = PathStatus.Complete)] // leaps down
    [TestCase(1, 0, 1u, ExpectedResult = PathStatus.Partial)] // and can't get back
    [TestCase(1, 0, 3u, ExpectedResult = PathStatus.Complete)] // but for those with a rope
    public PathStatus ALinkLeadsWhereAndWhomItMay(int from, int to, uint areas)
    {
        using var world = new World();
        Vector3[] ends = [Cell(1, 0, 3.6f), Cell(2, 0)];
        // The height of 3.6 is no step, so only links join the two halves. The jump leads down
        // only; the climb leads up but belongs to area 2, which the mask 3 contains and the mask 1
        // does not.
        world.Walking(Blocks("4400"), new(LinkKind.Jump, ends[0], ends[1], bothWays: false), new(LinkKind.Climb, ends[1], ends[0], area: 2));
        var path = new WalkPath();
        world.Part<Walking>().FindPath(ends[from], ends[to], path, areas);
        return path.Status;
    }

    [Test]
    public void AWayLeadsRoundAnObstacleAsLongAsItStandsThere()
    {
        using var world = new World();
        world.Walking(Blocks("00000", "00000", "00000"));
        var obstacle = world.Add(new WalkObstacle { radius = 0.85f, height = 3.2f, centre = new(0, 1.6f, 0) });
        obstacle.Host.Position = Cell(2, 1);
        string straight = Way(world, Cell(0, 1), Cell(4, 1));
        obstacle.carves = true;
        string round = Way(world, Cell(0, 1), Cell(4, 1));
        // The obstacle is avoided as a square: 0.85 + 0.6 = 1.45 from its middle at (5, 3) gives x
        // 3.55 and 6.45 and z 1.55. No frame runs in between, so a change to the obstacle must
        // count at once.
        Assert.That(round, Is.EqualTo("Complete: (1 0 3) (3.55 0 1.55) (6.45 0 1.55) (9 0 3)"));
        Assert.That(world.Part<Walking>().FindNearest(Cell(2, 1), 0.5f, out _), Is.False);
        obstacle.IsEnabled = false;
        Assert.That(Way(world, Cell(0, 1), Cell(4, 1)), Is.EqualTo(straight));
    }

    /// <summary>
    /// The house covers x and z from 4 to 6. From (4.1, 4.2) the way out is 0.7 to the west and 0.8
    /// to the south, so west wins. From (4.9, 5.1) it is at least 1.5, more than the radius. The
    /// corner case moves 0.7 along both axes, 0.99 in all, just within 1.
    /// </summary>
    [TestCase(3, 0.4f, 3, 0.5f, ExpectedResult = "3 0 3")] // from above, straight down
    [TestCase(3, 0.6f, 3, 0.5f, ExpectedResult = null)]
    [TestCase(0.2f, 0, 3, 0.5f, ExpectedResult = "0.6 0 3")] // away from the edge
    [TestCase(4.9f, 0, 5.1f, 1, ExpectedResult = null)] // deep in the house
    [TestCase(4.1f, 0, 4.2f, 1, ExpectedResult = "3.4 0 4.2")] // out of the house, the short way
    [TestCase(-0.1f, 0, -0.1f, 1, ExpectedResult = "0.6 0 0.6")] // into a corner
    public string? TheNearestPointOfTheGroundIsFoundWithinARadius(float x, float y, float z, float radius)
    {
        using var world = new World();
        var walking = world.Walking(Blocks("0000", "00#0", "0000", "0000"));
        return walking.FindNearest(new(x, y, z), radius, out var found)
            ? FormattableString.Invariant($"{found.X:0.##} {found.Y:0.##} {found.Z:0.##}") : null;
    }

    [Test]
    public void WhoStandsNowhereHasNoWay()
    {
        using var world = new World();
        world.Walking(Blocks("00"));
        Assert.That(Way(world, new(50, 0, 50), Cell(0, 0)), Is.EqualTo("Invalid: "));
        var reach = new Reach();
        // The same reach is filled first from a good place and then from nowhere; the second
        // search must wipe what the first one left.
        foreach (var place in new Vector3[] { Cell(0, 0), new(50, 0, 50) }) world.Part<Walking>().FindReach(place, 16, reach);
        Assert.That((reach.Count, reach.Length(0)), Is.EqualTo((0, float.PositiveInfinity)));
    }
}
