/*
 * Gives sound to what a piece does with its body: steps, falls, gestures, gear and swings. Most
 * entries are a few knocks of differing size, level and start, put into a Mix when the delegate is
 * called, so that each call draws its own small deviations. Step is also the base of the steps of
 * every tribe, and Cloth, Clicks, Gulp and Swing are borrowed by tribes and spells. The helpers
 * share no state but the ChanceSource they are handed.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>
    /// Walking and running use the same Step. What tells them apart is the gap between the two
    /// edges of the base, about 0.05 s against 0.02 s, and a second knock that is 4 dB weaker in a
    /// run.
    /// </summary>
    static readonly Dictionary<string, Effect> movement = new()
    {
        // Left is 9% lower than right, so that a walk is tick-tock.
        ["walk_left"] = new(8, -34, -13, chance => Step(chance, 0.96f, 0.052f, -3)),
        ["walk_right"] = new(8, -34, -13, chance => Step(chance, 1.05f, 0.045f, -3)),
        ["run_left"] = new(8, -31, -13, chance => Step(chance, 0.94f, 0.021f, -7)),
        ["run_right"] = new(8, -31, -13, chance => Step(chance, 1.03f, 0.018f, -7)),
        ["fall"] = new(5, -24, -11, Fall),
        ["land"] = new(4, -30, -13, chance => new Mix
        {
            Things.Knock(chance, chance.Range(1.1f, 1.3f), 0.45f, -5, -10),
            { Things.Knock(chance, chance.Range(0.95f, 1.1f), 0.35f), -3, chance.Range(0.02f, 0.035f) },
            { Cloth(chance, 0.14f), -9, 0.01f },
        }),
        ["climb"] = new(4, -33, -14, chance => new Mix
        {
            Things.Knock(chance, chance.Range(1.2f, 1.5f), 0.4f, -6, -16), { Things.Knock(chance, 0.8f, 0.3f, -8, -14), -4, 0.11f },
            { Cloth(chance, 0.2f), -6, 0.03f },
        }),
        ["rise"] = new(3, -31, -13, chance => new Mix
        {
            Cloth(chance, 0.3f), { Things.Knock(chance, 1.3f, 0.4f), -2, 0.12f }, { Things.Knock(chance, 1, 0.3f), -1, 0.3f },
            { Things.Iron(chance).Ring(Force.Hard(0.2f, chance), 0.2f), -10, 0.16f },
        }),
        ["lie"] = new(3, -31, -13, chance => new Mix // rocks once on its rim, and stays where it is
        {
            Cloth(chance, 0.25f), { Things.Knock(chance, 0.8f, 0.3f), -1, 0.15f }, { Things.Knock(chance, 0.75f, 0.25f), -4, 0.36f },
        }),
        ["stagger"] = new(3, -28, -12, chance => new Mix
        {
            Things.Knock(chance, 1.5f, 0.5f, -4), { Things.Knock(chance, 1.1f, 0.4f), -4, 0.13f }, { Things.Knock(chance, 1, 0.35f), -8, 0.22f },
            { Cloth(chance, 0.2f), -8, 0.02f },
        }),
        ["taunt"] = new(4, -28, -12, chance => new Mix // a haft on a base, and tin that answers
        {
            Things.Knock(chance, 1.2f, 0.25f), { Things.Knock(chance, 1, 0.22f), -1, 0.14f * chance.About(0.15f) },
            { Things.Blade(chance).Ring(Force.Hard(0.2f, chance), 0.4f), -9, 0.14f },
        }),
        ["beckon"] = new(3, -31, -13, chance => new Mix
        {
            Cloth(chance, 0.2f), { Things.Knock(chance, 0.7f, 0.25f), 0, 0.2f }, { Things.Knock(chance, 0.75f, 0.25f), -2, 0.42f },
        }),
        ["draw"] = new(3, -28, -12, chance => new Mix
        {
            { Things.Blade(chance, 1400).Ring(Scrape(chance, 0.28f), 0.8f), -2 },
            { Air.Blow(0.3f, share => Signal.Glide(share, 900, 2400), 1.5f, Signal.Hump(0.8f), chance), -6 }, { Things.Knock(chance, 1, 0.3f), -5 },
        }),
        ["drink"] = new(3, -30, -13, chance => new Mix // a cork, three draughts, and the flask is put back
        {
            { Things.Thump(420, 900, 0.01f, 0.05f), 0 }, { Gulp(chance), -2, 0.25f }, { Gulp(chance), -1, 0.47f }, { Gulp(chance), -3, 0.68f },
            { Things.Knock(chance, 0.9f, 0.3f), -3, 0.95f },
        }),
        ["reload"] = new(3, -29, -13, chance => new Mix
        {
            Clicks(chance, 6, 0.07f, size: 0.5f), { Things.Iron(chance).Ring(Force.Hard(0.15f, chance), 0.2f), -4, 0.5f },
            { Things.Knock(chance, 1.2f, 0.3f), 0, 0.52f },
        }),
        ["flee"] = new(3, -28, -12, chance => new Mix { Clicks(chance, 9, 0.075f, size: 0.95f), { Cloth(chance, 0.5f), -9 } }),
        ["rout"] = new(2, -24, -8, chance => new Mix // the drum loses its courage
        {
            { Things.Drum(196, chance, 0.5f).Ring(Force.Soft(0.9f), 0.8f), 0 }, { Things.Drum(165, chance, 0.5f).Ring(Force.Soft(0.9f), 0.8f), -1, 0.3f },
            { Things.Drum(131, chance, 0.6f).Ring(Force.Soft(1), 0.9f), -2, 0.66f }, { Clicks(chance, 9, 0.09f, size: 1), -4, 0.75f },
        }),
        ["stupid"] = new(3, -29, -12, chance => new Mix // two hollow heads that don't agree
        {
            Things.Knock(chance, 0.9f, 0.35f), { Things.Knock(chance, 1.4f, 0.4f), -1, 0.24f }, { Things.Knock(chance, 0.9f, 0.35f), -4, 0.6f },
            { Things.Knock(chance, 1.5f, 0.4f), -4, 0.78f },
        }),
        ["frenzy"] = new(3, -25, -10, chance => new Mix
        {
            Rolled(chance, 0.7f, 10, 165), { Growl(chance, 0.8f, 40, 90), -2 }, { Things.Knock(chance, 1.5f, 0.35f), 1, 0.72f },
        }),
        ["poison"] = new(3, -27, -10, chance => new Mix
        {
            Drops(chance, 0.8f, 20, 200, 520), { Growl(chance, 0.5f, 52, 30), -3, 0.3f }, { Things.Knock(chance, 1.3f, 0.5f), -3, 0.8f },
        }),
        ["swing_light"] = new(4, -33, -17, chance => Swing(chance, 0.24f, 1)),
        ["swing_heavy"] = new(4, -31, -17, chance => Swing(chance, 0.36f, 0.62f)),
    };

    /// <summary>The base lands on one edge, then rocks onto the other.</summary>
    static float[] Step(ChanceSource chance, float pitch, float gap, float second) => new Mix
    {
        Things.Knock(chance, chance.Range(0.9f, 1.08f) / pitch, chance.Range(0.2f, 0.3f), -10, chance.Range(-9f, -6f)),
        {
            Things.Knock(chance, chance.Range(1.04f, 1.2f) / pitch, chance.Range(0.28f, 0.42f), -6, chance.Range(-12f, -8f)),
            second + chance.Range(-2.5f, 1f), gap * chance.About(0.25f)
        },
    };

    /// <summary>A piece topples, bounces on head and base in turn, ever faster, and rolls a little on its round base.</summary>
    static float[] Fall(ChanceSource chance)
    {
        // Drawn once for the whole fall, because it is one piece: side, head and rim keep their
        // size from knock to knock, and only the strength of each blow is drawn anew.
        float side = chance.Range(1.35f, 1.6f), head = chance.Range(0.9f, 1.1f), rim = chance.Range(0.7f, 0.85f);
        var fall = new Mix { Things.Knock(chance, side, 0.35f, -4, -9) };
        float at = 0, level = 0;
        bool onHead = true;
        // The gap shrinks to between 64 and 76% each time and the loop ends at 0.018 s, which
        // gives 4 to 8 bounces. Starting at 0.12 with a steady 0.7, the gaps are 0.12, 0.084,
        // 0.059, 0.041, 0.029 and 0.020, so six. The factor must stay below 1, or the loop would
        // not end.
        for (float gap = chance.Range(0.10f, 0.15f); gap > 0.018f; gap *= chance.Range(0.64f, 0.76f), onHead = !onHead)
        {
            // The deviation goes into the start time only. The gap itself stays exact, so it can't
            // disturb the count of bounces.
            at += gap * chance.About(0.12f);
            level -= chance.Range(2.5f, 5f);
            fall.Add(Things.Knock(chance, onHead ? head : rim, chance.Range(0.18f, 0.3f)), level, at);
        }
        at += chance.Range(0.03f, 0.07f);
        // Four weak bounces may have taken off only 10 dB. The roll must not be that loud, so it
        // begins from -15 or from the last bounce, whichever is lower.
        level = Math.Min(level, -15);
        // Now the gaps grow by 17%, as the piece rocks ever more slowly: 0.032, 0.037, 0.044,
        // 0.051, 0.060, 0.070 and 0.082 s. That is always seven knocks, over about 0.38 s.
        for (float gap = 0.032f; gap < 0.09f; gap *= 1.17f)
        {
            at += gap * chance.About(0.2f);
            // The level is lowered before it is used, so the first of these knocks is already at
            // -16.6 or below, and the seventh 9.6 dB under it.
            fall.Add(Things.Knock(chance, rim, 0.25f), level -= 1.6f, at);
        }
        return fall;
    }

    /// <summary>
    /// A breath of air that brightens from 700 to 1500. The length deviates too, so that repeated
    /// moves don't all rustle equally long.
    /// </summary>
    static float[] Cloth(ChanceSource chance, float seconds) =>
        Air.Blow(seconds * chance.About(0.15f), share => Signal.Glide(share, 700, 1500), 0.9f, Signal.Hump(0.4f), chance);

    /// <summary>Small knocks in a row, weaker and weaker.</summary>
    static float[] Clicks(ChanceSource chance, int count, float gap, float size)
    {
        var clicks = new Mix();
        // The deviation scales the whole start time and not the single gap. The first click thus
        // falls exactly at 0 and later ones stray further: at i = 8 with a gap of 0.075, a factor
        // of 1.1 moves the click by 0.06 s.
        for (int i = 0; i < count; i++) clicks.Add(Things.Knock(chance, size * chance.About(0.1f), 0.25f), -1.3f * i, i * gap * chance.About(0.12f));
        return clicks;
    }

    /// <summary>An edge that leaves its sheath, quicker and quicker.</summary>
    static Force Scrape(ChanceSource chance, float seconds)
    {
        var strokes = new Force(seconds);
        // The strokes stay 1 to 4 ms apart from start to end, between 70 and 280 of them in 0.28
        // s. What grows is their strength, from nothing at the first to at most 0.5 near the end.
        for (float at = 0; at < seconds; at += chance.Range(0.001f, 0.004f)) strokes.Push(at, 0.2f, chance.Range(0.1f, 0.5f) * at / seconds);
        return strokes;
    }

    /// <summary>
    /// Two overlapping thumps make one swallow: the pitch numbers rise in the first and fall in the
    /// second, which is 4 dB weaker and 0.06 s later.
    /// </summary>
    static float[] Gulp(ChanceSource chance) => new Mix
    {
        Things.Thump(chance.Range(330f, 390f), 620, 0.05f, 0.12f), { Things.Thump(560, chance.Range(300f, 360f), 0.03f, 0.08f), -4, 0.06f },
    };

    static float[] Swing(ChanceSource chance, float seconds, float pitch)
    {
        // The same peak goes into the pitch curve and into both humps, so that a swing is highest
        // and loudest at one moment. Its range also keeps both divisions in Rush away from zero.
        float top = chance.Range(780f, 1350f) * pitch, peak = chance.Range(0.48f, 0.66f);
        // Must come before the Mix, so that both layers get the same length.
        seconds *= chance.About(0.12f);
        return new Mix
        {
            Air.Blow(seconds, Rush, 2.6f, Signal.Hump(peak, 2.4f), chance),
            { Air.Blow(seconds, share => 2.3f * Rush(share), 1.2f, Signal.Hump(peak, 4), chance), -10 },
        };

        // Both halves meet at top, so the pitch doesn't jump at the peak. With a top of 1000 it
        // climbs from 350 to 1000 and then sinks to 500.
        float Rush(float share) => share < peak
            ? Signal.Glide(share / peak, 0.35f * top, top) : Signal.Glide((share - peak) / (1 - peak), top, 0.5f * top);
    }
}
