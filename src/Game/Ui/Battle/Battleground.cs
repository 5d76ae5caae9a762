namespace Korvessa;

/// <summary>Where things of the battlefield stand on the screen, in the interface's units.</summary>
static class Battleground
{
    public static readonly Vector3 OverHead = new(0, 4.2f, 0);

    /// <summary>Where a point of the battlefield is on the screen; null if it lies behind the eye, or there is no eye.</summary>
    public static Vector2? Place(Vector3 point, float scale)
    {
        if (CameraScript.Current?.Get<Camera>() is not { } eye) return null;
        var seen = eye.ToScreen(point);
        return seen.Z <= 0 ? null : new Vector2(seen.X, seen.Y) / scale;
    }

    /// <summary>Whether a place is on the screen, and not below the bars at its top.</summary>
    public static bool IsFree(Vector3 point, Interface ui)
    {
        const float Bars = 76;
        return Place(point, ui.Scale) is { } at && at.X > 0 && at.X < ui.Size.X && at.Y > Bars && at.Y < ui.Size.Y;
    }

    /// <summary>Where a warrior is seen: while it climbs, its figure is ahead of it, or behind.</summary>
    public static Vector3 PlaceOf(Character warrior) => warrior.GetAnimator()?.Host.Position ?? warrior.Position;

    /// <summary>What a warrior takes of the screen, from its feet to over its head.</summary>
    public static Rect? FigureOf(Character warrior, float scale)
    {
        const float LeastHeight = 30, Width = 0.62f, BelowFeet = 0.12f;
        var at = PlaceOf(warrior);
        if (Place(at, scale) is not { } feet || Place(at + OverHead, scale) is not { } head) return null;
        float height = Math.Max(LeastHeight, feet.Y - head.Y);
        return new(feet.X - Width * height / 2, feet.Y - height, Width * height, height * (1 + BelowFeet));
    }
}
