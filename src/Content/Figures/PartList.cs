using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Korvessa.Content;

/// <summary>
/// Parts as content names them: "hat_feathered, sword_fine, quiver E9DFC6 lean=20". A name alone may be that of a head, hat,
/// weapon or shield. Any other is a method that carves, here <see cref="Burdens.Quiver"/>, with its values in their order or by
/// name. So a new shape is one method, and whoever puts known ones together needs no compiler.
/// </summary>
static class PartList
{
    /// <summary>Everything that adds to a figure, by its name in content.</summary>
    internal static readonly Dictionary<string, MethodInfo> carvers = typeof(Figurine).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: true, IsSealed: true })
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
        .Where(method => method.IsDefined(typeof(ExtensionAttribute), false) && method.GetParameters()[0].ParameterType == typeof(Figurine))
        .ToDictionary(method => NameOf(method.Name));

    static readonly Dictionary<string, Action<Figurine>> things = new[] { People.hair, Hats.all, Shields.all, Armoury.weapons }
        .SelectMany(all => all).Concat(People.heads).ToDictionary(thing => thing.Key, thing => thing.Value);

    /// <exception cref="FormatException">Nobody can carve it.</exception>
    internal static Action<Figurine> Read(string list)
    {
        var parts = list.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Select(Part).ToArray();
        return it => { foreach (var part in parts) part(it); };
    }

    static Action<Figurine> Part(string written)
    {
        string[] words = written.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 1 && things.TryGetValue(written, out var thing)) return thing;
        if (!carvers.TryGetValue(words[0], out var carver)) throw new FormatException($"nobody can carve \"{words[0]}\"");
        var values = Values(carver, words);
        return it =>
        {
            object?[] own = [.. values]; // figures are carved side by side
            own[0] = it;
            carver.Invoke(null, BindingFlags.DoNotWrapExceptions, null, own, null);
        };
    }

    static object?[] Values(MethodInfo carver, string[] words)
    {
        var asked = carver.GetParameters();
        object?[] values = [.. asked.Select(one => one.HasDefaultValue ? one.DefaultValue : DBNull.Value)];
        for (int i = 1; i < words.Length; i++)
        {
            string[] pair = words[i].Split('=');
            int place = pair.Length == 1 ? i : Array.FindIndex(asked, one => one.Name == pair[0]);
            if (place < 1 || place >= asked.Length) throw new FormatException($"\"{words[0]}\" has no use for \"{words[i]}\"");
            values[place] = Value(asked[place].ParameterType, pair[^1]);
        }
        int missing = Array.IndexOf(values, DBNull.Value, 1);
        return missing < 0 ? values : throw new FormatException($"\"{words[0]}\" needs its \"{asked[missing].Name}\"");
    }

    static object Value(Type type, string word)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type == typeof(Paint) ? Paints.Named(word) : type == typeof(string) ? Paints.Colour(word)
            : Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
    }

    /// <summary>"BeltLantern" is belt_lantern in content.</summary>
    static string NameOf(string method) =>
        string.Concat(method.Select((letter, at) => char.IsUpper(letter) && at > 0 ? "_" + letter : letter.ToString())).ToLowerInvariant();
}
