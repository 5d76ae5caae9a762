using System.Runtime.InteropServices;

namespace Korvessa;

/// <summary>
/// What this game has asked of the server, what went wrong in it and how it ended, in "log.txt", and the same of the game before it, in
/// "log.before.txt". Nothing sends them: they lie there for the player who wants to report a fault.
/// </summary>
public sealed class LogFile : IDisposable
{
    const int MostLines = 10_000, MostQuestions = 1000;

    readonly TextWriter file;
    int lines, questions;

    public LogFile(string folder)
    {
        Path = System.IO.Path.Combine(folder, "log.txt");
        file = Open(folder);
        Write($"Korvessa {VersionText.GetVersionString()}");
        string system = $"{RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}";
        Write($"{system}, {RuntimeInformation.FrameworkDescription}, {Environment.ProcessorCount} processors");
    }

    public string Path { get; }

    TextWriter Open(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(Path)) File.Move(Path, System.IO.Path.Combine(folder, "log.before.txt"), overwrite: true);
            // Shared with a second game, and with whoever reads along.
            var stream = new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            return TextWriter.Synchronized(new StreamWriter(stream) { AutoFlush = true });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return TextWriter.Null; } // one can play without it
    }

    /// <summary>Writes a world's faults, and its questions to the server, which are told by their addresses. What goes on in battles would fill it.</summary>
    public void Write(LogLine line)
    {
        if (line.Level != LogLevel.Info) Write($"{line.Level}: {line.Text}");
        else if (line.Text.StartsWith("http", StringComparison.Ordinal) && questions++ < MostQuestions) Write(line.Text);
    }

    /// <summary>Can be called on any thread.</summary>
    public void Write(string text)
    {
        if (Interlocked.Increment(ref lines) > MostLines) return;
        try { file.WriteLine($"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss} {text}"); }
        catch (IOException) { } // a full disc is told of where something has to be kept
    }

    public void Dispose() => file.Dispose();
}
