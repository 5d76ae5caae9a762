using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests.Pages;

/// <summary>The way into the city, to be looked at after a change, with the map when half of it and when all is won.</summary>
[NonParallelizable]
public class CampaignPictures
{
    [TestCase("en", 28)]
    [TestCase("de", CampaignStage.Told)]
    [TestCase("ru", CampaignStage.Told)]
    public void EveryTab(string lang, int stage)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        Raylib.SetWindowSize(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0));
        var game = GameController.Instance;
        var starting = game.Start(game.Init());
        world.RunUntil(() => starting.IsDone, seconds: 60);
        var founding = new Founding("vandmark", seed: 4) { size = 8, power = 300 };
        world.RunUntil(() => world.tasks.Start(founding.Run()).IsDone && founding.Warband != null, seconds: 60);
        var warband = game.activeWarband = founding.Warband!;
        (warband.gold, warband.name, warband.currentMission, warband.canPickMission) = (1240, "The Lantern Oath", stage, true);
        Localisation.SetLanguage(lang = Languages.Or(lang));
        WarbandApi.FetchWarbands(warband);
        world.RunUntil(() => warband.Pool.Count > 0, seconds: 60);

        MenuSystem.LoadMenuScreen("campaign", record: true);
        window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == "campaign" && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
        Keep("missions");
        world.Press($"t.location.name.{warband.Missions[2].locationId}");
        window.Pass(world, frames: 60);
        Keep("mission");
        if (stage < CampaignStage.Won)
        {
            window.Until(world, () => world.Shows("t.campaign.mission.text"));
            world.Press("t.campaign.mission.text");
            window.Pass(world, frames: 60);
            Keep("next place");
        }
        world.Press("t.campaign.map");
        Keep("map");
        world.Find<CampaignPage>()!.ShowInfo(9);
        Keep("place");
        world.Press("t.campaign.boards");
        Keep("boards");

        void Keep(string name)
        {
            window.Pass(world, frames: 40);
            window.Keep(world, $"campaign {lang} {world.Part<Display>().Size.X} {name}.png");
            Assert.That(world.CutTexts(world.Part<Display>().Size), Is.Empty, name);
        }
    }
}
