/*
 * Plays from the campaign page through a battle to the results and on to a lesson, and examines
 * the frames drawn on the way for blackness. The test takes the steps, and Watch draws frame after
 * frame until the next step is possible. Dark moments are gathered in one list that is checked at
 * the end, so a single run reports all of them.
 */
using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests.Pages;

/// <summary>An evening's ways between camp, city and battle, at the pace at which a player goes them.</summary>
[NonParallelizable]
public class DepartureTests : PagePictures
{
    /// <summary>
    /// Seconds of real time for one call of Watch, not for the whole test.
    /// </summary>
    const double Patience = 200;

    readonly List<string> dark = [];

    protected override string FileOf(string name) => $"departure {name}.png";

    [Test]
    public void NoPictureIsBlack() => In(() =>
    {
        Found("vandmark", power: 300);
        GameController.GetPlayerData()!.activeSlot = 0;
        (Warband.currentMission, Warband.canPickMission) = (28, true);
        // The campaign needs warbands to choose from, so the page isn't opened before the pool has
        // had time to fill.
        WarbandApi.FetchWarbands(Warband);
        world.RunUntil(() => Warband.Pool.Count > 0, seconds: 60);
        Open("campaign");
        window.Until(world, () => world.Shows("t.campaign.mission.text"));
        world.Press("t.campaign.mission.text");
        window.Pass(world, frames: 40);

        // No frames pass between this press and Watch, or the first moments of the change would go
        // unseen.
        world.Press("t.campaign.start");
        Watch("the way there", () => GameUI.Current is { CanContinue: true });
        window.Pass(world, frames: 20);
        BattleController.Current.StartPlaying();
        Watch("the beginning", () => LocalPlayer.CurrentOrNull is { Buttons.Count: > 0 });
        BattleController.Current.GameOver();
        Watch("the end", () => world.Offers("t.button.continue"));
        world.Press("t.button.continue");
        Watch("the way home", () => !LevelManager.loading && world.Find<ResultsPage>() is { IsReady: true });
        TutorialManager.FadeToMenuScreen("warband");
        Watch("the way to a lesson", () => !LevelManager.loading && world.Find<WarbandPage>() is { IsReady: true });
        Assert.That(dark, Is.Empty);
    });

    /// <summary>Looks at each picture until then.</summary>
    void Watch(string way, Func<bool> until)
    {
        // In a picture of 1280 by 720 this is about 369 of 921,600 pixels.
        const double LeastSeen = 0.0004; // a crystal is enough
        string file = Path.Combine(Pictures.folder, "departure.bmp");
        var watch = Stopwatch.StartNew();
        while (!until())
        {
            double now = watch.Elapsed.TotalSeconds;
            Assert.That(now, Is.LessThan(Patience), $"{way} never ended");
            // The same file is written again for each frame; the picture read from it is disposed
            // at the end of each round, before the next one is drawn.
            world.Part<Display>().pictureFile = file;
            window.Frame(world, 0.1);
            using var picture = new KeptPicture(file);
            if (picture.ShareBrighterThan(40) < LeastSeen) dark.Add($"{way} after {now:0.00} s");
        }
        File.Delete(file);
        TestContext.Out.WriteLine($"{way} took {watch.Elapsed.TotalSeconds:0.0} s");
    }
}
