using System.Buffers;
using System.Collections.Concurrent;
using System.Net.Security;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using NetSocket = System.Net.WebSockets.WebSocket;

namespace Korvessa.Engine;

/// <summary>Lays a socket's line in place of the network; for tests.</summary>
public delegate Task<NetSocket> SocketDialer(Uri address, CancellationToken stop);

/// <summary>One connection from its first attempt to its end. It works on threads of its own and leaves notices for the world.</summary>
sealed class SocketConnection(bool tellsPings)
{
    const int LargestMessage = 4 << 20;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10), farewell = TimeSpan.FromSeconds(2);

    /// <summary>So often each end asks whether the other is there; a line that stays silent much longer is dead.</summary>
    static readonly TimeSpan pingInterval = TimeSpan.FromSeconds(15), pingPatience = TimeSpan.FromSeconds(30);

    readonly record struct Letter(string Text, Action<bool>? Sent, ushort CloseCode);

    static readonly object opened = new();

    internal readonly ConcurrentQueue<object> notices = new();

    readonly Channel<Letter> letters = Channel.CreateUnbounded<Letter>(new UnboundedChannelOptions { SingleReader = true });
    readonly CancellationTokenSource stop = new();
    ushort ownCode;
    int unsent = 1; // the first is the attempt itself
    volatile bool hasEnded;

    internal void Begin(Uri address, RemoteCertificateValidationCallback? trust, SocketDialer? instead) =>
        Task.Run(() => Live(instead?.Invoke(address, stop.Token) ?? Dial(address, trust)));

    internal void Send(string text, Action<bool>? sent)
    {
        Interlocked.Increment(ref unsent);
        if (letters.Writer.TryWrite(new(text, sent, 0))) return;
        Interlocked.Decrement(ref unsent);
        sent?.Invoke(false);
    }

    /// <summary>Stands still until the line is laid, or known to be dead, and all is on its way; or until it is closed, if it has to be.</summary>
    internal void WaitForLine() =>
        SpinWait.SpinUntil(() => hasEnded || ownCode == 0 && (Volatile.Read(ref unsent) == 0 || letters.Reader.Completion.IsCompleted), patience);

    internal void Close(ushort code)
    {
        ownCode = code;
        letters.Writer.TryWrite(new("", null, code));
        letters.Writer.TryComplete();
        stop.CancelAfter(farewell); // the other end may be gone already
    }

    internal void Abandon()
    {
        letters.Writer.TryComplete();
        stop.CancelAfter(farewell);
    }

    async Task<NetSocket> Dial(Uri address, RemoteCertificateValidationCallback? trust)
    {
        // The class library answers pings by itself and tells nobody, so its stream is watched.
        using var handler = new SocketsHttpHandler
        {
            ConnectTimeout = patience, AllowAutoRedirect = false, UseCookies = false,
            SslOptions = { RemoteCertificateValidationCallback = trust },
            PlaintextStreamFilter = (context, _) => ValueTask.FromResult<Stream>(tellsPings
                ? new PingWatch(context.PlaintextStream, () => notices.Enqueue(new SocketMessage("", IsPing: true))) : context.PlaintextStream),
        };
        var socket = new ClientWebSocket { Options = { KeepAliveInterval = pingInterval, KeepAliveTimeout = pingPatience } };
        using var invoker = new HttpMessageInvoker(handler);
        await socket.ConnectAsync(address, invoker, stop.Token);
        return socket;
    }

    async Task Live(Task<NetSocket> dialling)
    {
        var end = new SocketClose(SocketClose.Lost, "", false);
        try
        {
            using var socket = await dialling.WaitAsync(patience, stop.Token);
            notices.Enqueue(opened);
            Interlocked.Decrement(ref unsent);
            var writing = Write(socket);
            end = await Read(socket);
            letters.Writer.TryComplete();
            await writing;
            if (socket.State == System.Net.WebSockets.WebSocketState.CloseReceived)
                await socket.CloseOutputAsync((WebSocketCloseStatus)end.Code, end.Reason, stop.Token);
        }
        catch (Exception error) // whatever it is, the world has to hear that the line is gone
        {
            if (ownCode == 0) notices.Enqueue(Log.ReasonOf(error));
        }
        letters.Writer.TryComplete();
        while (letters.Reader.TryRead(out var letter)) letter.Sent?.Invoke(false);
        notices.Enqueue(ownCode == 0 ? end : end with { Code = ownCode });
        hasEnded = true;
    }

    async Task Write(NetSocket socket)
    {
        await foreach (var letter in letters.Reader.ReadAllAsync())
        {
            bool isSent = false;
            try
            {
                if (letter.CloseCode != 0) await socket.CloseOutputAsync((WebSocketCloseStatus)letter.CloseCode, "", stop.Token);
                else await socket.SendAsync(Encoding.UTF8.GetBytes(letter.Text), WebSocketMessageType.Text, endOfMessage: true, stop.Token);
                isSent = true;
            }
            catch (Exception error) when (error is WebSocketException or OperationCanceledException or InvalidOperationException or IOException) { }
            letter.Sent?.Invoke(isSent);
            if (letter.CloseCode == 0) Interlocked.Decrement(ref unsent);
        }
    }

    async Task<SocketClose> Read(NetSocket socket)
    {
        var text = new ArrayBufferWriter<byte>(1 << 12);
        while (true)
        {
            var piece = await socket.ReceiveAsync(text.GetMemory(1 << 12), stop.Token);
            if (piece.MessageType == WebSocketMessageType.Close)
                return new((ushort)(socket.CloseStatus ?? WebSocketCloseStatus.Empty), socket.CloseStatusDescription ?? "", true);
            text.Advance(piece.Count);
            if (text.WrittenCount > LargestMessage) throw new IOException($"a message is longer than {LargestMessage >> 20} MB");
            if (!piece.EndOfMessage) continue;
            if (piece.MessageType == WebSocketMessageType.Text) notices.Enqueue(new SocketMessage(Encoding.UTF8.GetString(text.WrittenSpan), IsPing: false));
            text.ResetWrittenCount();
        }
    }
}
