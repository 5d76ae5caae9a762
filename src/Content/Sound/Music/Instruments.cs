namespace Korvessa.Content;

/// <summary>What is plucked and struck. Strength runs from 0 to 1 and makes a note brighter, not only louder.</summary>
static class Instruments
{
    /// <summary>The small box of a lute: the knock under each note.</summary>
    static readonly Body luteBox = new Body()
        .Add(118, 0.5f, 0.11f).Add(212, 0.8f, 0.09f).Add(305, 0.6f, 0.07f).Add(430, 0.5f, 0.05f).Add(690, 0.35f, 0.035f);

    public static float[] Lute(float hertz, float strength, ChanceSource chance, float seconds = 2.2f, float place = 0.17f)
    {
        var pluck = Force.Soft(0.40f - 0.2f * strength, strength);
        var sound = Things.String(hertz, place * chance.About(0.1f), 4000 + 6000 * strength, 1, chance).Ring(pluck, seconds);
        sound.Add(luteBox.Ring(pluck, 0.2f), factor: 0.10f);
        var nail = Filter.Above(2000, Air.Blow(0.012f, _ => 4200, 0.6f, share => 1 - share, chance)); // leaves the string
        sound.Add(nail, factor: sound.Peak() * 0.10f * strength);
        return sound.Faded(0.08f);
    }

    /// <summary>Steel strings struck with small hammers.</summary>
    public static float[] Dulcimer(float hertz, float strength, ChanceSource chance) =>
        Things.String(hertz, 0.13f, 7000, 0.8f, chance).Ring(Force.Soft(0.2f, strength), 1.2f).Faded(0.1f);

    public static float[] MusicBox(float hertz, float strength, ChanceSource chance)
    {
        var sound = Things.Tongue(hertz).Ring(Force.Soft(0.3f, strength), 2.4f);
        sound.Add(Things.Figure(0.5f, chance).Ring(Force.Soft(0.25f, strength), 0.1f), factor: 0.03f);
        return sound.Faded(0.2f);
    }

    public static float[] Drum(float hertz, float strength, ChanceSource chance, float decay = 0.5f) =>
        Things.Drum(hertz * chance.About(0.01f), chance, decay).Ring(Force.Soft(2.2f - 1.4f * strength, strength), 1.8f * decay).Faded(0.05f);

    /// <summary>The rim of a frame drum: a dry tick of wood.</summary>
    public static float[] Rim(float strength, ChanceSource chance) => Things.Figure(0.72f, chance).Ring(Force.Soft(0.3f, strength), 0.15f);

    public static float[] Bell(float hertz) => Things.Bell(hertz).Ring(Force.Soft(1.8f), 5.5f).Faded(0.5f);

    /// <summary>Voices on one long breath.</summary>
    public static float[] Choir(float hertz, float seconds, ChanceSource chance) =>
        Throat.Sing(seconds, _ => hertz, "oa", Signal.Hump(0.15f, 0.6f), chance, breath: 0.03f);
}
