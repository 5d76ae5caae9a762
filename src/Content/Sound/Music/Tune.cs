using System.Globalization;

namespace Korvessa.Content;

/// <summary>One note of a tune, in steps of the piece.</summary>
readonly record struct Note(float At, float Length, int Degree);

/// <summary>
/// Tunes as text: "1:3 3 2, | -:2 5'" are degrees 1 to 7 of a mode, with ' an octave up, with , an octave down, - for a
/// rest, and :3 for a length of three steps instead of one. Bars are for the eye.
/// </summary>
static class Tune
{
    public static IEnumerable<Note> Read(string text)
    {
        float at = 0;
        foreach (string word in text.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            float length = parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 1;
            if (word[0] != '-') yield return new(at, length, word[0] - '1' + 7 * (word.Count(c => c == '\'') - word.Count(c => c == ',')));
            at += length;
        }
    }
}
