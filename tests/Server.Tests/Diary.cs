using System.Collections.Concurrent;
using Microsoft.Extensions.Logging;

namespace Korvessa.Tests;

/// <summary>Remembers what the server logs.</summary>
sealed class Diary : ILoggerProvider, ILogger
{
    internal readonly ConcurrentBag<string> lines = [];

    public ILogger CreateLogger(string name) => this;

    public IDisposable? BeginScope<T>(T state) where T : notnull => null;

    public bool IsEnabled(Microsoft.Extensions.Logging.LogLevel level) => true;

    public void Log<T>(Microsoft.Extensions.Logging.LogLevel level, EventId id, T state, Exception? error, Func<T, Exception?, string> tell) =>
        lines.Add(tell(state, error));

    public void Dispose() { }
}
