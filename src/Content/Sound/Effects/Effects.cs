namespace Korvessa.Content;

/// <summary>The recipes of all short sounds. What has a pitch uses the notes of the music, so it never clashes with it.</summary>
static partial class Effects
{
    public static IEnumerable<KeyValuePair<string, Effect>> All =>
        [.. cues, .. movement, .. Hits(), .. weapons, .. magic, .. prayers, .. curses, .. tricks, .. events, .. city, .. lessons, .. OfTribes()];

    static float Note(int degree) => Mode.Dorian.Hertz(degree);

    /// <summary>A big drum struck with a soft mallet.</summary>
    static float[] Boom(ChanceSource chance, float hertz) => Things.Drum(hertz, chance, 0.8f).Ring(Force.Soft(1.1f), 1.4f);
}
