/*
 * Builds a small battle scene in code, without map data. One static list of blocks feeds both the
 * physics index and the walking ground, so what stops a shot and what carries a foot come from the
 * same slabs. Build hands these two to the world, hangs spawns, edges, grounds and pickup spots
 * under one field object, and adds the grid and the battle controller last.
 */
namespace Korvessa.Tests.Battle;

/// <summary>
/// Flat ground with a high wall and a low one. In each of two corners lies a zone with an edge behind it, and between
/// them three grounds to occupy and one to defend.
/// </summary>
[Kind("practice field")]
sealed class PracticeField : Scene
{
    const float Half = 32;

    static readonly Block[] blocks =
    [
        Slab(0, 0, Half, Half, -1, 0, Layers.Ground), Slab(0, 6, 6, 0.35f, 0, 4.5f, Layers.Obstacles), Slab(-4, -8, 0.35f, 5, 0, 2, Layers.Obstacles),
    ];

    /// <summary>
    /// Takes the heights of the bottom and the top, not a centre: the high wall from 0 to 4.5 gets
    /// centre 2.25 and half height 2.25. The ground reaches from -1 to 0, so its surface lies at
    /// height 0.
    /// </summary>
    static Block Slab(float x, float z, float halfX, float halfZ, float low, float high, int layer) => new()
    {
        centre = new(x, (low + high) / 2, z), half = new(halfX, (high - low) / 2, halfZ), rotation = Quaternion.Identity,
        layer = layer, walkable = layer == Layers.Ground,
    };

    static readonly BlockIndex index = new(blocks);
    static readonly Ground ground = new(blocks);

    protected override IEnumerator<Wait> Build()
    {
        World.Part<Physics>().place = index;
        World.Part<Walking>().ground = ground;
        var map = new Map { pickupSpawnRange = 20 };
        var field = Add(new SceneObject("field") { Tag = "Map" }.With(map));
        var spawns = new[] { Zone(-22, -22, 45), Zone(22, 22, 225) };
        foreach (var spawn in spawns) field.Add(spawn.Host);
        (spawns[0].oppositeSpawn, spawns[1].oppositeSpawn) = (spawns[1], spawns[0]);
        map.spawns.AddRange(spawns);
        // The order counts: edges[0] at z -30 lies behind the zone at z -22, edges[1] at z 30
        // behind the other, and the next assignment relies on it.
        foreach (int z in (ReadOnlySpan<int>)[-30, 30]) map.edges.Add(field.Add(Border(z)).Get<Edge>()!);
        (spawns[0].startingEdge, spawns[0].oppositeEdge) = (spawns[1].oppositeEdge, spawns[1].startingEdge) = (map.edges[0], map.edges[1]);
        foreach (int x in (ReadOnlySpan<int>)[-15, 1, 15]) field.Add(HeldGround("OccupyObjective", x, 15));
        field.Add(HeldGround("DefendObjective", 1, -1));
        // The eight spots run along a diagonal from (-13, 13) to (15, -15).
        for (int i = 0; i < 8; i++)
            field.Add(new SceneObject($"spot {i}") { Tag = "PickupSpawn", LocalPosition = new(4 * i - 13, 0, 13 - 4 * i) });
        Add(new SceneObject("grid") { Tag = "MoveGrid" }.With(new MoveGrid()));
        Add(new BattleControllerTemplate().Build());
        yield break;
    }

    static SceneObject Border(float z) =>
        new SceneObject("edge") { LocalPosition = new(0, 0, z) }.With(new BoxCollider { Size = new(64, 16, 4) }, new Edge(), new Box());

    static SceneObject HeldGround(string tag, float x, float z) =>
        new SceneObject($"ground at {x}") { Tag = tag, LocalPosition = new(x, 0, z) }.With(new OccupyObjective());

    static Spawn Zone(float x, float z, float yaw)
    {
        // 511 sets the nine lowest bits, one for each of nine scenario flags.
        var spawn = new Spawn { availableScenarios = (ScenarioType)511, defender = true };
        var zone = new SceneObject($"zone at {x} {z}") { spawn, new BoxCollider { Size = new(12, 8, 12) }, new Box() };
        (zone.LocalPosition, zone.Yaw) = (new(x, 0, z), yaw);
        return spawn;
    }
}
