namespace Korvessa.Content;

/// <summary>Somebody with an instrument, and the ways in which it can take part.</summary>
/// <param name="Side">Where he sits: -1 left to 1 right.</param>
/// <param name="Level">In decibels against the others.</param>
/// <param name="Sound">One note: its pitch, seconds and strength.</param>
sealed record Player(float Side, float Level, Func<float, float, float, ChanceSource, float[]> Sound)
{
    const float Light = 0.4f, Heavy = 0.75f;

    /// <summary>Steps.</summary>
    const float Grace = 0.35f;

    public static readonly Player
        Lute = new(-0.25f, -4, (hertz, _, strength, chance) => Instruments.Lute(hertz, strength, chance)),
        Bass = new(-0.1f, -6, (hertz, _, strength, chance) => Instruments.Lute(hertz, strength, chance, 3)),
        Harp = new(0.4f, -5, (hertz, _, strength, chance) => Instruments.Lute(hertz, 0.7f * strength, chance, 2.8f, 0.38f)),
        Dulcimer = new(0.3f, 1.5f, (hertz, _, strength, chance) => Instruments.Dulcimer(hertz, strength, chance)),
        MusicBox = new(0.35f, 1.5f, (hertz, _, strength, chance) => Instruments.MusicBox(2 * hertz, strength, chance)),
        Flute = new(0.12f, -4.5f, (hertz, seconds, strength, chance) => Winds.Flute(hertz, 0.93f * seconds, strength, chance)),
        Fiddle = new(-0.15f, -4.5f, (hertz, seconds, strength, chance) => Winds.Fiddle(hertz, 0.96f * seconds, strength, chance)),
        Gurdy = new(-0.4f, -6,
            (hertz, seconds, strength, chance) => Winds.HurdyGurdy(hertz, 0.9f * seconds, strength, 0.6f, chance, 0.04f, 0.1f, 0.2f * strength)),
        Horn = new(0.5f, -6, (hertz, seconds, strength, chance) => Winds.Horn(hertz, 0.95f * seconds, strength, chance)),
        Voices = new(0, -10, (hertz, seconds, _, chance) => Instruments.Choir(hertz, 1.04f * seconds, chance)),
        Bell = new(0.15f, -7, (hertz, _, _, _) => Instruments.Bell(hertz));

    /// <summary>Has the tune.</summary>
    public Part Sings(int octave = 0, float level = 0) => verse =>
    {
        foreach (var note in verse.Phrase.Notes)
        {
            // Who plays it again adorns it: the note above is touched first.
            bool isAdorned = verse.Times > 0 && note.Length > 2 && (verse.BarOf(note) + verse.Times) % 3 == 0;
            if (isAdorned) Play(verse, note with { Length = Grace }, note.Degree + 1, octave, level - 2);
            Play(verse, isAdorned ? new(note.At + Grace, note.Length - Grace, note.Degree) : note, note.Degree, octave, level);
        }
    };

    /// <summary>Goes below the tune, in notes that fit the chord.</summary>
    public Part Follows(int octave = 0, float level = -4) => verse =>
    {
        foreach (var note in verse.Phrase.Notes)
            if (note.Length > 1 || note.At % 2 == 0) Play(verse, note, verse.Phrase.Below(note.Degree, verse.BarOf(note)), octave, level);
    };

    void Play(Verse verse, Note note, int degree, int octave, float level)
    {
        bool isFirst = note.At % verse.Bar == 0;
        float hertz = verse.Hertz(degree, octave), seconds = note.Length * verse.Step;
        verse.Play(note.At, Side, Level + level + (isFirst ? 1 : 0), chance => Sound(hertz, seconds, isFirst ? Heavy : 0.6f, chance), loose: 0.012f,
            (this, hertz, seconds, isFirst));
    }

    /// <summary>Breaks the chords, note after note.</summary>
    /// <param name="figure">For each step of a bar the note above the root, 1 being the root itself; - for none.</param>
    public Part Breaks(string figure, int octave = -1, float level = 0) => verse =>
    {
        string[] notes = figure.Split(' ');
        for (int bar = 0; bar < verse.Phrase.Bars; bar++)
            for (int i = 0; i < notes.Length; i++)
            {
                if (notes[i] == "-" || bar == verse.Phrase.Bars - 1 && i > 0 && i % 2 == 1) continue; // the phrase breathes at its end
                float hertz = verse.Hertz(verse.Phrase.Root(bar) + int.Parse(notes[i]) - 1, octave), strength = i == 0 ? Heavy : Light;
                verse.Play(bar * verse.Bar + i * (float)verse.Bar / notes.Length, Side + 0.03f * i, Level + level + (i == 0 ? 2 : -1 - i % 2), chance =>
                    Sound(hertz, verse.Step, strength, chance), like: (this, hertz, strength));
            }
    };

    /// <summary>Holds a note of each chord for so many bars.</summary>
    public Part Holds(int note = 1, int octave = -1, int bars = 1, float level = 0) => verse =>
    {
        for (int bar = 0; bar < verse.Phrase.Bars; bar += bars)
        {
            float hertz = verse.Hertz(verse.Phrase.Root(bar) + note - 1, octave), seconds = bars * verse.Bar * verse.Step;
            verse.Play(bar * verse.Bar, Side, Level + level, chance => Sound(hertz, seconds, Light, chance), loose: 0.015f, (this, hertz, seconds));
        }
    };

    /// <summary>The wheel of the hurdy-gurdy turns under everything, on the first note of the mode and its fifth.</summary>
    public static Part Drone(float level = 0, int octave = -1) => verse =>
    {
        float length = verse.Phrase.Bars * verse.Bar * verse.Step;
        foreach (int degree in new[] { 0, 4 })
            verse.Play(0, degree == 0 ? -0.5f : 0.5f, -12 - degree + level, chance =>
                Winds.HurdyGurdy(verse.Hertz(degree, octave), length, 0.5f, 2 * verse.Step, chance, 1.2f, 1.2f), loose: 0);
    };

    /// <summary>A drum through all bars.</summary>
    /// <param name="figure">A letter a step: X strong, x light, anything else none.</param>
    public static Part Drum(string figure, float hertz = 92, float level = 0) =>
        Beats(figure, 0.1f, level - 1, hertz, (strength, chance) => Instruments.Drum(hertz, 0.6f * strength, chance, hertz < 110 ? 0.5f : 0.3f));

    /// <summary>The drum's wooden rim, likewise.</summary>
    public static Part Rim(string figure, float level = 0) => Beats(figure, 0.35f, level - 9, "rim", Instruments.Rim);

    static Part Beats(string figure, float side, float level, object what, Func<float, ChanceSource, float[]> beat) => verse =>
    {
        for (int step = 0; step < verse.Phrase.Bars * verse.Bar; step++)
        {
            char stroke = figure[step % figure.Length];
            if (stroke is 'X' or 'x')
                verse.Play(step, side, level - (stroke == 'X' ? 0 : 5), chance => beat(stroke == 'X' ? 0.8f : 0.5f, chance), like: (what, stroke));
        }
    };
}
