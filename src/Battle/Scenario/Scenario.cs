namespace Korvessa;

/// <summary>
/// What decides a battle besides the two warbands: where it is fought, for what, and at what time of the night.
/// It outlives the scenes, for a mission is chosen in one and fought in another.
/// </summary>
public sealed partial class Scenario : Component
{
    static readonly WorldSlot<Scenario> instance = new();

    readonly GameRandom rand = new();
    ScenarioData? data;
    MissionData? mission;
    List<SceneObject> pickupSpawns = [];

    public ScenarioType type;

    /// <summary>The scene of the battle.</summary>
    public string map = "";

    public MapLocation? location;

    /// <summary>How many pieces of quellite were laid out in this battle.</summary>
    public int quelliteCount;

    /// <summary>How many pieces lie about now, those in the bags of the fallen included. What the treasure chest holds is not known.</summary>
    public static int CountQuelliteLeft() => World.Current.FindAllByTag("Pickup").Sum(thing =>
        thing.Get<Pickup>() is { pickedUp: false, type: not "treasure" } pickup ? pickup.ItemCount("quellite") : 0);

    public static Scenario Instance => instance.Value;

    public bool DataLoaded => data != null;

    public ScenarioData GetData() => data ?? throw new InvalidOperationException("the list of scenarios is not loaded yet");

    public GameRandom GetRNG() => rand;

    public bool HasMission => mission != null;

    /// <summary>Whether the chosen battle is against somebody who sits at another computer.</summary>
    public static bool IsLive => instance.ValueOrNull?.mission?.online == true;

    public MissionData GetMission() => mission ?? throw new InvalidOperationException("no mission was chosen yet");

    /// <summary>The place of the defending side in the battle's list of sides.</summary>
    public int GetDefender() => mission?.defender ?? 0;

    public ScenarioTime GetTime() => mission?.time ?? ScenarioTime.Start;

    public string GetMapLocationName() => location?.name ?? "";

    public static IEnumerator<Wait> Init()
    {
        instance.ValueOrNull?.Host.DestroyNow();
        var scenario = new Scenario();
        World.Current.Add(new SceneObject("Scenario") { scenario }).KeepAcrossScenes();
        instance.Value = scenario;
        string asset = CurrentBundleVersion.channel == "prod" ? "scenariodata" : "scenariodata_dev";
        yield return Wait.For(AssetLoader.LoadNeeded<ScenarioData>("core", asset, loaded =>
        {
            scenario.data = loaded;
            foreach (var table in loaded.pickupTables) table.BuildTable();
        }));
    }

    /// <summary>Binds the next battle to a mission.</summary>
    public static void Create(MissionData mission)
    {
        var scenario = Instance;
        scenario.mission = mission;
        scenario.type = mission.scenarioType;
        scenario.location = scenario.GetMapLocation(mission.locationId)
            ?? throw new ArgumentException($"no location has the id {mission.locationId}");
        scenario.map = scenario.location.map;
    }

    public static void Create(ScenarioType type) => Instance.type = type;

    public static string GetLocationName(int id) => Localisation.GetString($"t.location.name.{id}");

    public MapLocation? GetMapLocation(int id) => data?.locations.Find(location => location.id == id);

    public static MapLocation? GetLocationsForID(int id) => instance.ValueOrNull?.GetMapLocation(id);

    public static MapLocation? GetLocationsForUnlock(int order) =>
        instance.ValueOrNull?.data?.locations.Find(location => location.unlockOrder == order);

    /// <summary>The locations that the campaign has opened by this stage.</summary>
    public static List<int> GetLocationsForStage(int stage) =>
        [.. from location in instance.ValueOrNull?.data?.locations ?? []
            where location.chances.Take(stage + 1).Any(chance => chance > 0)
            select location.id];
}
