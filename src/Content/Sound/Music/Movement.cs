/*
 * Places the notes of one movement in a Performance, in three layers that share tune, chords and
 * bars and so fit together when heard at once. PlayCalm, PlayAlert and PlayPanic take the
 * movement's start in seconds, walk the bars for the accompaniment and then the notes for the
 * tune. Nothing sounds yet: the Performance keeps the functions and runs them when it records. It
 * may use one sound again for notes with an equal "like", so that key has to tell apart notes that
 * sound different; side and level are kept for each note and need not be in it.
 */
namespace Korvessa.Content;

/// <summary>A movement of the battle's music, for each of its three layers.</summary>
/// <param name="Step">Seconds.</param>
/// <param name="Beats">The steps of a bar that are stressed; the last beat is as long as the first, or shorter.</param>
sealed record Movement(string Tune, string Chords, float Step, params int[] Beats)
{
    /// <summary>
    /// Built once from the constructor's values, as Steps is. A copy made by a "with" expression
    /// would keep both, even with another tune or other beats.
    /// </summary>
    readonly Phrase phrase = new(Tune, Chords);

    /// <summary>Steps of a bar.</summary>
    int Steps { get; } = Beats.Length == 2 ? 2 * Beats[1] : 8;

    /// <summary>
    /// Beats 0 and 3 give a bar of 6 steps, for two beats count as equally long. Beats 0, 3 and 6
    /// give 8, as 3 + 3 + 2.
    /// </summary>
    float Bar => Steps * Step;

    float Beat => 2 * Step;

    /// <summary>
    /// Counted from the chords alone, so the tune has to fill just as many bars.
    /// </summary>
    public float Seconds => Chords.Length * Bar;

    static float Hertz(int degree, int octave = 0) => Mode.Phrygian.Hertz(degree, octave);

    float At(int bar, float step = 0) => bar * Bar + step * Step;

    /// <summary>
    /// The middle third, in whole numbers: bars 8 to 15 of 24, or 6 to 10 of 16.
    /// </summary>
    bool IsQuiet(int bar) => 3 * bar / Chords.Length == 1;

    /// <summary>
    /// A note belongs to the bar it begins in, even when it is held into the next.
    /// </summary>
    int BarOf(Note note) => (int)(note.At / Steps);

    /// <summary>Always there: drone, slow drum, low lute, and scraps of the tune.</summary>
    public void PlayCalm(Performance players, float start)
    {
        for (int bar = 0; bar < Chords.Length; bar++)
        {
            bool quiet = IsQuiet(bar);
            if (!quiet || bar % 2 == 0)
                players.Play(start + At(bar), 0, quiet ? -9 : -4, chance => Instruments.Drum(82, 0.6f, chance, 0.7f), like: "slow drum");
            if (!quiet) players.Play(start + At(bar, Beats[1]), 0, -9, chance => Instruments.Drum(82, 0.4f, chance, 0.6f), like: "weak drum");
            for (int beat = 0; beat < (quiet ? 1 : Beats.Length); beat++)
            {
                // Root, then the fifth, then the octave. It has to be a local of the loop: the
                // function below runs only at recording, when the counter of the loop has long
                // reached its end.
                int degree = phrase.Root(bar) + (beat == 1 ? 4 : beat == 2 ? 7 : 0);
                float strength = beat == 0 ? 0.7f : 0.5f;
                players.Play(start + At(bar, Beats[beat]), -0.2f, beat == 0 ? -3 : -6,
                    chance => Instruments.Lute(Hertz(degree, -2), strength, chance, quiet ? 2.6f : 1.4f), like: ("bass", degree, strength, quiet));
            }
            // A drone lasts four bars, so each begins where the one before it ends.
            if (bar % 4 == 0) PlayDrone(players, start + At(bar));
        }
        // The first four bars of every eight in the quiet part, of every sixteen elsewhere. Of 24
        // bars that makes 0 to 3, 8 to 11 and 16 to 19.
        foreach (var note in phrase.Notes)
            if (IsQuiet(BarOf(note)) ? BarOf(note) % 8 < 4 : BarOf(note) % 16 < 4)
                players.Play(start + note.At * Step, 0.4f, -8, chance => Instruments.MusicBox(Hertz(note.Degree, 1), 0.7f, chance));
    }

