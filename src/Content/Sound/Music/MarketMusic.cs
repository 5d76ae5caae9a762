/*
 * Lays eight phrases of eight bars end to end and records them as one clip. Record chooses their
 * order and hands each to Play, which has Accompany set lute and drums bar by bar and then adds
 * the tune on top. All of this only collects notes in one shared Performance; their sounds are
 * made when its Record runs, so every note has to be in before that.
 */
namespace Korvessa.Content;

/// <summary>A market day: a dance in G Mixolydian, 64 bars of six quick steps, for dulcimer, hurdy-gurdy and the rim of a drum.</summary>
static class MarketMusic
{
    const float Step = 0.2f, Bar = 6 * Step;
    const int Phrase = 8;

    /// <summary>Each with the degree on which the chord of each bar stands.</summary>
    static readonly (string tune, string chords)
        stalls = ("1:2 2 3:2 1 | 5:3 5:2 4 | 3:2 4 5:2 3 | 2:3 7,:3 | 1:2 2 3:2 1 | 5:3 6:2 5 | 4:2 3 2:2 7, | 1:6", "11171171"),
        jugglers = ("5:2 6 7:2 5 | 6:3 4:3 | 5:2 4 3:2 5 | 4:3 2:3 | 5:2 6 7:2 5 | 1':3 6:3 | 5:2 4 3:2 2 | 1:6", "54175411"),
        shade = ("3:3 2:3 | 1:2 2 3:3 | 4:3 3:3 | 2:6 | 7,:2 1 2:3 | 4:3 3:3 | 2:2 1 7,:3 | 1:6", "11457471");

    public static SoundClip Record()
    {
        (string, string)[] dance = [stalls, stalls, jugglers, stalls, shade, shade, jugglers, stalls];
        // Eight phrases of 8 * 1.2 seconds make 76.8; the Performance adds room for the ending
        // itself.
        var players = new Performance(dance.Length * Phrase * Bar, 41);
        for (int i = 0; i < dance.Length; i++) Play(players, i, dance[i], isQuiet: dance[i] == shade);
        return players.Record(loudness: -18, echo: -10, decay: 1.5f);
    }

    static float Hertz(int degree, int octave = 0) => Mode.Mixolydian.Hertz(degree, octave);

    static void Play(Performance players, int phrase, (string tune, string chords) part, bool isQuiet)
    {
        float start = phrase * Phrase * Bar;
        for (int bar = 0; bar < Phrase; bar++) Accompany(players, start + bar * Bar, part.chords[bar] - '1', isQuiet);
        foreach (var note in Tune.Read(part.tune))
        {
            float at = start + note.At * Step, length = note.Length * Step * 0.9f;
            bool isFirst = note.At % 6 == 0;
            // The dulcimer has the even phrases and the shade, the hurdy-gurdy all others but the
            // first, and joins it in the jugglers: phrase 0 is dulcimer alone, 1 hurdy-gurdy
            // alone, 2 both, 4 and 5 dulcimer alone.
            if (isQuiet || phrase % 2 == 0) players.Play(at, 0.3f, isFirst ? 0 : -2, chance => Instruments.Dulcimer(Hertz(note.Degree), isFirst ? 0.8f : 0.6f, chance));
            if (!isQuiet && phrase > 0)
                players.Play(at, -0.15f, isFirst ? -2 : -4, chance => Winds.HurdyGurdy(Hertz(note.Degree), length, 0.5f, 3 * Step, chance, 0.03f, 0.08f, isFirst ? 0.35f : 0.15f));
        }
    }

    static void Accompany(Performance players, float at, int chord, bool isQuiet)
    {
        // Chords from the fourth on drop an octave: '5' arrives as 4 and becomes -3. Phrase.Root
        // does so only from the fifth on.
        int root = chord - (chord >= 3 ? 7 : 0);
        players.Play(at, -0.3f, -3, chance => Instruments.Lute(Hertz(root, -1), 0.6f, chance, 1.4f));
        foreach (int fifth in new[] { 2, 4 })
            players.Play(at + 3 * Step, -0.4f + 0.1f * fifth, -9, chance => Instruments.Lute(Hertz(root + fifth, -1), 0.45f, chance, 0.9f));
        if (isQuiet) return;
        players.Play(at, 0.05f, -8, chance => Instruments.Drum(98, 0.5f, chance, 0.35f));
        foreach (int step in new[] { 2, 3, 5 }) players.Play(at + step * Step, 0.4f, step == 3 ? -13 : -18, chance => Instruments.Rim(0.6f, chance));
    }
}
