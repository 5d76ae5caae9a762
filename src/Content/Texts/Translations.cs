using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Korvessa.Content;

/// <summary>
/// The game's texts: content/translation/LANGUAGE/SUBJECT.json, each a list of keys with a text or, for several lines,
/// a list of them. English has every key; a key that another language lacks is shown in English.
/// </summary>
public sealed partial class Translations : Workshop
{
    const string Folder = "translation";

    readonly Faults faults = new();

    public override string Bundle => "translation";

    public override IEnumerable<string> Sources => [Folder];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var english = Read(content, Localisation.defaultLang);
        foreach (string lang in Localisation.available)
        {
            var table = lang == Localisation.defaultLang ? english : Read(content, lang);
            foreach (var (key, text) in table.texts) Check(lang, key, text, english.texts.GetValueOrDefault(key));
            bundle.Add("translation_" + lang, table);
        }
        faults.End();
    }

    TranslationTable Read(ContentFolder content, string lang)
    {
        var table = new TranslationTable();
        foreach (string file in content.Files($"{Folder}/{lang}", "*.json"))
            faults.Try(file, () =>
            {
                foreach (var (key, text) in DataFile.Parse(content.Text(file))!.AsObject())
                    if (!table.texts.TryAdd(key, text is JsonArray lines ? string.Join('\n', lines) : $"{text}"))
                        faults.Add($"{file}: \"{key}\" stands in another file too");
            });
        return table;
    }

    void Check(string lang, string key, string text, string? english)
    {
        if (key.Contains('_')) faults.Add($"{lang}: \"{key}\" has an underscore; keys have dots in their place");
        if (text == "") faults.Add($"{lang}: \"{key}\" is empty");
        if (english == null) faults.Add($"{lang}: \"{key}\" does not exist in English");
        else if (!PlacesIn(text).SetEquals(PlacesIn(english)))
            faults.Add($"{lang}: \"{key}\" has the places {string.Join(", ", PlacesIn(text))}, but in English {string.Join(", ", PlacesIn(english))}");
    }

    static HashSet<string> PlacesIn(string text) => [.. Place().Matches(text).Select(place => place.Value)];

    [GeneratedRegex("__[a-zA-Z]+?__")]
    private static partial Regex Place();
}
