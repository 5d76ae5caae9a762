using System.Diagnostics;
using Korvessa.Tests.Live;
using Npgsql;
using Orleans.Core.Internal;
using Orleans.Serialization;
using StackExchange.Redis;

namespace Korvessa.Tests;

/// <summary>The database is another program, and may be away.</summary>
public class DatabaseTests
{
    [Test]
    public async Task WhenTheDatabaseIsBackAllGoesOn()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var ann = await server.Player("ann");
        int warband = await ann.Warband();
        way.Cut();
        for (int i = 0; i < 3; i++)
        {
            Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(503));
            Assert.That((await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 1 })).status, Is.EqualTo(503));
            server.clock.Advance(TimeSpan.FromHours(1)); // whatever the server does by itself is in vain too
            await Task.Delay(100);
        }
        way.Mend();
        Assert.That((await ann.Ask<SpendResponse>("POST", "/fate/spend", new SpendRequest { amount = 1 })).total_fate_points, Is.EqualTo(9));
        await ann.Ask("POST", "/matches", new MatchRequest { player_warband_id = warband, opponent_warband_id = 1, timestamp = 1, data = new() { result = 1 } });
        Assert.That(() =>
        {
            server.clock.Advance(TimeSpan.FromSeconds(5));
            return server.Get<Store>().Read(data => data.Number($"SELECT state FROM reports"));
        }, Is.EqualTo((int)ProofState.Refuted).After((int)TestServer.patience.TotalMilliseconds, 50), "nobody looks at reports any more");
    }

    /// <summary>He types it on another computer, where no folder tells of the servers.</summary>
    [Test]
    public async Task NobodyGoesBackToABackupUnderARunningServer()
    {
        await using var server = await TestServer.Start();
        if (server.options.database == "") Assert.Ignore("this needs PostgreSQL: ./test runs it there");
        string backup = Path.Combine(server.options.data, "monday"), elsewhere = Path.Combine(server.options.data, "elsewhere");
        Task<string> Restore() => TestServer.TypeAnywhere("restore", backup, "--data", elsewhere, "--database", server.options.database);
        await server.Type("backup", backup);
        var ann = await server.Player("ann");
        Assert.That(Assert.ThrowsAsync<StoreException>(Restore)!.Message, Does.Contain("server runs"));
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(200), "she was there after the backup");
        await server.Close();
        await Restore();
        await server.Open();
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(401));
    }

    /// <summary>Redis came back empty. Who starts afterwards doesn't find the others, so they have to start once more too.</summary>
    [Test]
    public async Task WhomNoOtherServerFindsCloses()
    {
        await using var server = await TestServer.Start();
        if (server.Second == null) Assert.Ignore("this needs Redis: ./test runs it there");
        using var redis = await ConnectionMultiplexer.ConnectAsync(server.options.redis);
        string register = $"{server.options.cluster}/members/{server.options.cluster}";
        await redis.GetDatabase().KeyRenameAsync(register, "aside");
        foreach (var one in new[] { server, server.Second })
        {
            Assert.That(() => one.Host.Lifetime.ApplicationStopping.IsCancellationRequested, Is.True.After((int)TestServer.patience.TotalMilliseconds, 50));
            Assert.That(one.Get<Neighbours>().HaveForgottenUs);
        }
        await redis.GetDatabase().KeyRenameAsync("aside", register); // or they would take leave for minutes
    }

    /// <summary>Who reads notices it first, and nobody has written meanwhile.</summary>
    [Test]
    public async Task TheFirstChangeAfterwardsIsMade()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var ann = await server.Player("ann");
        way.Cut();
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(503));
        way.Mend();
        Assert.That((await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 1 })).status, Is.EqualTo(200));
    }

    /// <summary>What was done in it is in no danger: the game comes back and says the end again.</summary>
    [Test]
    public async Task AMatchEndsOnceTheDatabaseIsBack()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var bobsLine = await Talk.Enter(bob);
        string session;
        using (var annsLine = await Talk.Enter(ann))
        {
            session = await LineTests.Begin(annsLine, bobsLine, ann);
            await annsLine.Tell(new ActionRequest { sequence = 2, sessionID = session, action = new() { type = "finish" } });
            way.Cut();
            EndInVain(annsLine, session);
        }
        way.Mend();
        using (var annsLine = await Talk.Enter(ann))
        {
            await annsLine.Tell(new ServerMessage("rejoingame") { sequence = 8, sessionID = session });
            foreach (var line in new[] { annsLine, bobsLine }) await line.Tell(new ServerMessage("endgame") { sequence = 9, sessionID = session });
        }
        Assert.That(LineTests.FateOf(server, session), Is.EqualTo("fought"));
    }

    [Test]
    public async Task AMatchThatBothHaveFoughtToTheEndNeedsNeitherToComeBack()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using Talk annsLine = await Talk.Enter(ann), bobsLine = await Talk.Enter(bob);
        string session = await LineTests.Begin(annsLine, bobsLine, ann);
        way.Cut();
        await annsLine.Tell(new ServerMessage("endgame") { sequence = 2, sessionID = session }); // she has done nothing that had to be kept
        EndInVain(bobsLine, session);
        way.Mend();
        Assert.That(() =>
        {
            server.clock.Advance(TimeSpan.FromSeconds(5)); // now the match looks who is there
            return LineTests.FateOf(server, session);
        }, Is.EqualTo("fought").After((int)TestServer.patience.TotalMilliseconds, 50));
    }

    /// <summary>Nothing is kept, so the game isn't told that it was.</summary>
    static void EndInVain(Talk line, string session) =>
        Assert.ThrowsAsync<IOException>(() => line.Tell(new ServerMessage("endgame") { sequence = 3, sessionID = session }));

    /// <summary>The server's own line has failed, and led to its database too. One game was patient until it was back, and the other wasn't.</summary>
    [Test]
    public async Task NobodyHasLeftAMatchThatWasLostWithTheDatabase()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        string session;
        using (Talk annsLine = await Talk.Enter(ann), bobsLine = await Talk.Enter(bob)) session = await LineTests.Begin(annsLine, bobsLine, ann);
        way.Cut();
        await server.Pass(seconds: 120);
        way.Mend();
        using var back = await Talk.Enter(ann);
        await back.Tell(new GameSession { type = "rejoingame", sequence = 2, sessionID = session });
        await server.Pass(back.Hear("gamestopped"));
        Assert.That(LineTests.FateOf(server, session), Is.EqualTo(MatchFate.BrokenOff));
    }

    /// <summary>His line dies meanwhile, and nobody can say who he is when he lays it again.</summary>
    /// <param name="seconds">For how many it is away. His minute may end then, or soon after.</param>
    [TestCase(50)]
    [TestCase(90)]
    public async Task WhoeverCantComeBackWithoutTheDatabaseHasNotLeft(int seconds)
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        string session;
        using (var bobsLine = await Talk.Enter(bob)) session = await LineTests.Begin(annsLine, bobsLine, ann);
        way.Cut();
        await server.Pass(seconds);
        way.Mend();
        await server.Pass(seconds: 15);
        using var back = await Talk.Enter(bob);
        await back.Say(new GameSession { type = "rejoingame", sequence = 2, sessionID = session });
        Assert.That(Json.Read<ServerMessage>(await back.Hear("gamerejoined", "gamestopped")).type, Is.EqualTo("gamerejoined"));
    }

    /// <summary>The other waits for two minutes. Then it is back, and what his game repeats is no news.</summary>
    [Test]
    public void WhoeverWaitsInVainWithoutTheDatabaseHasNotLeft()
    {
        using var live = new LiveGames(seed: 37, size: 3, way: new() { isPatient = true });
        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, 20);
        Assert.That(live.RunUntil(() => live.games.Any(game => game.IsWaiting), 300));
        live.way!.Cut();
        Array.Find(live.games, game => !game.IsWaiting)!.link.Cut();
        live.RunUntil(() => false, 120);
        live.way.Mend();
        Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.fought.Count > 0), 600));
        Assert.That(live.Blamed(), Is.Null);
    }

    /// <summary>Nor can the server take up his match then, to tell it that he has gone.</summary>
    [Test]
    public async Task WhoeverHangsUpWithoutTheDatabaseIsNoFault()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using (Talk annsLine = await Talk.Enter(ann), bobsLine = await Talk.Enter(bob))
        {
            string session = await LineTests.Begin(annsLine, bobsLine, ann);
            await server.Get<IGrainFactory>().GetGrain<IMatch>(session).AsReference<IGrainManagementExtension>().DeactivateOnIdle();
            way.Cut();
        }
        await server.Close();
        Assert.That(server.diary.lines.Where(line => line.Contains("unhandled")), Is.Empty);
    }

    /// <summary>A player's line may be with one server, and his match with another.</summary>
    [Test]
    public async Task OneServerTellsAnotherOfTheTrouble()
    {
        await using var server = await TestServer.Start();
        var serializer = server.Get<Serializer>();
        var told = serializer.Deserialize<Exception>(serializer.SerializeToArray<Exception>(new StoreException("it is away", new NpgsqlException("no answer"))));
        Assert.That(told, Is.TypeOf<StoreException>().With.Message.EqualTo("it is away"));
    }

    [Test]
    public async Task ASilentDatabaseKeepsNobodyWaiting()
    {
        using var way = new Way();
        await using var server = await TestServer.Start(way.Lead);
        var ann = await server.Player("ann");
        way.IsSilent = true;
        var watch = Stopwatch.StartNew();
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => ann.Ask("GET", "/news")));
        Assert.That(answers.Select(answer => answer.status), Is.All.EqualTo(503));
        double first = watch.Elapsed.TotalSeconds;
        Assert.That(first, Is.LessThan(45), "the database's driver alone would wait for a minute");
        watch.Restart();
        await ann.Ask("GET", "/news");
        Assert.That(watch.Elapsed.TotalSeconds, Is.LessThan(first / 2), "it has just been in vain");
        way.IsSilent = false;
        Assert.That(() => ann.Ask("GET", "/news").Result.status, Is.EqualTo(200).After((int)TestServer.patience.TotalMilliseconds, 100));
    }
}
