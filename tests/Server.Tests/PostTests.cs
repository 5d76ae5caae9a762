using System.Net;
using System.Net.Mail;
using System.Net.Sockets;
using Microsoft.Extensions.Time.Testing;

namespace Korvessa.Tests;

public class PostTests
{
    [TestCase(true)]
    [TestCase(false, Description = "a wall lets nothing through, and says nothing either")]
    public async Task NobodyWaitsLongForAServerThatSaysNothing(bool isReached)
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start(backlog: isReached ? 1 : 0);
        var place = (IPEndPoint)silent.LocalEndpoint;
        using var other = new TcpClient(); // fills the queue of one who has none
        await other.ConnectAsync(place);
        var clock = new FakeTimeProvider();
        var sent = new Post(new ServeOptions { mail = $"{place}" }, clock).Send(1, "ann@example.org", "A new password", "rabbit");
        Assert.That(sent.IsCompleted, Is.False);
        clock.Advance(TimeSpan.FromSeconds(20));
        Assert.ThrowsAsync<SmtpException>(() => sent.WaitAsync(TestServer.patience));
    }

    /// <summary>Many mail servers repeat in their answer to whom the letter should go.</summary>
    [TestCase("550 5.1.1 <ann@example.org>: nobody lives there")]
    [TestCase("554 5.7.1 <ann@example.org>: not by this way")]
    public async Task TheLogTellsNobodysAddress(string refusal)
    {
        using var office = new TcpListener(IPAddress.Loopback, 0);
        office.Start();
        await using var server = await TestServer.Start(options => options.mail = $"{office.LocalEndpoint}");
        var ann = await server.Player("ann");
        var answering = Refuse(office, refusal);
        Assert.That((await ann.Ask("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "", reset: true))).status, Is.EqualTo(503));
        Assert.That(server.diary.lines.Single(line => line.Contains("letter")), Does.Contain(refusal[^8..]).And.Not.Contain("ann"));
        await answering;
    }

    [Test]
    public async Task TheLogSaysWhyNoLetterCanBeSent()
    {
        await using var server = await TestServer.Start(options => options.mail = "127.0.0.1:1"); // nobody listens there
        var ann = await server.Player("ann");
        await ann.Ask("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "", reset: true));
        Assert.That(server.diary.lines.Single(line => line.Contains("letter")), Does.Contain(new SocketException((int)SocketError.ConnectionRefused).Message));
    }

    static async Task Refuse(TcpListener office, string refusal)
    {
        using var caller = await office.AcceptTcpClientAsync();
        using var heard = new StreamReader(caller.GetStream());
        using var said = new StreamWriter(caller.GetStream()) { AutoFlush = true, NewLine = "\r\n" };
        await said.WriteLineAsync("220 here");
        while (await heard.ReadLineAsync() is { } line) await said.WriteLineAsync(line.StartsWith("RCPT") ? refusal : "250 well");
    }
}
