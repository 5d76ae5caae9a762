using System.Globalization;

namespace Korvessa.Server;

/// <summary>Texts from outside, and texts for there.</summary>
static class Texts
{
    /// <summary>A warband that has everything consists of a tenth.</summary>
    internal const int MostRecords = 5000;

    internal static string Checked(string text, string what, int most)
    {
        if (text.Length > most) throw new Refusal(400, $"{what} may have {most} letters, not {text.Length}.");
        // No database keeps a zero, and no name needs one.
        return text.Contains('\0') ? throw new Refusal(400, $"{what} holds signs that are no letters.") : text;
    }

    /// <summary>What a stranger may have written, in one short line: else he could write lines of his own into the log.</summary>
    internal static string ForLog(string text) => string.Concat(text.Take(200).Select(letter => char.IsControl(letter) ? ' ' : letter));

    /// <summary>What has failed, where, and what was behind it.</summary>
    internal static string ForLog(Exception error) =>
        $"{error.GetType().Name}: {ForLog(error.Message)}\n{error.StackTrace}{(error.InnerException is { } cause ? "\n" + ForLog(cause) : "")}";

    /// <summary>
    /// Reads a record that a stranger has written. Two letters, "{}", make a whole warrior, so that a short text could fill the memory:
    /// first it is counted how many records it holds.
    /// </summary>
    /// <exception cref="System.Text.Json.JsonException">It is no such record.</exception>
    internal static T Read<T>(string text, int mostRecords = MostRecords)
    {
        CheckCount<T>(text.AsSpan().Count('{'), mostRecords);
        return Json.Read<T>(text);
    }

    /// <summary>The same as it travels.</summary>
    internal static T Read<T>(ReadOnlySpan<byte> text)
    {
        CheckCount<T>(text.Count((byte)'{'), MostRecords);
        return (T)Json.Read(typeof(T), text);
    }

    static void CheckCount<T>(int count, int most)
    {
        if (count > most) throw new Refusal(400, $"No {typeof(T).Name} consists of {count} records.");
    }
}

static class Times
{
    /// <summary>As games read it, such as "2026-03-07 18:05:09".</summary>
    internal static string Write(long seconds) =>
        DateTimeOffset.FromUnixTimeSeconds(seconds).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
}
