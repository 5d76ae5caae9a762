using System.Net.Sockets;
using System.Text;

namespace Korvessa.Tests;

/// <summary>What somebody may try who only knows the server's address.</summary>
public class StrangerTests
{
    const int Most = 30;

    static Task<TestServer> Start() => TestServer.Start(options => options.questionsASecond = Most);

    static async Task<int[]> Ask(TestServer server, int count, Func<int, string> token)
    {
        var answers = await Task.WhenAll(Enumerable.Range(0, count).Select(i => new TestPlayer(server, token(i)).Ask("GET", "/news")));
        return [.. answers.Select(answer => answer.status).Order()];
    }

    static IEnumerable<int> Of(int answered, int status, int refused) => Enumerable.Repeat(status, answered).Concat(Enumerable.Repeat(429, refused));

    [Test]
    public async Task MadeUpTokensLiftNoLimit()
    {
        await using var server = await Start();
        Assert.That(await Ask(server, 2 * Most, i => $"{i:x64}"), Is.EqualTo(Of(Most, 401, Most)));
    }

    /// <summary>Each sign-in gives another token.</summary>
    [Test]
    public async Task ManyTokensOfOneAccountAreOnePlayer()
    {
        await using var server = await Start();
        var ann = await server.Player("ann");
        List<string> tokens = [ann.Token];
        for (int i = 0; i < 4; i++)
            tokens.Add((await new TestPlayer(ann.Server, "").Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "rabbitann"))).token);
        Assert.That(await Ask(server, 2 * Most, i => tokens[i % tokens.Count]), Is.EqualTo(Of(Most, 200, Most)));
        server.clock.Advance(TimeSpan.FromSeconds(0.5));
        Assert.That(await Ask(server, Most, i => tokens[0]), Is.EqualTo(Of(Most / 2, 200, Most / 2)));
    }

    /// <summary>Whoever has a line of his own may have 65,536 networks there.</summary>
    [TestCase("2001:db8:0:1:{0:x}::1", Most)]
    [TestCase("2001:db8:0:{0:x}::1", 2 * Most)]
    [TestCase("2001:db8:0:{0:x}00::1", 4 * Most)]
    public async Task AWholeNetworkIsNoCrowd(string from, int most)
    {
        await using var server = await Start();
        var answers = await Task.WhenAll(Enumerable.Range(1, 5 * Most).Select(i => new TestPlayer(server, "") { place = string.Format(from, i) }.Ask("GET", "/news")));
        Assert.That(answers.Count(answer => answer.status == 401), Is.EqualTo(most));
    }

    /// <summary>Others want to play while somebody fetches whatever he can get.</summary>
    [Test]
    public async Task LongRepliesCostMore()
    {
        await using var server = await Start();
        var ann = await server.Player("ann");
        long length = 0;
        for (int second = 0; second < 20; second++, server.clock.Advance(TimeSpan.FromSeconds(1)))
            for (int i = 0; i < Most; i++)
                length += (await ann.Ask("GET", $"/warbands/fetch?power=900&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}&limit=50")).reply.Length;
        Assert.That(length / 20, Is.InRange(50_000, 1_000_000), "letters a second");
    }

    /// <summary>To ask how long a file is counts as if it was fetched, and spares the test that.</summary>
    [Test]
    public async Task NobodyFetchesTheGameWithoutEnd()
    {
        await using var server = await TestServer.Start();
        long length = new FileInfo(Path.Combine(BundleSource.ShippedFolder(), "music.bundle")).Length, whole = 3L << 30;
        int fetched = 0;
        while (fetched <= 2 * whole / length && await Ask("203.0.113.7") == 200) fetched++;
        Assert.That(fetched * length / (double)whole, Is.InRange(0.9, 1.1), "a school class gets all, and no more");
        Assert.That(await Ask("198.51.100.3"), Is.EqualTo(200));

        async Task<int> Ask(string place)
        {
            var question = new HttpRequestMessage(HttpMethod.Head, new Uri("/bundles/local/music.bundle", UriKind.Relative));
            question.Headers.Add("X-Forwarded-For", place);
            using var answer = await server.Send(question);
            return (int)answer.StatusCode;
        }
    }

    /// <summary>Each of his questions is as long as one may be, and takes longer than any game waits. Only who is at the same place has to wait.</summary>
    [Test]
    public async Task WhoeverNeverComesToAnEndTakesNoRoomFromOthers()
    {
        await using var server = await TestServer.Start();
        var eve = await server.Player("eve");
        string save = await eve.WarbandText() + new string(' ', 100_000);
        List<TcpClient> lines = [];
        try
        {
            while (lines.Count < 50 && await Begins()) { }
            Assert.That(lines, Has.Count.InRange(2, 49));
            Assert.That(await Save("198.51.100.3"), Is.EqualTo(200));
            Assert.That(await Save("203.0.113.7"), Is.EqualTo(503));
            server.clock.Advance(TimeSpan.FromSeconds(35));
            Assert.That(() => Save("203.0.113.7").GetAwaiter().GetResult(), Is.EqualTo(200).After(60_000, 20));
        }
        finally { lines.ForEach(line => line.Dispose()); }

        async Task<int> Save(string place) => (await new TestPlayer(eve.Server, eve.Token) { place = place }.Ask("POST", "/warbands", save)).status;

        // The server asks for the rest once it has room for all of it.
        async Task<bool> Begins()
        {
            var line = new TcpClient();
            lines.Add(line);
            var address = new Uri(eve.Server.Address);
            await line.ConnectAsync(address.Host, address.Port);
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"POST {Questions.Root}/matches HTTP/1.1\r\nHost: x\r\nXAUTHTOKEN: {eve.Token}\r\n"
                + $"X-Forwarded-For: 203.0.113.7\r\nContent-Length: {2 << 20}\r\nExpect: 100-continue\r\n\r\n"));
            var answer = new byte["HTTP/1.1 100".Length];
            await line.GetStream().ReadExactlyAsync(answer);
            return Encoding.ASCII.GetString(answer).EndsWith("100");
        }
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
