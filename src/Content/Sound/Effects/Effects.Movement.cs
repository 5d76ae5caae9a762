namespace Korvessa.Content;

static partial class Effects
{
    static readonly Dictionary<string, Effect> movement = new()
    {
        // Left is 9% lower than right, so that a walk is tick-tock.
        ["walk_left"] = new(5, -34, -13, chance => Step(chance, 0.96f, 0.052f, -3)),
        ["walk_right"] = new(5, -34, -13, chance => Step(chance, 1.05f, 0.045f, -3)),
        ["run_left"] = new(4, -31, -13, chance => Step(chance, 0.94f, 0.021f, -7)),
        ["run_right"] = new(4, -31, -13, chance => Step(chance, 1.03f, 0.018f, -7)),
        ["fall"] = new(5, -24, -11, Fall),
        ["swing_light"] = new(4, -33, -17, chance => Swing(chance, 0.24f, 1)),
        ["swing_heavy"] = new(4, -31, -17, chance => Swing(chance, 0.36f, 0.62f)),
    };

    /// <summary>The base lands on one edge, then rocks onto the other.</summary>
    static float[] Step(ChanceSource chance, float pitch, float gap, float second) => new Mix
    {
        Things.Knock(chance, chance.Range(0.9f, 1.08f) / pitch, chance.Range(0.16f, 0.28f), -10, chance.Range(-9f, -5f)),
        {
            Things.Knock(chance, chance.Range(1.04f, 1.2f) / pitch, chance.Range(0.28f, 0.42f), -6, chance.Range(-12f, -8f)),
            second + chance.Range(-2.5f, 1f), gap * chance.About(0.25f)
        },
    };

    /// <summary>A piece topples, bounces on head and base in turn, ever faster, and rolls a little on its round base.</summary>
    static float[] Fall(ChanceSource chance)
    {
        float side = chance.Range(1.35f, 1.6f), head = chance.Range(0.9f, 1.1f), rim = chance.Range(0.7f, 0.85f);
        var fall = new Mix { Things.Knock(chance, side, 0.35f, -4, -9) };
        float at = 0, level = 0;
        bool onHead = true;
        for (float gap = chance.Range(0.10f, 0.15f); gap > 0.018f; gap *= chance.Range(0.64f, 0.76f), onHead = !onHead)
        {
            at += gap * chance.About(0.12f);
            level -= chance.Range(2.5f, 5f);
            fall.Add(Things.Knock(chance, onHead ? head : rim, chance.Range(0.18f, 0.3f)), level, at);
        }
        at += chance.Range(0.03f, 0.07f);
        level = Math.Min(level, -15);
        for (float gap = 0.032f; gap < 0.09f; gap *= 1.17f)
        {
            at += gap * chance.About(0.2f);
            fall.Add(Things.Knock(chance, rim, 0.25f), level -= 1.6f, at);
        }
        return fall;
    }

    static float[] Swing(ChanceSource chance, float seconds, float pitch)
    {
        float top = chance.Range(780f, 1350f) * pitch, peak = chance.Range(0.48f, 0.66f);
        seconds *= chance.About(0.12f);
        return new Mix
        {
            Air.Blow(seconds, Rush, 2.6f, Signal.Hump(peak, 2.4f), chance),
            { Air.Blow(seconds, share => 2.3f * Rush(share), 1.2f, Signal.Hump(peak, 4), chance), -10 },
        };

        float Rush(float share) => share < peak
            ? Signal.Glide(share / peak, 0.35f * top, top) : Signal.Glide((share - peak) / (1 - peak), top, 0.5f * top);
    }
}
