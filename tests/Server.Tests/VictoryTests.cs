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
                    Meet(game, seed + 10 * tries);
                    MissionOffer.GenerateMissions(GameController.ActiveWarband);
                    MissionOffer.RequestCampaignWarband(GameController.ActiveWarband, _ => { });
                    game.Until(() => GameController.ActiveWarband.Missions.Exists(mission => mission.campaign));
                    won += Fight(game, choose(GameController.ActiveWarband), stepsPerSecond) ? 1 : 0;
                }
            game.Until(() => MatchesApi.pendingRequests.Count == 0);
            Assert.That(Reported.Victories(server, GameController.ActiveWarband.GetId()).GetAwaiter().GetResult(), Is.EqualTo(won));
        }
        finally { server.DisposeAsync().AsTask().GetAwaiter().GetResult(); }

        MissionData Attacked(WarbandData warband) => warband.Missions.Find(mission => mission is { IsAttack: true, campaign: false })!;
        MissionData Defended(WarbandData warband) => warband.Missions.Find(mission => !mission.IsAttack)!;
        MissionData Guarded(WarbandData warband) => warband.Missions.Find(mission => mission.campaign)!;
    }

    /// <summary>The line is cut before strangers join, and the game closed before it is whole again. Next time the warband goes first.</summary>
    [Test]
    public void AnEveningWithoutALineCounts()
    {
        var server = TestServer.Start().GetAwaiter().GetResult();
        try
        {
            var computer = new Computer();
            using (var game = new TestGame(server, computer))
            {
                game.SignIn("ansis@korvessa.example", "t.login.create");
                var rivals = Meet(game, seed: 1);
                game.IsCut = true;
                for (int won = 0; won < 2;)
                {
                    Arm(game, seed: 10);
                    won += Fight(game, new() { scenarioType = ScenarioType.Skirmish, opponent = rivals[0] }) ? 1 : 0;
                }
            }
            using (var game = new TestGame(server, computer))
            {
                game.SignIn();
                game.Until(() => MatchesApi.pendingRequests.Count == 0);
                Assert.That(Reported.Victories(server, Api.GetIDFromURI(SaveData.GetWarbandURI(0))).GetAwaiter().GetResult(), Is.EqualTo(2));
            }
        }
        finally { server.DisposeAsync().AsTask().GetAwaiter().GetResult(); }
    }

    /// <returns>Whom the player may fight, as the server has lent them.</returns>
    static List<WarbandApiData> Meet(TestGame game, int seed)
    {
        var warband = Arm(game, seed);
        game.Until(() => warband.uri != "");
        warband.Pool.Clear();
        WarbandApi.FetchWarbands(warband);
        game.Until(() => warband.Pool.Count > 0);
        return warband.Pool;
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
        return warband;
    }

    /// <returns>Whether the player has won.</returns>
    static bool Fight(TestGame game, MissionData mission, int stepsPerSecond = 20)
    {
        MissionOffer.Choose(GameController.ActiveWarband, mission);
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
}
