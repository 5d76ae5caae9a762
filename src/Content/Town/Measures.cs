namespace Korvessa.Content;

/// <summary>Lengths in metres that pieces share, so that they fit each other and the cells on which warriors walk.</summary>
public static class Measures
{
    /// <summary>A walking cell: 2 units.</summary>
    public const float Cell = 2 / Carving.Metre;
    /// <summary>One step of a map's heights, and five of them.</summary>
    public const float Step = 0.9f / Carving.Metre, Storey = 5 * Step;
    /// <summary>Cover that one sees over.</summary>
    public const float Low = 2 / Carving.Metre;
    /// <summary>How far water lies below the streets.</summary>
    public const float WaterLevel = -0.62f;

    /// <summary>How many equal parts a length has if each is as near as can be to this size.</summary>
    public static int Parts(float length, float size, int least = 1) => Math.Max(least, (int)MathF.Round(length / size));

    public static (int parts, float each) Divided(float length, float size)
    {
        int parts = Parts(length, size);
        return (parts, length / parts);
    }
}
