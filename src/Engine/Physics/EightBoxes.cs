using System.Runtime.Intrinsics;

namespace Korvessa.Engine;

/// <summary>Eight upright boxes that are asked at once whether a way comes by. What it says no to is surely not met.</summary>
struct EightBoxes
{
    float lowest = 1e9f, highest = -1e9f;

    // Far beyond every place, and back to front.
    static readonly Vector256<float> nowhereLow = Vector256.Create(1e9f), nowhereHigh = Vector256.Create(-1e9f);

    Vector256<float> lowX = nowhereLow, lowY = nowhereLow, lowZ = nowhereLow;
    Vector256<float> highX = nowhereHigh, highY = nowhereHigh, highZ = nowhereHigh;
    Vector256<uint> layers;
    Vector256<uint> neighbours;
    /// <summary>The number of the shape that each box surrounds.</summary>
    public Vector256<int> numbers;

    public EightBoxes() { }

    public void Set(int place, Bounds bounds, uint layers, int number, uint neighbours = 0)
    {
        lowest = place == 0 ? bounds.Low.Y : MathF.Min(lowest, bounds.Low.Y);
        highest = place == 0 ? bounds.High.Y : MathF.Max(highest, bounds.High.Y);
        lowX = lowX.WithElement(place, bounds.Low.X);
        lowY = lowY.WithElement(place, bounds.Low.Y);
        lowZ = lowZ.WithElement(place, bounds.Low.Z);
        highX = highX.WithElement(place, bounds.High.X);
        highY = highY.WithElement(place, bounds.High.Y);
        highZ = highZ.WithElement(place, bounds.High.Z);
        this.layers = this.layers.WithElement(place, layers);
        this.neighbours = this.neighbours.WithElement(place, neighbours);
        numbers = numbers.WithElement(place, number);
    }

    /// <summary>Whether all eight lie above or below the way, as those of another storey do.</summary>
    public readonly bool AreOffTheHeightOf(in EightWays way) => highest < way.lowest || lowest > way.highest;

    /// <summary>A bit for each box that the way comes by.</summary>
    /// <param name="seenIn">Boxes that also lie in one of these neighbouring columns were asked there.</param>
    public readonly uint MetBy(in EightWays way, float limit, uint seenIn)
    {
        var x1 = (lowX - way.beforeX) * way.inverseX;
        var x2 = (highX - way.behindX) * way.inverseX;
        var y1 = (lowY - way.beforeY) * way.inverseY;
        var y2 = (highY - way.behindY) * way.inverseY;
        var z1 = (lowZ - way.beforeZ) * way.inverseZ;
        var z2 = (highZ - way.behindZ) * way.inverseZ;
        var enters = Greater(Greater(Lesser(x1, x2), Lesser(y1, y2)), Greater(Lesser(z1, z2), Vector256<float>.Zero));
        var leaves = Lesser(Lesser(Greater(x1, x2), Greater(y1, y2)), Lesser(Greater(z1, z2), Vector256.Create(limit)));
        var passed = Vector256.LessThanOrEqual(enters, leaves).AsUInt32();
        var refused = Vector256.Equals(layers & way.layers, Vector256<uint>.Zero)
            | Vector256.GreaterThan(neighbours & Vector256.Create(seenIn), Vector256<uint>.Zero);
        return Vector256.AndNot(passed, refused).ExtractMostSignificantBits();
    }

    // No number here is ever undefined, so the quick forms answer alike on every machine.
    static Vector256<float> Lesser(Vector256<float> a, Vector256<float> b) => Vector256.MinNative(a, b);
    static Vector256<float> Greater(Vector256<float> a, Vector256<float> b) => Vector256.MaxNative(a, b);
}

/// <summary>One way, eight times side by side.</summary>
readonly struct EightWays
{
    // A hair more than the mover is wide, so that rounding never hides a box.
    const float Hair = 1e-3f;

    public readonly Vector256<float> beforeX, beforeY, beforeZ, behindX, behindY, behindZ, inverseX, inverseY, inverseZ;
    public readonly Vector256<uint> layers;
    public readonly float lowest, highest;

    /// <param name="rise">How much higher the way ends.</param>
    public EightWays(Vector3 from, Vector3 inverse, float rise, Vector3 reach, uint layers)
    {
        lowest = from.Y + (rise < 0 ? rise : 0) - reach.Y - Hair;
        highest = from.Y + (rise > 0 ? rise : 0) + reach.Y + Hair;
        var (before, behind) = (from + reach + new Vector3(Hair), from - reach - new Vector3(Hair));
        (beforeX, beforeY, beforeZ) = (Vector256.Create(before.X), Vector256.Create(before.Y), Vector256.Create(before.Z));
        (behindX, behindY, behindZ) = (Vector256.Create(behind.X), Vector256.Create(behind.Y), Vector256.Create(behind.Z));
        (inverseX, inverseY, inverseZ) = (Vector256.Create(inverse.X), Vector256.Create(inverse.Y), Vector256.Create(inverse.Z));
        this.layers = Vector256.Create(layers);
    }
}
