using Korvessa.Benchmarks;

namespace Korvessa.Tests.Campaign;

/// <summary>A whole campaign without a window, from the founding until the city is won.</summary>
public class WholeCampaignTests
{
    /// <summary>More battles than a campaign takes, and more tries than bad luck does.</summary>
    const int MostBattles = 300, MostTries = 3;

    [Test]
    public void TheCityCanBeWon()
    {
        int tries = 0;
        while (!IsWonBy("vandmark", ++tries)) Assert.That(tries, Is.LessThan(MostTries), "no warband has come to the end");
    }

    static bool IsWonBy(string faction, int chance)
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        world.Run(seconds: chance); // chance begins with the time
        var campaign = new PlayedCampaign(world, faction);
        var steps = campaign.Play(MostBattles).ToList();
        TestContext.Out.WriteLine($"{faction}: stage {GameController.ActiveWarband.currentMission} after {steps.Count} battles, {steps.Count(step => step.Won)} of them won");
        return campaign.IsWon;
    }
}
