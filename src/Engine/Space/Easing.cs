namespace Korvessa.Engine;

/// <summary>How a movement is spread over its time; each takes and gives a share from 0 to 1.</summary>
public static class Easing
{
    /// <summary>A quick start and a soft stop.</summary>
    public static float OutCubic(float share)
    {
        float left = 1 - Math.Clamp(share, 0, 1);
        return 1 - left * left * left;
    }

    /// <summary>A soft start and a soft stop.</summary>
    public static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    /// <summary>A quick start, a little too far, and back.</summary>
    public static float OutBack(float share, float overshoot = 1.1f)
    {
        float left = Math.Clamp(share, 0, 1) - 1;
        return 1 + (overshoot + 1) * left * left * left + overshoot * left * left;
    }
}
