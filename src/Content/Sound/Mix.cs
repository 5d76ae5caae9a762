using System.Collections;

namespace Korvessa.Content;

/// <summary>
/// Puts sounds together, each with its level in decibels and its time. All are brought to the same felt strength
/// first: raw amplitudes would make everything a low boom, however a recipe is turned.
/// </summary>
sealed class Mix : IEnumerable<float[]>
{
    const float Level = -20, Moment = 0.04f;

    readonly List<(float[] sound, float factor, float at)> parts = [];

    public void Add(float[] sound, float decibels = 0, float at = 0) =>
        parts.Add((sound, Evening(sound) * Signal.Factor(decibels), at));

    /// <summary>Brings a sound to the common strength.</summary>
    /// <param name="within">Seconds from its beginning in which its loudest moment lies.</param>
    public static float[] Even(float[] sound, float within) => sound.Scaled(Evening(sound.AsSpan(0, Math.Min(sound.Length, Signal.Length(within)))));

    static float Evening(ReadOnlySpan<float> sound) => Signal.Factor(Level - Loudness.OfMoment(sound, Moment));

    public static implicit operator float[](Mix mix)
    {
        var whole = new float[mix.parts.Max(part => part.sound.Length + Signal.Length(part.at))];
        foreach (var (sound, factor, at) in mix.parts) whole.Add(sound, at, factor);
        return whole;
    }

    public IEnumerator<float[]> GetEnumerator() => parts.Select(part => part.sound).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
