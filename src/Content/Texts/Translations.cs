using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Korvessa.Content;

/// <summary>
/// The game's texts: content/translation/LANGUAGE/SUBJECT.json, each a list of keys with a text or, for several lines,
/// a list of them. English has every key, and packing stops at each that another language lacks. What each language has
/// settled on stands beside its texts, in words.txt.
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
            if (lang != Localisation.defaultLang) faults.Try($"{Folder}/{lang}", () => Proofread(content, lang, table, english).ToList().ForEach(faults.Add));
            bundle.Add("translation_" + lang, new TranslationTable
            {
                texts = table.texts.ToDictionary(text => text.Key, text => Typesetting.Bind(lang, text.Value)),
            });
        }
        faults.End();
    }

    /// <summary>What is wrong with the texts of one language, without packing any.</summary>
    /// <exception cref="InvalidDataException">They can't be read.</exception>
    internal static IEnumerable<string> FaultsOf(ContentFolder content, string lang)
    {
        var reader = new Translations();
        var (english, table) = (reader.Read(content, Localisation.defaultLang), reader.Read(content, lang));
        foreach (var (key, text) in table.texts) reader.Check(lang, key, text, english.texts.GetValueOrDefault(key));
        return reader.faults.Told.Concat(lang == Localisation.defaultLang ? [] : Proofread(content, lang, table, english));
    }

    static IEnumerable<string> Proofread(ContentFolder content, string lang, TranslationTable table, TranslationTable english) =>
        new Proofreader(table.texts, english.texts, content.Text($"{Folder}/{lang}/words.txt")).Faults().Select(fault => $"{lang}: {fault}");

    TranslationTable Read(ContentFolder content, string lang)
    {
        var table = new TranslationTable();
        foreach (string file in content.Files($"{Folder}/{lang}", "*.json"))
            faults.Try(file, () =>
            {
                foreach (var (key, text) in DataFile.Parse(content.Text(file)).AsObject())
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
