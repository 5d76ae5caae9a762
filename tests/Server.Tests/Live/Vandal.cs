using System.Net.WebSockets;
using System.Text;
using WebSocketState = System.Net.WebSockets.WebSocketState;

namespace Korvessa.Tests.Live;

/// <summary>A player who only sends damaged messages, most of them about the match of others.</summary>
sealed class Vandal(TestPlayer player)
{
    readonly Damage damage = new(seed: 3);
    readonly byte[] deaf = new byte[1 << 16];
    ClientWebSocket socket = new();

    /// <summary>How often the server has closed the line on him.</summary>
    internal int Expulsions { get; private set; }

    internal int Sent { get; private set; }

    internal async Task Send(string session, WarbandApiData warband)
    {
        if (socket.State != WebSocketState.Open) await Enter();
        var mission = Talk.Mission(warband);
        ServerMessage[] messages =
        [
            new ActionRequest { order = Sent % 100, action = new ActionData { type = "attack" } }, new("endgame"), new("abortgame"), new GameSession { type = "rejoingame" },
            new GameRequest { type = "joingame", mission = mission }, new GameRequest { type = "creategame", mission = mission }, new RemainingActions(),
            Introduction(), new StateUpdate(), new("findgame"), new("ping"),
        ];
        var message = messages[Sent++ % messages.Length];
        message.sessionID = session;
        try { await socket.SendAsync(Encoding.UTF8.GetBytes(damage.To(Json.Write(message))), WebSocketMessageType.Text, true, CancellationToken.None); }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException) { } // he was thrown out meanwhile
    }

    async Task Enter()
    {
        if (Sent > 0) Expulsions++;
        socket = new();
        await socket.ConnectAsync(new Uri(player.Server.Address.Replace("http", "ws")), CancellationToken.None);
        await socket.SendAsync(Encoding.UTF8.GetBytes(Json.Write(Introduction())), WebSocketMessageType.Text, true, CancellationToken.None);
        _ = Listen(socket);
    }

    /// <summary>With a word that nobody else has, for who would take up his offers would wait for him in vain.</summary>
    Identifier Introduction() => new() { token = player.Token, version = CurrentBundleVersion.version, content = CurrentBundleVersion.content, gamePassword = "vandals" };

    async Task Listen(ClientWebSocket line)
    {
        try { while (line.State == WebSocketState.Open) await line.ReceiveAsync(deaf, CancellationToken.None); }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException) { } // he was thrown out
    }
}
