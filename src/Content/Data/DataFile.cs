using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>A JSON file of an author on its way into a bundle: read once as the game will, so that faults show here.</summary>
static class DataFile
{
    static readonly JsonDocumentOptions lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip,
        AllowDuplicateProperties = false };

    /// <summary>Authors may write comments, and a comma too many, but nothing twice.</summary>
    internal static JsonNode Parse(string text)
    {
        var json = JsonNode.Parse(text, documentOptions: lenient);
        RefuseNothing(json, "the file");
        return json!;
    }

    static void RefuseNothing(JsonNode? json, string place)
    {
        if (json == null) throw new InvalidDataException($"{place} is null: leave it out instead");
        if (json is JsonObject record)
            foreach (var (name, value) in record) RefuseNothing(value, $"{json.GetPath()}.{name}");
        else if (json is JsonArray list)
            foreach (var value in list) RefuseNothing(value, json.GetPath());
    }

    /// <summary>What an author has to say in any case.</summary>
    internal static string Needed(this JsonObject record, string field) =>
        record[field]?.GetValue<string>() ?? throw new InvalidDataException($"it has no \"{field}\"");

    internal static void Add(BundleWriter bundle, string asset, string text)
    {
        var json = Parse(text);
        if (json is JsonObject record && record.ContainsKey("kind")) Add(bundle, asset, record);
        else bundle.Add(asset, text); // a table or list that the game reads itself
    }

    /// <summary>Adds a record that says by "kind" which class it is.</summary>
    internal static Asset Add(BundleWriter bundle, string asset, JsonObject record) => record.Remove("kind", out var kind)
        ? Add(bundle, asset, kind!.GetValue<string>(), record) : throw new InvalidDataException("it has no \"kind\"");

    /// <returns>The record as the game will read it, but for the other assets that it refers to.</returns>
    internal static Asset Add(BundleWriter bundle, string asset, string kind, JsonObject record)
    {
        var type = Kinds.Find<Asset>(kind) ?? throw new InvalidDataException($"no class is marked [Kind(\"{kind}\")]");
        Shorthand.WriteOut(record, type);
        string plain = record.ToJsonString();
        var read = (Asset)Json.ReadStrictly(type, plain);
        bundle.Add(asset, kind, Encoding.UTF8.GetBytes(plain));
        return read;
    }
}
