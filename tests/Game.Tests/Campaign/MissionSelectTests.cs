namespace Korvessa.Tests;

public class MissionSelectTests
{
    /// <summary>An author may have crossed out all times of a fight.</summary>
    [Test]
    public void AFightThatIsNeverMetCanBeLookedAtButNotMade([Values] bool isDevelopers)
    {
        using var world = DataWorld.Begin();
        var core = new BundleWriter("core");
        core.AddRecord("scenariodata_dev", new ScenarioData { locations = [new()], scenarioTimes = [new() { scenarioType = ScenarioType.Occupy }] });
        world.bundles = new();
        world.bundles.Add(core);
        DataWorld.Finish(world, Scenario.Init());
        Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
        var made = GameController.ActiveWarband.Missions;
        made.Clear();
        string street = "StreetFight", occupy = "Occupy", make = "t.developer.mission";
        if (isDevelopers) world.Open(new CheatsPanel());
        else
        {
            world.Open(new Card(new MissionSelectPanel(made.Add)));
            (street, occupy, make) = ("t.scenario.name.streetfight", "t.scenario.name.occupy", "t.button.ok");
        }

        world.Press(make);
        Assert.That((made.Count, world.log.Errors), Is.EqualTo((0, new[] { "invalid time" })));
        world.Press(street);
        world.Press(occupy);
        world.Press(make);
        Assert.That(made.Select(mission => mission.scenarioType), Is.Not.Empty.And.All.EqualTo(ScenarioType.Occupy));
    }

    class Card(MissionSelectPanel panel) : Screen
    {
        protected override Control Layout() => panel.Content();
    }
}
