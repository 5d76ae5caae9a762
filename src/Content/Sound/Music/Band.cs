using System.Collections;

namespace Korvessa.Content;

/// <summary>What one player does during a phrase.</summary>
delegate void Part(Verse verse);

/// <summary>
/// A few players around a fire. A piece tells them mode, metre and tempo, and then, phrase by phrase, who plays what;
/// they end it together, on a chord that rings out.
/// </summary>
/// <param name="step">Seconds.</param>
/// <param name="bar">Steps.</param>
sealed class Band(Mode mode, float step, int bar, ulong seed) : IEnumerable
{
    readonly List<(Phrase phrase, Part[] parts)> verses = [];

    public void Add(Phrase phrase, params Part[] parts) => verses.Add((phrase, parts));

    public SoundClip Record()
    {
        var players = new Performance((verses.Sum(verse => verse.phrase.Bars) + Verse.Slowing) * bar * step, seed);
        Verse? last = null;
        for (int i = 0; i < verses.Count; i++)
        {
            var phrase = verses[i].phrase;
            last = new(players, mode, phrase, last?.End ?? 0, step, bar)
            {
                Times = verses.Take(i).Count(before => before.phrase == phrase), IsLast = i == verses.Count - 1,
            };
            foreach (var part in verses[i].parts) part(last);
        }
        PlayEnding(players, last!.End);
        return players.Record(loudness: -18, echo: -9, decay: 1.8f);
    }

    void PlayEnding(Performance players, float at)
    {
        int[] chord = [-7, -3, 0, 4, 7];
        for (int i = 0; i < chord.Length; i++)
        {
            float hertz = mode.Hertz(chord[i] + (mode == Mode.Mixolydian ? 7 : 0), -1);
            players.Play(at + 0.12f * i, -0.25f + 0.1f * i, -7, chance => Instruments.Lute(hertz, 0.45f, chance, 4));
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => verses.GetEnumerator();
}

/// <summary>A phrase in its place within a piece.</summary>
/// <param name="Start">Seconds.</param>
sealed record Verse(Performance Players, Mode Mode, Phrase Phrase, float Start, float Step, int Bar)
{
    /// <summary>By how many bars the last two of a piece are longer than others.</summary>
    public const float Slowing = 0.4f;

    /// <summary>How often the phrase was played already.</summary>
    public int Times { get; init; }

    public bool IsLast { get; init; }

    public float End => TimeOf(Phrase.Bars * Bar);

    public float Hertz(int degree, int octave) => Mode.Hertz(degree, octave);

    public int BarOf(Note note) => (int)(note.At / Bar);

    public void Play(float step, float side, float level, Func<ChanceSource, float[]> play, float loose = 0.009f, object? like = null) =>
        Players.Play(TimeOf(step), side, level, play, loose, like);

    float TimeOf(float step)
    {
        float slow = IsLast ? Math.Max(0, step - (Phrase.Bars - 2) * Bar) / (2 * Bar) : 0;
        return Start + Step * (step + Slowing * Bar * slow * slow);
    }
}
