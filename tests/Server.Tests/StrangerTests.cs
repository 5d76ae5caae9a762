using System.Net.Sockets;
using System.Text;

namespace Korvessa.Tests;

/// <summary>What somebody may try who only knows the server's address.</summary>
public class StrangerTests
{
    [Test]
    public async Task MadeUpTokensLiftNoLimit()
    {
        await using var server = await TestServer.Start();
        var answers = await Task.WhenAll(Enumerable.Range(0, 100).Select(i => new TestPlayer(server, $"{i:x64}").Ask("GET", "/news")));
        Assert.That(answers.Select(answer => answer.status).Distinct(), Is.EquivalentTo(new[] { 401, 429 }));
    }

    /// <summary>Each sign-in gives another token.</summary>
    [Test]
    public async Task ManyTokensOfOneAccountAreOnePlayer()
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        var tokens = new List<string>();
        for (int i = 0; i < 5; i++)
            tokens.Add((await new TestPlayer(server, "").Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "rabbitann"))).token);
        var answers = await Task.WhenAll(Enumerable.Range(0, 100).Select(i => new TestPlayer(server, tokens[i % tokens.Count]).Ask("GET", "/news")));
        Assert.That(answers.Select(answer => answer.status), Does.Contain(429));
    }

    [TestCase("/health")]
    [TestCase("/Health/")]
    [TestCase("/metrics/")]
    [TestCase("/%6detrics")]
    [TestCase("/METRICS?x")]
    public async Task OnlyTheOperatorLearnsHowTheServerIs(string path)
    {
        await using var server = await TestServer.Start();
        foreach (var (place, status) in new[] { ("", 200), ("203.0.113.7", 404) })
        {
            var question = new HttpRequestMessage(HttpMethod.Get, new Uri(path, UriKind.Relative));
            if (place != "") question.Headers.Add("X-Forwarded-For", place);
            Assert.That((int)(await server.Send(question)).StatusCode, Is.EqualTo(status), place);
        }
    }
}
