/*
 * Follows a new player from the title through story, founding, menus, daily gift and first battle
 * back to the camp. The parts run in a fixed order in one world, and each starts on the page where
 * the one before ended. Until lets the world run without drawing, Arrive waits for a page and
 * keeps it, and Keep draws a frame, lets time pass and checks the texts. The server's answers come
 * from replies, which a part can fill on the way.
 */
using Korvessa.Engine.Desktop;
using QN.Tech;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>The way of a new player in pictures, for eyes, in windows of several shapes. Only frames that are kept are drawn.</summary>
[NonParallelizable]
public class NewPlayerPictures
{
    World world = null!;
    Window window = null!;
    string shape = "";

    /// <summary>What the server answers, by the address; whoever isn't in it gets no answer.</summary>
    readonly Dictionary<string, string> replies = [];

    [TestCase(1280, 720, "en")]
    [TestCase(940, 530, "de")]
    [TestCase(940, 530, "ru")]
    [TestCase(2560, 1080, "en")]
    public void FromTheTitleToTheCamp(int width, int height, string lang)
    {
        lang = Languages.Or(lang);
        // Ends each picture's name, so that the same page in another width or language gets a file
        // of its own.
        shape = $"{width} {lang}";
        replies.Clear();
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            // Set before the first scene is loaded, so that no request goes past it.
            Api.Instance.server = Answer;
            using (window = Window.Open("Korvessa"))
            {
                Raylib.SetWindowSize(width, height);
                window.Pass(world, frames: 2);
                world.LoadScene("entry");
                Arrive("start");
                Story(lang);
                FirstWarband();
                Menus();
                Gift();
                FirstHint();
            }
        }
    }

    /// <summary>
    /// An address without a reply is treated as if there were no connection, so at first the player
    /// is offline.
    /// </summary>
    void Answer(ApiRequest request)
    {
        if (replies.TryGetValue(request.Path, out string? reply)) request.Answer(reply);
        else request.Refuse(ApiError.NoConnection);
    }

    void Keep(string name)
    {
        window.Pass(world, frames: 1); // what moves on screen begins when it is first seen
        world.Run(seconds: 1.5f);
        window.Keep(world, $"new player/{name} {shape}.png");
        Assert.That(world.UnreadableTexts(world.Part<Display>().Size), Is.Empty, name);
    }

    /// <summary>
    /// Runs the world for at most 60 seconds and fails the test if the condition hasn't come true
    /// by then.
    /// </summary>
    void Until(Func<bool> condition) => Assert.That(world.RunUntil(condition, seconds: 60), "it never came to that");

    void Arrive(string page)
    {
        // Waits for the cover to be gone too, or the picture would show a page that is still
        // faded.
        Until(() => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true } && !world.Find<FadeCover>().Exists());
        Keep(page);
    }

    void Story(string lang)
    {
        world.Press("t.label.click");
        Arrive("intro");
        Localisation.SetLanguage(lang);
        world.Run(seconds: 0.2f);
        world.Press(Languages.NameOf(lang));
        // Nothing is pressed between the four texts; the story moves on by itself, and after the
        // last one the faction page is awaited in the same way.
        for (int shot = 1; shot <= 4; shot++)
        {
            Until(() => world.Shows($"t.intro.text.{shot}"));
            Keep($"story {shot}");
        }
    }

    void FirstWarband()
    {
        Arrive("faction");
        // Has to happen before the founding, which leads straight to the camp when no tutorial is
        // to be shown.
        GameController.GetPlayerData()!.showTutorial = false;
        world.Press("t.warband.label.undead");
        Keep("faction undead");
        world.Press("t.faction.button.found");
        Arrive("warband");
    }

    void Menus()
    {
        world.Press("t.camp.menu");
        Arrive("menu");
        GameController.Instance.CreateNewWarband("witchhunters");
        // Puts a mere word where a saved warband is expected, so that the load page is pictured
        // with a file it can't read beside real ones.
        FileSystem.WriteFile(SaveData.GetWarbandFilePath(2), "torn");
        world.Press("t.menu.load");
        Arrive("load");
        world.Part<Input>().ReportKey(Key.Up, true);
        world.Part<Input>().ReportKey(Key.Up, false);
        Keep("load keys");
        // Brings up the question for the picture; it is cancelled below, so nothing is deleted.
        world.Press("t.load.button.delete");
        Keep("delete");
        world.Press("t.button.cancel");
        world.Run(seconds: 1);
    }

    void Gift()
    {
        // Until now this address had no reply, so no gift could come. The menu is entered again
        // afterwards so that it asks once more.
        replies["/accounts/blessing"] = "{}";
        MenuSystem.LeaveFor("menu");
        Until(() => world.Shows(Localisation.GetString("t.daily.ready")));
        Keep("gift");
        world.Press("t.button.cancel");
        world.Run(seconds: 1);
    }

    void FirstHint()
    {
        world.Press("t.menu.continue");
        Arrive("warband");
        // The loading scene is opened by itself, as in passing it would be gone too soon for a
        // picture. The camp is then entered again by name.
        world.LoadScene("loading");
        world.Run(seconds: 3); // then there is something to read
        Keep("loading");
        MenuSystem.LeaveFor("warband");
        Until(() => !LevelManager.loading && world.Shows("t.camp.fight"));
        world.Press("t.camp.fight");
        world.Run(seconds: 1);
        Keep("alone");
        // The first press brought up a warning instead of the campaign, kept as "alone". This one
        // presses the translated text in it to go on all the same.
        world.Press(Localisation.GetString("t.camp.fight"));
        Arrive("campaign");
        // The place on the map is named after the first mission's location, whichever that is.
        world.Press($"t.location.name.{GameController.ActiveWarband.Missions[0].locationId}");
        world.Press("t.campaign.start");
        Until(() => GameUI.Current is { CanContinue: true });
        BattleController.Current.StartPlaying();
        // The hint belongs to the player's own turn, so the picture waits until there are buttons
        // to choose from.
        Until(() => BattleController.Current.GetLocalPlayer() is LocalPlayer { Buttons.Count: > 0 });
        Keep("hint");
        ComeHome();
    }

    /// <summary>The battle is broken off, and the warband comes home.</summary>
    void ComeHome()
    {
        var battle = BattleController.Current;
        // All sides but the player's own are routed first, so that the battle ends with the
        // player's side left standing.
        foreach (var side in battle.GetPlayers())
            if (side != battle.GetLocalPlayer()) side.SetRouted(true);
        battle.GameOver();
        Until(() => world.Shows("t.button.continue"));
        Keep("end");
        world.Press("t.button.continue");
        Arrive("results");
        world.Press("t.results.next");
        Until(() => MenuSystem.GetActiveMenuScreenName() == "warband" && world.Shows("t.camp.fight"));
    }
}
