using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Korvessa.Engine;

/// <summary>Fields of a record that hold other assets: written as "bundle,asset", loaded when the record is read.</summary>
static class AssetReference
{
    /// <summary>Where this thread looks for what the record being read refers to.</summary>
    [ThreadStatic] internal static Func<string, string, Asset?>? find;

    /// <returns>Whether the field holds assets.</returns>
    internal static bool Follow(JsonPropertyInfo field)
    {
        var type = field.PropertyType;
        var element = type.IsArray ? type.GetElementType()!
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : type;
        if (!element.IsAssignableTo(typeof(Asset))) return false;
        var converter = element == type ? typeof(One<>) : type.IsArray ? typeof(Several<>) : typeof(Many<>);
        field.CustomConverter = (JsonConverter)Activator.CreateInstance(converter.MakeGenericType(element))!;
        return true;
    }

    static T? Read<T>(ref Utf8JsonReader reader, JsonSerializerOptions options) where T : Asset
    {
        if (reader.TokenType == JsonTokenType.StartObject) return JsonSerializer.Deserialize<T>(ref reader, options);
        string text = reader.GetString() ?? "";
        if (text == "") return null;
        int comma = text.IndexOf(',');
        if (comma < 0) throw new JsonException($"an asset is written as \"bundle,asset\", not \"{text}\"");
        if (find == null) return null; // the packer only looks at the form
        return find(text[..comma], text[(comma + 1)..]) switch
        {
            T asset => asset,
            null => throw new JsonException($"there is no asset \"{text}\""),
            var other => throw new JsonException($"\"{text}\" is a {other.GetType().Name}, not a {typeof(T).Name}"),
        };
    }

    static List<T> ReadAll<T>(ref Utf8JsonReader reader, JsonSerializerOptions options) where T : Asset
    {
        if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException($"expected a list of \"bundle,asset\"");
        var all = new List<T>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            if (Read<T>(ref reader, options) is { } asset) all.Add(asset);
        return all;
    }

    static void WriteAll(Utf8JsonWriter writer, IEnumerable<Asset?> assets)
    {
        writer.WriteStartArray();
        foreach (var asset in assets) writer.WriteStringValue(asset?.ToString() ?? "");
        writer.WriteEndArray();
    }

    sealed class One<T> : JsonConverter<T> where T : Asset
    {
        public override bool HandleNull => true;
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Read<T>(ref reader, options);
        public override void Write(Utf8JsonWriter writer, T? value, JsonSerializerOptions options) => writer.WriteStringValue(value?.ToString() ?? "");
    }

    sealed class Several<T> : JsonConverter<T[]> where T : Asset
    {
        public override T[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => [.. ReadAll<T>(ref reader, options)];
        public override void Write(Utf8JsonWriter writer, T[] value, JsonSerializerOptions options) => WriteAll(writer, value);
    }

    sealed class Many<T> : JsonConverter<List<T>> where T : Asset
    {
        public override List<T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => ReadAll<T>(ref reader, options);
        public override void Write(Utf8JsonWriter writer, List<T> value, JsonSerializerOptions options) => WriteAll(writer, value);
    }
}
