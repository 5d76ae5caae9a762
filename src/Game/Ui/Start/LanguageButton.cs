namespace Korvessa;

/// <summary>Switches all texts to one language, and is marked while it is spoken.</summary>
public static class LanguageButton
{
    /// <summary>One for each language.</summary>
    public static Row All()
    {
        var row = new Row { gap = 6 };
        foreach (string lang in Localisation.available) row.Add(For(lang));
        return row;
    }

    public static Button For(string lang) => new(new PlainText(lang.ToUpperInvariant()), () => Localisation.SetLanguage(lang))
    {
        style = Look.Tab, width = 52, chosen = () => Localisation.CurrentLang == lang,
    };
}
