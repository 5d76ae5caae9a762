using System.Text;

namespace Korvessa.Engine;

/// <summary>
/// Where a world keeps its files. A file is always read and written as a whole; paths are full paths that begin
/// with <see cref="Folder"/>. What the disc refuses is thrown as an <see cref="IOException"/> or
/// <see cref="UnauthorizedAccessException"/>.
/// </summary>
public abstract class Storage
{
    /// <summary>Ends the name of a file that was put out of the way, before a number.</summary>
    public const string Aside = ".damaged";

    /// <summary>The world's own folder, without a separator at its end.</summary>
    public abstract string Folder { get; }

    /// <summary>Whether anything bears this name, even if it can't be read.</summary>
    public abstract bool Exists(string path);
    public abstract bool FolderExists(string path);
    public abstract void MakeFolder(string path);

    /// <summary>The paths of the files directly in a folder, by name.</summary>
    public abstract string[] List(string folder);

    /// <summary>The paths of all files in a folder and in those below it; none if there is no such folder.</summary>
    public abstract string[] ListAll(string folder);

    public abstract byte[] ReadBytes(string path);

    /// <summary>Replaces the file as a whole: whatever happens meanwhile, either the old or the new one is there.</summary>
    public abstract void Write(string path, ReadOnlySpan<byte> data);

    /// <summary>Deletes the file; a missing one is no error.</summary>
    public abstract void Delete(string path);

    /// <summary>Gives the file another name, over whatever bears it.</summary>
    public abstract void Move(string path, string newPath);

    /// <summary>Reads UTF-8, or whatever a byte-order mark at the start says.</summary>
    public string Read(string path)
    {
        using var reader = new StreamReader(new MemoryStream(ReadBytes(path)), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Puts a damaged file out of the way under a name of its own, for the player may want it back.</summary>
    /// <returns>Where it lies now.</returns>
    public string SetAside(string path)
    {
        string aside;
        int number = 1;
        do aside = $"{path}{Aside}{number++}"; while (Exists(aside));
        Move(path, aside);
        return aside;
    }
}
