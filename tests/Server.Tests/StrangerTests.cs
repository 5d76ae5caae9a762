using System.IO.Pipelines;
using System.Net.Sockets;
using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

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

    /// <summary>He begins many long questions from many places, says so much of each and falls silent.</summary>
    [TestCase(1)]
    [TestCase(1_900_000)]
    public async Task WhoeverNeverComesToAnEndTakesNoRoomFromOthers(int said)
    {
        await using var server = await TestServer.Start();
        var eve = await server.Player("eve");
        string save = await eve.WarbandText() + new string(' ', 100_000), nonsense = new('x', 2 << 20);
        List<TcpClient> lines = [];
        try
        {
            await Begin("198.51.100.7", "/warbands", save, said: save.Length - 1); // by a slow line, and long before the others
            for (int i = 0; i < 30; i++) await Begin($"203.0.113.{i % 6}", "/matches", nonsense, said);
            foreach (string place in new[] { "198.51.100.3", "203.0.113.0" })
                Assert.That((await new TestPlayer(eve.Server, eve.Token) { place = place }.Ask("POST", "/warbands", save)).status, Is.EqualTo(200), place);
            await lines[0].GetStream().WriteAsync(Encoding.ASCII.GetBytes(save[^1..]));
            Assert.That(await Hear(lines[0], "HTTP/1.1 200".Length), Is.EqualTo("HTTP/1.1 200"), "the slow line");
            server.clock.Advance(TimeSpan.FromSeconds(35));
            Assert.That(() => lines.TrueForAll(line => line.Client.Poll(0, SelectMode.SelectRead)), Is.True.After(60_000, 20), "no game waits so long");
        }
        finally { lines.ForEach(line => line.Dispose()); }

        async Task Begin(string place, string path, string question, int said)
        {
            var line = new TcpClient();
            lines.Add(line);
            var address = new Uri(eve.Server.Address);
            await line.ConnectAsync(address.Host, address.Port);
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"POST {Questions.Root}{path} HTTP/1.1\r\nHost: x\r\nXAUTHTOKEN: {eve.Token}\r\n"
                + $"X-Forwarded-For: {place}\r\nHash: {Api.RequestHash(question)}\r\nContent-Length: {question.Length}\r\nExpect: 100-continue\r\n\r\n"));
            Assert.That(await Hear(line, "HTTP/1.1 100 Continue\r\n\r\n".Length), Does.StartWith("HTTP/1.1 100"), "he is listened to");
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(question[..said]));
        }

        static async Task<string> Hear(TcpClient line, int length)
        {
            var answer = new byte[length];
            await line.GetStream().ReadExactlyAsync(answer);
            return Encoding.ASCII.GetString(answer);
        }
    }

    /// <summary>He hears only how each answer begins.</summary>
    [Test]
    public async Task WhoeverDoesntListenTakesNoRoomFromOthers()
    {
        await using var server = await TestServer.Start();
        string token = (await server.Player("eve")).Token;
        var doors = server.Get<EndpointDataSource>().Endpoints.OfType<RouteEndpoint>().ToList();
        Assert.That((await Ask("POST", "/accounts/me", $"{{{new string(' ', 100_000)}}}")).IsCompleted, Is.False);
        Assert.That(server.Get<Allowances>().questions.Take(Origin.PlaceOf(new DefaultHttpContext()), 8 << 20), "all that one place may have");

        List<Task> answers = [];
        for (int i = 0; i < 12; i++) answers.Add(await Ask("GET", "/warbands/fetch", query: $"?power=900&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}&limit=50"));
        Assert.That(() => answers[0].IsCompleted, Is.True.After(60_000, 20), "the oldest makes room");
        Assert.That(answers[^1].IsCompleted, Is.False);

        async Task<Task> Ask(string verb, string path, string question = "", string query = "")
        {
            var line = new Pipe(new PipeOptions(pauseWriterThreshold: 1, resumeWriterThreshold: 1));
            var http = new DefaultHttpContext();
            (http.Request.Method, http.Request.QueryString) = (verb, new(query));
            (http.Request.Body, http.Response.Body) = (new MemoryStream(Encoding.ASCII.GetBytes(question)), line.Writer.AsStream());
            (http.Request.Headers["XAUTHTOKEN"], http.Request.Headers["Hash"]) = (token, Api.RequestHash(question));
            var answering = doors.First(door => door.RoutePattern.RawText == Questions.Root + path).RequestDelegate!(http);
            await line.Reader.ReadAtLeastAsync(1);
            Assert.That(http.Response.StatusCode, Is.EqualTo(200));
            return answering;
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
