using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Korvessa.Engine;

/// <summary>
/// Records as JSON text: the public fields under their own names in the order of the class, base class first,
/// enumerations as numbers. A missing member leaves the field as the class sets it; an unknown one is skipped.
/// What is worked out and not saved is a property, or marked <see cref="JsonIgnoreAttribute"/>.
/// </summary>
public static class Json
{
    internal static readonly JsonSerializerOptions compact = Options(indented: false);
    static readonly JsonSerializerOptions indentedForm = Options(indented: true);
    static readonly JsonSerializerOptions strict = new(compact) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    /// <exception cref="JsonException">The text is no JSON, or does not fit the record.</exception>
    public static T Read<T>(string text)
    {
        try { return JsonSerializer.Deserialize<T>(text, compact) ?? throw Nothing(typeof(T)); }
        catch (ArgumentException error) { throw new JsonException(error.Message, error); } // a JSON object with a member twice
    }

    /// <summary>The record, or nothing if the text holds none.</summary>
    public static T? TryRead<T>(string text) where T : class
    {
        try { return Read<T>(text); }
        catch (JsonException) { return null; }
    }

    public static object Read(Type type, ReadOnlySpan<byte> utf8) =>
        JsonSerializer.Deserialize(utf8, type, compact) ?? throw Nothing(type);

    /// <summary>For what authors write by hand: a member that the record doesn't know is an error too.</summary>
    public static object ReadStrictly(Type type, string text) =>
        JsonSerializer.Deserialize(text, type, strict) ?? throw Nothing(type);

    /// <summary>Writes every field. Where a text, list or record is absent, an empty one is written.</summary>
    public static string Write(object value, bool indented = false) =>
        JsonSerializer.Serialize(value, value.GetType(), indented ? indentedForm : compact);

    /// <summary>The same as it travels, in UTF-8.</summary>
    public static byte[] WriteBytes(object value) => JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), compact);

    static JsonException Nothing(Type type) => new($"expected a {type.Name} and found \"null\"");

    static JsonSerializerOptions Options(bool indented) => new()
    {
        IncludeFields = true,
        WriteIndented = indented,
        NewLine = "\n",
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        ReadCommentHandling = JsonCommentHandling.Skip,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepSavedFields } },
    };

    static void KeepSavedFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        var saved = type.Properties.Where(IsSaved).OrderBy(Generation).ThenBy(Place).ToList();
        type.Properties.Clear();
        foreach (var member in saved)
        {
            if (type.Type.IsValueType) member.Name = JsonNamingPolicy.CamelCase.ConvertName(member.Name); // a vector's X
            else if (!member.PropertyType.IsValueType && !AssetReference.Follow(member)) LeaveNoGap(member);
            type.Properties.Add(member);
        }

        // A small value such as a colour is saved by all that can be set on it, a record by its fields only.
        bool IsSaved(JsonPropertyInfo member) => member is { Get: not null, Set: not null }
            && (member.AttributeProvider is FieldInfo { IsInitOnly: false } || type.Type.IsValueType);

        static int Generation(JsonPropertyInfo member)
        {
            int generation = 0;
            for (var of = Source(member).DeclaringType; of != null; of = of.BaseType) generation++;
            return generation;
        }

        static int Place(JsonPropertyInfo member) => Source(member).MetadataToken;

        static MemberInfo Source(JsonPropertyInfo member) => (MemberInfo)member.AttributeProvider!;
    }

    static void LeaveNoGap(JsonPropertyInfo member)
    {
        if (member is not { Get: { } get, Set: { } set }) return;
        bool isList = member.PropertyType is { IsGenericType: true } type
            && type.GetGenericTypeDefinition() == typeof(List<>) && !type.GetGenericArguments()[0].IsValueType;
        member.Get = owner => get(owner) ?? Empty(member.PropertyType);
        member.Set = (owner, value) =>
        {
            if (isList && value != null) DropGaps((System.Collections.IList)value);
            if (value != null) set(owner, value);
        };
    }

    /// <summary>Nobody who walks a list reckons with an entry that is none.</summary>
    static void DropGaps(System.Collections.IList list)
    {
        int kept = 0;
        for (int i = 0; i < list.Count; i++)
            if (list[i] is { } entry) list[kept++] = entry;
        while (list.Count > kept) list.RemoveAt(list.Count - 1); // one from the middle moves all behind it
    }

    static object? Empty(Type type) =>
        type == typeof(string) ? ""
        : type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0)
        : type.GetConstructor([]) != null && !type.IsAbstract ? Activator.CreateInstance(type) : null;
}
