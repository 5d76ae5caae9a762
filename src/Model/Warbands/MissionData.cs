namespace Korvessa;

/// <summary>One battle to fight.</summary>
public class MissionData
{
    public bool completed;
    public int locationId;
    public ScenarioTime time;
    public ScenarioType scenarioType;
    /// <summary>The place of the defending side in the battle's list of sides.</summary>
    public int defender;
    /// <summary>Whether the player, whose side is the first in that list, goes there for what others hold.</summary>
    public bool IsAttack => defender == 1;
    public bool online, campaign, custom;
    public int seed;
    public WarbandApiData? opponent;

    /// <summary>The key of the text that tells of it, once somebody has read that: it stays the same while the battle is on offer.</summary>
    public string? Story { get; set; }

    public MissionData Copy() => new()
    {
        locationId = locationId, time = time, scenarioType = scenarioType, defender = defender, seed = seed,
    };
}
