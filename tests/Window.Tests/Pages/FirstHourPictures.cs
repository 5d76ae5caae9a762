/*
 * Plays the tutorial from the title to the first real battle with mouse, keys or gamepad,
 * following what the game asks for. Begin goes through title, language, story and founding; after
 * that Step is repeated until the tutorial is over and a battle has begun. Moment names what is to
 * be read, PlaceToClick finds where the mouse should go, and Look keeps the picture. The names in
 * kept decide what counts as new and also number the pictures.
 */
using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>A newcomer's first hour with one device alone, who does only what he is asked for, with a picture of each step.</summary>
[NonParallelizable]
public class FirstHourPictures
{
    World world = null!;
    Window window = null!;
    string device = "", folder = "";
    readonly HashSet<string> kept = [];

    [TestCase("mouse", "vandmark", 1280, 720, "en")]
    [TestCase("keys", "undead", 940, 530, "de")]
    [TestCase("gamepad", "grivnak", 1280, 720, "en")]
    [TestCase("mouse", "witchhunters", 940, 530, "ru")]
    public void OneDoesWhatGlows(string device, string faction, int width, int height, string lang)
    {
        lang = Languages.Or(lang);
        (this.device, folder) = (device, $"first hour/{faction} {device} {lang}");
        // The test cases may share one instance of this class, and names left from an earlier case
        // would keep pictures from being taken.
        kept.Clear();
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            using (window = Window.Open("Korvessa"))
            {
                Raylib.SetWindowSize(width, height);
                window.Pass(world, frames: 2);
                world.LoadScene("entry");
                if (device == "gamepad") world.Part<Input>().ReportGamepad(0, "a gamepad");
                Begin(faction, lang);
                while (TutorialManager.inTutorial || BattleController.CurrentOrNull?.GetState() is not (GameState.Intro or GameState.Playing)) Step();
                Look("the first real battle");
                Assert.That(world.log.Errors, Is.Empty);
            }
        }
    }

    /// <summary>
    /// Presses texts directly, whatever the device is; the device alone counts from the first Step
    /// on.
    /// </summary>
    void Begin(string faction, string lang)
    {
        window.Until(world, () => world.Shows("t.label.click"));
        world.Press("t.label.click");
        window.Until(world, () => world.Shows("English"));
        // The language is set before its own button is pressed, and the short run lets the change
        // take effect.
        Localisation.SetLanguage(lang);
        world.Run(seconds: 0.3f);
        world.Press(Languages.NameOf(lang));
        window.Until(world, () => world.Shows("t.intro.skip"));
        world.Press("t.intro.skip");
        window.Until(world, () => world.Shows("t.faction.button.found") && !world.Find<FadeCover>().Exists());
        world.Press("t.warband.label." + faction);
        Look("faction");
        world.Press("t.faction.button.found");
    }

    /// <summary>Keeps a picture of what is new, and does what it asks for.</summary>
    void Step()
    {
        // The loop that calls Step has no other end if the tutorial gets stuck, so the world's
        // clock limits it to 1200 seconds.
        Assert.That(world.clock.Time, Is.LessThan(1200), "it leads nowhere");
        world.Run(seconds: 0.6f);
        // While a scene loads or a cover lies over it, nothing is pictured or pressed; the next
        // Step looks again.
        if (LevelManager.loading || world.Find<FadeCover>().Exists()) return;
        // For an instruction, the moment's name includes the number of buttons, so the same task
        // with two and then three buttons gives two pictures.
        if (Moment() is { } moment && !kept.Contains(moment))
        {
            // What has just appeared is drawn first and then given time to unfold before it is
            // kept.
            window.Pass(world, frames: 4);
            world.Run(seconds: 1.2f);
            Look(moment);
        }
        // Keys and gamepad need no place, as they confirm whatever is selected. The mouse does
        // nothing when there is no place, and time passes until the next Step.
        if (device == "keys") Strike(isDown => world.Part<Input>().ReportKey(Key.Enter, isDown));
        else if (device == "gamepad") Strike(isDown => world.Part<Input>().ReportGamepad(0, PadButton.South, isDown));
        else if (PlaceToClick() is { } place)
        {
            world.Part<Input>().ReportMouse(place);
            Strike(isDown => world.Part<Input>().ReportMouse(Engine.MouseButton.Left, isDown));
        }
    }

    /// <summary>
    /// Press and release each get a frame of their own; reported within one frame, they might not
    /// be told apart.
    /// </summary>
    void Strike(Action<bool> report)
    {
        foreach (bool isDown in new[] { true, false })
        {
            report(isDown);
            world.Run(frames: 1);
        }
    }

    /// <summary>What is to be read now, if anything.</summary>
    string? Moment() =>
        world.Shows("t.button.ok") ? "question " + MenuSystem.GetActiveMenuScreenName()
        : world.Find<TutorialText>() is { IsRead: false, Key: var told } ? told
        : InstructionText.Task is { } task ? $"{task} {(BattleController.CurrentOrNull?.GetLocalPlayer() as LocalPlayer)?.Buttons.Count}".Trim()
        : null;

    /// <summary>
    /// Goes from the most pressing to the least: an open question, a text to be read, a place the
    /// page asks for, the first button of the player's side, and last a marked spot on the
    /// battlefield. A text that still startles is passed over. Null means that there is nothing to
    /// click yet.
    /// </summary>
    Vector2? PlaceToClick()
    {
        if (world.Shows("t.button.ok")) return world.PlaceToPress("t.button.ok");
        if (world.Find<TutorialText>() is { IsRead: false, Startles: false }) return world.PlaceToPress("t.button.continue");
        if (world.PlaceAskedFor() is { } asked) return asked;
        if (BattleController.CurrentOrNull?.GetLocalPlayer() is not LocalPlayer side) return null;
        if (side.Buttons.Count > 0) return world.PlaceToPress(ActionNames.IconOf(side.Buttons[0]));
        if (TutorialSequence.Instance?.Marked is not { } marked) return null;
        // Aims slightly above the marked point and turns it from the world into pixels of the
        // screen, as the mouse reports those.
        var pixel = CameraScript.Current!.Need<Camera>().ToScreen(marked + new Vector3(0, 0.1f, 0));
        return new(pixel.X, pixel.Y);
    }

    void Look(string what)
    {
        // Added before the count is taken, so the first picture is number 01, and Step won't keep
        // this moment again.
        kept.Add(what);
        window.Pass(world, frames: 4); // a resting picture becomes finer for a while
        window.Keep(world, $"{folder}/{kept.Count:00} {what}.png");
        Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty, what);
    }
}
