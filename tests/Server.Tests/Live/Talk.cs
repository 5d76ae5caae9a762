using System.Net.WebSockets;
using System.Text;

namespace Korvessa.Tests.Live;

/// <summary>A line to the server on which a test says word for word what it likes, and hears the answers.</summary>
sealed class Talk : IDisposable
{
    readonly ClientWebSocket line = new();
    readonly MemoryStream text = new();
    readonly byte[] buffer = new byte[1 << 14];

    internal static async Task<Talk> Open(string address, CancellationToken stop = default)
    {
        var talk = new Talk();
        await talk.line.ConnectAsync(new Uri(address.Replace("http", "ws")), stop);
        return talk;
    }

    /// <summary>Opens one and says who speaks.</summary>
    /// <param name="word">Among friends.</param>
    /// <param name="device">Older games don't say it.</param>
    /// <param name="match">In which the player is. Older games say it a little later.</param>
    /// <param name="rules">Those of the server, if nothing else is said.</param>
    internal static async Task<Talk> Enter(TestPlayer player, string word = "", string device = "", string version = CurrentBundleVersion.version,
        string match = "", string? rules = null)
    {
        var talk = await Open(player.Server.Address);
        await talk.Say(new Identifier
        {
            token = player.Token, version = version, rules = rules ?? player.Server.Get<GameWorlds>().Rules, gamePassword = word, device = device,
            sessionID = match,
        });
        await talk.Hear("ack");
        return talk;
    }

    /// <summary>One that games fight live, with the warband of whoever asks for it.</summary>
    internal static MissionData Mission(WarbandApiData warband) => new() { scenarioType = ScenarioType.Skirmish, opponent = warband };

    internal Task Say(ServerMessage message, CancellationToken stop = default) => Send(Encoding.UTF8.GetBytes(Json.Write(message)), stop);

    /// <summary>Says it, and waits until the server has heard it.</summary>
    internal async Task Tell(ServerMessage message)
    {
        await Say(message);
        while (Json.Read<ServerMessage>(await Hear("ack")).sequence != message.sequence) { }
    }

    internal Task Send(byte[] frame, CancellationToken stop = default) => line.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, stop);

    /// <returns>The next message of one of these types; others are passed over.</returns>
    /// <exception cref="IOException">The server has closed the line; the message says why.</exception>
    internal async Task<string> Hear(params string[] types)
    {
        using var stop = new CancellationTokenSource(TestServer.patience);
        for (text.SetLength(0); ;)
        {
            var piece = await line.ReceiveAsync(buffer, stop.Token);
            if (piece.MessageType == WebSocketMessageType.Close) throw new IOException($"{(int)line.CloseStatus!} {line.CloseStatusDescription}");
            text.Write(buffer, 0, piece.Count);
            if (!piece.EndOfMessage) continue;
            string heard = Encoding.UTF8.GetString(text.ToArray());
            if (types.Contains(Json.Read<ServerMessage>(heard).type)) return heard;
            text.SetLength(0);
        }
    }

    /// <summary>The match of which the next such message speaks.</summary>
    internal async Task<string> HearOf(params string[] types) => Json.Read<ServerMessage>(await Hear(types)).sessionID;

    /// <summary>Closes the game for good.</summary>
    internal Task Quit() => line.CloseOutputAsync((WebSocketCloseStatus)PlayerLine.HasQuit, "", default);

    public void Dispose() => line.Dispose();
}
