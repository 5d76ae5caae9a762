namespace Korvessa;

/// <summary>
/// For feet and bolts a house is a box as high as its ridge. Whoever looks over the slopes of its roof points at what lies behind.
/// </summary>
public static class RoofLine
{
    const float HighestRise = 3.6f, Steepness = 1.1f, Stride = 0.25f;

    /// <param name="entry">Where the look meets the box.</param>
    public static bool IsPassed(Ray sight, Vector3 entry, in Block house)
    {
        for (var place = entry; IsWithin(place, house); place += Stride * sight.Direction)
            if (place.Y < HeightAt(place, house)) return false;
        return true;
    }

    static bool IsWithin(Vector3 place, in Block house)
    {
        const float Hair = 0.01f;
        var off = Vector3.Abs(place - house.centre) - house.half;
        return off.X < Hair && off.Y < Hair && off.Z < Hair;
    }

    /// <summary>The ridge runs along the longer side.</summary>
    static float HeightAt(Vector3 place, in Block house)
    {
        var aside = Vector3.Abs(place - house.centre);
        var (across, run) = house.half.X >= house.half.Z ? (aside.Z, house.half.Z) : (aside.X, house.half.X);
        float eaves = house.centre.Y + house.half.Y - HighestRise;
        return eaves + Math.Min(HighestRise, Steepness * run) * (1 - across / run);
    }
}
