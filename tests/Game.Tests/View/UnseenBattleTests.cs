namespace Korvessa.Tests;

public class UnseenBattleTests
{
    static string Fight(int seed, BundleSource? bundles, int stepsPerSecond)
    {
        using var world = DataWorld.Make(bundles: bundles);
        world.stepsPerSecond = stepsPerSecond;
        DataWorld.Finish(world, Ruleset.LoadData());
        DataWorld.Finish(world, Scenario.Init());
        Simulation battle = null!;
        DataWorld.Finish(world, new BattleSeries().Prepare(seed, prepared => battle = prepared));
        battle.Run(world);
        Assert.That(world.FindAll<FigureView>().Any(view => view.figure!.AssetName != ""), Is.EqualTo(bundles != null), "carved figures");
        return BattleTale.Tell(battle.Battle.GetRuleset());
    }

    /// <summary>Figures climb, fall and take their time, and decide nothing by it.</summary>
    [Test]
    public void FiguresChangeNothing([Values(2, 5, 8)] int seed) =>
        Assert.That(Fight(seed, BundleSource.Shipped(), stepsPerSecond: 5), Is.EqualTo(Fight(seed, null, stepsPerSecond: 60)));
}
