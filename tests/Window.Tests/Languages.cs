namespace Korvessa.Tests;

/// <summary>
/// Pictures are kept in English, German and Russian. SPEAK=fr shows in French all that would be German or Russian, for whoever translates.
/// </summary>
static class Languages
{
    static readonly string wished = Environment.GetEnvironmentVariable("SPEAK") ?? "";

    internal static string Or(string usual) => usual == "en" || wished == "" ? usual : wished;

    /// <summary>What stands on the button that chooses it.</summary>
    internal static string NameOf(string lang) => lang switch
    {
        "de" => "Deutsch", "es" => "Español", "fr" => "Français", "it" => "Italiano", "pl" => "Polski", "pt" => "Português", "ru" => "Русский", "tr" => "Türkçe",
        _ => "English",
    };
}
