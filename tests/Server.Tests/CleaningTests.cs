namespace Korvessa.Tests;

/// <summary>Whoever has an account may ask for a lot, but nothing of it heaps up.</summary>
public class CleaningTests
{
    [Test]
    public async Task NobodyFillsTheDisc()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var store = server.Get<Store>();
        int kept = await ann.Warband(), famous = await ann.Warband(), tried = await ann.Warband();
        await ann.Ask("POST", "/matches", new MatchRequest { player_warband_id = kept, opponent_warband_id = 1, timestamp = 1, data = new() { result = 1 } });
        long now = server.clock.GetUtcNow().ToUnixTimeSeconds();
        await store.Write(data =>
        {
            Victories.Add(data, famous, now, tournament: 0, power: 1, isLive: false);
            data.Run($"UPDATE reports SET state = {(int)ProofState.Refuted}");
            for (int i = 0; i < 6000; i++)
                data.Run($"INSERT INTO replies (account, request, given, reply) SELECT id, {$"{i}"}, {now - (i < 5900 ? 7200 : 0)}, '' FROM accounts");
        });
        foreach (int warband in new[] { famous, tried }) await ann.Ask("DELETE", $"/warbands/{warband}");
        Assert.That(await Left(now), Is.EqualTo((100, 1, 2)));
        Assert.That(await Left(now + 25 * 3600), Is.EqualTo((0, 0, 2)));

        async Task<(long replies, long reports, long warbands)> Left(long time)
        {
            await Cleaning.Clean(store, time);
            return store.Read(data => (data.Number($"SELECT COUNT(*) FROM replies"), data.Number($"SELECT COUNT(*) FROM reports"),
                data.Number($"SELECT COUNT(*) FROM warbands WHERE id IN ({kept}, {famous}, {tried})")));
        }
    }

    /// <summary>Whoever fights only those whom the computer leads never asks whether he may play on.</summary>
    [TestCase(true, ExpectedResult = 10)]
    [TestCase(false, ExpectedResult = 0)]
    public async Task<long> ALeagueStaysAsLongAsItIsPlayed(bool isPlayed)
    {
        await using var server = await TestServer.Start();
        var (ann, store) = (await server.Player("ann"), server.Get<Store>());
        int warband = await ann.Warband();
        await ann.Ask("POST", "/tournament", new TournamentRequest { owner_id = warband, code = "moles" });
        int league = (int)store.Read(data => data.Number($"SELECT id FROM tournaments"));
        long now = server.clock.GetUtcNow().ToUnixTimeSeconds();
        for (int week = 0; week < 10; week++, now += 7 * 24 * 3600)
        {
            if (isPlayed) await store.Write(data => Victories.Add(data, warband, now, league, power: 200, isLive: false));
            await Cleaning.Clean(store, now);
        }
        return store.Read(data => data.Number($"SELECT COALESCE(SUM(count), 0) FROM victories WHERE board = {Board.OfTournament(league)}"));
    }

    [Test]
    public async Task AServerWhoseClockIsSetAYearAheadThrowsNobodyOut()
    {
        await using var server = await TestServer.Start();
        var (ann, store) = (await server.Player("ann"), server.Get<Store>());
        await store.Write(data => data.Run($"INSERT INTO tallies (deed, origin, until) VALUES ('old', '', 1)"));
        server.clock.ahead = TimeSpan.FromDays(365);
        Assert.That(() =>
        {
            server.clock.Advance(TimeSpan.FromHours(1));
            return store.Read(data => data.Number($"SELECT COUNT(*) FROM tallies WHERE until = 1"));
        }, Is.Zero.After((int)TestServer.patience.TotalMilliseconds, 500), "it is never cleaned up");
        server.clock.ahead = TimeSpan.Zero;
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(200));
    }

    /// <summary>The server runs for two days, and after ten hours somebody sets the clock, or the computer sleeps.</summary>
    /// <param name="back">After how many hours more it is set right again; 0 if it never is.</param>
    /// <returns>How often the clock isn't believed, of 48 times.</returns>
    [TestCase(0, 0, ExpectedResult = 1)] // it may have started with a wrong clock
    [TestCase(12, 0, ExpectedResult = 24)]
    [TestCase(24 * 100, 8, ExpectedResult = 9)]
    [TestCase(-24 * 365, 0, ExpectedResult = 1)] // by an earlier time nothing is thrown away too soon
    public int NothingIsThrownAwayByAClockThatWasJustSet(int hours, int back)
    {
        var clock = new TestClock(DateTimeOffset.UnixEpoch.AddYears(56));
        var watch = new ClockWatch(clock);
        int doubts = 0;
        for (int hour = 0; hour < 48; hour++, clock.Advance(TimeSpan.FromHours(1)))
        {
            if (hour == 10) clock.ahead += TimeSpan.FromHours(hours);
            if (back > 0 && hour == 10 + back) clock.ahead -= TimeSpan.FromHours(hours);
            if (watch.LeastNow() < clock.GetUtcNow()) doubts++;
        }
        return doubts;
    }

    [Test]
    public void AComputerThatSleepsForMostOfTheDayIsCleanedUpWithinAWeek()
    {
        var clock = new TestClock(DateTimeOffset.UnixEpoch.AddYears(56));
        var watch = new ClockWatch(clock);
        for (int hour = 0; hour < 90; hour++, clock.Advance(TimeSpan.FromHours(1)))
        {
            if (hour % 3 == 0) clock.ahead += TimeSpan.FromHours(21);
            watch.LeastNow();
        }
        Assert.That((clock.GetUtcNow() - watch.LeastNow()).TotalDays, Is.LessThanOrEqualTo(7));
    }

    /// <summary>The server is opened anew each evening.</summary>
    [Test]
    public void AComputerWithoutABatteryIsCleanedUpOnceItKnowsTheTime()
    {
        var clock = new TestClock(DateTimeOffset.UnixEpoch.AddYears(56)) { ahead = TimeSpan.FromDays(-20_000) };
        var watch = new ClockWatch(clock);
        for (int hour = 0; hour < 3; hour++, clock.Advance(TimeSpan.FromHours(1))) Assert.That(watch.LeastNow(), Is.EqualTo(DateTimeOffset.UnixEpoch));
        clock.ahead = TimeSpan.Zero;
        Assert.That(watch.LeastNow(), Is.EqualTo(clock.GetUtcNow()).Within(TimeSpan.FromSeconds(1)));
    }
}
