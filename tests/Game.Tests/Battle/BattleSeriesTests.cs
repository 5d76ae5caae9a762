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
        foreach (int seed in (int[])[4, 5, 6])
        {
            DataWorld.Finish(world, series.Prepare(seed, battle => battle.Begin(world, isPlayed: true)));
            led.Add(PlayedWarband.CurrentOrNull!.type);
        }
        return string.Join(' ', led);
    }
}
