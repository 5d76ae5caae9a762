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

    /// <summary>Whoever is sent the file sees what was asked of the server just before it broke, and no more than that of an evening's talk.</summary>
    [Test]
    public void WhatWasAskedOfTheServerIsKeptButNotEveryTurn()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-log").FullName;
        using (var log = new LogFile(folder))
        {
            for (int turn = 0; turn < 20_000; turn++)
            {
                log.Write(new LogLine(LogLevel.Info, "StartTurn: Brom of Lantern Oath"));
                log.Write(new LogLine(LogLevel.Info, $"https://friends.example:8888/api/v1.8/warbands/{turn}"));
            }
            log.Write(new LogLine(LogLevel.Error, "It broke off"));
        }
        string file = Path.Combine(folder, "log.txt");
        var lines = File.ReadAllLines(file);
        Assert.That(lines[0], Does.Contain("Korvessa"));
        Assert.That(lines[^1], Does.EndWith("Error: It broke off"));
        Assert.That(lines[^1001..^1].Select(line => line.Split('/')[^1]), Is.EqualTo(Enumerable.Range(19_000, 1000).Select(turn => $"{turn}")));
        Assert.That(File.ReadAllText(file), Does.Not.Contain("Brom"));
        Assert.That(new FileInfo(file).Length, Is.LessThan(100_000));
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
