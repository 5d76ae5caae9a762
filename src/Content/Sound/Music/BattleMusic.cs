namespace Korvessa.Content;

/// <summary>
/// The battle: three layers of one length, 32 bars of 3 + 3 + 2 steps. Its tune begins like the camp's, turned dark by
/// the two lowered notes of D Phrygian. The drone is D alone: the overtones of an A would grind against the E flat.
/// </summary>
static class BattleMusic
{
    const float Beat = 60 / 132f, Step = Beat / 2, Bar = 8 * Step;
    const int Bars = 32;

    const string Melody = "1:3 3:3 2:2 | 5:6 4:2 | 4:3 3:3 2:2 | 1:8 | 3:3 4:3 5:2 | 6:3 5:3 4:2 | 4:3 2:3 7,:2 | 1:8 | "
        + "1:3 3:3 5:2 | 7:3 5:3 4:2 | 6:3 5:3 4:2 | 3:6 2:2 | 4:3 5:3 6:2 | 5:3 4:3 3:2 | 4:3 3:3 2:2 | 1:8 | ";

    const string Chords = "1121327117664321";

    static readonly int[] beats = [0, 3, 6];

    static float Hertz(int degree, int octave = 0) => Mode.Phrygian.Hertz(degree, octave);

    static int Root(int bar) => Chords[bar % 16] - '1' - (Chords[bar % 16] >= '5' ? 7 : 0);

    static float At(int bar, float step = 0) => bar * Bar + step * Step;

    /// <summary>Always there: drone, slow drum, low lute, and scraps of the camp's tune.</summary>
    public static SoundClip RecordCalm()
    {
        var players = new Performance(Bars * Bar, 20);
        for (int bar = 0; bar < Bars; bar++)
        {
            players.Play(At(bar), 0, -4, chance => Instruments.Drum(82, 0.6f, chance, 0.7f));
            players.Play(At(bar, 3), 0, -9, chance => Instruments.Drum(82, 0.4f, chance, 0.6f));
            foreach (int step in beats)
            {
                int degree = Root(bar) + (step == 3 ? 4 : step == 6 ? 7 : 0);
                float strength = step == 0 ? 0.7f : 0.5f;
                players.Play(At(bar, step), -0.2f, step == 0 ? -3 : -6, chance => Instruments.Lute(Hertz(degree, -2), strength, chance, 1.4f));
            }
            if (bar % 4 == 0)
                foreach (int octave in new[] { -2, -1 })
                    players.Play(At(bar), octave == -2 ? -0.4f : 0.4f, octave == -2 ? -11 : -14, chance =>
                        Winds.HurdyGurdy(Hertz(0, octave), 4 * Bar, 0.5f, Beat, chance, 0.5f, 0.5f), loose: 0);
        }
        foreach (var note in TwiceTheMelody())
            if ((int)(note.At / 32) % 4 == 0)
                players.Play(note.At * Step, 0.4f, -8, chance => Instruments.MusicBox(Hertz(note.Degree, 1), 0.7f, chance));
        return players.Record(loudness: -22, echo: -10, decay: 1.4f);
    }

    /// <summary>Joins when the enemy is seen: lute in eighths, drums, the tune on the hurdy-gurdy and then a flute.</summary>
    public static SoundClip RecordAlert()
    {
        var players = new Performance(Bars * Bar, 21);
        for (int bar = 0; bar < Bars; bar++)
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
        foreach (var note in TwiceTheMelody())
        {
            bool onBar = note.At % 8 == 0;
            players.Play(note.At * Step, 0.2f, onBar ? 0 : -2, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree), note.Length * Step * 0.9f, 0.6f, Beat, chance, 0.03f, 0.08f, onBar ? 0.5f : 0.25f));
            if (note.At >= 128) players.Play(note.At * Step, -0.1f, -4, chance => Winds.Flute(Hertz(note.Degree, 1), note.Length * Step * 0.9f, 0.7f, chance));
        }
        return players.Record(loudness: -20, echo: -10, decay: 1.4f);
    }

    /// <summary>Joins when a side may break: dulcimer in sixteenths, big drum, bell, choir, the tune an octave up.</summary>
    public static SoundClip RecordPanic()
    {
        var players = new Performance(Bars * Bar, 22);
        int[] run = [0, 4, 7, 9, 11, 9, 7, 4];
        for (int bar = 0; bar < Bars; bar++)
        {
            int root = Root(bar);
            for (int half = 0; half < 16; half++)
            {
                int degree = root + run[half % 8];
                bool onBeat = half is 0 or 6 or 12;
                players.Play(At(bar, half / 2f), half % 2 == 0 ? 0.5f : 0.3f, onBeat ? -5 : -10, chance =>
                    Instruments.Dulcimer(Hertz(degree), onBeat ? 0.9f : 0.6f, chance), loose: 0.004f);
            }
            foreach (int step in beats) players.Play(At(bar, step), -0.05f, step == 0 ? 1 : -2, chance => Instruments.Drum(76, 1, chance, 0.7f));
            if (bar % 4 == 3) PlayRoll(players, bar, from: 0, hertz: 98, side: -0.2f);
            if (bar % 4 == 0) players.Play(At(bar), 0.1f, -4, _ => Instruments.Bell(Hertz(0)));
            foreach (int fifth in new[] { 0, 4 })
                players.Play(At(bar), -0.3f + 0.15f * fifth, -8 - 0.5f * fifth, chance => Instruments.Choir(Hertz(root + fifth, -1), Bar * 1.06f, chance), loose: 0.015f);
        }
        foreach (var note in TwiceTheMelody())
            players.Play(note.At * Step, 0.55f, -4, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree, 1), note.Length * Step * 0.9f, 0.6f, Beat, chance, 0.03f, 0.08f, 0.5f));
        return players.Record(loudness: -18.5f, echo: -12, decay: 1.4f);
    }

    static IEnumerable<Note> TwiceTheMelody() => Tune.Read(Melody + Melody);

    /// <summary>Strokes in sixteenths that grow towards the next bar.</summary>
    static void PlayRoll(Performance players, int bar, int from, float hertz, float side)
    {
        for (int half = from; half < 16; half++) players.Play(At(bar, half / 2f), side, -20 + half, chance => Instruments.Drum(hertz, 0.8f, chance, 0.3f));
    }
}
