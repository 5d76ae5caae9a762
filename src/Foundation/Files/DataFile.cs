using System.Text.Json;
using QN.Tech;
using QN.Util;

namespace Korvessa;

public enum FileState
{
    Missing,
    Fine,
    /// <summary>It was read, but holds no record: it can be put aside.</summary>
    Damaged,
    /// <summary>The disc refused it. Perhaps it is fine, so nobody may touch it.</summary>
    Unreadable,
}

/// <summary>Reads and writes whole records. A path with ".dat" in it holds packed text.</summary>
public static class DataFile
{
    public static FileState Read<T>(string path, out T? record) where T : class
    {
        record = null;
        var state = ReadText(path, out string text);
        if (state != FileState.Fine) return state;
        try
        {
            record = Json.Read<T>(text);
            return FileState.Fine;
        }
        catch (JsonException error) { return Damaged(path, error); }
    }

    public static FileState ReadText(string path, out string text)
    {
        text = "";
        try
        {
            if (!FileSystem.FileExists(path)) return FileState.Missing;
            string stored = FileSystem.ReadFile(path) ?? "";
            text = IsPacked(path) ? CompressedString.Decode(stored) : stored;
            return FileState.Fine;
        }
        catch (Exception error) when (error is FormatException or InvalidDataException) { return Damaged(path, error); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {error.Message}");
            return FileState.Unreadable;
        }
    }

    static FileState Damaged(string path, Exception error)
    {
        if (!path.Contains(Storage.Aside, StringComparison.Ordinal)) Log.Once(LogLevel.Error, $"{path} is damaged: {error.Message}");
        return FileState.Damaged;
    }

    /// <returns>Whether the file was written.</returns>
    public static bool Write(string path, object record) => WriteText(path, Json.Write(record));

    /// <returns>Whether the file was written.</returns>
    public static bool WriteText(string path, string text) =>
        Try("written", path, () => FileSystem.WriteFile(path, IsPacked(path) ? CompressedString.Encode(text) : text));

    /// <summary>Puts a file out of the way under another name; whoever looks for it finds none.</summary>
    /// <returns>Whether it is out of the way.</returns>
    public static bool SetAside(string path) => Try("put aside", path, () => FileSystem.SetAside(path));

    /// <summary>The files that were put out of the way from this path, the last first.</summary>
    public static IEnumerable<string> PutAside(string path) =>
        List(FileSystem.persistentDataPath) // only names are written alike on all systems
            .Where(file => Path.GetFileName(file).StartsWith(Path.GetFileName(path) + Storage.Aside, StringComparison.Ordinal))
            .OrderByDescending(file => file.Length).ThenByDescending(file => file, StringComparer.Ordinal); // 10 comes after 9

    /// <returns>Whether the file is gone.</returns>
    public static bool Delete(string path) => Try("deleted", path, () => FileSystem.DeleteFile(path));

    /// <returns>Whether the folder is there now.</returns>
    public static bool MakeFolder(string path) => Try("made", path, () => FileSystem.CreateDirectory(path));

    /// <summary>The paths of all files in a folder; none if it can't be listed.</summary>
    public static string[] List(string folder)
    {
        string[] files = [];
        if (FileSystem.DirectoryExists(folder)) Try("listed", folder, () => files = FileSystem.GetFiles(folder) ?? []);
        return files;
    }

    /// <summary>Does something to a file. What the disc refuses is told in the log: that it can't be "deleted".</summary>
    /// <returns>Whether it was done.</returns>
    public static bool Try(string what, string path, Action act)
    {
        try
        {
            act();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be {what}: {error.Message}");
            return false;
        }
    }

    static bool IsPacked(string path) => path.Contains(".dat", StringComparison.Ordinal);
}
