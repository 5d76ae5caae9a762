namespace Korvessa;

/// <summary>Finds ways and places on the ground of the battle.</summary>
public sealed class Pathfinder : Component
{
    const int Tries = 30;

    readonly WalkPath path = new();

    /// <summary>A way for a warrior to the walkable point nearest to a target. The next search overwrites it.</summary>
    /// <param name="distance">How far that point may lie from the target.</param>
    /// <param name="longest">If given, only a whole way that is no longer is of any use. The answer comes far sooner.</param>
    public bool SearchPath(WalkAgent agent, Vector3 target, float distance, out WalkPath found, float? longest = null)
    {
        found = path;
        return World.Part<Walking>().FindNearest(target, distance, out var goal) && agent.FindPath(goal, path, longest) && path.Corners.Length > 0;
    }

    /// <summary>A free cell in a box that an object carries: the scenario draws two numbers for each try.</summary>
    public static bool RandomPointInBounds(SceneObject thing, Vector3 size, out Vector3 point)
    {
        var bounds = TransformBounds(thing, size);
        var rand = Scenario.Instance.GetRNG();
        for (int tries = 0; tries < Tries; tries++)
        {
            float x = rand.Range(bounds.Low.X, bounds.High.X), z = rand.Range(bounds.Low.Z, bounds.High.Z);
            if (World.Current.Part<Walking>().FindNearest(BattleGrid.GridPosition(new(x, bounds.Centre.Y, z)), 1, out point)) return true;
        }
        point = Vector3.Zero;
        return false;
    }

    /// <summary>The upright box around a box of this size in an object's own space.</summary>
    public static Bounds TransformBounds(SceneObject thing, Vector3 size)
    {
        var half = size / 2;
        return Bounds.Around(thing.Position,
            Vector3.Abs(thing.Right * half.X) + Vector3.Abs(thing.Up * half.Y) + Vector3.Abs(thing.Forward * half.Z));
    }
}
