namespace Korvessa.Tests.Live;

public class LiveMatchTests
{
    [Test]
    public void BothGamesEndAlikeWordForWord()
    {
        using var live = new LiveGames(seed: 7);
        Assert.That(live.RunUntil(() => live.games.All(game => game.fought.Count >= 2), seconds: 5000), "they never came to an end");
        foreach (var (one, other) in live.games[0].fought.Zip(live.games[1].fought)) Assert.That(one.tale, Is.EqualTo(other.tale));
    }
}
