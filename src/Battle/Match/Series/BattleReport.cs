namespace Korvessa;

/// <summary>How a battle went. Written under these names, one line a battle.</summary>
public class BattleReport
{
    public int seed;
    public string map = "", scenario = "";
    /// <summary>In the order of the battle's sides.</summary>
    public string[] factions = [], names = [];
    /// <summary>The faction that won; empty if nobody did.</summary>
    public string winner = "";
    /// <summary>"goal", "rout", "wiped out" or "undecided".</summary>
    public string how = "";
    public int rounds, records, fallen;
    /// <summary>In the order of the battle's sides, too.</summary>
    public WoundTally[] wounds = [];
    public double milliseconds;
    /// <summary>The same for two battles that ended alike to the last wound and step.</summary>
    public string end = "";

    /// <summary>The winner's place among the sides, or -1.</summary>
    public int WinningSide { get; set; } = -1;

    /// <summary>The zones from which the sides began.</summary>
    public string[] Zones { get; set; } = [];

    /// <summary>The place of the defender among the sides.</summary>
    public int Defender { get; set; }

    /// <summary>What a side fought for. Only the defenders of some missions fight for something of their own.</summary>
    public string MissionOf(int side) => scenario is not ("Breakthrough" or "SurpriseAttack" or "DefendTheFind") ? scenario
        : $"{scenario}, {(side == Defender ? "defender" : "attacker")}";

    public bool IsDecided => how != "undecided";

    public static BattleReport Of(BattleController battle, MatchRecord recording, string end, double milliseconds)
    {
        var (sides, rules, scenario) = (battle.GetPlayers(), battle.GetRuleset(), Scenario.Instance);
        var winner = battle.GetState() == GameState.GameOver ? scenario.GetWinningPlayer(sides) : null;
        return new BattleReport
        {
            seed = scenario.GetMission().seed, map = scenario.map, scenario = scenario.type.ToString(),
            factions = [.. sides.Select(side => side.GetWarbandType())], names = [.. sides.Select(side => side.GetWarbandName())],
            winner = winner?.GetWarbandType() ?? "", how = HowItEnded(sides, winner),
            rounds = rules.Round, records = recording.events.Count, fallen = rules.Characters.Count(warrior => warrior.isOutOfAction()),
            wounds = [.. sides.Select(side => WoundTally.Of(side, recording, rules))],
            milliseconds = Math.Round(milliseconds, 1), end = end,
            WinningSide = winner?.Team ?? -1, Defender = scenario.GetDefender(), Zones = [.. sides.Select(side => side.Home.Host.name)],
        };
    }

    static string HowItEnded(List<Player> sides, Player? winner)
    {
        if (winner == null) return "undecided";
        var losers = sides.FindAll(side => side != winner);
        if (losers.TrueForAll(side => side.TeamOutOfAction())) return "wiped out";
        return losers.TrueForAll(side => side.IsRouted()) ? "rout" : "goal";
    }
}
