namespace Korvessa.Content;

/// <summary>The folder content/ that authors edit, as far as one bundle may read it. Paths in it are written with "/".</summary>
/// <param name="sources">The files and folders that may be read; all of them if none are named.</param>
public sealed class ContentFolder(string path, params string[] sources)
{
    /// <summary>Where the file lies on the disc.</summary>
    public string Path(string file) => sources.Length == 0 || sources.Any(source => file == source || file.StartsWith(source + "/"))
        ? System.IO.Path.Combine(path, file)
        : throw new InvalidOperationException($"content/{file} is not among the sources of this bundle, so changing it would change nothing");

    public string Text(string file) => File.ReadAllText(Path(file));

    /// <summary>The files of a folder and those below it, in a fixed order.</summary>
    public IEnumerable<string> Files(string folder, string pattern = "*") => Directory.Exists(Path(folder))
        ? Directory.GetFiles(Path(folder), pattern, SearchOption.AllDirectories)
            .Select(file => System.IO.Path.GetRelativePath(path, file).Replace('\\', '/')).Order(StringComparer.Ordinal)
        : throw new DirectoryNotFoundException($"there is no folder content/{folder}");

    /// <summary>Adds a .json or .txt file as an asset of the file's name. A record says by "kind" which class it is.</summary>
    /// <param name="asset">Another name than the file's.</param>
    public void AddData(BundleWriter bundle, string file, string? asset = null)
    {
        asset ??= System.IO.Path.GetFileNameWithoutExtension(file);
        try
        {
            if (file.EndsWith(".json")) DataFile.Add(bundle, asset, Text(file));
            else bundle.Add(asset, Text(file));
        }
        catch (Exception error) when (Faults.AreOfAuthor(error))
        {
            throw new InvalidDataException($"content/{file}: {error.Message}", error);
        }
    }
}
