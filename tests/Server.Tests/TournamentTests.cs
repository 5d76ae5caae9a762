namespace Korvessa.Tests;

public class TournamentTests
{
    [Test]
    public async Task OnlyWhatIsProvenCountsOnBoards()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var (annsBand, bobsBand) = (await ann.Warband(), await bob.Warband());
        Assert.That((await ann.Ask("POST", "/tournament", new TournamentRequest { owner_id = annsBand, code = "rabbit & co" })).status, Is.EqualTo(200));
        Assert.That((await bob.Ask("PUT", "/tournament", new TournamentRequest { owner_id = bobsBand, code = "rabbit & co" })).reply, Is.EqualTo("""{"disable_ai":false}"""));

        var recording = await server.Get<GameWorlds>().Run(world => Enumerable.Range(1, 20).Select(seed => OwnBattle.Fight(world, seed, size: 3)).First(battle => battle.winner == 0).recording);
        (recording.warbands[0].id, recording.warbands[1].id) = (annsBand, bobsBand);
        await Tell(battle: 1, recording);
        await Tell(battle: 1, recording); // the first answer was lost
        await Tell(battle: 2, new());
        recording.events[recording.events.Count / 2].endHP++;
        await Tell(battle: 3, recording);
        await AllJudged();
        Assert.That(await Victories(), Is.EqualTo(new[] { ("t.board.month", 1), ("t.board.tournament", 1) }));

        Assert.That((await bob.Ask("DELETE", $"/warbands/{bobsBand}")).status, Is.EqualTo(200));
        Assert.That((await bob.Ask("GET", $"/warbands/{bobsBand}")).status, Is.EqualTo(404));
        Assert.That((await bob.Ask("POST", "/matches", new MatchRequest { player_warband_id = bobsBand, timestamp = 9, data = new() { result = 1 } })).status, Is.EqualTo(200), "or it would come again and again");

        server.clock.Advance(TimeSpan.FromDays(30));
        await ann.Ask("DELETE", $"/warbands/{annsBand}");
        var lastMonth = await ann.Ask<LeaderboardResponse>("GET", $"/board/202603?owner_id={annsBand}&offset=0&limit=15");
        Assert.That((lastMonth.name, lastMonth.child_id, lastMonth.leaderboard["1"].Single().highlight), Is.EqualTo(("t.board.month.last", 202604, true)));

        async Task Tell(int battle, MatchRecord record) => Assert.That((await ann.Ask("POST", "/matches", new MatchRequest
        {
            player_warband_id = annsBand, opponent_warband_id = bobsBand, timestamp = battle, data = new() { result = 1, record = record },
        })).status, Is.EqualTo(200));

        async Task AllJudged()
        {
            server.clock.Advance(TimeSpan.FromSeconds(5));
            while (server.Get<Reports>().Next() != null) await Task.Delay(20);
        }

        async Task<List<(string, int)>> Victories()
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
}
