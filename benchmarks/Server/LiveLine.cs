using System.Buffers;
using System.Net.WebSockets;
using System.Text;

namespace Korvessa.Benchmarks;

/// <summary>The line of one player in a live match, who only says what is needed to have one.</summary>
sealed class LiveLine(Uri address, string token, string rules, string word) : IDisposable
{
    readonly ArrayBufferWriter<byte> text = new(1 << 10);
    ClientWebSocket socket = new();
    int sequence;

    internal string session = "";

    internal async Task Open()
    {
        socket = new ClientWebSocket();
        await socket.ConnectAsync(new UriBuilder(address) { Scheme = "ws" }.Uri, default);
        await Say(new Identifier { token = token, version = CurrentBundleVersion.version, content = CurrentBundleVersion.content, rules = rules, gamePassword = word });
        await Hear("ack");
    }

    internal void Cut() => socket.Abort();

    internal Task Say(ServerMessage message)
    {
        (message.sequence, message.sessionID) = (sequence++, session);
        return Send(Encoding.UTF8.GetBytes(Json.Write(message)));
    }

    internal Task Send(byte[] frame) => socket.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, default);

    /// <summary>Waits for a message of a certain type; others are passed over.</summary>
    internal async Task<ServerMessage> Hear(string type)
    {
        while (true)
        {
            var heard = await Hear();
            if (heard.Span.StartsWith(Encoding.UTF8.GetBytes($$"""{"type":"{{type}}",""")))
                return Json.Read<ServerMessage>(Encoding.UTF8.GetString(heard.Span));
        }
    }

    /// <returns>The next message, which holds until the one after it.</returns>
    internal async Task<ReadOnlyMemory<byte>> Hear()
    {
        text.ResetWrittenCount();
        while (true)
        {
            var piece = await socket.ReceiveAsync(text.GetMemory(1 << 10), default);
            if (piece.MessageType == WebSocketMessageType.Close) throw new IOException($"the server closed the line: {socket.CloseStatusDescription}");
            text.Advance(piece.Count);
            if (piece.EndOfMessage) return text.WrittenMemory;
        }
    }

    public void Dispose() => socket.Dispose();
}
