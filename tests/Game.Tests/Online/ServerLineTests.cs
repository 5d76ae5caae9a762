using System.Net;
using System.Text;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Questions on their way to a server, which can get lost there and back.</summary>
public class ServerLineTests
{
    /// <summary>A network that a test can cut. A reply of null is one that gets lost.</summary>
    sealed class Network : HttpMessageHandler
    {
        internal readonly List<(string question, string id, string hash, string? token)> heard = [];
        internal readonly Queue<(HttpStatusCode status, string? reply)> replies = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            string body = request.Content == null ? "" : await request.Content.ReadAsStringAsync(stop);
            string Header(string name) => request.Headers.TryGetValues(name, out var values) ? values.Single() : "";
            heard.Add(($"{request.Method} {request.RequestUri} {body}", Header("Request-Id"), Header("Hash"), Header("XAUTHTOKEN")));
            var (status, reply) = replies.Count > 0 ? replies.Dequeue() : (HttpStatusCode.OK, null);
            return reply == null ? throw new HttpRequestException("the line is dead") : new(status) { Content = new StringContent(reply, Encoding.UTF8) };
        }
    }

    Network network = null!;
    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World();
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        ServerSettings.Use(ServerAddress.Read("127.0.0.1"));
        world.Part<Web>().answersInstead = new HttpMessageInvoker(network = new Network());
        Api.SetToken("seal");
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    long? Spend(int amount)
    {
        long? code = null;
        FateApi.SpendFate(amount, err => code = err?.code ?? 200);
        Assert.That(world.RunUntil(() => code != null, seconds: 5));
        return code;
    }

    [Test]
    public void WhoeverPaysAgainAfterALostAnswerPaysOnce()
    {
        Assert.That(Spend(10), Is.EqualTo(ApiError.NoConnection));
        Assert.That(network.heard, Has.Count.EqualTo(5));
        network.replies.Enqueue((HttpStatusCode.OK, """{"total_fate_points":7}"""));
        Assert.That((Spend(10), PlayerData.GetFate()), Is.EqualTo((200L, 7)));
        Assert.That(network.heard.Distinct().Count(), Is.EqualTo(1), "all sends are one question");
        Assert.That(network.heard[0].question, Is.EqualTo("""POST http://127.0.0.1:8888/api/v1.8/fate/spend {"amount":10}"""));

        network.replies.Enqueue((HttpStatusCode.BadRequest, """{"code":1,"status":"poor"}"""));
        Assert.That(Spend(10), Is.EqualTo(400));
        Assert.That(network.heard[^1].id, Is.Not.EqualTo(network.heard[0].id), "this is another payment");
        Assert.That(world.log.Errors, Is.Empty);
    }

    /// <summary>Players send their log to others, and whoever knows a tournament's code may join.</summary>
    [Test]
    public void TheLogTellsWhatWasAskedButNoSecret()
    {
        network.replies.Enqueue((HttpStatusCode.NotFound, ""));
        ApiError? refusal = null;
        TournamentApi.Get("SESAME", (err, _) => refusal = err);
        Assert.That(world.RunUntil(() => refusal != null, seconds: 5));
        refusal!.ReportError();
        Assert.That(refusal.message, Does.Contain("404"), "the server has said nothing else");
        string[] log = [.. world.log.Lines.Select(line => line.Text)];
        Assert.That(log, Has.Some.StartsWith("http://127.0.0.1:8888/api/v1.8/tournament?code="));
        Assert.That(log, Has.None.Contains("SESAME"));
    }

    [Test]
    public void WhereNobodyListensOneAttemptIsEnough()
    {
        ServerSettings.Use(ServerAddress.Read("127.0.0.1:1"));
        world.Part<Web>().answersInstead = null;
        Assert.That(Spend(10), Is.EqualTo(ApiError.NoConnection));
        Assert.That(world.clock.Frame, Is.LessThan(5));
    }

    [Test]
    public void NobodyIsAskedForWhoeverIsSignedOut()
    {
        Api.ClearToken();
        Assert.That((Spend(10), network.heard.Count), Is.EqualTo((ApiError.SignedOut, 0)));
    }

    [Test]
    public void AQuestionWithoutABodyHasTheSameHashAsAnEmptyOne()
    {
        network.replies.Enqueue((HttpStatusCode.OK, "{}"));
        Api.Instance.Get("/news", (_, _) => { });
        world.Run(frames: 5);
        Assert.That((network.heard[0].hash, network.heard[0].token), Is.EqualTo((Api.RequestHash(""), "seal")));
    }

    [TestCase("friends.example", ExpectedResult = "https://friends.example:8888")]
    [TestCase("https://friends.example:443/", ExpectedResult = "https://friends.example:443")]
    [TestCase("127.0.0.1", ExpectedResult = "http://127.0.0.1:8888")]
    [TestCase("http://localhost:90", ExpectedResult = "http://localhost:90")]
    [TestCase("https://[::1]", ExpectedResult = "https://[::1]:8888")]
    [TestCase("127.0.0.1:9000#AB00000000000000000000000000000000000000000000000000000000000000",
        ExpectedResult = "https://127.0.0.1:9000#ab00000000000000000000000000000000000000000000000000000000000000")]
    [TestCase("http://friends.example", ExpectedResult = "refused")] // everybody on the way could read it
    [TestCase("friends.example#ab00", ExpectedResult = "refused")] // half a fingerprint is none
    [TestCase("friends.example/games", ExpectedResult = "refused")]
    [TestCase("127.0.0.1@evil.example", ExpectedResult = "refused")]
    [TestCase("friends.example:99999", ExpectedResult = "refused")]
    public string AddressesAreReadAsPlayersTypeThem(string typed)
    {
        try
        {
            string address = $"{ServerAddress.Read(typed)}";
            Assert.That($"{ServerAddress.Read(address)}", Is.EqualTo(address), "it can be passed on");
            return address;
        }
        catch (FormatException) { return "refused"; }
    }
}
