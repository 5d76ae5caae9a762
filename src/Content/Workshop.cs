namespace Korvessa.Content;

/// <summary>
/// Makes one bundle of the game. Every class derived from this one is found by itself, so a new bundle is one new file.
/// Plain data needs none: each folder below content/ that directly holds .json or .txt files becomes a bundle of the
/// same name ("icons/custom" too), unless a workshop makes that bundle or names the folder among its sources.
/// </summary>
/// <example><code>
/// class Pieces : Workshop
/// {
///     public override string Bundle => "pieces";
///     public override IEnumerable&lt;string&gt; Sources => ["pieces"];
///     public override void Make(BundleWriter bundle, ContentFolder content)
///     {
///         foreach (string file in content.Files("pieces", "*.json"))
///             bundle.Add(Path.GetFileNameWithoutExtension(file), Carve(content.Text(file)));
///     }
/// }
/// </code></example>
/// <remarks>
/// A bundle is made again when its sources or any code that it uses, however deep, have changed; so the same sources
/// must always give the same bundle. Workshops run side by side: they may share nothing that changes.
/// </remarks>
public abstract class Workshop
{
    /// <summary>What whoever packs should know of the bundle just made, though the game can do with it.</summary>
    internal string remark = "";

    public abstract string Bundle { get; }

    /// <summary>The files and folders below content/ that this bundle is made from; no others can be read.</summary>
    public virtual IEnumerable<string> Sources => [];

    public abstract void Make(BundleWriter bundle, ContentFolder content);
}
