/*
 * Forwards file operations to the storage of whichever world is current at the time of the call.
 * Bootstrap installs it through FileSystem.Initialise before it loads the settings, which are read
 * through it.
 */
using QN.Tech;

namespace QN.Platform;

/// <summary>Plain files in the folder of the running world.</summary>
public class GenericFS : FileSystemBase
{
    /// <summary>
    /// Looked up anew at each use and never kept, so Initialise and Destroy have nothing to do.
    /// </summary>
    static Storage Files => World.Current.storage;

    public override string GetPersistentDataPath() => Files.Folder;
    public override void Initialise() { }
    public override void Destroy() { }
    public override bool DirectoryExists(string path) => Files.FolderExists(path);
    public override void CreateDirectory(string path) => Files.MakeFolder(path);
    public override string[] GetFiles(string directory) => Files.List(directory);
    public override bool FileExists(string path) => Files.Exists(path);
    public override void DeleteFile(string path) => Files.Delete(path);
    public override string ReadFile(string path) => Files.Read(path);
    public override void WriteFile(string path, string text) => Files.Write(path, text);
    public override string SetAside(string path) => Files.SetAside(path);
    public override void MoveFile(string path, string newPath) => Files.Move(path, newPath);
}
