namespace Korvessa;

/// <summary>
/// A battle on one of the maps. All that decides it is built alike with and without a window; only a window gets the
/// picture and the light.
/// </summary>
[Kind("map1"), Kind("map2"), Kind("map3"), Kind("map4"), Kind("map5"), Kind("map6"), Kind("map7"), Kind("map8"), Kind("map9"), Kind("map10")]
public class BattleScene : Scene
{
    const float GoalSize = 12, GoalHeight = 16, HeldRadius = 3, PickupRange = 28;

    /// <summary>How far from the middle people meet by chance, measured by the zones, and how close together each side walks.</summary>
    const float MeetingShare = 0.3f, MeetingRange = 7;

    /// <summary>The same for skirmishers, who keep apart.</summary>
    const float LineShare = 0.65f, LineRange = 13;

    /// <summary>How far about its fire a camp lies, and how near others have crept up to it: most are among the tents in the first round.</summary>
    const float CampRange = 6, ApproachDistance = 12, ApproachRange = 7;

    /// <summary>The tray in which the map lies.</summary>
    protected virtual string Table => "table";

    protected override IEnumerator<Wait> Build()
    {
        var load = World.Part<Assets>().Load("maps", Name);
        bool isShown = World.Part<Display>().isShown;
        var picture = isShown ? World.Part<Assets>().Load("map_pictures", Name) : null;
        var table = isShown ? World.Part<Assets>().Load("map_pictures", Table) : null;
        yield return Wait.For(load);
        progress = 0.3f;
        var field = load.Asset as Battlefield ?? throw new InvalidDataException($"the bundle \"maps\" has no battlefield \"{Name}\"");

        var map = new Map { pickupSpawnOrigin = field.middle, pickupSpawnRange = PickupRange };
        var thing = Add(new SceneObject(field.title) { Tag = "Map" }.With(new Footing(field, null), map));
        AddZones(thing, map, field);
        foreach (var place in field.occupied) thing.Add(HeldGround("OccupyObjective", place));
        foreach (var place in field.defended) thing.Add(HeldGround("DefendObjective", place));
        foreach (var place in field.pickups) thing.Add(FacingMiddle(new SceneObject("find") { Tag = "PickupSpawn" }, place));
        foreach (var link in field.links)
            thing.Add(new SceneObject($"{link.kind}") { Tag = "NavLink", LocalPosition = link.from }.With(new NavLinkEffect(link)));
        foreach (var change in field.changes) AddChange(thing, map, field, change);
        AddCovers(thing, map, field);
        Add(new SceneObject("grid") { Tag = "MoveGrid" }.With(new MoveGrid()));
        Add(new BattleControllerTemplate().Build());

        if (picture == null || table == null) yield break;
        yield return Wait.For(table);
        thing.Add(new SceneObject("table") { LocalPosition = field.middle }.With(new StageView { stage = table.Asset as Stage }));
        yield return Wait.For(picture);
        if (picture.Asset is BattlefieldPicture shown) Show(thing, map, field, shown);
    }

    /// <summary>Two zones lie opposite each other, each with the edge of the map behind it.</summary>
    protected virtual void AddZones(SceneObject thing, Map map, Battlefield field)
    {
        for (int i = 0; i < BattleZone.Count; i++)
        {
            var place = field.zones[i];
            var strip = BattleZone.EdgeBehind(place);
            var edge = thing.Add(new SceneObject($"edge {i + 1}") { LocalPosition = strip.Centre }
                .With(new BoxCollider { Size = strip.Size }, new Edge(), new Box(), new GoalMark()));
            map.edges.Add(edge.Need<Edge>());
            var zone = thing.Add(FacingMiddle(new SceneObject($"zone {i + 1}"), place).With(
                new BoxCollider { Size = new(GoalSize, GoalHeight, GoalSize) }, new Box(), new GoalMark(),
                new Spawn { range = BattleZone.Range, availableScenarios = BattleZone.Scenarios(i), defender = true }));
            map.spawns.Add(zone.Need<Spawn>());
        }
        Pair(map, first: 0);
        AddMeetings(thing, map, field);
        AddLines(thing, map, field);
        AddHunts(thing, map, field);
        AddSurprise(thing, map, field);
    }

    static void Pair(Map map, int first)
    {
        for (int i = 0; i < BattleZone.Count; i++)
        {
            int opposite = BattleZone.Opposite(i);
            var zone = map.spawns[first + i];
            (zone.startingEdge, zone.oppositeEdge, zone.oppositeSpawn) = (map.edges[i], map.edges[opposite], map.spawns[first + opposite]);
        }
    }

    /// <summary>Places that differ from the zones, two and two opposite each other like them.</summary>
    static void AddPairs(SceneObject thing, Map map, string name, Func<int, Vector3> place, Func<Spawn> make)
    {
        int first = map.spawns.Count;
        for (int i = 0; i < BattleZone.Count; i++) AddSpawn(thing, map, $"{name} {i + 1}", place(i), make());
        Pair(map, first);
    }

