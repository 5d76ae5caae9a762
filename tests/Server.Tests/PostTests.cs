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
}
