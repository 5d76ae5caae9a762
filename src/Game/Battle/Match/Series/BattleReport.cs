namespace Korvessa;

/// <summary>How a battle went. Written under these names, one line a battle.</summary>
public class BattleReport
{
    public int seed;
    public string map = "", scenario = "";
    /// <summary>In the order of the battle's sides.</summary>
    public string[] factions = [];
    /// <summary>The faction that won; empty if nobody did.</summary>
    public string winner = "";
    /// <summary>"goal", "rout", "wiped out" or "undecided".</summary>
    public string how = "";
    public int rounds, records, fallen;
    public double milliseconds;
    /// <summary>The same for two battles that ended alike to the last wound and step.</summary>
    public string end = "";

    /// <summary>The winner's place among the sides, or -1.</summary>
    public int WinningSide { get; set; } = -1;

    /// <summary>The zones from which the sides began.</summary>
    public string[] Zones { get; set; } = [];

    public bool IsDecided => how != "undecided";
}
