namespace Korvessa.Engine;

/// <summary>What barriers leave open of a floor's four borders.</summary>
readonly struct Gaps
{
    /// <summary>From west to east, or from south to north. If nothing is open, the first number is the higher one.</summary>
    public readonly record struct Gap(float Low, float High)
    {
        /// <summary>How far its ends lie in one direction.</summary>
        public (float near, float far) SeenFrom(float place, int step) => step > 0 ? (Low - place, High - place) : (place - High, place - Low);
    }

    public readonly Gap east, west, north, south;

    public Gaps(in Floor floor, ReadOnlySpan<Barrier> barriers)
    {
        var corner = new Vector2(2 * floor.x, 2 * floor.z);
        west = FindGap(corner, Vector2.UnitY, barriers, corner.Y);
        east = FindGap(corner + 2 * Vector2.UnitX, Vector2.UnitY, barriers, corner.Y);
        south = FindGap(corner, Vector2.UnitX, barriers, corner.X);
        north = FindGap(corner + 2 * Vector2.UnitY, Vector2.UnitX, barriers, corner.X);
    }

    static Gap FindGap(Vector2 corner, Vector2 along, ReadOnlySpan<Barrier> barriers, float start)
    {
        float low = 0, high = 1;
        for (bool hasShrunk = true; hasShrunk;)
        {
            hasShrunk = false;
            foreach (ref readonly var barrier in barriers)
            {
                if (!barrier.Covers(corner, 2 * along, out float first, out float last)) continue;
                if (first <= low && last > low) (low, hasShrunk) = (last, true);
                if (last >= high && first < high) (high, hasShrunk) = (first, true);
            }
        }
        return new(start + 2 * low, start + 2 * high);
    }
}
