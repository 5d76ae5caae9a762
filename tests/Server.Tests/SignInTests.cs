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
    public async Task ATokenSpeaksForItsAccountAlsoAfterARestart()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        await server.Restart();
        var tokens = server.Get<Tokens>();
        Assert.That(tokens.Find(ann.Token)!.Account, Is.Positive.And.Not.EqualTo(tokens.Find(bob.Token)!.Account));
        Assert.That(tokens.Find(ann.Token + "0"), Is.Null);
    }
}
