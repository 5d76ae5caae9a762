namespace Korvessa.Content;

/// <summary>
/// The battle: three layers of one length, 72 bars of 3 + 3 + 2 steps, in three parts of which the second is quiet. Its
/// tune begins like the camp's, turned dark by the two lowered notes of D Phrygian. The drone is D alone: the overtones
/// of an A would grind against the E flat.
/// </summary>
static class BattleMusic
{
    const float Beat = 60 / 132f, Step = Beat / 2, Bar = 8 * Step;

    /// <summary>Bars of each part.</summary>
    const int Part = 24;

    const string Advance = "1:3 3:3 2:2 | 5:6 4:2 | 4:3 3:3 2:2 | 1:8 | 3:3 4:3 5:2 | 6:3 5:3 4:2 | 4:3 2:3 7,:2 | 1:8 | "
        + "1:3 3:3 5:2 | 7:3 5:3 4:2 | 6:3 5:3 4:2 | 3:6 2:2 | 4:3 5:3 6:2 | 5:3 4:3 3:2 | 4:3 3:3 2:2 | 1:8 | "
        + "5:3 4:3 3:2 | 4:6 5:2 | 6:3 7:3 6:2 | 5:8 | 4:3 3:3 2:2 | 3:6 1:2 | 2:3 7,:3 2:2 | 1:8 | ";

    const string Ambush = "1:8 | 5,:6 7,:2 | 2:8 | 1:8 | 3:8 | 4:6 3:2 | 2:8 | 1:8 | 5:8 | 4:6 3:2 | 6:8 | 5:8 | 3:6 2:2 | 4:8 | 2:8 | 1:8 | "
        + "1:8 | 2:8 | 3:8 | 5:6 4:2 | 6:8 | 4:8 | 2:4 7,:4 | 1:8 | ";

    const string Storm = "5:2 5 6:3 5:2 | 4:3 5:3 7:2 | 1':3 7:3 6:2 | 5:8 | 5:2 5 6:3 5:2 | 4:3 3:3 2:2 | 3:3 2:3 7,:2 | 1:8 | "
        + "3:3 5:3 7:2 | 6:3 4:3 2:2 | 5:3 7:3 2':2 | 1':8 | 7:3 6:3 5:2 | 6:3 5:3 4:2 | 5:3 4:3 2:2 | 3:8 | "
        + "1:2 1 5:3 3:2 | 2:2 4 6:3 4:2 | 3:2 5 7:3 5:2 | 6:6 7:2 | 1':3 7:3 6:2 | 5:3 4:3 3:2 | 4:3 3:3 2:2 | 1:8 | ";

    /// <summary>The degree on which each bar's chord stands.</summary>
    const string Chords = "112132711766432114612371" + "137114711263147117316271" + "121317313631723112361321";

    static readonly int[] beats = [0, 3, 6];

    static readonly Note[] melody = [.. Tune.Read(Advance + Ambush + Storm)];

    static float Hertz(int degree, int octave = 0) => Mode.Phrygian.Hertz(degree, octave);

    static int Root(int bar) => Chords[bar] - '1' - (Chords[bar] >= '5' ? 7 : 0);

    static float At(int bar, float step = 0) => bar * Bar + step * Step;

    static bool IsQuiet(int bar) => bar / Part == 1;

    static int BarOf(Note note) => (int)(note.At / 8);

    /// <summary>Always there: drone, slow drum, low lute, and scraps of the camp's tune.</summary>
    public static SoundClip RecordCalm()
    {
        var players = new Performance(Chords.Length * Bar, 20);
        for (int bar = 0; bar < Chords.Length; bar++)
        {
            bool quiet = IsQuiet(bar);
            if (!quiet || bar % 2 == 0) players.Play(At(bar), 0, quiet ? -9 : -4, chance => Instruments.Drum(82, 0.6f, chance, 0.7f));
            if (!quiet) players.Play(At(bar, 3), 0, -9, chance => Instruments.Drum(82, 0.4f, chance, 0.6f));
            foreach (int step in quiet ? beats[..1] : beats)
            {
                int degree = Root(bar) + (step == 3 ? 4 : step == 6 ? 7 : 0);
                float strength = step == 0 ? 0.7f : 0.5f;
                players.Play(At(bar, step), -0.2f, step == 0 ? -3 : -6, chance => Instruments.Lute(Hertz(degree, -2), strength, chance, quiet ? 2.6f : 1.4f));
            }
            if (bar % 4 == 0) PlayDrone(players, bar);
        }
        foreach (var note in melody)
            if (IsQuiet(BarOf(note)) ? BarOf(note) % 8 < 4 : BarOf(note) % 16 < 4)
                players.Play(note.At * Step, 0.4f, -8, chance => Instruments.MusicBox(Hertz(note.Degree, 1), 0.7f, chance));
        return players.Record(loudness: -22, echo: -10, decay: 1.4f);
    }

    static void PlayDrone(Performance players, int bar)
    {
        foreach (int octave in new[] { -2, -1 })
            players.Play(At(bar), octave == -2 ? -0.4f : 0.4f, octave == -2 ? -11 : -14, chance =>
                Winds.HurdyGurdy(Hertz(0, octave), 4 * Bar, 0.5f, Beat, chance, 0.5f, 0.5f), loose: 0);
    }

