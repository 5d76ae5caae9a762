namespace Korvessa.Tests.Live;

/// <summary>Somebody fights on the computer in the hall, and another line of his account is laid.</summary>
public class DeviceTests
{
    /// <summary>He opens his game in the attic too. Older ones don't say where they are.</summary>
    [TestCase("attic")]
    [TestCase("")]
    public async Task AnotherDeviceTakesNoMatchAway(string device)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var hall = await Talk.Enter(ann, device: device == "" ? "" : "hall");
        using var bobsLine = await Talk.Enter(bob);
        string session = await LineTests.Begin(hall, bobsLine, ann);
        using var second = await Talk.Enter(ann, device: device);
        await second.Say(new GameRequest { type = "creategame", sequence = 1, mission = await LineTests.Mission(ann) });
        await second.Hear("elsewhere");
        await bobsLine.Say(new ActionRequest { sequence = 2, sessionID = session });
        await hall.Hear("action");

        await hall.Say(new ServerMessage("endgame") { sequence = 2, sessionID = session });
        await hall.Say(new StateUpdate { sequence = 3 });
        for (int i = 0; i < 2; i++) await hall.Hear("ack");
        // He goes on playing there, and the other game is only open.
        await second.Say(new ServerMessage("ping"));
        await second.Say(new StateUpdate { sequence = 8 });
        await second.Hear("ack");
        await hall.Say(new ServerMessage("findgame") { sequence = 4 });
        await hall.Hear("nogames");
        await second.Say(new GameRequest { type = "creategame", sequence = 2, mission = await LineTests.Mission(ann) });
        await second.Hear("gamecreated");
    }

    /// <summary>Both his games were offered the match, and he has taken it up in the hall.</summary>
    [Test]
    public async Task NobodyTakesUpHisOwnMatchOnceMore()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var hall = await Talk.Enter(ann, device: "hall");
        using var bobsLine = await Talk.Enter(bob);
        string session = await LineTests.Begin(bobsLine, hall, bob);
        using var second = await Talk.Enter(ann, device: "attic");
        await second.Say(new GameRequest { type = "joingame", sequence = 1, sessionID = session, mission = await LineTests.Mission(ann) });
        Assert.That(Json.Read<ServerMessage>(await second.Hear("gamejoined", "gamerejoined")).type, Is.EqualTo("gamejoined"));
        await bobsLine.Say(new ActionRequest { sequence = 2, sessionID = session });
        await hall.Hear("action");
    }

    /// <summary>His line is cut without a word and laid again. Older games are known by the match that they ask for.</summary>
    [TestCase("hall")]
    [TestCase("")]
    public async Task TheSameDeviceGoesOnAtOnce(string device)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var cut = await Talk.Enter(ann, device: device);
        using var bobsLine = await Talk.Enter(bob);
        string session = await LineTests.Begin(cut, bobsLine, ann);
        using var line = await Talk.Enter(ann, device: device);
        await line.Say(new StateUpdate { sequence = 1, state = ClientState.Busy });
        await line.Say(new GameSession { type = "rejoingame", sequence = 2, sessionID = session });
        await line.Hear("gamerejoined");
        await bobsLine.Say(new ActionRequest { sequence = 2, sessionID = session });
        await line.Hear("action");
        Assert.That(Assert.ThrowsAsync<IOException>(() => cut.Hear("action"))!.Message, Does.StartWith($"{PlayerLine.GaveWay}"));
    }

    /// <summary>What a game has sent before its line broke may arrive when it has laid another long ago.</summary>
    [Test]
    public async Task WhatComesLateByTheOldLineDisturbsNoMatch()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var old = await Talk.Enter(ann, device: "hall");
        using var bobsLine = await Talk.Enter(bob);
        string session = await LineTests.Begin(old, bobsLine, ann);
        using var line = await Talk.Enter(ann, device: "hall", match: session);
        await line.Say(new GameSession { type = "rejoingame", sequence = 1, sessionID = session });
        await line.Hear("gamerejoined");
        await old.Say(new ServerMessage("ping"));
        for (int order = 0; order < 50; order++)
        {
            await bobsLine.Say(new ActionRequest { sequence = order + 2, sessionID = session, order = order });
            await line.Hear("action");
        }
    }

    /// <summary>The server was gone for a moment, and both games come back at the same time. None of them loses its line for good.</summary>
    [TestCase("hall")]
    [TestCase("attic")]
    public async Task WhoeverFightsSaysSoAtOnce(string first)
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        using var one = await Come(first);
        using var other = await Come(first == "hall" ? "attic" : "hall");
        var attic = first == "hall" ? other : one;

        Task<Talk> Come(string device) => Talk.Enter(ann, device: device, match: device == "hall" ? "the one that was fought" : "");
        await attic.Say(new ServerMessage("findgame") { sequence = 1 });
        await attic.Hear("elsewhere");
    }

    /// <summary>The computer in the hall has lost its current, and nobody has told the server.</summary>
    [Test]
    public async Task ADeadLineKeepsNoPlaceForLong()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        using var dead = await Talk.Enter(ann, device: "hall");
        using var bobsLine = await Talk.Enter(bob);
        await LineTests.Begin(dead, bobsLine, ann);
        server.clock.Advance(TimeSpan.FromSeconds(31));
        using var line = await Talk.Enter(ann, device: "attic");
        await line.Say(new GameRequest { type = "creategame", sequence = 1, mission = await LineTests.Mission(ann) });
        await line.Hear("gamecreated");
    }
}
