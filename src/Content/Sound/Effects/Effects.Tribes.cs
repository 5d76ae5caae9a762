namespace Korvessa.Content;

/// <summary>How the people of a faction are heard. They have voices, but no words.</summary>
/// <param name="Size">Of the piece that walks; 1 is a human.</param>
/// <param name="Gear">What each of them wears or is made of, as it moves.</param>
/// <param name="Arrives">They come into sight.</param>
/// <param name="Cries">One of them calls out. Gets the number of the variant too, so that no two call alike.</param>
/// <param name="Loses">They have had enough.</param>
sealed record Tribe(float Size, Func<ChanceSource, float[]> Gear, Func<ChanceSource, float[]> Arrives, Func<ChanceSource, int, float[]> Cries,
    Func<ChanceSource, float[]> Loses)
{
    /// <summary>Of their gear against the step itself, in decibels.</summary>
    public float GearLevel { get; init; } = -4;

    /// <summary>In decibels against the steps of others.</summary>
    public float StepLevel { get; init; }
}

static partial class Effects
{
    public static IEnumerable<KeyValuePair<string, Tribe>> Tribes => living.Concat(strange);

    static IEnumerable<KeyValuePair<string, Effect>> OfTribes()
    {
        foreach (var (faction, tribe) in Tribes)
        {
            foreach (var (pace, variants, loudness) in new[] { ("walk", 5, -34), ("run", 8, -31) })
                foreach (string foot in new[] { "left", "right" })
                    yield return new($"{pace}_{foot}_{faction}", new(variants, loudness + tribe.StepLevel, -13, (chance, variant) =>
                        StepOf(tribe, chance, variant, isRun: pace == "run", isLeft: foot == "left")));
            yield return new("arrives_" + faction, new(1, -25, -9, tribe.Arrives));
            yield return new("cries_" + faction, new(4, -28, -10, tribe.Cries));
            yield return new("loses_" + faction, new(1, -25, -9, tribe.Loses));
        }
    }

    /// <summary>Gear isn't heard alike at every step, or it would tick like a clock.</summary>
    static float[] StepOf(Tribe tribe, ChanceSource chance, int variant, bool isRun, bool isLeft)
    {
        float pitch = (isLeft ? 0.96f : 1.04f) / tribe.Size, level = tribe.GearLevel - new[] { 0, 7, 3, 11, 5, 1, 9, 4 }[variant];
        return new Mix
        {
            isRun ? Step(chance, pitch, 0.02f, -7) : Step(chance, pitch, 0.048f, -3),
            { tribe.Gear(chance), level, isRun ? 0.01f : 0.03f * chance.About(0.5f) },
        };
    }

    /// <summary>Several who tread at once, or nearly.</summary>
    static float[] Tread(ChanceSource chance, float size = 1)
    {
        var tread = new Mix();
        for (int i = 0; i < 4; i++) tread.Add(Things.Knock(chance, size * chance.About(0.12f), 0.3f, -6, -9), -i, 0.012f * i * chance.Range(0.4f, 1.4f));
        return tread;
    }

    /// <summary>Wood or rope that sticks and slips.</summary>
    static float[] Creak(ChanceSource chance, float seconds, float from, float to, float size = 1.3f)
    {
        var slips = new Force(seconds);
        for (float at = 0.005f; at < seconds - 0.01f; at += chance.About(0.12f) / Signal.Glide(at / seconds, from, to))
            slips.Push(at, 0.3f, chance.Range(0.5f, 1f) * MathF.Sin(MathF.PI * at / seconds));
        return Things.Figure(size, chance).Ring(slips, seconds + 0.12f);
    }

    /// <summary>Air between two fingers: a pure note with breath around it.</summary>
    static float[] Whistle(ChanceSource chance, float seconds, float from, float to)
    {
        var sound = Air.Blow(seconds, share => Signal.Glide(share, from, to), 9, Signal.Hump(0.35f, 0.8f), chance);
        var swell = Signal.Hump(0.3f, 0.7f);
        float phase = 0, size = 2.5f * sound.Peak();
        for (int i = 0; i < sound.Length; i++)
        {
            float share = i / (float)sound.Length;
            phase += Signal.Glide(share, from, to) * (1 + 0.004f * MathF.Sin(60 * share)) / Signal.Rate;
            sound[i] += size * swell(share) * MathF.Sin(MathF.Tau * (phase % 1));
        }
        return sound;
    }

    /// <summary>A voice that says nothing: it glides from one pitch to another.</summary>
    static float[] Call(ChanceSource chance, float seconds, float from, float to, string vowels, float mouth = 1, float breath = 0.08f) =>
        Throat.Sing(seconds, share => Signal.Glide(share, from, to), vowels, Signal.Hump(0.2f, 0.9f), chance, breath, 0.018f, mouth);
}
