using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests.Pages;

/// <summary>The way from the map of the city into a battle, at the pace of a real evening.</summary>
[NonParallelizable]
public class DepartureTests : PagePictures
{
    /// <summary>What the loading page fills of the picture with something brighter than night, and a little less.</summary>
    const double LeastSeen = 0.02;

    protected override string FileOf(string name) => $"departure {name}.png";

    [Test]
    public void NoPictureIsBlack() => In(() =>
    {
        SetOut();
        var watch = Stopwatch.StartNew();
        string file = Path.Combine(Pictures.folder, "departure.bmp");
        var dark = new List<string>();
        double isSeenAfter = 0;
        while (LocalPlayer.CurrentOrNull is not { Buttons.Count: > 0 })
        {
            double now = watch.Elapsed.TotalSeconds;
            Assert.That(now, Is.LessThan(200), "nobody was ever asked for an order");
            world.Part<Display>().pictureFile = file;
            window.Frame(world);
            using var picture = new KeptPicture(file);
            if (picture.ShareBrighterThan(40) < LeastSeen) dark.Add($"after {now:0.00} s");
            if (GameUI.Current is not { CanContinue: true }) continue;
            if (isSeenAfter == 0) isSeenAfter = now;
            if (now > isSeenAfter + 1) BattleController.Current.StartPlaying();
        }
        File.Delete(file);
        TestContext.Out.WriteLine($"the battle could be seen after {isSeenAfter:0.0} s");
        Assert.That(dark, Is.Empty);
    });

    void SetOut()
    {
        Found("vandmark", power: 300);
        GameController.GetPlayerData()!.activeSlot = 0;
        (Warband.currentMission, Warband.canPickMission) = (28, true);
        WarbandApi.FetchWarbands(Warband);
        world.RunUntil(() => Warband.Pool.Count > 0, seconds: 60);
        Open("campaign");
        world.Press("t.campaign.mission.text");
        window.Pass(world, frames: 40);
        world.Press("t.campaign.start");
    }
}
