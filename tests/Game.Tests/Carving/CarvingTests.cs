using Korvessa.Content;

namespace Korvessa.Tests;

public class CarvingTests
{
    static readonly Dictionary<string, Shape> shapes = new()
    {
        ["box"] = Shape.Box(new(1, 2, 3), topWidth: 0.5f),
        ["loft"] = Shape.Loft(9, 0.3f, [new(0, 1), new(1, 2, 1, 0.3f), new(2, 0.5f)]),
        ["ball"] = Shape.Ball(8, 4, new(1, 2, 1)),
        ["prism"] = Shape.Prism(0.5f, new(0, 0), new(2, 0), new(2, 2), new(1, 0.5f), new(0, 2)), // with an inward corner
        ["sheet"] = Shape.Sheet(5, 3, 0.1f, (u, v) => new(u * 2, MathF.Sin(u * 3), v)),
        ["coarser loft"] = Shape.Turned(12, new(0, 1), new(1, 1.01f), new(2, 1)).Coarser(0.05f, 4),
        ["coarser sheet"] = Shape.Sheet(12, 6, 0.1f, (u, v) => new(u * 2, MathF.Sin(u * 3), v)).Coarser(0.05f, 4),
    };

    [Test]
    public void SolidsAreClosedAndSeenFromOutside(
        [Values("box", "loft", "ball", "prism", "sheet", "coarser loft", "coarser sheet")] string name,
        [Values] bool rightHanded, [Values] bool plain)
    {
        var carving = new Carving(1) { rightHanded = rightHanded, plain = plain };
        carving.Add(shapes[name], Matrix4x4.CreateScale(1, 1, -1) * Matrix4x4.CreateTranslation(5, 6, 7), new Paint(Color.White));
        var mesh = carving.ToMesh();
        var (areas, volume) = Measure(mesh);
        Assert.That(areas.Length(), Is.LessThan(1e-3f), "the faces of a closed solid point everywhere alike");
        Assert.That(volume, Is.GreaterThan(0.01f), "clockwise from outside in left-handed axes");
    }

    static (Vector3 areas, float volume) Measure(Mesh mesh)
    {
        var areas = Vector3.Zero;
        float volume = 0;
        for (int i = 0; i < mesh.triangles.Length; i += 3)
        {
            Vector3 a = mesh.corners[mesh.triangles[i]].position - mesh.low,
                b = mesh.corners[mesh.triangles[i + 1]].position - mesh.low, c = mesh.corners[mesh.triangles[i + 2]].position - mesh.low;
            areas += Vector3.Cross(b - a, c - a);
            volume += Vector3.Dot(a, Vector3.Cross(b, c)) / 6;
        }
        return (areas, volume);
    }

    [Test]
    public void EveryCornerKnowsItsDistanceToEachEdge()
    {
        var carving = new Carving(1);
        carving.Add(Shape.Box(1, 2, 3), Matrix4x4.Identity, new Paint(Color.White, Bevel: 0.1f));
        var top = carving.corners.Where(corner => corner.normal.Y > 0.9f).ToList();
        Assert.That(top, Has.Count.EqualTo(4));
        foreach (var corner in top)
        {
            // Half of the edges touch a corner; the other two lie a whole width and a whole depth away.
            float[] distances = [corner.edges.X, corner.edges.Y, corner.edges.Z, corner.edges.W];
            Assert.That(distances.Order(), Is.EqualTo(new[] { 0, 0, 10, 30f }).Within(1e-3f));
        }
    }

    [Test]
    public void FlatAndInwardEdgesShowNoBevel()
    {
        var carving = new Carving(1);
        // An angle iron: the edge in its inner corner must not shine.
        carving.Add(Shape.Prism(1, new(0, 0), new(3, 0), new(3, 1), new(1, 1), new(1, 3), new(0, 3)), Matrix4x4.Identity, new Paint(Color.White));
        var inner = carving.corners.Where(corner => corner.position is { X: 1, Y: 1 } && Math.Abs(corner.normal.Z) < 0.1f).ToList();
        Assert.That(inner, Has.Count.EqualTo(4));
        Assert.That(inner.Select(corner => Math.Min(corner.edges.Y, corner.edges.W)), Has.All.GreaterThan(1));
    }

    [Test]
    public void AWallDarkensTheCornerAtItsFoot()
    {
        var carving = new Carving(1);
        carving.AddSurface(20, 20, (u, v) => new(u * 8 - 4, 0, v * 8 - 4), Matrix4x4.Identity, _ => Color.White, Finish.Stone);
        carving.Add(Shape.Box(0.4f, 4, 8), new Vector3(0, 2, 0), new Paint(Color.White));
        Occlusion.Town.Bake(carving);
        float At(float x) => carving.corners.Where(corner => corner.finish == Finish.Stone && Math.Abs(corner.position.Z) < 1)
            .MinBy(corner => Math.Abs(corner.position.X - x)).openness;
        Assert.That(At(3), Is.EqualTo(1).Within(0.01f));
        Assert.That(At(0.4f), Is.InRange(0.12f, 0.75f));
    }
}
