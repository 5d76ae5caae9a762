/*
 * Starts the game from its entry scene in a simulated world and checks how the logo gives way to
 * the start menu. StartGame builds that world over the given storage, and each test then runs it
 * until a condition holds or five seconds have passed. The tests differ in what they add: key
 * presses, an old record in storage, or nothing.
 */
namespace Korvessa.Tests;

public class StartTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items", "warbands", "icons/custom");

    /// <summary>
    /// Storage and bundles are set before the scene loads, so files a test has written are there
    /// for the start to find. The caller disposes the world.
    /// </summary>
    static World StartGame(Storage files)
    {
        var world = new World { storage = files, bundles = content };
        GameInterface.Prepare(world);
        world.LoadScene("entry");
        return world;
    }

    [TestCase(Key.K)]
    [TestCase(Key.Space)] // a button of the menus too
    public void AnyKeyEndsTheLogo(Key key)
    {
        using var world = StartGame(new MemoryStorage());
        Assert.That(world.RunUntil(() => world.Find<LogoDisplay>().Exists(), seconds: 5), "there is no logo");
        double begin = world.clock.RealTime;
        // Down on even turns and up on odd ones, one frame each: three whole presses, and the key
        // ends released.
        for (int i = 0; i < 6; i++)
        {
            world.Part<Input>().ReportKey(key, isDown: i % 2 == 0);
            world.Run(frames: 1);
        }
        Assert.That(world.RunUntil(() => !world.Find<LogoDisplay>().Exists(), seconds: 5));
        // Without keys the logo also gives way within five seconds, so only this tighter bound
        // shows that the keys ended it.
        Assert.That(world.clock.RealTime - begin, Is.LessThan(1));
    }

    /// <summary>The first versions wrote them down in another way, and the logo is shown before anything else.</summary>
    [Test]
    public void ReportsOfOldBattlesAreStillSent()
    {
        var files = new MemoryStorage();
        files.Write($"{files.Folder}/match.json", """{"requests":[{"player_warband_id":7,"opponent_warband_id":5}]}""");
        using var world = StartGame(files);
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "start", seconds: 5));
        Assert.That(MatchesApi.pendingRequests.Select(report => report.opponent_warband_id), Is.EqualTo(new[] { 5 }));
    }

    [Test]
    public void LeadsThroughTheLogoToTheFirstPage()
    {
        using var world = StartGame(new MemoryStorage());
        Assert.That(world.RunUntil(() => MenuSystem.GetActiveMenuScreenName() == "start", seconds: 5), string.Join(",", world.Scenes.Select(scene => scene.Name)));
        world.Run(seconds: 1);
        Assert.That(world.Find<LoadingScreen>().Exists(), Is.False);
    }
}
