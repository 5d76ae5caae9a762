/*
 * Sets 32 bars of lute chords and lays four melodies of eight bars over them: the flute with
 * Evening, the lute with Evening, the flute with Stars, and the flute with Evening an octave
 * lower. Record places them all in one Performance before it has that make the clip. No note says
 * what it is like, so each is played anew.
 */
namespace Korvessa.Content;

/// <summary>The camp at night: 32 slow bars of three beats in D Aeolian, a lute and a flute alone. For eight of them only the lute plays.</summary>
static class NightMusic
{
    /// <summary>
    /// 72 beats a minute with two steps each: a bar lasts 2.5 seconds and the whole piece 80.
    /// </summary>
    const float Beat = 60 / 72f, Step = Beat / 2, Bar = 6 * Step;

    const string Evening = "5:4 4:2 | 3:3 2 1:2 | 4:4 3:2 | 2:6 | 1:3 2 3:2 | 5:4 6:2 | 5:3 4 2:2 | 1:6";
    const string Stars = "1':4 7:2 | 6:3 5 4:2 | 5:4 3:2 | 4:6 | 6:3 5 4:2 | 3:4 2:2 | 7,:3 1 2:2 | 1:6";

    /// <summary>The degree on which each bar's chord stands.</summary>
    const string Chords = "16451351" + "16451351" + "14344151" + "16451351";

    public static SoundClip Record()
    {
        var players = new Performance(Chords.Length * Bar, 31);
        for (int bar = 0; bar < Chords.Length; bar++) PlayLute(players, bar);
        PlayFlute(players, Evening, bar: 0, octave: 0);
        PlayFlute(players, Stars, bar: 16, octave: 0);
        PlayFlute(players, Evening, bar: 24, octave: -1);
        foreach (var note in Tune.Read(Evening))
            players.Play(8 * Bar + note.At * Step, 0.1f, -1, chance => Instruments.Lute(Hertz(note.Degree), 0.6f, chance, 2.6f));
        return players.Record(loudness: -18, echo: -8, decay: 2);
    }

    static float Hertz(int degree, int octave = 0) => Mode.Aeolian.Hertz(degree, octave);

    static void PlayLute(Performance players, int bar)
    {
        // '6' would be 5 and becomes -2, below the first; '4' stays at 3.
        int root = Chords[bar] - '1' - (Chords[bar] >= '5' ? 7 : 0);
        bool isLast = bar % 8 == 7;
        // Every eighth bar stops after three notes and lets them ring, where the melody too holds
        // its last note.
        int[] broken = isLast ? [0, 4, 7] : [0, 4, 7, 9, 7, 4];
        players.Play(bar * Bar, -0.2f, -8, chance => Instruments.Lute(Hertz(root, -2), 0.6f, chance, 2.5f));
        for (int step = 0; step < broken.Length; step++)
        {
            int degree = root + broken[step];
            players.Play(bar * Bar + step * Step, -0.3f + 0.05f * step, step == 0 ? -4 : -8, chance => Instruments.Lute(Hertz(degree, -1), 0.4f, chance, 2.6f), loose: 0.014f);
        }
    }

    static void PlayFlute(Performance players, string tune, int bar, int octave)
    {
        foreach (var note in Tune.Read(tune))
            players.Play(bar * Bar + note.At * Step, 0.2f, octave < 0 ? -1 : -3, chance => Winds.Flute(Hertz(note.Degree, octave), note.Length * Step * 0.92f, 0.6f, chance), loose: 0.015f);
    }
}
