using Korvessa.Content;

namespace Korvessa.Tests;

public class DioramaTests
{
    static readonly Stage stage = DioramaWorkshop.Build(new RoadToKorvessa(), 13, 13);

    [Test]
    public void ComesOutTheSameEachTime() => Assert.That(Bytes(DioramaWorkshop.Build(new RoadToKorvessa(), 13, 13)), Is.EqualTo(Bytes(stage)));

    static byte[] Bytes(Stage stage)
    {
        using var memory = new MemoryStream();
        using (var writer = new BinaryWriter(memory)) stage.Write(writer);
        return memory.ToArray();
    }

    [Test]
    public void FiguresStandOnGroundAndInNothing()
    {
        var figures = stage.points.Where(point => point.Name.StartsWith("own") || point.Name.StartsWith("foe")).ToArray();
        Assert.That(figures, Has.Length.GreaterThanOrEqualTo(10));
        foreach (var (name, at, _) in figures)
        {
            Assert.That(stage.blocks.Any(block => block.walkable && Math.Abs(block.centre.Y + block.half.Y - at.Y) < 0.1f && Over(block, at, 0)), $"{name} has ground below it");
            Assert.That(stage.blocks.Where(block => block.layer == Layers.Obstacles && Over(block, at, 0.7f)
                && block.centre.Y + block.half.Y > at.Y + 0.2f && block.centre.Y - block.half.Y < at.Y + 3), Is.Empty, $"{name} stands in something");
        }
    }

    static bool Over(Block block, Vector3 at, float around)
    {
        var local = Vector3.Abs(Vector3.Transform(at with { Y = block.centre.Y } - block.centre, Quaternion.Conjugate(block.rotation)));
        return local.X < block.half.X + around && local.Z < block.half.Z + around;
    }

    [Test]
    public void EachViewHasATarget()
    {
        var names = stage.points.Select(point => point.Name).ToHashSet();
        var views = names.Where(name => name.StartsWith("view ") && !name.EndsWith(" target")).ToArray();
        Assert.That(views, Has.Length.GreaterThanOrEqualTo(4));
        Assert.That(views.Where(view => !names.Contains(view + " target")), Is.Empty);
    }
}
