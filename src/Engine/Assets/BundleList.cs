namespace Korvessa.Engine;

/// <summary>All bundles of the game. It lies in a bundle of its own, which is fetched before the others.</summary>
[Kind("bundles")]
public sealed class BundleList : Asset
{
    /// <summary>The name of the bundle with the list, and of the machines that it is made for.</summary>
    public const string Home = "desktop";
    public const string Name = "assetbundlemanifest";

    public class Entry
    {
        public string name = "";
        /// <summary>SHA-256 of the file, in lower-case hexadecimal digits.</summary>
        public string checksum = "";
        public long size;
    }

    public List<Entry> bundles = [];
}
