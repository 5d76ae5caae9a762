using System.Net.WebSockets;
using System.Text;
using Orleans.Core.Internal;

namespace Korvessa.Tests.Live;

/// <summary>What a server tells a player of those who wait for an opponent.</summary>
public class OfferTests
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    static Task Say(ClientWebSocket line, ServerMessage message) =>
        line.SendAsync(Encoding.UTF8.GetBytes(Json.Write(message)), WebSocketMessageType.Text, endOfMessage: true, CancellationToken.None);

    static async Task<ClientWebSocket> Enter(TestServer server, TestPlayer player)
    {
        var line = new ClientWebSocket();
        await line.ConnectAsync(new Uri(server.Address.Replace("http", "ws")), CancellationToken.None);
        await Say(line, new Identifier { token = player.Token, version = CurrentBundleVersion.version });
        await Hear(line, "ack");
        return line;
    }

    static async Task<string> Hear(ClientWebSocket line, string type)
    {
        using var stop = new CancellationTokenSource(patience);
        var text = new MemoryStream();
        var buffer = new byte[4096];
        while (true)
        {
            var piece = await line.ReceiveAsync(buffer, stop.Token);
            text.Write(buffer, 0, piece.Count);
            if (!piece.EndOfMessage) continue;
            string heard = Encoding.UTF8.GetString(text.ToArray());
            if (Json.Read<ServerMessage>(heard).type == type) return heard;
            text.SetLength(0);
        }
    }

    [Test]
    public async Task AnOfferBearsTheNameThatTheOperatorGave()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        int rude = await bob.Warband();
        await server.Type("rename", $"{rude}", "The Polite");
        using var annsLine = await Enter(server, ann);
        using var bobsLine = await Enter(server, bob);
        var warband = Json.Read<WarbandRequest>(await bob.WarbandText()).data;
        warband.id = rude;
        await Say(bobsLine, new GameRequest { type = "creategame", sequence = 1, mission = new() { opponent = warband }, power = 200 });
        var offer = Json.Read<GameSession>(await Hear(annsLine, "gamefound"));
        Assert.That((offer.mission.opponent!.id, offer.mission.opponent.name, offer.mission.opponent.power), Is.EqualTo((rude, "The Polite", 200)));
    }

    /// <summary>Where several servers share the players, one may close while somebody waits.</summary>
    [TestCase("lobby")]
    [TestCase("match")]
    public async Task AnOfferOutlivesTheServerThatHeldIt(string what)
    {
        await using var server = await TestServer.Start();
        using var annsLine = await Enter(server, await server.Player("ann"));
        var bob = await server.Player("bob");
        using var bobsLine = await Enter(server, bob);
        var mission = new MissionData { opponent = Json.Read<WarbandRequest>(await bob.WarbandText()).data };
        await Say(bobsLine, new GameRequest { type = "creategame", sequence = 1, mission = mission });
        string session = Json.Read<ServerMessage>(await Hear(annsLine, "gamefound")).sessionID;
        await Hear(bobsLine, "ack");

        var grains = server.Get<IGrainFactory>();
        IGrain lost = what == "match" ? grains.GetGrain<IMatch>(session) : grains.GetGrain<ILobby>($"{CurrentBundleVersion.version} 0");
        await lost.AsReference<IGrainManagementExtension>().DeactivateOnIdle();
        foreach (var line in new[] { bobsLine, annsLine })
        {
            await Say(line, new ServerMessage("ping"));
            await Say(line, new StateUpdate());
            await Hear(line, "ack");
        }
        await Say(annsLine, new GameRequest { type = "joingame", sessionID = session, mission = mission });
        Assert.That(Json.Read<ServerMessage>(await Hear(bobsLine, "gamestart")).sessionID, Is.EqualTo(session));
    }
}
