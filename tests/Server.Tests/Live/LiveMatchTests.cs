using System.Diagnostics;

namespace Korvessa.Tests.Live;

public class LiveMatchTests
{
    [Test]
    public void BothGamesEndAlikeWordForWord([Values(0, 10)] int losses)
    {
        using var live = new LiveGames(seed: 7, losses: losses);
        foreach (var game in live.games) game.world.log.Written += line => { if (!line.Text.Contains("bundle") && !line.Text.Contains("piece of wood") && !line.Text.Contains("no movement") && (line.Level != LogLevel.Info || line.Text.Contains("line"))) TestContext.Out.WriteLine($"{Array.IndexOf(live.games, game)} {game.world.clock.RealTime:0.0} {line.Level}: {line.Text}"); };
        var watch = Stopwatch.StartNew();
        int frame = 0;
        bool done = live.RunUntil(() => live.games.All(game => game.fought.Count >= 5), 20000, () => { if (losses > 0 && ++frame % 600 == 0) live.games[frame / 600 % 2].link.Cut(); });
        TestContext.Out.WriteLine($"{watch.ElapsedMilliseconds} ms, waited {live.waited}, {live.games[0].world.clock.RealTime} s, lost {live.games[0].link.Lost} of {live.games[0].link.Passed}, cuts {live.games[0].link.Cuts}");
        foreach (var game in live.games) foreach (var (report, tale) in game.fought) TestContext.Out.WriteLine(Json.Write(report));
        Assert.That(done);
        foreach (var (one, other) in live.games[0].fought.Zip(live.games[1].fought)) Assert.That(one.tale, Is.EqualTo(other.tale));
    }
}