    void PlayDrone(Performance players, float at)
    {
        // With loose at 0 both octaves start exactly on the bar; a hand's slip would shift the
        // joint between two drones.
        foreach (int octave in new[] { -2, -1 })
            players.Play(at, octave == -2 ? -0.4f : 0.4f, octave == -2 ? -11 : -14, chance =>
                Winds.HurdyGurdy(Hertz(0, octave), 4 * Bar, 0.5f, Beat, chance, 0.5f, 0.5f), loose: 0, ("drone", octave, Bar));
    }

    /// <summary>Joins when the enemy is seen: lute, drums, the tune on the hurdy-gurdy, on a flute where it is quiet, and then on both.</summary>
    public void PlayAlert(Performance players, float start)
    {
        for (int bar = 0; bar < Chords.Length; bar++)
            if (IsQuiet(bar)) PlayHeartbeat(players, bar, start);
            else PlayMarch(players, bar, start);
        foreach (var note in phrase.Notes)
        {
            bool onBar = note.At % Steps == 0, quiet = IsQuiet(BarOf(note));
            float at = start + note.At * Step, length = note.Length * Step * 0.9f;
            if (!quiet) players.Play(at, 0.2f, onBar ? 0 : -2, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree), length, 0.6f, Beat, chance, 0.03f, 0.08f, onBar ? 0.5f : 0.25f),
                    like: ("tune", note.Degree, length, onBar));
            // From the second third on: at pitch in the quiet part, then an octave above the
            // hurdy-gurdy.
            if (3 * BarOf(note) >= Chords.Length) players.Play(at, -0.1f, -4, chance =>
                Winds.Flute(Hertz(note.Degree, quiet ? 0 : 1), length, 0.7f, chance), like: ("flute", note.Degree, length, quiet));
        }
    }

    void PlayMarch(Performance players, int bar, float start)
    {
        for (int step = 0; step < Steps; step++)
        {
            bool onBeat = Beats.Contains(step);
            // Root, octave and fifth by turns, begun anew in each bar, so beats on 0, 3 and 6 fall
            // on the root.
            int degree = phrase.Root(bar) + (step % 3 == 0 ? 0 : step % 3 == 1 ? 7 : 4);
            players.Play(start + At(bar, step), -0.35f, onBeat ? -4 : -9,
                chance => Instruments.Lute(Hertz(degree, -1), onBeat ? 0.85f : 0.5f, chance, 0.9f, 0.12f), like: ("lute", degree, onBeat));
            players.Play(start + At(bar, step), 0.3f, onBeat ? -11 : -17, chance => Instruments.Rim(onBeat ? 0.9f : 0.5f, chance), like: ("rim", onBeat));
        }
        foreach (int step in Beats)
            players.Play(start + At(bar, step), 0.1f, step == 0 ? -3 : -6,
                chance => Instruments.Drum(step == Beats[^1] ? 138 : 110, step == 0 ? 0.9f : 0.7f, chance, 0.35f),
                    like: ("drum", step == 0, step == Beats[^1]));
        // The start is given in half steps, of which a bar has 2 * Steps, so this roll fills the
        // second half of every eighth bar.
        if (bar % 8 == 7) PlayRoll(players, start + At(bar), from: Steps, hertz: 138, side: 0.15f);
    }

    void PlayHeartbeat(Performance players, int bar, float start)
    {
        players.Play(start + At(bar), 0.1f, -7, chance => Instruments.Drum(110, 0.6f, chance, 0.4f), like: "heart");
        players.Play(start + At(bar, 1), 0.1f, -11, chance => Instruments.Drum(98, 0.5f, chance, 0.4f), like: "beat");
        foreach (int step in Beats)
            players.Play(start + At(bar, step), -0.35f, -9,
                chance => Instruments.Lute(Hertz(phrase.Root(bar) + (step == 0 ? 0 : 4), -1), 0.5f, chance, 1.2f, 0.12f));
        // Only the last quiet bar has a loud one after it; its roll takes the whole bar and leads
        // back into the march.
        if (!IsQuiet(bar + 1)) PlayRoll(players, start + At(bar), from: 0, hertz: 138, side: 0.15f);
    }

    /// <summary>Joins when a side may break: dulcimer, big drum, bell, choir, the tune an octave up. In the quiet part it only threatens.</summary>
    public void PlayPanic(Performance players, float start)
    {
        for (int bar = 0; bar < Chords.Length; bar++)
        {
            float at = start + At(bar);
            int root = phrase.Root(bar);
            bool quiet = IsQuiet(bar);
            PlayDulcimer(players, at, root, every: quiet ? 2 : 1);
            foreach (int step in quiet ? Beats[..1] : Beats)
                players.Play(at + step * Step, -0.05f, step == 0 ? 1 : -2, chance => Instruments.Drum(76, 1, chance, 0.7f), like: "big drum");
            // Of 24 bars, 3, 7, 19 and 23 end in a roll, and in the quiet part only 15.
            if (bar % (quiet ? 8 : 4) == (quiet ? 7 : 3)) PlayRoll(players, at, from: 0, hertz: 98, side: -0.2f);
            if (bar % 4 == 0) players.Play(at, 0.1f, -4, _ => Instruments.Bell(Hertz(0)), like: "bell");
            // Root and fifth, on either side. Each is held 6% longer than the bar, so that it
            // overlaps the next chord.
            foreach (int fifth in new[] { 0, 4 })
                players.Play(at, -0.3f + 0.15f * fifth, -8 - 0.5f * fifth, chance => Instruments.Choir(Hertz(root + fifth, -1), Bar * 1.06f, chance),
                    loose: 0.015f, ("choir", root + fifth, Bar));
        }
        foreach (var note in phrase.Notes)
            if (!IsQuiet(BarOf(note))) players.Play(start + note.At * Step, 0.55f, -4, chance =>
                Winds.HurdyGurdy(Hertz(note.Degree, 1), note.Length * Step * 0.9f, 0.6f, Beat, chance, 0.03f, 0.08f, 0.5f),
                    like: ("high tune", note.Degree, note.Length, Step));
    }

    /// <param name="every">1 plays all half steps, 2 every other.</param>
    void PlayDulcimer(Performance players, float at, int root, int every)
    {
        // Degrees above the root, up the chord and down again. Dividing by "every" moves one note
        // on with each stroke, so at 2 the run goes half as fast and skips nothing. In a bar of 6
        // steps the 12 strokes at 1 break off the second round after four notes, and the next bar
        // begins anew.
        int[] run = [0, 4, 7, 9, 11, 9, 7, 4];
        for (int half = 0; half < 2 * Steps; half += every)
        {
            int degree = root + run[half / every % 8];
            bool onBeat = half % 2 == 0 && Beats.Contains(half / 2);
            players.Play(at + half * Step / 2, half % 2 == 0 ? 0.5f : 0.3f, (onBeat ? -5 : -10) - 2 * (every - 1), chance =>
                Instruments.Dulcimer(Hertz(degree), onBeat ? 0.9f : 0.6f, chance), loose: 0.004f, ("dulcimer", degree, onBeat));
        }
    }

    /// <summary>Strokes in half steps that grow towards the next bar.</summary>
    void PlayRoll(Performance players, float at, int from, float hertz, float side)
    {
        // One decibel louder with each stroke, and always -5 on the last: in a bar of 8 steps a
        // full roll climbs from -20, one from the middle from -12.
        for (int half = from; half < 2 * Steps; half++)
            players.Play(at + half * Step / 2, side, half - 2 * Steps - 4, chance => Instruments.Drum(hertz, 0.8f, chance, 0.3f), like: ("roll", hertz));
    }
}
