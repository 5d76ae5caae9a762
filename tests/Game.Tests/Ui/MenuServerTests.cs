using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>The first pages and a server that answers as it likes: late, in rubbish, or never.</summary>
public class MenuServerTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "icons/factions", "fonts", "interface", "glyphs");

    readonly List<ApiRequest> asked = [];
    StubbornDisc disc = null!;
    World world = null!;

    [Kind("test_camp")]
    public class Camp : Scene { }

    [SetUp]
    public void Open()
    {
        disc = new StubbornDisc(new MemoryStorage());
        world = new World { bundles = content, storage = disc };
        FileSystem.Initialise(new GenericFS());
        GameInterface.Prepare(world);
        asked.Clear();
        Api.Instance.server = asked.Add;
        GameController.Instance.LoadPlayerData();
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Show(string page)
    {
        MenuSystem.LoadMenuScreen(new MenuScreenSettings(page, "test_camp"), record: true);
        Assert.That(world.RunUntil(() => !LevelManager.loading && MenuSystem.GetActiveMenuScreenName() == page
            && world.Find<Page>() is { IsReady: true }, seconds: 20), $"{page} never came");
    }

    ApiRequest Last(string question)
    {
        world.Run(seconds: 0.5f);
        Assert.That(asked.Select(request => $"{request.Verb} {request.Path}").LastOrDefault(), Is.EqualTo(question));
        return asked[^1];
    }

    void Answer(string question, string reply)
    {
        Last(question).Answer(reply);
        world.Run(seconds: 1);
    }

    /// <summary>The other computer may be next, and he has only looked whether all is there.</summary>
    [TestCase(false, ExpectedResult = "POST /warbands, POST /warbands")]
    [TestCase(true, ExpectedResult = "PUT /warbands/3, POST /warbands")] // a friend's server has had all of it, but not this one
    public string AnEveningWithoutALineReachesTheServerWithTheNextStart(bool wasWithAFriend)
    {
        DataWorld.Finish(world, GameController.Instance.Init());
        foreach (string type in new[] { "vandmark", "grivnak" }) Assert.That(GameController.Instance.CreateNewWarband(type));
        if (wasWithAFriend) SaveData.Note(0, here =>
        {
            (here.account, here.uri, here.sent) = ("7 2026-03-07", "/warbands/9", here.saves);
            here.homes.Add(new() { account = "4 ", uri = "/warbands/3" });
        });
        GameSettings.SetString("email", "ansis@korvessa.example");
        Show("start");
        world.Press("t.label.click");
        Answer("POST /accounts/login", """{"status":1,"token":"seal"}""");
        Answer("POST /accounts/me", """{"account":{"account_id":4}}""");
        return string.Join(", ", asked.Select(request => $"{request.Verb} {request.Path}").Where(question => question.Contains("/warbands")));
    }

    /// <summary>What his sister has played here waits for her. Whoever has no account may be she.</summary>
    [TestCase("ansis@korvessa.example", ExpectedResult = true)]
    [TestCase("brom@korvessa.example", ExpectedResult = false)]
    [TestCase("", ExpectedResult = true)]
    public bool OnlyOnesOwnWarbandsAreSaidToWait(string player)
    {
        GameSettings.Instance.Load();
        GameSettings.SetString("email", player);
        SaveData.PutBeside(0, new() { type = "vandmark", owner = "ansis@korvessa.example" });
        Show("menu");
        Assert.That(world.Shows("t.menu.load"));
        bool isSaid = world.Shows(Localisation.GetString("t.dialog.body.existing"));
        world.Open(new DownloadPanel(0, _ => { }));
        Answer("GET /warbands", "{}");
        Assert.That(world.Shows(Localisation.GetString(isSaid ? "t.download.title" : "t.load.title")), "he may take a copy of hers");
        return isSaid;
    }

    [Test]
    public void NewsIsReadOnceAndThenAGiftIsAnnounced()
    {
        Show("menu");
        Answer("GET /news", """{"news":[{"id":4,"title":"A new well","text":"It hums."},{"id":9,"title":"Rats","text":"Fewer."}]}""");
        Assert.That((world.Shows("A new well"), world.Shows("Fewer.")), Is.EqualTo((true, true)));
        world.Press("t.button.close", times: 2);
        world.Run(seconds: 1);
        Assert.That(asked.Where(request => request.Verb == "PUT").Select(request => request.Body), Is.EqualTo(new[] { """{"ids":[4,9]}""" }));
        Answer("GET /accounts/blessing", """{"active":["xpBlessing"],"time":["60"],"expired":[]}""");
        Assert.That((world.Shows(Localisation.GetString("t.daily.ready")), BlessingsApi.HasBlessing("xpBlessing")), Is.EqualTo((true, true)));

        world.Press("t.button.cancel");
        Show("menu");
        Answer("GET /news", """{"news":[]}""");
        Answer("GET /accounts/blessing", """{"active":[],"time":[],"expired":[]}""");
        Assert.That(world.Shows(Localisation.GetString("t.daily.ready")), Is.False, "once an evening is enough");
    }

    [Test]
    public void NewsThatComesTooLateDisturbsNobody()
    {
        Show("menu");
        var late = Last("GET /news");
        Show("load");
        late.Answer("""{"news":[{"id":4,"title":"A new well","text":"It hums."}]}""");
        world.Run(seconds: 1);
        Assert.That(world.Shows("A new well"), Is.False);
    }

    [Test]
    public void OnlyDeletingIsOfferedForWhatCannotBeRead()
    {
        FileSystem.WriteFile(SaveData.GetWarbandFilePath(0), "torn");
        Show("load");
        Assert.That((world.Shows("t.load.label.unreadable"), world.Shows("t.load.button.load"), world.Shows("t.load.button.new")), Is.EqualTo((true, false, false)));
        world.Press("t.load.button.delete");
        Last("GET /warbands").Refuse(500);
        world.Run(seconds: 1);
        disc.refusesToDelete = true;
        world.Press(Localisation.GetString("t.load.button.delete"));
        world.Run(seconds: 1);
        Assert.That((world.Shows(Localisation.GetString("t.dialog.delete.failed")), SaveData.WarbandDataExists(0)), Is.EqualTo((true, true)));
    }

    /// <summary>Her brother has signed in while the folder was protected.</summary>
    [Test]
    public void WhatCannotBePutAsideIsNeitherPlayedNorDeletedAndGoesAsSoonAsItCan()
    {
        SaveData.SaveWarbandData(0, new() { type = "vandmark", name = "Lantern Oath", owner = "ansis@korvessa.example" });
        disc.refusesToDelete = true;
        SaveData.PutAside(0);
        Show("load");
        Assert.That(new[] { "Lantern Oath", "ansis@korvessa.example", "t.load.button.load", "t.load.button.delete" }.Select(text => world.Shows(text)),
            Is.EqualTo(new[] { true, true, false, false }));
        disc.refusesToDelete = false;
        Show("menu");
        Show("load");
        Assert.That((world.Shows("t.load.button.new"), AsideWarband.Find().Count), Is.EqualTo((true, 1)));
        DataFile.Write(SaveData.GetWarbandFilePath(0), new WarbandData { type = "vandmark" });
        Assert.That(SaveData.LoadWarbandData(0), Is.Not.Null, "he has begun it in another window");
    }

    [Test]
    public void WhoeverHasNothingOnTheServerIsNotToldThatItIsSilent()
    {
        DataWorld.Finish(world, Localisation.Load());
        FileSystem.WriteFile(SaveData.GetWarbandFilePath(0), "torn");
        Show("load");
        world.Press("t.load.button.delete");
        Answer("GET /warbands", """{"warbands":[]}""");
        Assert.That(world.Shows("Delete the warband in slot 1? Server copy: Not saved to the server"));
    }

    [TestCase("/warbands/1", ExpectedResult = "59 second(s) ago")]
    [TestCase("/warbands/2", ExpectedResult = "60 second(s) ago")]
    [TestCase("/warbands/3", ExpectedResult = "1 minute(s) ago")]
    [TestCase("/warbands/4", ExpectedResult = "1440 minute(s) ago")]
    [TestCase("/warbands/5", ExpectedResult = "Not saved to the server")] // its date is damaged
    [TestCase("", ExpectedResult = "Not saved to the server")]
    public string TheServerTellsHowOldItsCopyIs(string uri)
    {
        DataWorld.Finish(world, Localisation.Load());
        string[] stored = ["2026-03-02 11:59:01", "2026-03-02 11:59:00", "2026-03-02 11:58:59", "2026-03-01 12:00:00", "yesterday"];
        return StoredAge.Of(uri, [.. stored.Select((moment, i) => new WarbandSummary { uri = $"/warbands/{i + 1}", timestamp = moment, serverTime = "2026-03-02 12:00:00" })]);
    }
}
