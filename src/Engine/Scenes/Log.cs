namespace Korvessa.Engine;

public enum LogLevel { Info, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text);

/// <summary>Says in plain sentences what happened. Each world keeps its own last lines, so a test can ask for them.</summary>
public static class Log
{
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Tells of a fault that was caught so that all else goes on. One that comes back, as in each frame, is told once.</summary>
    internal static void Fault(string what, Exception error)
    {
        if (World.CurrentOrNull is { } world) world.log.LastFault = error;
        Once(LogLevel.Error, $"{what}: {error}", $"{what} {error.StackTrace}");
    }

    /// <summary>Why something has failed. Many errors say only that it has, and leave the reason to the one behind them.</summary>
    public static string ReasonOf(Exception error)
    {
        string told = error.Message;
        for (var cause = error.InnerException; cause != null; cause = cause.InnerException)
            if (!told.Contains(cause.Message)) told = $"{told.TrimEnd('.')}: {cause.Message}";
        return told;
    }

    /// <summary>Tells a world only once what it may run into again and again.</summary>
    public static void Once(LogLevel level, string text) => Once(level, text, text);

    static void Once(LogLevel level, string text, string key)
    {
        if (World.CurrentOrNull?.log.IsNew(key) != false) Write(level, text);
    }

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
    readonly HashSet<string> toldOnce = [];

    /// <summary>What was caught last so that all else goes on. Whoever has to know whether all went well clears it before.</summary>
    public Exception? LastFault { get; set; }

    /// <summary>Told of every line.</summary>
    public event Action<LogLine>? Written;

    /// <summary>Whether to tell what would cost too much time only to be forgotten.</summary>
    public bool IsHeard => Written != null;

    public IEnumerable<LogLine> Lines => lines;

    public IEnumerable<string> Errors => lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text);

    internal bool IsNew(string key) => toldOnce.Add(key);

    internal void Add(LogLine line)
    {
        if (lines.Count == Kept) lines.Dequeue();
        lines.Enqueue(line);
        Written?.Invoke(line);
    }
}
