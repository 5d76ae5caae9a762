using System.Diagnostics;
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests.Pages;

/// <summary>The way from the map of the city into a battle, at the pace of a real evening.</summary>
[NonParallelizable]
public class DepartureTests : PagePictures
{
    /// <summary>Even the loading page fills more of the picture than this with something brighter than night.</summary>
    const double LeastSeen = 0.004;

    protected override string FileOf(string name) => $"departure/{name}.png";

    [Test]
    public void ThereIsAlwaysSomethingToSee() => In(() =>
    {
        Found("vandmark", power: 300);
        (Warband.currentMission, Warband.canPickMission) = (28, true);
        WarbandApi.FetchWarbands(Warband);
        world.RunUntil(() => Warband.Pool.Count > 0, seconds: 60);
        Open("campaign");
        world.Press($"t.location.name.{Warband.Missions[2].locationId}");
        window.Pass(world, frames: 40);
        world.Press("t.campaign.mission.text");
        window.Pass(world, frames: 40);
        world.Press("t.campaign.start");
        var watch = Stopwatch.StartNew();
        var dark = new List<string>();
        double last = -1, first = 0;
        while (LocalPlayer.CurrentOrNull is not { Buttons.Count: > 0 })
        {
            Assert.That(watch.Elapsed.TotalSeconds, Is.LessThan(120), "nobody was ever asked for an order");
            double now = watch.Elapsed.TotalSeconds;
            string file = Path.Combine(Pictures.folder, "departure", $"{now:00.00}.bmp");
            world.Part<Display>().pictureFile = file;
            window.Frame(world);
            using (var picture = new KeptPicture(file))
            {
                double seen = picture.ShareBrighterThan(40);
                TestContext.Out.WriteLine($"{now:0.00} s, {watch.Elapsed.TotalSeconds - now:0.00} s long: {seen:0.000} {BattleController.CurrentOrNull?.GetState()}");
                if (seen < LeastSeen) dark.Add($"{now:0.00}");
            }
            if (now - last < 0.1) File.Delete(file);
            else last = now;
            if (GameUI.Current is not { CanContinue: true }) continue;
            if (first == 0) first = now;
            if (now > first + 1) GameUI.Current.ActionContinue();
        }
        Assert.That(dark, Is.Empty);
    });
}
