namespace Korvessa.Tests;

public class TournamentTests
{
    /// <summary>Lets Ann's people beat Bob's, and keeps both on the server.</summary>
    static async Task<(MatchRecord recording, int annsBand, int bobsBand)> Fight(TestServer server, TestPlayer ann, TestPlayer bob)
    {
        var recording = await Reported.Fight(server, ann, bob);
        return (recording, recording.warbands[0].id, recording.warbands[1].id);
    }

    static async Task<MatchResponse> Tell(TestPlayer player, long time, int warband, int opponent, MatchRecord recording) =>
        await player.Ask<MatchResponse>("POST", "/matches", new MatchRequest
        {
            player_warband_id = warband, opponent_warband_id = opponent, timestamp = time, data = new() { result = 1, record = recording },
        });

    static async Task AllJudged(TestServer server)
    {
        server.clock.Advance(TimeSpan.FromSeconds(5));
        while (server.Get<Reports>().Next() != null) await Task.Delay(20);
    }

    static List<(bool isTournament, int count)> Victories(TestServer server, int warband) => server.Get<Store>().Read(data =>
        data.All($"SELECT board, count FROM victories WHERE warband = {warband} ORDER BY board", row => (Board.IsTournament(row.GetInt32(0)), row.GetInt32(1))));

    [Test]
    public async Task ABattleCountsOnceAndForThoseWhoFoughtIt()
    {
        await using var server = await TestServer.Start();
        var (ann, bob, eve) = (await server.Player("ann"), await server.Player("bob"), await server.Player("eve"));
        var (recording, annsBand, bobsBand) = await Fight(server, ann, bob);
        int evesBand = await eve.Warband();
        for (int time = 1; time <= 20; time++) await Tell(ann, time, annsBand, bobsBand, recording);
        recording.warbands[0].id = evesBand;
        for (int time = 1; time <= 20; time++) await Tell(eve, time, evesBand, bobsBand, recording);
        await AllJudged(server);
        Assert.That(Victories(server, annsBand), Is.EqualTo(new[] { (false, 1) }));
        Assert.That(Victories(server, evesBand), Is.Empty);
    }

