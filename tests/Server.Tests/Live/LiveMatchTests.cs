using System.Globalization;
using QN.Tech;

namespace Korvessa.Tests.Live;

public class LiveMatchTests
{
    const int CutsAMatch = 10;

    /// <summary>More of them, by "LIVE_MATCHES=100 ./test", take their time.</summary>
    static readonly int matches = int.Parse(Environment.GetEnvironmentVariable("LIVE_MATCHES") ?? "2", CultureInfo.InvariantCulture);

    /// <summary>And the victory counts, even if their games keep back whose it is.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void BothGamesEndAlikeWordForWord(bool sayWhoTheyAre)
    {
        using var live = new LiveGames(seed: 7);
        foreach (var game in live.games) live.KeepWarband(game, sayWhoTheyAre);
        live.Fight(matches: 1);
        live.Prove(matches: 1);
        Assert.That(live.server.Get<Store>().Read(data => data.All($"SELECT warband, count FROM victories", row => (row.GetInt32(0), row.GetInt32(1)))),
            Is.EqualTo(new[] { (live.games[live.games[0].fought[0].report.WinningSide].warband, 1) }));
    }

    /// <summary>Whoever is the slower one may find only a part of the match, as a liar would have left it.</summary>
    [Test]
    public void OfTwoServersThatJudgeAMatchOnlyTheFirstCounts()
    {
        using var live = new LiveGames(seed: 7, size: 3);
        live.Fight(matches: 1);
        live.Prove(matches: 1);
        var archive = live.server.Get<MatchArchive>();
        var match = archive.Find(live.server.Get<Store>().Read(data => data.Text($"SELECT id FROM live_matches WHERE ended > 0")))!;
        Assert.That(archive.Judge(match, new(Winner: 0, "somebody acts out of turn")).Result, Is.False, "nobody is told of it");
    }

    /// <summary>Two friends have said "now!", and each opens a match before his game hears of the other's.</summary>
    [Test]
    public void WhoeverAskAtOnceMeet()
    {
        using var live = new LiveGames(seed: 7, size: 3);
        Assert.That(live.RunUntil(() => live.games[1].IsUpToDate, 10));
        live.games[1].Do(() => GameSocket.UpdateState(ClientState.Busy)); // whoever is busy hears of no offers
        Assert.That(live.RunUntil(() => live.IsFighting, GameSocket.MATCH_WAIT_TIME / 2));
        live.Fight(matches: 1);
    }

