using System.Buffers.Binary;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Options;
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
            ("", "", false, LoginStatus.UnknownAccount), // a first start
            ("bob@example.org", "x", false, LoginStatus.UnknownAccount),
            ("ann@example.org", "x", false, LoginStatus.WrongPassword),
            ("ann@example.org", "x", true, LoginStatus.WrongPassword), // nobody takes an account by making it anew
            ("ann@example.org", "", false, LoginStatus.NoPassword),
            ("ann", "x", true, LoginStatus.InvalidEmail),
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
        Assert.That(await Enter("eve", create: true), Is.EqualTo(LoginStatus.SiteFull));
        foreach (string right in new[] { "entry", "administrator" }) await server.Type("revoke", "ann@example.org", right);
        Assert.That((await Enter("ann"), await Enter("bob")), Is.EqualTo((LoginStatus.SiteRestricted, 1)));
        Assert.That(await Enter("ann", password: "guess"), Is.EqualTo(LoginStatus.WrongPassword), "strangers learn who is kept out");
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
    public async Task ANewPasswordSendsEverybodyElseOut()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var thief = new TestPlayer(server, (await ann.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "rabbitann"))).token);
        Assert.That((await thief.Ask("GET", "/news")).status, Is.EqualTo(200));
        await ann.Ask("POST", "/accounts/password", new PasswordRequest { password = "badger" });
        Assert.That(((await ann.Ask("GET", "/news")).status, (await thief.Ask("GET", "/news")).status), Is.EqualTo((200, 401)));
    }

    [Test]
    public async Task WhoeverPlaysStaysSignedIn()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        for (int month = 0; month < 4; month++)
        {
            server.clock.Advance(TimeSpan.FromDays(30));
            Assert.That((await ann.Ask("POST", "/accounts/me", new UserInfoRequest { ddna = "desk" })).status, Is.EqualTo(200), $"month {month}");
            await Cleaning.Clean(server.Get<Store>(), server.clock.GetUtcNow().ToUnixTimeSeconds());
        }
        Assert.That(((await ann.Ask("GET", "/news")).status, (await bob.Ask("GET", "/news")).status), Is.EqualTo((200, 401)));
    }

    static async Task<int> Enter(TestServer server, string password, bool reset = false, string from = "") =>
        (await new TestPlayer(server, "") { place = from }.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", password, reset: reset))).status;

    /// <summary>Reads the password in the only letter.</summary>
    static string Letter(TestServer server) =>
        File.ReadAllLines(Letters(server).Single()).Select(line => line.Trim()).Single(line => line.Length == 12 && line.All(char.IsLetterOrDigit));

    static string[] Letters(TestServer server) => Directory.GetFiles(Path.Combine(server.options.data, "mail"));

    [Test]
    public async Task AForgottenPasswordIsReplacedByTheOneInTheLetter()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        Assert.That(await Enter(server, "", reset: true), Is.EqualTo(LoginStatus.NoPassword));
        Assert.That(File.ReadAllText(Letters(server).Single()), Does.Contain("Message-ID: <"));
        string sent = Letter(server);
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(200), "anybody could have asked for it");
        server.clock.Advance(TimeSpan.FromHours(23));
        Assert.That(await Enter(server, sent), Is.EqualTo(1));
        Assert.That((await ann.Ask("GET", "/news")).status, Is.EqualTo(401));
        Assert.That((await Enter(server, "rabbitann"), await Enter(server, sent)), Is.EqualTo((LoginStatus.WrongPassword, 1)));
        Assert.That(Letters(server), Is.Empty, "others would read it");
    }

    [Test]
    public async Task ALetterOpensForADay()
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        await Enter(server, "", reset: true);
        string sent = Letter(server);
        server.clock.Advance(TimeSpan.FromHours(25));
        Assert.That((await Enter(server, sent), await Enter(server, "rabbitann")), Is.EqualTo((LoginStatus.WrongPassword, 1)));
        Assert.That(() => Letters(server), Is.Empty.After((int)TestServer.patience.TotalMilliseconds, 20));
    }

    /// <summary>A letter lies in a box for years, so its password should not hold for long.</summary>
    [Test]
    public async Task WhoeverComesByALetterIsAskedForAPasswordOfHisOwn()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        Assert.That(await IsAsked(ann), Is.False);
        await Enter(server, "", reset: true);
        string sent = Letter(server);
        ann = new TestPlayer(server, (await ann.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", sent))).token);
        Assert.That(await IsAsked(ann));
        Assert.That(await IsAsked(ann), "to have read it is not enough");
        await ann.Ask("POST", "/accounts/password", new PasswordRequest { password = "badger" });
        Assert.That(await IsAsked(ann), Is.False);

        static async Task<bool> IsAsked(TestPlayer player)
        {
            var news = (await player.Ask<AnnounceList>("GET", "/news")).news;
            await player.Ask("PUT", "/news", new ClearList { ids = [.. news.Select(item => item.id)] });
            return news.Exists(item => item is { key: "t.news.password", text: not "" });
        }
    }

    [Test]
    public async Task WhoGuessesPasswordsHasToWaitAndTheirOwnerHasNot()
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        string own = (await ann.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", "rabbitann"))).lid;
        var guesses = new List<int>();
        for (int i = 0; i < 11; i++) guesses.Add(await Guess($"guess{i}", "203.0.113.7"));
        Assert.That(guesses, Is.EqualTo(Enumerable.Repeat(200, 10).Append(429)));
        Assert.That(await Guess("rabbitann", "203.0.113.7"), Is.EqualTo(429));
        Assert.That(await Guess("rabbitann", "203.0.113.7", own), Is.EqualTo(200), "her own device is known, whoever guesses beside it");
        Assert.That(await Enter(server, "rabbitann", from: "198.51.100.3"), Is.EqualTo(1));
        server.clock.Advance(TimeSpan.FromMinutes(10));
        Assert.That(await Enter(server, "rabbitann", from: "203.0.113.7"), Is.EqualTo(1));
        for (int i = 0; i < 11; i++) guesses.Add(await Guess($"guess{i}", "198.51.100.3", own));
        Assert.That(guesses[^2..], Is.EqualTo(new[] { 200, 429 }), "a stolen number of hers opens nothing either");

        async Task<int> Guess(string password, string from, string device = "")
        {
            var login = TestPlayer.Login("ann@example.org", password);
            login.info.lid = device;
            return (await new TestPlayer(server, "") { place = from }.Ask("POST", Api.LoginPath, login)).status;
        }
    }

    /// <summary>Whoever has one IPv6 address has a whole network of them, and many a line has 65,536 such networks.</summary>
    [TestCase("203.0.113.7", 10)]
    [TestCase("2001:db8::{0:x}", 10)]
    [TestCase("2001:db8:0:{1:x}::1", 20)]
    [TestCase("2001:db8:0:{0:x}00::1", 40)]
    public async Task ManyGuessesAtOnceAreNoMore(string from, int most)
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        var answers = await Task.WhenAll(Enumerable.Range(1, 200).Select(i => new TestPlayer(server, "") { place = string.Format(from, i, i) }
            .Ask("POST", Api.LoginPath, TestPlayer.Login("ann@example.org", $"guess{i}"))));
        Assert.That(answers.Count(answer => answer.status == 200), Is.InRange(1, most));
    }

    /// <summary>To look at a password takes long. Whoever sends many waits for himself.</summary>
    [TestCase("203.0.113.7")]
    [TestCase("2001:db8:{0:x}::1")] // as many lines as he likes
    public async Task ACrowdAtTheDoorKeepsNobodyElseOut(string from)
    {
        await using var server = await TestServer.Start();
        var ann = await server.Player("ann");
        var login = TestPlayer.Login("ann@example.org", "rabbitann");
        login.info.lid = (await ann.Ask<LoginResponse>("POST", Api.LoginPath, login)).lid;
        var crowd = Enumerable.Range(1, 30).Select(i => new TestPlayer(server, "") { place = string.Format(from, i) }
            .Ask("POST", Api.LoginPath, TestPlayer.Login($"eve{i}@example.org", "rabbit", create: true))).ToList();
        await Task.WhenAny(crowd);
        Assert.That((await new TestPlayer(server, "") { place = "198.51.100.3" }.Ask<LoginResponse>("POST", Api.LoginPath, login)).status, Is.EqualTo(1));
        Assert.That(crowd.Count(visitor => visitor.IsCompleted), Is.LessThan(25), "she had to wait for them");
    }

    /// <summary>Opens accounts under any addresses, and asks for a letter to each.</summary>
    /// <param name="isSignedIn">By the number that the server has given to this device with the account.</param>
    static async Task<List<Func<Task<int>>>> Strangers(TestServer server, int count, bool isSignedIn)
    {
        var questions = new List<Func<Task<int>>>();
        for (int i = 0; i < count; i++)
        {
            await server.Player($"stranger{i}");
            var login = TestPlayer.Login($"stranger{i}@example.org", $"rabbitstranger{i}");
            var he = new TestPlayer(server, "") { place = "203.0.113.7" };
            if (isSignedIn) login.info.lid = (await he.Ask<LoginResponse>("POST", Api.LoginPath, login)).lid;
            (login.info.password, login.info.reset) = ("", true);
            questions.Add(async () => (await he.Ask("POST", Api.LoginPath, login)).status);
        }
        return questions;
    }

    /// <summary>An account is opened under any address, whoever reads the letters that come there.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public async Task NobodySendsLettersToManyStrangers(bool isSignedIn)
    {
        await using var server = await TestServer.Start();
        var answers = new List<int>();
        var questions = await Strangers(server, 7, isSignedIn);
        foreach (var ask in questions) answers.Add(await ask());
        Assert.That(answers, Is.EqualTo(new[] { 200, 200, 200, 200, 200, 429, 429 }));
        Assert.That(Letters(server), Has.Length.EqualTo(5));
        if (isSignedIn)
        {
            server.clock.Advance(TimeSpan.FromHours(23));
            Assert.That(await questions[6](), Is.EqualTo(429));
            server.clock.Advance(TimeSpan.FromHours(1));
            foreach (var ask in questions) Assert.That(await ask(), Is.EqualTo(200), "one who has been here for a day counts by himself");
        }
        await server.Player("ann");
        Assert.That(await Enter(server, "", reset: true, from: "198.51.100.3"), Is.EqualTo(LoginStatus.NoPassword), "others still get theirs");
    }

    [Test]
    public async Task OnlyLettersThatWereSentCountAndManyAtOnceAreNoMore()
    {
        await using var server = await TestServer.Start();
        var questions = await Strangers(server, 12, isSignedIn: false);
        server.options.mail = "127.0.0.1:1"; // nobody is there
        foreach (var ask in questions) Assert.That(await ask(), Is.EqualTo(503));
        server.options.mail = "";
        var answers = await Task.WhenAll(questions.Select(ask => ask()));
        Assert.That((answers.Count(status => status == 200), Letters(server).Length), Is.EqualTo((5, 5)));
    }

    [Test]
    public async Task NobodyOpensAccountsWithoutEnd()
    {
        await using var server = await TestServer.Start();
        Assert.That(await Found(1, 31, "203.0.113.7"), Is.EqualTo(Enumerable.Repeat(200, 30).Append(429)));
        Assert.That(await Found(40, 1, "198.51.100.3"), Is.EqualTo(new[] { 200 }));
        server.clock.Advance(TimeSpan.FromDays(1));
        Assert.That(await Found(50, 1, "203.0.113.7"), Is.EqualTo(new[] { 200 }));

        async Task<List<int>> Found(int first, int count, string from)
        {
            var statuses = new List<int>();
            for (int i = first; i < first + count; i++)
                statuses.Add((await new TestPlayer(server, "") { place = from }.Ask("POST", Api.LoginPath, TestPlayer.Login($"eve{i}@example.org", "rabbit", create: true))).status);
            return statuses;
        }
    }

    [Test]
    public async Task AnOldHashIsRenewedAtTheNextSignIn()
    {
        await using var server = await TestServer.Start();
        await server.Player("ann");
        string old = new PasswordHasher<string>(new OptionsWrapper<PasswordHasherOptions>(new() { IterationCount = 1000 })).HashPassword("", "rabbitann");
        await server.Get<Store>().Write(data => data.Run($"UPDATE accounts SET password = {old}"));
        Assert.That((await Enter(server, "rabbitann"), await Enter(server, "rabbitann")), Is.EqualTo((1, 1)));
        byte[] hash = Convert.FromBase64String(server.Get<Store>().Read(data => data.Text($"SELECT password FROM accounts")));
        Assert.That(BinaryPrimitives.ReadInt32BigEndian(hash.AsSpan(5)), Is.EqualTo(210_000), "the rounds stand behind the kind");
    }
}
