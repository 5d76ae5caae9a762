namespace Korvessa.Server;

/// <summary>The folder with the server's data belongs to one server at a time.</summary>
sealed class ServerFolder : IDisposable
{
    readonly FileStream mark;

    ServerFolder(FileStream mark) => this.mark = mark;

    /// <exception cref="StoreException">Another server runs on it.</exception>
    internal static ServerFolder Take(string folder)
    {
        Directory.CreateDirectory(folder);
        string mark = Path.Combine(folder, "running");
        try { return new(new FileStream(mark, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None)); }
        catch (IOException error) when (File.Exists(mark)) // else the disc has no room for it
        {
            throw new StoreException($"A server runs on {folder}. Close it first, or name another folder behind --data.", error);
        }
    }

    public void Dispose() => mark.Dispose();
}
