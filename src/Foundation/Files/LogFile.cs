using System.Runtime.InteropServices;

namespace Korvessa;

/// <summary>
/// What this game has asked of the server, what went wrong in it and how it ended, in "log.txt", and the same of the game before it, in
/// "log.before.txt". Nothing sends them: they lie there for the player who wants to report a fault.
/// </summary>
public sealed class LogFile : IDisposable
{
    /// <summary>Questions are forgotten by the hundred, for each time the whole file is written anew.</summary>
    const int MostLines = 10_000, MostQuestions = 1000, ForgottenAtOnce = 100;

    readonly StreamWriter? file;
    readonly List<(string text, bool isQuestion)> lines = [];

    public LogFile(string folder)
    {
        Path = System.IO.Path.Combine(folder, "log.txt");
        file = Open(folder);
        Write($"Korvessa {VersionText.GetVersionString()}");
        string system = $"{RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}";
        Write($"{system}, {RuntimeInformation.FrameworkDescription}, {Environment.ProcessorCount} processors");
    }

    public string Path { get; }

    StreamWriter? Open(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(Path)) File.Move(Path, System.IO.Path.Combine(folder, "log.before.txt"), overwrite: true);
            // Shared with a second game, and with whoever reads along.
            return new(new FileStream(Path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete)) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return null; } // one can play without it
    }

    /// <summary>Writes a world's faults, and its questions to the server, which are told by their addresses. What goes on in battles would fill it.</summary>
    public void Write(LogLine line)
    {
        if (line.Level != LogLevel.Info) Write($"{line.Level}: {line.Text}");
        else if (line.Text.StartsWith("http", StringComparison.Ordinal)) Write(line.Text, isQuestion: true);
    }

    /// <summary>Can be called on any thread.</summary>
    public void Write(string text) => Write(text, isQuestion: false);

    void Write(string text, bool isQuestion)
    {
        lock (lines)
        {
            if (file == null || lines.Count >= MostLines) return;
            lines.Add(($"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss} {text}", isQuestion));
            try
            {
                if (lines.Count(line => line.isQuestion) >= MostQuestions + ForgottenAtOnce) ForgetFirstQuestions(file);
                else file.WriteLine(lines[^1].text);
            }
            catch (IOException) { } // a full disc is told of where something has to be kept
        }
    }

    /// <summary>What was asked long before a fault explains nothing. The file begins anew, for nothing can be taken out of its middle.</summary>
    void ForgetFirstQuestions(StreamWriter file)
    {
        int left = ForgottenAtOnce;
        lines.RemoveAll(line => line.isQuestion && left-- > 0);
        file.BaseStream.SetLength(0);
        file.Write(string.Concat(lines.Select(line => line.text + Environment.NewLine)));
    }

    public void Dispose() => file?.Dispose();
}
