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
        return lang switch
        {
            "fr" => FrenchSigns().Replace(text, FirmBlank),
            "pl" or "ru" => AfterShortWord().Replace(text, FirmBlank),
            _ => text,
        };
    }

    [GeneratedRegex(@"(?<=\d|__) (?=%)")]
    private static partial Regex BeforePercent();

    /// <summary>A dash between two thoughts ends a line, and never begins one.</summary>
    [GeneratedRegex(@"(?<=\S) (?=[—–] )")]
    private static partial Regex BeforeDash();

    /// <summary>In Polish and Russian print a word of one letter never ends a line.</summary>
    [GeneratedRegex(@"(?<=(?<![\w'’])\p{L}) (?=\w)")]
    private static partial Regex AfterShortWord();

    [GeneratedRegex(@" (?=[:;?!»])|(?<=«) ")]
    private static partial Regex FrenchSigns();
}
