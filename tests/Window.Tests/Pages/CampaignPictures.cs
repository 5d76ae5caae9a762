/*
 * Goes through the campaign page tab by tab with a warband set to a given mission, and keeps a
 * picture of each view. The warband, its language and a fetched pool of others must be ready
 * before the page opens. Look lets the page settle before each picture.
 */
namespace Korvessa.Tests.Pages;

/// <summary>The way into the city, to be looked at after a change, with the map when half of it and when all is won.</summary>
[NonParallelizable]
public class CampaignPictures : PagePictures
{
    protected override string FileOf(string name) => $"campaign {Localisation.CurrentLang} {world.Part<Display>().Size.X} {name}.png";

    [TestCase("en", 28)]
    [TestCase("de", CampaignStage.Told)]
    [TestCase("ru", CampaignStage.Told)]
    public void EveryTab(string lang, int stage) => In(() =>
    {
        Found("vandmark", power: 300);
        (Warband.gold, Warband.name, Warband.currentMission, Warband.canPickMission) = (1240, "The Lantern Oath", stage, true);
        Localisation.SetLanguage(Languages.Or(lang));
        WarbandApi.FetchWarbands(Warband);
        // The fetch fills the pool later, so the page waits for at least one warband.
        world.RunUntil(() => Warband.Pool.Count > 0, seconds: 60);

        Open("campaign");
        Look("missions");
        world.Press($"t.location.name.{Warband.Missions[2].locationId}");
        window.Pass(world, frames: 60);
        Look("mission");
        // Once the campaign is won there is no next place to show, so this view is left out.
        if (stage < CampaignStage.Won)
        {
            window.Until(world, () => world.Shows("t.campaign.mission.text"));
            world.Press("t.campaign.mission.text");
            window.Pass(world, frames: 60);
            Look("next place");
        }
        world.Press("t.campaign.map");
        Look("map");
        world.Find<CampaignPage>()!.ShowInfo(9);
        Look("place");
        world.Press("t.campaign.boards");
        Look("boards");
    });

    /// <summary>
    /// After a press with its own 60 frames, the picture is taken 100 frames on.
    /// </summary>
    void Look(string name)
    {
        window.Pass(world, frames: 40);
        Keep(name);
    }
}
