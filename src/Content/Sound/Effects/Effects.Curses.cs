/*
 * Builds the dark sounds of the spells from recipes kept by name, which run only when called with
 * a chance source. A recipe layers voices, bells, drums and grains in a Mix, at a level and a
 * start in seconds, so that several events follow one another within one sound. Dark gives the
 * pitches, while Sinking, Growl, Dug, Rattled and Drops are textures that more than one spell uses
 * with its own length and range. The helpers keep no state between calls: what varies comes from
 * their arguments and the chance source.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>What is wished on others: low voices that sink, hollow drums, bones and earth.</summary>
    static readonly Dictionary<string, Effect> curses = new()
    {
        ["spell_curse"] = new(2, -23, -7, Curse),
        ["spell_dread"] = Spell(-22, chance => new Mix
        {
            Sinking(chance, 2, -7, 0.12f), { Sinking(chance, 2, -6, 0.1f), -4 },
            { Air.Blow(1.8f, share => Signal.Glide(share, 1900, 600), 2, Signal.Hump(0.3f), chance), -7 },
            { Heartbeat(chance), -6, 0.1f }, { Heartbeat(chance), -6, 0.55f }, { Heartbeat(chance), -3, 0.92f },
        }),
        ["spell_doom"] = Spell(-22, chance => new Mix
        {
            Things.Bell(Dark(1), 3).Ring(Force.Soft(0.6f), 2.2f), { Things.Bell(Dark(0), 3).Ring(Force.Soft(0.6f), 1.6f), -1, 0.75f },
            { Sinking(chance, 1.9f, -7, 0.2f), -4, 0.1f }, { Boom(chance, 82), -5, 0.75f },
        }),
        ["spell_visionoftorment"] = Spell(-23, chance => new Mix
        {
            Throat.Sing(1.6f, share => Dark(0) * (1 + 0.10f * MathF.Sin(9 * share)), "aua", Signal.Hump(0.4f), chance, 0.08f, 0.02f),
            { Throat.Sing(1.6f, share => Dark(1) * (1 - 0.12f * MathF.Sin(11 * share)), "uau", Signal.Hump(0.6f), chance, 0.08f, 0.02f), -1 },
            { Air.Blow(1.6f, share => 2200 + 900 * MathF.Sin(23 * share), 5, Signal.Hump(0.5f), chance), -12 },
        }),
        ["spell_wordofpain"] = Spell(-21, chance =>
        {
            // Three syllables start at 0, 0.19 and 0.38 seconds. Each lasts 0.3 seconds, so it
            // still sounds when the next one begins.
            var word = new Mix();
            for (int i = 0; i < 3; i++)
            {
                // The degrees go down -5, -6, -7, and within a syllable the pitch drops evenly to
                // 80 percent. The lambda captures the loop variable, which all passes share, so
                // this is right only while Sing calls it before returning; a later call would see
                // a later degree.
                word.Add(Throat.Sing(0.3f, share => Dark(-5 - i) * (1 - 0.2f * share), "ao", Signal.Hump(0.12f, 1.2f), chance, 0.12f, 0.03f), 0, 0.19f * i);
                // The knock has the same start as its syllable and a level one higher, so the blow
                // leads and the voice colours it.
                word.Add(Things.Knock(chance, 1.9f, 0.4f, -2), 1, 0.19f * i);
            }
            return word;
        }),
        ["spell_deathvision"] = Spell(-24, chance => new Mix
        {
            { Air.Blow(1.8f, share => Signal.Glide(share, 260, 1300), 3, Signal.Hump(0.88f, 1.4f), chance), 0 },
            { Sinking(chance, 1.4f, -7, 0.08f), -2, 1.5f }, { Things.Bell(Dark(0), 2.4f).Ring(Force.Soft(0.7f), 2), -3, 1.62f },
        }),
        ["spell_healthdrain"] = Spell(-23, chance => new Mix
        {
            { Air.Blow(1.3f, share => Signal.Glide(share, 340, 1500), 2.4f, Signal.Hump(0.85f, 1.6f), chance), -1 },
            { Drops(chance, 1.1f, 26, 260, 620), -4, 0.1f },
            { Heartbeat(chance), 0, 1.1f },
        }),
        ["spell_awakening"] = Spell(-22, chance => new Mix
        {
            { Dug(chance, 0.9f), -2 }, { Things.Knock(chance, 2, 0.5f, -1), -3, 0.35f }, { Things.Knock(chance, 1.8f, 0.5f, -1), 0, 0.75f },
            { Throat.Sing(1.9f, share => Dark(-7) * (1 + 0.12f * share), "uo", Signal.Hump(0.7f), chance, 0.1f, 0.02f), -3, 0.2f },
        }),
        ["spell_revive"] = Spell(-23, chance => new Mix
        {
            { Rattled(chance, 1), -1 }, { Choir(chance, 1.8f, "uo", -7, -3), -4, 0.2f }, { Things.Bell(Dark(4), 1.6f).Ring(Force.Soft(0.4f), 1.4f), -5, 1 },
        }),
        ["spell_freeturn"] = Spell(-25, chance => new Mix
        {
            { Rattled(chance, 0.35f), -3 }, { Things.Bell(Dark(7), 1.4f).Ring(Force.Soft(0.3f), 1.2f), 0, 0.32f },
        }),
        ["spell_blackhunger"] = Spell(-22, chance => new Mix
        {
            Growl(chance, 1.2f, 34, 62), { Things.Knock(chance, 0.8f, 0.2f), -2, 1 }, { Things.Knock(chance, 0.7f, 0.2f), -1, 1.12f },
            { Boom(chance, 74), -6, 1 },
        }),

        // The grivnak's: teeth, claws and what burns in the wells.
        ["spell_gnawdoom"] = Spell(-23, chance => new Mix
        {
            { Air.Grains(2, 210, tooth => Things.Figure(tooth.Range(0.22f, 0.5f), tooth), 0.16f, 0.05f, chance, early: 1), 0 },
            { Air.Grains(1.8f, 70, foot => Things.Cobble(foot), 0.2f, 0.03f, chance, early: 1.2f), -5 }, { Growl(chance, 1.6f, 80, 130), -10, 0.2f },
        }),
        ["spell_ratspawn"] = Spell(-24, chance => new Mix
        {
            { Dug(chance, 1), 0 }, { Rattled(chance, 0.8f), -5, 0.3f }, { Things.Knock(chance, 0.8f, 0.3f), -2, 0.95f },
        }),
        ["spell_warpfire"] = Spell(-22, chance => new Mix { Fire(chance), { Drops(chance, 1.3f, 46, 300, 900), -3, 0.1f }, { Hum(Dark(8), chance), -10 } }),
        ["spell_blackfury"] = Spell(-21, chance => new Mix
        {
            Growl(chance, 1.1f, 28, 95),
            { Air.Grains(0.7f, 26, bone => Things.Figure(bone.Range(0.6f, 1.2f), bone), 0.25f, 0.1f, chance, early: 0.7f), -3, 0.3f },
            { Boom(chance, 82), 0, 1 },
        }),
        ["spell_blackfury_off"] = Spell(-26, chance => new Mix
        {
            Air.Blow(0.9f, share => Signal.Glide(share, 1300, 300), 1.6f, Signal.Hump(0.15f), chance), { Growl(chance, 0.6f, 70, 26), -6 },
            { Things.Knock(chance, 1.2f, 0.4f), -3, 0.6f },
        }),
    };

    /// <summary>
    /// The bells and single voices above take their pitch here and not from Note, so another mode
    /// here would retune them together. Degrees may be negative. Sinking bends the result by the
    /// square of the share: with a sink of 0.12 the voice is 3 percent flat halfway and 12 percent
    /// flat at the end.
    /// </summary>
    static float Dark(int degree) => Mode.Phrygian.Hertz(degree);

    /// <summary>A voice that loses its note.</summary>
    /// <param name="by">The share of its pitch that it sinks.</param>
    static float[] Sinking(ChanceSource chance, float seconds, int note, float by) =>
        Throat.Sing(seconds, share => Dark(note) * (1 - by * share * share), "uou", Signal.Hump(0.35f, 1.3f), chance, 0.07f, 0.014f, 1.1f);

    /// <summary>
    /// The numbers of stones and clods are fixed, so a shorter dig is a denser one, unlike Rattled,
    /// whose count grows with its length: 49 bones for one second, 19 for 0.35. The breath wavers
    /// between 300 and 700 hertz, about three times whatever the length.
    /// </summary>
    static float[] Dug(ChanceSource chance, float seconds) => new Mix
    {
        Air.Grains(seconds, 70, stone => Things.Cobble(stone), 0.5f, 0.04f, chance, early: 1),
        { Air.Blow(seconds, share => 500 + 200 * MathF.Sin(20 * share), 0.8f, Signal.Hump(0.5f), chance), -4 },
        { Air.Grains(seconds, 22, clod => Things.Figure(clod.Range(1.2f, 2.2f), clod), 0.7f, 0.1f, chance, early: 1), -3 },
    };

    /// <summary>Small dry bones, more and more of them.</summary>
    static float[] Rattled(ChanceSource chance, float seconds) =>
        Air.Grains(seconds, (int)(45 * seconds) + 4, bone => Things.Figure(bone.Range(0.45f, 0.85f), bone), 0.2f, 0.12f, chance, early: 0.6f);

    /// <summary>Wood that sticks and slips, so many times a second, as a throat without a voice.</summary>
    static float[] Growl(ChanceSource chance, float seconds, float from, float to)
    {
        // The slips are gathered into one force first, so that a single body answers them all and
        // their rings run together.
        var slips = new Force(seconds);
        // The step is one period of the current rate, slightly varied: from 34 to 62 slips a
        // second it shrinks from about 0.029 to 0.016 seconds. Both rates must be above zero,
        // since a negative one would move the time backwards and the loop would not end. The
        // margins keep the pushes inside the force, and the sine makes them weak at both ends and
        // strongest in the middle.
        for (float at = 0.01f; at < seconds - 0.02f; at += chance.About(0.14f) / Signal.Glide(at / seconds, from, to))
            slips.Push(at, 0.5f, chance.Range(0.6f, 1f) * MathF.Sin(MathF.PI * at / seconds));
        // Ringing 0.2 seconds longer than the force lets the wood die away after the last slip
        // instead of being cut off.
        return Things.Figure(2.4f, chance).With(Things.Tray(chance)).Ring(slips, seconds + 0.2f);
    }

    /// <summary>Something thick and wet: each drop's note rises as it closes.</summary>
    static float[] Drops(ChanceSource chance, float seconds, int count, float lowest, float highest)
    {
        // A drop may start as late as the last moment of the given time, so the buffer is 0.2
        // seconds longer to hold its tail.
        var drops = new float[Signal.Length(seconds + 0.2f)];
        for (int i = 0; i < count; i++)
        {
            // Drawn once and used for both ends of the glide, so the rise is always by the same
            // ratio: 300 hertz goes to 570, 900 to 1710.
            float hertz = chance.Range(lowest, highest);
            // This Add works on a plain sample array and takes the start before the strength, the
            // other way round from Mix. The strength is a factor between 0.2 and 1, not a level
            // below zero.
            drops.Add(Things.Thump(hertz, 1.9f * hertz, 0.04f, chance.Range(0.05f, 0.11f)), chance.Range(0, seconds), chance.Range(0.2f, 1f));
        }
        return drops;
    }
}
