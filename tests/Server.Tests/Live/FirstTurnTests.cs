namespace Korvessa.Tests.Live;

/// <summary>Nobody has done anything yet, and one of the two spoils the match: by silence, or by a word that has no place in it.</summary>
public class FirstTurnTests
{
    [TestCase(true, -1, Description = "he has the first turn, and never acts")]
    [TestCase(false, 0, Description = "he speaks in the other's first turn, as if it were his")]
    [TestCase(false, 1, Description = "he speaks too early, and says what can't be")]
    [TestCase(true, 4, Description = "he has the first turn, and calls it another")]
    public void WhoeverSpoilsItHasLost(bool begins, int group)
    {
        using var live = new LiveGames(seed: 43, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting && Array.TrueForAll(live.games, game => Battle(game)?.GetState() == GameState.Playing), 300));
        int first = Battle(live.games[0])!.GetRuleset().ActivePlayer.IsLocal ? 0 : 1;
        var (spoiler, honest) = begins ? (live.games[first], live.games[1 - first]) : (live.games[1 - first], live.games[first]);
        spoiler.Do(() =>
        {
            BattleController.Current.Host.IsActive = false;
            GameSocket.Instance!.ClearMsgTimer();
            for (int order = 0; group >= 0 && order < 5; order++) GameSocket.SendAction(order, group, new ActionData { type = "finish" });
        });
        Assert.That(live.RunUntil(() => honest.fought.Count > 0, 200), "he waits for ever");
        Assert.That(honest.fought[0].report.WinningSide, Is.Zero);
        Assert.That(live.Blamed(), Is.EqualTo(spoiler));
    }

    static BattleController? Battle(LiveGames.Game game) => game.world.Find<BattleController>();
}
