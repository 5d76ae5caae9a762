using System.Globalization;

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

public static class StringHelper
{
    public static string Capitalise(string text) =>
        text.Length < 2 ? text.ToUpperInvariant() : char.ToUpperInvariant(text[0]) + text[1..];

    public static string StripPunctuation(string text) => string.Concat(text.Where(letter => !char.IsPunctuation(letter)));
}

public static class SwitchProfanity
{
    /// <summary>Whether the handheld console objects to a text; this build has no such console to ask.</summary>
    public static bool CheckProfanity(string text) => false;
}