    /// <summary>Else whoever is about to lose could take the victory from the other.</summary>
    [Test]
    public void AVictoryOverAWarbandThatWasGivenUpCounts()
    {
        using var live = new LiveGames(seed: 7, size: 3);
        foreach (var game in live.games) live.KeepWarband(game);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        foreach (var game in live.games) game.player.Ask("DELETE", $"/warbands/{game.warband}").Wait();
        live.Fight(matches: 1);
        live.Prove(matches: 1);
        Assert.That(live.server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM victories")), Is.EqualTo(1));
    }

    [Test]
    public void AMatchOutlivesItsServer()
    {
        using var live = new LiveGames(seed: 13);
        int frames = 0;
        live.Fight(matches: 1, () =>
        {
            if (live.IsFighting && ++frames == 600) live.LoseServer();
        });
        Assert.That(frames, Is.GreaterThan(600));
    }

    /// <summary>The server that holds the match dies when the battle is over in one game, and with it all that was told there.</summary>
    /// <param name="hasRepeated">Whether the other's game comes to its end later, and has told the match anew by then.</param>
    [TestCase(true)]
    [TestCase(false)]
    public void AMatchThatIsMovedAtItsEndCounts(bool hasRepeated)
    {
        using var live = new LiveGames(seed: 7, size: 3);
        foreach (var game in live.games) live.KeepWarband(game);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        bool isMoved = false;
        foreach (var game in live.games) game.Do(() => BattleController.Current.decided += () =>
        {
            if (isMoved) return;
            isMoved = true;
            live.MoveMatch();
            if (hasRepeated) live.games.First(other => other != game).Do(() => GameSocket.Instance!.AskForMissing());
        });
        live.Fight(matches: 1);
        live.Prove(matches: 1);
        Assert.That(live.server.Get<Store>().Read(data => data.All($"SELECT warband FROM victories", row => row.GetInt32(0))),
            Is.EqualTo(new[] { live.games[live.games[0].fought[0].report.WinningSide].warband }));
    }

    /// <summary>The other never comes back, and nobody can say what he had done until then.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void WhoeverStaysInAMatchThatWasMovedIsBelieved(bool givesUp)
    {
        using var live = new LiveGames(seed: 7, size: 3);
        var (honest, lost) = (live.games[0], live.games[1]);
        foreach (var game in live.games) live.KeepWarband(game);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, 40);
        live.MoveMatch();
        lost.Do(GameSocket.Disconnect);
        live.RunUntil(() => false, 10);
        if (givesUp) honest.Do(GameSocket.AbortGame);
        else Assert.That(live.RunUntil(() => honest.fought.Count > 0, 100));
        live.Prove(matches: 1);
        Assert.That(live.server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM victories WHERE warband = {lost.warband}")), Is.Zero);
    }

    /// <summary>The battle has gone on since then, so he hasn't waited in vain.</summary>
    [Test]
    public void WhoeverGivesUpAfterTheMatchWasMovedHasLeft()
    {
        using var live = new LiveGames(seed: 37, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        // Both let their turns pass, half a minute each: by the end of this test not even the first round is over.
        foreach (var game in live.games) game.Do(() => BattleController.Current.GetLocalPlayer()!.isLedByComputer = false);
        live.RunUntil(() => false, 20);
        live.MoveMatch();
        live.RunUntil(() => false, 100);
        live.games[1].Do(GameSocket.AbortGame);
        Assert.That(live.RunUntil(() => live.games[0].fought.Count > 0, 30));
        Assert.That(live.Blamed(), Is.EqualTo(live.games[1]));
    }

    /// <summary>The other does nothing any more. Afterwards both games repeat what was done before, and that is no news.</summary>
    [Test]
    public void WhoeverWaitsInVainInAMatchThatWasMovedHasNotLeft()
    {
        using var live = new LiveGames(seed: 37, size: 3);
        var (silent, honest) = (live.games[0], live.games[1]);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, 40);
        silent.Do(() =>
        {
            BattleController.Current.Host.IsActive = false;
            GameSocket.Instance!.ClearMsgTimer();
        });
        live.RunUntil(() => false, 1);
        Assert.That(live.RunUntil(() => honest.IsWaiting, 300));
        live.MoveMatch();
        silent.link.isDead = true;
        silent.link.Cut();
        live.RunUntil(() => false, 20);
        silent.link.isDead = false;
        Assert.That(live.RunUntil(() => honest.fought.Count > 0, 300));
        Assert.That(live.Blamed(), Is.Null);
    }

    /// <summary>
    /// The server was brought up to date in the midst of it, and would fight the battle otherwise: it calls nobody a liar, and believes
    /// nobody who does.
    /// </summary>
    [TestCase(false)]
    [TestCase(true)]
    [Category(TestServer.OnFile)]
    public void NewRulesBlameNobody(bool isLiedTo)
    {
        using var live = new LiveGames(seed: 13, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, 30);
        live.server.Get<Store>().Write(data => data.Run($"UPDATE live_matches SET rules = 'those of yesterday'")).Wait();
        live.LoseServer();
        if (isLiedTo) live.games[1].link.lie = deed => deed.action.endHP++;
        Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.fought.Count > 0), 5000));
        live.server.clock.Advance(TimeSpan.FromSeconds(5));
        Assert.That(() => live.server.Get<Store>().Read(data => data.Number($"SELECT state FROM live_matches")), Is.EqualTo((int)ProofState.OtherRules).After(5000, 20));
        Assert.That(live.Blamed(), Is.Null);
    }

    /// <summary>One game is over, and the other hasn't heard all of it yet.</summary>
    [Test]
    public void ACutInTheLastTurnChangesNothing()
    {
        using var live = new LiveGames(seed: 23, size: 3);
        int cuts = 0;
        live.Fight(matches: 3, () =>
        {
            if (live.games[0].fought.Count == live.games[1].fought.Count || cuts == Math.Max(live.games[0].fought.Count, live.games[1].fought.Count)) return;
            foreach (var game in live.games) game.link.Cut();
            cuts++;
        });
        Assert.That(cuts, Is.EqualTo(3));
    }

    /// <summary>He looks at his warband on another device, while it fights here.</summary>
    [TestCase("attic")]
    [TestCase("")]
    public void WhoeverOpensHisGameElsewhereDisturbsNoMatch(string device)
    {
        using var live = new LiveGames(seed: 7, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        using var second = Talk.Enter(live.games[0].player, device: device).GetAwaiter().GetResult();
        live.Fight(matches: 1);
        live.Prove(matches: 1);
        Assert.That(live.Blamed(), Is.Null);
    }

    /// <summary>The second window finds on the disc that a match is on, as after a crash.</summary>
    [Test]
    public void WhoeverOpensHisGameTwiceDisturbsNoMatch()
    {
        using var live = new LiveGames(seed: 7, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        using var second = live.OpenAgain(live.games[0]);
        live.Fight(matches: 1, () => second.Step(LiveGames.Frame));
        live.Prove(matches: 1);
        Assert.That(live.Blamed(), Is.Null);
        Assert.That(string.Join(" ", second.log.Lines.Select(entry => entry.Text)), Does.Contain("rejoingame"));
        Assert.That(GameSettings.GetString("liveMatch", ""), Is.Empty, "at its next start it would say that the match was lost");
    }

    /// <summary>Whatever either of them does once it is fought to its end: the victory counts, and nobody is said to have left.</summary>
    [TestCase(false, "closes his game")]
    [TestCase(true, "closes his game")]
    [TestCase(false, "accuses")]
    [TestCase(true, "accuses")]
    [TestCase(true, "never says that it is over")]
    public void WhoeverHasFoughtToTheEndHasNotLeft(bool hasWon, string what)
    {
        using var live = new LiveGames(seed: 7, size: 3);
        foreach (var game in live.games) live.KeepWarband(game);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        foreach (var game in live.games) game.Do(() => BattleController.Current.decided += () =>
        {
            game.company.Host.IsActive = false; // one match is enough
            var battle = BattleController.Current;
            if (Scenario.Instance.GetWinningPlayer(battle.GetPlayers())!.IsLocal != hasWon) return;
            if (what == "closes his game") GameSocket.Disconnect();
            if (what == "accuses") GameSocket.Accuse();
            if (what == "never says that it is over") battle.Need<PVPManager>().IsEnabled = false;
        });
        live.RunUntil(() => live.server.Get<Store>().Read(data => data.Number($"SELECT ended FROM live_matches")) > 0, 600);
        live.Prove(matches: 1);
        Assert.That(live.Blamed(), Is.Null);
        Assert.That(live.server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM victories")), Is.EqualTo(1));
    }

    [Test]
    public void WhoeverClosesHisGameKeepsNobodyWaiting()
    {
        using var live = new LiveGames(seed: 17);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        GameSocket.Disconnect(); // of the game that was opened last
        Assert.That(live.RunUntil(() => live.games[0].fought.Count > 0, 30));
        Assert.That(live.games[0].fought[0].report.WinningSide, Is.Zero);
    }

    [Test]
    public void WhoeverIsCutOffIsMissedUntilHeIsBack()
    {
        using var live = new LiveGames(seed: 29);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        var line = live.games[0].world.Find<GameSocket>()!;
        Assert.That(live.RunUntil(() => line.OpponentsAbsence != null, 10, live.games[1].link.Cut));
        Assert.That(line.OpponentsAbsence, Is.InRange(50, 60));
        Assert.That(live.RunUntil(() => line.OpponentsAbsence == null, 15));
    }

    /// <summary>Else he would only have to do it while her line is bad.</summary>
    [TestCase(1)]
    [TestCase(20)]
    public void WhoeverPullsThePlugHasLeftThoughTheOthersLineIsCutToo(int after)
    {
        using var live = new LiveGames(seed: 37, size: 3);
        var (she, he) = (live.games[0], live.games[1]);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, 40);
        he.link.isDead = true;
        he.link.Cut();
        live.RunUntil(() => false, after);
        she.link.Cut();
        Assert.That(live.RunUntil(() => she.fought.Count > 0, 100));
        Assert.That(live.Blamed(), Is.EqualTo(he));
    }

    /// <summary>On another device he has changed his password, say, and here nobody knows him any more.</summary>
    [Test]
    public void WhoeverIsSignedOutIsNotHeldInHisMatch()
    {
        using var live = new LiveGames(seed: 37, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.server.Type("revoke", "bea@example.org", "entry").Wait();
        Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.fought.Count > 0), 600));
    }

    /// <summary>
    /// One of them does nothing any more, from the first turn on or later. His game has been rebuilt, and may complain of the other
    /// before that complains of him.
    /// </summary>
    /// <param name="cut">For how many seconds the other has no line, so that her last turn arrives late.</param>
    [TestCase(0, true)]
    [TestCase(0, false)]
    [TestCase(40, true)]
    [TestCase(40, false)]
    [TestCase(40, false, 12)]
    public void WhoeverIsSilentInHisTurnHasLost(int after, bool complainsHimself, int cut = 0)
    {
        using var live = new LiveGames(seed: 37, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, after);
        var (silent, honest) = (live.games[0], live.games[1]);
        if (cut > 0) Assert.That(live.RunUntil(() => silent.IsWaiting, 300));
        silent.Do(() =>
        {
            BattleController.Current.Host.IsActive = false;
            GameSocket.Instance!.ClearMsgTimer();
        });
        live.RunUntil(() => false, 1);
        if (honest.link.isDead = cut > 0) honest.link.Cut();
        Assert.That(live.RunUntil(() => honest.IsWaiting, 300));
        live.RunUntil(() => false, cut);
        honest.link.isDead = false;
        Assert.That(live.RunUntil(() => honest.fought.Count > 0, 115 - cut), Is.False, "he may think");
        if (complainsHimself) silent.Do(GameSocket.AbortGame);
        Assert.That(live.RunUntil(() => honest.fought.Count > 0, 30));
        Assert.That(honest.fought[0].report.WinningSide, Is.Zero);
        Assert.That(live.Blamed(), Is.EqualTo(silent));
    }

    /// <summary>He thinks for long, and then the server's own line fails.</summary>
    [Test]
    public void WhoeverCantBeHeardIsNotSilent()
    {
        using var live = new LiveGames(seed: 37, size: 3);
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        var (thinker, other) = (live.games[0], live.games[1]);
        thinker.Do(() => BattleController.Current.Host.IsActive = false);
        Assert.That(live.RunUntil(() => other.IsWaiting, 300));
        live.RunUntil(() => false, 100);
        foreach (var game in live.games)
        {
            game.link.isDead = true;
            game.link.Cut();
        }
        live.RunUntil(() => false, 22);
        foreach (var game in live.games) game.link.isDead = false;
        thinker.Do(() => BattleController.Current.Host.IsActive = true);
        live.Fight(matches: 1);
        Assert.That(live.Blamed(), Is.Null);
    }

    /// <summary>Nobody is taken for a liar, whatever he taps and whoever fights for him.</summary>
    [Test]
    public void EverybodyIsBelievedWhoIsHonest()
    {
        using var live = new LiveGames(seed: 19);
        foreach (var game in live.games) game.world.tasks.Start(Fiddle(new Fidget(19)));
        var dice = new GameRandom(19);
        live.Fight(matches, () =>
        {
            foreach (var game in live.games)
                (game.company.size, game.company.power, game.company.hasMasters) = (dice.Range(3, 9), dice.Range(0, 700), dice.Range(0, 2) == 0);
        });
        live.Prove(matches);
    }

    internal static IEnumerator<Wait> Fiddle(Fidget fidget)
    {
        while (true)
        {
            yield return Wait.Frame;
            if (BattleController.CurrentOrNull is not { } battle || battle.GetState() != GameState.Playing || World.Current.Find<Dialog>() != null) continue;
            var side = (LocalPlayer)battle.GetLocalPlayer()!;
            side.isLedByComputer = false;
            fidget.Fiddle(side);
        }
    }

    /// <summary>A tenth of all messages never arrives, whichever way they go, and each match is cut ten times.</summary>
    [Test]
    public void ABadLineChangesNoBattle()
    {
        using var live = new LiveGames(seed: 11, losses: 10);
        var dice = new GameRandom(11);
        int until = 0, cuts = 0;
        live.Fight(matches, () =>
        {
            if (live.games[0].fought.Count * CutsAMatch + CutsAMatch <= cuts || --until > 0 || !live.IsFighting) return;
            until = dice.Range(100, 700);
            live.games[dice.Range(0, 2)].link.Cut();
            cuts++;
        });
        live.Prove(matches);
        Assert.That(live.games.Sum(game => game.link.Lost), Is.GreaterThan(live.games.Sum(game => game.link.Passed) / 20));
        Assert.That(live.games.Sum(game => game.link.Cuts), Is.GreaterThanOrEqualTo(matches * CutsAMatch / 2));
    }

    /// <summary>What somebody else sends to the server, and what is said to the games about matches that aren't theirs.</summary>
    [Test]
    public void DamagedMessagesChangeNoBattle()
    {
        using var live = new LiveGames(seed: 17);
        var eve = live.server.Player("eve").GetAwaiter().GetResult();
        var vandal = new Vandal(eve);
        var damage = new Damage(seed: 5);
        var warband = Json.Read<WarbandRequest>(eve.WarbandText().GetAwaiter().GetResult()).data;
        string[] noise = [.. new[] { "gamefound", "gamefull", "gamestopped", "gameaborted", "action", "nogames", "rabbit" }
            .Select(type => Json.Write(new GameSession { type = type, sessionID = "that of others", mission = new() { opponent = warband } }))];
        for (int matches = 1; vandal.Sent < Damage.Times; matches++) live.Fight(matches, () =>
        {
            if (!live.IsFighting) return;
            string session = live.server.Get<Store>().Read(data => data.Text($"SELECT id FROM live_matches WHERE fate = ''"));
            for (int i = 0; i < 4; i++) vandal.Send(session, warband).GetAwaiter().GetResult();
            foreach (var game in live.games) game.link.noise.Enqueue(damage.To(noise[vandal.Sent / 4 % noise.Length]));
        });
        Assert.That(vandal.Expulsions, Is.Positive);
    }
}
