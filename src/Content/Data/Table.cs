using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>
/// A file with many records of one sort, each under its id. What most of them share stands once, under "all";
/// a record has its own value where it differs, or adds to a shared list with "+ more words".
/// </summary>
static class Table
{
    const string Shared = "all";

    internal static JsonObject Open(ContentFolder content, string file)
    {
        try { return DataFile.Parse(content.Text(file)) as JsonObject ?? throw new JsonException("expected { at its start"); }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            throw new InvalidDataException($"content/{file}: {error.Message}", error);
        }
    }

    /// <summary>Hands over every record of a folder with its id and file. What is wrong with them is told together.</summary>
    internal static void ReadAll(ContentFolder content, string folder, Action<string, string, JsonObject> use)
    {
        var faults = new Faults();
        foreach (string file in content.Files(folder, "*.json"))
            foreach (var (id, record) in Rows(Open(content, file), file))
                faults.Try($"content/{file}: {id}", () => use(id, file, record));
        faults.End();
    }

    internal static IEnumerable<(string id, JsonObject record)> Rows(JsonObject table, string file)
    {
        var shared = table[Shared] as JsonObject ?? [];
        foreach (var (id, row) in table)
        {
            if (id == Shared) continue;
            if (row is not JsonObject own) throw new InvalidDataException($"content/{file}: \"{id}\" is no record in braces");
            var record = (JsonObject)shared.DeepClone();
            foreach (var (name, value) in own) record[name] = AddedTo(record[name], value);
            yield return (id, record);
        }
    }

    static JsonNode? AddedTo(JsonNode? shared, JsonNode? own) =>
        own is JsonValue text && text.TryGetValue(out string? words) && words.StartsWith("+ ") ? $"{shared}{words[1..]}" : own?.DeepClone();
}
