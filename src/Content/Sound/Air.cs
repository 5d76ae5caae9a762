namespace Korvessa.Content;

/// <summary>Moving air: wind, cloth, fire, and many small sounds at once.</summary>
static class Air
{
    /// <summary>Noise through one moving band.</summary>
    /// <param name="hertz">The band's pitch from the beginning (0) to the end (1).</param>
    /// <param name="level">Its strength, likewise.</param>
    public static float[] Blow(float seconds, Func<float, float> hertz, float sharpness, Func<float, float> level, ChanceSource chance)
    {
        var sound = new float[Signal.Length(seconds)];
        Filter first = new(), second = new();
        float flutter = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float share = i / (float)sound.Length, pitch = hertz(share);
            flutter += (chance.Either(9) - flutter) * 0.004f;
            first.Run(chance.Either(1), pitch * (1 + 0.12f * flutter), sharpness);
            second.Run(first.Band, pitch * 1.06f, 0.7f * sharpness);
            sound[i] = second.Band * level(share) * (1 + 0.5f * flutter) * 3;
        }
        return sound;
    }

    /// <summary>A soft slap: leather, wax, a hand.</summary>
    public static float[] Slap(float seconds, float from, float to, ChanceSource chance) =>
        Blow(seconds, share => Signal.Glide(share, from, to), 0.8f, share => MathF.Exp(-5 * share) * Math.Min(1, 30 * share), chance);

    /// <summary>Many small separate blows, such as splinters, sparks or rings of mail: the later, the fewer and weaker.</summary>
    /// <param name="early">1 strews them evenly, more puts most at the beginning.</param>
    public static float[] Grains(float seconds, int count, Func<ChanceSource, Body> what, float touch, float ringing, ChanceSource chance, float early = 2)
    {
        var sound = new float[Signal.Length(seconds + ringing)];
        for (int i = 0; i < count; i++)
        {
            float share = MathF.Pow(chance.Range(0f, 1f), early);
            var blow = Force.Soft(touch * chance.Range(0.6f, 1.4f), chance.Range(0.2f, 1f) * (1 - 0.8f * share));
            sound.Add(what(chance).Ring(blow, ringing), share * seconds);
        }
        return sound;
    }
}
