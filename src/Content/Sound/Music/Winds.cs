namespace Korvessa.Content;

/// <summary>What sounds as long as it is driven: the wheel of a hurdy-gurdy, the breath in a flute.</summary>
static class Winds
{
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
                for (int i = 0; i <= Size; i++) turn[i] += size * MathF.Sin(MathF.Tau * n * i / Size + start);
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
        float drift = 0, first = chance.Range(0f, 0.99f), second = chance.Range(0f, 0.99f);
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate, wheel = MathF.Sin(MathF.Tau * (time / beat % 1));
            drift += (chance.Either(1) - drift) * 0.0004f;
            float step = hertz / Signal.Rate * (1 + 0.0009f * wheel + 0.05f * drift);
            first = (first + step) % 1;
            second = (second + 1.0021f * step) % 1;
            rosin.Run(chance.Either(1), 3200, 0.5f);
            float rattle = buzz * MathF.Exp(-9 * time) + 0.05f * strength;
            float tone = (strings.At(first) + 0.7f * strings.At(second)) * (1 + 0.10f * wheel) + bridge.At(first) * rattle;
            sound[i] = Envelope(time, attack, seconds + release, release) * strength * (tone + rosin.Band * 0.03f * (1 + wheel));
        }
        return sound;

        static float Body(float pitch, params (float hertz, float width, float strength)[] resonances)
        {
            float sum = 0.25f;
            foreach (var (at, width, strength) in resonances) sum += strength / (1 + (pitch - at) * (pitch - at) / (width * width));
            return sum;
        }
    }

    /// <summary>A low wooden flute: few partials, breath around the note, and a vibrato that comes late.</summary>
    public static float[] Flute(float hertz, float seconds, float strength, ChanceSource chance)
    {
        const float release = 0.12f;
        float[] partials = [0, 1, 0.30f, 0.16f, 0.05f, 0.03f, 0.012f];
        var pipe = new Wave(hertz, 7, (n, _) => n < partials.Length ? partials[n] : 0);
        var sound = new float[Signal.Length(seconds + release)];
        Filter breath = new(), hiss = new();
        float phase = 0, drift = 0, rate = chance.Range(4.6f, 5.2f);
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate, vibrato = MathF.Sin(MathF.Tau * rate * time) * Math.Clamp((time - 0.3f) / 0.5f, 0, 1);
            drift += (chance.Either(1) - drift) * 0.0005f;
            phase = (phase + hertz / Signal.Rate * (1 + 0.005f * vibrato + 0.06f * drift - 0.012f * MathF.Exp(-45 * time))) % 1;
            float noise = chance.Either(1);
            breath.Run(noise, hertz, 9);
            hiss.Run(noise, 4300, 0.6f);
            float air = (0.10f * breath.Band + 0.018f * hiss.Band) * (1 + 5 * MathF.Exp(-38 * time)); // the tongue lets go
            float swell = 0.82f + 0.18f * MathF.Sin(MathF.PI * Math.Min(1, time / seconds));
            sound[i] = Envelope(time, 0.055f, seconds + release, release) * swell * strength * (pipe.At(phase) * (1 + 0.10f * vibrato) + air);
        }
        return sound;
    }

    static float Envelope(float time, float attack, float end, float release) =>
        Easing.Smooth(Math.Min(1, time / attack) * Math.Clamp((end - time) / release, 0, 1));
}
