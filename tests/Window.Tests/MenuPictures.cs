/*
 * Opens menu pages, popups and sheets in one world and window that all tests here share, and keeps
 * a picture of each. Setup fills the match folder and waits for the start page; the tests then go
 * through Keep, which chooses languages by window width and fails on cut texts. Since the state is
 * shared, popups and sheets are taken away again after their pictures.
 */
using Korvessa.Engine.Desktop;
using QN.Platform;
using QN.Tech;
using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>
/// Leaves pictures of the pages behind the main menu, to be looked at after a change. In a window smaller than usual they
/// come in the languages with the longest words: <c>KORVESSA_SCREEN=1024x576 ./test</c>.
/// </summary>
[NonParallelizable]
public class MenuPictures
{
    World world = null!;
    Window window = null!;

    [OneTimeSetUp]
    public void Open()
    {
        world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        window = Window.Open("Korvessa");
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0)); // so that KORVESSA_SCREEN decides
        FileSystem.Initialise(new GenericFS());
        FileSystem.CreateDirectory(FileSystem.persistentDataPath + "/match");
        // A day's step gives each of the forty files its own tick count as a name. Their contents
        // stay empty.
        for (int day = 0; day < 40; day++)
            FileSystem.WriteFile($"{FileSystem.persistentDataPath}/match/{new DateTime(2026, 11, 1, 19, 4, 0).AddDays(day).Ticks}.json", "");
        Show("start");
    }

    [OneTimeTearDown]
    public void Close()
    {
        window.Dispose();
        world.Dispose();
    }

    /// <summary>
    /// Returns once the asked page is active, loading is over and the page is ready, so a picture
    /// can't catch the page before.
    /// </summary>
    void Show(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        window.Until(world, () => !LevelManager.loading && MenuSystem.GetActiveMenuScreenName() == page && world.Find<Page>() is { IsReady: true });
    }

    /// <summary>
    /// A width of 1024 gives two pictures, German and Russian; 1280 or more gives English alone.
    /// The last language stays set, which is harmless to later calls because each sets its own.
    /// </summary>
    void Keep(string name)
    {
        foreach (string lang in world.Part<Display>().Size.X < 1280 ? new[] { "de", "ru" } : ["en"])
        {
            Localisation.SetLanguage(lang);
            window.Until(world, () => Localisation.CurrentLang == lang);
            window.Pass(world, frames: 12);
            window.Keep(world, $"{name} {lang} {world.Part<Display>().Size.X}.png");
            // Comes after the picture is kept, so a failure leaves something to look at. It also
            // ends the loop, so a cut German text means no Russian picture.
            Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty);
        }
    }

    [TestCase("options")]
    [TestCase("history")]
    [TestCase("credits")]
    public void APage(string page)
    {
        Show(page);
        // The credits run on for thirty seconds before their picture.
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
        InstructionText.RemoveAll();
    }

    /// <summary>
    /// Holds functions instead of finished sheets, because the test source is read before the setup
    /// has made a world. The display names keep the lambdas out of the test names.
    /// </summary>
    static readonly TestCaseData[] sheets =
    [
        new TestCaseData("settings", () => new SettingsSheet()).SetArgDisplayNames("settings"),
        new TestCaseData("sign in", () => new LoginDialog()).SetArgDisplayNames("sign in"),
        new TestCaseData("password", () => new ChangePasswordPanel()).SetArgDisplayNames("password"),
        new TestCaseData("developer", () => new CheatsPanel()).SetArgDisplayNames("developer"),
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
