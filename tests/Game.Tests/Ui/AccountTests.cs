using QN.Platform;
using QN.Tech;
using QN.Util;

namespace Korvessa.Tests;

/// <summary>Signing in by hand, with a server that answers as a test likes.</summary>
public class AccountTests
{
    readonly List<ApiRequest> asked = [];
    readonly List<bool> signedIn = [];
    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = RealContent.Bundles("translation") };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        DataWorld.Finish(world, Localisation.Load());
        asked.Clear();
        signedIn.Clear();
        Api.Instance.server = asked.Add;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    /// <summary>The game begins, and what it remembers opens no account.</summary>
    void Begin()
    {
        Client.Create(null);
        PortalPlatform.Instance.Authenticate(signedIn.Add);
        Answer("""{"status":-1}""");
        Assert.That(world.Shows("t.login.title.signin"));
    }

    void Answer(string reply)
    {
        asked[^1].Answer(reply);
        world.Run(frames: 3);
    }

    void Fill(string email, string password)
    {
        world.Write(email);
        Strike(Key.Enter); // on to the password
        world.Write(password);
        Strike(Key.Enter);
    }

    void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    void CloseMessage(string key)
    {
        Assert.That(world.Shows(Localisation.GetString(key)), key);
        world.Press("t.button.close");
        world.Run(seconds: 1);
    }

    [Test]
    public void AWrongPasswordCanBeMendedAndTheRightOneIsNoSecretOfTheSettings()
    {
        Begin();
        Fill("ansis@korvessa.example", "wrong");
        Answer("""{"status":-2}""");
        CloseMessage("t.login.error.invalid");
        Fill("ansis@korvessa.example", "lantern");
        Assert.That(asked[^1].Body, Does.StartWith("""{"userID":"ansis@korvessa.example","platform":"portal","info":{"password":"lantern",""" + "\""));
        Answer("""{"status":1,"token":"seal"}""");
        world.Run(seconds: 1);
        Assert.That((signedIn, world.Shows("t.login.title.signin")), Is.EqualTo((new[] { true }, false)));

        GameSettings.Instance.Save();
        string kept = CompressedString.Decode(FileSystem.ReadFile(FileSystem.persistentDataPath + "/settings.dat")!);
        Assert.That(kept, Does.Contain("ansis").And.Not.Contain("lantern").And.Not.Contain("seal"));
        Assert.That(world.log.Lines.Select(line => line.Text), Has.None.Contains("lantern"));
    }

    [Test]
    public void WhoeverPlaysOfflineIsNotCalledBackByALateAnswer()
    {
        Begin();
        Fill("ansis@korvessa.example", "lantern");
        world.Press("t.login.button.offline");
        Assert.That(signedIn, Is.EqualTo(new[] { false }));
        Answer("""{"status":-2}""");
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.button.close"), signedIn.Count), Is.EqualTo((false, 1)));
    }

    [Test]
    public void WithoutAConnectionTheFormCanBeSentAgain()
    {
        Begin();
        Strike(Key.Escape); // writes no more
        world.Press("t.login.forgot");
        world.Write("ansis@korvessa.example");
        Strike(Key.Enter);
        asked[^1].Refuse(ApiError.NoConnection);
        world.Run(frames: 3);
        CloseMessage("t.online.noconnection");
        world.Press("t.login.button.reset");
        Answer("""{"status":-4}""");
        CloseMessage("t.login.dialog.reset");
        Assert.That((asked.Count, world.Shows("t.login.title.signin")), Is.EqualTo((3, true)));
    }

    [Test]
    public void GoingBackFromTheCodeOfFriendsKeepsIt()
    {
        world.Open(new CodeEntryPanel());
        world.Write("Laternenschwur");
        world.Press("t.button.cancel");
        world.Run(seconds: 1);
        Assert.That((GameSettings.GetString("gamePassword", ""), world.Shows("t.code.title")), Is.EqualTo(("Laternenschwur", false)));

        world.Open(new CodeEntryPanel());
        world.Write("\b");
        Strike(Key.Enter);
        CloseMessage("t.dialog.emptycode");
        Assert.That((GameSettings.GetString("gamePassword", ""), world.Shows("t.code.title")), Is.EqualTo(("Laternenschwur", true)), "no word is no code");
    }
}
