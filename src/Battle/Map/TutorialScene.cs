namespace Korvessa;

/// <summary>A small map for the first battle. Its four zones are the places of the player's warrior, the guide, and their two foes.</summary>
[Kind("barfight"), Kind("grivnak_tutorial"), Kind("undead_tutorial"), Kind("witchhunter_tutorial"), Kind("sisters_tutorial")]
public sealed class TutorialScene : BattleScene
{
    const float Half = 12, EdgeDepth = 2, EdgeHeight = 16;

    protected override string Table => "small_table";

    protected override void AddZones(SceneObject thing, Map map, Battlefield field)
    {
        AddSpawn(Spawn.OfPlayer, field.zones[..2], field.zones[2..]);
        AddSpawn(Spawn.OfEnemy, field.zones[2..], field.zones[..2]);

        void AddSpawn(string name, Vector3[] places, Vector3[] others)
        {
            var (middle, way) = (Middle(places), Middle(others) - Middle(places));
            // Whoever gives up leaves over the border behind him.
            var edge = thing.Add(new SceneObject("edge") { LocalPosition = new(-MathF.CopySign(Half - EdgeDepth / 2, way.X), middle.Y, 0) }
                .With(new BoxCollider { Size = new(EdgeDepth, EdgeHeight, 2 * Half) }, new Edge()));
            map.edges.Add(edge.Need<Edge>());
            var spawn = new SceneObject(name) { LocalPosition = middle, Yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)) }
                .With(new Spawn { random = false, startingEdge = edge.Need<Edge>() });
            map.spawns.Add(thing.Add(spawn).Need<Spawn>());
            foreach (var place in places) spawn.Add(new SceneObject("place")).Position = place;
        }
    }

    static Vector3 Middle(Vector3[] places) => (places[0] + places[1]) / 2;
}
