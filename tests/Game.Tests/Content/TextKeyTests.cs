using System.Text.RegularExpressions;

namespace Korvessa.Tests;

public partial class TextKeyTests
{
    /// <summary>A key without a text would be shown to the player as it stands. Packing sees to the other languages.</summary>
    [Test]
    public void EveryTextThatCodeNamesIsWritten() => Assert.That(new[] { "Game", "Battle", "Model" }.SelectMany(Missing), Is.Empty);

    [TestCaseSource(typeof(Localisation), nameof(Localisation.available))]
    public void NoFaceLacksALetter(string lang)
    {
        var bundles = RealContent.Bundles("translation", "fonts");
        var table = (TranslationTable)bundles.Read("translation", "translation_" + lang)!;
        char[] letters = [.. table.texts.Values.SelectMany(text => text).Distinct().Where(letter => letter != '\n')];
        var missing = from face in new[] { "text", "strong", "italic", lang == "tr" ? "title.tr" : "title" }
            let font = (Font)bundles.Read("fonts", face)!
            from letter in letters
            where !font.widths.ContainsKey(letter)
            select $"{face} has no \"{letter}\" (U+{(int)letter:X4}): {table.texts.First(text => text.Value.Contains(letter)).Key}";
        Assert.That(missing, Is.Empty);
    }

    /// <summary>"You" is the player. Where somebody calls out to an enemy instead, quotation marks say so, and each language has its own.</summary>
    [TestCaseSource(typeof(Localisation), nameof(Localisation.available))]
    public void WhatIsCalledOutStandsInQuotationMarks(string lang)
    {
        string pair = lang switch { "en" => "\"\"", "de" => "„“", "pl" => "„”", "pt" or "tr" => "“”", _ => "«»" };
        var texts = ((TranslationTable)RealContent.Bundles("translation").Read("translation", "translation_" + lang)!).texts;
        Assert.That(texts.Keys.Where(key => !IsPaired(texts[key])), Is.Empty);
        var tales = texts.Where(text => text.Key.Contains(".flavourtext.")).ToList();
        Assert.That(tales.Where(tale => CallToFoe().IsMatch(tale.Value)), Is.Empty);
        Assert.That(tales.Where(tale => PlacesIn(tale.Value).Any(place => place.isCalled != (place.name == "__called__"))), Is.Empty);

        static IEnumerable<(string name, bool isCalled)> PlacesIn(string text) =>
            Foe().Matches(text).Select(place => (place.Value, text[..place.Index].Count("\"„“”«»".Contains) % 2 == 1));

        bool IsPaired(string text)
        {
            string marks = string.Concat(text.Where("\"„“”«»".Contains));
            return marks == string.Concat(Enumerable.Repeat(pair, marks.Length / 2));
        }
    }

    static IEnumerable<string> Missing(string room)
    {
        var table = (TranslationTable)RealContent.Bundles("translation").Read("translation", "translation_en")!;
        return from file in Directory.GetFiles(Path.Combine(RealContent.Root(), "src", room), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.TrimStart().StartsWith("///")
            from Match key in Key().Matches(line)
            where !table.texts.ContainsKey(key.Groups[1].Value.Replace('_', '.'))
            select $"{key.Groups[1].Value} in {Path.GetFileName(file)}";
    }

    [GeneratedRegex("\"(t\\.[\\w.]*\\w)\"")]
    private static partial Regex Key();

    [GeneratedRegex(@", __warband__\s?[.?!]$")]
    private static partial Regex CallToFoe();

    [GeneratedRegex("__(warband|called)__")]
    private static partial Regex Foe();
}
