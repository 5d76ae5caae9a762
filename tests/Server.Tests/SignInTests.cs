using QN.Platform;

namespace Korvessa.Tests;

public class SignInTests
{
    [Test]
    public async Task EachAnswerSaysWhatIsWrong()
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        var stranger = new TestPlayer(server, "");
        (string address, string password, bool create, int status)[] cases =
        [
            ("", "", false, PortalPlatform.LOGIN_UNKNOWN_ACCOUNT), // a first start
            ("bob@example.org", "x", false, PortalPlatform.LOGIN_UNKNOWN_ACCOUNT),
            ("ann@example.org", "x", false, PortalPlatform.LOGIN_WRONG_PASSWORD),
            ("ann@example.org", "x", true, PortalPlatform.LOGIN_WRONG_PASSWORD), // nobody takes an account by making it anew
            ("ann@example.org", "", false, PortalPlatform.LOGIN_NO_PASSWORD),
            ("ann", "x", true, PortalPlatform.LOGIN_INVALID_EMAIL),
            (" Ann@Example.org", "rabbitann", false, 1),
        ];
        foreach (var (address, password, create, status) in cases)
        {
            var reply = await stranger.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login(address, password, create));
            Assert.That((reply.status, reply.token != ""), Is.EqualTo((status, status > 0)), $"{address}, {password}");
        }
    }

    [Test]
    public async Task TheOperatorKeepsPlayersOutAndTheirNumberSmall()
    {
        await using var server = await TestServer.Start(options => options.accounts = 2);
        var (ann, _) = (await server.Player("ann"), await server.Player("bob"));
        Assert.That(await Enter("eve", create: true), Is.EqualTo(PortalPlatform.LOGIN_SITE_FULL));
        foreach (string right in new[] { "entry", "administrator" }) await server.Type("revoke", "ann@example.org", right);
        Assert.That((await Enter("ann"), await Enter("bob")), Is.EqualTo((PortalPlatform.LOGIN_SITE_RESTRICTED, 1)));
        Assert.That(await Enter("ann", password: "guess"), Is.EqualTo(PortalPlatform.LOGIN_WRONG_PASSWORD), "strangers learn who is kept out");
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(401), "who is inside has to leave");
        await server.Type("grant", "ann@example.org", "entry");
        Assert.That(await Enter("ann"), Is.EqualTo(1));

        async Task<int> Enter(string name, bool create = false, string password = "") =>
            (await new TestPlayer(server, "").Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login($"{name}@example.org", password == "" ? "rabbit" + name : password, create))).status;
    }

    [Test]
    public async Task ATokenSpeaksForItsAccountAlsoAfterARestart()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        await server.Restart();
        var tokens = server.Get<Tokens>();
        Assert.That(tokens.Find(ann.Token)!.Account, Is.Positive.And.Not.EqualTo(tokens.Find(bob.Token)!.Account));
        Assert.That(tokens.Find(ann.Token + "0"), Is.Null);
    }

    [Test]
    public async Task AForgottenPasswordIsReplacedByTheOneInTheLetter()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        Assert.That(await Enter("", reset: true), Is.EqualTo(PortalPlatform.LOGIN_NO_PASSWORD));
        string letter = File.ReadAllText(Directory.GetFiles(Path.Combine(server.options.data, "mail")).Single());
        Assert.That(letter, Does.Contain("Message-ID: <"));
        string sent = letter.Split('\n').Select(line => line.Trim()).Single(line => line.Length == 12 && line.All(char.IsLetterOrDigit));
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(200), "anybody could have asked for it");
        Assert.That(await Enter(sent), Is.EqualTo(1));
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(401));
        Assert.That((await Enter("rabbitann"), await Enter(sent)), Is.EqualTo((PortalPlatform.LOGIN_WRONG_PASSWORD, 1)));

        async Task<int> Enter(string password, bool reset = false) =>
            (await new TestPlayer(server, "").Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", password, reset: reset))).status;
    }

    [Test]
    public async Task WhoGuessesPasswordsHasToWait()
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        var guesses = new List<int>();
        for (int i = 0; i < 11; i++) guesses.Add(await Enter($"guess{i}"));
        Assert.That(guesses, Is.EqualTo(Enumerable.Repeat(200, 10).Append(429)));
        server.clock.Advance(TimeSpan.FromMinutes(10));
        Assert.That(await Enter("rabbitann"), Is.EqualTo(200));

        async Task<int> Enter(string password) => (await new TestPlayer(server, "").Ask("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", password))).status;
    }
}
