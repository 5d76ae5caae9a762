using System.Diagnostics;

namespace Korvessa.Tests;

/// <summary>A server in a process of its own, as an operator starts it: it can be killed, and its memory is nobody else's.</summary>
sealed class ServerProcess : IDisposable
{
    readonly Process process;
    readonly List<string> said = [];

    internal ServerProcess(string folder)
    {
        string[] arguments = [typeof(GameServer).Assembly.Location, "--data", folder, "--port", "0"];
        process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        string first = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"the server did not start: {process.StandardError.ReadToEnd()}");
        Address = first.Split(' ').First(word => word.StartsWith("http")).TrimEnd('.');
        foreach (var voice in new[] { process.StandardOutput, process.StandardError }) _ = Listen(voice);
    }

    internal string Address { get; }

    /// <summary>All that it has told the operator since it is open.</summary>
    internal string[] Said
    {
        get { lock (said) return [.. said]; }
    }

    /// <summary>The most memory that it has ever had, in megabytes.</summary>
    internal long MostMemory
    {
        get
        {
            process.Refresh();
            return process.PeakWorkingSet64 >> 20;
        }
    }

    async Task Listen(StreamReader voice)
    {
        while (await voice.ReadLineAsync() is { } line)
            lock (said) said.Add(line);
    }

    internal void Kill() => process.Kill();

    internal Task End() => process.WaitForExitAsync();

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
