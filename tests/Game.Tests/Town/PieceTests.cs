using Korvessa.Content;

namespace Korvessa.Tests;

public class PieceTests
{
    static readonly float[] yaws = [0, 90, 180, -90, 33];

    static Stage Built(Piece piece, float yaw = 0)
    {
        var site = new Site();
        site.Put(piece, 3 * Measures.Cell, -Measures.Cell, yaw);
        return site.Finish();
    }

    /// <summary>A point of the piece, in the game's units.</summary>
    static Vector3 Unit(float yaw, float x, float y, float z) =>
        Carving.ToUnits(new Place(3 * Measures.Cell, -Measures.Cell, yaw).ToSite(new Vector3(x, y, z)));

    static bool Stopped(Stage stage, Vector3 at) => stage.blocks.Any(block => block.layer == Layers.Obstacles && Holds(block, at));

    static bool Holds(Block block, Vector3 at)
    {
        var local = Vector3.Abs(Vector3.Transform(at - block.centre, Quaternion.Conjugate(block.rotation)));
        return local.X <= block.half.X && local.Y <= block.half.Y && local.Z <= block.half.Z;
    }

    [Test]
    public void WallsStopAWarriorAtAnyLengthAndTurn([Values(1, 2, 3, 7)] int cells, [Values] bool ofStone, [ValueSource(nameof(yaws))] float yaw)
    {
        float length = cells * Measures.Cell;
        var stage = Built(ofStone ? new StoneWall { length = length } : new FrameWall { length = length }, yaw);
        for (float along = 0.02f; along < length; along += 0.1f)
            foreach (float height in new[] { 0.1f, 1.2f, 2.4f })
                Assert.That(Stopped(stage, Unit(yaw, along, height, 0)), $"{along:0.0} m along and {height} m up");
        Assert.That(Stopped(stage, Unit(yaw, length + 0.05f, 1, 0)) || Stopped(stage, Unit(yaw, length / 2, 1, 0.4f)), Is.False, "beside it");
    }

    [Test]
    public void OpeningsLetThroughWhatTheyShow([Values] bool ofStone)
    {
        Opening[] openings = [Opening.Doorway(1.5f), Opening.Window(4, Filling.DarkGlass)];
        var stage = Built(ofStone ? new StoneWall { length = 6, openings = openings } : new FrameWall { length = 6, openings = openings });
        (float along, float height, bool stopped)[] places =
            [(1.5f, 1, false), (1.5f, 2.3f, true), (0.7f, 1, true), (4, 0.5f, true), (4, 1.2f, false), (4, 2.2f, true), (5, 1.2f, true)];
        foreach (var (along, height, stopped) in places)
            Assert.That(Stopped(stage, Unit(0, along, height, 0)), Is.EqualTo(stopped), $"{along} m along, {height} m up");
    }

    static readonly Dictionary<string, Piece> floors = new()
    {
        ["cobbles"] = new Paved(), ["deck"] = new Deck { width = 3.4f, depth = 2.2f, worn = 0 }, ["bridge"] = new Bridge(),
        ["long, flat bridge"] = new Bridge { length = 7 * Measures.Cell, rise = 0 }, ["steps"] = new Steps { height = 0.9f },
    };

    class Paved : Piece
    {
        public override void Build(Bench bench)
        {
            bench.Put(new Earth { width = 4, depth = 4 }, 0, 0);
            bench.Put(new Cobbles { width = 4, depth = 4 }, 0, 0);
        }
    }

    [Test]
    public void SolesStandOnWhatOneSees([Values("cobbles", "deck", "bridge", "long, flat bridge", "steps")] string name, [ValueSource(nameof(yaws))] float yaw)
    {
        var stage = Built(floors[name], yaw);
        var walkable = stage.blocks.Where(block => block.walkable).ToArray();
        Assert.That(walkable, Is.Not.Empty);
        foreach (var block in walkable)
        {
            var top = block.centre + Vector3.Transform(new(0, block.half.Y, 0), block.rotation);
            Assert.That(HighestFaceAt(stage, top.X + 0.03f, top.Z + 0.05f), Is.EqualTo(top.Y).Within(0.2f), $"at {top}");
        }
    }

    static float HighestFaceAt(Stage stage, float x, float z)
    {
        float highest = float.MinValue;
        foreach (var mesh in stage.solids)
            for (int i = 0; i < mesh.triangles.Length; i += 3)
            {
                Vector3 a = mesh.corners[mesh.triangles[i]].position, b = mesh.corners[mesh.triangles[i + 1]].position, c = mesh.corners[mesh.triangles[i + 2]].position;
                float area = (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);
                float toB = ((x - a.X) * (c.Z - a.Z) - (c.X - a.X) * (z - a.Z)) / area, toC = ((b.X - a.X) * (z - a.Z) - (x - a.X) * (b.Z - a.Z)) / area;
                if (toB >= 0 && toC >= 0 && toB + toC <= 1) highest = Math.Max(highest, a.Y + toB * (b.Y - a.Y) + toC * (c.Y - a.Y));
            }
        return highest;
    }

    [Test]
    public void RightAnglesStayExactlyOnTheWalkingGrid()
    {
        var stage = Built(new StoneWall { length = 3 * Measures.Cell, thickness = Measures.Cell / 4 }, 90);
        var block = stage.blocks.Single();
        Assert.That(block.rotation, Is.EqualTo(Quaternion.Identity));
        Assert.That(block.centre with { Y = 0 }, Is.EqualTo(new Vector3(6, 0, -5)), "three cells south from (6, -2)");
        Assert.That(block.half with { Y = 0 }, Is.EqualTo(new Vector3(0.25f, 0, 3)));
    }

    [Test]
    public void APieceLooksTheSameWhateverElseIsBuilt()
    {
        Site alone = new(), crowded = new();
        alone.Put(new Barrel(), 1, 2);
        crowded.Put(new Crate(), 5, 5);
        crowded.Put(new Barrel(), 1, 2);
        Assert.That(crowded.solids.corners.TakeLast(alone.solids.corners.Count), Is.EqualTo(alone.solids.corners));
    }
}
