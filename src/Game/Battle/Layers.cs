namespace Korvessa;

/// <summary>The numbers of the layers on which the objects of a scene lie.</summary>
public static class Layers
{
    /// <summary>What a warrior stands on.</summary>
    public const int Ground = 8;
    /// <summary>What stops feet, views and bolts.</summary>
    public const int Obstacles = 9;
    public const int Player = 10, Portrait = 13;

    public static uint Mask(params ReadOnlySpan<int> layers)
    {
        uint mask = 0;
        foreach (int layer in layers) mask |= 1u << layer;
        return mask;
    }
}
