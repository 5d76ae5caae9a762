/*
 * Fights one battle between two founded warbands without a recording or a display, and checks that
 * it is decided and that its rounds are counted.
 */
namespace Korvessa.Tests.Battle;

public class SimulationTests
{
    [Test]
    public void TwoWarbandsFightToAResult()
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        // Set before the simulation is made, so that its map is the scene built in code.
        Scenario.Instance!.GetMapLocation(0)!.map = "practice field";
        var simulation = new Simulation(new MissionData { scenarioType = ScenarioType.Skirmish, seed = 7 },
            DataWorld.Found(world, "vandmark", 1), DataWorld.Found(world, "grivnak", 2));
        simulation.Run(world);
        Assert.That(simulation.IsDecided);
        Assert.That(simulation.Battle.GetRuleset().Round, Is.GreaterThan(2), "rounds count, though nobody listens");
    }
}
