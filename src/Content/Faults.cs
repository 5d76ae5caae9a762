using System.Text.Json;

namespace Korvessa.Content;

/// <summary>Collects what is wrong with the sources of a bundle, so that an author sees all of it at once.</summary>
sealed class Faults
{
    readonly List<string> told = [];

    internal IEnumerable<string> Told => told;

    internal void Add(string fault) => told.Add(fault);

    /// <param name="place">Where the work looks, unless its own faults name the place.</param>
    internal void Try(string place, Action work)
    {
        try { work(); }
        catch (Exception error) when (AreOfAuthor(error))
        {
            told.Add(place == "" ? error.Message : $"{place}: {error.Message}");
        }
    }

    /// <summary>Whether something is wrong with what was written, and not with the code that reads it.</summary>
    internal static bool AreOfAuthor(Exception error) =>
        error is JsonException or InvalidDataException or FormatException or ArgumentException or InvalidOperationException;

    internal void End()
    {
        if (told.Count > 0) throw new InvalidDataException(string.Join("\n  ", told.Prepend("")));
    }
}
