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
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = new() { opponent = warband }, power = 9999 });
        var offer = Json.Read<GameSession>(await annsLine.Hear("gamefound"));
        Assert.That((offer.mission.opponent!.id, offer.mission.opponent.name, offer.mission.opponent.power), Is.EqualTo((rude, "The Polite", TestPlayer.PowerOf(server, rude))));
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
        var mission = new MissionData { opponent = Json.Read<WarbandRequest>(await bob.WarbandText()).data };
        await bobsLine.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission });
        string session = Json.Read<ServerMessage>(await annsLine.Hear("gamefound")).sessionID;
        await bobsLine.Hear("ack");

        var grains = server.Get<IGrainFactory>();
        IGrain lost = what == "match" ? grains.GetGrain<IMatch>(session) : grains.GetGrain<ILobby>($"{CurrentBundleVersion.version} 0 {server.Get<GameWorlds>().Rules}");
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
