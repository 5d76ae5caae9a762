using Orleans.Core.Internal;

namespace Korvessa.Tests.Live;

/// <summary>What a server tells a player of those who wait for an opponent.</summary>
public class OfferTests
{
    [Test]
    public async Task AnOfferBearsTheNameThatTheOperatorGave()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        int rude = await bob.Warband();
        await server.Type("rename", $"{rude}", "The Polite");
        using var annsLine = await Talk.Enter(ann);
        using var bobsLine = await Talk.Enter(bob);
        var warband = Json.Read<WarbandRequest>(await bob.WarbandText()).data;
        warband.id = rude;
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = Talk.Mission(warband), power = 9999 });
        var offer = Json.Read<GameSession>(await annsLine.Hear("gamefound"));
        Assert.That((offer.mission.opponent!.id, offer.mission.opponent.name, offer.mission.opponent.power), Is.EqualTo((rude, "The Polite", TestPlayer.PowerOf(server, rude))));
    }

    /// <summary>
    /// The operator has forbidden a thing in "content/", or doesn't know it yet. Games with other rules than his go by their own, or two
    /// honest ones would see different people. The first games don't examine whom they meet.
    /// </summary>
    [TestCase(null, ExpectedResult = "")]
    [TestCase("431e526656313324", ExpectedResult = "")]
    [TestCase("2-431e526656313324", ExpectedResult = "tomorrows_sword")]
    public async Task<string> OnlyHisOwnRulesTakeSomethingAway(string? rules)
    {
        await using var server = await TestServer.Start();
        using var annsLine = await Talk.Enter(await server.Player("ann"), rules: rules);
        var bob = await server.Player("bob");
        using var bobsLine = await Talk.Enter(bob, rules: rules);
        var mission = await LineTests.Mission(bob);
        mission.opponent!.characters[0].items.SetSlotItem(ItemSlot.RightHand, "tomorrows_sword");
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission });
        return Json.Read<GameSession>(await annsLine.Hear("gamefound")).mission.opponent!.characters[0].items.GetSlotItem(ItemSlot.RightHand);
    }

    /// <summary>Whoever waits beside a friend who hasn't brought his game up to date would read that nobody is here.</summary>
    [TestCase("1.0", "moles", true, ExpectedResult = "otherversion")]
    [TestCase("1.0", "moles", false, ExpectedResult = "otherversion", Description = "he comes later")]
    [TestCase("1.0", "owls", true, ExpectedResult = "nogames")]
    [TestCase(CurrentBundleVersion.version, "moles", true, ExpectedResult = "nogames")]
    public async Task<string> AFriendWithAnotherVersionIsNotNobody(string version, string word, bool isThere)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var bobsLine = await Talk.Enter(bob, "moles");
        if (!isThere) await Offer();
        using var annsLine = await Talk.Enter(ann, word, version: version);
        if (isThere) await Offer();
        await annsLine.Say(new ServerMessage("findgame") { sequence = 2 });
        await annsLine.Hear("gamefound", "nogames");
        await bobsLine.Say(new ServerMessage("findgame") { sequence = 9 }); // the answer comes behind all that he was told before
        return Json.Read<ServerMessage>(await bobsLine.Hear("otherversion", "nogames")).type;

        async Task Offer()
        {
            await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = await LineTests.Mission(bob) });
            if (!isThere) await bobsLine.Hear("gamecreated"); // else he may be told of her before
        }
    }

    /// <summary>Else somebody could fill the lines of all who wait, only by looking for a match with a strange game.</summary>
    [Test]
    public async Task OfAnotherVersionSomebodyHearsOnce()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var bobsLine = await Talk.Enter(bob);
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = await LineTests.Mission(bob) });
        await bobsLine.Hear("ack");
        using var annsLine = await Talk.Enter(ann, version: "1.0");
        for (int i = 2; i < 5; i++)
        {
            await annsLine.Say(new ServerMessage("findgame") { sequence = i });
            await annsLine.Hear("nogames");
        }
        await bobsLine.Say(new ServerMessage("findgame") { sequence = 9 });
        await bobsLine.Hear("otherversion");
        Assert.That(Json.Read<ServerMessage>(await bobsLine.Hear("otherversion", "nogames")).type, Is.EqualTo("nogames"));
    }

    /// <summary>It would be won as soon as it begins. What games of other rules fight the server can't know.</summary>
    [TestCase(ScenarioType.QuelliteHunt, ScenarioTime.Start, 0, ExpectedResult = "matchrefused")]
    [TestCase(ScenarioType.QuelliteHunt, ScenarioTime.Middle, 0, ExpectedResult = "gamecreated")]
    [TestCase(ScenarioType.QuelliteHunt, ScenarioTime.Middle, 1, ExpectedResult = "matchrefused", Description = "all his people are in bed")]
    public async Task<string> NobodyOpensABattleThatNoGameSetsUp(ScenarioType type, ScenarioTime time, int injury)
    {
        await using var server = await TestServer.Start();
        var bob = await server.Player("bob");
        using var line = await Talk.Enter(bob);
        var mission = await LineTests.Mission(bob);
        (mission.scenarioType, mission.time) = (type, time);
        mission.opponent!.characters.ForEach(warrior => warrior.injury = injury);
        await line.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission });
        return Json.Read<ServerMessage>(await line.Hear("gamecreated", "matchrefused", "serverfull")).type;
    }

    /// <summary>Where several servers share the players, one may close while somebody waits.</summary>
    [TestCase("lobby")]
    [TestCase("match")]
    public async Task AnOfferOutlivesTheServerThatHeldIt(string what)
    {
        await using var server = await TestServer.Start();
        using var annsLine = await Talk.Enter(await server.Player("ann"));
        var bob = await server.Player("bob");
        using var bobsLine = await Talk.Enter(bob);
        var mission = await LineTests.Mission(bob);
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission });
        string session = Json.Read<ServerMessage>(await annsLine.Hear("gamefound")).sessionID;
        await bobsLine.Hear("ack");

        var grains = server.Get<IGrainFactory>();
        IGrain lost = what == "match" ? grains.GetGrain<IMatch>(session) : grains.GetGrain<ILobby>(0);
        await lost.AsReference<IGrainManagementExtension>().DeactivateOnIdle();
        foreach (var line in new[] { bobsLine, annsLine })
        {
            await line.Say(new ServerMessage("ping"));
            await line.Say(new StateUpdate());
            await line.Hear("ack");
        }
        await annsLine.Say(new GameRequest { type = "joingame", sessionID = session, mission = mission });
        Assert.That(Json.Read<ServerMessage>(await bobsLine.Hear("gamestart")).sessionID, Is.EqualTo(session));
    }
}
