namespace Korvessa;

/// <summary>Where things of the battlefield stand on the screen, in the interface's units.</summary>
static class Battleground
{
    public static readonly Vector3 Chest = new(0, 2, 0), OverHead = new(0, 4.2f, 0);

    /// <summary>Null if it lies behind the eye, or nobody looks.</summary>
    public static Vector2? Place(Vector3 point, float scale)
    {
        if (CameraScript.Current?.Get<Camera>() is not { } eye) return null;
        var seen = eye.ToScreen(point);
        return seen.Z <= 0 ? null : new Vector2(seen.X, seen.Y) / scale;
    }

    /// <summary>Whoever climbs is where its figure is.</summary>
    public static Vector3 PlaceOf(Character warrior) => warrior.GetAnimator()?.Host.Position ?? warrior.Position;
}
