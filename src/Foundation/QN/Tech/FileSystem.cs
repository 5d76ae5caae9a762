namespace QN.Tech;

/// <summary>Every data file of the game goes through here, to whichever back end the platform needs.</summary>
public static class FileSystem
{
    static readonly WorldSlot<FileSystemBase> _instance = new();

    /// <summary>The folder for the game's own files: callers add "/" and the name. Empty until a back end is installed.</summary>
    public static string persistentDataPath => _instance.ValueOrNull?.GetPersistentDataPath() ?? "";

    public static FileSystemBase instance
    {
        get => _instance.ValueOrNull ?? (_instance.Value = new NullFS());
        set => _instance.Value = value;
    }

    public static FileSystemBase GetFS() => instance;

    public static void Initialise(FileSystemBase backEnd)
    {
        Destroy();
        _instance.Value = backEnd;
        backEnd.Initialise();
    }

    public static void Destroy()
    {
        _instance.ValueOrNull?.Destroy();
        _instance.Clear();
    }

    public static bool DirectoryExists(string path) => instance.DirectoryExists(path);
    public static void CreateDirectory(string path) => instance.CreateDirectory(path);
    public static string[]? GetFiles(string directory) => instance.GetFiles(directory);
    public static bool FileExists(string path) => instance.FileExists(path);
    public static void DeleteFile(string path) => instance.DeleteFile(path);
    public static string? ReadFile(string path) => instance.ReadFile(path);
    public static void WriteFile(string path, string text) => instance.WriteFile(path, text);
    public static string SetAside(string path) => instance.SetAside(path);
    public static void MoveFile(string path, string newPath) => instance.MoveFile(path, newPath);
}
