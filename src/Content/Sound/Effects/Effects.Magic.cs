/*
 * Makes the spell sounds and the ring of violet glass. Each table entry holds a delegate that
 * draws from a ChanceSource, lays blown, struck and sung layers into a Mix and returns it as
 * samples. The numbers after a layer are its level in decibels and its start in seconds. Fire and
 * Wind also serve spells in other tables, so a change to them is heard there too.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>
    /// First comes the number of variants, then the loudness. Makers that take a variant wrap it
    /// with % 3, so a fourth variant would repeat the notes of the first.
    /// </summary>
    static readonly Dictionary<string, Effect> magic = new()
    {
        ["magic_fire"] = new(3, -22, -11, Fire),
        ["magic_wind"] = new(3, -26, -11, Wind),
        ["magic_dark"] = new(3, -24, -7, Curse),
        ["magic_light"] = new(3, -25, -7, Blessing),
        ["magic_fail"] = new(3, -27, -11, chance => new Mix
        {
            Air.Blow(0.6f, share => Signal.Glide(share, 2100, 300), 2.2f, Signal.Hump(0.08f, 1.6f), chance),
            { Crackle(0.5f, 14, chance), -6, 0.05f }, { Things.Knock(chance, chance.Range(1.1f, 1.4f), 0.5f, -5), -4, 0.5f },
        }),
        ["quellite"] = new(3, -26, -7, Quellite),
    };

    /// <summary>
    /// Callers set the density: 14 sparks in 0.5 s are 28 a second, 40 in 1.1 s about 36.
    /// </summary>
    static float[] Crackle(float seconds, int sparks, ChanceSource chance) =>
        Air.Grains(seconds, sparks, spark => Things.Figure(spark.Range(0.25f, 0.7f), spark), 0.18f, 0.05f, chance, early: 1);

    static float[] Fire(ChanceSource chance)
    {
        var roar = Air.Blow(1.3f, share => Signal.Glide(2 * share, 300, 720) * (1 - 0.35f * share), 0.6f, Signal.Hump(0.22f, 1.5f), chance);
        float gust = 0;
        foreach (ref float sample in roar.AsSpan())
        {
            // Each sample moves gust only 0.16% of the way to a fresh draw, which turns hiss into
            // slow flicker. The clamp keeps the factor between 0.3 and 2, so the roar never dies
            // or flips its sign.
            gust += (chance.Either(14) - gust) * 0.0016f;
            sample *= 1 + Math.Clamp(gust, -0.7f, 1);
        }
        return new Mix
        {
            roar, { Air.Blow(0.5f, share => Signal.Glide(share, 700, 2200), 1, Signal.Hump(0.4f), chance), -8 },
            { Crackle(1.1f, 40, chance), -7, 0.12f },
        };
    }

    static float[] Wind(ChanceSource chance)
    {
        // Drawn once and shared, so that both moving bands sway at one pace, the upper a radian
        // ahead. The lower one stays between 0.6 and 1.4 times pitch.
        float pitch = chance.Range(380f, 500f), sway = MathF.Tau * chance.Range(1f, 1.6f), start = chance.Range(0, MathF.Tau);
        return new Mix
        {
            Air.Blow(1.9f, share => pitch * (1 + 0.4f * MathF.Sin(sway * share + start)), 5, Signal.Hump(0.45f, 1.4f), chance),
            { Air.Blow(1.9f, share => 2.1f * pitch * (1 + 0.3f * MathF.Sin(sway * share + 1 + start)), 3, Signal.Hump(0.5f), chance), -9 },
            { Air.Blow(1.9f, _ => 260, 0.6f, Signal.Hump(0.4f), chance), -5 },
        };
    }

    /// <summary>Low voices sink by a half tone, with a minor second rubbing between them.</summary>
    static float[] Curse(ChanceSource chance, int variant)
    {
        // One sink serves all three voices, so their intervals hold while they fall by 4.5 to
        // 7.5%, about 0.8 to 1.3 half tones.
        float root = Note(new[] { -7, -8, -5 }[variant % 3]), sink = chance.Range(0.045f, 0.075f);
        return new Mix
        {
            Voice(1), { Voice(1.0535f), -5 }, { Voice(1.498f), -6 },
            { Air.Blow(1.7f, share => Signal.Glide(share, 1700, 500), 2, Signal.Hump(0.3f), chance), -12 },
            { Things.Knock(chance, 2, 0.8f, -3, -15), -5, 0.02f },
        };

        float[] Voice(float ratio) =>
            Throat.Sing(1.7f, share => root * ratio * (1 - sink * share * share), "uou", Signal.Hump(0.35f, 1.3f), chance, 0.05f, 0.012f, 1.1f);
    }

    /// <summary>A music box plays four notes over soft voices.</summary>
    static float[] Blessing(ChanceSource chance, int variant)
    {
        int[][] figures = [[7, 11, 14, 16], [9, 11, 14, 18], [4, 9, 11, 14]];
        var blessing = new Mix();
        float at = 0;
        foreach (int note in figures[variant % 3])
        {
            // The tongue fades with time while the glass stays at -9: a note at 0.3 s has its
            // tongue at -6, only 3 dB above the glass.
            blessing.Add(Things.Tongue(Note(note)).Ring(Force.Soft(0.3f), 1.6f), -20 * at, at);
            blessing.Add(Things.Glass(Note(note), chance).Ring(Force.Soft(0.6f), 1.6f), -9, at);
            at += chance.Range(0.07f, 0.1f);
        }
        foreach (int note in new[] { 0, 4 })
            blessing.Add(Throat.Sing(1.8f, _ => Note(note), "oa", Signal.Hump(0.4f, 1.6f), chance, roughness: 0.008f), -8 - note);
        return blessing;
    }

    /// <summary>Violet glass: three struck splinters and a halo of tiny ones.</summary>
    static float[] Quellite(ChanceSource chance, int variant)
    {
        int[][] figures = [[11, 14, 15], [9, 14, 18], [11, 16, 18]];
        var shards = new Mix();
        float at = 0;
        foreach (int note in figures[variant % 3])
        {
            shards.Add(Things.Glass(Note(note), chance).Ring(Force.Soft(0.25f), 1.8f), 0, at);
            shards.Add(Things.Figure(0.4f, chance).Ring(Force.Soft(0.15f), 0.1f), -12, at);
            at += chance.Range(0.05f, 0.08f);
        }
        // The halo starts at 0.05 s, before the third splinter, which falls between 0.10 and 0.16
        // s.
        shards.Add(Air.Grains(0.5f, 16, shard => Things.Glass(Note(14 + shard.Range(0, 9)), shard), 0.2f, 0.6f, chance, 1.4f), -9, 0.05f);
        return shards;
    }
}