    /// <summary>Two warbands of one player could win against each other for ever, and nobody else's victories are his.</summary>
    [Test]
    public async Task NobodyWinsAgainstHimselfNorForOthers()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var (recording, first, second) = await Fight(server, ann, ann);
        await Tell(ann, 1, first, second, recording);
        await Tell(bob, 1, first, second, recording); // taken, or his game would tell it again and again
        await AllJudged(server);
        Assert.That(Victories(server, first), Is.Empty);
    }

    [Test]
    public async Task AVictoryByOtherRulesIsNoLieAndDoesntCount()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var (recording, annsBand, bobsBand) = await Fight(server, ann, bob);
        string rules = recording.rules;
        recording.rules = "of yesterday";
        Assert.That((await Tell(ann, 1, annsBand, bobsBand, recording)).hasOtherRules);
        recording.rules = rules;
        Assert.That((await Tell(ann, 2, annsBand, bobsBand, recording)).hasOtherRules, Is.False);
        await server.Get<Store>().Write(data => data.Run($"UPDATE recordings SET recording = {Packed.Pack(Json.Write(new MatchRecord { rules = "of yesterday" }))}"));
        await AllJudged(server); // the server was renewed before it had come to it
        Assert.That(server.Get<Store>().Read(data => data.All($"SELECT state FROM reports", row => row.GetInt32(0))), Is.EqualTo(new[] { (int)ProofState.OtherRules }));
        Assert.That(Victories(server, annsBand), Is.Empty);
    }

    [Test]
    public async Task AnOddReportIsAnsweredWithASentence()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        foreach (string report in new[]
        {
            "[]", """{"data":[]}""", """{"data":{"record":7}}""", """{"data":{"record":{"events":{"a":1}}}}""",
            """{"data":{"record":{"events":[1],"seed":"x"}}}""", """{"data":{"record":{"events":[1],"seed":99999999999}}}""",
        }) Assert.That((await ann.Ask("POST", "/matches", report)).status, Is.AnyOf(200, 400), report);
    }

    /// <summary>In one the computer doesn't count, in the other the winner has grown too strong.</summary>
    [TestCase(true, 0)]
    [TestCase(false, 10)]
    public async Task WhatATournamentDoesntAllowCountsForTheMonthOnly(bool isWithoutComputer, int mostPower)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var (recording, annsBand, bobsBand) = await Fight(server, ann, bob);
        await ann.Ask("POST", "/tournament", new TournamentRequest { owner_id = annsBand, code = "moles", disable_ai = isWithoutComputer });
        Assert.That((await bob.Ask("PUT", "/tournament", new TournamentRequest { owner_id = bobsBand, code = "moles" })).status, Is.EqualTo(200));
        await server.Get<Store>().Write(data => data.Run($"UPDATE tournaments SET max_power = {mostPower}"));
        await Tell(ann, 1, annsBand, bobsBand, recording);
        await AllJudged(server);
        Assert.That(Victories(server, annsBand), Is.EqualTo(new[] { (false, 1) }));
    }

    [Test]
    public async Task WhoHasGrownTooStrongPlaysNoMore()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        int band = await ann.Warband(power: 100);
        Assert.That((await ann.Ask("POST", "/tournament", new TournamentRequest { owner_id = band, code = "moles", max_power = 200 })).status, Is.EqualTo(200));
        Assert.That((await ann.Ask("GET", $"/tournament/play?code=moles&owner_id={band}")).status, Is.EqualTo(200));
        await ann.Ask("PUT", $"/warbands/{band}", await ann.WarbandText(power: 400));
        Assert.That(await ann.Ask("GET", $"/tournament/play?code=moles&owner_id={band}"), Is.EqualTo((405, """{"max_power":200}""")));
    }

    [Test]
    public void DecemberComesBeforeJanuary() =>
        Assert.That(Board.OfMonth(new DateTimeOffset(2027, 1, 5, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(), monthsBefore: 1), Is.EqualTo(202612));

    [Test]
    public async Task OnlyWhatIsProvenCountsOnBoards()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var (recording, annsBand, bobsBand) = await Fight(server, ann, bob);
        Assert.That((await ann.Ask("POST", "/tournament", new TournamentRequest { owner_id = annsBand, code = "rabbit & co" })).status, Is.EqualTo(200));
        Assert.That((await bob.Ask("PUT", "/tournament", new TournamentRequest { owner_id = bobsBand, code = "rabbit & co" })).reply, Is.EqualTo("""{"disable_ai":false}"""));

        await Tell(ann, 1, annsBand, bobsBand, recording);
        await Tell(ann, 1, annsBand, bobsBand, recording); // the first answer was lost
        await Tell(ann, 2, annsBand, bobsBand, new());
        recording.events[recording.events.Count / 2].endHP++;
        recording.seed++;
        await Tell(ann, 3, annsBand, bobsBand, recording);
        await AllJudged(server);
        Assert.That(await Boards(), Is.EqualTo(new[] { ("t.board.month", 1), ("t.board.tournament", 1) }));

        Assert.That((await bob.Ask("DELETE", $"/warbands/{bobsBand}")).status, Is.EqualTo(200));
        Assert.That((await bob.Ask("GET", $"/warbands/{bobsBand}")).status, Is.EqualTo(404));
        Assert.That((await bob.Ask("POST", "/matches", new MatchRequest { player_warband_id = bobsBand, timestamp = 9, data = new() { result = 1 } })).status, Is.EqualTo(200), "or it would come again and again");

        server.clock.Advance(TimeSpan.FromDays(30));
        await ann.Ask("DELETE", $"/warbands/{annsBand}");
        var lastMonth = await ann.Ask<LeaderboardResponse>("GET", $"/board/202603?owner_id={annsBand}&offset=0&limit=15");
        Assert.That((lastMonth.name, lastMonth.child_id, lastMonth.leaderboard["1"].Single().highlight), Is.EqualTo(("t.board.month.last", 202604, true)));

        async Task<List<(string, int)>> Boards()
        {
            var found = new List<(string, int)>();
            foreach (var board in (await ann.Ask<LeaderboardSubscriptions>("GET", $"/board/subscriptions/{annsBand}")).subscriptions.Where(board => board.name != "t.board.power"))
            {
                var page = await ann.Ask<LeaderboardResponse>("GET", $"/board/{board.leaderboard}?owner_id={annsBand}&offset=0&limit=15");
                if (page.leaderboard.TryGetValue("1", out var best)) found.Add((page.name, best.Single().metric));
            }
            return found;
        }
    }

    [Test]
    public async Task ATournamentTellsWhatKeepsAWarbandOut()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var (weak, strong) = (await ann.Warband(power: 100), await bob.Warband(power: 400));
        (TestPlayer who, string verb, TournamentRequest wish, int status)[] steps =
        [
            (ann, "POST", new() { owner_id = weak }, 400),
            (ann, "POST", new() { owner_id = weak, code = "moles", max_power_entry = 300, max_power = 200 }, 400),
            (ann, "POST", new() { owner_id = strong, code = "moles" }, 403),
            (ann, "POST", new() { owner_id = 4711, code = "moles" }, 404),
            (bob, "POST", new() { owner_id = strong, code = "moles", max_power_entry = 200 }, 405),
            (ann, "POST", new() { owner_id = weak, code = "moles", max_power_entry = 200, disable_ai = true }, 200),
            (bob, "POST", new() { owner_id = strong, code = "moles" }, 422),
            (bob, "PUT", new() { owner_id = strong, code = "badgers" }, 422),
            (bob, "PUT", new() { owner_id = strong, code = "moles" }, 405),
            (ann, "PUT", new() { owner_id = weak, code = "moles" }, 422),
        ];
        foreach (var (who, verb, wish, status) in steps) Assert.That((await who.Ask(verb, "/tournament", wish)).status, Is.EqualTo(status), Json.Write(wish));
        Assert.That((await bob.Ask("PUT", "/tournament", new TournamentRequest { owner_id = strong, code = "moles" })).reply, Is.EqualTo("""{"max_power_entry":200}"""));
        Assert.That((await ann.Ask("GET", "/tournament?code=moles")).reply, Is.EqualTo("""{"max_power_entry":200,"disable_ai":true}"""));
        Assert.That((await ann.Ask("GET", "/tournament?code=")).status, Is.EqualTo(404));

        int member = (await ann.Ask<LeaderboardSubscriptions>("GET", $"/board/subscriptions/{weak}")).subscriptions[^1].id;
        Assert.That((await bob.Ask("DELETE", $"/tournament/{member}")).status, Is.EqualTo(403));
        Assert.That((await ann.Ask("DELETE", $"/tournament/{member}")).status, Is.EqualTo(200));
        Assert.That((await ann.Ask("GET", $"/tournament/play?code=moles&owner_id={weak}")).status, Is.EqualTo(404));
    }

    /// <summary>By each of these ways somebody could find out which codes there are. The right ones don't let him go on.</summary>
    [TestCase("GET", "badgers", 404)]
    [TestCase("PUT", "badgers", 422)]
    [TestCase("POST", "moles", 422)]
    public async Task NobodyTriesAllCodes(string verb, string code, int refused)
    {
        await using var server = await TestServer.Start();
        var (ann, eve) = (await server.Player("ann"), await server.Player("eve"));
        await ann.Ask("POST", "/tournament", new TournamentRequest { owner_id = await ann.Warband(), code = "moles" });
        int band = await eve.Warband();
        for (int i = 0; i < 10; i++)
        {
            Assert.That(await Guess(eve, "GET", "moles"), Is.EqualTo(200));
            Assert.That(await Guess(eve, verb, code), Is.EqualTo(refused));
        }
        Assert.That(await Guess(eve, verb, code), Is.EqualTo(429));
        Assert.That(await Guess(eve, "GET", "moles"), Is.EqualTo(429));
        Assert.That(await Guess(ann, "GET", "moles"), Is.EqualTo(200));
        server.clock.Advance(TimeSpan.FromMinutes(11));
        Assert.That(await Guess(eve, "PUT", "moles"), Is.EqualTo(200));

        async Task<int> Guess(TestPlayer who, string verb, string code) => verb == "GET" ? (await who.Ask("GET", $"/tournament?code={code}")).status
            : (await who.Ask(verb, "/tournament", new TournamentRequest { owner_id = band, code = code })).status;
    }
}
