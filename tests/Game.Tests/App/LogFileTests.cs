namespace Korvessa.Tests;

public class LogFileTests
{
    [Test]
    public void TheLogOfTheGameBeforeIsKept()
    {
        string folder = Path.Combine(Path.GetTempPath(), $"korvessa-log-{Guid.NewGuid():N}");
        string[] Lines(string file) => File.ReadAllLines(Path.Combine(folder, file));
        using (var first = new LogFile(folder))
        using (new LogFile(folder)) first.Write("It broke off"); // a second game began meanwhile
        Assert.That(Lines("log.before.txt")[0], Does.EndWith("Korvessa " + VersionText.GetVersionString()));
        Assert.That(Lines("log.before.txt")[^1], Does.EndWith("It broke off"));
        Assert.That(Lines("log.txt")[^1], Does.Not.EndWith("It broke off"));
        Directory.Delete(folder, recursive: true);
    }

    [Test]
    public void WhereNothingCanBeKeptOnePlaysWithoutALog()
    {
        string file = Path.GetTempFileName();
        using (var log = new LogFile(file)) log.Write("There is no folder of this name");
        Assert.That(new FileInfo(file).Length, Is.Zero);
        File.Delete(file);
    }
}
