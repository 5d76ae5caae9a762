/*
 * Composes sounds by layering struck bodies and blown noise, each entry pairing its recipe with a
 * number of variants, a loudness and an echo. Building the table computes no samples; that happens
 * when an effect's Make is called, as Effect.Finish does before adding room and loudness. Finish
 * seeds the chances from name and variant, so the same pair repeats the same draws. Layers draw
 * from one source in turn: an added or moved draw changes those after it.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>The crier, his map, and what a battle has brought.</summary>
    static readonly Dictionary<string, Effect> city = new()
    {
        ["crier_bell"] = new(2, -27, -8, chance =>
        {
            var bell = new Mix();
            // Strokes fall near 0, 0.21, 0.42 and 0.63; the jitter is a factor, so the first stays
            // at exactly 0.
            for (int i = 0; i < 4; i++)
                bell.Add(Things.Bell(Note(4) * (i % 2 == 0 ? 1 : 1.004f), 1.6f).Ring(Force.Hard(0.3f, chance), 1.5f), i % 2 == 0 ? -2 : -5,
                    0.21f * i * chance.About(0.05f));
            return bell;
        }),
        ["map_unfolds"] = new(2, -33, -16, chance =>
        {
            var sheet = new Mix();
            foreach (float at in new[] { 0, 0.16f, 0.34f })
            {
                sheet.Add(Air.Blow(0.17f * chance.About(0.2f), share => Signal.Glide(share, 700, 2400), 1.1f, Signal.Hump(0.3f), chance), -1, at);
                // The knock comes as its rustle of about 0.17 s runs out: at 0.13, 0.29 and 0.47.
                sheet.Add(Things.Knock(chance, 0.8f, 0.5f, -12, -14), -9, at + 0.13f);
            }
            return sheet;
        }),
        ["flag_stands"] = new(3, -28, -14, chance => new Mix
        {
            { Air.Blow(0.2f, share => Signal.Glide(share, 1700, 500), 1, Signal.Hump(0.6f), chance), -9 }, // cloth in the air
            { Things.Knock(chance, 1.3f, 0.3f, -5, -10), 0, 0.2f }, { Things.Thump(240, 170, 0.03f, 0.1f), -5, 0.2f },
        }),
        ["reward"] = new(1, -27, -8, chance =>
        {
            var reward = new Mix { { Hum(Note(7), chance), -3 } };
            int[] steps = [0, 2, 4, 7];
            // Gives notes 7, 9, 11 and 14 at 0, 0.11, 0.22 and 0.33, so that the bell at 0.44
            // lands on the next beat.
            for (int i = 0; i < steps.Length; i++) reward.Add(Things.Glass(Note(7 + steps[i]), chance).Ring(Force.Soft(0.3f), 0.9f), -4, 0.11f * i);
            reward.Add(Things.Bell(Note(7), 2).Ring(Force.Soft(0.4f), 1.8f), -8, 0.44f);
            return reward;
        }),
        ["line_written"] = new(4, -40, -18, chance => new Mix
        {
            { Air.Blow(0.05f * chance.About(0.3f), _ => chance.Range(2200f, 2900f), 1, Signal.Hump(0.3f), chance), 0 },
            { Air.Blow(0.07f * chance.About(0.3f), _ => chance.Range(2000f, 2600f), 1, Signal.Hump(0.5f), chance), -2, 0.07f },
        }),
        ["level_gained"] = new(1, -26, -9, chance =>
        {
            var glad = new Mix { { Things.Knock(chance, 1.7f, 0.5f, -3, -12), -4 } };
            int[] steps = [0, 4, 7];
            for (int i = 0; i < steps.Length; i++) glad.Add(Things.Bell(Note(steps[i]), 1.4f).Ring(Force.Soft(0.3f), 1.3f), -3 - i, 0.06f + 0.1f * i);
            return glad;
        }),
        ["one_is_missing"] = new(1, -26, -5, chance => new Mix
        {
            { Things.Bell(Note(-7), 5).Ring(Force.Soft(1), 4), 0 }, { Boom(chance, 73), -8 }, { Things.Bell(Note(-5), 4).Ring(Force.Soft(1), 3), -7, 1.1f },
        }),
        ["thread_of_fate"] = new(1, -29, -7, chance =>
        {
            var thread = new Mix { { Air.Blow(0.9f, share => Signal.Glide(share, 500, 1900), 0.8f, Signal.Hump(0.7f), chance), -9 } };
            // Whole-number division skips a step halfway: i + i / 3 gives 0, 1, 2, 4, 5, 6.
            for (int i = 0; i < 6; i++) thread.Add(Things.String(Note(i + i / 3), 0.2f, 0.5f, 1, chance).Ring(Force.Soft(0.2f), 1), -5 + 0.5f * i, 0.12f * i);
            return thread;
        }),
    };
}
