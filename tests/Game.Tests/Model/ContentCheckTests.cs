namespace Korvessa.Tests;

public class ContentCheckTests
{
    [Test]
    public void TheContentHasNoFaults()
    {
        using var world = DataWorld.Make();
        Assert.That(ContentCheck.Faults(), Is.Empty);
        Assert.That(world.log.Errors, Is.Empty);
    }
}
