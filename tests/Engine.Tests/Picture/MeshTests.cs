/*
 * Checks that meshes survive storage: one test writes a Mesh to memory and reads it back, the
 * other sends a Figure through a BundleWriter and a BundleSource. The first allows a small error
 * in positions alone. The second compares a figure read with isSeen on and one read with it off,
 * which loses its triangles but must still give the same boxes by bone.
 */
namespace Korvessa.Tests;

public class MeshTests
{
    static MeshCorner Corner(float x, float light) => new()
    {
        position = new(x, 2 * x, -x), Normal = Vector3.UnitY, Light = light, Finish = Finish.Stone, Edges = new(0, 0.5f, 9, 9), paint = 0xFF102030,
    };

    [TestCase(0f, 0f)]
    [TestCase(3f, 3990f)] // lamplight, or the number of a bone
    [TestCase(3.25f, 700.75f)] // and violet light
    public void AMeshComesBackAsItWasWritten(float light, float other)
    {
        var mesh = new Mesh
        {
            corners = [Corner(-7, light), Corner(1, other), Corner(2, 0), Corner(9, light)],
            triangles = [3, 1, 0, 0, 2, 3, 1, 3, 2], // one corner is passed over at first
        };
        var memory = new MemoryStream();
        // Disposing the writer flushes it, and leaveOpen keeps the stream usable for the reading
        // that follows the rewind.
        using (var writer = new BinaryWriter(memory, System.Text.Encoding.UTF8, leaveOpen: true)) mesh.Write(writer);
        memory.Position = 0;
        var back = Mesh.Read(new BinaryReader(memory));
        Assert.That(back.triangles, Is.EqualTo(mesh.triangles));
        foreach (var (corner, before) in back.corners.Zip(mesh.corners))
        {
            Assert.That(Vector3.Distance(corner.position, before.position), Is.LessThan(0.001f));
            // The position is evened out first, so that light, edges, paint and the rest have to
            // match exactly.
            Assert.That(corner with { position = before.position }, Is.EqualTo(before));
        }
    }

    [Test]
    public void WhereNobodyLooksAFigureIsLightAndKnowsItsMeasures()
    {
        var figures = new BundleWriter("figures");
        figures.Add("pawn", Figure.StandIn);
        Figure Read(bool isSeen)
        {
            var source = new BundleSource { isSeen = isSeen };
            source.Add(figures);
            return (Figure)source.Read("figures", "pawn")!;
        }
        var (seen, unseen) = (Read(true), Read(false));
        Assert.That(seen.near.triangles, Is.Not.Empty);
        Assert.That(unseen.near.triangles.Concat(unseen.far.triangles).Concat(unseen.shadow.triangles), Is.Empty);
        Assert.That(unseen.near.BoxesByBone(), Is.EqualTo(seen.near.BoxesByBone()));
        Assert.That(unseen.near.corners[0], Is.EqualTo(seen.near.corners[0]));
    }
}
