/*
 * Keeps files on the disc so that a reader finds either the old or the new content, never half of
 * one. Write fills a temporary neighbour, flushes it, renames it over the target and then clears
 * old temporaries of that path. List hides such temporaries, while ListAll returns them too.
 */
namespace Korvessa.Engine;

/// <summary>Files on the disc.</summary>
public sealed class FolderStorage(string folder) : Storage
{
    const string Unfinished = ".unfinished";

    /// <summary>
    /// Tells a leftover from a write still under way: beside a file written at 12:05:00, a
    /// temporary last touched at 12:03:00 goes and one from 12:04:30 stays.
    /// </summary>
    static readonly TimeSpan longestWrite = TimeSpan.FromMinutes(1);

    public override string Folder { get; } = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));

    /// <summary>
    /// A link counts by itself, whether or not its target is there.
    /// </summary>
    public override bool Exists(string path) => Path.Exists(path) || new FileInfo(path).LinkTarget != null;

    public override bool FolderExists(string path) => Directory.Exists(path);

    public override void MakeFolder(string path) => Directory.CreateDirectory(path);

    public override string[] List(string folder) =>
        [.. Directory.GetFiles(folder).Where(path => !path.EndsWith(Unfinished)).Order(StringComparer.Ordinal)];

    public override string[] ListAll(string folder) =>
        FolderExists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [];

    public override byte[] ReadBytes(string path) => File.ReadAllBytes(path);

    public override void Write(string path, ReadOnlySpan<byte> data)
    {
        Directory.CreateDirectory(Folder); // folders below it are for the caller to make
        if (File.Exists(path) && File.GetAttributes(path).HasFlag(FileAttributes.ReadOnly))
            throw new UnauthorizedAccessException($"{path} may only be read"); // or a new one would take its place
        string beside = $"{path}.{Path.GetRandomFileName()}{Unfinished}"; // its own, for another game may be writing the same file
        try
        {
            using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write))
            {
                file.Write(data);
                // The bytes must reach the disc before the rename, or a power cut could leave the
                // real name on an incomplete file.
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, path, overwrite: true);
        }
        catch
        {
            if (File.Exists(beside)) File.Delete(beside);
            throw;
        }
        DeleteLeftovers(path);
    }

    /// <summary>Deletes what crashes have left of earlier writes.</summary>
    static void DeleteLeftovers(string path)
    {
        // The new file is already in place here, so a failed clean-up is logged and doesn't make
        // the write fail.
        try
        {
            var written = File.GetLastWriteTimeUtc(path);
            foreach (string left in Directory.GetFiles(Path.GetDirectoryName(path) ?? "", Path.GetFileName(path) + "*" + Unfinished))
                if (written - File.GetLastWriteTimeUtc(left) > longestWrite) File.Delete(left);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once(LogLevel.Warning, $"what a crash has left beside {path} can't be deleted: {error.Message}");
        }
    }

    public override void Delete(string path)
    {
        // File.Delete ignores a missing file but throws for a missing folder, hence the check.
        if (Exists(path)) File.Delete(path);
    }

    public override void Move(string path, string newPath) => File.Move(path, newPath, overwrite: true);
}