    /// <summary>Who meets by chance stands before the others already when the battle begins.</summary>
    static void AddMeetings(SceneObject thing, Map map, Battlefield field) => AddPairs(thing, map, "meeting", i => field.zones[i] * MeetingShare,
        () => new() { range = MeetingRange, availableScenarios = ScenarioType.ChanceEncounter, inTheOpen = true });

    /// <summary>Skirmishers lie in wait a bow's shot apart, everybody behind cover of his own, and nobody knows who is where.</summary>
    static void AddLines(SceneObject thing, Map map, Battlefield field) => AddPairs(thing, map, "line", i => field.zones[i] * LineShare,
        () => new() { range = LineRange, availableScenarios = ScenarioType.Skirmish, preferCover = true });

    /// <summary>A hunt begins between two corners, so that each side has a piece near by and has to fight for that of the others.</summary>
    static void AddHunts(SceneObject thing, Map map, Battlefield field) => AddPairs(thing, map, "hunt", i => BattleZone.Between(field.zones, i),
        () => new() { range = BattleZone.Range, availableScenarios = ScenarioType.QuelliteHunt });

    /// <summary>Those who are to be surprised sit about the ground that is worth most. The others have crept up to them from some corner.</summary>
    static void AddSurprise(SceneObject thing, Map map, Battlefield field)
    {
        var fire = field.defended.MinBy(place => Exact.DistanceFromAbove(place, field.middle));
        var camp = AddSpawn(thing, map, "camp", fire,
            new() { range = CampRange, availableScenarios = ScenarioType.SurpriseAttack, defender = true, inTheOpen = true });
        AddPairs(thing, map, "approach", i => fire + ApproachDistance * Vector3.Normalize(field.zones[i] - fire),
            () => new() { range = ApproachRange, availableScenarios = ScenarioType.SurpriseAttack, preferCover = true });
        camp.startingEdge = map.FindNearestEdge(fire);
    }

    static Spawn AddSpawn(SceneObject thing, Map map, string name, Vector3 place, Spawn spawn)
    {
        thing.Add(FacingMiddle(new SceneObject(name), place).With(spawn));
        map.spawns.Add(spawn);
        return spawn;
    }

    static SceneObject HeldGround(string tag, Vector3 place) =>
        new SceneObject("ground to hold") { Tag = tag, LocalPosition = place }.With(new OccupyObjective { radius = HeldRadius }, new GoalMark());

    static SceneObject FacingMiddle(SceneObject thing, Vector3 place)
    {
        thing.LocalPosition = place;
        thing.Yaw = float.RadiansToDegrees(MathF.Atan2(-place.X, -place.Z));
        return thing;
    }

    /// <summary>It lies there switched off, until a battle at one of its locations switches it on.</summary>
    void AddChange(SceneObject thing, Map map, Battlefield field, LocationChange change)
    {
        var added = thing.Add(new SceneObject($"location {change.locations[0]}") { IsActive = false }.With(new Footing(field, change)));
        foreach (int location in change.locations) map.locationObstacles.Add(new() { location = location, objects = added });
    }

    void AddCovers(SceneObject thing, Map map, Battlefield field)
    {
        map.coverOfBlock = field.covers;
        for (int number = 0; number <= field.covers.Max(); number++)
            map.covers.Add(thing.Add(new SceneObject("cover") { new MapGhost { isHouse = number < field.houses } }).Need<MapGhost>());
        foreach (var (block, cover) in field.blocks.Zip(field.covers))
            if (block.walkable && cover != Battlefield.Open) map.covers[cover].isFloor = true;
    }

    void Show(SceneObject thing, Map map, Battlefield field, BattlefieldPicture picture)
    {
        // Roofs before the ground: what they hide is then never drawn.
        foreach (var (cover, stage) in map.covers.Zip(picture.covers))
        {
            cover.Host.Add(new StageView { stage = stage });
            foreach (var machine in Machine.On(cover.Host, stage)) thing.Add(machine);
        }
        foreach (var (number, cover) in map.covers.Index())
            if (field.CarrierOf(number) is not Battlefield.Open and var carrier) cover.carrier = map.covers[carrier];
        foreach (var (house, stage) in map.covers.Zip(picture.interiors))
            house.inside = thing.Add(new SceneObject("inside") { IsActive = false }.With(new StageView { stage = stage }));
        foreach (var stage in picture.ground) thing.Add(new SceneObject("ground").With(new StageView { stage = stage }));
        foreach (var (change, stage) in field.changes.Zip(picture.changes))
            map.locationObstacles.Find(obstacles => obstacles.location == change.locations[0])?.objects?.Add(new StageView { stage = stage });
        Add(new LightView { light = picture.light });
        Add(new WaterView());
    }

    /// <summary>What warriors stand on and bump into while its object is switched on.</summary>
    sealed class Footing(Battlefield field, LocationChange? change) : Component
    {
        protected override void Enabled()
        {
            var ground = field.At(change);
            World.Part<Physics>().place = ground.Blocks;
            World.Part<Walking>().ground = ground.Walkable;
        }
    }
}
