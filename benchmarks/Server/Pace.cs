using System.Diagnostics;

namespace Korvessa.Benchmarks;

/// <summary>Work at a fixed rate, whether or not what was begun before has ended.</summary>
static class Pace
{
    /// <summary>Begins each piece when it is due. The clock is only looked at every millisecond or so, to leave the processors to others.</summary>
    /// <param name="begin">Gets the piece's number and when it was due, in ticks of <see cref="Stopwatch"/>.</param>
    internal static void Keep(int aSecond, int count, Action<int, long> begin)
    {
        using var nobodyRings = new ManualResetEvent(false);
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < count; i++)
        {
            long due = start + i * Stopwatch.Frequency / aSecond;
            while (Stopwatch.GetTimestamp() < due) nobodyRings.WaitOne(1);
            begin(i, due);
        }
    }

    internal static double MillisecondsSince(long due) => Stopwatch.GetElapsedTime(due).TotalMilliseconds;

    /// <summary>What players notice of many waits, as one line of text.</summary>
    internal static string Tell(double[] milliseconds)
    {
        Array.Sort(milliseconds);
        return FormattableString.Invariant($"half within {milliseconds[milliseconds.Length / 2],6:0.0} ms, 99 of 100 within {milliseconds[milliseconds.Length * 99 / 100],6:0.0} ms, the last {milliseconds[^1],6:0.0} ms");
    }
}
