/*
 * Tests the search for ways on drawn towns of 16 by 16 cells, where no answer is known beforehand.
 * Each length must lie between two bounds: the straight distance below, and above it either the
 * same distance, where balls roll through freely, or a plain search from middle to middle. The
 * physics thus judges the ground, since both are built from the same blocks. Ways from a reach and
 * from a direct search must also agree with each other, and a shorter reach must be a cut from a
 * longer one.
 */
using static Korvessa.Tests.DrawnPlace;

namespace Korvessa.Tests;

/// <summary>What must hold for all ways, tried in towns drawn from a seed and checked with balls that roll along them.</summary>
public class TownTests
{
    const int Size = 16;
    const float Body = 0.87f; // a ball so wide leaves room for a walker round every corner

    /// <summary>
    /// The same seed gives the same town only while the numbers are drawn in this order: rows
    /// first, then walls. A changed order changes the towns that the tests see.
    /// </summary>
    static List<Block> Town(ulong seed)
    {
        var chance = new ChanceSource(seed);
        string Row() => new([.. Enumerable.Range(0, Size).Select(_ => chance.Range(0, 9) == 0 ? '#' : '0')]);
        var blocks = Blocks([.. Enumerable.Range(0, Size).Select(_ => Row())]);
        for (int i = 0; i < 70; i++)
        {
            int x = 2 * chance.Range(0, Size), z = 2 * chance.Range(0, Size);
            // Walls in turn run along x and along z. The lower ones, 2 high, still stop the wide
            // ball, whose middle rolls at 1 and whose top is at 1.87.
            blocks.Add(i % 2 == 0 ? Wall(x, z, x + 2, z) : Wall(x, z, x, z + 2, height: 2));
        }
        // A box turned by 30 degrees, so that corners off the lines of the cells are tried as
        // well.
        blocks.Add(Block.Between(new(9, 0, 9), new(10.5f, 2, 9.7f), layer: 1) with { rotation = Turns.AboutY(30) });
        return blocks;
    }

    /// <summary>From middle to middle, wherever a ball rolls through: all that a walker of the simplest kind would find.</summary>
    static float[] WaysOverMiddles(Physics physics, Ground ground, int start)
    {
        var lengths = new float[ground.CellCount];
        Array.Fill(lengths, float.PositiveInfinity);
        lengths[start] = 0;
        // A search in breadth. Each step costs the same 2, so the first visit to a cell is by the
        // shortest chain, and an infinite length marks a cell not yet visited. The limit of 2.1
        // lets in neighbours at 2 but not diagonal ones at 2.83.
        for (var next = new Queue<int>([start]); next.TryDequeue(out int cell);)
            for (int other = 0; other < ground.CellCount; other++)
                if (lengths[other] == float.PositiveInfinity && Vector3.Distance(ground.Cell(cell), ground.Cell(other)) < 2.1f
                    && Rolls(physics, ground.Cell(cell), ground.Cell(other)))
                {
                    lengths[other] = lengths[cell] + 2;
                    next.Enqueue(other);
                }
        return lengths;
    }

    /// <summary>
    /// The ball is 0.01 narrower than the clearance because ways pass corners at just that
    /// distance, and rounding could otherwise make it touch.
    /// </summary>
    static bool Rolls(Physics physics, Vector3 from, Vector3 to, float radius = Ground.Clearance - 0.01f) => !physics.CastSphere(
        Ray.Towards(from + Vector3.UnitY, to + Vector3.UnitY), radius, Vector3.Distance(from, to), 2, out _);

    /// <summary>Whether nothing is near a straight way. A ball minds no wall that it touches at first, so there is a narrow one, too.</summary>
    static bool IsWide(Physics physics, Vector3 from, Vector3 to) => Rolls(physics, from, to) && Rolls(physics, from, to, Body) && Rolls(physics, to, from, Body);

    [Test]
    public void WaysAreFreeAndShortAndTheSameThereAndBack([Range(1, 5)] int seed)
    {
        using var world = new World();
        var walking = world.Walking(Town((ulong)seed));
        var (ground, physics) = (walking.ground, world.Part<Physics>());
        var (reach, path, back) = (new Reach(), new WalkPath(), new WalkPath());
        // Takes every 29th cell as a start, shifted by the seed, to keep the run short.
        for (int start = seed; start < ground.CellCount; start += 29)
        {
            walking.FindReach(ground.Cell(start), 1000, reach);
            var overMiddles = WaysOverMiddles(physics, ground, start);
            for (int cell = 0; cell < ground.CellCount; cell++)
            {
                float length = reach.Length(cell), straight = Vector3.Distance(ground.Cell(start), ground.Cell(cell));
                bool isFree = IsWide(physics, ground.Cell(start), ground.Cell(cell));
                // On a free line both bounds are the same, so the way must be straight. Where the
                // plain search finds nothing the upper bound is infinite, and a way may exist or
                // not.
                float most = isFree ? straight : overMiddles[cell];
                Assert.That(length, Is.InRange(straight - 1e-3f, most + 1e-3f), $"{ground.Cell(start)} to {ground.Cell(cell)}");
                if (cell % 7 != 0 || length == float.PositiveInfinity) continue;

                reach.GetPath(cell, path);
                float sum = 0;
                for (int i = 1; i < path.Corners.Length; i++)
                {
                    // Summed from corner to corner with Exact.Distance, since the sum is compared
                    // with the length below without a tolerance.
                    sum += Exact.Distance(path.Corners[i - 1], path.Corners[i]);
                    Assert.That(Rolls(physics, path.Corners[i - 1], path.Corners[i]), $"{path.Corners[i - 1]} to {path.Corners[i]}");
                }
                Assert.That((sum, path.Corners[0], path.Corners[^1]), Is.EqualTo((length, ground.Cell(start), ground.Cell(cell))));
                walking.FindPath(ground.Cell(start), ground.Cell(cell), path);
                walking.FindPath(ground.Cell(cell), ground.Cell(start), back);
                Assert.That((path.Status, path.Length), Is.EqualTo((PathStatus.Complete, length)));
                // Backwards the parts are added in another order, so rounding may differ a little.
                Assert.That(back.Length, Is.EqualTo(length).Within(1e-3));
            }
        }
    }

    [Test]
    public void AShorterRunReachesJustTheCellsWhoseWayIsNoLonger()
    {
        using var world = new World();
        var walking = world.Walking(Town(9));
        var (near, all) = (new Reach(), new Reach());
        var start = walking.ground.Cell(100);
        walking.FindReach(start, 16, near);
        walking.FindReach(start, 1000, all);
        // The order of the cells must match too, not just the set, and a way of exactly 16 still
        // belongs to it.
        Assert.That(near.Cells.ToArray(), Is.EqualTo(all.Cells.ToArray().Where(cell => all.Length(cell) <= 16)));
        Assert.That(near.Cells.ToArray().Select(near.Length), Is.EqualTo(near.Cells.ToArray().Select(all.Length)));
    }
}
