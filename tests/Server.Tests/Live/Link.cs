using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using NetSocket = System.Net.WebSockets.WebSocket;

namespace Korvessa.Tests.Live;

/// <summary>A player's line to the server, which can lose messages and be cut.</summary>
/// <param name="losses">How many of a hundred messages are lost, either way.</param>
sealed class Link(int seed, int losses)
{
    const string Answer = "{\"type\":\"ack\",\"sequence\":-1,";

    /// <summary>The server acknowledges it like anything else, and behind all that it has said before.</summary>
    static readonly byte[] question = Encoding.UTF8.GetBytes(Json.Write(new ServerMessage("question") { sequence = -1 }));

    readonly GameRandom dice = new(seed);
    Line? line;
    int dialling;

    /// <summary>What the game hears besides what the server says.</summary>
    internal readonly ConcurrentQueue<string> noise = [];

    /// <summary>Changes what the game says of its deeds, as somebody does who has rebuilt it.</summary>
    internal Action<ActionRequest>? lie;

    /// <summary>Whether the game never says that its last turn has ended.</summary>
    internal bool hidesItsEnd;

    /// <summary>Which messages the game keeps to itself.</summary>
    internal Predicate<string>? hides;

    /// <summary>Whether nobody gets through, however often the game tries.</summary>
    internal bool isDead;

    /// <summary>How many messages were sent, lost ones too.</summary>
    internal int Sent { get; private set; }

    /// <summary>Whether the server has something to answer still.</summary>
    internal bool IsBusy => dialling > 0 || line is { IsBusy: true };

    /// <summary>Where the server is now, if it is no longer where the game looks for it.</summary>
    internal string? movedTo;

    internal bool IsUp => line?.State == System.Net.WebSockets.WebSocketState.Open;

    /// <summary>Whether the server may know by now who speaks: on a bad line that gets lost too.</summary>
    internal bool IsHeard => IsUp && !line!.isUnheard;

    /// <summary>Asks the server something, so that its answer tells when all has arrived that it said before.</summary>
    internal void Ask() => line?.Ask();

    internal int Lost { get; private set; }

    internal int Passed { get; private set; }

    internal int Cuts { get; private set; }

    internal void Cut()
    {
        if (line is not { State: System.Net.WebSockets.WebSocketState.Open }) return;
        Cuts++;
        line.Abort();
    }

    internal async Task<NetSocket> Dial(Uri address, CancellationToken stop)
    {
        Interlocked.Increment(ref dialling);
        try
        {
            if (isDead) throw new WebSocketException("the line is dead");
            var socket = new ClientWebSocket();
            await socket.ConnectAsync(movedTo == null ? address : new Uri(movedTo), stop);
            return line = new Line(this, socket);
        }
        finally { Interlocked.Decrement(ref dialling); }
    }

    bool Loses()
    {
        lock (dice)
        {
            bool isLost = dice.Range(0, 100) < losses;
            if (isLost) Lost++;
            else Passed++;
            return isLost;
        }
    }

    sealed class Line(Link link, ClientWebSocket socket) : NetSocket
    {
        readonly SemaphoreSlim pen = new(1);
        int unanswered;
        bool isWithin;
        internal bool isUnheard;
        byte[]? heldBack;

        internal bool IsBusy => !isUnheard && unanswered > 0 && State == System.Net.WebSockets.WebSocketState.Open;

        public override async Task SendAsync(ArraySegment<byte> buffer, WebSocketMessageType type, bool endOfMessage, CancellationToken stop)
        {
            link.Sent++;
            if (link.Loses() || link.hides?.Invoke(Encoding.UTF8.GetString(buffer)) == true)
            {
                isUnheard |= Is(buffer, "{\"type\":\"init\""); // the server answers nobody whom it doesn't know
                return;
            }
            if (link.hidesItsEnd && await HoldBack(buffer, stop)) return;
            if (link.lie != null && Is(buffer, "{\"type\":\"action\"")) buffer = Alter(buffer, link.lie);
            await Write(buffer, stop);
        }

        /// <summary>Whether a turn is the last shows by what is said next.</summary>
        async Task<bool> HoldBack(ArraySegment<byte> frame, CancellationToken stop)
        {
            if (heldBack is { } before)
            {
                heldBack = null;
                await Write(Is(frame, "{\"type\":\"endgame\"") ? Alter(before, deed => deed.action.type = "skip") : before, stop);
            }
            if (frame.AsSpan().IndexOf("\"finish\""u8) >= 0) heldBack = [.. frame];
            return heldBack != null;
        }

        static byte[] Alter(ArraySegment<byte> frame, Action<ActionRequest> lie)
        {
            var request = Json.Read<ActionRequest>(Encoding.UTF8.GetString(frame));
            lie(request);
            return Encoding.UTF8.GetBytes(Json.Write(request));
        }

        async Task Write(ArraySegment<byte> frame, CancellationToken stop)
        {
            await pen.WaitAsync(stop);
            try { await socket.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, stop); }
            finally { pen.Release(); }
        }

        internal void Ask()
        {
            if (isUnheard) return;
            Interlocked.Increment(ref unanswered);
            _ = Write(question, CancellationToken.None);
        }

        static bool Is(ArraySegment<byte> frame, string beginning) => frame.AsSpan().StartsWith(Encoding.UTF8.GetBytes(beginning));

        public override async Task<WebSocketReceiveResult> ReceiveAsync(ArraySegment<byte> buffer, CancellationToken stop)
        {
            while (true)
            {
                if (!isWithin && link.noise.TryDequeue(out string? noise) && Encoding.UTF8.TryGetBytes(noise, buffer, out int length))
                    return new(length, WebSocketMessageType.Text, endOfMessage: true);
                var piece = await socket.ReceiveAsync(buffer, stop);
                if (!isWithin && Is(buffer, Answer)) // not the game's business
                {
                    Interlocked.Decrement(ref unanswered);
                    continue;
                }
                // Only whole messages are lost, and the long ones that open a match come in pieces.
                if (piece.MessageType == WebSocketMessageType.Close || !piece.EndOfMessage || isWithin || !link.Loses())
                {
                    isWithin = !piece.EndOfMessage;
                    return piece;
                }
            }
        }

        public override void Abort() => socket.Abort();
        public override Task CloseAsync(WebSocketCloseStatus code, string? reason, CancellationToken stop) => socket.CloseAsync(code, reason, stop);
        public override Task CloseOutputAsync(WebSocketCloseStatus code, string? reason, CancellationToken stop) => socket.CloseOutputAsync(code, reason, stop);
        public override void Dispose() => socket.Dispose();
        public override WebSocketCloseStatus? CloseStatus => socket.CloseStatus;
        public override string? CloseStatusDescription => socket.CloseStatusDescription;
        public override System.Net.WebSockets.WebSocketState State => socket.State;
        public override string? SubProtocol => socket.SubProtocol;
    }
}
