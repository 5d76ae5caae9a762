namespace Korvessa.Tests;

public class FateTests
{
    [Test]
    public async Task WhatIsAskedTwiceIsPaidOnceAndNobodyPaysWhatHeHasNot()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann"); // with 10 fate
        var spend = new SpendRequest { amount = 4 };
        var first = await ann.Ask("POST", "/fate/spend", spend, requestId: "a");
        await server.Restart();
        Assert.That(await ann.Ask("POST", "/fate/spend", spend, requestId: "a"), Is.EqualTo(first));
        Assert.That((await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 2 }, requestId: "a")).status, Is.EqualTo(400), "it is the answer to something else");
        Assert.That((await ann.Ask<SpendResponse>("POST", "/fate/spend", spend)).total_fate_points, Is.EqualTo(2));
        foreach (int amount in new[] { 3, 0, -5 })
            Assert.That((await ann.Ask("POST", "/fate/spend", new SpendRequest { amount = amount })).status, Is.EqualTo(400), $"{amount}");
    }

    [Test]
    public async Task ManyPaymentsAtOnceNeverGoBelowNothing()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var answers = await Task.WhenAll(Enumerable.Range(0, 25).Select(_ => ann.Ask("POST", "/fate/spend", new SpendRequest { amount = 1 })));
        Assert.That(answers.Count(answer => answer.status == 200), Is.EqualTo(10));
    }

    [Test]
    public async Task TwoServersOnOneDatabaseTakeNothingTwice()
    {
        await using var server = await TestServer.Start();
        if (server.Second == null) Assert.Ignore("only PostgreSQL serves two: ./test runs this there");
        var ann = await server.Player("ann");
        var there = new TestPlayer(server.Second, ann.Token);
        var spend = new SpendRequest { amount = 1 };
        var answers = await Task.WhenAll(Enumerable.Range(0, 12).SelectMany(i => new[] { ann.Ask("POST", "/fate/spend", spend, $"{i}"), there.Ask("POST", "/fate/spend", spend, $"{i}") }));
        Assert.That(answers.Count(answer => answer.status == 200), Is.EqualTo(20), "each of ten payments is told by both");
        for (int i = 0; i < answers.Length; i += 2) Assert.That(answers[i], Is.EqualTo(answers[i + 1]));
    }

    [Test]
    public async Task AGiftIsFreeEveryTwentyHours()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        Assert.That(await Free(), Is.EqualTo(200));
        server.clock.ahead = TimeSpan.FromMinutes(-1); // another server's never shows quite the same
        Assert.That(await Free(), Is.EqualTo(400));
        server.clock.ahead = TimeSpan.Zero;
        Assert.That((await ann.Ask<BlessingsResponse>("GET", "/accounts/blessing")).time, Is.EqualTo(new[] { 20 * 3600 }));
        Assert.That((await ann.Ask("GET", "/fate/donatecooldown")).status, Is.EqualTo(200));
        Assert.That((await ann.Ask("GET", "/fate/donatecooldown")).status, Is.EqualTo(400), "once for each gift");
        server.clock.Advance(TimeSpan.FromHours(10));
        Assert.That((await ann.Ask<BlessingsResponse>("GET", "/accounts/blessing")).expired, Is.EqualTo(new[] { Blessing.DonationCooldown }));
        Assert.That((await ann.Ask<BlessingsResponse>("GET", "/accounts/blessing")).expired, Is.Empty);
        Assert.That(await Free(), Is.EqualTo(200));

        async Task<int> Free() => (await ann.Ask("GET", "/fate/donate?premium=0&free=1")).status;
    }

    [Test]
    public async Task TheTempleGivesWhatTheGameKnowsAndNoFateForGold()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        for (int i = 0; i < 5; i++) Assert.That((await ann.Ask<DonateResponse>("GET", "/fate/donate?premium=0&free=0")).total_fate_points, Is.EqualTo(10));
        await server.Get<GameWorlds>().Run(_ =>
        {
            var gifts = Enumerable.Range(0, 600).Select(i => (isFree: i % 2 == 0, gift: Gift.Draw(isFree: i % 2 == 0))).ToList();
            Assert.That(gifts.Where(drawn => !drawn.isFree).Select(drawn => drawn.gift.Kind).Distinct(), Is.EquivalentTo(new[] { "gold", "item", "blessing" }));
            Assert.That(gifts.Count(drawn => drawn.gift.Fate is >= 1 and <= 3), Is.InRange(130, 230), "six in ten of the free ones");
            foreach (var (_, gift) in gifts)
                Assert.That(gift.Kind switch { "item" => Equipment.GetItemManifest()!.GetEntry(gift.Value) != null, "blessing" => AbilityData.Find(gift.Value) != null, _ => int.Parse(gift.Value) > 0 });
            return true;
        });
    }

    [Test]
    public async Task ABlessingIsBoughtOnceWhileItLasts()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var wish = new PurchaseRequest { id = "xpBlessing" };
        Assert.That((await ann.Ask<SpendResponse>("POST", "/purchases/validate", wish)).total_fate_points, Is.EqualTo(5));
        Assert.That((await ann.Ask("POST", "/purchases/validate", wish)).status, Is.EqualTo(400));
        Assert.That((await ann.Ask("POST", "/purchases/validate", new PurchaseRequest { id = "rabbit" })).status, Is.EqualTo(400));
        var held = await ann.Ask<BlessingsResponse>("GET", "/accounts/blessing");
        Assert.That((held.active.Single(), held.time.Single()), Is.EqualTo(("xpBlessing", 24 * 3600)), "a whole day was paid for");
    }

    [Test]
    public async Task TheNewsOfAnEndComesAgainIfItWasLost()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var wish = new PurchaseRequest { id = "xpBlessing" };
        await ann.Ask("POST", "/purchases/validate", wish);
        await ann.Ask("GET", "/fate/donate?premium=0&free=1");
        server.clock.Advance(TimeSpan.FromHours(25));
        Assert.That((await Blessings("lost")).expired, Is.EquivalentTo(new[] { "xpBlessing", Blessing.DonationCooldown }));
        Assert.That((await Blessings("lost")).expired, Is.EquivalentTo(new[] { "xpBlessing", Blessing.DonationCooldown }));
        await ann.Ask("POST", "/purchases/validate", wish);
        var late = await Blessings("lost");
        Assert.That((late.active.Single(), late.expired.Single()), Is.EqualTo(("xpBlessing", Blessing.DonationCooldown)), "what was bought meanwhile lasts");
        Assert.That((await Blessings("next")).expired, Is.Empty);
        Assert.That(server.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM replies WHERE request = {"next"}")), Is.Zero, "without news nothing is written");

        async Task<BlessingsResponse> Blessings(string id) => Json.Read<BlessingsResponse>((await ann.Ask("GET", "/accounts/blessing", requestId: id)).reply);
    }

    [Test]
    public async Task AClockThatWasAheadCostsNothing()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        await ann.Ask("POST", "/purchases/validate", new PurchaseRequest { id = "xpBlessing" });
        server.clock.ahead = TimeSpan.FromDays(60);
        Assert.That((await Blessings()).expired, Is.EqualTo(new[] { "xpBlessing" }));
        Assert.That((await Blessings()).expired, Is.Empty, "it was told");
        await Give();
        server.clock.ahead = TimeSpan.Zero;
        Assert.That((await Blessings()).active, Is.EqualTo(new[] { "xpBlessing" }), "it was paid for, and no gift stands in the way of the next");
        await Give();
        server.clock.ahead = TimeSpan.FromDays(60);
        await Blessings();
        server.clock.ahead = TimeSpan.Zero;
        await ann.Ask("GET", "/fate/donatecooldown");
        Assert.That((await Blessings()).time, Is.EqualTo(new[] { 10 * 3600, 24 * 3600 }), "a wait that seemed to be over is shortened");

        server.clock.Advance(TimeSpan.FromDays(3));
        await Blessings();
        await Cleaning.Clean(server.Get<Store>(), server.clock.GetUtcNow().ToUnixTimeSeconds());
        server.clock.ahead = -TimeSpan.FromDays(20_000); // a computer without a battery has just started
        Assert.That((await Blessings()).active, Is.Empty, "what has ended long ago");

        Task<BlessingsResponse> Blessings() => ann.Ask<BlessingsResponse>("GET", "/accounts/blessing");
        Task Give() => ann.Ask<DonateResponse>("GET", "/fate/donate?premium=0&free=1");
    }
}
