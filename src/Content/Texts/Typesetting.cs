using System.Text.RegularExpressions;

namespace Korvessa.Content;

/// <summary>Keeps together what may not part at a line's end, so that nobody has to type blanks that can't be seen.</summary>
static partial class Typesetting
{
    const string FirmBlank = "\u00A0";

    internal static string Bind(string lang, string text)
    {
        text = BeforePercent().Replace(text, FirmBlank);
        text = BeforeDash().Replace(text, FirmBlank);
        return lang == "fr" ? FrenchSigns().Replace(text, FirmBlank) : text;
    }

    [GeneratedRegex(@"(?<=\d|__) (?=%)")]
    private static partial Regex BeforePercent();

    /// <summary>A dash between two thoughts ends a line, and never begins one.</summary>
    [GeneratedRegex(@"(?<=\S) (?=[—–] )")]
    private static partial Regex BeforeDash();

    [GeneratedRegex(@" (?=[:;?!»])|(?<=«) ")]
    private static partial Regex FrenchSigns();
}
