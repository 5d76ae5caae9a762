namespace Korvessa.Content;

/// <summary>
/// One tile that gives every surface its grain: red holds the fibres of paper, green blotches, blue the rings and hairs
/// of oak that run from left to right, and opacity plain noise.
/// </summary>
static class Grain
{
    const int Size = 512;

    public static Engine.Image Make()
    {
        var fibres = LayFibres();
        var pixels = new byte[Size * Size * 4];
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                float u = x / (float)Size, v = y / (float)Size;
                int at = y * Size + x;
                pixels[4 * at] = Level(0.5f + (Hills(u, v, 64, 64, 3, 11) - 0.5f) * 0.5f + fibres[at]);
                pixels[4 * at + 1] = Level(0.5f + (Hills(u, v, 4, 4, 5, 23) - 0.5f) * 1.9f);
                pixels[4 * at + 2] = Level(Oak(u, v));
                pixels[4 * at + 3] = Level(Noise.Speck(x, y));
            }
        return new() { width = Size, height = Size, shrinks = true, repeats = true, png = Png.Encode(pixels, Size) };
    }

    /// <summary>Rings cut lengthwise become stripes; slow hills bend them, and fine hairs run along.</summary>
    static float Oak(float u, float v)
    {
        float stripe = (v * 16 + Hills(u, v, 3, 8, 3, 41) * 1.6f) % 1;
        float ring = MathF.Pow(MathF.Abs(2 * stripe - 1), 1.5f);
        return ring * 0.45f + Hills(u, v, 8, 128, 2, 57) * 0.75f - 0.1f;
    }

    /// <summary>Short hairs pressed into the sheet; they go on at the opposite edge.</summary>
    static float[] LayFibres()
    {
        var sheet = new float[Size * Size];
        var chance = new ChanceSource(7);
        for (int fibre = 0; fibre < 2600; fibre++)
        {
            var place = new Vector2(chance.Range(0f, Size), chance.Range(0f, Size));
            float direction = chance.Range(0, MathF.Tau), bend = chance.Either(0.04f), strength = chance.Range(-0.12f, 0.15f);
            int length = chance.Range(8, 42);
            for (int i = 0; i < length; i++, direction += bend)
            {
                place += new Vector2(MathF.Cos(direction), MathF.Sin(direction));
                int x = (int)MathF.Floor(place.X) & Size - 1, y = (int)MathF.Floor(place.Y) & Size - 1;
                sheet[y * Size + x] += strength * (1 - MathF.Abs(2f * i / length - 1));
            }
        }
        return sheet;
    }

    /// <summary>Smooth noise in several octaves that fits itself at the edges of the tile.</summary>
    static float Hills(float u, float v, int columns, int rows, int octaves, int kind)
    {
        float sum = 0, strength = 0.5f, all = 0;
        for (int i = 0; i < octaves; i++, columns *= 2, rows *= 2, strength /= 2)
        {
            sum += strength * Hill(u * columns, v * rows, columns, rows, (kind + i) * 7919);
            all += strength;
        }
        return sum / all;
    }

    static float Hill(float x, float y, int columns, int rows, int kind)
    {
        int column = (int)x, row = (int)y;
        float right = Easing.Smooth(x - column), down = Easing.Smooth(y - row);
        return Noise.Mix(
            Noise.Mix(Speck(0, 0), Speck(1, 0), right),
            Noise.Mix(Speck(0, 1), Speck(1, 1), right), down);

        float Speck(int i, int j) => Noise.Speck((column + i) % columns + kind, (row + j) % rows);
    }

    static byte Level(float value) => (byte)(Math.Clamp(value, 0, 1) * 255);
}