    /// <summary>Joins when the enemy is seen: lute in eighths, drums, the tune on the hurdy-gurdy, on a flute where it is quiet, and then on both.</summary>
    public static SoundClip RecordAlert()
    {
        var players = new Performance(Chords.Length * Bar, 21);
        for (int bar = 0; bar < Chords.Length; bar++)
            if (IsQuiet(bar)) PlayHeartbeat(players, bar);
            else PlayMarch(players, bar);
        foreach (var note in melody)
        {
            bool onBar = note.At % 8 == 0, quiet = IsQuiet(BarOf(note));
            float length = note.Length * Step * 0.9f;
            if (!quiet) players.Play(note.At * Step, 0.2f, onBar ? 0 : -2, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree), length, 0.6f, Beat, chance, 0.03f, 0.08f, onBar ? 0.5f : 0.25f));
            if (BarOf(note) >= Part) players.Play(note.At * Step, -0.1f, -4, chance => Winds.Flute(Hertz(note.Degree, quiet ? 0 : 1), length, 0.7f, chance));
        }
        return players.Record(loudness: -20, echo: -10, decay: 1.4f);
    }

    static void PlayMarch(Performance players, int bar)
    {
        for (int step = 0; step < 8; step++)
        {
            bool onBeat = beats.Contains(step);
            int degree = Root(bar) + (step % 3 == 0 ? 0 : step % 3 == 1 ? 7 : 4);
            players.Play(At(bar, step), -0.35f, onBeat ? -4 : -9, chance => Instruments.Lute(Hertz(degree, -1), onBeat ? 0.85f : 0.5f, chance, 0.9f, 0.12f));
            players.Play(At(bar, step), 0.3f, onBeat ? -11 : -17, chance => Instruments.Rim(onBeat ? 0.9f : 0.5f, chance));
        }
        foreach (int step in beats)
            players.Play(At(bar, step), 0.1f, step == 0 ? -3 : -6, chance => Instruments.Drum(step == 6 ? 138 : 110, step == 0 ? 0.9f : 0.7f, chance, 0.35f));
        if (bar % 8 == 7) PlayRoll(players, bar, from: 8, hertz: 138, side: 0.15f);
    }

    static void PlayHeartbeat(Performance players, int bar)
    {
        players.Play(At(bar), 0.1f, -7, chance => Instruments.Drum(110, 0.6f, chance, 0.4f));
        players.Play(At(bar, 1), 0.1f, -11, chance => Instruments.Drum(98, 0.5f, chance, 0.4f));
        foreach (int step in beats)
            players.Play(At(bar, step), -0.35f, -9, chance => Instruments.Lute(Hertz(Root(bar) + (step == 0 ? 0 : 4), -1), 0.5f, chance, 1.2f, 0.12f));
        if (bar == 2 * Part - 1) PlayRoll(players, bar, from: 0, hertz: 138, side: 0.15f);
    }

    /// <summary>Joins when a side may break: dulcimer in sixteenths, big drum, bell, choir, the tune an octave up. In the quiet part it only threatens.</summary>
    public static SoundClip RecordPanic()
    {
        var players = new Performance(Chords.Length * Bar, 22);
        for (int bar = 0; bar < Chords.Length; bar++)
        {
            int root = Root(bar);
            bool quiet = IsQuiet(bar);
            PlayDulcimer(players, bar, every: quiet ? 2 : 1);
            foreach (int step in quiet ? beats[..1] : beats) players.Play(At(bar, step), -0.05f, step == 0 ? 1 : -2, chance => Instruments.Drum(76, 1, chance, 0.7f));
            if (bar % (quiet ? 8 : 4) == (quiet ? 7 : 3)) PlayRoll(players, bar, from: 0, hertz: 98, side: -0.2f);
            if (bar % 4 == 0) players.Play(At(bar), 0.1f, -4, _ => Instruments.Bell(Hertz(0)));
            foreach (int fifth in new[] { 0, 4 })
                players.Play(At(bar), -0.3f + 0.15f * fifth, -8 - 0.5f * fifth, chance => Instruments.Choir(Hertz(root + fifth, -1), Bar * 1.06f, chance), loose: 0.015f);
        }
        foreach (var note in melody)
            if (!IsQuiet(BarOf(note))) players.Play(note.At * Step, 0.55f, -4, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree, 1), note.Length * Step * 0.9f, 0.6f, Beat, chance, 0.03f, 0.08f, 0.5f));
        return players.Record(loudness: -18.5f, echo: -12, decay: 1.4f);
    }

    static void PlayDulcimer(Performance players, int bar, int every)
    {
        int[] run = [0, 4, 7, 9, 11, 9, 7, 4];
        for (int half = 0; half < 16; half += every)
        {
            int degree = Root(bar) + run[half / every % 8];
            bool onBeat = half is 0 or 6 or 12;
            players.Play(At(bar, half / 2f), half % 2 == 0 ? 0.5f : 0.3f, (onBeat ? -5 : -10) - 2 * (every - 1), chance =>
                Instruments.Dulcimer(Hertz(degree), onBeat ? 0.9f : 0.6f, chance), loose: 0.004f);
        }
    }

    /// <summary>Strokes in sixteenths that grow towards the next bar.</summary>
    static void PlayRoll(Performance players, int bar, int from, float hertz, float side)
    {
        for (int half = from; half < 16; half++) players.Play(At(bar, half / 2f), side, -20 + half, chance => Instruments.Drum(hertz, 0.8f, chance, 0.3f));
    }
}
