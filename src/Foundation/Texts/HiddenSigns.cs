using System.Globalization;
using System.Text;

namespace Korvessa;

/// <summary>
/// Signs that nobody sees. With one of them in it a word is on no list of refused words, and others turn round whatever stands behind them.
/// Real writing needs some: they join the parts of an emoji, or keep two letters of Persian apart.
/// </summary>
static class HiddenSigns
{
    const int NonJoiner = 0x200C, Joiner = 0x200D, BlackFlag = 0x1F3F4;

    internal static string Remove(string text)
    {
        if (!text.AsSpan().ContainsAnyExceptInRange(' ', '~')) return text;
        var seen = new StringBuilder(text.Length);
        Rune before = default;
        foreach (var sign in text.EnumerateRunes())
        {
            if (IsHidden(sign) && !Belongs(sign, before)) continue;
            seen.Append(sign);
            before = sign;
        }
        return seen.ToString();
    }

    static bool IsHidden(Rune sign) => Rune.GetUnicodeCategory(sign) == UnicodeCategory.Format || IsChooser(sign)
        || sign.Value is 0x034F or 0x115F or 0x1160 or 0x17B4 or 0x17B5 or 0x2800 or 0x3164 or 0xFFA0; // fillers, and a letter for the blind without a dot

    /// <summary>Says in which of its forms the sign before it is drawn.</summary>
    static bool IsChooser(Rune sign) => sign.Value is >= 0x180B and <= 0x180F or >= 0xFE00 and <= 0xFE0F or >= 0xE0100 and <= 0xE01EF;

    /// <summary>The flag of Scotland is a black one, and its name in letters that nobody sees.</summary>
    static bool IsOfFlag(Rune sign) => sign.Value is >= 0xE0020 and <= 0xE007F;

    static bool Belongs(Rune sign, Rune before)
    {
        if (IsOfFlag(sign)) return before.Value == BlackFlag || IsOfFlag(before);
        return (sign.Value is Joiner or NonJoiner || IsChooser(sign)) && IsJoined(before);
    }

    /// <summary>Whether such a sign may stand behind it. The letters of the refused words are big or small, and need none.</summary>
    static bool IsJoined(Rune sign) => Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter
        or UnicodeCategory.TitlecaseLetter or UnicodeCategory.SpaceSeparator or UnicodeCategory.Format or UnicodeCategory.Control);
}
