namespace Korvessa;

/// <summary>A zone in which one side takes its places before the battle.</summary>
public sealed class Spawn : Component
{
    /// <summary>What the two zones of the first battle are called.</summary>
    public const string OfPlayer = "PlayerSpawn", OfEnemy = "EnemySpawn";

    // Two zones may overlap; a place is given only once.
    static readonly WorldSlot<HashSet<Vector3>> usedPositions = new(() => []);

    readonly List<SpawnPosition> spawnPositions = [];
    readonly Hit[] hits = new Hit[8];

    /// <summary>Places are made on the movement grid inside the zone; otherwise the zone's children are its places.</summary>
    public bool random = true;
    /// <summary>The radius of a round zone; 0 if it is the box <see cref="area"/>.</summary>
    public float range = 10;
    public Vector3 area;
    public ScenarioType availableScenarios;
    public bool defender;
    public bool preferCover;
    /// <summary>Nobody here has thought of hiding.</summary>
    public bool inTheOpen;
    public Edge? startingEdge, oppositeEdge;
    public Spawn? oppositeSpawn;

    /// <summary>Whether a side has this zone already.</summary>
    public bool Used { get; set; }

    public static void Reset() => usedPositions.Value.Clear();

    public void Init()
    {
        if (!random)
        {
            foreach (var child in Host.Children) AddPosition(child.Position);
            return;
        }
        var half = range != 0 ? new Vector3(range) : Pathfinder.TransformBounds(Host, area).Size / 2;
        BuildGrid(half.X, half.Z);
        RandomUtil.ShuffleList(Scenario.Instance.GetRNG(), spawnPositions);
    }

    void BuildGrid(float halfX, float halfZ)
    {
        var middle = Host.Position;
        for (float x = 0; x < 2 * halfX; x += 2)
            for (float z = 0; z < 2 * halfZ; z += 2)
            {
                var cell = BattleGrid.GridPosition(new(middle.X - halfX + x + 1, middle.Y, middle.Z - halfZ + z + 1));
                if (range > 0 && Vector3.Distance(cell, middle) > range) continue;
                AddFloors(cell);
            }
    }

    /// <summary>Each floor above a cell gives a place of its own.</summary>
    void AddFloors(Vector3 cell)
    {
        int count = World.Part<Physics>().CastRay(new Ray(cell with { Y = 50 }, -Vector3.UnitY), 50, Layers.Mask(Layers.Ground), hits);
        foreach (var hit in hits.AsSpan(0, count))
            if (World.Part<Walking>().FindNearest(hit.point, 0.5f, out var floor)) AddPosition(cell with { Y = floor.Y });
    }

    void AddPosition(Vector3 point) => spawnPositions.Add(new(point, Map.PointInCover(point) != CoverType.None));

    /// <summary>The next place for a warrior.</summary>
    public Vector3 GetSpawnPoint()
    {
        if (!GetSpawnPosition(out var point, preferCover)) Log.Error("could not find point for spawn");
        return point;
    }

    public bool GetSpawnPosition(out Vector3 point, bool inCover)
    {
        var place = (inCover || inTheOpen ? spawnPositions.Find(place => place.InCover == inCover && IsFree(place)) : null) ?? spawnPositions.Find(IsFree);
        point = place?.Position ?? Vector3.Zero;
        return place != null && usedPositions.Value.Add(place.Position);
    }

    static bool IsFree(SpawnPosition place) => !usedPositions.Value.Contains(place.Position);

    public float GetFacing() => Host.Yaw;

    public float GetCameraFacing() => Host.Yaw;

    public bool PointInSpawn(Vector3 point) => area != Vector3.Zero
        ? Pathfinder.TransformBounds(Host, area).Contains(point)
        : range > 0 && Vector3.Distance(point, Host.Position) <= range;

    /// <summary>Whether a warrior stands within the zone's range.</summary>
    public bool Holds(Character character) =>
        character.Collider != null && Vector3.Distance(character.Position, Host.Position) <= range + character.GetRadius();

    sealed record SpawnPosition(Vector3 Position, bool InCover);
}
