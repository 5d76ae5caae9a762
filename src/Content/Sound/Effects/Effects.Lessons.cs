namespace Korvessa.Content;

static partial class Effects
{
    /// <summary>What a newcomer hears in the first hour: somebody has something to say, to ask, or is content.</summary>
    static readonly Dictionary<string, Effect> lessons = new()
    {
        ["guide_speaks"] = new(3, -32, -14, chance => new Mix // he raps on the table
        {
            { Things.Knock(chance, 1.15f, 0.4f, -8, -16), -2 }, { Things.Knock(chance, 1.05f, 0.4f, -8, -16), 0, 0.13f * chance.About(0.1f) },
            { Air.Slap(0.04f, 900, 500, chance), -12, 0.13f },
        }),
        ["task_given"] = new(2, -34, -12, chance => new Mix // a candle is lit
        {
            { Air.Blow(0.26f, share => Signal.Glide(share, 2600, 900), 1.2f, Signal.Hump(0.15f), chance), -5 },
            { Things.Glass(Note(7), chance).Ring(Force.Soft(0.5f), 0.8f), -4, 0.1f }, { Things.Knock(chance, 0.8f, 0.4f), -8, 0.02f },
        }),
        ["lesson_learnt"] = new(1, -29, -9, chance =>
        {
            var content = new Mix { { Things.Knock(chance, 1.3f, 0.5f, -6, -12), -6 } };
            int[] steps = [2, 4, 7];
            for (int i = 0; i < steps.Length; i++) content.Add(Things.Bell(Note(steps[i]), 1.1f).Ring(Force.Soft(0.4f), 1), -3 - i, 0.05f + 0.13f * i);
            return content;
        }),
    };
}
