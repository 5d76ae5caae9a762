namespace Korvessa.Content;

/// <summary>What sounds as long as it is driven: the wheel of a hurdy-gurdy, the bow of a fiddle, the breath in a flute or a horn.</summary>
static class Winds
{
    /// <summary>Samples for which a hand or a breath holds still: it moves far slower than the sound.</summary>
    const int Still = 32;

    /// <summary>One turn of a wave, read as fast as the pitch wants it.</summary>
    sealed class Wave
    {
        const int Size = 2048;

        readonly float[] turn = new float[Size + 1];

        /// <param name="strength">Of each partial, by its number and pitch.</param>
        public Wave(float hertz, ulong seed, Func<int, float, float> strength)
        {
            var chance = new ChanceSource(seed);
            for (int n = 1; n < 90 && hertz * n < 11000; n++)
            {
                float size = strength(n, hertz * n), start = n * n * 0.11f + chance.Range(0, 0.2f);
                if (size == 0) continue;
                // A pointer that turns: a sine for each sample would take as long as all the rest.
                Complex pointer = Complex.FromPolarCoordinates(size, start), step = Complex.FromPolarCoordinates(1, Math.Tau * n / Size);
                for (int i = 0; i <= Size; i++, pointer *= step) turn[i] += (float)pointer.Imaginary;
            }
        }

        public float At(float phase)
        {
            float place = phase * Size;
            int i = (int)place;
            return turn[i] + (turn[i + 1] - turn[i]) * (place - i);
        }
    }

