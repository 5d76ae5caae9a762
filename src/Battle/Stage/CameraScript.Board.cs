namespace Korvessa;

/// <summary>How it keeps the board in the picture: whoever looks at a corner of it from straight above sees mostly table.</summary>
public sealed partial class CameraScript
{
    /// <summary>Half of a map's side, with the rim of its tray.</summary>
    const float Board = 34;

    /// <summary>How far from the picture's middle whoever is followed may stand, seen from one unit away: coins and cards lie farther out.</summary>
    const float Beside = 0.2f, Before = 0.17f, Beyond = 0.25f;

    /// <summary>How far before the middle whoever stands to the left of it, or the coins would lie over him.</summary>
    const float BeforeCoins = 0.12f;

    /// <summary>Parts of the picture, from its middle to its edges, that panels leave free.</summary>
    static readonly Vector2[] free = [.. from x in new[] { -0.55f, -0.2f, 0.2f, 0.55f } from y in new[] { -0.25f, 0, 0.25f } select new Vector2(x, y)];

    /// <summary>From now on it looks straight at what lies in the middle of the picture.</summary>
    void LookStraight() => (pose.Subject, pose.Leans) = (Focus, false);

    Vector3 TowardsTown(Vector3 place)
    {
        var wanted = new Vector3(Math.Clamp(place.X, -inner, inner), place.Y, Math.Clamp(place.Z, -inner, inner)) - place;
        if (wanted == default) return place;
        var (ahead, right) = (Vector3.Transform(Vector3.UnitZ, Turns.AboutY(pose.Angle)), Vector3.Transform(Vector3.UnitX, Turns.AboutY(pose.Angle)));
        float aside = Math.Clamp(Vector3.Dot(wanted, right), -Beside * pose.Distance, Beside * pose.Distance);
        float on = Math.Clamp(Vector3.Dot(wanted, ahead), -Beyond * pose.Distance, (aside > 0 ? BeforeCoins : Before) * pose.Distance);
        return place + right * aside + ahead * on;
    }

    /// <summary>How much of the picture would be bare table, looking from there at where it looks now.</summary>
    float BareShare(Quaternion turned, float distance)
    {
        int bare = 0;
        var eye = Focus - Vector3.Transform(Vector3.UnitZ, turned) * distance;
        foreach (var part in free)
        {
            var way = Vector3.Transform(new Vector3(part, 1), turned);
            var ground = eye + way * (eye.Y / Math.Max(Hair, -way.Y));
            if (Math.Max(Math.Abs(ground.X), Math.Abs(ground.Z)) > Board) bare++;
        }
        return bare / (float)free.Length;
    }
}
