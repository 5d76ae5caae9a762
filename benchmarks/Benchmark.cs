using System.Diagnostics;

namespace Korvessa.Benchmarks;

/// <summary>Measures one thing. A new one is a class of its own, marked with <see cref="KindAttribute"/>.</summary>
public abstract class Benchmark
{
    const int WarmUpMilliseconds = 300, Rounds = 51;
    const double RoundMilliseconds = 5;

    public abstract void Run();

    protected static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        world.RunUntil(() => running.IsDone);
    }

    /// <summary>Prints the median time, the best and the garbage for one of the things that <paramref name="work"/> does.</summary>
    /// <param name="things">How many things one call does.</param>
    protected static void Measure(string what, int things, Action work)
    {
        int calls = 0;
        var watch = Stopwatch.StartNew();
        for (; watch.ElapsedMilliseconds < WarmUpMilliseconds || calls < 3; calls++) work();
        int callsARound = Math.Max(1, (int)(calls * RoundMilliseconds / watch.ElapsedMilliseconds));

        var times = new double[Rounds];
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        for (int round = 0; round < Rounds; round++)
        {
            watch.Restart();
            for (int i = 0; i < callsARound; i++) work();
            times[round] = watch.Elapsed.TotalMicroseconds / callsARound / things;
        }
        garbage = GC.GetAllocatedBytesForCurrentThread() - garbage;
        Array.Sort(times);
        double median = times[Rounds / 2];
        double bytes = garbage / (double)(Rounds * callsARound * things);
        Console.WriteLine(FormattableString.Invariant(
            $"  {what,-44} {median,9:0.000} µs (best {times[0]:0.000}) {1e6 / median,12:0} a second {bytes,8:0.#} bytes"));
    }
}
