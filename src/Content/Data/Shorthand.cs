/*
 * Turns short texts into the JSON that the strict reader expects, led by the field types of the
 * class to be read. DataFile.Add calls WriteOut, which changes the record in place, just before
 * Json.ReadStrictly. For each field InFull chooses by type between an enumeration, a colour, a
 * list, one of the forms and a nested record, for which it calls WriteOut again. Values that
 * already stand in full are copied, so both manners can be mixed in one record.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>
/// What authors write in fewer words than the game reads: enumerations by their names ("Vandmark, Undead"), and lists
/// of small records as one text, such as "strength 10/15, parry 10" or "move 4, weaponskill 25-35".
/// </summary>
static class Shorthand
{
    /// <summary>
    /// Each form gets the words of one entry, split at blanks; a missing word throws
    /// IndexOutOfRangeException, which WriteOut reports. "human_combat" as a TreeTypeData gives the
    /// prefix "human" and the type of "combat". A type listed here also has its lists split at
    /// commas instead of blanks.
    /// </summary>
    static readonly Dictionary<Type, Func<string[], JsonObject>> forms = new()
    {
        [typeof(ItemStat)] = words => Stat(words, "/", "baseValue", "masterValue"),
        [typeof(StatTemplateData)] = words => Stat(words, "-", "min", "max"),
        [typeof(AbilityStat)] = words => new() { ["stat"] = Stat(words[0]), ["bonus"] = Number(words[1]) },
        [typeof(UnlockData)] = words => new()
        {
            ["type"] = Value(typeof(SkillType), words[0]), ["data"] = words[1], ["value"] = words.Length > 2 ? Number(words[2]) : 0,
        },
        [typeof(SkillDependency)] = Dependency,
        [typeof(TreeTypeData)] = words => new()
        {
            ["type"] = (int)Skills.GetTreeType(words[0].Split('_')[1]), ["prefix"] = words[0].Split('_')[0],
        },
        [typeof(EquipmentData)] = Equipment,
        [typeof(ItemChance)] = words => new() { ["type"] = words[0], ["chance"] = Number(words[1]) },
        [typeof(ScenarioTimeChance)] = words => new()
        {
            ["scenarioType"] = Value(typeof(ScenarioType), words[0]), ["time"] = Value(typeof(ScenarioTime), words[1]), ["timeChance"] = Number(words[2]),
        },
        [typeof(Arrival)] = words => new()
        {
            ["stage"] = Number(words[0]), ["warband"] = Value(typeof(WarbandType), words[1]),
            ["kinds"] = new JsonArray([.. words[2..].Select(kind => (JsonNode)kind)]),
        },
        [typeof(FactionRarity)] = words => new() { ["warband"] = Value(typeof(WarbandType), words[0]), ["rarityOverride"] = Number(words[1]) },
        [typeof(ColorData)] = words => Colour(Color.Hex(words[0])),
        [typeof(HeadData)] = words => new() { ["visual"] = words[0], ["chance"] = Number(words[1]), ["bundle"] = "heads" },
    };

    /// <summary>Writes out in full what the record of this type was shortened to.</summary>
    internal static void WriteOut(JsonObject record, Type type)
    {
        // The copy is needed because the loop sets fields of the record it goes through.
        foreach (var (name, value) in record.ToArray())
        {
            // Nulls and names without a public field stay as they are, for the reader to judge.
            if (value == null || type.GetField(name, BindingFlags.Public | BindingFlags.Instance)?.FieldType is not { } field) continue;
            try { record[name] = InFull(value, field); }
            catch (Exception error) when (error is FormatException or IndexOutOfRangeException or ArgumentException)
            {
                // A fault in a nested record is already a JsonException, which the filter lets
                // pass, so the message names the innermost field.
                throw new JsonException($"\"{name}\" can't be {value.ToJsonString()}: {error.Message}", error);
            }
        }
    }

    /// <summary>
    /// The result never has a parent, as a JsonNode can't be put into a second record or list;
    /// hence the clones.
    /// </summary>
    static JsonNode InFull(JsonNode value, Type type)
    {
        string? text = value.GetValueKind() == JsonValueKind.String ? value.GetValue<string>() : null;
        if (type.IsEnum) return text == null ? value.DeepClone() : Value(type, text);
        if (type == typeof(Color) && text != null) return JsonSerializer.SerializeToNode(Color.Hex(text), withFields)!;
        var element = type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0] : null;
        if (element != null) return List(value, text, element);
        if (text != null && forms.TryGetValue(type, out var form)) return form(text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (value is JsonObject record)
        {
            var copy = (JsonObject)record.DeepClone();
            WriteOut(copy, type);
            return copy;
        }
        return value.DeepClone();
    }

    static JsonObject Colour(Color colour)
    {
        var parts = ColorData.FromColor(colour);
        return new() { ["r"] = parts.r, ["g"] = parts.g, ["b"] = parts.b };
    }

    /// <summary>
    /// The serializer skips public fields unless told otherwise.
    /// </summary>
    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    /// <summary>A list, or one text with its entries between commas. Plain words need only blanks between them.</summary>
    static JsonArray List(JsonNode value, string? text, Type element)
    {
        if (text == null) return [.. value.AsArray().Select(entry => entry == null ? null : Entry(entry, element))];
        // "strength 10/15, parry 10" is cut at the comma because its type has a form, which then
        // splits each part at blanks. Without a form, "3 4" for integers becomes two numbers.
        bool isPlain = !forms.ContainsKey(element);
        var parts = text.Split(isPlain ? ' ' : ',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return [.. parts.Select(part => Entry(element == typeof(int) ? Number(part) : part, element))];
    }

    static JsonNode Entry(JsonNode value, Type element) =>
        value.GetValueKind() == JsonValueKind.String && forms.TryGetValue(element, out var form)
            ? form(value.GetValue<string>().Split(' ', StringSplitOptions.RemoveEmptyEntries))
            : InFull(value, element);

    static JsonObject Stat(string[] words, string between, string first, string second)
    {
        // The search starts behind the first character, so a leading minus is no separator:
        // "-5-10" gives -5 and 10. With none found, dash is -1 and both values take the whole
        // word, so "parry 10" gives 10 twice.
        int dash = words[1].IndexOf(between, 1, StringComparison.Ordinal);
        return new()
        {
            ["stat"] = Stat(words[0]),
            [first] = Number(dash < 0 ? words[1] : words[1][..dash]), [second] = Number(words[1][(dash + 1)..]),
        };
    }

    static int Stat(string word) => StatLine.GetStatFromString(word) is var stat and not Characteristic.None
        ? (int)stat : throw new FormatException($"no characteristic is called \"{word}\"");

    /// <summary>"firmgrip steadyhand" asks for one of these skills, "Stat strength 40" for a value.</summary>
    static JsonObject Dependency(string[] words)
    {
        // TryParse also accepts digits, so the capital is what tells a type from a skill id. "Stat
        // strength 40" gives the item "strength" and the threshold 40; "firmgrip steadyhand" keeps
        // both words as items, with type 0.
        bool isNamed = Enum.TryParse<SkillDependencyType>(words[0], out var type) && char.IsUpper(words[0][0]);
        var items = isNamed ? words[1..] : words;
        int threshold = 0;
        if (type == SkillDependencyType.Stat) (items, threshold) = ([items[0]], Number(items[1]));
        return new()
        {
            ["dependencyType"] = isNamed ? (int)type : 0, ["threshold"] = threshold,
            ["items"] = new JsonArray([.. items.Select(item => JsonValue.Create(item))]),
        };
    }

    /// <summary>"armour=padded_coat right=sword,axe": what may be worn where.</summary>
    static JsonObject Equipment(string[] words)
    {
        // The order here is the slotType: head 0, armour 1, left 2, right 3. Each place gets a
        // slot, with an empty item if nothing is named for it. A place named twice makes
        // ToDictionary throw.
        string[] places = ["head", "armour", "left", "right"];
        var worn = words.Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        if (worn.Keys.FirstOrDefault(place => !places.Contains(place)) is { } odd) throw new FormatException($"nothing is worn at \"{odd}\"");
        return new()
        {
            ["slots"] = new JsonArray([.. places.Select((place, slot) => new JsonObject
            {
                ["slotType"] = slot, ["item"] = worn.GetValueOrDefault(place, ""),
            })]),
        };
    }

    /// <summary>
    /// TryParse reads names between commas as one combined value and minds upper and lower case.
    /// The cast unboxes, so the enumeration must rest on int.
    /// </summary>
    static int Value(Type type, string text) => Enum.TryParse(type, text, out object? value)
        ? (int)value : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}");

    static int Number(string word) => int.Parse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
}
