using System.Net.WebSockets;
using System.Security.Cryptography;

namespace Korvessa.Tests.Live;

/// <summary>What the server hears and says on the line to one game.</summary>
public class LineTests
{
    internal static async Task<MissionData> Mission(TestPlayer player) => Talk.Mission(Json.Read<WarbandRequest>(await player.WarbandText()).data);

    /// <summary>Lets Bob join what Ann has opened.</summary>
    internal static async Task<string> Begin(Talk annsLine, Talk bobsLine, TestPlayer ann)
    {
        var mission = await Mission(ann);
        await annsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission });
        string session = await bobsLine.HearOf("gamefound");
        await bobsLine.Say(new GameRequest { type = "joingame", sequence = 1, sessionID = session, mission = mission });
        await annsLine.Hear("gamestart");
        await bobsLine.Hear("gamestart");
        return session;
    }

    internal static string FateOf(TestServer server, string session) => server.Get<Store>().Read(data => data.Text($"SELECT fate FROM live_matches WHERE id = {session}"));

    [TestCase("moles", ExpectedResult = "gamefound")]
    [TestCase("", ExpectedResult = "nogames")]
    [TestCase("owls", ExpectedResult = "nogames")]
    public async Task<string> FriendsAreAmongThemselves(string word)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var bobsLine = await Talk.Enter(bob, "moles");
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = await Mission(bob) });
        await bobsLine.Hear("ack");
        using var annsLine = await Talk.Enter(ann, word);
        await annsLine.Say(new ServerMessage("findgame") { sequence = 2 });
        return Json.Read<ServerMessage>(await annsLine.Hear("gamefound", "nogames")).type;
    }

    [TestCase("barred")]
    [TestCase("given another password")]
    public async Task WhoeverHasToSignInAgainPlaysNoLonger(string what)
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        using var line = await Talk.Enter(ann);
        var another = new TestPlayer(ann.Server, (await ann.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "rabbitann"))).token);
        if (what == "barred") await server.Type("revoke", "ann@example.org", "entry");
        else await another.Ask("POST", "/accounts/password", new PasswordRequest { password = "badger" });
        server.clock.Advance(TimeSpan.FromSeconds(10));
        Assert.That(Assert.ThrowsAsync<IOException>(() => line.Hear("nothing"))!.Message, Does.StartWith("4001"));
    }

    /// <summary>They are written down with each match, and by the word among friends its tournament is looked for.</summary>
    [Test]
    public async Task NobodyComesWithWhatNoDatabaseKeeps()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        Assert.ThrowsAsync<IOException>(() => Talk.Enter(ann, rules: "2-\0"));
        using var annsLine = await Talk.Enter(ann, word: "mo\0les");
        using var bobsLine = await Talk.Enter(bob, word: "mo\0les");
        await Begin(annsLine, bobsLine, ann);
    }

    /// <summary>Else one who can't play takes each offer away, and its creator waits for nobody.</summary>
    [TestCase("his game is broken")]
    [TestCase("all his people are in bed")]
    [TestCase("none of them can stand")]
    public async Task WhoeverCantJoinTakesNoOfferAway(string why)
    {
        await using var server = await TestServer.Start();
        var (ann, bob, eve) = (await server.Player("ann"), await server.Player("bob"), await server.Player("eve"));
        using var annsLine = await Talk.Enter(ann);
        using (var evesLine = await Talk.Enter(eve))
        {
            await annsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = await Mission(ann) });
            string session = await evesLine.HearOf("gamefound");
            var crippled = await Mission(eve);
            if (why == "his game is broken") crippled.opponent!.type = "rabbits";
            else if (why == "all his people are in bed") crippled.opponent!.characters.ForEach(warrior => warrior.injury = 1);
            else crippled.opponent!.characters.ForEach(warrior => warrior.stats.AddHistory(Characteristic.Wounds, StatHistoryType.Injury, -60, "1i"));
            await evesLine.Say(new GameRequest { type = "joingame", sequence = 1, sessionID = session, mission = crippled });
            if (why == "his game is broken") Assert.ThrowsAsync<IOException>(() => evesLine.Hear("gamejoined"));
            else Assert.That(Json.Read<GameResponse>(await evesLine.Hear("gamejoined")).valid, Is.False);
        }
        using var bobsLine = await Talk.Enter(bob);
        await bobsLine.Say(new ServerMessage("findgame") { sequence = 2 });
        await bobsLine.Hear("gamefound");
    }

    /// <summary>The best people whom one can have, and some of everything in the chest. Whoever shows them without end is stopped all the same.</summary>
    [Test]
    public async Task TheStrongestFindAMatchToo()
    {
        await using var server = await TestServer.Start();
        var warband = await server.Get<GameWorlds>().Run(world =>
        {
            var founding = new Founding("saltreach", seed: 7) { power = 1_000_000 };
            GameWorlds.Finish(world, founding.Run());
            founding.Warband!.stash = [.. Equipment.GetItemManifest()!.entries.Where(item => item.valid).Select(item => new StashItemData { name = item.name, count = 10 })];
            return founding.Warband.CopyToApiData();
        });
        using var line = await Talk.Enter(await server.Player("ann"));
        int opened = 0;
        Assert.That(Assert.ThrowsAsync<IOException>(async () =>
        {
            for (; opened < 50; opened++)
            {
                await line.Say(new GameRequest { type = "creategame", sequence = opened + 1, mission = Talk.Mission(warband) });
                await line.Hear("gamecreated");
            }
        })!.Message, Does.Contain("too many messages"));
        Assert.That(opened, Is.InRange(5, 10));
    }

    /// <summary>Nobody does so much in a battle, and whoever tries has lost it.</summary>
    [TestCase(100, 8_500, Description = "long deeds")]
    [TestCase(3_000, 800, Description = "many deeds")]
    public async Task WhoeverFloodsAMatchLosesIt(int count, int letters)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        try
        {
            for (int order = 0; order < count; order++)
                await annsLine.Say(new ActionRequest
                {
                    sequence = order + 2, sessionID = session, order = order, action = new ActionData { type = "move", spell = RandomNumberGenerator.GetHexString(letters) },
                });
        }
        catch (Exception error) when (error is WebSocketException or IOException) { } // she was thrown out
        await server.Pass(bobsLine.Hear("gameaborted"));
        Assert.That(FateOf(server, session), Is.EqualTo("left by 0"));
    }

    /// <summary>Whoever stays the longer has won, even if he goes right behind the other.</summary>
    [TestCase(0)]
    [TestCase(1)]
    public async Task WhoeverLeavesFirstHasLost(int first)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        Talk[] lines = first == 0 ? [annsLine, bobsLine] : [bobsLine, annsLine];
        foreach (var line in lines)
        {
            await line.Quit();
            Assert.ThrowsAsync<IOException>(() => line.Hear("nothing"));
            server.clock.Advance(TimeSpan.FromSeconds(1));
        }
        Assert.That(() =>
        {
            server.clock.Advance(TimeSpan.FromSeconds(1));
            return FateOf(server, session);
        }, Is.EqualTo($"left by {first}").After((int)TestServer.patience.TotalMilliseconds, 20));
    }

    /// <summary>The other need not wait until somebody has taken the lobby's place.</summary>
    [TestCase("abortgame", ExpectedResult = "gameaborted")]
    [TestCase("", ExpectedResult = "opponentaway", Description = "his line is cut")]
    public async Task<string> WhoeverGoesIsMissedThoughTheLobbyIsSilent(string farewell)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        SilentLobby[] lobbies = [.. new[] { server, server.Second }.OfType<TestServer>().Select(one => one.Get<SilentLobby>())];
        foreach (var lobby in lobbies) lobby.Begin();
        if (farewell == "") bobsLine.Dispose();
        else await bobsLine.Say(new ServerMessage(farewell) { sequence = 2, sessionID = session });
        var news = annsLine.Hear("gameaborted", "gamestopped", "opponentaway");
        for (int i = 0; i < 200 && !news.IsCompleted; i++) // after some more time the match would end by itself
        {
            server.clock.Advance(TimeSpan.FromSeconds(0.5));
            await Task.WhenAny(news, Task.Delay(200));
        }
        foreach (var lobby in lobbies) lobby.End();
        return news.IsCompleted ? Json.Read<ServerMessage>(await news).type : "nothing";
    }

    /// <summary>The server's own line has failed, and not both games notice at once that it is back.</summary>
    [Test]
    public async Task OfTwoWhoWereLostTogetherTheSecondMayComeBackToo()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        string session;
        using (Talk annsLine = await Talk.Enter(ann), bobsLine = await Talk.Enter(bob)) session = await Begin(annsLine, bobsLine, ann);
        await server.Pass(seconds: 55);
        using var back = await Talk.Enter(ann);
        await back.Tell(new GameSession { type = "rejoingame", sequence = 2, sessionID = session });
        Assert.That(Json.Read<OpponentAway>(await server.Pass(back.Hear("opponentaway"))).seconds, Is.GreaterThan(30));
    }

    /// <summary>He is never silent for long, and his turn has no end.</summary>
    [Test]
    public async Task NobodyIsHeldForEverByWhoeverFidgets()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        var end = bobsLine.Hear("gameaborted");
        for (int order = 0; order < 7 && !end.IsCompleted; order++)
        {
            await annsLine.Say(new ActionRequest { sequence = order + 2, sessionID = session, order = order, action = new ActionData { type = "skip" } });
            await annsLine.Hear("ack");
            for (int i = 0; i < 60; i++) server.clock.Advance(TimeSpan.FromSeconds(1));
            await Task.Delay(100);
        }
        await server.Pass(end);
        Assert.That(FateOf(server, session), Is.EqualTo("left by 0"));
    }

    /// <summary>The end of her last turn was lost, and so is what she says to tell it again.</summary>
    [Test]
    public async Task WhoeverTellsTheRestAgainIsWaitedFor()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        int said = 1;
        await Say(annsLine, new ActionRequest { action = new() { type = "move" } });
        await Say(annsLine, new ServerMessage("endgame"));
        for (int i = 0; i < 3; i++)
        {
            for (int second = 0; second < 15; second++) server.clock.Advance(TimeSpan.FromSeconds(1));
            await Say(annsLine, new ServerMessage("rejoingame"));
        }
        await Say(annsLine, new ActionRequest { order = 1, action = new() { type = "finish" } });
        await Say(bobsLine, new ServerMessage("endgame"));
        Assert.That(FateOf(server, session), Is.EqualTo("fought"));

        async Task Say(Talk line, ServerMessage message)
        {
            (message.sequence, message.sessionID) = (++said, session);
            await line.Tell(message);
        }
    }

    /// <summary>Else nobody could tell it any more, neither to the other nor to whoever judges the match.</summary>
    [Test]
    public async Task WhoeverIsDoneIsHeardToTheEnd()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        await bobsLine.Tell(new EndOfMatch { sequence = 2, sessionID = session });
        await annsLine.Say(new EndOfMatch { sequence = 3, sessionID = session, told = 1 });
        Assert.That(await annsLine.HearOf("gamerejoined", "ack"), Is.EqualTo(session));
        Assert.That(FateOf(server, session), Is.Empty, "her only turn got lost");
        await annsLine.Say(new ActionRequest { sequence = 2, sessionID = session, action = new() { type = "finish" } });
        await annsLine.Tell(new EndOfMatch { sequence = 3, sessionID = session, told = 1 });
        Assert.That(FateOf(server, session), Is.EqualTo("fought"));
    }

    /// <summary>The opponent has left, and the word of it got lost.</summary>
    [Test]
    public async Task WhoeverFightsOnAloneHearsThatSheHasWon()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        await bobsLine.Say(new ServerMessage("abortgame") { sequence = 2, sessionID = session });
        await annsLine.Hear("gameaborted");
        await annsLine.Say(new ActionRequest { sequence = 2, sessionID = session });
        Assert.That(Json.Read<ServerMessage>(await annsLine.Hear("gameaborted", "gamestopped")).type, Is.EqualTo("gameaborted"));
    }

    /// <summary>Its end was kept, and only the word of it got lost. So the match is decided once more.</summary>
    [Test]
    public async Task TheFirstEndOfAMatchHolds()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        await server.Get<MatchArchive>().End(session, MatchFate.Fought, server.clock.GetUtcNow());
        await bobsLine.Tell(new ServerMessage("abortgame") { sequence = 2, sessionID = session });
        Assert.That(FateOf(server, session), Is.EqualTo(MatchFate.Fought));
    }

    /// <summary>He takes each match from somebody who would have fought it.</summary>
    [Test]
    public async Task WhoeverLeavesAgainAndAgainHasToPause()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        var mission = await Mission(ann);
        var pauses = new List<int>();
        for (int match = 0; pauses.Count < 2; match++)
        {
            await annsLine.Say(new GameRequest { type = "creategame", sequence = 2 * match + 1, mission = mission });
            string session = await bobsLine.HearOf("gamefound");
            await bobsLine.Say(new GameRequest { type = "joingame", sequence = 2 * match + 1, sessionID = session, mission = mission });
            string answer = await bobsLine.Hear("gamestart", "matchpause");
            if (Json.Read<ServerMessage>(answer).type == "gamestart")
            {
                await bobsLine.Say(new ServerMessage("abortgame") { sequence = 2 * match + 2, sessionID = session });
                await annsLine.Hear("gameaborted");
                continue;
            }
            pauses.Add(Json.Read<MatchPause>(answer).seconds);
            await annsLine.Say(new ServerMessage("abortgame") { sequence = 2 * match + 2, sessionID = session });
            await bobsLine.Hear("gamestopped");
            server.clock.Advance(TimeSpan.FromSeconds(pauses[^1] + 1));
        }
        Assert.That(pauses, Is.EqualTo(new[] { 300, 600 }));
    }

    /// <summary>He lies before anything has happened, and both say that the battle is over: a victory for nothing, again and again.</summary>
    [Test]
    public async Task NobodyIsFedWithVictories()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        var mission = await Mission(ann);
        mission.opponent!.id = await ann.Send(mission.opponent);
        int matches = 0;
        for (; matches < 9; matches++)
        {
            int sequence = 3 * matches + 1;
            await annsLine.Say(new GameRequest { type = "creategame", sequence = sequence, mission = mission });
            string session = await bobsLine.HearOf("gamefound");
            await bobsLine.Say(new GameRequest { type = "joingame", sequence = sequence, sessionID = session, mission = mission });
            if (Json.Read<ServerMessage>(await bobsLine.Hear("gamestart", "matchpause")).type == "matchpause") break;
            await bobsLine.Say(new ActionRequest { sequence = sequence + 1, sessionID = session, group = 7, action = new() { type = "finish" } });
            foreach (var line in new[] { annsLine, bobsLine }) await line.Say(new EndOfMatch { sequence = sequence + 2, sessionID = session });
            Assert.That(() =>
            {
                server.clock.Advance(TimeSpan.FromSeconds(1));
                return FateOf(server, session);
            }, Is.EqualTo("left by 1").After((int)TestServer.patience.TotalMilliseconds, 20));
        }
        Assert.That(matches, Is.EqualTo(3));
        Assert.That(server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM victories")), Is.Zero);
    }

    /// <summary>Each of them takes up room. Her friend says at once that he is done with each, and she comes to each by another line.</summary>
    [TestCase("comes to the end of one")]
    [TestCase("loses all of them with their server")]
    public async Task NobodyFightsManyMatchesAtOnce(string untilShe)
    {
        await using var server = await TestServer.Start();
        var (ann, bob, carl) = (await server.Player("ann"), await server.Player("bob"), await server.Player("carl"));
        var mission = await Mission(ann);
        var sessions = new List<string>();
        while (await Begins(ann)) { }
        Assert.That(sessions, Has.Count.EqualTo(5));
        Assert.That(await Begins(carl), Is.False, "he would wait for her friend as all the others do");
        if (untilShe == "comes to the end of one")
        {
            using var line = await Talk.Enter(ann, device: "attic");
            await line.Say(new GameSession { type = "rejoingame", sessionID = sessions[0] });
            await line.Tell(new EndOfMatch { sequence = 1, sessionID = sessions[0] });
        }
        else
        {
            await server.Restart();
            Assert.That(await Begins(ann), Is.False, "her game may come back to them");
            Assert.That(() =>
            {
                server.clock.Advance(TimeSpan.FromSeconds(5));
                return sessions.TrueForAll(session => FateOf(server, session) == MatchFate.BrokenOff);
            }, Is.True.After((int)TestServer.patience.TotalMilliseconds, 20));
        }
        Assert.That(await Begins(ann));

        async Task<bool> Begins(TestPlayer creator)
        {
            int sequence = 2 * sessions.Count + 1;
            using Talk line = await Talk.Enter(creator, device: "attic"), bobsLine = await Talk.Enter(bob, device: "tavern");
            await line.Say(new GameRequest { type = "creategame", sequence = sequence, mission = mission });
            var answer = Json.Read<ServerMessage>(await line.Hear("gamecreated", "serverfull"));
            if (answer.type == "serverfull") return false;
            await bobsLine.Say(new GameRequest { type = "joingame", sequence = sequence, sessionID = answer.sessionID, mission = mission });
            if (!Json.Read<GameResponse>(await bobsLine.Hear("gamejoined")).valid) return false;
            await bobsLine.Tell(new EndOfMatch { sequence = sequence + 1, sessionID = answer.sessionID });
            server.clock.Advance(TimeSpan.FromSeconds(5)); // for whoever says so much has to rest
            sessions.Add(answer.sessionID);
            return true;
        }
    }

    /// <summary>A line may die while the battle loads, on a train say. Whoever lets it die again and again takes matches from others all the same.</summary>
    [Test]
    public async Task WhoeverNeverGetsThereMayTryAgain()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var bobsLine = await Talk.Enter(bob);
        var mission = await Mission(bob);
        int matches = 0;
        for (bool mayPlay = true; mayPlay && matches < 20; matches += mayPlay ? 1 : 0)
        {
            await bobsLine.Say(new GameRequest { type = "creategame", sequence = matches + 1, mission = mission });
            string session = await bobsLine.HearOf("gamecreated");
            using (var annsLine = await Talk.Enter(ann))
            {
                await annsLine.Say(new GameRequest { type = "joingame", sequence = 1, sessionID = session, mission = mission });
                mayPlay = Json.Read<ServerMessage>(await annsLine.Hear("gamestart", "matchpause")).type == "gamestart";
            }
            if (mayPlay) await server.Pass(bobsLine.Hear("gameaborted"));
        }
        Assert.That(matches, Is.EqualTo(6));
    }

    /// <summary>Two who hide from each other: each does as much as in ten usual battles, half an hour after half an hour.</summary>
    [Test]
    public async Task AMatchMayLastForHours()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        string session = await Begin(annsLine, bobsLine, ann);
        var deeds = (await server.Get<GameWorlds>().Run(world => OwnBattle.Fight(world, seed: 2, size: 8))).recording.events;
        int sent = 0;
        for (int battle = 0; battle < 10; battle++)
        {
            foreach (var deed in deeds)
            {
                server.clock.Advance(TimeSpan.FromMinutes(30) / deeds.Count);
                await annsLine.Say(new ActionRequest { sequence = ++sent, sessionID = session, order = sent - 1, action = deed });
                await annsLine.Hear("ack"); // whoever never listens is taken for gone
                await bobsLine.Hear("action");
            }
        }
        Assert.That(FateOf(server, session), Is.Empty);
    }
}
