namespace Korvessa.Tests;

/// <summary>Whole battles as the game fights them, from the search for an opponent to the board on which the victory stands.</summary>
public class VictoryTests
{
    /// <summary>Each way in which an opponent comes from the server, at the pace of slow and of quick machines.</summary>
    [TestCase(20, 1)]
    [TestCase(60, 2)]
    [TestCase(144, 3)]
    public void HonestVictoriesCount(int stepsPerSecond, int seed)
    {
        var server = TestServer.Start().GetAwaiter().GetResult();
        server.clock.Advance(TimeSpan.FromDays(91)); // by now nobody is believed without the server's seal
        try
        {
            using var game = new TestGame(server, new Computer());
            game.SignIn("ansis@korvessa.example", "t.login.create");
            int won = 0;
            foreach (var choose in (Func<WarbandData, MissionData>[])[Attacked, Defended, Guarded])
                for (int tries = 0, before = won; won == before; tries++)
                {
                    Assert.That(tries, Is.LessThan(6), "nobody ever wins");
                    won += Fight(game, choose, stepsPerSecond, seed + 10 * tries) ? 1 : 0;
                }
            game.Until(() => MatchesApi.pendingRequests.Count == 0);
            server.clock.Advance(TimeSpan.FromSeconds(5));
            int warband = GameController.ActiveWarband.GetId();
            Assert.That(() => server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM reports WHERE state = 0")), Is.Zero.After(60_000, 50));
            Assert.That(server.Get<Store>().Read(data => data.Number($"SELECT SUM(count) FROM victories WHERE warband = {warband}")), Is.EqualTo(won));
        }
        finally { server.DisposeAsync().AsTask().GetAwaiter().GetResult(); }

        MissionData Attacked(WarbandData warband) => warband.Missions.Find(mission => mission is { IsAttack: true, campaign: false })!;
        MissionData Defended(WarbandData warband) => warband.Missions.Find(mission => !mission.IsAttack)!;
        MissionData Guarded(WarbandData warband) => warband.Missions.Find(mission => mission.campaign)!;
    }

    /// <returns>Whether the player has won.</returns>
    static bool Fight(TestGame game, Func<WarbandData, MissionData> choose, int stepsPerSecond, int seed)
    {
        var warband = Arm(game, seed);
        warband.Pool.Clear();
        WarbandApi.FetchWarbands(warband);
        game.Until(() => warband.Pool.Count > 0);
        MissionOffer.GenerateMissions(warband);
        MissionOffer.RequestCampaignWarband(warband, _ => { });
        game.Until(() => warband.Missions.Exists(mission => mission.campaign));
        MissionOffer.Choose(warband, choose(warband));
        game.world.stepsPerSecond = stepsPerSecond;
        GameController.Instance.LoadGame();
        game.Until(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro);
        var battle = BattleController.Current;
        var side = (LocalPlayer)battle.GetLocalPlayer()!;
        side.isLedByComputer = true;
        battle.StartPlaying();
        Assert.That(game.world.RunUntil(() => battle.GetState() == GameState.GameOver, 50_000));
        battle.Host.IsActive = false;
        GameController.MatchFinished();
        game.world.stepsPerSecond = 20;
        return side.isWinner;
    }

    /// <summary>Eight who have lost lately, so that they meet weaker ones; one of them is in bed.</summary>
    static WarbandData Arm(TestGame game, int seed)
    {
        if (GameController.GetActiveWarband() == null) Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var warband = GameController.ActiveWarband;
        (warband.characters, warband.WinRate, warband.currentMission) = (DataWorld.Found(game.world, "vandmark", seed, power: 300).characters, -Matching.MostStreak, 9);
        warband.characters[^1].injury = 3;
        game.Finish(warband.RefreshCharacterAttributes());
        GameController.Instance.Save(false);
        game.Until(() => warband.uri != "");
        return warband;
    }
}
