namespace Korvessa;

/// <summary>The obstacles that lie on a map at one of its locations.</summary>
public class MapObstacles
{
    public int location;
    public SceneObject? objects;
}

/// <summary>The place of a battle: where the sides begin, and what gives cover.</summary>
public sealed partial class Map : Component, ISight
{
    const float CoverHeight = 1.75f, CoverLength = 2, CoverRadius = 0.25f;

    const ScenarioType DefenderFirst = ScenarioType.SurpriseAttack | ScenarioType.DefendTheFind;

    // The draws have to end alike for both players, whatever a map lacks.
    const int MostDraws = 100;

    static readonly WorldSlot<Map> instance = new();
    static readonly uint walls = Layers.Mask(Layers.Ground, Layers.Obstacles);
    static readonly Vector3[] directions = [Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitX];

    /// <summary>The walls that give cover at each point that was asked about: they stay where they are.</summary>
    readonly Dictionary<Vector3, CoverPlane[]> planes = [];
    readonly Hit[] inTheWay = new Hit[25];
    readonly List<Bystander> bystanders = [];
    /// <summary>The frame in which they were last listed.</summary>
    int bystandersSeen = -1;
    Spawn? defenderSpawn;

    public Vector3 pickupSpawnOrigin;
    public float pickupSpawnRange = 28;
    public SceneObject? streetfightObjects;
    public MissionData testMission = new();
    public readonly List<Spawn> spawns = [];
    public readonly List<Edge> edges = [];
    public readonly List<MapObstacles> locationObstacles = [];
    /// <summary>Houses, upper floors and high things, and to which of them each block of the map belongs.</summary>
    public readonly List<MapGhost> covers = [];
    public int[] coverOfBlock = [];

    /// <summary>Of the battle in progress.</summary>
    public static Map Current => CurrentOrNull ?? throw new InvalidOperationException("no battle's map is loaded");

    public static Map? CurrentOrNull => instance.ValueOrNull is { IsGone: false } map ? map : null;

    protected override void Created()
    {
        instance.Value = this;
        foreach (var objective in Host.GetAll<Objective>(inactiveToo: true)) objective.SetVisible(false);
        foreach (var obstacles in locationObstacles)
            if (obstacles.objects != null) obstacles.objects.IsActive = false;
    }

    /// <summary>The zone of the next side. Ask for the defender's first.</summary>
    public Spawn GetSpawn()
    {
        var type = Scenario.Instance.type;
        var spawn = defenderSpawn != null && (type & DefenderFirst) == 0 ? defenderSpawn.oppositeSpawn : Draw(type);
        spawn ??= spawns.Find(other => !other.Used) ?? throw new InvalidOperationException($"{Host.name} has no zone left for a side");
        defenderSpawn ??= spawn;
        spawn.Used = true;
        return spawn;
    }

    Spawn? Draw(ScenarioType type)
    {
        var allowed = GetSpawnsForScenario(type);
        if (defenderSpawn == null && (type & DefenderFirst) != 0) allowed = allowed.FindAll(spawn => spawn.defender);
        if (allowed.Count == 0) return null;
        var rand = Scenario.Instance.GetRNG();
        for (int draws = 0; draws < MostDraws; draws++)
            if (allowed[rand.Range(0, allowed.Count)] is var spawn && spawn != defenderSpawn) return spawn;
        return null;
    }

    public List<Spawn> GetSpawnsForScenario(ScenarioType type) => spawns.FindAll(spawn => (spawn.availableScenarios & type) != 0);

    public Spawn? GetSpawnForScenario(ScenarioType type, bool defender) =>
        GetSpawnsForScenario(type).Find(spawn => spawn.defender == defender);

    public static CoverType PointInCover(Vector3 point) => GetCoverPlanes(point).Length > 0 ? CoverType.Low : CoverType.None;

    /// <summary>The walls that give cover at a point.</summary>
    public static ReadOnlySpan<CoverPlane> GetCoverPlanes(Vector3 point)
    {
        if (CurrentOrNull is not { } map) return [];
        if (!map.planes.TryGetValue(point, out var known)) map.planes.Add(point, known = map.FindCover(point));
        return known;
    }

    CoverPlane[] FindCover(Vector3 point)
    {
        var found = new List<CoverPlane>();
        foreach (var direction in directions)
            if (World.Part<Physics>().CastSphere(new Ray(point + new Vector3(0, CoverHeight, 0), direction), CoverRadius, CoverLength, walls, out var hit))
                found.Add(new(hit.point, direction));
        return [.. found];
    }

    /// <summary>No kind of battle leaves the market stalls standing.</summary>
    public void ToggleStreetfightObjects(ScenarioType type)
    {
        if (streetfightObjects != null) streetfightObjects.IsActive = false;
    }

    public void ShowLocationObstacles(int location)
    {
        if (locationObstacles.Find(obstacles => obstacles.location == location)?.objects is { } objects) objects.IsActive = true;
        planes.Clear();
    }

    public Edge? FindNearestEdge(Vector3 position) => edges.MinBy(edge => Vector3.DistanceSquared(edge.Host.Position, position));
}
