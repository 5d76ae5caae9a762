namespace Korvessa;

[Flags]
public enum ScenarioType
{
    StreetFight = 1, HiddenTreasure = 2, QuelliteHunt = 4, Occupy = 8, Skirmish = 16, Breakthrough = 32,
    SurpriseAttack = 64, ChanceEncounter = 128, DefendTheFind = 256,
}

public enum ScenarioTime { Start, Middle, End }

/// <summary>The districts of the city, from its gates inwards.</summary>
public enum MapAreaType { Gates, Markets, Harbour, Workshops, PoorRows, Graves, Temples, Mines, Gardens, Wells }

/// <summary>Where one fights, for what, and what lies about there.</summary>
[Kind("scenarios")]
public class ScenarioData : Asset
{
    public List<MapLocation> locations = [];
    public List<Arrival> arrivals = [];
    public List<ScenarioTimeChance> scenarioTimes = [];
    public List<ScenarioTimeChance> pvpScenarioTimes = [];
    public List<PickupTable> pickupTables = [];
}

/// <summary>Somebody comes into the city, and is met there from then on.</summary>
public class Arrival
{
    /// <summary>That of the campaign at which they hold the next place; 0 if they have been there all along.</summary>
    public int stage;
    public WarbandType warband;
    /// <summary>The kinds of the faction's warriors, and of its hired swords and companions, that nobody has met before.</summary>
    public List<string> kinds = [];
}

public class ScenarioTimeChance
{
    public ScenarioType scenarioType;
    public ScenarioTime time;
    public int timeChance;
}

public class MapLocation
{
    public bool active = true;
    public int id;
    public MapAreaType type;
    /// <summary>The power from which a warband is sent there.</summary>
    public int ratingRequired;
    /// <summary>The campaign's stage that opens it.</summary>
    public int unlockOrder;
    public int[] chances = new int[10];
    public string name = "";
    public string map = "map6";
    public List<LocationPickup> pickups = [];
}

/// <summary>What lies about at a location.</summary>
public class LocationPickup
{
    public string pickupType = "";
    public int count;
    public int goldMin, goldMax;
    /// <summary>The tables from which each find is drawn.</summary>
    public List<string> tables = [];
    /// <summary>What every such find holds besides.</summary>
    public List<string> items = [];
}

public class PickupTable
{
    public string name = "";
    public List<ItemChance> items = [];

    ChanceEntry[] table = [];

    public void BuildTable() => table = [.. items.Select(item => new ChanceEntry(item.chance, item.type))];

    public ChanceEntry[] GetTable() => table;
}
