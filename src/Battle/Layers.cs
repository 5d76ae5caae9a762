namespace Korvessa;

/// <summary>The numbers of the layers on which the objects of a scene lie.</summary>
public static class Layers
{
    /// <summary>What a warrior stands on.</summary>
    public const int Ground = 8;
    /// <summary>What stops feet, views and bolts.</summary>
    public const int Obstacles = 9;
    /// <summary>What hides warriors from the eye above them, and stops nothing else.</summary>
    public const int Overhead = 11;
    public const int Player = 10, Portrait = 13;

    public static uint Mask(params ReadOnlySpan<int> layers)
    {
        uint mask = 0;
        foreach (int layer in layers) mask |= 1u << layer;
        return mask;
    }
}
