/*
 * Checks rays, spheres and boxes cast among fixed blocks, without a world: each physics object is
 * built directly around an index of the blocks given. Small cases pin down the limits, such as
 * length, starting points, layers and the order of equal hits. Two larger ones draw blocks and
 * casts from a fixed seed and compare the answers with single-block casts or with a distance
 * worked out separately. Hits name a block by its place in the list given, so the order of the
 * arguments matters.
 */
namespace Korvessa.Tests;

/// <summary>Casts among the blocks of a place.</summary>
public class BlockCastTests
{
    /// <summary>
    /// Layers are chosen by a mask with one bit for each layer number; this one has every bit set.
    /// </summary>
    const uint All = uint.MaxValue;

    static Physics With(params Block[] blocks) => new() { place = new BlockIndex(blocks) };

    /// <summary>
    /// Its near face is at z = 4, so a ray from z = 0 along z meets it after exactly 4.
    /// </summary>
    static readonly Block wall = Block.Between(new(-1, 0, 4), new(1, 5, 5), layer: 3);

    [TestCase(4, ExpectedResult = true)] // the wall stands exactly at the end
    [TestCase(3.99f, ExpectedResult = false)]
    public bool AHitAtExactlyTheLengthCounts(float length) =>
        With(wall).CastRay(new Ray(new(0, 1, 0), Vector3.UnitZ), length, All, out _);

    [TestCase(4.5f, ExpectedResult = false)] // inside
    [TestCase(4, ExpectedResult = false)] // on the surface
    [TestCase(6, ExpectedResult = false)] // behind
    [TestCase(3.5f, ExpectedResult = true)]
    public bool ARayNeverHitsWhatItStartsIn(float z) => With(wall).CastRay(new Ray(new(0, 1, z), Vector3.UnitZ), 50, All, out _);

    [Test]
    public void GroundAtZeroIsFoundFromFiftyAboveWithAllFloorsInOrder()
    {
        // The ground's top lies exactly 50 below the start, at the very end of the ray. The floor
        // at 4.5 is met first, after 45.5, and the one at 8.2 is left out by its layer.
        var physics = With(
            Block.Between(new(-9, -1, -9), new(9, 0, 9), layer: 0),
            Block.Between(new(-9, 4.4f, -9), new(9, 4.5f, 9), layer: 0),
            Block.Between(new(-9, 8, -9), new(9, 8.2f, 9), layer: 1));
        var hits = new Hit[25];
        int count = physics.CastRay(new Ray(new(1, 50, 1), -Vector3.UnitY), 50, 1u << 0, hits);
        Assert.That(hits[..count].Select(hit => (hit.block, hit.point)),
            Is.EqualTo(new[] { (1, new Vector3(1, 4.5f, 1)), (0, new Vector3(1, 0, 1)) }));
        Assert.That(hits[0].normal, Is.EqualTo(Vector3.UnitY));
    }

    [Test]
    public void OfEquallyDistantBlocksTheEarlierIsFirstWhereverTheyAreListed()
    {
        var far = Block.Between(new(-20, 0, 4), new(-10, 5, 5), layer: 0);
        var hits = new Hit[2];
        // The far block is off the ray but takes number 0, so the walls are 1, 2 and 3. With room
        // for two hits, the third wall is dropped.
        int count = With(far, wall, wall, wall).CastRay(new Ray(new(0, 1, 0), Vector3.UnitZ), 50, All, hits);
        Assert.That(hits[..count].Select(hit => hit.block), Is.EqualTo(new[] { 1, 2 }));
    }

    /// <summary>One cover test: from 1.75 above the ground, a sphere of 0.25, 2 units far.</summary>
    [TestCase(1.9f, 5, ExpectedResult = true)]
    [TestCase(2.24f, 5, ExpectedResult = true)] // the sphere is wider than its centre
    [TestCase(2.3f, 5, ExpectedResult = false)]
    [TestCase(1.9f, 1.49f, ExpectedResult = false)] // too low to hide behind
    [TestCase(1.9f, 1.51f, ExpectedResult = true)]
    public bool ASphereFindsAWallInReach(float distance, float height)
    {
        // The sphere's front reaches 2 + 0.25 = 2.25, so a wall at 2.24 is touched and one at 2.3
        // isn't. Its underside is at 1.75 - 0.25 = 1.5, which decides between heights of 1.49 and
        // 1.51.
        var low = new Vector3(-1, 0, distance);
        return With(Block.Between(low, low + new Vector3(2, height, 1), layer: 0))
            .CastSphere(new Ray(new(0, 1.75f, 0), Vector3.UnitZ), 0.25f, 2, All, out _);
    }

