using System.Net.WebSockets;
using System.Threading.Channels;
using NetSocket = System.Net.WebSockets.WebSocket;

namespace Korvessa.Server;

/// <summary>The socket of one game, from the first frame to the last. What the messages mean is the business of its <see cref="Guest"/>.</summary>
sealed class PlayerLine(NetSocket socket, Origin origin, CancellationTokenSource end, LiveServices services) : IPlayerLine
{
    /// <summary>What waits until the player has heard what was said before.</summary>
    /// <param name="IsPiece">It holds many messages.</param>
    /// <param name="IsBorrowed">It lies in memory that all lines share.</param>
    readonly record struct Speech(byte[] Bytes, bool IsPiece, bool IsBorrowed);

    const int MostWaiting = 4000, PieceLength = 8 << 10;

    /// <summary>How often it is looked whether the line still has a right to be here.</summary>
    static readonly TimeSpan interval = TimeSpan.FromSeconds(10);

    static readonly TimeSpan parting = TimeSpan.FromSeconds(2);

    /// <summary>
    /// A game comes back after any code but this one, so it says three things: another line has taken this one's place, the game is too old,
    /// or, from a game, that the player has closed it.
    /// </summary>
    internal const int GaveWay = 4000, TooOld = GaveWay, HasQuit = GaveWay;

    internal const int UnknownToken = 4001;

    readonly Channel<Speech> outgoing = Channel.CreateBounded<Speech>(new BoundedChannelOptions(MostWaiting) { SingleReader = true });
    readonly Allowance.Loan unheard = new(services.answers, origin, end);
    (int code, string reason)? farewell;
    bool hasQuit;
    long waiting;

    public Task Hear(byte[] frame) => Say(frame, isPiece: false);

    public Task HearAll(byte[] piece) => Say(piece, isPiece: true);

    Task Say(byte[] bytes, bool isPiece)
    {
        bool isBorrowed = Interlocked.Add(ref waiting, bytes.Length) > Allowance.Own;
        if (isBorrowed && !unheard.Take(bytes.Length)) end.Cancel(); // many don't listen, and this one is one of them
        else if (!outgoing.Writer.TryWrite(new(bytes, isPiece, isBorrowed)))
        {
            if (isBorrowed) unheard.Return(bytes.Length);
            if (farewell == null) end.Cancel(); // it doesn't listen, or is gone; but whoever is just told to go shall hear why
        }
        return Task.CompletedTask;
    }

    void Forget(Speech speech)
    {
        Interlocked.Add(ref waiting, -speech.Bytes.Length);
        if (speech.IsBorrowed) unheard.Return(speech.Bytes.Length);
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
        var guest = new Guest(services, self, this);
        using var closing = services.stopping.Register(end.Cancel);
        using var silence = end.Token.Register(() => outgoing.Writer.TryComplete());
        using var guard = services.time.CreateTimer(_ => Look(guest), null, interval, interval);
        var writing = Write();
        try { await Read(guest); }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException) { } // the line is dead
        catch (Exception error) when (IsOfServers(error)) { } // the game comes again, and finds its match where it is then
        catch (StoreException error) { services.complaints.Tell(error); }
        finally
        {
            outgoing.Writer.TryComplete();
            try { await guest.Leave(hasQuit ? Parting.Quit : farewell is (_, not "") ? Parting.ThrownOut : Parting.Cut); }
            catch (Exception error) when (error is StoreException || IsOfServers(error)) { } // nobody is left to be told
            await writing;
            await Part();
            while (outgoing.Reader.TryRead(out var speech)) Forget(speech);
            services.grains.DeleteObjectReference<IPlayerLine>(self);
        }
    }

    /// <summary>Whether a server with the lobby or a match doesn't answer, because it closes or has broken down, or is older and doesn't understand.</summary>
    internal static bool IsOfServers(Exception error) =>
        error is Orleans.Runtime.OrleansException or Orleans.Serialization.SerializerException or TimeoutException or TypeLoadException;

    void Look(Guest guest)
    {
        if (!guest.IsKnown) Close((int)WebSocketCloseStatus.PolicyViolation, "you never said who you are");
        else if (!guest.IsWelcome) Close(UnknownToken, "sign in again");
        if (farewell != null) end.CancelAfter(interval); // whoever doesn't listen hears no farewell either
    }

    async Task Read(Guest guest)
    {
        using var ear = new Ear(new(services.questions, origin, end));
        while (farewell == null)
        {
            var room = ear.Room(guest.LongestMessage);
            if (room.IsEmpty)
            {
                Close((int)WebSocketCloseStatus.MessageTooBig, "nobody has so much to say, or too many have just now");
                continue;
            }
            var piece = await socket.ReceiveAsync(room, end.Token);
            if (piece.MessageType == WebSocketMessageType.Close)
            {
                int code = (int)(socket.CloseStatus ?? WebSocketCloseStatus.NormalClosure);
                hasQuit = farewell == null && code == HasQuit;
                Close(code, "");
            }
            else if (piece.MessageType == WebSocketMessageType.Binary) Close((int)WebSocketCloseStatus.InvalidMessageType, "only text is read here");
            else
            {
                ear.Add(piece.Count);
                if (!piece.EndOfMessage || farewell != null) continue; // what comes late by an old line would take the player away from his new one
                if (await guest.Hear(ear.Finish()) is { } refusal) Close(refusal.code, refusal.reason);
                ear.Clear();
            }
        }
    }

    async Task Write()
    {
        try
        {
            while (await outgoing.Reader.WaitToReadAsync())
                while (outgoing.Reader.TryRead(out var speech)) await Send(speech);
            var (code, reason) = farewell ?? ((int)WebSocketCloseStatus.EndpointUnavailable, "");
            await socket.CloseOutputAsync((WebSocketCloseStatus)code, reason, end.Token);
            end.CancelAfter(parting);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or InvalidOperationException or IOException) { end.Cancel(); }
    }

    async ValueTask Send(Speech speech)
    {
        try
        {
            if (!speech.IsPiece) await Send(speech.Bytes);
            else
                foreach (var frame in Deeds.Unpack(speech.Bytes)) await Send(frame);
        }
        finally { Forget(speech); }
    }

    /// <summary>Piece by piece, or all of it would lie copied in the line of whoever doesn't listen.</summary>
    async ValueTask Send(ReadOnlyMemory<byte> frame)
    {
        for (; frame.Length > PieceLength; frame = frame[PieceLength..])
            await socket.SendAsync(frame[..PieceLength], WebSocketMessageType.Text, endOfMessage: false, end.Token);
        await socket.SendAsync(frame, WebSocketMessageType.Text, endOfMessage: true, end.Token);
    }

    /// <summary>
    /// Waits until the game has heard the farewell too: who hangs up before takes it back, and the game would come again. Whoever talks
    /// on isn't listened to for long.
    /// </summary>
    async Task Part()
    {
        var rest = new byte[1 << 10];
        try
        {
            for (int i = 0; i < 16 && socket.State == System.Net.WebSockets.WebSocketState.CloseSent; i++) await socket.ReceiveAsync(rest, end.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException) { } // it has hung up itself
    }
}
