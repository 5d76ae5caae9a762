/*
 * Makes the sounds of prayers from bells, a music box, drums and choirs. Every entry goes through
 * Spell, which wraps a delegate in an Effect; when it is called, the delegate sets the layers from
 * Played, Choir, Plate, Heartbeat and Rolled at their level and start in a Mix. Spell, Played,
 * Choir and Rolled serve other tables too, so their balance can't be tuned for one prayer alone.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>What is granted: bells, glass, a music box and voices that rise or stay.</summary>
    static readonly Dictionary<string, Effect> prayers = new()
    {
        ["spell_healinghand"] = Spell(-24, chance => new Mix
        {
            Played(chance, 0.11f, 7, 9, 11, 14), { Choir(chance, 1.9f, "oa", 0, 4), -6 },
            { Air.Blow(1.4f, share => Signal.Glide(share, 500, 1500), 1, Signal.Hump(0.5f), chance), -17 },
        }),
        ["spell_armourofrighteousness"] = Spell(-23, chance => new Mix
        {
            { Choir(chance, 2, "oa", -3, 0, 4), -3 }, { Things.Bell(Note(7), 2).Ring(Force.Soft(0.4f), 1.8f), -7, 0.62f },
            { Plate(chance), -9, 0.1f }, { Plate(chance), -7, 0.36f }, { Plate(chance), -4, 0.62f },
        }),
        ["spell_shieldoffaith"] = Spell(-25, chance => new Mix
        {
            Hum(Note(7), chance), { Hum(Note(11), chance), -1, 0.22f }, { Hum(Note(14), chance), -3, 0.44f },
            { Things.Bell(Note(0), 2).Ring(Force.Soft(0.6f), 1.6f), -6, 0.5f },
        }),
        ["spell_heartsofsteel"] = Spell(-23, chance => new Mix
        {
            { Heartbeat(chance), -1 }, { Heartbeat(chance), 0, 0.62f }, { Choir(chance, 1.9f, "oa", -3, 1, 4), -3, 0.1f },
            { Things.Iron(chance).Ring(Force.Hard(0.2f, chance), 0.6f), -12, 0.62f },
        }),
        ["spell_tovrinhammer"] = Spell(-22, chance => new Mix
        {
            { Things.Blade(chance, 900).Ring(Force.Hard(0.25f, chance), 1.2f), -4 }, { Things.Knock(chance, 1.8f, 0.4f, -3), 0 },
            { Things.Bell(Note(4), 2.4f).Ring(Force.Soft(0.5f), 2), -4 }, { Boom(chance, 98), -5 },
        }),
        ["spell_soulfire"] = Spell(-21, chance => new Mix
        {
            Fire(chance), { Choir(chance, 1.7f, "aa", 0, 4, 7), -2 }, { Things.Bell(Note(7), 2).Ring(Force.Soft(0.4f), 1.6f), -7 },
        }),
        ["spell_karvesh"] = Spell(-24, chance => new Mix
        {
            { Rolled(chance, 0.9f, 7, 150), -3 }, { Choir(chance, 1.6f, "ua", -7, -3), -2, 0.1f }, { Played(chance, 0.06f, 4, 7, 8, 11), -7, 0.85f },
        }),
        ["spell_eyeofgod"] = Spell(-25, chance => new Mix
        {
            { Things.Bell(Note(11), 2.6f).Ring(Force.Soft(0.5f), 2.4f), 0 }, { Choir(chance, 2.2f, "uo", 4, 5), -6 },
            { Air.Blow(1.8f, share => 2600 + 500 * MathF.Sin(7 * share), 4, Signal.Hump(0.5f), chance), -16 },
        }),
    };

    /// <summary>
    /// Fixes two variants for every spell. The maker gets no variant number, so the two differ by
    /// chance alone. It runs while the static tables are being filled and must not read any of
    /// them, as their order across a partial class isn't certain.
    /// </summary>
    static Effect Spell(float loudness, Func<ChanceSource, float[]> make) => new(2, loudness, -8, make);

    /// <summary>A music box plays these notes one after the other.</summary>
    static float[] Played(ChanceSource chance, float gap, params int[] notes)
    {
        var played = new Mix();
        // Each note is 1 dB softer than the one before. Without notes the Mix stays empty.
        for (int i = 0; i < notes.Length; i++) played.Add(Things.Tongue(Note(notes[i])).Ring(Force.Soft(0.3f), 1.4f), -i, gap * i * chance.About(0.1f));
        return played;
    }

    static float[] Choir(ChanceSource chance, float seconds, string vowels, params int[] notes)
    {
        var choir = new Mix();
        // High notes would stand out, so they are held back by half a decibel per step above 0:
        // note 4 gets -2, note 7 gets -3.5, and -3 stays at 0.
        foreach (int note in notes)
            choir.Add(Throat.Sing(seconds, _ => Note(note), vowels, Signal.Hump(0.35f, 1.4f), chance, roughness: 0.008f), -0.5f * Math.Max(0, note));
        return choir;
    }

    static float[] Plate(ChanceSource chance) => Things.Armour(chance).Ring(Force.Hard(0.2f, chance), 0.6f);

    /// <summary>
    /// The second beat is lower, weaker and 0.17 s late. Callers who repeat the pair 0.62 s later
    /// leave the longer pause that makes it a heart.
    /// </summary>
    static float[] Heartbeat(ChanceSource chance) => new Mix { Boom(chance, 82), { Boom(chance, 74), -4, 0.17f }, { Things.Knock(chance, 2.2f, 0.7f), -10 } };

    /// <summary>A drum, struck quicker and harder.</summary>
    static float[] Rolled(ChanceSource chance, float seconds, int strokes, float hertz)
    {
        var roll = new Mix();
        // The root crowds the strokes towards the end: 7 strokes in 0.9 s start at 0, 0.34 and
        // 0.48, and the last two at 0.76 and 0.83. Levels climb from -10.5 to -1.5 dB. The cast
        // matters, as whole numbers would divide to 0 and put all strokes at the start.
        for (int i = 0; i < strokes; i++)
            roll.Add(Things.Drum(hertz, chance, 0.3f).Ring(Force.Soft(0.9f), 0.5f), 1.5f * (i - strokes), seconds * MathF.Sqrt(i / (float)strokes));
        return roll;
    }
}
