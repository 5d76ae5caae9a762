/*
 * Lays out the piece on a Performance, with bars and steps turned into seconds. Record first goes
 * bar by bar through lute and drums, then adds drones every four bars, the tunes in blocks of
 * eight bars, a second voice under the middle block, two bells and a closing chord. The lute takes
 * its harmony from Chords by way of Root, while the melodies are read from strings by Tune. All
 * pitches pass through Hertz, which fixes the mode.
 */
namespace Korvessa.Content;

/// <summary>
/// The theme, which is played once: 32 bars of three beats in D Dorian. A lute breaks the chords, a music box and then a flute have the tune,
/// over a drone and, from the second phrase, a frame drum.
/// </summary>
static class CampMusic
{
    /// <summary>
    /// A step lasts about 0.33 s and a bar 1.96 s, so the 32 bars take about 62.6 s.
    /// </summary>
    const float Beat = 60 / 92f, Step = Beat / 2, Bar = 6 * Step;
    const int Bars = 32;

    /// <summary>
    /// The number after a colon is a length in steps, 1 if left out. Each bar must add up to 6, as
    /// 3 + 1 + 1 + 1 does in the first, and each string to eight bars, or the tune drifts from the
    /// chords.
    /// </summary>
    const string First = "1:3 3 2 1 | 5:4 4:2 | 3:3 4 5:2 | 2:2 4 2 7,:2 | 1:3 2 3 4 | 6:3 5 4:2 | 5:2 2:2 7,:2 | 1:6";
    const string Answer = "1:3 3 2 1 | 5:4 4:2 | 3:3 4 5:2 | 7:2 6 5 4:2 | 5:3 3 4 5 | 1':3 7 6:2 | 5:3 4 2:2 | 1:6";
    const string Middle = "5:3 4 5:2 | 7:4 4:2 | 6:3 5 4:2 | 5:2 3 2 1:2 | 3:3 4 5:2 | 4:3 2 7,:2 | 1:2 2 3 4:2 | 5:6";
    const string SecondVoice = "3:6 | 2:6 | 1:6 | 3:4 7,:2 | 7,:6 | 7,:6 | 1:3 7,:3 | 2:6";

    /// <summary>The degree on which each bar's chord stands.</summary>
    const string Chords = "11371451" + "11371451" + "37413715" + "11371451";

    /// <summary>
    /// Scale degrees above the chord's root, one per step: root, fifth, octave, the third above it,
    /// and back down. Seven degrees make an octave.
    /// </summary>
    static readonly int[] figure = [0, 4, 7, 9, 7, 4];

