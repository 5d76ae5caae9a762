namespace Korvessa.Engine.Desktop;

/// <summary>What makes paint look like paint on wood and stone: streaks in red, blotches in green.</summary>
static class Grain
{
    public const int Size = 256;

    public static uint[] Make()
    {
        var streaks = Noise(acrossCells: 32, alongCells: 2, octaves: 3, seed: 5);
        var blotches = Noise(acrossCells: 6, alongCells: 6, octaves: 5, seed: 9);
        var pixels = new uint[Size * Size];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = 0xFF000000 | Byte(streaks[i], 1.9f) | Byte(blotches[i], 2.2f) << 8;
        return pixels;

        static uint Byte(float value, float contrast) => (uint)Math.Clamp((0.5f + (value - 0.5f) * contrast) * 255, 0, 255);
    }

    /// <summary>Smooth noise that goes on at its edges; each octave is twice as fine and less strong.</summary>
    static float[] Noise(int acrossCells, int alongCells, int octaves, ulong seed)
    {
        var sum = new float[Size * Size];
        float strength = 1, whole = 0;
        for (int octave = 0; octave < octaves; octave++, strength *= 0.6f) whole += strength;
        strength = 1 / whole;
        for (int octave = 0; octave < octaves; octave++, strength *= 0.6f)
            AddOctave(sum, acrossCells << octave, alongCells << octave, strength, new ChanceSource(seed + (ulong)octave * 77));
        return sum;
    }

    static void AddOctave(float[] sum, int columns, int rows, float strength, ChanceSource chance)
    {
        var knots = new float[columns * rows];
        foreach (ref float knot in knots.AsSpan()) knot = chance.Range(0f, 1f);
        for (int y = 0; y < Size; y++)
        {
            float down = y * rows / (float)Size;
            int row = (int)down, nextRow = (row + 1) % rows;
            float v = Easing.Smooth(down - row);
            for (int x = 0; x < Size; x++)
            {
                float right = x * columns / (float)Size;
                int column = (int)right, nextColumn = (column + 1) % columns;
                float u = Easing.Smooth(right - column);
                float upper = float.Lerp(knots[row * columns + column], knots[row * columns + nextColumn], u);
                float lower = float.Lerp(knots[nextRow * columns + column], knots[nextRow * columns + nextColumn], u);
                sum[y * Size + x] += strength * float.Lerp(upper, lower, v);
            }
        }
    }
}
