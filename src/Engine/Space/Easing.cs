namespace Korvessa.Engine;

/// <summary>How a movement is spread over its time; each takes and gives a share from 0 to 1.</summary>
public static class Easing
{
    public static float Linear(float share) => Math.Clamp(share, 0, 1);

    /// <summary>A soft start that grows ever quicker.</summary>
    public static float InCubic(float share) => 1 - OutCubic(1 - share);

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
    public static float OutBack(float share)
    {
        const float Overshoot = 1.1f;
        float left = Math.Clamp(share, 0, 1) - 1;
        return 1 + (Overshoot + 1) * left * left * left + Overshoot * left * left;
    }

    /// <summary>Swings past the end and back until it rests.</summary>
    public static float Spring(float share)
    {
        float left = 1 - Math.Clamp(share, 0, 1);
        return 1 - left * left * MathF.Cos(2.5f * MathF.PI * (1 - left));
    }
}
