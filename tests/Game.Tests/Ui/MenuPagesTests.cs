using Korvessa.Content;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>The pages behind the main menu, as they are used.</summary>
public class MenuPagesTests
{
    static readonly BundleSource content = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items",
        "warbands", "icons", "icons/custom", "fonts", "interface", "glyphs");

    [Kind("test_ground")]
    public class Ground : Scene { }

    World world = null!;

    [SetUp]
    public void Open()
    {
        world = new World { bundles = content };
        FileSystem.Initialise(new GenericFS());
        GameInterface.Prepare(world);
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    void Show(string page)
    {
        MenuSystem.LoadMenuScreen(new MenuScreenSettings(page, "test_ground"), record: true);
        Arrive(page);
    }

    void Arrive(string page) => Assert.That(world.RunUntil(() => !LevelManager.loading
        && MenuSystem.GetActiveMenuScreenName() == page && world.Find<Page>() is { IsReady: true }, seconds: 20), $"{page} never came");

    void Strike(params Key[] keys)
    {
        foreach (var key in keys)
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportKey(key, isDown);
                world.Run(frames: 1);
            }
    }

    [Test]
    public void AllWordsHaveRoomAndAllButtonsAreInReach([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        Show("options");
        Localisation.SetLanguage(lang);
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 1));
        foreach (string page in new[] { "options", "history", "credits" })
        {
            Show(page);
            Look(page);
        }
    }

    void Look(string where)
    {
        world.Run(seconds: 1);
        Assert.That(world.UnreadableTexts(Display.Smallest).Concat(world.UnreadableTexts(new(2560, 1080))), Is.Empty, where);
        Assert.That(world.OutOfReach(), Is.Empty, where);
        Assert.That(world.Shows("MISSING"), Is.False, where);
    }

    /// <summary>Far more than the sheet shows at once: its end is there for whoever scrolls.</summary>
    [Test]
    public void LongCreditsCanBeReadToTheirEnd()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName, real = Path.Combine(RealContent.Root(), "content");
        foreach (string part in new[] { "core", "items", "spells" })
        {
            Directory.CreateDirectory($"{folder}/{part}");
            foreach (string file in Directory.GetFiles($"{real}/{part}")) File.Copy(file, $"{folder}/{part}/{Path.GetFileName(file)}");
        }
        File.Copy($"{real}/folks.json", $"{folder}/folks.json");
        File.WriteAllText($"{folder}/core/credits.txt", string.Join('\n', Enumerable.Range(1, 90).Select(number => $"Helper {number}.")));
        world.bundles = BundleSource.Shipped();
        world.bundles.Add(new Packer(folder, "", Packer.AllWorkshops()).Make("core"));
        Directory.Delete(folder, recursive: true);

        Show("credits");
        IsInSight(1); // somebody looks on
        world.Run(seconds: 31);
        Assert.That((IsInSight(1), IsInSight(90)), Is.EqualTo((true, false)));
        world.Part<Input>().ReportMouse(new(640, 360));
        for (int turn = 0; turn < 5 && !IsInSight(90); turn++)
        {
            world.Part<Input>().ReportWheel(new(0, -100));
            world.Run(seconds: 1);
        }
        Assert.That((IsInSight(1), IsInSight(90)), Is.EqualTo((false, true)));

        // What stands above or below the sheet is drawn too, and cut off.
        bool IsInSight(int number) => world.Part<Interface>().Draw(new(1280, 720)).items
            .Any(item => item.text == $"Helper {number}." && item.place.Y > item.clip.Y && item.place.Y < item.clip.Bottom);
    }

    static readonly Func<Screen>[] sheets =
    [
        () => new SettingsSheet(), () => new LoginDialog(), () => new ChangePasswordPanel(), () => new CodeEntryPanel(),
        () => new TournamentEntryPanel(() => { }), () => new DownloadPanel(1, _ => { }), () => new CheatsPanel(),
    ];

    /// <summary>Meanwhile the language changes, then the window, then the device.</summary>
    [Test]
    public void AnOpenSheetGoesAlongWithThePlayer([Range(0, 6)] int which)
    {
        Show("options");
        var sheet = world.Open(sheets[which]());
        world.Part<Input>().ReportGamepad(0, "a gamepad");
        foreach (string lang in new[] { "ru", "de" })
        {
            Localisation.SetLanguage(lang);
            Assert.That(world.RunUntil(() => Localisation.CurrentLang == lang, seconds: 1));
            Look($"{sheet} in {lang}");
        }
        Strike(PadButton.Down, PadButton.Down);
        Assert.That(world.Part<Interface>().Focused, Is.Not.Null, $"nothing has the focus in {sheet}");
        for (int i = 0; i < 2 && sheet.Exists(); i++) // the first may only end the writing
        {
            Strike(PadButton.East);
            world.Run(seconds: 1);
        }
        Assert.That((sheet.Exists(), world.Part<Interface>().Focused != null), Is.EqualTo((false, true)), $"{sheet}: no way back to the page");
    }

    void Strike(params PadButton[] buttons)
    {
        foreach (var button in buttons)
            foreach (bool isDown in new[] { true, false })
            {
                world.Part<Input>().ReportGamepad(0, button, isDown);
                world.Run(frames: 1);
            }
    }

    [Test]
    public void SettingsHoldAtOnceButTheFinenessWaits()
    {
        Show("options");
        foreach (string value in new[] { "75.00%", "93.75%", "100%", "0.03", "0.50", "0.13", "t.settings.usual" }) Assert.That(world.Shows(value), value);
        Strike(Key.Up); // only shows where the focus is
        Strike(Key.Right, Key.Right); // over the languages to the volume of music
        Strike(Key.Left);
        Assert.That((world.Part<SoundMixer>().GetLevel("musicVol"), world.Shows("70.00%")), Is.EqualTo((-24, true)));
        Strike(Key.Down, Key.Down, Key.Left, Key.Left);
        Assert.That((world.Shows("50%"), GameController.scalar), Is.EqualTo((true, 1)));
        Strike(Key.Down, Key.Down, Key.Down, Key.Left);
        Assert.That((world.Shows("t.settings.slower"), GameSettings.GetFloat("cameraDragSpeed", 0)), Is.EqualTo((true, 0.015f)));
        Strike(Key.Escape);
        Assert.That(GameController.scalar, Is.EqualTo(0.5f));
        GameSettings.Instance.Load();
        Assert.That((GameSettings.GetFloat("musicVol", 0), GameSettings.GetFloat("3dResScale", 0)), Is.EqualTo((-24, 0.5f)));
    }

    [Test]
    public void DevelopersChooseTheNextMission()
    {
        CurrentBundleVersion.Use(isDevelopers: true);
        Show("options");
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        int gold = GameController.ActiveWarband.gold;
        world.Press("t.options.developer");
        world.Press("StreetFight");
        world.Press("Occupy");
        world.Press("t.developer.mission");
        world.Press("t.developer.gold", times: 2);
        Assert.That(GameController.ActiveWarband.Missions.Select(mission => mission.scenarioType), Is.EqualTo(new[] { ScenarioType.Occupy, ScenarioType.Occupy }));
        Assert.That(GameController.ActiveWarband.gold, Is.EqualTo(gold + 200));
    }

    [Test]
    public void ThePastIsListedByItsFilesAloneAndCanBeForgotten()
    {
        string folder = FileSystem.persistentDataPath + "/match";
        FileSystem.CreateDirectory(folder);
        var first = new DateTime(2026, 3, 1, 18, 5, 0);
        for (int day = 0; day < 1000; day++) FileSystem.WriteFile($"{folder}/{first.AddDays(day).Ticks}.json", "{ damaged");
        Show("history");
        Assert.That(world.Shows(first.AddDays(999).ToString("HH:mm dd/MM/yyyy", Localisation.Culture)), "the newest is not the first");
        Assert.That(world.log.Errors, Is.Empty, "a file was read");
        world.Run(seconds: 1);
        int drawn = world.Part<Interface>().Draw(new(1280, 720)).version;
        world.Run(seconds: 1);
        Assert.That(world.Part<Interface>().Draw(new(1280, 720)).version, Is.EqualTo(drawn), "a list that rests is drawn again");

        Strike(Key.Down, Key.Down, Key.Enter, Key.Enter, Key.Enter); // shows the focus, takes the third, goes on to the commands, and plays it
        world.Run(frames: 2);
        Assert.That(world.Shows(Localisation.GetString("t.dialog.replay.damaged")));
        Strike(Key.Escape);
        world.Run(seconds: 1);
        Strike(Key.Right, Key.Enter);
        Assert.That(MatchRecorder.GetTimestamps(), Has.Count.EqualTo(999).And.None.EqualTo(first.AddDays(997).Ticks));
        Assert.That(() => world.Press("t.history.delete"), Throws.InvalidOperationException, "nothing is chosen any more");
        Strike(Key.Enter, Key.Enter, Key.Right, Key.Enter); // the one that moved up has the focus
        Assert.That(MatchRecorder.GetTimestamps(), Has.Count.EqualTo(998).And.None.EqualTo(first.AddDays(996).Ticks));
    }
}
