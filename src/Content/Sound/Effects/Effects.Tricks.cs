/*
 * Makes the sounds of spells that change bodies, throw things or play tricks. Nearly all entries
 * are put together from helpers of the other tables, such as Fire, Wind, Swing, Drops, Bowed and
 * Rolled, so a change to one of those is heard here as well. Only Slide and Sparks are built here:
 * Slide writes its samples itself, while Sparks gathers strokes and lets a thing ring under them.
 * Names that end in _hit are entries of their own beside the spell of the same name. The
 * blunderbuss alone goes past Spell, as it has three variants and other levels.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>Bodies that change, weapons out of the air, and what the Travelling Fair calls magic.</summary>
    static readonly Dictionary<string, Effect> tricks = new()
    {
        ["spell_fireball"] = Spell(-23, chance => new Mix { Fire(chance), { Swing(chance, 0.4f, 0.7f), -3 } }),
        ["spell_fireball_hit"] = Spell(-20, chance => new Mix
        {
            { Things.Thump(170, 62, 0.05f, 0.5f), 0 }, { Powder(chance), -3 }, { Fire(chance), -4, 0.03f }, { Things.Knock(chance, 1.7f, 0.4f), -6 },
        }),
        ["spell_flamingsword"] = Spell(-23, chance => new Mix { Fire(chance), { Things.Blade(chance).Ring(Force.Hard(0.2f, chance), 1), -3, 0.3f } }),
        ["spell_fireofdrogga"] = Spell(-23, chance => new Mix
        {
            Fire(chance), { Things.String(Note(-7), 0.3f, 3000, 0.2f, chance).Ring(Force.Soft(0.5f), 1), -2, 0.5f }, { Rolled(chance, 0.5f, 4, 130), -6 },
        }),
        ["spell_silverarrows"] = Spell(-25, chance => new Mix
        {
            { Air.Grains(0.8f, 26, coin => Things.Glass(Note(14 + coin.Range(0, 8)), coin), 0.2f, 0.5f, chance, early: 1), -3 },
            { Things.String(Note(-3), 0.3f, 3600, 0.3f, chance).Ring(Force.Soft(0.4f), 1.2f), 0, 0.35f }, { Played(chance, 0.09f, 7, 11, 14), -5 },
        }),
        ["fire_blunderbuss"] = new(3, -17, -6, chance => new Mix
        {
            Gun(chance), { Things.Thump(190, 70, 0.04f, 0.5f), -9, 0.045f },
            { Air.Grains(0.25f, 30, nail => Things.Coin(nail.Range(1500f, 3200f), nail), 0.15f, 0.08f, chance), -13, 0.12f },
        }),
        ["spell_blessedwater"] = Spell(-23, chance => new Mix
        {
            { Air.Grains(0.2f, 24, shard => Things.Glass(Note(9 + shard.Range(0, 12)), shard), 0.15f, 0.25f, chance, 2.4f), 0 },
            { Air.Slap(0.16f, 1900, 500, chance), -1 },
            { Drops(chance, 0.5f, 16, 500, 1200), -8, 0.05f },
            { Air.Blow(1.1f, share => Signal.Glide(share, 3600, 2200), 0.8f, Signal.Hump(0.15f), chance), -11, 0.12f },
        }),

        ["spell_steam"] = Spell(-22, chance => new Mix // a stiff valve, then all of the boiler
        {
            { Creak(chance, 0.25f, 190, 330, 0.8f), -4 }, { Things.Iron(chance).Ring(Force.Hard(0.2f, chance), 0.6f), -5, 0.24f },
            { Air.Blow(1.7f, share => Signal.Glide(share, 5200, 2600), 0.7f, Signal.Hump(0.08f), chance), -1, 0.26f },
            { Air.Blow(1.3f, share => Signal.Glide(share, 900, 500), 1.4f, Signal.Hump(0.1f), chance), -7, 0.26f },
        }),
        ["spell_longhose"] = Spell(-23, chance => new Mix
        {
            { Pipes(chance, 0.5f, 150, 420), -3 }, { Air.Blow(0.9f, share => Signal.Glide(share, 1500, 3400), 1, Signal.Hump(0.4f), chance), -2, 0.3f },
            { Air.Slap(0.2f, 1500, 300, chance), 0, 0.75f }, { Drops(chance, 0.8f, 40, 260, 900), -4, 0.78f },
        }),

        ["spell_hail"] = Spell(-22, chance => new Mix // a gust, a moment's peace, then all the roofs at once
        {
            { Wind(chance), -5 },
            { Air.Grains(1.3f, 60, stone => Things.Figure(stone.Range(1.3f, 2.4f), stone), 0.3f, 0.1f, chance, early: 0.4f), -1, 0.45f },
            { Things.Iron(chance).Ring(Force.Hard(0.2f, chance), 0.4f), -14, 0.9f },
        }),
        ["spell_headwind"] = Spell(-23, chance => new Mix
        {
            Wind(chance), { Air.Blow(1, share => Signal.Glide(share, 260, 1300), 1.1f, Signal.Hump(0.75f, 1.5f), chance), -1, 0.1f },
        }),
        ["spell_headwind_hit"] = Spell(-22, chance => new Mix
        {
            Air.Slap(0.28f, 1300, 300, chance), { Cloth(chance, 0.4f), -2, 0.05f }, { Things.Knock(chance, 1.3f, 0.5f), -3, 0.12f },
        }),
        ["spell_hillmist"] = Spell(-25, chance => new Mix
        {
            Air.Blow(1.9f, share => Signal.Glide(share, 900, 420), 2, Signal.Hump(0.5f), chance), { Drops(chance, 1.6f, 9, 500, 1300), -9, 0.2f },
        }),
        ["spell_slowtune"] = Spell(-23, chance => new Mix // the drone first: the tune has to catch up
        {
            { Hum(Note(-14), chance), -4 }, { Hum(Note(-7), chance), -8, 0.1f },
            { Bowed(chance, 0, 0.7f), -3, 0.35f }, { Bowed(chance, 4, 0.5f), -3, 0.95f }, { Bowed(chance, 2, 0.8f), -3, 1.35f },
        }),

        ["spell_slowwaltz"] = Spell(-23, chance => new Mix // one, two, three, and somebody's feet agree
        {
            { Bowed(chance, -12, 0.5f), -2 }, { Bowed(chance, 0, 0.3f), -5, 0.45f }, { Bowed(chance, 3, 0.3f), -5, 0.75f },
            { Bowed(chance, -9, 0.5f), -2, 1.05f }, { Bowed(chance, 3, 0.3f), -5, 1.5f }, { Bowed(chance, 7, 0.6f), -4, 1.8f },
        }),
        ["spell_badlight"] = Spell(-25, chance => new Mix { Air.Blow(0.5f, share => Signal.Glide(share, 1500, 500), 1.6f, Signal.Hump(0.2f), chance),
            { Cloth(chance, 0.5f), -4, 0.3f } }),

        ["spell_darkblood"] = Spell(-24, chance => new Mix
        {
            Air.Slap(0.14f, 1200, 350, chance), { Drops(chance, 0.5f, 18, 200, 520), -2, 0.05f }, { Swing(chance, 0.35f, 0.6f), -5, 0.1f },
        }),
        ["spell_darkblood_hit"] = Spell(-22, chance => new Mix
        {
            Air.Slap(0.2f, 1500, 260, chance), { Air.Slap(0.12f, 900, 300, chance), -3, 0.06f }, { Drops(chance, 0.8f, 34, 180, 620), -4, 0.06f },
            { Things.Knock(chance, 1.4f, 0.8f), -5 },
        }),
        ["spell_spines"] = Spell(-22, chance => new Mix
        {
            { Air.Grains(0.3f, 34, spine => Things.Shaft(spine).With(Things.Figure(0.5f, spine)), 0.2f, 0.2f, chance, early: 1.3f), 0, 0.05f },
            { Air.Slap(0.12f, 1400, 400, chance), -5 }, { Air.Blow(0.4f, share => Signal.Glide(share, 900, 2800), 1.4f, Signal.Hump(0.3f), chance), -8, 0.04f },
        }),
        ["spell_blackblood"] = Spell(-22, chance => new Mix
        {
            Air.Slap(0.22f, 1300, 240, chance), { Drops(chance, 1.4f, 70, 130, 480), -2, 0.05f },
            { Air.Blow(1.2f, share => Signal.Glide(share, 2800, 1700), 0.8f, Signal.Hump(0.3f), chance), -12, 0.3f },
        }),
        ["spell_warpeye"] = Spell(-22, chance => new Mix
        {
            Slide(chance, 1.2f, Dark(7), 1.5f), { Slide(chance, 1.2f, Dark(8), 1.35f), -2 }, { Boom(chance, 98), -2 },
            { Air.Blow(1, share => 900 + 700 * share, 2, Signal.Hump(0.3f), chance), -8 },
        }),
        ["spell_tentacle"] = Spell(-23, chance => new Mix
        {
            Swing(chance, 0.3f, 0.8f), { Air.Slap(0.14f, 1400, 300, chance), 2, 0.24f }, { Drops(chance, 0.6f, 24, 220, 560), -3, 0.28f },
            { Growl(chance, 0.6f, 60, 34), -9, 0.35f },
        }),
        ["spell_scorpiontail"] = Spell(-22, chance => new Mix
        {
            Swing(chance, 0.22f, 1.2f), { Things.Knock(chance, 0.9f, 0.2f), 3, 0.2f }, { Air.Slap(0.08f, 1700, 500, chance), -2, 0.2f },
            { Drops(chance, 0.4f, 12, 500, 1100), -9, 0.25f },
        }),
        ["spell_lureofchaos"] = Spell(-24, chance => new Mix
        {
            Played(chance, 0.17f, 11, 9, 7, 8), { Slide(chance, 1.6f, Dark(4), 0.94f), -5 }, { Slide(chance, 1.6f, Dark(5), 0.9f), -8 },
            { Throat.Sing(1.8f, share => Dark(0) * (1 + 0.03f * MathF.Sin(26 * share)), "uao", Signal.Hump(0.5f), chance, 0.1f), -4 },
        }),

        ["spell_zzap"] = Spell(-22, chance => new Mix
        {
            Sparks(chance, 0.7f), { Air.Blow(0.5f, share => Signal.Glide(share, 700, 2400), 2, Signal.Hump(0.7f), chance), -7 },
        }),
        ["spell_zzap_hit"] = Spell(-20, chance => new Mix { { Powder(chance), -1 }, { Sparks(chance, 0.5f), -2 }, { Things.Thump(210, 80, 0.03f, 0.3f), -3 } }),
        ["spell_gerroff"] = Spell(-23, chance => new Mix
        {
            Air.Blow(0.8f, share => Signal.Glide(share, 300, 1100), 1.2f, Signal.Hump(0.7f, 1.4f), chance),
            { Throat.Sing(0.6f, share => Note(-10) * (1 + 0.3f * share), "oa", Signal.Hump(0.5f), chance, 0.15f, 0.02f), -6 },
        }),
        ["spell_gerroff_hit"] = Spell(-21, chance => new Mix
        {
            { Things.Thump(230, 90, 0.04f, 0.25f), -7 }, { Air.Slap(0.25f, 1700, 350, chance), 0 }, { Things.Knock(chance, 1.5f, 0.5f), 0 },
            { Things.String(Note(-7), 0.2f, 1500, 0.12f, chance).Ring(Force.Soft(0.9f), 0.6f), -5, 0.03f },
        }),
        ["spell_clubba"] = Spell(-22, chance => new Mix
        {
            Swing(chance, 0.4f, 0.5f), { Things.Knock(chance, 2.2f, 0.5f, -2), 3, 0.35f }, { Rattled(chance, 0.3f), -9, 0.4f },
            { Boom(chance, 90), -3, 0.35f },
        }),
        ["spell_fooledya"] = Spell(-24, chance => new Mix
        {
            Air.Slap(0.3f, 1500, 450, chance), { Played(chance, 0.05f, 14, 12, 11, 9, 7), -4, 0.12f },
            { Things.Knock(chance, 0.7f, 0.25f), -4, 0.45f },
        }),
        ["spell_ledzgo"] = Spell(-21, chance => new Mix
        {
            Rolled(chance, 0.7f, 9, 190), { Boom(chance, 124), -2, 0.75f }, { Choir(chance, 0.8f, "oa", -3, 0, 4), 2, 0.7f },
            { Things.Coin(2300, chance).Ring(Force.Hard(0.2f, chance), 0.3f), -11, 0.75f },
        }),
        ["spell_flight"] = Spell(-25, Wind),
    };

    /// <summary>Rubbed glass whose note wanders off.</summary>
    static float[] Slide(ChanceSource chance, float seconds, float hertz, float to)
    {
        // Filled sample by sample and not blown or struck like the other sounds, because the pitch
        // has to move smoothly through the whole tone. The array belongs to this call alone, and
        // the caller sets its level in the Mix.
        var tone = new float[Signal.Length(seconds)];
        // Made once and asked for every sample. Without it the tone would stand at full strength
        // from the first sample and break off at the last, which is heard as a click.
        var swell = Signal.Hump(0.4f);
        // The phase counts whole turns, not radians; the sines below multiply by Tau. The drift is
        // a factor near 1 that holds for the whole tone, so two slides laid over each other, as in
        // spell_warpeye, are each a little off in their own way. Drawn anew for every sample it
        // would be noise and not a detuned note.
        float phase = 0, drift = chance.About(0.01f);
        for (int i = 0; i < tone.Length; i++)
        {
            // Runs from 0 to just below 1. The cast is needed, as dividing two whole numbers would
            // give 0 all the way and the note would never move. An empty tone doesn't enter the
            // loop, so there is no division by zero.
            float share = i / (float)tone.Length;
            // The last parameter is a ratio and not a pitch: with 400 hertz and 1.5 the note
            // starts at 400, passes 500 halfway and ends at 600, while 0.94 lets it sink by 6%.
            // Dividing by the rate gives the turns of one sample, and adding them up keeps the
            // wave unbroken while the pitch moves. Multiplying the moving pitch by the time passed
            // would overshoot instead: the same slide would end at 800.
            phase += hertz * drift * (1 + (to - 1) * share) / Signal.Rate;
            // The overtone at 2.756 times the note is no whole multiple of it, and that makes the
            // tone glassy. For the same reason the phase must not be wrapped to 0..1 as Whistle
            // does: the first sine wouldn't notice, but the overtone would jump at every turn.
            // Together the two stay within 1.3 times the swell.
            tone[i] = (MathF.Sin(MathF.Tau * phase) + 0.3f * MathF.Sin(MathF.Tau * 2.756f * phase)) * swell(share);
        }
        return tone;
    }

    /// <summary>Tin that crackles: short bursts of strokes, each burst at a pitch of its own.</summary>
    static float[] Sparks(ChanceSource chance, float seconds)
    {
        // Gathers all strokes first, so that one thing can ring under the lot of them. A burst
        // starts before seconds - 0.06 and lasts under 0.035 s, so the last stroke falls at least
        // 0.025 s before the end of the Force. Whoever lengthens the bursts must raise the 0.06
        // with them.
        var strokes = new Force(seconds);
        // Bursts start 0.02 to 0.08 s apart and may overlap. The gap is drawn once for each burst,
        // and even strokes at 120 to 420 a second are heard as a pitch: a burst has 5 strokes at
        // the lowest and 15 at the highest. Drawing the gap at every stroke would leave only a
        // rattle. The strength fades with the start of the burst, so with 0.7 s one that starts at
        // 0.35 has half the force. At 0.06 s or less there are no strokes at all.
        for (float at = 0; at < seconds - 0.06f; at += chance.Range(0.02f, 0.08f))
            for (float later = 0, gap = 1 / chance.Range(120f, 420f); later < 0.035f; later += gap)
                strokes.Push(at + later, 0.12f, chance.Range(0.3f, 1f) * (1 - at / seconds));
        // Blade and cobble are joined and struck as one body, made once, so all bursts come from
        // the same piece of tin. The extra 0.1 s lets the last strokes die away and not be cut
        // off.
        return Things.Blade(chance, 480).With(Things.Cobble(chance)).Ring(strokes, seconds + 0.1f);
    }
}
