using System.Text.RegularExpressions;

namespace Korvessa.Tests;

public partial class TextKeyTests
{
    /// <summary>A key without a text would be shown to the player as it stands.</summary>
    [Test]
    public void EveryTextThatCodeNamesIsWritten()
    {
        var table = (TranslationTable)RealContent.Bundles("translation").Read("translation", "translation_en")!;
        var missing =
            from file in Directory.GetFiles(Path.Combine(RealContent.Root(), "src", "Game"), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.TrimStart().StartsWith("///")
            from Match key in Key().Matches(line)
            where !table.texts.ContainsKey(key.Groups[1].Value.Replace('_', '.'))
            select $"{key.Groups[1].Value} in {Path.GetFileName(file)}";
        Assert.That(missing, Is.Empty);
    }

    [GeneratedRegex("\"(t\\.[\\w.]*\\w)\"")]
    private static partial Regex Key();
}
