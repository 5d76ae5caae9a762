using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Korvessa.Content;

/// <summary>
/// The game's texts: content/translation/LANGUAGE/SUBJECT.json, each a list of keys with a text or, for several lines,
/// a list of them. English has every key. Whoever writes a new text needn't wait for the other languages: English stands in
/// there, and the bundle lists what they lack, which nobody publishes. What each language has settled on stands beside its
/// texts, in words.txt.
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
        List<string> unfinished = [];
        foreach (string lang in Localisation.available)
        {
            bool isEnglish = lang == Localisation.defaultLang;
            var texts = isEnglish ? english : Read(content, lang);
            faults.Try($"{Folder}/{lang}", () =>
            {
                foreach (string fault in FaultsIn(content, lang, texts, english))
                    if (isEnglish) faults.Add(fault);
                    else unfinished.Add(fault);
            });
            bundle.Add("translation_" + lang, new TranslationTable
            {
                texts = texts.Where(text => isEnglish || FaultOf(text.Key, text.Value, english) == null)
                    .ToDictionary(text => text.Key, text => Typesetting.Bind(lang, text.Value)),
            });
        }
        faults.End();
        if (unfinished.Count > 0) bundle.Add(TranslationTable.Unfinished, string.Join('\n', unfinished));
        remark = unfinished.Count == 0 ? "" : $"To do in other languages: {unfinished.Count}. Until then English stands in; ./play check names each text.";
    }

    /// <summary>What is wrong with the texts of one language, without packing any.</summary>
    /// <exception cref="InvalidDataException">They can't be read.</exception>
    internal static IEnumerable<string> FaultsOf(ContentFolder content, string lang)
    {
        var reader = new Translations();
        var (english, texts) = (reader.Read(content, Localisation.defaultLang), reader.Read(content, lang));
        return reader.faults.Told.Concat(FaultsIn(content, lang, texts, english));
    }

    static IEnumerable<string> FaultsIn(ContentFolder content, string lang, Dictionary<string, string> texts, Dictionary<string, string> english)
    {
        var faults = texts.Select(text => FaultOf(text.Key, text.Value, english)).OfType<string>();
        if (lang != Localisation.defaultLang) faults = faults.Concat(new Proofreader(texts, english, content.Text($"{Folder}/{lang}/words.txt")).Faults());
        return faults.Select(fault => $"{lang}: {fault.ReplaceLineEndings(" / ")}");
    }

    Dictionary<string, string> Read(ContentFolder content, string lang)
    {
        var texts = new Dictionary<string, string>();
        foreach (string file in content.Files($"{Folder}/{lang}", "*.json"))
            faults.Try(file, () =>
            {
                foreach (var (key, text) in DataFile.Parse(content.Text(file)).AsObject())
                    if (!texts.TryAdd(key, text is JsonArray lines ? string.Join('\n', lines) : $"{text}"))
                        faults.Add($"{file}: \"{key}\" stands in another file too");
            });
        return texts;
    }

    /// <summary>Why a text can't be shown; null if it can.</summary>
    static string? FaultOf(string key, string text, Dictionary<string, string> english) =>
        key.Contains('_') ? $"\"{key}\" has an underscore; keys have dots in their place"
        : text == "" ? $"\"{key}\" is empty"
        : !english.TryGetValue(key, out string? original) ? $"\"{key}\" does not exist in English"
        : !PlacesIn(text).SetEquals(PlacesIn(original))
            ? $"\"{key}\" has the places {string.Join(", ", PlacesIn(text))}, but in English {string.Join(", ", PlacesIn(original))}"
        : null;

    static HashSet<string> PlacesIn(string text) => [.. Place().Matches(text).Select(place => place.Value)];

    [GeneratedRegex("__[a-zA-Z]+?__")]
    private static partial Regex Place();
}
