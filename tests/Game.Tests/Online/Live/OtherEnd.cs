using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using NetSocket = System.Net.WebSockets.WebSocket;
using NetState = System.Net.WebSockets.WebSocketState;

namespace Korvessa.Tests.Online;

/// <summary>The server's end of a game's line to other players, in the hands of a test. It acknowledges what it hears.</summary>
sealed class OtherEnd
{
    readonly List<ServerMessage> heard = [];
    Line? line;

    /// <summary>Whether nobody answers the next call.</summary>
    internal bool isGone;

    /// <summary>Messages of this kind get lost on their way.</summary>
    internal string lost = "";

    /// <summary>Whether nothing that the game says is heard, though the line stands.</summary>
    internal bool isDeaf;

    /// <summary>How often the line was laid.</summary>
    internal int Calls { get; private set; }

    internal Task<NetSocket> Answer(Uri address, CancellationToken stop)
    {
        Calls++;
        if (isGone) return Task.FromException<NetSocket>(new WebSocketException("nobody is at home"));
        return Task.FromResult<NetSocket>(line = new Line(this));
    }

    /// <param name="code">What the game is told of it; without one the line is only cut.</param>
    internal void HangUp(int? code = null) => line!.HangUp(code);

    /// <summary>What the game has said of this kind, the last first.</summary>
    internal List<ServerMessage> Heard(string type)
    {
        lock (heard) return [.. heard.Where(message => message.type == type).Reverse()];
    }

    /// <summary>The game hears it in its next frame.</summary>
    internal void Say(ServerMessage message) => line!.Say(Encoding.UTF8.GetBytes(Json.Write(message)));

    sealed class Line(OtherEnd end) : NetSocket
    {
        static readonly byte[] farewell = [];

        readonly Channel<byte[]> said = Channel.CreateUnbounded<byte[]>();
        ArraySegment<byte> rest;
        int unread;
        bool hasHungUp;
        NetState state = NetState.Open;
        WebSocketCloseStatus? closeStatus;

        public override WebSocketCloseStatus? CloseStatus => closeStatus;

        internal void HangUp(int? code)
        {
            closeStatus = (WebSocketCloseStatus?)code;
            Volatile.Write(ref hasHungUp, true);
            if (code == null) said.Writer.Complete();
            else said.Writer.TryWrite(farewell);
        }

        internal void Say(byte[] frame)
        {
            Interlocked.Increment(ref unread);
            said.Writer.TryWrite(frame);
            // Behind a farewell nobody listens any more.
            Assert.That(SpinWait.SpinUntil(() => Volatile.Read(ref unread) == 0 || Volatile.Read(ref hasHungUp), TimeSpan.FromSeconds(20)), "the game doesn't listen");
        }

        public override async Task SendAsync(ArraySegment<byte> buffer, WebSocketMessageType type, bool endOfMessage, CancellationToken stop)
        {
            string text = Encoding.UTF8.GetString(buffer);
            var message = Json.Read<ServerMessage>(text);
            if (message.type == end.lost || end.isDeaf) return;
            lock (end.heard) end.heard.Add(message.type is "creategame" or "joingame" ? Json.Read<GameRequest>(text) : message);
            if (message.type == "ping") return;
            await Task.Yield(); // the game may begin to speak before it listens
            Say(Encoding.UTF8.GetBytes(Json.Write(new ServerMessage("ack") { sequence = message.sequence, messageId = $"{end.Calls}.{message.sequence}" })));
        }

        public override async Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken stop)
        {
            if (rest.Count == 0)
            {
                if (rest.Array != null) Interlocked.Decrement(ref unread); // whoever asks for more has read it
                rest = await said.Reader.ReadAsync(stop);
                if (rest.Array == farewell) return new(0, WebSocketMessageType.Close, true);
            }
            var piece = rest[..Math.Min(rest.Count, buffer.Count)];
            piece.CopyTo(buffer);
            rest = rest[piece.Count..];
            return new(piece.Count, WebSocketMessageType.Text, rest.Count == 0);
        }

        public override Task CloseOutputAsync(WebSocketCloseStatus code, string? reason, CancellationToken stop)
        {
            state = NetState.Closed;
            said.Writer.TryWrite(farewell);
            return Task.CompletedTask;
        }

        public override Task CloseAsync(WebSocketCloseStatus code, string? reason, CancellationToken stop) => CloseOutputAsync(code, reason, stop);
        public override void Abort() => state = NetState.Aborted;
        public override void Dispose() { }
        public override string? CloseStatusDescription => null;
        public override NetState State => state;
        public override string? SubProtocol => null;
    }
}
