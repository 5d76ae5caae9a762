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
            text = FileSystem.ReadFile(path) ?? "";
            if (IsPacked(path)) text = CompressedString.Decode(text);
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
        Log.Error($"{path} is damaged: {error.Message}");
        return FileState.Damaged;
    }

    /// <returns>Whether the file was written.</returns>
    public static bool Write(string path, object record) => WriteText(path, Json.Write(record));

    /// <returns>Whether the file was written.</returns>
    public static bool WriteText(string path, string text)
    {
        try
        {
            FileSystem.WriteFile(path, IsPacked(path) ? CompressedString.Encode(text) : text);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be written: {error.Message}");
            return false;
        }
    }

    /// <summary>Puts a file out of the way under another name; whoever looks for it finds none.</summary>
    public static void SetAside(string path)
    {
        try { FileSystem.SetAside(path); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be put aside: {error.Message}");
        }
    }

    static bool IsPacked(string path) => path.Contains(".dat", StringComparison.Ordinal);
}
