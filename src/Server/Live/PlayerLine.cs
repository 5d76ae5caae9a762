using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using NetSocket = System.Net.WebSockets.WebSocket;

namespace Korvessa.Server;

/// <summary>The socket of one game, from the first frame to the last. What the messages mean is the business of its <see cref="Guest"/>.</summary>
sealed class PlayerLine(NetSocket socket, LiveServices services) : IPlayerLine
{
    const int LargestFrame = 512 << 10, MostWaiting = 4000;

    /// <summary>A whole match may come again at once, but nobody goes on like that.</summary>
    const int MessagesASecond = 100, MessagesAtOnce = 1000;

    static readonly TimeSpan introduction = TimeSpan.FromSeconds(10);

    internal const int GaveWay = 4000, UnknownToken = 4001;

    readonly Channel<byte[]> outgoing = Channel.CreateBounded<byte[]>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    readonly CancellationTokenSource end = CancellationTokenSource.CreateLinkedTokenSource(services.stopping);
    (int code, string reason)? farewell;
    bool hasQuit;
    double credit = MessagesAtOnce;
    long creditedAt = services.time.GetTimestamp();

    public Task Hear(byte[] frame)
    {
        if (!outgoing.Writer.TryWrite(frame)) end.Cancel(); // it doesn't listen, or is gone
        return Task.CompletedTask;
    }

    public Task GiveWay()
    {
        Close(GaveWay, "you are here by another line");
        return Task.CompletedTask;
    }

    void Close(int code, string reason)
    {
        farewell ??= (code, reason);
        outgoing.Writer.TryComplete();
    }

    internal async Task Serve()
    {
        var self = services.grains.CreateObjectReference<IPlayerLine>(this);
        var guest = new Guest(services, self);
        using var impatience = services.time.CreateTimer(_ =>
        {
            if (!guest.IsKnown) Close((int)WebSocketCloseStatus.PolicyViolation, "you never said who you are");
        }, null, introduction, Timeout.InfiniteTimeSpan);
        var writing = Write();
        try { await Read(guest); }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException) { } // the line is dead
        catch (Exception error) when (IsOfServers(error)) { } // the game comes again, and finds its match where it is then
        catch (StoreException error) { services.complaints.Tell(error); }
        finally
        {
            outgoing.Writer.TryComplete();
            try { await guest.Leave(hasQuit); }
            catch (Exception error) when (IsOfServers(error)) { } // nobody is left to be told
            await writing;
            services.grains.DeleteObjectReference<IPlayerLine>(self);
        }
    }

    /// <summary>Whether a server with the lobby or a match doesn't answer, because it closes or has broken down.</summary>
    internal static bool IsOfServers(Exception error) => error is Orleans.Runtime.OrleansException or TimeoutException;

    async Task Read(Guest guest)
    {
        var text = new ArrayBufferWriter<byte>(1 << 12);
        while (farewell == null)
        {
            var piece = await socket.ReceiveAsync(text.GetMemory(1 << 12), end.Token);
            if (piece.MessageType == WebSocketMessageType.Close)
            {
                int code = (int)(socket.CloseStatus ?? WebSocketCloseStatus.NormalClosure);
                hasQuit = farewell == null && code == GaveWay;
                Close(code, "");
            }
            else if (piece.MessageType == WebSocketMessageType.Binary) Close((int)WebSocketCloseStatus.InvalidMessageType, "only text is read here");
            else if (text.WrittenCount + piece.Count > LargestFrame) Close((int)WebSocketCloseStatus.MessageTooBig, "a message may have 512 KB");
            else
            {
                text.Advance(piece.Count);
                if (!piece.EndOfMessage) continue;
                if (!MayGoOn()) Close((int)WebSocketCloseStatus.PolicyViolation, "too many messages");
                else if (await guest.Hear(Encoding.UTF8.GetString(text.WrittenSpan)) is { } refusal) Close(refusal.code, refusal.reason);
                text.ResetWrittenCount();
            }
        }
    }

    bool MayGoOn()
    {
        long now = services.time.GetTimestamp();
        credit = Math.Min(MessagesAtOnce, credit + services.time.GetElapsedTime(creditedAt, now).TotalSeconds * MessagesASecond);
        creditedAt = now;
        return --credit >= 0;
    }

    async Task Write()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync(end.Token))
                await socket.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, end.Token);
            var (code, reason) = farewell ?? ((int)WebSocketCloseStatus.EndpointUnavailable, "");
            await socket.CloseOutputAsync((WebSocketCloseStatus)code, reason, end.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or InvalidOperationException or IOException) { }
        end.Cancel(); // nothing is read either once all was said
    }
}
