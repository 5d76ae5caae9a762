namespace Korvessa.Engine;

/// <summary>A small seeded source of random numbers (xorshift), the same on every machine.</summary>
public sealed class ChanceSource(ulong seed)
{
    ulong state = seed * 0x9E3779B97F4A7C15 + 0x2545F4914F6CDD1D;

    ulong Next()
    {
        state ^= state << 13;
        state ^= state >> 7;
        return state ^= state << 17;
    }

    /// <summary>A whole number from <paramref name="from"/> up to, but never, <paramref name="to"/>.</summary>
    public int Range(int from, int to) => to <= from ? from : from + (int)((Next() >> 11) % (ulong)((long)to - from));

    /// <summary>A number between both ends, which can come up too.</summary>
    public float Range(float from, float to) => from + (to - from) * ((Next() >> 40) / (float)0xFFFFFF);
}
