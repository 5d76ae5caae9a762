namespace QN.Tech;

/// <summary>What a platform has to offer so that the game can keep its files there. Files are always whole texts.</summary>
public abstract class FileSystemBase
{
    public abstract string GetPersistentDataPath();
    public abstract void Initialise();
    public abstract void Destroy();
    public abstract bool DirectoryExists(string path);
    public abstract void CreateDirectory(string path);
    public abstract string[]? GetFiles(string directory);
    public abstract bool FileExists(string path);
    public abstract void DeleteFile(string path);
    public abstract string? ReadFile(string path);
    public abstract void WriteFile(string path, string text);

    /// <summary>Keeps a file that can't be used, or is to be replaced, beside its place under a name of its own.</summary>
    /// <returns>Where it lies now.</returns>
    public abstract string SetAside(string path);

    /// <summary>Gives the file another name, over whatever bears it.</summary>
    public abstract void MoveFile(string path, string newPath);
}

/// <summary>Stands in until a back end is installed: nothing exists, and what is written is dropped.</summary>
public class NullFS : FileSystemBase
{
    public override string GetPersistentDataPath() => "";
    public override void Initialise() { }
    public override void Destroy() { }
    public override bool DirectoryExists(string path) => false;
    public override void CreateDirectory(string path) { }
    public override string[]? GetFiles(string directory) => null;
    public override bool FileExists(string path) => false;
    public override void DeleteFile(string path) { }
    public override string? ReadFile(string path) => null;
    public override void WriteFile(string path, string text) { }
    public override string SetAside(string path) => path;
    public override void MoveFile(string path, string newPath) { }
}