    public static SoundClip Record()
    {
        var players = new Performance(Bars * Bar, 11);
        for (int bar = 0; bar < Bars; bar++)
        {
            PlayLute(players, bar);
            PlayDrums(players, bar);
        }
        for (int bar = 0; bar < Bars; bar += 4) PlayDrone(players, bar);
        PlayTune(players, First, 0, box: true, flute: false);
        PlayTune(players, Answer, 8, box: false, flute: true);
        PlayTune(players, Middle, 16, box: false, flute: true);
        PlayTune(players, Answer, 24, box: true, flute: true);
        // Starts at bar 16, together with Middle, and lasts the same eight bars.
        foreach (var note in Tune.Read(SecondVoice))
            players.Play(16 * Bar + note.At * Step, 0.45f, -9, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree), note.Length * Step * 0.95f, 0.5f, Beat, chance, 0.12f, 0.2f));
        players.Play(0, 0, -13, _ => Instruments.Bell(Hertz(0)));
        players.Play(16 * Bar, 0, -13, _ => Instruments.Bell(Hertz(4, -1)));
        PlayEnding(players);
        return players.Record(loudness: -18, echo: -9, decay: 1.7f);
    }

    /// <summary>
    /// Degrees count from 0 here but from 1 in Chords, which is why Root subtracts '1'.
    /// </summary>
    static float Hertz(int degree, int octave = 0) => Mode.Dorian.Hertz(degree, octave);

    /// <summary>From the fifth on chords lie below the first, so that the bass stays in one hand.</summary>
    static int Root(int bar) => Chords[bar] - '1' - (Chords[bar] >= '5' ? 7 : 0);

    static void PlayLute(Performance players, int bar)
    {
        int root = Root(bar);
        for (int step = 0; step < 6; step++)
        {
            if (bar % 8 == 7 && (step == 3 || step == 5)) continue; // the phrase breathes
            // In the third bar of every four, the second half starts the figure again instead of
            // coming down. Bar 6 has chord 5, so its root is -3 and it plays -3, 1, 4, -3, 1, 4.
            int degree = root + figure[(step + (bar % 4 == 2 && step > 2 ? 3 : 0)) % 6];
            float strength = step == 0 ? 0.75f : step == 3 ? 0.5f : 0.38f;
            players.Play(bar * Bar + step * Step, -0.25f + 0.05f * step, -9 + 10 * strength, chance => Instruments.Lute(Hertz(degree, -1), strength, chance));
        }
        // The bass rings for 3 s, about a bar and a half, and so carries into the bar that has
        // none.
        if (bar % 2 == 0) players.Play(bar * Bar, -0.1f, -5, chance => Instruments.Lute(Hertz(root, -2), 0.6f, chance, 3));
    }

    static void PlayDrums(Performance players, int bar)
    {
        if (bar < 8) return;
        players.Play(bar * Bar, 0.1f, -7, chance => Instruments.Drum(92, 0.42f, chance));
        // The higher drum answers on the third beat of odd bars; the rim below joins from bar 16
        // but leaves out the last bar of every four.
        if (bar % 2 == 1) players.Play(bar * Bar + 4 * Step, 0.15f, -13, chance => Instruments.Drum(124, 0.35f, chance, 0.3f));
        if (bar >= 16 && bar % 4 != 3) players.Play(bar * Bar + 3 * Step, 0.3f, -18, chance => Instruments.Rim(0.5f, chance));
    }

    static void PlayDrone(Performance players, int bar)
    {
        // Subtracting the degree puts the fifth 4 dB under the root. Each note lasts the four bars
        // until the next call, and loose: 0 keeps the joins on time.
        foreach (int degree in new[] { 0, 4 })
            players.Play(bar * Bar, degree == 0 ? -0.5f : 0.5f, (bar < 8 ? -19 : -16) - degree, chance =>
                Winds.HurdyGurdy(Hertz(degree, -1), 4 * Bar, 0.5f, Beat, chance, 0.9f, 0.9f), loose: 0);
    }

    static void PlayTune(Performance players, string tune, int bar, bool box, bool flute)
    {
        foreach (var note in Tune.Read(tune))
        {
            // Note times count from the start of the tune, so bar shifts the whole string to its
            // place.
            float at = bar * Bar + note.At * Step;
            bool first = note.At % 6 == 0;
            // When the flute plays too, the box drops by 5 dB, to -5 on the first step of a bar
            // and -7 elsewhere, an octave above it.
            if (box)
                players.Play(at, 0.35f, (first ? 0 : -2) - (flute ? 5 : 0),
                    chance => Instruments.MusicBox(Hertz(note.Degree, 1), first ? 0.9f : 0.65f, chance));
            if (flute)
                players.Play(at, 0.12f, first ? -1 : -2, chance => Winds.Flute(Hertz(note.Degree), note.Length * Step * 0.93f, 0.7f, chance), loose: 0.012f);
        }
    }

    static void PlayEnding(Performance players)
    {
        float end = Bars * Bar;
        int[] chord = [-7, 0, 4, 7];
        for (int i = 0; i < chord.Length; i++)
        {
            // A copy for each turn: the lambda would otherwise capture i itself, which all turns
            // share.
            int degree = chord[i];
            players.Play(end + 0.09f * i, -0.2f + 0.1f * i, -3, chance => Instruments.Lute(Hertz(degree, -1), 0.6f, chance, 4));
        }
        players.Play(end, 0.35f, -6, chance => Instruments.MusicBox(Hertz(7), 0.6f, chance));
    }
}
