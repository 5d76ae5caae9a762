namespace Korvessa.Content;

/// <summary>Some bars of a piece.</summary>
/// <param name="Tune">As <see cref="Content.Tune"/> reads it.</param>
/// <param name="Chords">The degree on which the chord of each bar stands, one digit a bar.</param>
sealed record Phrase(string Tune, string Chords)
{
    public Note[] Notes { get; } = [.. Content.Tune.Read(Tune)];

    public int Bars => Chords.Length;

    /// <summary>From the fifth on chords lie below the first, so that the bass stays in one hand.</summary>
    public int Root(int bar) => Chords[bar] - '1' - (Chords[bar] >= '5' ? 7 : 0);

    /// <summary>The highest note of a bar's chord that lies a third or more below.</summary>
    public int Below(int degree, int bar)
    {
        for (degree -= 2; !Fits(degree, bar); degree--) { }
        return degree;
    }

    /// <summary>Whether a note belongs to the chord of the bar: first, third and fifth.</summary>
    public bool Fits(int degree, int bar) => ((degree - Root(bar)) % 7 + 7) % 7 is 0 or 2 or 4;
}
