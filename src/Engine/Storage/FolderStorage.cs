namespace Korvessa.Engine;

/// <summary>Files on the disc.</summary>
public sealed class FolderStorage(string folder) : Storage
{
    const string Unfinished = ".unfinished";

    public override string Folder { get; } = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));

    public override bool Exists(string path) => File.Exists(path);

    public override bool FolderExists(string path) => Directory.Exists(path);

    public override void MakeFolder(string path) => Directory.CreateDirectory(path);

    public override string[] List(string folder) =>
        [.. Directory.GetFiles(folder).Where(path => !path.EndsWith(Unfinished)).Order(StringComparer.Ordinal)];

    public override byte[] ReadBytes(string path) => File.ReadAllBytes(path);

    public override void Write(string path, ReadOnlySpan<byte> data)
    {
        Directory.CreateDirectory(Folder); // folders below it are for the caller to make
        if (File.Exists(path) && File.GetAttributes(path).HasFlag(FileAttributes.ReadOnly))
            throw new UnauthorizedAccessException($"{path} may only be read"); // or a new one would take its place
        string beside = path + Unfinished; // one that a crash left is written over
        try
        {
            using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write))
            {
                file.Write(data);
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, path, overwrite: true);
        }
        catch
        {
            if (File.Exists(beside)) File.Delete(beside);
            throw;
        }
    }

    public override void Delete(string path)
    {
        if (File.Exists(path)) File.Delete(path);
    }

    public override void Move(string path, string newPath) => File.Move(path, newPath, overwrite: true);
}
