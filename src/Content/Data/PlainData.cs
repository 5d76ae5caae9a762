/*
 * Packs each .json and .txt file of one folder through AddData, each in its own Try, so that a
 * faulty file doesn't keep the others from being read.
 */
namespace Korvessa.Content;

/// <summary>A folder of .json and .txt files, packed as they are.</summary>
sealed class PlainData(string folder) : Workshop
{
    public override string Bundle => folder;

    public override IEnumerable<string> Sources => [folder];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var faults = new Faults();
        foreach (string file in FilesIn(content.Path(folder)))
            faults.Try("", () => content.AddData(bundle, $"{folder}/{Path.GetFileName(file)}"));
        faults.End();
    }

    /// <summary>
    /// Looks at the folder itself only, not below it.
    /// </summary>
    internal static IEnumerable<string> FilesIn(string path) =>
        Directory.GetFiles(path).Where(file => Path.GetExtension(file) is ".json" or ".txt").Order(StringComparer.Ordinal);
}
