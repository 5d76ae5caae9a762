using System.Globalization;

namespace Korvessa.Server;

/// <summary>Texts from outside, and texts for there.</summary>
static class Texts
{
    internal static string Checked(string text, string what, int most)
    {
        if (text.Length > most) throw new Refusal(400, $"{what} may have {most} letters, not {text.Length}.");
        // No database keeps a zero, and no name needs one.
        return text.Contains('\0') ? throw new Refusal(400, $"{what} holds signs that are no letters.") : text;
    }
}

static class Times
{
    /// <summary>As games read it, such as "2026-03-07 18:05:09".</summary>
    internal static string Write(long seconds) =>
        DateTimeOffset.FromUnixTimeSeconds(seconds).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
