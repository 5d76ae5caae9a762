namespace Korvessa.Tests.Live;

/// <summary>Somebody sets the clock of the server's computer, or the network does, while players wait and fight.</summary>
public class ClockTests
{
    [TestCase(10)]
    [TestCase(-30)]
    public async Task NobodyLosesAMatchByIt(int minutes)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var annsLine = await Talk.Enter(ann);
        var bobsLine = await Talk.Enter(bob);
        var mission = await LineTests.Mission(ann);
        await annsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission });
        string session = await bobsLine.HearOf("gamefound");
        SetClock();
        await bobsLine.Say(new GameRequest { type = "joingame", sequence = 1, sessionID = session, mission = mission });
        Assert.That(Json.Read<GameResponse>(await bobsLine.Hear("gamejoined")).valid, "the offer still stands");
        SetClock();
        await Act(0);
        bobsLine.Dispose();
        await server.Pass(annsLine.Hear("opponentaway"));
        SetClock();
        await Act(1);
        using var bobsNext = await Talk.Enter(bob);
        await bobsNext.Say(new ServerMessage("rejoingame") { sequence = 2, sessionID = session });
        Assert.That(Json.Read<ServerMessage>(await bobsNext.Hear("gamerejoined", "gamestopped")).type, Is.EqualTo("gamerejoined"));
        Assert.That(LineTests.FateOf(server, session), Is.Empty);

        void SetClock()
        {
            server.clock.ahead += TimeSpan.FromMinutes(minutes);
            server.clock.Advance(TimeSpan.FromSeconds(5)); // now the match looks who is there
        }

        Task Act(int order) =>
            annsLine.Tell(new ActionRequest { sequence = order + 2, sessionID = session, order = order, action = new() { type = "finish" } });
    }

    /// <summary>He has left three matches, which costs five minutes.</summary>
    [TestCase(0, ExpectedResult = 300)]
    [TestCase(4, ExpectedResult = 60)]
    [TestCase(-180, ExpectedResult = 0)]
    public async Task<int> NobodyPausesForLongerThanHeShould(int minutes)
    {
        await using var server = await TestServer.Start();
        var now = server.clock.GetUtcNow();
        int ann = server.Get<Tokens>().Find((await server.Player("ann")).Token)!.Account;
        await server.Get<Store>().Write(data =>
        {
            for (int i = 0; i < 3; i++)
                data.Run($"""
                    INSERT INTO live_matches (id, creator, joiner, mission, joiners_warband, begun, ended, fate)
                    VALUES ({$"{i}"}, {ann}, {ann}, '', '', 0, {now.ToUnixTimeSeconds()}, {MatchFate.LeftBy(0)})
                    """);
        });
        return Math.Max(0, (int)server.Get<MatchArchive>().PauseOf(ann, now.AddMinutes(minutes)).TotalSeconds);
    }

    /// <summary>He has guessed too many codes, which costs ten minutes, and not a day more.</summary>
    [Test]
    public async Task NobodyIsKeptOutForLongerThanHeShould()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        for (int i = 0; i < 10; i++) await Guess();
        Assert.That(await Guess(), Is.EqualTo(429));
        server.clock.ahead = TimeSpan.FromDays(-1);
        Assert.That(await Guess(), Is.EqualTo(404));

        async Task<int> Guess() => (await ann.Ask("GET", "/tournament?code=badgers")).status;
    }
}
