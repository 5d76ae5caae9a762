/*
 * Builds weapon sounds from ringing bodies, gusts of air and filtered noise. Each table entry
 * holds a recipe that draws pitches and forces from a ChanceSource and returns samples, and All
 * joins the table to the other groups of effects. Parry and Gun have methods of their own, in
 * which several parts share one force or one start time; Gun takes its noise from Powder.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>
    /// Within a Mix, a sound may be followed by its level in decibels and its start in seconds,
    /// both 0 when left out. Mix evens the sounds before applying levels, so these compare felt
    /// strength, not raw amplitude. In fire_crossbow the iron comes at 0, knock and string together
    /// at 0.018, the air at 0.026. A key written twice would silently keep the later recipe.
    /// </summary>
    static readonly Dictionary<string, Effect> weapons = new()
    {
        ["parry"] = new(4, -23, -11, Parry),
        ["hit_whip"] = new(4, -25.5f, -11, chance => new Mix
        {
            Air.Slap(0.05f, 3200, 900, chance), { Things.Figure(chance.Range(0.8f, 1), chance).Ring(Force.Hard(0.2f, chance), 0.3f), -1 },
            { Things.Cobble(chance).Ring(Force.Hard(0.25f, chance), 0.06f), -7 },
        }),
        ["fire_bow"] = new(4, -25, -14, chance => new Mix
        {
            { Things.String(chance.Range(168f, 200f), 0.31f, 3600, 0.045f, chance).Ring(Force.Soft(0.5f), 0.4f), -2 },
            { Things.Figure(chance.Range(1.1f, 1.4f), chance).Ring(Force.Hard(0.35f, chance), 0.3f), -2, 0.003f },
            { Air.Blow(0.22f, share => Signal.Glide(share, 2500, 1100), 1.6f, Signal.Hump(0.12f, 1.5f), chance), -10, 0.008f },
        }),
        ["fire_crossbow"] = new(4, -24, -13, chance => new Mix
        {
            { Things.Iron(chance).Ring(Force.Hard(0.15f, chance), 0.1f), -9 },
            { Things.Knock(chance, chance.Range(1.5f, 1.8f), 0.3f, -6), 0, 0.018f },
            { Things.String(chance.Range(126f, 146f), 0.31f, 2600, 0.035f, chance).Ring(Force.Soft(0.5f), 0.3f), -4, 0.018f },
            { Air.Blow(0.16f, share => Signal.Glide(share, 2400, 1000), 1.5f, Signal.Hump(0.1f, 1.5f), chance), -11, 0.026f },
        }),
        ["fire_sling"] = new(4, -27, -14, chance => new Mix // the cord comes round, snaps, and a stone is on its way
        {
            Swing(chance, 0.2f, 0.8f), { Air.Slap(0.03f, 2800, 900, chance), -3, 0.13f },
            { Air.Blow(0.3f, share => Signal.Glide(share, 1900, 700), 3, Signal.Hump(0.12f, 1.5f), chance), -8, 0.15f },
        }),
        ["fire_gun"] = new(4, -18, -7, Gun),
    };

    /// <summary>Two blades meet, chatter, and slide apart.</summary>
    static float[] Parry(ChanceSource chance)
    {
        var force = Force.Hard(0.2f, chance, touches: 4, within: 7, seconds: 0.25f);
        // Chatter: roughly 18 to 75 pushes, 1.2 to 5 ms apart. The last factor falls from 0.83 to
        // about 0.08 and stays positive because the loop ends before 0.12. The pushes must precede
        // the Ring calls below, which share this force so that their contacts coincide.
        for (float at = 0.02f; at < 0.11f; at += chance.Range(0.0012f, 0.005f)) force.Push(at, 0.2f, chance.Range(0.01f, 0.07f) * (1 - at / 0.12f));
        return new Mix
        {
            Things.Blade(chance, chance.Range(980f, 1100f)).Ring(force, 1.1f),
            { Things.Blade(chance, chance.Range(1300f, 1500f)).Ring(force, 1.1f), -2 },
            { Things.Figure(0.9f, chance).Ring(force, 0.3f), -5 },
            { Things.Tray(chance).Ring(force, 0.4f), -14 },
        };
    }

    /// <summary>A toy gun with real powder: the cock falls, the pan hisses, the barrel barks.</summary>
    static float[] Gun(ChanceSource chance)
    {
        // Drawn once for powder, thump and barrel: with separate draws the bang would fall apart.
        float bang = chance.Range(0.035f, 0.055f);
        return new Mix
        {
            { Things.Iron(chance).Ring(Force.Hard(0.15f, chance), 0.1f), -22 },
            { Air.Blow(0.05f, _ => 3500, 1, Signal.Hump(0.6f), chance), -24, 0.008f },
            { Powder(chance), 0, bang },
            { Things.Thump(200, chance.Range(70f, 86f), 0.025f, 0.4f), -6, bang },
            { Things.Figure(2.1f, chance).Ring(Force.Hard(0.3f, chance), 0.4f), -7, bang },
        };
    }

    static float[] Powder(ChanceSource chance)
    {
        var burst = new float[Signal.Length(0.9f)];
        var closing = new Filter();
        float open = chance.Range(7000f, 11000f);
        for (int i = 0; i < burst.Length; i++)
        {
            float time = i / (float)Signal.Rate;
            // The cutoff sinks towards 600 Hz: with open at 9000 it starts at 9600 and is near 900
            // after 0.1 s. The filter carries state, so one instance serves the whole burst.
            closing.Run(chance.Either(1), 600 + open * MathF.Exp(-34 * time), 0.6f);
            // The steep decay gives the crack; the slow one starts at a tenth of it and takes over
            // after about 0.1 s. The ramp rises from zero within 0.4 ms, which avoids a click.
            burst[i] = closing.Low * (MathF.Exp(-30 * time) + 0.10f * MathF.Exp(-8 * time)) * Math.Min(1, 2500 * time);
        }
        return burst;
    }
}
