namespace Korvessa;

/// <summary>Switches all texts to one language, and is marked while it is spoken.</summary>
public static class LanguageButton
{
    /// <summary>The languages' names, as their speakers call them.</summary>
    static readonly Dictionary<string, string> names = new()
    {
        ["de"] = "Deutsch", ["en"] = "English", ["es"] = "Español", ["fr"] = "Français", ["it"] = "Italiano",
        ["pt"] = "Português", ["ru"] = "Русский", ["pl"] = "Polski", ["tr"] = "Türkçe",
    };

    /// <summary>One for each language.</summary>
    /// <param name="then">What else a press does.</param>
    public static Grid All(Action? then = null)
    {
        var grid = new Grid(3) { gap = 10 };
        foreach (string lang in Localisation.available) grid.Add(For(lang, then));
        return grid;
    }

    public static Button For(string lang, Action? then = null) => new(new PlainText(names[lang]), () => Click(lang, then))
    {
        style = Look.Tab, minWidth = 150, chosen = () => Localisation.CurrentLang == lang, isFirst = Localisation.CurrentLang == lang,
    };

    static void Click(string lang, Action? then)
    {
        Localisation.SetLanguage(lang);
        then?.Invoke();
    }
}
