/*
 * Holds a colour as four floats that nothing clamps, and makes new ones from hexadecimal text, by
 * fading or by mixing.
 */
using System.Globalization;

namespace Korvessa.Engine;

/// <summary>A colour of four parts from 0 to 1, as painted (sRGB), saved under these names.</summary>
public record struct Color(float r, float g, float b, float a = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#FFEA7D", "FFEA7D" or, with opacity, "FFEA7D80".</summary>
    public static Color Hex(string hex)
    {
        var digits = hex.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, null, out uint value))
            throw new FormatException($"a colour is written as 6 or 8 hexadecimal digits, not \"{hex}\"");
        // Six digits get full opacity as their lowest byte, so FFEA7D becomes FFEA7DFF and both
        // forms are split alike below.
        if (digits.Length == 6) value = value << 8 | 0xFF;
        return new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    /// <summary>
    /// Multiplies the opacity it has: 0.5 faded by 0.5 gives 0.25.
    /// </summary>
    public readonly Color Faded(float opacity) => this with { a = a * opacity };

    /// <summary>
    /// A share outside 0 to 1 goes past the ends.
    /// </summary>
    public static Color Mix(Color from, Color to, float share) => new(
        from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share,
        from.b + (to.b - from.b) * share, from.a + (to.a - from.a) * share);
}
