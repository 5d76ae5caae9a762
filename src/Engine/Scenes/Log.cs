namespace Korvessa.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text);

/// <summary>Says in plain sentences what happened. Each world keeps its own last lines, so a test can ask for them.</summary>
public static class Log
{
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        if (World.CurrentOrNull is { } world) world.log.Add(new LogLine(level, text));
        else Console.Error.WriteLine($"{level}: {text}");
    }
}

public sealed class WorldLog
{
    const int Kept = 1000;

    readonly Queue<LogLine> lines = new();

    /// <summary>Told of every line, on the thread that wrote it.</summary>
    public event Action<LogLine>? Written;

    public IEnumerable<LogLine> Lines => lines;

    public IEnumerable<string> Errors => lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);

    internal void Add(LogLine line)
    {
        lock (lines)
        {
            if (lines.Count == Kept) lines.Dequeue();
            lines.Enqueue(line);
        }
        Written?.Invoke(line);
    }
}
