namespace Korvessa.Content;

/// <summary>Parts a sound into what lies below, around and above a pitch, which may move while it runs.</summary>
sealed class Filter
{
    float first, second, tuned, sharp, g, k, share;

    public float Low { get; private set; }
    public float Band { get; private set; }
    public float High { get; private set; }

    /// <param name="sharpness">0.7 is neutral, above 3 it sings.</param>
    public void Run(float sample, float hertz, float sharpness)
    {
        if (hertz != tuned || sharpness != sharp) Tune(hertz, sharpness);
        float band = (first + g * (sample - second)) * share, low = second + g * band;
        first = 2 * band - first;
        second = 2 * low - second;
        (Low, Band, High) = (low, k * band, sample - k * band - low);
    }

    void Tune(float hertz, float sharpness)
    {
        (tuned, sharp, k) = (hertz, sharpness, 1 / sharpness);
        g = MathF.Tan(MathF.PI * Math.Min(hertz, 20000) / Signal.Rate);
        share = 1 / (1 + g * (g + k));
    }

    /// <summary>Cuts away what lies below.</summary>
    public static float[] Above(float hertz, float[] sound)
    {
        var filter = new Filter();
        foreach (ref float sample in sound.AsSpan())
        {
            filter.Run(sample, hertz, 0.7f);
            sample = filter.High;
        }
        return sound;
    }

    /// <summary>Lifts or lowers what lies around a pitch.</summary>
    public static float[] Around(float hertz, float sharpness, float decibels, float[] sound)
    {
        var filter = new Filter();
        float more = Signal.Factor(decibels) - 1;
        foreach (ref float sample in sound.AsSpan())
        {
            filter.Run(sample, hertz, sharpness);
            sample += filter.Band * more;
        }
        return sound;
    }
}