    [Test]
    public void TheListByColumnsNeverChangesAnAnswer([Values(0, 0.25f, 0.85f)] float radius)
    {
        var random = new RandomPlace(1);
        var blocks = random.Blocks(300);
        var physics = With(blocks);
        // One physics object for each block gives the answer to compare with, since a list of one
        // has no other blocks to sort out or confuse.
        var alone = blocks.Select(block => With(block)).ToArray();
        int found = 0;
        for (int i = 0; i < 2000; i++)
        {
            // A fifth of them run exactly along columns, rows and their borders.
            var way = i % 5 == 0 ? Vector3.UnitX : i % 7 == 0 ? -Vector3.UnitY : random.Direction();
            var from = i % 5 == 0 ? Vector3.Round(random.Point()) : random.Point();
            float length = random.Number(1, 60);
            // Masks run from 0 to 3 and the blocks lie on layers 0 and 1, so every fourth cast may
            // hit nothing at all.
            uint layers = (uint)(i % 4);
            bool hits = physics.CastSphere(new Ray(from, way), radius, length, layers, out var hit);

            float nearest = float.PositiveInfinity;
            for (int number = 0; number < blocks.Length; number++)
                if (alone[number].CastSphere(new Ray(from, way), radius, length, layers, out var other))
                    nearest = MathF.Min(nearest, other.distance);
            // Compared without tolerance: the index may only choose which blocks are tried, not
            // alter the distance by a rounding.
            Assert.That(hits ? hit.distance : float.PositiveInfinity, Is.EqualTo(nearest), $"from {from} along {way}");
            // The end of a line is rounded, so what is hit in the last hair of it doesn't count here.
            if (radius == 0 && !(hits && length - hit.distance < 1e-3f))
                Assert.That(physics.IsClear(from, from + way * length, layers), Is.EqualTo(!hits), "clear");
            if (hits) found++;
        }
        // Guards against a run in which nearly all casts miss and the comparison proves little.
        Assert.That(found, Is.InRange(400, 1600));
    }

    [Test]
    public void ASphereStopsWhereItTouchesAndNotBefore([Values(0.25f, 1.5f)] float radius)
    {
        var random = new RandomPlace(2);
        int found = 0;
        for (int i = 0; i < 3000; i++)
        {
            // Takes the last of one or two blocks. Number 0 is turned freely and number 1 lies
            // along the axes, so both sorts take turns.
            var block = random.Blocks(1 + i % 2)[^1];
            var from = random.Point();
            // Aims at a point 3 away from the centre, so that edges and corners are grazed and
            // some casts miss.
            var way = Exact.Unit(block.centre + random.Direction() * 3 - from);
            // A sphere that touches the block at the start has no first touch to measure.
            if (RandomPlace.Gap(block, from) <= radius) continue;
            bool hits = With(block).CastSphere(new Ray(from, way), radius, 100, All, out var hit);
            if (hits)
            {
                found++;
                Assert.That(RandomPlace.Gap(block, from + way * hit.distance), Is.EqualTo(radius).Within(2e-3), "touches");
                Assert.That(RandomPlace.Gap(block, hit.point), Is.EqualTo(0).Within(2e-3), "a point of the surface");
                // From the point of contact, one radius along the normal must lead back to the
                // sphere's centre. This also catches points inside the block, for which the gap is
                // zero too.
                Assert.That(Vector3.Distance(hit.point + hit.normal * radius, from + way * hit.distance), Is.LessThan(5e-3), "normal");
            }
            // Walks the path in steps of 0.1 up to the hit, or over 60 units after a miss, so a
            // hit that was overlooked or came too late fails here.
            for (float at = 0; at < (hits ? hit.distance : 60); at += 0.1f)
                Assert.That(RandomPlace.Gap(block, from + way * at), Is.GreaterThan(radius - 2e-3), "not before");
        }
        Assert.That(found, Is.GreaterThan(1000));
    }

    [Test]
    public void ACastBoxTouchesWhatItsCornersReach()
    {
        var physics = With(wall);
        // The box has no depth along z, so it meets the wall after exactly 4. Unturned, its side
        // is at 1.3 - 0.25 = 1.05, just past the wall's edge at 1; turned, its corner gets to
        // about 0.95.
        var half = new Vector3(0.25f, 0.25f, 0);
        var hits = new Hit[4];
        int Cast(float x, float degrees) => physics.CastBox(new(x, 1, 0), half, Turns.AboutZ(degrees), Vector3.UnitZ, 9, All, hits);
        Assert.That(Cast(1.3f, 0), Is.Zero);
        Assert.That(Cast(1.3f, 45), Is.EqualTo(1)); // its corner reaches 0.35 to the side
        Assert.That(hits[0].distance, Is.EqualTo(4).Within(1e-4));
    }
}
