namespace Korvessa.Content;

/// <summary>Smooth random hills, from 0 to 1, the same everywhere and always.</summary>
public static class Noise
{
    public static float At(float x, float y)
    {
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        float right = Easing.Smooth(x - column), up = Easing.Smooth(y - row);
        float low = Mix(Speck(column, row), Speck(column + 1, row), right);
        float high = Mix(Speck(column, row + 1), Speck(column + 1, row + 1), right);
        return Mix(low, high, up);
    }

    /// <summary>A random value for each pair of whole numbers.</summary>
    public static float Speck(int x, int y)
    {
        uint mixed = unchecked((uint)(x * 374761393 + y * 668265263));
        mixed = unchecked((mixed ^ mixed >> 13) * 1274126177);
        return ((mixed ^ mixed >> 16) & 0xFFFF) / 65535f;
    }

    public static float Mix(float from, float to, float share) => from + (to - from) * share;
}
