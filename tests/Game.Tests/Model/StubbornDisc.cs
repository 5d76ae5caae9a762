namespace Korvessa.Tests;

/// <summary>A disc that does not always do what it is told.</summary>
sealed class StubbornDisc(Storage files) : Storage
{
    internal bool refusesToRead = false, refusesToWrite = false, refusesToDelete = false; // not each project that has it sets all

    /// <summary>What it writes before the name of a file that it lists. On Windows that isn't what the game writes.</summary>
    internal string separator = "/";

    Storage Readable => refusesToRead ? throw new IOException("the disc is tired") : files;
    Storage Writable => refusesToWrite ? throw new IOException("the disc is full") : files;
    Storage Loose => refusesToDelete ? throw new UnauthorizedAccessException("the disc clings to it") : files;

    public override string Folder => files.Folder;
    public override bool Exists(string path) => files.Exists(path);
    public override bool FolderExists(string path) => files.FolderExists(path);
    public override void MakeFolder(string path) => Writable.MakeFolder(path);
    public override string[] List(string folder) => [.. Readable.List(folder).Select(path => folder + separator + Path.GetFileName(path))];
    public override string[] ListAll(string folder) => Readable.ListAll(folder);
    public override byte[] ReadBytes(string path) => Readable.ReadBytes(path);
    public override void Write(string path, ReadOnlySpan<byte> data) => Writable.Write(path, data);
    public override void Delete(string path) => Loose.Delete(path);
    public override void Move(string path, string newPath) => Loose.Move(path, newPath);
}
