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

    /// <summary>Hands over every table of a folder with its file. What is wrong with them is told together.</summary>
    internal static void OpenAll(ContentFolder content, string folder, Action<string, JsonObject, Faults> use)
    {
        var faults = new Faults();
        foreach (string file in content.Files(folder, "*.json"))
            faults.Try($"content/{file}", () =>
                use(file, DataFile.Parse(content.Text(file)) as JsonObject ?? throw new JsonException("expected { at its start"), faults));
        faults.End();
    }

    /// <summary>Hands over every record of a folder with its id and file.</summary>
    internal static void ReadAll(ContentFolder content, string folder, Action<string, string, JsonObject> use) =>
        OpenAll(content, folder, (file, table, faults) =>
        {
            foreach (var (id, record) in Rows(table)) faults.Try($"content/{file}: {id}", () => use(id, file, record));
        });

    internal static IEnumerable<(string id, JsonObject record)> Rows(JsonObject table)
    {
        var shared = table[Shared] as JsonObject ?? [];
        foreach (var (id, row) in table)
        {
            if (id == Shared) continue;
            if (row is not JsonObject own) throw new InvalidDataException($"\"{id}\" is no record in braces");
            var record = (JsonObject)shared.DeepClone();
            foreach (var (name, value) in own) record[name] = AddedTo(record[name], value);
            yield return (id, record);
        }
    }

    static JsonNode? AddedTo(JsonNode? shared, JsonNode? own) =>
        own is JsonValue text && text.TryGetValue(out string? words) && words.StartsWith("+ ") ? $"{shared}{words[1..]}" : own?.DeepClone();
}
