namespace Korvessa;

/// <summary>
/// Knuth's subtractive generator, bit for bit: recorded matches and live opponents reckon with these very numbers.
/// </summary>
sealed class SubtractiveGenerator
{
    const int Modulus = int.MaxValue;
    const double OneByModulus = 1.0 / Modulus;

    readonly int[] table = new int[56]; // the first slot is never used
    int leading, lagging = 21;

    internal SubtractiveGenerator(int seed)
    {
        int number = 161803398 - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        table[55] = number;
        int next = 1;
        for (int i = 1; i < 55; i++)
        {
            int slot = 21 * i % 55;
            table[slot] = next;
            next = number - next;
            if (next < 0) next += Modulus;
            number = table[slot];
        }
        for (int round = 0; round < 4; round++)
            for (int i = 1; i < 56; i++)
            {
                table[i] -= table[1 + (i + 30) % 55];
                if (table[i] < 0) table[i] += Modulus;
            }
    }

    /// <summary>From 0 up to, but never, 1. Multiplied, not divided: that gives other last bits.</summary>
    internal double Fraction() => Sample() * OneByModulus;

    int Sample()
    {
        if (++leading == 56) leading = 1;
        if (++lagging == 56) lagging = 1;
        int sample = table[leading] - table[lagging];
        if (sample == Modulus) sample--;
        else if (sample < 0) sample += Modulus;
        return table[leading] = sample;
    }
}
