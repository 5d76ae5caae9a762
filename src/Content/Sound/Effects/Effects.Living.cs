/*
 * Describes how the living tribes sound, as one Tribe per name with functions for its gear, its
 * arrival, its cries and its defeat. The functions run only when called, and they build nested
 * mixes, so a whole march or tune can be placed as one layer in another. The helpers at the end
 * are small objects and voices that these scenes repeat, with fresh draws each time. Cries also
 * gets a variant number, which shifts pitches and gaps or picks another sound. It must lie between
 * 0 and 3, because the sisters use it as an index into four notes.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>Those who came with a bill, a bell or a tool.</summary>
    static readonly Dictionary<string, Tribe> living = new()
    {
        ["vandmark"] = new(1, Gear: Lantern,
            Arrives: chance => // boots in step, and the lanterns settle
            {
                var march = new Mix();
                // The beat is exactly 0.34 seconds with every second step 2 quieter, which is what
                // makes the boots sound in step. The last one falls at 1.7, just before the first
                // lantern at 1.76.
                for (int i = 0; i < 6; i++) march.Add(Tread(chance), i % 2 == 0 ? 0 : -2, 0.34f * i);
                // The finished march goes in as a single layer, and the three lanterns follow at
                // growing gaps, each 3 quieter than the last.
                return new Mix { march, { Lantern(chance), -5, 1.76f }, { Lantern(chance), -8, 1.9f }, { Lantern(chance), -11, 2.07f } };
            },
            Cries: (chance, variant) => new Mix
            {
                { Lantern(chance), -2 }, { Lantern(chance), -4, 0.1f + 0.03f * variant }, { Tread(chance), -1, 0.24f },
                { Call(chance, 0.24f, Note(-7 + variant), Note(-8 + variant), "oa"), -4, 0.22f },
            },
            Loses: chance => // out of step, and somebody puts out the light
            {
                var retreat = new Mix();
                // The variation multiplies the whole offset and not the gap, so the steps stray
                // further from the beat as they go on, while the first stays at zero. Levels fall
                // by 1.6 a step, down to -9.6.
                for (int i = 0; i < 7; i++) retreat.Add(Things.Knock(chance, chance.Range(0.9f, 1.15f), 0.35f), -1.6f * i, 0.24f * i * chance.About(0.12f));
                // The breath that puts out the light comes at 1.75, after the last step at about
                // 1.44.
                return new Mix
                {
                    retreat, { Lantern(chance), -6, 0.5f },
                    { Air.Blow(0.35f, share => Signal.Glide(share, 2300, 600), 0.9f, Signal.Hump(0.15f), chance), -6, 1.75f },
                };
            }),

        // Wool, and a dog beside it.
        ["carrowfell"] = new(0.97f, Gear: chance => new Mix { { Cloth(chance, 0.12f), -3 }, { Clicks(chance, 2, 0.05f, 0.4f), -4, 0.04f } },
            Arrives: chance => new Mix
            {
                { Winds.Horn(Note(-7), 1.3f, 0.8f, chance), 0 }, { Winds.Horn(Note(-3), 1.1f, 0.9f, chance), 1, 1.25f },
                { Bark(chance, 330), -7, 1.9f }, { Bark(chance, 410), -9, 2.25f }, { Bark(chance, 330), -9, 2.5f },
            },
            Cries: (chance, variant) => variant < 2
                ? new Mix { { Winds.Horn(Note(variant == 0 ? -7 : -3), 0.42f, 0.8f, chance), 0 }, { Things.Knock(chance, 1, 0.35f), -8 } }
                : new Mix { { Bark(chance, chance.Range(300f, 430f)), 0 }, { Bark(chance, chance.Range(300f, 430f)), -2, 0.21f } },
            Loses: chance => new Mix
            {
                { Winds.Horn(Note(-3), 0.9f, 0.7f, chance), 0 }, { Winds.Horn(Note(-7), 1.5f, 0.5f, chance), -2, 0.85f },
                { Call(chance, 0.7f, 520, 330, "ua", 0.6f), -11, 1.7f }, // a dog would have stayed
            }),

        ["saltreach"] = new(1, Gear: chance => Creak(chance, 0.15f, 150, 90),
            Arrives: chance => new Mix
            {
                { Creak(chance, 0.55f, 55, 120, 1.7f), -3 }, { Creak(chance, 0.5f, 110, 50, 1.6f), -5, 0.6f },
                { Cocked(chance), -2, 1.1f }, { Cocked(chance), -1, 1.42f }, { Cocked(chance), 0, 1.66f },
            },
            Cries: (chance, variant) => new Mix
            {
                { Cocked(chance), 0 }, { Creak(chance, 0.2f + 0.05f * variant, 80, 140), -6, 0.2f },
                { Call(chance, 0.2f, Note(-5 + variant), Note(-7 + variant), "ao"), -8, 0.2f },
            },
            Loses: chance => new Mix // the rope runs out, and the purse is shut
            {
                { Creak(chance, 0.9f, 210, 35, 1.5f), -2 }, { Clicks(chance, 8, 0.07f, 0.9f), -6, 0.3f },
                { Things.Coin(2300, chance).Ring(Force.Hard(0.2f, chance), 0.4f), -9, 1.15f },
                { Things.Coin(2750, chance).Ring(Force.Hard(0.2f, chance), 0.4f), -11, 1.24f }, { Things.Knock(chance, 1.6f, 0.4f), -1, 1.45f },
            }),

        // Stiff leather.
        ["witchhunters"] = new(1.02f, Gear: chance => new Mix { { Creak(chance, 0.11f, 240, 170, 0.9f), -3 }, { Air.Slap(0.06f, 1200, 500, chance), -2 } },
            Arrives: chance => new Mix
            {
                { Door(chance), 0 }, { Door(chance), 0, 0.42f }, { Door(chance), 1, 0.84f },
                { Creak(chance, 0.35f, 120, 210, 1.1f), -9, 1.35f }, { Tread(chance), -6, 1.75f }, { Tread(chance), -8, 2.1f },
            },
            Cries: (chance, variant) => new Mix
            {
                { Things.Knock(chance, 1.3f, 0.3f, -5), 0 }, { Things.Knock(chance, 1.3f, 0.3f, -5), -1, 0.12f + 0.01f * variant },
                { Things.Knock(chance, 1.2f, 0.3f, -5), 0, 0.24f + 0.02f * variant },
                { Call(chance, 0.2f, Note(-8), Note(-4 + variant), "ao"), -5, 0.3f }, // it rises: a question
            },
            Loses: chance => new Mix // nobody answers, and the file is closed
            {
                { Door(chance), 0 }, { Door(chance), -2, 0.46f },
                { Air.Blow(0.3f, share => Signal.Glide(share, 900, 2300), 1.1f, Signal.Hump(0.4f), chance), -8, 1.1f },
                { Things.Knock(chance, 1.2f, 0.6f, -4, -14), -3, 1.45f },
            }),

        ["sisters"] = new(0.96f, Gear: chance => new Mix { { Cloth(chance, 0.14f), -2 }, { Things.Iron(chance).Ring(Force.Soft(0.5f), 0.2f), -7, 0.02f } },
            Arrives: chance =>
            {
                // Three anvil strokes, 0.24 seconds apart, come before the tune. Each rings for a
                // second, so they still sound when the humming begins at 0.9.
                var ward = new Mix { { Anvil(chance), -2 }, { Anvil(chance), -6, 0.24f }, { Anvil(chance), -4, 0.48f } };
                // The notes start 0.5 seconds apart and last 0.6, so they join without a gap. The
                // tune steps down 4, 3, 2 and rests on 0; the defeat below begins with the same
                // two notes but never reaches 0.
                foreach (var (at, note, seconds) in new (float, int, float)[] { (0.9f, 4, 0.6f), (1.4f, 3, 0.6f), (1.9f, 2, 0.6f), (2.4f, 0, 1.3f) })
                    ward.Add(Hummed(chance, note, seconds), -3, at);
                return ward;
            },
            Cries: (chance, variant) => new Mix { { Anvil(chance), -3 }, { Hummed(chance, new[] { 2, 4, 0, 3 }[variant], 0.5f), 0, 0.06f } },
            Loses: chance => new Mix // the tune stops in the middle
            {
                { Hummed(chance, 4, 0.7f), 0 }, { Hummed(chance, 3, 0.7f), -1, 0.6f }, { Hummed(chance, 1, 0.5f), -3, 1.2f },
                { Things.Blade(chance, 620).Ring(Force.Soft(0.6f), 1.1f), -4, 1.75f }, { Things.Knock(chance, 1.9f, 0.5f), -2, 1.75f },
            }),

        // Nails on stone.
        ["dwarfs"] = new(1.22f, Gear: chance => new Mix
            {
                { Things.Iron(chance).Ring(Force.Hard(0.2f, chance), 0.1f), -2 }, { Things.Cobble(chance).Ring(Force.Hard(0.3f, chance), 0.05f), 0 },
            },
            Arrives: chance =>
            {
                // The strokes have a mix of their own, so that the closing blow can be set against
                // the pattern as a whole.
                var site = new Mix();
                // The pattern is uneven on purpose of its table: full strokes at 0, 0.7 and 1.4
                // with weaker ones between them. The variation is small and is drawn per stroke,
                // so the rhythm stays readable, and the first stroke is not moved at all.
                foreach (var (at, level) in new (float, float)[] { (0, 0), (0.2f, -5), (0.4f, -2), (0.7f, 0), (0.9f, -5), (1.1f, -2), (1.2f, -6), (1.4f, 0) })
                    site.Add(Chisel(chance), level, at * chance.About(0.02f));
                // The great knock and the drum share the start 1.95, about half a second after the
                // last stroke, so they are heard as one final blow.
                return new Mix { site, { Things.Knock(chance, 2.6f, 0.5f, 0, -2), 3, 1.95f }, { Boom(chance, 82), -6, 1.95f } };
            },
            Cries: (chance, variant) => new Mix
            {
                { Chisel(chance), 0 }, { Chisel(chance), -2, 0.13f + 0.03f * variant },
                { Call(chance, 0.3f, Note(-14 + variant), Note(-15 + variant), "oa", 1.1f), 0, 0.26f },
            },
            Loses: chance => // a chisel is put down, rather hard
            {
                // The first stroke stands alone at zero; the falling chisel is heard from 0.5
                // onwards.
                var dropped = new Mix { { Chisel(chance), 0 } };
                float at = 0.5f;
                // The chisel bounces: after each stroke the gap shrinks to 0.66 of itself and is
                // then added to the time, in that order. This gives five strokes at about 0.5,
                // 0.63, 0.72, 0.78 and 0.81 seconds, with levels from -2 down to about -7.7. The
                // loop ends when the gap would be 0.025, below its limit of 0.03.
                for (float gap = 0.2f; gap > 0.03f; gap *= 0.66f, at += gap) dropped.Add(Chisel(chance), -18 * (at - 0.5f) - 2, at);
                // The voice at 1.2 and the heavy knock at 1.9 wait until the bouncing is over.
                return new Mix
                {
                    dropped, { Call(chance, 0.7f, Note(-13), Note(-16), "ou", 1.1f), -2, 1.2f }, { Things.Knock(chance, 2.4f, 0.6f, 0), 0, 1.9f },
                };
            }),
    };

    /// <summary>Brass, a ring to carry it by, and the glass inside.</summary>
    static float[] Lantern(ChanceSource chance) => new Mix
    {
        { Things.Coin(chance.Range(1150f, 1350f), chance).Ring(Force.Soft(0.35f), 0.3f), 0 },
        { Things.Glass(Note(14 + chance.Range(0, 3)), chance).Ring(Force.Soft(0.3f), 0.25f), -8, 0.004f },
        { Things.Figure(0.6f, chance).Ring(Force.Hard(0.25f, chance), 0.1f), -6 },
    };

    /// <summary>
    /// The given pitch lies inside the bark and is not where it starts: the voice falls from 1.15
    /// to 0.7 of it, so 330 hertz runs from about 380 down to 231. The slap sits 9 below and adds
    /// the breath.
    /// </summary>
    static float[] Bark(ChanceSource chance, float hertz) => new Mix
    {
        { Call(chance, 0.14f, 1.15f * hertz, 0.7f * hertz, "ao", 0.72f, 0.25f), 0 }, { Air.Slap(0.07f, 1500, 700, chance), -9 },
    };

    /// <summary>The hammer of a gun is drawn back: two clicks, the second for good.</summary>
    static float[] Cocked(ChanceSource chance) => new Mix
    {
        { Things.Iron(chance).Ring(Force.Hard(0.15f, chance), 0.12f), -5 },
        { Things.Iron(chance).Ring(Force.Hard(0.18f, chance), 0.2f), 0, 0.085f * chance.About(0.1f) },
        { Things.Knock(chance, 0.8f, 0.25f), -4, 0.087f },
    };

    /// <summary>
    /// The knock and the drum have no start of their own, so they fall together as one blow on a
    /// door. The witchhunters repeat it at even gaps, three times on arrival and twice in defeat.
    /// </summary>
    static float[] Door(ChanceSource chance) => new Mix
    {
        { Things.Knock(chance, 1.9f, 0.45f, -2, -16), 0 }, { Things.Drum(140, chance, 0.25f).Ring(Force.Soft(0.8f), 0.4f), -6 },
    };

    /// <summary>
    /// Three layers struck at the same moment: the long ring of the blade at 1040, shorter iron,
    /// and a wooden knock for weight. Only the blade lasts a full second, so it alone carries over
    /// into what follows.
    /// </summary>
    static float[] Anvil(ChanceSource chance) => new Mix
    {
        { Things.Blade(chance, 1040).Ring(Force.Hard(0.2f, chance), 1), 0 }, { Things.Iron(chance).Ring(Force.Hard(0.25f, chance), 0.3f), -3 },
        { Things.Knock(chance, 1.5f, 0.35f), -5 },
    };

    /// <summary>With closed lips, by somebody who has sung it every night.</summary>
    static float[] Hummed(ChanceSource chance, int note, float seconds) =>
        Throat.Sing(seconds, _ => Note(note), "u", Signal.Hump(0.3f, 0.9f), chance, breath: 0.02f, roughness: 0.006f, mouth: 0.86f);

    /// <summary>
    /// Each layer draws a force of its own, so repeated strokes differ a little. The longest ring
    /// is 0.3 seconds, which keeps quick strokes apart to the ear although their tails overlap at
    /// gaps of 0.2 and less.
    /// </summary>
    static float[] Chisel(ChanceSource chance) => new Mix
    {
        { Things.Iron(chance).Ring(Force.Hard(0.14f, chance), 0.25f), 0 }, { Things.Cobble(chance).Ring(Force.Hard(0.2f, chance), 0.06f), 0 },
        { Things.Blade(chance, 2100).Ring(Force.Hard(0.14f, chance), 0.3f), -8 },
    };
}
