namespace Korvessa;

/// <summary>A share of a hundred as the player's language writes it: 45%, 45 % or %45. In a <c>LiveText</c> it costs no memory.</summary>
public readonly record struct Percent(float Value) : ISpanFormattable
{
    /// <summary>What stands before the number and behind it, held together.</summary>
    static (string before, string behind) Signs => Localisation.CurrentLang switch
    {
        "de" or "fr" or "ru" => ("", "\u00A0%"),
        "tr" => ("%", ""),
        _ => ("", "%"),
    };

    public override string ToString() => ToString(null, null);

    public string ToString(string? format, IFormatProvider? provider)
    {
        var (before, behind) = Signs;
        return before + Value.ToString(format, Localisation.Culture) + behind;
    }

    public bool TryFormat(Span<char> room, out int written, ReadOnlySpan<char> format, IFormatProvider? provider)
    {
        var (before, behind) = Signs;
        written = 0;
        if (!before.TryCopyTo(room) || !Value.TryFormat(room[before.Length..], out int digits, format, Localisation.Culture)
            || !behind.TryCopyTo(room[(before.Length + digits)..])) return false;
        written = before.Length + digits + behind.Length;
        return true;
    }
}
