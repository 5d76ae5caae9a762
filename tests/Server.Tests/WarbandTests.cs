using System.Security.Cryptography;

namespace Korvessa.Tests;

public class WarbandTests
{
    static async Task<WarbandRequest> Warband(TestServer server, string faction = "vandmark", int power = 200, string device = "") =>
        await server.Get<GameWorlds>().Run(world =>
        {
            var founding = new Founding(faction, seed: 7) { power = power };
            GameWorlds.Finish(world, founding.Run());
            var data = founding.Warband!.CopyToApiData();
            data.version = SaveData.VERSION;
            return new WarbandRequest { data = data, power = 9999, rating = 9999, hash = Api.GetHash(Json.Write(data)), device_token = device };
        });

    static async Task<string> Device(TestPlayer player, string installation) =>
        (await player.Ask<UserInfoResponse>("POST", "/accounts/me", new UserInfoRequest { ddna = installation })).account.device;

    [Test]
    public async Task AWarbandComesBackAsItWasSentToItsOwnerOnly()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var sent = await Warband(server, device: await Device(ann, "ann's"));
        var first = await ann.Ask<WarbandResponse>("POST", "/warbands", sent);
        Assert.That(first.hash, Is.EqualTo(sent.hash));
        var back = await ann.Ask("GET", first.uri);
        Assert.That(back.reply, Does.Contain(Json.Write(sent.data)));
        foreach (string verb in new[] { "GET", "DELETE", "PUT" })
            Assert.That((await bob.Ask(verb, first.uri, verb == "PUT" ? await Warband(server) : null)).status, Is.EqualTo(403), verb);
        sent.data.name += "!";
        Assert.That((await ann.Ask("PUT", first.uri, sent)).status, Is.EqualTo(400), "its hash is the old one");
    }

    [Test]
    public async Task OneWarbandOnTwoDevicesHasOneHolder()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var (desk, sofa) = (await Device(ann, "desk"), await Device(ann, "sofa"));
        var warband = await Warband(server, device: desk);
        string uri = (await ann.Ask<WarbandResponse>("POST", "/warbands", warband)).uri;
        warband.device_token = sofa;
        Assert.That((await ann.Ask("PUT", uri, warband)).status, Is.EqualTo(409));
        Assert.That(await IsValid("desk") && await IsValid("sofa"), "nobody has lost it yet");
        warband.force = true;
        Assert.That((await ann.Ask("PUT", uri, warband)).status, Is.EqualTo(200));
        Assert.That((await IsValid("desk"), await IsValid("sofa")), Is.EqualTo((false, true)));

        async Task<bool> IsValid(string installation) =>
            (await ann.Ask<UserInfoResponse>("POST", "/accounts/me", new UserInfoRequest { ddna = installation })).warbands.Single().valid;
    }

    /// <summary>The hall has sent a state that was saved so often; then comes a device with another. Older games don't count.</summary>
    [TestCase("hall", 7, "hall", 8, ExpectedResult = true)]
    [TestCase("hall", 7, "hall", 7, ExpectedResult = true)] // the answer got lost
    [TestCase("hall", 7, "hall", 6, ExpectedResult = false)] // its disc was put back to a backup, and the server knows better
    [TestCase("hall", 7, "attic", 8, ExpectedResult = true)] // the hall has lost its settings, and got another name
    [TestCase("hall", 7, "attic", 7, ExpectedResult = false)] // its saves were copied
    [TestCase("hall", 7, "hall", 0, ExpectedResult = true)]
    [TestCase("hall", 7, "attic", 0, ExpectedResult = false)]
    [TestCase("hall", 0, "attic", 0, ExpectedResult = false)]
    [TestCase("hall", 0, "attic", 1, ExpectedResult = true)]
    [TestCase("hall", 0, "attic", 1, true, ExpectedResult = false)]
    [TestCase("", 0, "attic", 0, ExpectedResult = true)] // the server was restored
    [TestCase("", 7, "hall", 7, ExpectedResult = true)] // and the answer had got lost before
    public bool OnlyANewerStateFollows(string holder, long known, string device, long saves, bool wasTaken = false) =>
        new Holding(holder, wasTaken, known).IsFollowedBy(device, saves);

    [Test]
    public async Task OpponentsAreOfOthersAndAsStrongAsTheServerFindsThem()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var warband = await Warband(server, power: 332);
        warband.data.gold = 777777;
        warband.data.characters[0].items.SetSlotItem(ItemSlot.RightHand, "sword_of_lies");
        warband.hash = Api.GetHash(Json.Write(warband.data));
        string uri = (await ann.Ask<WarbandResponse>("POST", "/warbands", warband)).uri;

        int id = Api.GetIDFromURI(uri);
        var found = await bob.OpponentsLike(id);
        Assert.That(found, Has.Count.EqualTo(10));
        var lent = found.Single(opponent => opponent.uri == uri);
        Assert.That(lent.power, Is.InRange(250, 350), "one of them has lost his weapon");
        Assert.That(Json.Write(lent.data), Does.Not.Contain("sword_of_lies").And.Not.Contain("777777"));
        Assert.That(found.Select(opponent => Math.Abs(opponent.power - lent.power)), Is.Ordered);
        Assert.That((await ann.OpponentsLike(id)).Select(opponent => opponent.uri), Does.Not.Contain(uri));
    }

    [Test]
    public async Task WhatNoRuleCanGiveIsRefused()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        (string what, Action<WarbandApiData> invent)[] inventions =
        [
            ("a giant", warband => warband.characters[0].stats.Set(Characteristic.Strength, 5000)),
            ("a captain with a giant's fists", warband => warband.characters[0].stats.Set(Characteristic.Strength, 85)),
            ("somebody below everything", warband => warband.characters[0].stats.Set(Characteristic.Initiative, -99999)),
            ("a pupil of a thousand masters", warband => warband.characters[0].stats.AddHistory(Characteristic.Attacks, StatHistoryType.SkillIncrease, 1000, "rabbit")),
            ("a crowd", warband => warband.characters.AddRange(warband.characters.ToList())),
            ("a long name", warband => warband.characters[0].nick = new string('x', 300_000)),
            ("icons without end", warband => warband.iconStash.AddRange(Enumerable.Repeat("rabbit", 40_000))),
            ("ten thousand nothings", warband => warband.stash.AddRange(Enumerable.Range(0, 10_000).Select(_ => new StashItemData()))),
        ];
        foreach (var (what, invent) in inventions)
        {
            var warband = await Warband(server);
            invent(warband.data);
            warband.hash = Api.GetHash(Json.Write(warband.data));
            Assert.That((await ann.Ask("POST", "/warbands", warband)).status, Is.EqualTo(400), what);
        }
    }

    [Test]
    public async Task ARudeNameIsShownToNobody()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        string rude = ((RefusedNames)RealContent.Bundles("core").Read("core", "refused_names")!).words.Values.First().Split(' ')[0];
        var warband = await Warband(server);
        warband.data.name = warband.data.characters[0].nick = $"The {rude}";
        warband.hash = Api.GetHash(Json.Write(warband.data));
        string uri = (await ann.Ask<WarbandResponse>("POST", "/warbands", warband)).uri;
        Assert.That((await ann.Ask("GET", uri)).reply, Does.Contain(rude), "its owner may call it what he likes");
        foreach (string path in new[] { $"/warbands/fetch?power=200&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}", "/board/1?limit=100" })
            Assert.That((await bob.Ask("GET", path)).reply, Does.Not.Contain(rude));
    }

    [Test]
    public async Task NobodyMeetsHisOwn()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        List<string> own = [];
        foreach (int power in new[] { 150, 250 }) own.Add($"/warbands/{await ann.Warband(power)}");
        var found = await ann.Ask<WarbandsResponse>("GET", $"/warbands/fetch?power=200&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}&limit=50");
        Assert.That(found.warbands.Select(warband => warband.uri).Intersect(own), Is.Empty);
    }

    /// <summary>Whoever has learnt all that there is to learn.</summary>
    [Test]
    public async Task EveryFactionsBestAreWelcome()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        foreach (string faction in await server.Get<GameWorlds>().Run(_ => WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType).ToList()))
            Assert.That((await ann.Ask("POST", "/warbands", await Warband(server, faction, power: 100_000))).status, Is.EqualTo(200), faction);
    }

    /// <param name="isEdited">Only the operator has changed what decides a battle, so the content has the same number still.</param>
    [TestCase(false)]
    [TestCase(true)]
    public async Task NewContentHasAWordOnOldWarbands(bool isEdited)
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        int id = await ann.Warband(power: 300);
        int before = isEdited ? StandardOf("yesterday") : 1;
        await server.Get<Store>().Write(data => data.Run($"UPDATE warbands SET power = 5000, examined = {before} WHERE id = {id}"));
        await server.Restart();
        Assert.That(PowerASecondLater, Is.InRange(250, 350).After(60).Seconds.PollEvery(20).MilliSeconds);

        int PowerASecondLater() // it is done by and by
        {
            server.clock.Advance(TimeSpan.FromSeconds(1));
            return TestPlayer.PowerOf(server, id);
        }
    }

    static int StandardOf(string rules)
    {
        var (content, print) = (new BundleSource(), new BundleWriter(RulesVersion.Bundle));
        print.Add(RulesVersion.Print, rules);
        content.Add(print);
        using var worlds = new GameWorlds(content, most: 1);
        return worlds.Standard;
    }

    /// <summary>A newer game may have written them, so they are kept; but nobody fills the disc with them.</summary>
    [TestCase(60_000, ExpectedResult = 200)]
    [TestCase(200_000, ExpectedResult = 400)]
    public async Task<int> MembersThatNobodyKnowsHaveTheirBounds(int letters)
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        string data = Json.Write(Json.Read<WarbandRequest>(await ann.WarbandText()).data).Insert(1, $"\"diary\":\"{RandomNumberGenerator.GetHexString(letters)}\",");
        return (await ann.Ask("POST", "/warbands", $$"""{"data":{{data}},"hash":"{{Api.GetHash(data)}}"}""")).status;
    }
}
