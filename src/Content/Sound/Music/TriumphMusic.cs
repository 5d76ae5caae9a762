/*
 * Lays out 24 bars in three passes of an eight-bar tune, then adds a closing chord. Record walks
 * the bars for lute, drums, choir and bells, then the notes of the two melodies, and places each
 * sound by its time in seconds in one shared Performance. Bar numbers at or past Procession and
 * Together decide who joins, so moving either shifts several players at once.
 */
namespace Korvessa.Content;

/// <summary>
/// The end of a campaign, played once: the camp's theme comes home. It begins alone on the music box, gets its second voice
/// and a drum, and at last everybody plays it, over the bells of the empty city.
/// </summary>
static class TriumphMusic
{
    /// <summary>
    /// At 84 beats a minute a step lasts about 0.357 seconds and a bar of six about 2.14.
    /// </summary>
    const float Beat = 60 / 84f, Step = Beat / 2, Bar = 6 * Step;
    const int Bars = 24, Procession = 8, Together = 16;

    /// <summary>
    /// Each bar's lengths must add up to six steps, 48 in all, because the next pass starts exactly
    /// Procession bars later whatever the text says.
    /// </summary>
    const string Theme = "1:3 3 2 1 | 5:4 4:2 | 3:3 4 5:2 | 7:2 6 5 4:2 | 5:3 3 4 5 | 1':3 7 6:2 | 5:3 4 2:2 | 1:6";
    const string Second = "1:3 1 7, 1 | 3:4 2:2 | 1:3 2 3:2 | 5:2 4 3 2:2 | 3:3 1 2 3 | 6:3 5 4:2 | 3:3 2 7,:2 | 1:6";

    /// <summary>The degree on which each bar's chord stands; the last phrase finds new ones for the old tune.</summary>
    const string Chords = "11371451" + "14371451" + "16431451";

    static readonly int[] figure = [0, 4, 7, 9, 7, 4];

    static float Hertz(int degree, int octave = 0) => Mode.Dorian.Hertz(degree, octave);

    /// <summary>
    /// Digits from 5 up drop seven degrees, so roots stay between -3 and 3 and the accompaniment
    /// keeps its register: '4' gives 3, '5' gives 4 - 7 = -3.
    /// </summary>
    static int Root(int bar) => Chords[bar] - '1' - (Chords[bar] >= '5' ? 7 : 0);

    public static SoundClip Record()
    {
        // The extra bar holds the closing chord, which starts at Bars * Bar.
        var players = new Performance((Bars + 1) * Bar, 31);
        for (int bar = 0; bar < Bars; bar++)
        {
            PlayLute(players, bar);
            if (bar >= Procession) PlayDrums(players, bar);
            if (bar >= Together) PlayChoir(players, bar);
            float hertz = Hertz(Root(bar), bar < Together ? -1 : 0);
            if (bar % 4 == 0) players.Play(bar * Bar, 0.2f, bar < Together ? -12 : -7, _ => Instruments.Bell(hertz));
        }
        foreach (var note in Tune.Read(Theme))
        {
            float at = note.At * Step, length = note.Length * Step * 0.94f;
            // The music box yields 2 dB with each pass: -2, -4, -6.
            for (int phrase = 0; phrase < 3; phrase++)
                players.Play(at + phrase * Procession * Bar, 0.3f, -2 - 2 * phrase, chance => Instruments.MusicBox(Hertz(note.Degree, 1), 0.7f, chance));
            foreach (int from in new[] { Procession, Together })
                players.Play(at + from * Bar, 0.1f, -1, chance => Winds.Flute(Hertz(note.Degree, from == Together ? 1 : 0), length, 0.75f, chance),
                    loose: 0.012f);
            // The wheel is given Beat, so it turns once per beat and its swell agrees with the
            // pulse.
            players.Play(at + Together * Bar, -0.3f, -5, chance => Winds.HurdyGurdy(Hertz(note.Degree), length, 0.6f, Beat, chance, 0.04f, 0.1f));
        }
        foreach (var note in Tune.Read(Second))
            players.Play(Together * Bar + note.At * Step, 0.45f, -6, chance => Winds.Flute(Hertz(note.Degree), note.Length * Step * 0.94f, 0.65f, chance),
                loose: 0.012f);
        PlayEnding(players);
        return players.Record(loudness: -18, echo: -7, decay: 2.2f);
    }

    static void PlayLute(Performance players, int bar)
    {
        int root = Root(bar);
        for (int step = 0; step < 6; step++)
        {
            float strength = step == 0 ? 0.75f : 0.42f;
            int degree = root + figure[step];
            // Stronger notes also get more level: 0.75 gives -2.25 dB, 0.42 about -5.2.
            players.Play(bar * Bar + step * Step, -0.3f + 0.05f * step, -9 + 9 * strength, chance => Instruments.Lute(Hertz(degree, -1), strength, chance));
        }
        players.Play(bar * Bar, -0.1f, -5, chance => Instruments.Lute(Hertz(root, -2), 0.6f, chance, 3));
    }

    static void PlayDrums(Performance players, int bar)
    {
        bool all = bar >= Together;
        players.Play(bar * Bar, 0.1f, all ? -3 : -7, chance => Instruments.Drum(82, all ? 0.8f : 0.5f, chance, 0.7f));
        players.Play(bar * Bar + 4 * Step, 0.15f, all ? -8 : -13, chance => Instruments.Drum(124, 0.4f, chance, 0.3f));
        // Twelve half-step strokes fill the bar before everybody enters, climbing from -20 to -5.7
        // dB.
        if (bar == Together - 1)
            for (int i = 0; i < 12; i++) players.Play(bar * Bar + i * Step / 2, 0.15f, -20 + 1.3f * i, chance => Instruments.Drum(110, 0.5f, chance, 0.3f));
    }

    static void PlayChoir(Performance players, int bar)
    {
        // Root and fifth sit left and right, at -0.35 and 0.33; each lasts 1.05 bars to overlap
        // the next chord.
        foreach (int fifth in new[] { 0, 4 })
            players.Play(bar * Bar, -0.35f + 0.17f * fifth, -10, chance => Instruments.Choir(Hertz(Root(bar) + fifth, -1), Bar * 1.05f, chance), loose: 0.015f);
    }

    static void PlayEnding(Performance players)
    {
        int[] chord = [-7, 0, 4, 7, 9];
        for (int i = 0; i < chord.Length; i++)
        {
            int degree = chord[i];
            // A tenth of a second between strings makes a strum, low to high and left to right.
            players.Play(Bars * Bar + 0.1f * i, -0.3f + 0.15f * i, -3, chance => Instruments.Lute(Hertz(degree, -1), 0.6f, chance, 4));
        }
        players.Play(Bars * Bar, 0, -5, _ => Instruments.Bell(Hertz(0)));
    }
}
