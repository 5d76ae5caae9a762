namespace Korvessa.Content;

/// <summary>A sound while it is made: samples around 0, as loud as they like. Only finished sounds keep within -1 and 1.</summary>
static class Signal
{
    public const int Rate = SoundOutput.Rate;

    public static int Length(float seconds) => (int)(seconds * Rate);

    public static float Factor(float decibels) => MathF.Pow(10, decibels / 20);

    public static float Peak(this float[] sound) => sound.Length == 0 ? 0 : sound.Max(Math.Abs);

    public static float[] Scaled(this float[] sound, float factor)
    {
        foreach (ref float sample in sound.AsSpan()) sample *= factor;
        return sound;
    }

    /// <summary>Adds a sound to this one; what would ring on past the end is lost.</summary>
    public static void Add(this float[] to, float[] sound, float at = 0, float factor = 1)
    {
        int start = Length(at), length = Math.Min(sound.Length, to.Length - start);
        for (int i = 0; i < length; i++) to[start + i] += sound[i] * factor;
    }

    /// <summary>Rounds its peaks off, so that none passes -1 dB however loud it is.</summary>
    public static void Bend(this float[] sound)
    {
        const float Straight = 0.55f, Above = 0.25f;
        foreach (ref float sample in sound.AsSpan())
            if (Math.Abs(sample) > Straight) sample = MathF.CopySign(Straight + Above * MathF.Tanh((Math.Abs(sample) - Straight) / Above), sample);
    }

    /// <summary>Lets the last moment fade, so that nothing ends with a click.</summary>
    public static float[] Faded(this float[] sound, float seconds)
    {
        int length = Math.Min(sound.Length, Length(seconds));
        for (int i = 0; i < length; i++) sound[^(i + 1)] *= Easing.Smooth(i / (float)length);
        return sound;
    }

    /// <summary>A factor around 1, at most <paramref name="spread"/> away from it.</summary>
    public static float About(this ChanceSource chance, float spread) => 1 + chance.Either(spread);

    /// <summary>From one pitch to another in even steps to the ear.</summary>
    public static float Glide(float share, float from, float to) => from * MathF.Pow(to / from, Math.Clamp(share, 0, 1));

    /// <summary>Rises to 1 at <paramref name="peak"/> and falls to 0 at 1, smooth at both ends.</summary>
    public static Func<float, float> Hump(float peak, float sharp = 2) => share => MathF.Pow(Math.Max(0,
        share < peak ? MathF.Sin(MathF.PI / 2 * share / peak) : MathF.Cos(MathF.PI / 2 * (share - peak) / (1 - peak))), sharp);
}
