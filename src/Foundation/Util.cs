using System.Globalization;
using System.Text.RegularExpressions;

namespace Korvessa;

public static class Util
{
    /// <summary>Reads a moment as the game server writes it, "2019-3-7 18:05:09", in UTC.</summary>
    public static DateTime DateTimeFromString(string text)
    {
        if (text.Split(' ') is [var date, var time] && date.Split('-') is [var year, var month, var day]
            && time.Split(':') is [var hour, var minute, var second])
            return new DateTime(Number(year), Number(month), Number(day), Number(hour), Number(minute), Number(second), DateTimeKind.Utc);
        throw new FormatException($"expected a moment such as \"2019-03-07 18:05:09\" and found \"{text}\"");

        static int Number(string digits) => int.Parse(digits, NumberStyles.None, CultureInfo.InvariantCulture);
    }

    /// <summary>The same, or nothing if the text is no moment.</summary>
    public static DateTime? TryDateTimeFromString(string text)
    {
        try { return DateTimeFromString(text); }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentOutOfRangeException) { return null; }
    }
}

public static partial class StringHelper
{
    public static string Capitalise(string text) =>
        text.Length < 2 ? text.ToUpperInvariant() : char.ToUpperInvariant(text[0]) + text[1..];

    public static string StripPunctuation(string text) => string.Concat(text.Where(letter => !char.IsPunctuation(letter)));

    /// <summary>Looks like the sign, but is a letter.</summary>
    public const char Apostrophe = '\u02BC';

    /// <summary>A name without punctuation. The apostrophe of "d'en haut" belongs to its word and stays in it as a letter.</summary>
    public static string CleanName(string name) => StripPunctuation(ApostropheInWord().Replace(name, $"{Apostrophe}"));

    /// <summary>A name from outside, without the signs that would break its line and cover what stands below, and without those that nobody sees.</summary>
    public static string InOneLine(string name) => HiddenSigns.Remove(LineBreaks().Replace(name, " ")).Trim();

    [GeneratedRegex(@"[\p{Cc}\p{Zl}\p{Zp}]+")]
    private static partial Regex LineBreaks();

    [GeneratedRegex(@"(?<=\p{L})['’](?=\p{L})")]
    private static partial Regex ApostropheInWord();
}

public static class SwitchProfanity
{
    /// <summary>Whether the handheld console objects to a text; this build has no such console to ask.</summary>
    public static bool CheckProfanity(string text) => false;
}
