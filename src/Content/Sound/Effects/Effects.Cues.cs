/*
 * Builds the short interface sounds from recipes kept by name. An entry holds a few numbers and a
 * function of a chance source, so filling the dictionary synthesises nothing, and the random draws
 * happen when a recipe is called. A recipe lays its sounds into a Mix, where an entry gives the
 * sound, then its level, then its start in seconds, of which the last two may be left out. Press,
 * Thread and Hum supply ready parts for such mixes. Entries are assigned by key, so a name written
 * twice would keep the later recipe without any error.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>What the interface says, under the names by which its controls call them: short, dry, wood and paper.</summary>
    static readonly Dictionary<string, Effect> cues = new()
    {
        ["focus"] = new(3, -42, -18, chance => new Mix
        {
            { Things.Figure(chance.Range(0.42f, 0.5f), chance).Ring(Force.Hard(0.2f, chance), 0.1f), 0 },
            { Air.Blow(0.012f, _ => 1800, 1, Signal.Hump(0.2f), chance), -6 },
            { Things.Thump(430, 420, 0.01f, 0.03f), -5 },
        }),
        ["press"] = new(3, -35, -18, chance => Press(chance, 245, 235)),
        ["main"] = new(3, -32, -16, chance => new Mix
        {
            Press(chance, 220, 190),
            { Air.Slap(0.09f, 560, 300, chance), -4, 0.012f }, // a seal pressed into wax
        }),
        ["back"] = new(3, -35, -18, chance => Press(chance, 260, 180)),
        ["refused"] = new(2, -36, -20, chance => new Mix
        {
            Things.Knock(chance, 1.35f, 0.5f, -10, -20), { Things.Thump(330, 290, 0.02f, 0.07f), -5 },
            { Things.Knock(chance, 1.5f, 0.5f, -10, -20), -2, 0.09f }, { Things.Thump(300, 260, 0.02f, 0.07f), -7, 0.09f },
        }),
        ["card"] = new(4, -38, -18, chance => new Mix
        {
            { Air.Blow(0.07f * chance.About(0.2f), share => Signal.Glide(share, 900, 1900), 1.1f, Signal.Hump(0.35f), chance), 0 },
            { Things.Knock(chance, 0.9f, 0.6f, -12, -12), -10, 0.055f },
        }),
        ["dialog"] = new(1, -32, -14, chance => new Mix
        {
            { Things.Drum(262, chance, 0.2f).Ring(Force.Soft(0.7f), 0.3f), -3 }, Things.Knock(chance, 1.1f, 0.4f, -10, -16),
            { Air.Slap(0.03f, 1200, 500, chance), -8 },
        }),
        ["my_turn"] = new(4, -32, -10, chance => new Mix // a handbell, which nobody ever rings twice alike
        {
            Things.Bell(Note(11), 1.2f).Ring(Force.Soft(chance.Range(0.24f, 0.4f)), 1.2f), { Things.Glass(Note(11), chance).Ring(Force.Soft(0.3f), 0.5f), -14 },
            { Things.Bell(Note(11), 1.1f).Ring(Force.Soft(0.25f), 0.9f), chance.Range(-16f, -8f), chance.Range(0.1f, 0.17f) },
        }),
        ["enemy_turn"] = new(4, -31, -12, chance =>
        {
            // Both values are drawn before the mix is built because the second drum and the second
            // knock must share one start. The second drum lies between 222 and 242 hertz, so it is
            // always lower than the first at 262.
            float second = chance.Range(0.15f, 0.23f), low = chance.Range(222f, 242f);
            return new Mix
            {
                { Things.Drum(262, chance, 0.3f).Ring(Force.Soft(0.8f), 0.6f), -2 }, { Things.Knock(chance, chance.Range(1.3f, 1.5f), 0.45f, -10, -14), 0 },
                { Things.Drum(low, chance, 0.3f).Ring(Force.Soft(0.8f), 0.5f), -5, second }, { Things.Knock(chance, 1.5f, 0.45f, -10, -14), -3, second },
            };
        }),
        ["coins"] = new(4, -32, -15, chance =>
        {
            var coins = new Mix();
            // Four coins fall about 0.04 seconds apart, each 1.5 quieter than the one before, so
            // their levels run 0, -1.5, -3 and -4.5.
            for (int i = 0; i < 4; i++)
            {
                // The time is drawn once per coin, so that the coin and its knock land together.
                // For the first coin the product is zero whatever is drawn, so the sound starts
                // without a delay.
                float at = 0.04f * i * chance.About(0.25f);
                coins.Add(Things.Coin(chance.Range(3100f, 5200f) / 1.73f, chance).Ring(Force.Hard(0.2f, chance), 0.3f), -1.5f * i, at);
                // The knock stays 5 below its own coin all the way down, from -5 to -9.5.
                coins.Add(Things.Knock(chance, 0.6f, 0.25f), -5 - 1.5f * i, at);
            }
            return coins;
        }),
        ["equip"] = new(3, -31, -15, chance => new Mix
        {
            { Air.Blow(0.16f, share => Signal.Glide(share, 600, 1600), 0.9f, Signal.Hump(0.4f), chance), -3 },
            { Air.Blow(0.12f, _ => 1000, 0.9f, Signal.Hump(0.3f), chance), -5, 0.11f },
            { Things.Iron(chance).Ring(Force.Hard(0.2f, chance), 0.2f), -5, 0.19f },
            { Things.Knock(chance, 1, 0.35f), 0, 0.195f },
        }),
        ["stamp"] = new(2, -27, -12, chance => new Mix
        {
            Things.Knock(chance, chance.Range(1.6f, 1.9f), 0.55f, -3, -12), { Air.Slap(0.06f, 1500, 1500, chance), -8 },
        }),
        ["fate"] = new(2, -31, -9, chance => new Mix // a thread is drawn, and knotted
        {
            { Air.Blow(0.3f, share => Signal.Glide(share, 1300, 2900), 2, Signal.Hump(0.7f), chance), -9 },
            { Thread(7, chance), -3, 0.05f }, { Thread(9, chance), -2, 0.16f }, { Thread(11, chance), 0, 0.28f },
            { Things.Knock(chance, 0.7f, 0.3f), -8, 0.3f },
        }),
        ["healed"] = new(2, -30, -8, chance => new Mix // a long breath out, and a bell that means well
        {
            { Air.Blow(0.7f, share => Signal.Glide(share, 1500, 600), 1.4f, Signal.Hump(0.25f), chance), -9 },
            { Things.Bell(Note(4), 1.6f).Ring(Force.Soft(0.5f), 1.4f), 0, 0.22f }, { Things.Bell(Note(8), 1.4f).Ring(Force.Soft(0.5f), 1.2f), -5, 0.34f },
        }),
        ["offering"] = new(2, -29, -7, chance => new Mix // coins on stone, and the hand closes
        {
            { Things.Coin(2300, chance).Ring(Force.Hard(0.3f, chance), 0.4f), -4 },
            { Things.Coin(2750, chance).Ring(Force.Hard(0.2f, chance), 0.3f), -7, 0.07f },
            { Air.Blow(0.5f, share => Signal.Glide(share, 420, 260), 1.2f, Signal.Hump(0.6f), chance), -3, 0.3f },
            { Things.Drum(150, chance, 0.4f).Ring(Force.Soft(1), 0.6f), -2, 0.72f }, { Things.Knock(chance, 1.8f, 0.5f), -2, 0.72f },
        }),
        ["quellite_counted"] = new(1, -34, -7, chance => new Mix // only for quellite
        {
            { Hum(Note(11), chance), 0 }, { Hum(Note(11) * 1.5f, chance), -4, 0.03f },
        }),
    };

    /// <summary>
    /// The two pitches go straight to the thump and give a press its character: 245 to 235 hardly
    /// moves, while 260 to 180 falls clearly for "back". The knock's size is drawn anew on every
    /// call. The Mix is converted to samples on return, which lets "main" put a whole press into a
    /// mix of its own.
    /// </summary>
    static float[] Press(ChanceSource chance, float from, float to) => new Mix
    {
        Things.Knock(chance, chance.Range(0.58f, 0.68f), 0.26f, -16, -14), { Things.Thump(from, to, 0.015f, 0.045f), -3 },
    };

    /// <summary>
    /// One plucked string on a degree of the scale. It rings for 0.9 seconds, far longer than the
    /// 0.11 or 0.12 seconds between the threads of "fate", so degrees 7, 9 and 11 pile up into a
    /// chord.
    /// </summary>
    static float[] Thread(int degree, ChanceSource chance) => Things.String(Note(degree), 0.2f, 5000, 0.5f, chance).Ring(Force.Soft(0.25f), 0.9f);

    /// <summary>Glass rubbed, not struck: it comes slowly.</summary>
    static float[] Hum(float hertz, ChanceSource chance)
    {
        // The glass is rung first and shaped afterwards, so the swell below lies over the whole
        // ring, its attack included.
        var tone = Things.Glass(hertz, chance).Ring(Force.Soft(1.5f), 0.7f);
        var swell = Signal.Hump(0.45f);
        // The cast to float matters: dividing two integers would give zero for every sample and
        // hold the swell at its first value. The share runs from 0 to just below 1, and the
        // samples are changed in place.
        for (int i = 0; i < tone.Length; i++) tone[i] *= swell(i / (float)tone.Length);
        return tone;
    }
}
