namespace Korvessa.Content;

/// <summary>The things that sound in this world: you hear the toy, not the war.</summary>
static class Things
{
    // A short thick bar has its partials closer together than a slim one, which has them at 1, 2.76, 5.4.
    static readonly float[] stubby = [1, 1.38f, 1.98f, 2.43f, 2.83f, 3.35f, 3.9f, 4.6f, 5.4f, 6.3f, 7.4f, 8.8f],
        slim = [1, 2.756f, 5.404f, 8.933f, 13.34f], box = [1, 1.46f, 1.9f, 2.52f, 3.21f, 4.05f, 4.9f, 6.2f],
        disc = [1, 1.73f, 2.33f, 3.91f, 4.11f, 6.3f, 6.71f], skin = [1, 1.51f, 1.99f, 2.44f, 2.91f, 3.35f, 3.9f],
        bell = [0.5f, 1, 1.2f, 1.5f, 2, 2.51f, 2.67f, 3.01f, 4.17f, 5.43f];

    /// <summary>A wooden figure: its tock, and the click of the grain before it. Size 1 is a human.</summary>
    public static Body Figure(float size, ChanceSource chance) =>
        Body.Regular(Matter.Wood, 690 / size, stubby, -0.1f, chance, 0.035f)
            .With(Body.Ragged(Matter.Wood, 3600 / size, 14000, 48, 0.1f, chance));

    /// <summary>The shallow box under everything. It gives every blow its weight and makes all sounds one place.</summary>
    public static Body Tray(ChanceSource chance) => Body.Regular(Matter.Board, 124, box, -0.1f, chance, 0.012f);

    /// <summary>A cobble bedded in the tray hardly rings, but gives the tick.</summary>
    public static Body Cobble(ChanceSource chance) => Body.Ragged(Matter.Stone, 1700, 13000, 56, 0.1f, chance);

    public static Body Blade(ChanceSource chance, float lowest = 1150) => Body.Ragged(Matter.Tin, lowest, lowest * 6.2f, 26, 0.25f, chance);

    /// <summary>A hammer's head, a latch, a buckle.</summary>
    public static Body Iron(ChanceSource chance) => Body.Regular(Matter.Plate, 840, stubby, 0.9f, chance, 0.03f);

    public static Body Armour(ChanceSource chance) => Body.Ragged(Matter.Plate, 390, 4200, 30, 0.6f, chance);

    public static Body Coin(float hertz, ChanceSource chance) => Body.Regular(Matter.Coin, hertz, disc, 0.7f, chance, 0.015f);

    public static Body Glass(float hertz, ChanceSource chance) => Body.Regular(Matter.Glass, hertz, slim[..3], 1.5f, chance, 0.002f);

    public static Body Shaft(ChanceSource chance) => Body.Regular(Matter.Wood, chance.Range(150f, 185f), slim, 0.2f, chance, 0.01f);

    /// <summary>The hum lies an octave below the note that is heard, and the minor third above it makes the colour dark.</summary>
    public static Body Bell(float hertz, float decay = 5)
    {
        var body = new Body();
        foreach (float ratio in bell)
        {
            float strength = ratio < 1 ? 0.5f : MathF.Pow(ratio, -1.15f), ringing = 1.3f * decay / MathF.Pow(ratio + 0.4f, 1.1f);
            body.Add(hertz * ratio, strength, ringing).Add(hertz * ratio * 1.0011f, 0.6f * strength, ringing); // no bell is quite round
        }
        return body;
    }

    /// <summary>A skin over air, and the slap of the hand.</summary>
    public static Body Drum(float hertz, ChanceSource chance, float decay = 0.55f)
    {
        var body = new Body().Add(hertz * 4.7f, 0.12f, 0.05f).Add(hertz * 6.1f, 0.1f, 0.04f).Add(hertz * 8.3f, 0.08f, 0.03f);
        foreach (float ratio in skin)
            body.Add(hertz * ratio * chance.About(0.006f), MathF.Pow(ratio, -0.9f), decay / MathF.Pow(ratio, 0.9f));
        return body;
    }

    /// <summary>A plucked string. It swings in two planes, a hair apart in pitch, which gives the slow shimmer.</summary>
    /// <param name="place">Where it is plucked, as a share of its length.</param>
    /// <param name="bright">The pitch above which partials are weak.</param>
    public static Body String(float hertz, float place, float bright, float decay, ChanceSource chance)
    {
        var body = new Body();
        for (int n = 1; n < 60 && hertz * n < 10000; n++)
        {
            float pitch = hertz * n * MathF.Sqrt(1 + 4e-5f * n * n); // a little stiff
            float ringing = 6.91f * decay / (1.1f + 0.0042f * pitch + 2.2e-6f * pitch * pitch);
            float strength = MathF.Sin(MathF.PI * n * place) * MathF.Pow(n, -0.65f) * MathF.Exp(-pitch / bright);
            body.Add(pitch, 0.7f * strength, ringing).Add(pitch * 1.0006f, 0.4f * strength * chance.About(0.3f), 1.6f * ringing);
        }
        return body;
    }

    /// <summary>One steel tongue of a music box.</summary>
    public static Body Tongue(float hertz) => new Body()
        .Add(hertz, 1, 1.5f * MathF.Sqrt(600 / hertz)).Add(hertz * 1.0008f, 0.35f, 1.1f)
        .Add(hertz * 6.27f, 0.10f, 0.16f).Add(hertz * 17.5f, 0.02f, 0.04f);

    /// <summary>One wooden thing meeting the ground: its own ring, the weight of the tray, the tick of the stone.</summary>
    /// <param name="touch">Milliseconds: above 0.5 everything sounds like felt.</param>
    public static float[] Knock(ChanceSource chance, float size, float touch, float weight = -9, float tick = -8)
    {
        var force = Force.Hard(touch, chance);
        return new Mix
        {
            Figure(size, chance).Ring(force, 0.35f),
            { Tray(chance).Ring(force, 0.35f), weight },
            { Cobble(chance).Ring(force, 0.06f), tick },
        };
    }

    /// <summary>A low tone that slides while it dies: a barrel's thump, a tap on a table.</summary>
    public static float[] Thump(float from, float to, float slide, float decay)
    {
        var sound = new float[Signal.Length(decay * 1.2f)];
        float phase = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            float time = i / (float)Signal.Rate;
            phase += (to + (from - to) * MathF.Exp(-time / slide)) / Signal.Rate;
            sound[i] = MathF.Sin(MathF.Tau * phase) * MathF.Exp(-6.91f * time / decay) * Math.Min(1, time * 600);
        }
        return sound;
    }
}
