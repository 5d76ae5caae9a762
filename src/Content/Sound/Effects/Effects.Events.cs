/*
 * Builds the longer sounds for single moments, and one fire that is marked to loop. Short recipes
 * stand in the dictionary itself, while Chest, Ritual and Burning are methods that it refers to by
 * name. They place their layers in a Mix by level and start in seconds, and several layers meet at
 * one moment because the same time is used for each.
 */
namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>What happens once in a battle or a camp.</summary>
    static readonly Dictionary<string, Effect> events = new()
    {
        ["chest"] = new(2, -25, -11, Chest),
        ["battle_start"] = new(1, -20, -7, chance =>
        {
            var start = new Mix { { Things.Bell(Note(0), 4.5f).Ring(Force.Soft(0.6f), 3.6f), -5, 0.9f } };
            // The gaps halve from 0.45 to 0.225 seconds, and the last beat is the loudest. It
            // falls at 0.9, where the bell above starts, so the two times must move together.
            foreach (var (at, level) in new (float, float)[] { (0, -4), (0.45f, -8), (0.675f, -6), (0.9f, 0) })
            {
                start.Add(Boom(chance, 98), level, at);
                start.Add(Things.Knock(chance, 1.7f, 0.35f), level - 5, at);
            }
            return start;
        }),
        ["result"] = new(1, -20, -7, chance =>
        {
            var result = new Mix();
            float at = 0;
            // Nine beats swell from -20 to -7.2. The varied gaps are summed in a variable that
            // outlives the loop, so it ends one gap after the last beat, at about 0.77 seconds,
            // where the closing drum and the bells fall.
            for (int i = 0; i < 9; i++, at += 0.085f * chance.About(0.06f)) result.Add(Boom(chance, 124), -20 + 1.6f * i, at);
            result.Add(Boom(chance, 98), 0, at);
            foreach (int note in new[] { 0, 4, 7 }) result.Add(Things.Bell(Note(note), 3.4f).Ring(Force.Soft(0.5f), 3), -7 - 0.4f * note, at);
            return result;
        }),
        ["ritual"] = new(1, -21, -6, Ritual),
        ["burning"] = new(1, -39, -14, Burning) { Loops = true },
    };

    /// <summary>A latch, then the lid: wood that sticks and slips, quicker and quicker.</summary>
    static float[] Chest(ChanceSource chance)
    {
        var creak = new Force(0.7f);
        float slips = chance.Range(48f, 62f);
        // The rate climbs by 75 over the creak: starting from 55 a second, the gaps shrink from
        // about 18 to 8 milliseconds.
        for (float at = 0.01f; at < 0.6f; at += chance.About(0.10f) / (slips + 75 * at / 0.6f))
            creak.Push(at, 0.25f, chance.Range(0.5f, 1f) * MathF.Sin(MathF.PI * at / 0.6f));
        // The creak starts at 0.14 and its last push comes before 0.74, so the lid at 0.82 falls
        // after the wood has stopped slipping.
        return new Mix
        {
            { Things.Iron(chance).Ring(Force.Hard(0.15f, chance), 0.2f), -7 },
            { Things.Knock(chance, 1.2f, 0.3f), -5, 0.02f },
            { Things.Figure(1.75f, chance).Ring(creak, 0.8f), -6, 0.14f },
            { Things.Knock(chance, 1.8f, 0.4f, -3), 0, 0.82f },
        };
    }

    /// <summary>A choir in bare fifths, one step up and down, over a bell and a last drum.</summary>
    static float[] Ritual(ChanceSource chance)
    {
        var ritual = new Mix { { Things.Bell(Note(-3)).Ring(Force.Soft(0.8f), 5.5f), -6 }, { Boom(chance, 86), -1, 3.1f } };
        string vowels = "oa";
        // Each phrase outlasts the start of the next by 0.1 or 0.2 seconds, so the choir never
        // falls silent. The last one starts with the drum at 3.1.
        foreach (var (at, degree, seconds) in new (float, int, float)[] { (0, 0, 1.5f), (1.3f, 0, 1), (2.2f, 1, 1), (3.1f, 0, 2.5f) })
        {
            float root = Mode.Phrygian.Hertz(degree, -1);
            // The second voice is 0.4 percent sharp and beats slowly against the first. The others
            // sing an octave below and a fifth above.
            foreach (var (ratio, level) in new (float, float)[] { (1, 0), (1.004f, -2), (0.5f, -6), (1.5f, -7) })
                ritual.Add(Throat.Sing(seconds, _ => root * ratio, vowels, Signal.Hump(0.25f, 0.8f), chance), level, at);
            vowels = vowels == "oa" ? "ua" : "oa";
        }
        return ritual;
    }

    /// <summary>A small fire that nobody minds: a breath of flame, and sparks now and then.</summary>
    static float[] Burning(ChanceSource chance)
    {
        const float seconds = 9.5f;
        var fire = new Mix
        {
            { Air.Blow(seconds, share => 330 + 60 * MathF.Sin(19 * share), 0.6f, share => 0.8f + 0.2f * MathF.Sin(31 * share), chance), -16 },
        };
        // Sparks stop starting 0.2 seconds before the end and ring for 0.06, so none is cut where
        // the loop closes.
        for (float at = 0; at < seconds - 0.2f; at += chance.Range(0.01f, 0.16f))
            fire.Add(Things.Figure(chance.Range(0.2f, 0.7f), chance).Ring(Force.Soft(chance.Range(0.1f, 0.25f)), 0.06f), chance.Range(-22f, -2f), at);
        return fire;
    }
}
