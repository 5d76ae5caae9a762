using System.Globalization;
using System.Reflection;
using System.Text.Json.Nodes;

namespace Korvessa;

/// <summary>Public fields of any object as a JSON object of texts, and back into the object.</summary>
public static class JSONHelper
{
    static FieldInfo[] Fields(object thing) => thing.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance);

    public static JsonObject ToJSON(object thing)
    {
        var json = new JsonObject();
        foreach (var field in Fields(thing))
            json[field.Name] = field.GetValue(thing) is { } value && field.FieldType.IsClass && value is not string
                ? ToJSON(value)
                : Convert.ToString(field.GetValue(thing), CultureInfo.InvariantCulture);
        return json;
    }

    public static object ToObject(JsonNode json, object thing)
    {
        foreach (var field in Fields(thing))
        {
            if (json is not JsonObject members || members[field.Name] is not { } member) continue;
            if (field.FieldType == typeof(string) || field.FieldType == typeof(bool) || field.FieldType == typeof(int) || field.FieldType == typeof(float))
                field.SetValue(thing, Convert.ChangeType(member.ToString(), field.FieldType, CultureInfo.InvariantCulture));
            else if (field.GetValue(thing) is { } inner) ToObject(member, inner);
        }
        return thing;
    }
}