    /// <summary>
    /// Two strings rubbed by a wheel. No wheel is quite round, so level and pitch breathe with its turns: it has to
    /// turn with the beat, or it makes a second, wrong pulse.
    /// </summary>
    /// <param name="buzz">How much the loose bridge rattles at the start of a note.</param>
    public static float[] HurdyGurdy(float hertz, float seconds, float strength, float beat, ChanceSource chance,
        float attack = 0.05f, float release = 0.12f, float buzz = 0)
    {
        var strings = new Wave(hertz, 3, (n, pitch) =>
            Body(pitch, (280, 120, 0.7f), (520, 160, 1), (1050, 260, 0.8f), (1900, 400, 0.4f)) / (n * (1 + MathF.Pow(pitch / 4200, 3))));
        var bridge = new Wave(hertz, 5, (n, pitch) =>
            MathF.Pow(n, -0.45f) * Body(pitch, (900, 300, 0.6f), (1700, 500, 1)) / (1 + MathF.Pow(pitch / 4800, 3)));
        var sound = new float[Signal.Length(seconds + release)];
        var rosin = new Filter();
        float drift = 0, first = chance.Range(0f, 0.99f), second = chance.Range(0f, 0.99f), wheel = 0, rattle = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate;
            if (i % Still == 0) (wheel, rattle) = (MathF.Sin(MathF.Tau * (time / beat % 1)), buzz * MathF.Exp(-9 * time) + 0.05f * strength);
            drift += (chance.Either(1) - drift) * 0.0004f;
            float step = hertz / Signal.Rate * (1 + 0.0009f * wheel + 0.05f * drift);
            first = (first + step) % 1;
            second = (second + 1.0021f * step) % 1;
            rosin.Run(chance.Either(1), 3200, 0.5f);
            float tone = (strings.At(first) + 0.7f * strings.At(second)) * (1 + 0.10f * wheel) + bridge.At(first) * rattle;
            sound[i] = Envelope(time, attack, seconds + release, release) * strength * (tone + rosin.Band * 0.03f * (1 + wheel));
        }
        return sound;
    }

    /// <summary>What a wooden body lets through of a partial.</summary>
    static float Body(float pitch, params (float hertz, float width, float strength)[] resonances)
    {
        float sum = 0.25f;
        foreach (var (at, width, strength) in resonances) sum += strength / (1 + (pitch - at) * (pitch - at) / (width * width));
        return sum;
    }

    /// <summary>One bowed string: it speaks slowly, swells, and its vibrato comes late.</summary>
    public static float[] Fiddle(float hertz, float seconds, float strength, ChanceSource chance)
    {
        const float release = 0.16f;
        float highest = 2000 + 6 * hertz; // a low string is thicker, and duller
        var bowed = new Wave(hertz, 11, (n, pitch) =>
            Body(pitch, (285, 60, 0.9f), (460, 90, 1), (700, 150, 0.6f), (1150, 300, 0.5f), (2500, 700, 0.4f)) / (n * (1 + MathF.Pow(pitch / highest, 3))));
        var sound = new float[Signal.Length(seconds + release)];
        var rosin = new Filter();
        float phase = 0, drift = 0, rate = chance.Range(5.1f, 5.8f), attack = Math.Min(0.11f, seconds / 3), vibrato = 0, swell = 0, bite = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate;
            if (i % Still == 0)
            {
                vibrato = MathF.Sin(MathF.Tau * rate * time) * Math.Clamp((time - 0.25f) / 0.5f, 0, 1);
                swell = 0.72f + 0.28f * MathF.Sin(MathF.PI * Math.Min(1, time / seconds));
                bite = MathF.Exp(-35 * time);
            }
            drift += (chance.Either(1) - drift) * 0.0005f;
            phase = (phase + hertz / Signal.Rate * (1 + 0.0045f * vibrato + 0.07f * drift - 0.008f * bite)) % 1;
            rosin.Run(chance.Either(1), 2600, 0.5f);
            float scratch = 0.02f + 0.10f * bite;
            sound[i] = Envelope(time, attack, seconds + release, release) * swell * strength * (bowed.At(phase) * (1 + 0.08f * vibrato) + scratch * rosin.Band);
        }
        return sound;
    }

    /// <summary>A ram's horn: dull while it is soft, and the louder the brighter.</summary>
    public static float[] Horn(float hertz, float seconds, float strength, ChanceSource chance)
    {
        const float release = 0.2f;
        Wave dull = new(hertz, 13, (n, _) => MathF.Pow(0.38f, n - 1)),
            bright = new(hertz, 13, (n, pitch) => MathF.Pow(0.74f, n - 1) / (1 + MathF.Pow(pitch / 2600, 3)));
        var sound = new float[Signal.Length(seconds + release)];
        var breath = new Filter();
        float phase = 0, drift = 0, swell = 0, below = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate;
            if (i % Still == 0) (swell, below) = (MathF.Sin(MathF.PI * Math.Min(1, 0.12f + 0.85f * time / seconds)), 0.05f * MathF.Exp(-22 * time));
            drift += (chance.Either(1) - drift) * 0.0006f;
            phase = (phase + hertz / Signal.Rate * (1 + 0.09f * drift - below)) % 1; // lips find the note from below
            breath.Run(chance.Either(1), 900, 0.6f);
            float push = strength * swell;
            float tone = dull.At(phase) * (1 - push) + bright.At(phase) * push + 0.05f * breath.Band;
            sound[i] = Envelope(time, 0.07f, seconds + release, release) * (0.3f + 0.7f * push) * tone;
        }
        return sound;
    }

    /// <summary>A low wooden flute: few partials, breath around the note, and a vibrato that comes late.</summary>
    public static float[] Flute(float hertz, float seconds, float strength, ChanceSource chance)
    {
        const float release = 0.12f;
        float[] partials = [0, 1, 0.30f, 0.16f, 0.05f, 0.03f, 0.012f];
        var pipe = new Wave(hertz, 7, (n, _) => n < partials.Length ? partials[n] : 0);
        var sound = new float[Signal.Length(seconds + release)];
        Filter breath = new(), hiss = new();
        float phase = 0, drift = 0, rate = chance.Range(4.6f, 5.2f), vibrato = 0, swell = 0, tongue = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate;
            if (i % Still == 0)
            {
                vibrato = MathF.Sin(MathF.Tau * rate * time) * Math.Clamp((time - 0.3f) / 0.5f, 0, 1);
                swell = 0.82f + 0.18f * MathF.Sin(MathF.PI * Math.Min(1, time / seconds));
                tongue = MathF.Exp(-40 * time);
            }
            drift += (chance.Either(1) - drift) * 0.0005f;
            phase = (phase + hertz / Signal.Rate * (1 + 0.005f * vibrato + 0.06f * drift - 0.012f * tongue)) % 1;
            float noise = chance.Either(1);
            breath.Run(noise, hertz, 9);
            hiss.Run(noise, 4300, 0.6f);
            float air = (0.10f * breath.Band + 0.018f * hiss.Band) * (1 + 5 * tongue);
            sound[i] = Envelope(time, 0.055f, seconds + release, release) * swell * strength * (pipe.At(phase) * (1 + 0.10f * vibrato) + air);
        }
        return sound;
    }

    static float Envelope(float time, float attack, float end, float release) =>
        Easing.Smooth(Math.Min(1, time / attack) * Math.Clamp((end - time) / release, 0, 1));
}
