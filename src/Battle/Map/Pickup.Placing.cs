namespace Korvessa;

/// <summary>How pickups come onto the map, at given points or where chance and the ground allow.</summary>
public sealed partial class Pickup
{
    const int Tries = 30;

    // Without a free place after so many searches the pickup lies in the middle: alike for both players.
    const int MostSearches = 20;

    public static void Reset() => usedPositions.Value.Clear();

    /// <summary>Makes a pickup that lies nowhere yet.</summary>
    public static IEnumerator<Wait> Make(string item, Action<Pickup> made)
    {
        var request = AssetLoader.LoadTemplateAsync("battle", item);
        if (request != null) yield return Wait.For(request);
        if (request?.GetAsset<Template>()?.Build() is { } thing && thing.Get<Pickup>() is { } pickup)
        {
            World.Current.Add(thing);
            made(pickup);
        }
        else Log.Error($"failed to load the pickup {item}");
    }

    public static IEnumerator<Wait> Spawn(string item, Vector3 position, Quaternion rotation, Action<Pickup>? callback) => Make(item, pickup =>
    {
        pickup.Place(position, rotation);
        callback?.Invoke(pickup);
    });

    /// <summary>At a free point near the position, or just there if the range is 0.</summary>
    public static IEnumerator<Wait> Spawn(string item, Vector3 position, float range, Action<Pickup>? callback) => Make(item, pickup =>
    {
        var rotation = Turns.AboutY(90 * Scenario.Instance.GetRNG().Range(0, 4));
        pickup.Place(range > 0 ? FreePoint(position, range) : position, rotation);
        callback?.Invoke(pickup);
    });

    void Place(Vector3 position, Quaternion rotation)
    {
        if (Map.CurrentOrNull is { } map) Host.SetParent(map.Host, keepPlace: false);
        (Host.Position, Host.Rotation) = (position, rotation);
        Activate(true);
    }

    public static void Respawn(Pickup pickup, Vector3 position)
    {
        pickup.Host.Position = position;
        pickup.Activate(true);
    }

    public static void Respawn(Pickup pickup, Vector3 position, float range) => Respawn(pickup, FreePoint(position, range));

    static Vector3 FreePoint(Vector3 centre, float range)
    {
        for (int searches = 0; searches < MostSearches; searches++)
            if (RandomPointInSphere(centre, range, out var point)) return point;
        return centre;
    }

    public static bool RandomPointInSphere(Vector3 centre, float range, out Vector3 point)
    {
        for (int tries = 0; tries < Tries; tries++)
        {
            var wanted = BattleGrid.GridPosition(centre + Scenario.Instance.GetRNG().InsideUnitSphere() * range);
            if (World.Current.Part<Walking>().FindNearest(wanted, 1, out point) && usedPositions.Value.Add(point)) return true;
        }
        point = Vector3.Zero;
        return false;
    }
}
