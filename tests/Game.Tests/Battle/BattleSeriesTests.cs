/*
 * Checks how a BattleSeries shares out its battles. One test prepares played battles and collects
 * whom the player leads; the other only asks TurnOf for the plan, without fighting.
 */
namespace Korvessa.Tests.Battle;

public class BattleSeriesTests
{
    /// <summary>In a series both stand on either side in turn. Somebody who plays has chosen his people.</summary>
    [TestCase("", ExpectedResult = "strigoi vandmark")]
    [TestCase("strigoi", ExpectedResult = "strigoi")]
    public string ThePlayerLeads(string firstFaction)
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        var series = new BattleSeries { factions = ["strigoi", "vandmark"], firstFaction = firstFaction, size = 1 };
        var led = new SortedSet<string>();
        // Three seeds in a row give both factions their turn. The set keeps each name once and
        // sorted, so the order of the turns doesn't matter.
        foreach (int seed in (int[])[4, 5, 6])
        {
            DataWorld.Finish(world, series.Prepare(seed, battle => battle.Begin(world, isPlayed: true)));
            led.Add(PlayedWarband.CurrentOrNull!.type);
        }
        return string.Join(' ', led);
    }

    [Test]
    public void AShortSeriesTellsOfEachFactionAndALongOneOfEverything()
    {
        using var world = DataWorld.Make();
        var series = new BattleSeries();
        // Each pair of different factions counts once, whichever is named first: 4 factions would
        // make 4 * 3 / 2 = 6 pairs, each on every map in every scenario.
        int all = series.factions.Length * (series.factions.Length - 1) / 2 * series.maps.Length * series.scenarios.Length;
        var battles = Enumerable.Range(0, all).Select(series.TurnOf).ToList();
        Assert.That(battles.Select(battle => (battle.map, battle.scenario, battle.one, battle.other)), Is.Unique);

        var fought = battles.Take(1000).SelectMany(battle => new[] { battle.one, battle.other }).CountBy(faction => faction).Select(count => count.Value).ToList();
        // The count catches a faction that never fights; the range allows the others to lie at
        // most 5 battles behind the busiest.
        Assert.That(fought, Has.Count.EqualTo(series.factions.Length).And.All.InRange(fought.Max() - 5, fought.Max()));
    }
}
