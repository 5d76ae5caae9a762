/*
 * Describes the stranger tribes by a size and four makers of sound: gear, arrival, cry and defeat.
 * Tribes joins this table to the living ones, and OfTribes turns each tribe into effects for
 * walking and running on either foot, for arriving, crying and losing. Gear is laid under every
 * step by StepOf, so it should be short. Cries are asked for in four variants, which is why the
 * arrays here hold four values and are indexed without a wrap: a shorter one would throw.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>Those who were there before, or came up from below.</summary>
    static readonly Dictionary<string, Tribe> strange = new()
    {
        ["grivnak"] = new(0.86f, Gear: chance => Claws(chance, 5, 0.07f),
            Arrives: chance => new Mix
            {
                { Claws(chance, 30, 0.8f), -2 }, { Whistle(chance, 0.16f, 1500, 2150), -2, 0.85f }, { Claws(chance, 12, 0.3f), -6, 1.1f },
                { Whistle(chance, 0.2f, 1300, 1750), -6, 1.35f },
            },
            Cries: (chance, variant) => new Mix
            {
                { Whistle(chance, 0.14f, new[] { 1500, 2000, 1400, 1800 }[variant], new[] { 2200, 1500, 1450, 2300 }[variant]), 0 },
                { Whistle(chance, 0.1f, 1900, new[] { 2200, 1700, 2500, 1500 }[variant]), -3, 0.17f }, { Claws(chance, 5, 0.1f), -6, 0.26f },
            },
            Loses: chance => new Mix
            {
                { Whistle(chance, 0.4f, 2200, 1100), 0 }, { Claws(chance, 44, 1.3f), -3, 0.35f }, { Things.Knock(chance, 1.4f, 0.4f), -6, 1.75f }, // a trapdoor
            }),

        ["undead"] = new(0.94f, Gear: chance => Rattled(chance, 0.07f),
            Arrives: chance => // a service bell, and dinner is announced
            {
                var dinner = new Mix();
                // Four strokes about 0.13 s apart, every second one 3 dB weaker, like a hand that
                // shakes the bell to and fro.
                for (int i = 0; i < 4; i++) dinner.Add(ServiceBell(chance), i % 2 == 0 ? -2 : -5, 0.13f * i * chance.About(0.06f));
                // Three knocks at 1, 1.42 and 1.84 s, well after the last stroke of the bell at
                // about 0.4 s. They have no deviation in time, unlike the bell, so they sound
                // measured.
                for (int i = 0; i < 3; i++) dinner.Add(Dry(chance), -1, 1 + 0.42f * i);
                return dinner;
            },
            Cries: (chance, variant) => new Mix
            {
                { ServiceBell(chance), variant % 2 == 0 ? -3 : -11 }, { Dry(chance, 0.6f + 0.25f * variant), 0, 0.14f },
                { Rattled(chance, 0.12f + 0.08f * variant), variant < 2 ? -2 : -6, 0.2f }, { Dry(chance, 1.2f - 0.15f * variant), -3, 0.34f + 0.05f * variant },
            },
            Loses: chance => new Mix // they withdraw, and close the door behind them
            {
                { ServiceBell(chance), -4 }, { Rattled(chance, 0.9f), -3, 0.3f }, { Creak(chance, 0.6f, 50, 110, 1.9f), -5, 0.8f },
                { Door(chance), 1, 1.5f }, { Things.Iron(chance).Ring(Force.Hard(0.15f, chance), 0.2f), -8, 1.56f },
            }),

        ["possessed"] = new(1.04f, Gear: chance => Drops(chance, 0.12f, 5, 260, 620),
            Arrives: chance => new Mix // it rises in the pipes, and hums with them
            {
                { Pipes(chance, 1.6f, 150, 330), -3 }, { Drops(chance, 1.4f, 30, 180, 520), -4, 0.2f }, { OffKey(chance, 1.9f, -3), 0, 0.9f },
            },
            Cries: (chance, variant) => new Mix
            {
                { Drops(chance, 0.25f, 8, 220, 600), -3 }, { OffKey(chance, 0.6f, new[] { -3, -5, 0, -7 }[variant]), 0, 0.05f },
            },
            Loses: chance => new Mix // somebody has pulled the plug
            {
                { OffKey(chance, 0.9f, -5), -2 }, { Pipes(chance, 1.3f, 420, 110), -2, 0.6f }, { Drops(chance, 1.2f, 44, 130, 380), -2, 0.7f },
                { Gulp(chance), 1, 2 }, { Gulp(chance), -1, 2.2f },
            }) { GearLevel = -2 },

        ["strigoi"] = new(0.93f, Gear: chance => Cloth(chance, 0.16f),
            Arrives: chance => // three chords, of which the last is missing
            {
                var evening = new Mix();
                // Each chord is its start, its length and its notes. The notes are played 7 lower
                // than written, but the level follows the written number: a 9 is bowed as 2 and
                // held back by 5.4 dB, so the top of the chord doesn't cover the rest.
                foreach (var (at, seconds, notes) in new (float, float, int[])[] { (0, 0.5f, [0, 4, 9]), (0.55f, 1.1f, [1, 5, 10]) })
                    foreach (int note in notes) evening.Add(Bowed(chance, note - 7, seconds), -0.6f * Math.Max(0, note), at);
                // The second chord ends at 0.55 + 1.1 = 1.65 s. The slap at 1.95 s comes after 0.3
                // s of silence, where the third chord was due.
                return new Mix { evening, { Air.Slap(0.05f, 1300, 500, chance), -12, 1.95f } };
            },
            Cries: (chance, variant) => new Mix
            {
                { Bowed(chance, new[] { 4, 5, 2, 7 }[variant], 0.16f), 0 }, { Bowed(chance, new[] { 7, 4, 5, 8 }[variant], 0.34f), -1, 0.17f },
                { Cloth(chance, 0.25f), -10, 0.1f },
            },
            Loses: chance => new Mix // a string lets go
            {
                { Bowed(chance, 5, 0.8f), 0 }, { Bowed(chance, 1, 0.8f), -2 },
                { Things.String(Note(4), 0.2f, 5000, 0.25f, chance).Ring(Force.Hard(0.2f, chance), 0.5f), 0, 0.82f },
                { Air.Blow(0.3f, share => Signal.Glide(share, 2600, 700), 1.6f, Signal.Hump(0.05f), chance), -7, 0.82f }, { Cloth(chance, 0.7f), -9, 1.2f },
            }) { GearLevel = -1, StepLevel = -3 },

        // A medal, and another.
        ["orcs"] = new(1.3f, Gear: chance => new Mix { { Things.Knock(chance, 0.7f, 0.3f), 0 }, { Things.Knock(chance, 0.75f, 0.3f), -4, 0.05f } },
            Arrives: chance => new Mix
            {
                { Boom(chance, 76), 0 }, { Boom(chance, 76), 0, 0.5f }, { Boom(chance, 92), -3, 0.75f }, { Boom(chance, 76), 2, 1 },
                { Laughter(chance, 5, 98), -2, 1.25f }, { Laughter(chance, 4, 131), -5, 1.42f }, { Laughter(chance, 5, 82), -5, 1.6f },
            },
            Cries: (chance, variant) => new Mix
            {
                { Boom(chance, 82), -6 }, { Laughter(chance, 2 + variant % 3, new[] { 98, 116, 87, 131 }[variant]), 0, 0.05f },
            },
            Loses: chance => new Mix // the drum rolls away, and that round did not count
            {
                { Call(chance, 0.9f, 131, 73, "oou", 1.15f), 0 }, { Boom(chance, 92), -1, 0.7f }, { Boom(chance, 104), -5, 1.1f },
                { Boom(chance, 98), -8, 1.4f }, { Boom(chance, 104), -11, 1.65f },
                { Clicks(chance, 8, 0.1f, 1.5f), -7, 0.9f },
            }) { GearLevel = -6 },
    };

    /// <summary>
    /// Both layers get the full count, so 30 claws are 60 grains: 30 small figures and, 4 dB below,
    /// 30 touches of stone. Each layer is scattered by its own call, so the two don't fall in
    /// pairs.
    /// </summary>
    static float[] Claws(ChanceSource chance, int count, float seconds) => new Mix
    {
        { Air.Grains(seconds, count, claw => Things.Figure(claw.Range(0.26f, 0.45f), claw), 0.14f, 0.05f, chance, early: 1.1f), 0 },
        { Air.Grains(seconds, count, tile => Things.Cobble(tile), 0.18f, 0.04f, chance, early: 1.1f), -4 },
    };

    /// <summary>
    /// The bell is always Note(14), so that repeated strokes are heard as one bell. Only the short
    /// hard tick beneath it draws from chance, and it gives each stroke its own edge.
    /// </summary>
    static float[] ServiceBell(ChanceSource chance) => new Mix
    {
        { Things.Bell(Note(14), 0.9f).Ring(Force.Soft(0.25f), 0.8f), 0 }, { Things.Figure(0.5f, chance).Ring(Force.Hard(0.2f, chance), 0.1f), -10 },
    };

    /// <summary>A knuckle without a glove, or anything else.</summary>
    static float[] Dry(ChanceSource chance, float size = 0.8f) => new Mix
    {
        { Things.Knock(chance, size, 0.2f, -14, -6), 0 }, { Things.Knock(chance, 0.9f * size, 0.2f, -14, -6), -3, 0.07f * chance.About(0.1f) },
    };

    /// <summary>Water that pushes air before it.</summary>
    static float[] Pipes(ChanceSource chance, float seconds, float from, float to) => new Mix
    {
        { Air.Blow(seconds, share => Signal.Glide(share, from, to), 8, Signal.Hump(0.6f), chance), 0 },
        { Air.Blow(seconds, share => 2.9f * Signal.Glide(share, from, to), 7, Signal.Hump(0.7f), chance), -6 },
    };

    /// <summary>Two who hum the same note, and one of them is wrong.</summary>
    static float[] OffKey(ChanceSource chance, float seconds, int note)
    {
        // Worked out once, as both voices must start from the same note for the wrong one to be
        // heard as wrong.
        float hertz = Note(note);
        // The second voice is 3.5% sharp, about 0.6 of a half tone, and wavers by 0.8%. It stays
        // between 1.027 and 1.043 times the first and so never meets it: at 200 hertz they are 5
        // to 9 hertz apart, which is heard as a slow beating. It also swells later, so the true
        // note is heard first.
        return new Mix
        {
            { Throat.Sing(seconds, _ => hertz, "u", Signal.Hump(0.4f, 0.9f), chance, 0.03f, 0.006f), 0 },
            { Throat.Sing(seconds, share => 1.035f * hertz * (1 + 0.008f * MathF.Sin(9 * share)), "u", Signal.Hump(0.55f, 0.9f), chance, 0.03f, 0.006f,
                0.9f), -2 },
        };
    }

    /// <summary>
    /// Takes a note number and not hertz, so that tunes and chords can be written as small whole
    /// numbers, below 0 too.
    /// </summary>
    static float[] Bowed(ChanceSource chance, int note, float seconds) => Winds.Fiddle(Note(note), seconds, 0.7f, chance);

    /// <summary>From the belly: each push of air is lower and shorter than the one before.</summary>
    static float[] Laughter(ChanceSource chance, int pushes, float hertz)
    {
        var laughter = new Mix();
        for (int i = 0; i < pushes; i++)
        {
            // Each push is 6% lower than the last, about one half tone: from 98 hertz the fifth
            // push is near 77, before its small deviation. The power starts at 0, so the first
            // push has the pitch that was asked for.
            float pitch = hertz * MathF.Pow(0.94f, i) * chance.About(0.03f);
            // Within a push the voice falls from 1.25 to 0.95 of its pitch. A push lasts 0.15 s
            // and the next starts about 0.19 s after it, which leaves a short breath between them;
            // a length above 0.19 would melt them into one cry.
            laughter.Add(Call(chance, 0.15f, 1.25f * pitch, 0.95f * pitch, "a", 1.15f, 0.1f), -1.5f * i, 0.19f * i * chance.About(0.08f));
        }
        return laughter;
    }
}
