namespace Korvessa.Content;

/// <summary>Singing voices: puffs of air through five resonances in a row, as in a mouth.</summary>
static class Throat
{
    /// <param name="hertz">The pitch from the beginning (0) to the end (1).</param>
    /// <param name="vowels">What is sung, one sliding into the next: a, o or u.</param>
    public static float[] Sing(float seconds, Func<float, float> hertz, string vowels, Func<float, float> level, ChanceSource chance,
        float breath = 0.04f, float roughness = 0.01f, float mouth = 1)
    {
        var sound = new float[Signal.Length(seconds)];
        var shapes = vowels.Select(vowel => Resonances(vowel, mouth)).ToArray();
        Filter[] resonances = [new(), new(), new(), new(), new()];
        float phase = 0, wobble = 0, push = 0, puff = 1, flowBefore = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float share = i / (float)sound.Length;
            wobble += (chance.Either(1) - wobble) * 0.002f;
            phase += hertz(share) * (1 + wobble * roughness * 30) / Signal.Rate;
            if (phase >= 1) (phase, puff) = (phase - 1, chance.About(6 * roughness));
            float open = Opening(phase), flow = open * puff;
            // What is heard of the flow is how it changes.
            push += ((flow - flowBefore) * 12 + chance.Either(breath) * (0.3f + open) - push) * 0.6f;
            flowBefore = flow;
            float still = (i - i % 32) / (float)sound.Length; // a mouth moves slowly, and tuning costs time
            sound[i] = Shape(push, still, shapes, resonances) * level(share);
        }
        return sound;
    }

    /// <summary>The folds open slowly and shut fast.</summary>
    static float Opening(float phase) =>
        phase < 0.45f ? 0.5f - 0.5f * MathF.Cos(MathF.PI * phase / 0.45f)
        : phase < 0.62f ? MathF.Cos(MathF.PI / 2 * (phase - 0.45f) / 0.17f) : 0;

    static float Shape(float push, float share, (float hertz, float width)[][] shapes, Filter[] resonances)
    {
        float at = share * (shapes.Length - 1);
        int vowel = (int)at, next = Math.Min(vowel + 1, shapes.Length - 1);
        for (int i = 0; i < resonances.Length; i++)
        {
            var (hertz, width) = shapes[vowel][i];
            hertz += (shapes[next][i].hertz - hertz) * (at - vowel);
            resonances[i].Run(push, hertz, hertz / width);
            push = resonances[i].Low;
        }
        return push;
    }

    /// <summary>As measured on men's vowels.</summary>
    static (float hertz, float width)[] Resonances(char vowel, float mouth)
    {
        var (first, second, third) = vowel switch
        {
            'a' => (730, 1090, 2440), 'o' => (570, 840, 2410), 'u' => (300, 870, 2240),
            _ => throw new ArgumentException($"nobody sings '{vowel}' here, only a, o and u"),
        };
        return [(first / mouth, 80), (second / mouth, 100), (third / mouth, 150), (3450 / mouth, 230), (4500 / mouth, 320)];
    }
}
