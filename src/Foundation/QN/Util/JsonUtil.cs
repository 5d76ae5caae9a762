using System.Text.Json.Nodes;

namespace QN.Util;

/// <summary>Lists of plain values in records that are built member by member.</summary>
public static class JsonUtil
{
    public static JsonArray SerializeList<T>(List<T> list) => [.. list.Select(value => (JsonNode?)JsonValue.Create(value))];

    /// <summary>Appends the array's values to the list; an absent array appends nothing.</summary>
    public static void DeserializeList<T>(JsonArray? array, List<T> result)
    {
        if (array != null) result.AddRange(array.GetValues<T>());
    }
}
