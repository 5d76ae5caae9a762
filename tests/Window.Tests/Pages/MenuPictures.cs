/*
 * Opens the pages, dialogs and sheets behind the main menu and keeps a picture of each in one or
 * two languages. All tests share one world and one window, made once, so a test that opens
 * something on top has to close it again and let frames pass. A page is reached with Show, which
 * waits until it is ready, and pictured with Keep. Requests to the server are answered on the spot
 * by Answer with fixed texts, so the pages have contents without a network.
 */
using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>
/// Leaves pictures of the pages behind the main menu, to be looked at after a change. In a window smaller than usual they
/// come in the languages with the longest words: <c>KORVESSA_SCREEN=940x530 ./test</c>.
/// </summary>
[NonParallelizable]
public class MenuPictures
{
    World world = null!;
    Window window = null!;

    /// <summary>
    /// The order matters: the file system is set up before matches and warbands are written, and
    /// the server is replaced before the first page opens and may ask it something.
    /// </summary>
    [OneTimeSetUp]
    public void Open()
    {
        world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        window = Window.Open("Korvessa");
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0)); // so that KORVESSA_SCREEN decides
        FileSystem.Initialise(new GenericFS());
        FileSystem.CreateDirectory(FileSystem.persistentDataPath + "/match");
        // Forty matches on successive days, so that the history is long. The time is in the file's
        // name, as ticks; the files themselves have no content.
        for (int day = 0; day < 40; day++)
            FileSystem.WriteFile($"{FileSystem.persistentDataPath}/match/{new DateTime(2026, 11, 1, 19, 4, 0).AddDays(day).Ticks}.json", "");
        // Puts warbands of three owners beside the first slot: one without an owner, one with a
        // short name and one with a long name, which needs the most room.
        foreach (string owner in new[] { "", "rikar@korvessa.example", "frederica.lindenbaum@korvessa.example" })
        {
            var aside = new WarbandData { type = "vandmark", name = "The Lantern Oath", owner = owner };
            aside.Advance();
            SaveData.PutBeside(0, aside);
        }
        Api.Instance.server = Answer;
        Show("start");
    }

    /// <summary>
    /// Refuses addresses that begin with "/tournament" and answers all others at once.
    /// </summary>
    static void Answer(ApiRequest request)
    {
        if (request.Path.StartsWith("/tournament", StringComparison.Ordinal)) request.Refuse(404);
        else request.Answer(ReplyTo(request));
    }

    /// <summary>
    /// Exact addresses come first, then those that merely contain "subscriptions". Whatever is left
    /// gets a leaderboard, so a page that asks for something new receives one too until a case is
    /// added above.
    /// </summary>
    static string ReplyTo(ApiRequest request) => request.Path switch
    {
        Api.LoginPath => """{"status":-1}""",
        "/news" => """
            {"news":[{"title":"The south gate is open again","text":"The masons have gone, the rats have come, and the toll has doubled. Bring a lantern."},
            {"title":"A cup for the patient","text":"Whoever still stands at the end of the month has a tournament named after them."}]}
            """,
        "/warbands" => """
            {"warbands":[{"uri":"1","name":"The Lantern Oath","power":1185,"timestamp":"2026-12-20 19:04:00"},
            {"uri":"2","name":"Ashwater Kin","power":940,"timestamp":"2026-12-12 8:15:00"}]}
            """,
        _ when request.Path.Contains("subscriptions") => """
            {"subscriptions":[{"name":"t.campaign.label.rating","leaderboard":1},{"name":"t.campaign.label.shards","leaderboard":2},{"id":3,"name":"t.tournament.title","leaderboard":3}]}
            """,
        _ => Board(),
    };

    /// <summary>
    /// Builds fifteen ranks as JSON from five names that repeat. Rank 8 takes name 8 % 5 = 3, "The
    /// Lantern Oath", with 2000 - 83 * 8 = 1336, and is the one highlighted. With two dollar signs,
    /// single braces belong to the JSON and double ones enclose values.
    /// </summary>
    static string Board()
    {
        string[] names = ["The Late Household", "Ashwater Kin", "Rotwell Brood", "The Lantern Oath", "Office of Questions"];
        var ranks = Enumerable.Range(1, 15).Select(rank =>
            $$"""  "{{rank}}":[{"name":"{{names[rank % 5]}}","metric":{{2000 - 83 * rank}},"highlight":{{(rank == 8 ? "true" : "false")}} }]""");
        return $$"""{"name":"t.campaign.label.rating","type":1,"metric":"rating","child_id":2,"leaderboard":{ {{string.Join(',', ranks)}} } }""";
    }

    /// <summary>
    /// Gives the leaderboard panel a screen of its own, so that it can be opened and closed like
    /// the other sheets. Its contents are placed in Layout, and Init is called when the screen has
    /// opened.
    /// </summary>
    sealed class BoardScreen : Screen
    {
        readonly LeaderboardPanel panel = new();

        protected override Control Layout()
        {
            var content = panel.Content();
            content.at = new(40, 84, 40, 84);
            return content;
        }

        protected override void Opened() => panel.Init();
    }

    [OneTimeTearDown]
    public void Close()
    {
        window.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// Waits for the name of the page as well as its readiness, as the page before it may still be
    /// there and ready.
    /// </summary>
    void Show(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        window.Until(world, () => !LevelManager.loading && MenuSystem.GetActiveMenuScreenName() == page && world.Find<Page>() is { IsReady: true });
    }

    void Keep(string name)
    {
        // A window narrower than 1280 gets German and Russian, any other one English. Languages.Or
        // may turn both into the same language, and Distinct then saves a second picture under the
        // same name.
        foreach (string lang in world.Part<Display>().Size.X < 1280 ? new[] { "de", "ru" }.Select(Languages.Or).Distinct() : ["en"])
        {
            Localisation.SetLanguage(lang);
            // The new language isn't there at once, and a picture taken too early would show the
            // old one under the new name.
            window.Until(world, () => Localisation.CurrentLang == lang);
            window.Pass(world, frames: 12);
            window.Keep(world, $"{name} {lang} {world.Part<Display>().Size.X}.png");
            Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty);
        }
    }

    [TestCase("options")]
    [TestCase("history")]
    [TestCase("credits")]
    public void APage(string page)
    {
        Show(page);
        // The credits move, so half a minute passes without drawing before the picture is taken.
        if (page == "credits") world.Run(seconds: 30);
        Keep(page);
    }

    [Test]
    public void Popups()
    {
        Show("start");
        InstructionText.ShowInstruction("t.dialog.player.damaged");
        InstructionText.ShowInstruction("t.history.empty", label: "t.tutorial.label.continue");
        Keep("popups");
        // The window is shared, and instructions left standing would show up in the pictures of
        // other tests.
        InstructionText.RemoveAll();
    }

    [Test]
    public void AWaitThatHasToBeExplained()
    {
        WaitCanvas.Show("t.pvp.sendfirst");
        Keep("waiting");
        WaitCanvas.Hide();
        window.Pass(world, frames: 10);
    }

    [Test]
    public void News()
    {
        NewsDialog.Show(null);
        window.Pass(world, frames: 5);
        Keep("news");
        world.Find<NewsDialog>()!.Close();
        window.Pass(world, frames: 10);
    }

    /// <summary>
    /// Signing in brings up the login dialog, and choosing to play offline there leads to the
    /// reminder. The test has to wait for the first before it can reach the second.
    /// </summary>
    [Test]
    public void TheReminderOfAnAccount()
    {
        Client.Create(null).Authenticate();
        window.Until(world, () => world.Find<LoginDialog>() != null);
        world.Press("t.login.button.offline");
        window.Pass(world, frames: 12);
        Keep("reminder");
        world.Press(Localisation.GetString("t.reminder.dialog.button.cancel"));
        window.Pass(world, frames: 10);
    }

    /// <summary>
    /// Writes a name and presses the button to create the tournament before the picture, so that
    /// the panel shows how it responds to an entry with nothing else filled in.
    /// </summary>
    [Test]
    public void TheLimitsOfATournament()
    {
        var sheet = world.Open(new TournamentEntryPanel(() => { }));
        window.Pass(world, frames: 3);
        world.Write("lantern");
        world.Press("t.tournament.button.create");
        Keep("limits");
        sheet.Close();
        window.Pass(world, frames: 10);
    }

    /// <summary>
    /// Holds functions instead of screens, because NUnit reads this list before Open has made a
    /// world. Each lambda returns its own kind of screen, which fits Func&lt;Screen&gt; because the
    /// result type of Func is covariant. The display names keep the functions out of the tests'
    /// names.
    /// </summary>
    static readonly TestCaseData[] sheets =
    [
        new TestCaseData("settings", () => new SettingsSheet()).SetArgDisplayNames("settings"),
        new TestCaseData("sign in", () => new LoginDialog()).SetArgDisplayNames("sign in"),
        new TestCaseData("password", () => new ChangePasswordPanel()).SetArgDisplayNames("password"),
        new TestCaseData("developer", () => new CheatsPanel()).SetArgDisplayNames("developer"),
        new TestCaseData("download", () => new DownloadPanel(1, _ => { })).SetArgDisplayNames("download"),
        new TestCaseData("tournament", () => new TournamentEntryPanel(() => { })).SetArgDisplayNames("tournament"),
        new TestCaseData("boards", () => new BoardScreen()).SetArgDisplayNames("boards"),
        new TestCaseData("code", () => new CodeEntryPanel()).SetArgDisplayNames("code"),
    ];

    [TestCaseSource(nameof(sheets))]
    public void ASheet(string name, Func<Screen> make)
    {
        var sheet = world.Open(make());
        Keep(name);
        sheet.Close();
        window.Pass(world, frames: 10);
    }
}
