using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Pages that live on answers of the server, which fail, come late or in the wrong order.</summary>
public class OnlinePagesTests
{
    sealed class BoardScreen(LeaderboardPanel panel) : Screen
    {
        protected override Control Layout() => panel.Content();
    }

    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "fonts", "interface", "glyphs");

    readonly List<ApiRequest> asked = [];
    StubbornDisc disc = null!;
    World world = null!;

    [SetUp]
    public void Open()
    {
        disc = new StubbornDisc(new MemoryStorage());
        world = new World { bundles = content, storage = disc };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        DataWorld.Finish(world, GameController.Instance.Init());
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        asked.Clear();
        Api.Instance.server = asked.Add;
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    ApiRequest Asked(string path) => asked.FindLast(request => request.Path == path) ?? throw new KeyNotFoundException(
        $"nobody has asked for {path}, only for {string.Join(", ", asked.Select(request => request.Path))}");

    void Answer(string path, string reply)
    {
        Asked(path).Answer(reply);
        world.Run(seconds: 1);
    }

    void CloseMessage(params string[] texts)
    {
        foreach (string text in texts) Assert.That(world.Shows(text), text);
        world.Press("t.button.close");
        world.Run(seconds: 1);
    }

    static string Text(string key) => Localisation.GetString(key);

    /// <summary>Two warbands wait on the server, and a third lies here too.</summary>
    void ListWarbands(List<int> refreshed)
    {
        SaveData.Note(0, here => here.uri = "/warbands/3");
        world.Open(new DownloadPanel(1, refreshed.Add));
        Answer("/warbands", """
            {"warbands":[{"uri":"/warbands/1","name":"Old","power":70,"timestamp":"2026-1-2 10:00:00"},
            {"uri":"/warbands/2","name":"\"New\"","power":90,"timestamp":"2026-3-2 10:00:00"},{"uri":"/warbands/3","name":"Here"}]}
            """);
        Assert.That((world.Shows("Old"), world.Shows("Here"), world.Shows("\"New\"")), Is.EqualTo((true, false, false)));
    }

    [TestCase("""{"data":{"name":"New","type":"gardeners"}}""", false, ExpectedResult = false)]
    [TestCase("<html>", false, ExpectedResult = false)]
    [TestCase(null, true, ExpectedResult = false)] // the disc is full
    [TestCase(null, false, ExpectedResult = true)]
    public bool OnlyAWarbandThatLiesSafelyHereIsClaimed(string? reply, bool isFull)
    {
        var refreshed = new List<int>();
        ListWarbands(refreshed);
        world.Press("t.download.button.fetch"); // the newest is chosen
        disc.refusesToWrite = isFull;
        var sent = GameController.ActiveWarband.CopyToApiData();
        sent.name = "New";
        Answer("/warbands/2", reply ?? Json.Write(new WarbandResponse { data = sent, code = "lantern" }));
        disc.refusesToWrite = false;

        bool isKept = SaveData.LoadWarbandData(1) is { name: "New", code: "lantern", uri: "/warbands/2" };
        var claim = asked.Find(request => request.Verb == "PUT");
        Assert.That(claim?.Body.Contains("\"power\":0,") == true && claim.Body.Contains("\"force\":true"), Is.EqualTo(isKept));
        Assert.That(SaveData.WarbandDataExists(1), Is.EqualTo(isKept));
        Assert.That((world.Shows(Text("t.dialog.title.download.error")), world.Shows(Text("t.dialog.save.folder"))), Is.EqualTo((!isKept, isFull)));
        Assert.That((refreshed, world.Find<WaitCanvas>().Exists()), Is.EqualTo((new[] { 1 }, false)));
        return isKept;
    }

    /// <summary>Only the server knows that it doesn't keep the warband any more. Whatever else answers leaves its address alone.</summary>
    [TestCase(403, ApiError.ByServer, ExpectedResult = "")]
    [TestCase(410, ApiError.ByServer, ExpectedResult = "")]
    [TestCase(401, ApiError.ByServer, ExpectedResult = "/warbands/9")]
    [TestCase(404, "", ExpectedResult = "/warbands/9")] // a proxy
    [TestCase(503, "", ExpectedResult = "/warbands/9")]
    [TestCase(200, "<html>", ExpectedResult = "/warbands/9")]
    public string WhatWasPutAsideStaysTheSameWarband(int code, string reply)
    {
        AccountData.Account = new() { account_id = 4 };
        var aside = new WarbandData { type = "vandmark", name = "Lantern Oath", uri = "/warbands/9", account = AccountData.Account.Key, saves = 6, sent = 6 };
        SaveData.PutBeside(0, aside);
        world.Open(new DownloadPanel(1, _ => { }));
        Answer("/warbands", "{}");
        if (code == 200) Asked("/warbands/9").Answer(reply);
        else Asked("/warbands/9").Refuse(code, Json.Write(new ApiError { status = reply }));
        world.Run(seconds: 1);
        world.Press("t.download.button.fetch");
        world.Run(seconds: 1);
        return SaveData.LoadWarbandData(1)!.uri;
    }

    [TestCase(true, ExpectedResult = "t.download.failed")] // another window has filled the place
    [TestCase(false, ExpectedResult = "t.dialog.save.folder")] // the disc is full
    public string WhoeverGetsNothingBackReadsWhy(bool isFilled)
    {
        SaveData.PutBeside(0, new() { type = "vandmark", name = "Lantern Oath" });
        world.Open(new DownloadPanel(1, _ => { }));
        Answer("/warbands", "{}");
        if (isFilled) SaveData.SaveWarbandData(1, new() { type = "undead" });
        disc.refusesToWrite = !isFilled;
        world.Press("t.download.button.fetch");
        world.Run(seconds: 1);
        return new[] { "t.download.failed", "t.dialog.save.folder" }.Single(why => world.Shows(Text(why)));
    }

    /// <summary>He has said that there is no other copy, and isn't asked each evening whether he wants to load something.</summary>
    [Test]
    public void OfADeletedWarbandNothingIsLeftToLoad()
    {
        AccountData.Account = new() { account_id = 4 };
        SaveData.PutBeside(0, new() { type = "vandmark", uri = "/warbands/9", account = AccountData.Account.Key, saves = 6, sent = 6 });
        world.Open(new DownloadPanel(1, _ => { }));
        Answer("/warbands", "{}");
        Asked("/warbands/9").Refuse(404, Json.Write(new ApiError { status = ApiError.ByServer }));
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.download.empty"), AsideWarband.Find().Count), Is.EqualTo((true, 0)));
    }

    /// <summary>Else somebody whose warbands are all there would read that there are none.</summary>
    [Test]
    public void AListThatNeverCameIsNotTakenForAnEmptyOne()
    {
        world.Open(new DownloadPanel(1, _ => { }));
        world.Run(seconds: 1);
        Assert.That(world.Shows("t.download.empty"), Is.False, "it is on its way");
        Asked("/warbands").Refuse(ApiError.NoConnection);
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.download.empty"), world.Shows("t.online.noconnection")), Is.EqualTo((false, true)));
    }

    /// <summary>It lies here, and a line that has died is noticed only after half a minute.</summary>
    [Test]
    public void ASilentServerKeepsNobodyForLongFromWhatWasPutAside()
    {
        AccountData.Account = new() { account_id = 4 };
        for (int i = 0; i < 4; i++)
        {
            var aside = new WarbandData { type = "vandmark", name = $"Oath {i}", uri = $"/warbands/{i}", account = AccountData.Account.Key };
            aside.Advance();
            SaveData.PutBeside(0, aside);
        }
        FallSilent();
        world.Open(new DownloadPanel(1, _ => { }));
        Assert.That(world.RunUntil(() => world.Shows("Oath 0"), seconds: 35));
    }

    /// <summary>It has heard less, or more, than this game was told, and can't say any more which of the two.</summary>
    [Test]
    public void AServerThatFallsSilentAfterTheSignInHoldsTheStartForFiveSeconds()
    {
        SaveData.Note(0, here => here.uri = "/warbands/3");
        AccountData.WarbandDevices = [new() { uri = "/warbands/3", saves = 9 }];
        FallSilent();
        var check = world.tasks.Start(SaveCheck.ValidateSaveData());
        Assert.That((world.RunUntil(() => check.IsDone, seconds: 6), SaveData.WarbandDataExists(0)), Is.EqualTo((true, true)));
    }

    /// <summary>The server has heard of an evening in the attic.</summary>
    /// <param name="meanwhile">What happens here before it can say so.</param>
    void HearOfAnotherEvening(Action meanwhile)
    {
        SaveData.Note(0, here => here.uri = "/warbands/3");
        AccountData.WarbandDevices = [new() { uri = "/warbands/3", saves = 9 }];
        world.tasks.Start(SaveCheck.ValidateSaveData());
        world.Run(seconds: 1);
        meanwhile();
        Answer("/warbands/3", """{"data":{"type":"vandmark","saves":9,"evenings":[{"mark":"attic","saves":9}]}}""");
    }

    [Test]
    public void APlaceThatAnotherWindowHasEmptiedIsFree()
    {
        HearOfAnotherEvening(meanwhile: () => disc.Move("/memory/warband0.dat", "/memory/warband0.dat.damaged1"));
        CloseMessage(Localisation.GetString("t.dialog.body.moved.aside", ("slot", 1)));
        GameController.Instance.activeWarband = null;
        Assert.That(GameController.Instance.CreateNewWarband("grivnak"));
        Assert.That(SaveData.LoadWarbandData(0)?.type, Is.EqualTo("grivnak"));
    }

    /// <summary>The server would take it from him again and again, each time at the start.</summary>
    [Test]
    public void WhatWentOnElsewhereIsNotPlayedHereThoughTheFolderIsProtected()
    {
        HearOfAnotherEvening(meanwhile: () => disc.refusesToDelete = true);
        CloseMessage(Text("t.dialog.save.folder"));
        GameController.Instance.LoadWarband(0);
        Assert.That((SaveData.WarbandDataExists(0), GameController.GetActiveWarband()), Is.EqualTo((true, (WarbandData?)null)));
        Assert.That(SaveData.GetWarbandURI(0), Is.EqualTo("/warbands/3"));
        disc.refusesToDelete = false;
        world.tasks.Start(SaveCheck.ValidateSaveData()); // he has seen to it
        world.Run(seconds: 1);
        Assert.That((SaveData.WarbandDataExists(0), AsideWarband.Find().Count), Is.EqualTo((false, 1)));
    }

    void FallSilent()
    {
        Api.Instance.server = request => world.tasks.Start(Refuse(request));

        static IEnumerator<Wait> Refuse(ApiRequest request)
        {
            yield return Wait.RealSeconds(30);
            request.Refuse(ApiError.NoConnection);
        }
    }

    LeaderboardPanel ShowBoards(string subscriptions)
    {
        var panel = new LeaderboardPanel();
        world.Open(new BoardScreen(panel));
        panel.Init();
        Answer("/board/subscriptions/0", subscriptions);
        return panel;
    }

    static string Board(string warband) =>
        $$$"""{"name":"t.board.next","type":1,"metric":"rating","parent_id":0,"child_id":8,"leaderboard":{"1":[{"metric":120,"name":"{{{warband}}}","highlight":true}]}}""";

    [Test]
    public void OnlyTheBoardThatWasAskedForLastIsShown()
    {
        var panel = ShowBoards("""{"subscriptions":[{"id":0,"name":"General","leaderboard":7}]}""");
        const string first = "/board/7?owner_id=0&offset=0&limit=15", second = "/board/8?owner_id=0&offset=0&limit=15";
        panel.SelectLeaderboard(8);
        Answer(second, Board("Late Household"));
        Answer(first, Board("Lantern Oath"));
        Assert.That((world.Shows("Late Household"), world.Shows("Lantern Oath"), world.Shows("#1")), Is.EqualTo((true, false, true)));

        world.Press("t.board.next");
        Asked(second).Refuse(503);
        world.Run(seconds: 1);
        Assert.That((world.Shows("Late Household"), world.Shows("t.board.failed"), world.Find<WaitCanvas>().Exists()), Is.EqualTo((false, true, false)));
        world.Press("General");
        panel.Clear();
        world.Run(seconds: 1);
        Assert.That(world.Find<WaitCanvas>().Exists(), Is.False, "nobody waits on a page that shows something else");
    }

    [Test]
    public void WhoeverIsSignedOutIsLedFromTheBoardsToTheAccount()
    {
        var panel = new LeaderboardPanel();
        world.Open(new BoardScreen(panel));
        panel.Init();
        Asked("/board/subscriptions/0").Refuse(ApiError.SignedOut);
        world.Run(seconds: 1);
        Assert.That((world.Shows("t.online.signedout"), world.Shows("t.tournament.button.enter")), Is.EqualTo((true, false)));
        world.Press("t.menu.options");
        Assert.That(world.RunUntil(() => !LevelManager.loading && world.Find<Page>() is OptionsPage { IsReady: true }, seconds: 20));
    }

    [Test]
    public void WhoeverLeavesATournamentMayEnterAnother()
    {
        ShowBoards("""{"subscriptions":[{"id":4,"name":"The lantern cup","leaderboard":7}]}""");
        GameController.ActiveWarband.code = "owls";
        Answer("/board/7?owner_id=0&offset=0&limit=15", """{"name":"t.board.tournament","type":0,"metric":"wins","leaderboard":{}}""");
        Assert.That((world.Shows("t.tournament.button.enter"), world.Shows("t.board.empty")), Is.EqualTo((false, true)));
        Assert.That((world.Shows("Tournament - owls"), world.Shows("MISSING: Tournament")), Is.EqualTo((true, false)));
        world.Press("t.tournament.button.leave");
        world.Press("t.button.ok");
        Answer("/tournament/4", "");
        Answer("/board/subscriptions/0", "{}");
        Assert.That((world.Shows("The lantern cup"), world.Shows("t.tournament.button.enter")), Is.EqualTo((false, true)));
    }

    [Test]
    public void ATournamentIsFoundedUnderAFreeCode()
    {
        bool hasClosed = false;
        world.Open(new TournamentEntryPanel(() => hasClosed = true));
        world.Write("Öl & Licht");
        world.Press("t.tournament.button.create");
        Asked("/tournament?code=%C3%96l%20%26%20Licht").Refuse(404);
        world.Run(seconds: 1);
        world.Press("t.tournament.limit.none"); // the first field
        world.Write("-5x00");
        world.Press("t.tournament.limit.none");
        world.Write("300");
        world.Press("t.tournament.button.create");
        CloseMessage(Text("t.tournament.error.limits"));

        world.Press("300", times: 2); // all of it
        world.Write("900");
        world.Press("t.tournament.button.create");
        Assert.That(Asked("/tournament").Body, Is.EqualTo("""{"owner_id":0,"code":"Öl & Licht","max_power_entry":500,"max_power":900,"disable_ai":false}"""));
        Asked("/tournament").Refuse(405, """{"max_power_entry":500,"disable_ai":false}""");
        world.Run(seconds: 1);
        CloseMessage(Text("t.tournament.cond.max.power.entry") + " 500", Text("t.tournament.cond.disable.ai") + " " + Text("t.dialog.button.no"));
        Assert.That((GameController.ActiveWarband.code, hasClosed), Is.EqualTo(("", false)));

        world.Press("t.tournament.button.create");
        Answer("/tournament", "");
        Assert.That((GameController.ActiveWarband.code, hasClosed), Is.EqualTo(("Öl & Licht", true)));
    }

    /// <summary>After ten codes that were mistyped the right one opens nothing either, for ten minutes.</summary>
    [TestCase("t.tournament.button.join", 404, "t.tournament.error.join")]
    [TestCase("t.tournament.button.join", 429, "t.online.toomany")]
    [TestCase("t.tournament.button.create", 429, "t.online.toomany")]
    public void ACodeThatOpensNothingSaysWhy(string button, int code, string why)
    {
        world.Open(new TournamentEntryPanel(() => { }));
        world.Write("owls");
        world.Press(button);
        Asked("/tournament?code=owls").Refuse(code);
        world.Run(seconds: 1);
        Assert.That(world.Shows(why));
    }

    [Test]
    public void WhoeverIsSignedInCanFillAFreePlaceFromTheServer()
    {
        MenuSystem.LoadMenuScreen(new MenuScreenSettings("load", "test_ground"), record: false);
        Assert.That(world.RunUntil(() => !LevelManager.loading && world.Find<Page>() is { IsReady: true }, seconds: 20));
        world.Find<SaveSlotPage>()!.SlotSelected(2);
        Assert.That(world.Shows("t.load.button.download"), Is.False);
        PortalPlatform.Instance.SignIn("ansis@korvessa.example", "lantern", (_, _) => { });
        Answer("/accounts/login", """{"status":1}""");
        Client.Authenticated = true;
        world.Press("t.load.button.download");
        Answer("/warbands", "{}");
        Assert.That(world.Shows("t.download.empty"));
    }

    /// <summary>The next start would read it from the disc.</summary>
    [Test]
    public void WhoeverSignsOutTakesHisFateAlong()
    {
        PortalPlatform.Instance.SignIn("ansis@korvessa.example", "lantern", (_, _) => { });
        Answer("/accounts/login", """{"status":1}""");
        (Client.Authenticated, PlayerData.fateToDisplay) = (true, 9);
        GameController.Instance.Save(false);
        MenuSystem.LoadMenuScreen(new MenuScreenSettings("options", "test_ground"), record: false);
        Assert.That(world.RunUntil(() => !LevelManager.loading && world.Find<Page>() is { IsReady: true }, seconds: 20));
        world.Press("t.options.signout");
        GameController.Instance.LoadPlayerData();
        Assert.That((Client.Authenticated, PlayerData.GetFate()), Is.EqualTo((false, 0)));
    }

    [Test]
    public void NewsAreToldOnceAndThenTheGameGoesOn()
    {
        int goneOn = 0;
        NewsDialog.Show(() => goneOn++);
        Answer("/news", """{"news":[{"id":3,"title":"The <i>gate</i>","text":"It is open."},{"id":5,"title":"Rats","text":"Again.","key":"t.news.temple"}]}""");
        Assert.That((world.Shows("The <i>gate</i>"), world.Shows("t.news.temple.text"), goneOn), Is.EqualTo((true, true, 0)));
        world.Press("t.button.close", times: 2);
        world.Run(seconds: 1);
        Assert.That((asked.Count(request => request.Verb == "PUT"), Asked("/news").Body, goneOn), Is.EqualTo((1, """{"ids":[3,5]}""", 1)));

        NewsDialog.Show(() => goneOn++);
        Asked("/news").Refuse(ApiError.NoConnection);
        world.Run(seconds: 1);
        Assert.That((goneOn, world.Shows("t.news.title")), Is.EqualTo((2, false)));
    }

    [Test]
    public void TheFirstNewsAreReadWithoutScrolling([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Localisation.SetLanguage(lang);
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 1));
        NewsDialog.Show(null);
        Answer("/news", """{"news":[{"key":"t.news.gate"},{"key":"t.news.live"},{"key":"t.news.board"},{"key":"t.news.temple"}]}""");
        world.Part<Interface>().Draw(new(1280, 720)); // from now on the sheet comes in
        world.Run(seconds: 1);
        var lines = world.Part<Interface>().Draw(new(1280, 720)).items
            .Where(item => item.kind == InterfaceItemKind.Text && item.clip.Height > 0).ToList();
        Assert.That(lines, Has.Count.GreaterThan(8));
        Assert.That(lines.Where(line => line.place.Bottom > line.clip.Bottom).Select(line => line.text), Is.Empty);
    }
}
