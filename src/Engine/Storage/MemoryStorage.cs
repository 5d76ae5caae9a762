/*
 * Imitates a disc with a sorted dictionary from full path to bytes and a set of folder names.
 * Folders have no hierarchy: making "/memory/a/b" doesn't make "/memory/a". Write demands that the
 * file's parent is in the set.
 */
namespace Korvessa.Engine;

/// <summary>Files that last as long as the world, for tests; hand the same one to the next world to "start the game again".</summary>
public sealed class MemoryStorage : Storage
{
    readonly SortedDictionary<string, byte[]> files = new(StringComparer.Ordinal);
    readonly HashSet<string> folders = ["/memory"];

    public override string Folder => "/memory";

    public override bool Exists(string path) => files.ContainsKey(path) || FolderExists(path);

    public override bool FolderExists(string path) => folders.Contains(path);

    public override void MakeFolder(string path) => folders.Add(path);

    /// <summary>
    /// A file lies directly in the folder if its last slash stands where the folder's name ends:
    /// for "/memory", "/memory/a" has it at 7 and counts, "/memory/b/c" at 9 doesn't.
    /// </summary>
    public override string[] List(string folder) => FolderExists(folder)
        ? [.. files.Keys.Where(path => path.LastIndexOf('/') == folder.Length && path.StartsWith(folder))]
        : throw new DirectoryNotFoundException($"there is no folder {folder}");

    /// <summary>
    /// The added slash keeps "/memory2/a" out of "/memory".
    /// </summary>
    public override string[] ListAll(string folder) => [.. files.Keys.Where(path => path.StartsWith(folder + "/"))];

    public override byte[] ReadBytes(string path) =>
        files.TryGetValue(path, out var data) ? data : throw new FileNotFoundException($"there is no file {path}", path);

    public override void Write(string path, ReadOnlySpan<byte> data)
    {
        if (!FolderExists(path[..path.LastIndexOf('/')])) throw new DirectoryNotFoundException($"there is no folder for {path}");
        files[path] = data.ToArray();
    }

    public override void Delete(string path) => files.Remove(path);

    public override void Move(string path, string newPath)
    {
        // Reading comes first, so a missing source throws before anything has changed.
        files[newPath] = ReadBytes(path);
        files.Remove(path);
    }
}
