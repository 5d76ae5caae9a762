using System.Globalization;

namespace Korvessa;

/// <summary>Texts by key in the player's language: <c>Localisation.GetString("t.gold.found", ("gold", 12))</c>.</summary>
public class Localisation : Component
{
    public const string defaultLang = "en";
    public static readonly string[] available = ["de", "en", "es", "fr", "it", "pt", "ru", "pl", "tr"];

    static readonly WorldSlot<Localisation> instance = new();

    TranslationTable? defaultKeys, translationKeys;
    string currentLang = defaultLang, askedLang = defaultLang;

    /// <summary>Told when all texts have changed, so that what is shown can be written anew.</summary>
    public event Action? Switched;

    public static Localisation? Instance => instance.ValueOrNull;

    public static string CurrentLang => Instance?.currentLang ?? defaultLang;

    /// <summary>How numbers, days and hours are written in the player's language.</summary>
    public static CultureInfo Culture => CultureInfo.GetCultureInfo(CurrentLang switch { "en" => "en-GB", "pt" => "pt-BR", var lang => lang });

    public static void Init()
    {
        if (Instance != null) return;
        instance.Value = new Localisation();
        var host = new SceneObject("Localisation") { instance.Value };
        World.Current.Add(host);
        host.KeepAcrossScenes();
    }

    /// <summary>
    /// Loads English, which stands in for what other languages lack, then the player's language. What was loaded before is loaded anew, for a
    /// server may have sent more texts since.
    /// </summary>
    public static IEnumerator<Wait> Load()
    {
        if (Instance is not { } texts) yield break;
        yield return Wait.For(LoadConfig(defaultLang, table => texts.defaultKeys = table));
        if (texts.translationKeys != null) yield return Wait.For(LoadConfig(texts.currentLang, table => texts.translationKeys = table));
        yield return Wait.For(texts.SwitchLanguage(GetLanguagePref()));
    }

    public static string GetLanguagePref()
    {
        string preferred = GameSettings.GetString("lang", defaultLang);
        return available.Contains(preferred) ? preferred : defaultLang;
    }

    public static void SetLanguage(string lang) => Instance?.Start(Instance.SwitchLanguage(lang));

    public static bool Knows(string key) => Instance?.Get(key) is { Length: > 0 };

    /// <summary>
    /// The text with each place <c>__name__</c> filled. Testers see which key has no text; players see nothing there.
    /// </summary>
    public static string GetString(string key, params ReadOnlySpan<(string name, object value)> arguments)
    {
        string text = Instance?.Get(key) ?? "";
        if (text == "") return CurrentBundleVersion.isPublic ? "" : "MISSING: " + key;
        foreach (var (name, value) in arguments)
            text = text.Replace($"__{name}__", Convert.ToString(value, CultureInfo.InvariantCulture));
        return text;
    }

    string? Get(string key)
    {
        key = key.Replace('_', '.'); // ids of content have underscores, keys never
        if (translationKeys?.texts.TryGetValue(key, out string? text) == true) return text;
        return defaultKeys?.texts.GetValueOrDefault(key);
    }

    /// <summary>Changes everything at once when the new table is there; without it all stays as it was.</summary>
    IEnumerator<Wait> SwitchLanguage(string lang)
    {
        askedLang = lang;
        if (currentLang == lang) yield break;
        yield return Wait.For(LoadConfig(lang, table =>
        {
            if (askedLang != lang) return; // another was chosen meanwhile
            (translationKeys, currentLang) = (table, lang);
            GameSettings.SetString("lang", lang);
            GameSettings.Instance.Save(); // or a crash would forget in which language to say so
            Switched?.Invoke();
        }));
    }

    static IEnumerator<Wait> LoadConfig(string lang, Action<TranslationTable> use)
    {
        var request = AssetLoader.LoadAsync<TranslationTable>("translation", "translation_" + lang);
        if (request != null) yield return Wait.For(request);
        if (request?.GetAsset<TranslationTable>() is { } table) use(table);
        else Log.Error($"failed to load translation_{lang}");
    }
}
