using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Korvessa.Tests;

public class PingTests
{
    const byte Ping = 0x89, Text = 0x81;

    /// <summary>Its bytes hold 0x89 and 0 again and again, as a ping does.</summary>
    static readonly string ticks = string.Concat(Enumerable.Repeat("ĉ\0", 30_000));

    static readonly byte[] frames =
    [
        Ping, 0,
        Text, 6, .. Encoding.UTF8.GetBytes(ticks[..4]),
        Text, 126, 1, 44, .. Encoding.UTF8.GetBytes(ticks[..200]),
        Ping, 4, Ping, 0, Ping, 0,
        Text, 127, 0, 0, 0, 0, 0, 1, 0x5F, 0x90, .. Encoding.UTF8.GetBytes(ticks),
        Ping, 0,
    ];

    /// <summary>Greets whoever calls and sends all frames, in pieces of this size.</summary>
    static async Task Serve(TcpListener door, int size)
    {
        using var caller = await door.AcceptTcpClientAsync();
        caller.NoDelay = true;
        var line = caller.GetStream();
        string key = "";
        using (var reader = new StreamReader(line, leaveOpen: true))
            while (await reader.ReadLineAsync() is { Length: > 0 } said)
                if (said.StartsWith("Sec-WebSocket-Key: ", StringComparison.Ordinal)) key = said[19..];
#pragma warning disable CA5350 // the greeting of the protocol is defined so
        string seal = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
#pragma warning restore CA5350
        byte[] all = [.. Encoding.ASCII.GetBytes($"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {seal}\r\n\r\n"), .. frames];
        foreach (byte[] piece in all.Chunk(size)) await line.WriteAsync(piece);
        await line.CopyToAsync(Stream.Null); // until the other hangs up
    }

    [Test]
    public void PingsAreToldApartFromWhatLooksLikeThem([Values(7, 1000, 100_000)] int size)
    {
        using var world = new World();
        using var door = new TcpListener(IPAddress.Loopback, 0);
        door.Start();
        _ = Serve(door, size);
        var socket = WebSocket.Create($"ws://{door.LocalEndpoint}");
        socket.EmitOnPing = true;
        var heard = new List<string>();
        socket.OnMessage += message => heard.Add(message.IsPing ? "ping" : $"{message.Data.Length}");
        bool isClosed = false;
        socket.OnClose += _ => isClosed = true;
        socket.Start(socket.ConnectAsync());
        Assert.That(SpinWait.SpinUntil(() =>
        {
            world.Run(frames: 1);
            return isClosed || heard.Count == 6;
        }, TimeSpan.FromSeconds(20)));
        Assert.That(heard.Where(what => what == "ping").Count(), Is.EqualTo(3), string.Join(' ', heard));
        Assert.That(heard.Where(what => what != "ping"), Is.EqualTo(new[] { "4", "200", $"{ticks.Length}" }));
    }
}
