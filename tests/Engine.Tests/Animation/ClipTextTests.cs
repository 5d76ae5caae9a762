namespace Korvessa.Tests;

public class ClipTextTests
{
    [TestCase("idle loops soon", "t:1: expected a number, found \"soon\"")]
    [TestCase("idle loops 1\nidle @0 : knee 4", "t:2: expected one of Body, ")]
    [TestCase("idle loops 1\nidle @0 : torso 1 2 3 4", "t:2: expected one to three numbers")]
    [TestCase("idle loops 1\nidle @0", "t:2: expected a pose after \":\" or \"event\"")]
    [TestCase("idle hops 1", "t:1: expected @, loops, lasts")]
    [TestCase("idle @0 : torso 1", "t: idle needs a length")]
    [TestCase("hit lasts 0.5\nhit @0.6 : torso 1", "t: hit has something at 0.6 s, but is over after 0.5 s")]
    [TestCase("hit/sword @0.6 : torso 1", "t: hit/sword belongs to \"hit\", and there is no such movement")]
    public void SaysWhereAndWhatIsWrong(string text, string start) =>
        Assert.That(() => ClipText.Read(text, "t"), Throws.TypeOf<InvalidDataException>().With.Message.Contains(start));

    [Test]
    public void AMovementIsTheSameAfterPacking()
    {
        var book = ClipText.Read("""
            idle loops 2.8   # breathing
            idle @0 : torso 1 0 -10; level 38 0 46
            nod varies idle when mood 2
            nod @1 : head 20
            idle/sword @0 : armR 26
            climb lasts 2
            climb answers climb, go up
            climb moves 0 1.3 0
            climb @0 : armR 90
            climb @1 event half way
            """, "t");
        using var file = new MemoryStream();
        book.Write(new BinaryWriter(file));
        file.Position = 0;
        var read = ClipBook.Read(new BinaryReader(file));

        Assert.That(read.Answering("go up", new Dictionary<string, int>()), Is.SameAs(read.clips[3]));
        Assert.That(read.clips[3].motion, Is.EqualTo(new Vector3(0, 1.3f, 0)));
        Assert.That(read.clips[3].events, Is.EqualTo(new[] { new ClipEvent(1, "half way") }));
        Assert.That(read.InLayer("idle", "sword")!.At(0)[Bone.ArmR].X, Is.EqualTo(26));
        var idle = read.Loop(new Dictionary<string, int>())!;
        Assert.That(idle.At(0)[Bone.Torso], Is.EqualTo(new Vector3(1, 0, -10)));
        Assert.That(read.Round(idle, new Dictionary<string, int> { ["mood"] = 2 }).name, Is.EqualTo("nod"));
    }
}
