namespace Korvessa.Content;

/// <summary>
/// Makes one bundle of the game. Every class derived from this one is found by itself, so a new bundle is one new file.
/// </summary>
public abstract class Workshop
{
    public abstract string Bundle { get; }

    /// <summary>The files and folders below content/ that this bundle is made from. While they and the code are as before, it is not made again.</summary>
    public virtual IEnumerable<string> Sources => [];

    public abstract void Make(BundleWriter bundle, ContentFolder content);
}

/// <summary>The folder content/ that authors edit.</summary>
public sealed class ContentFolder(string path)
{
    public string Path(string file) => System.IO.Path.Combine(path, file);

    public string Text(string file) => File.ReadAllText(Path(file));
}
