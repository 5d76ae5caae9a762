using System.Diagnostics;

namespace Korvessa.Benchmarks;

/// <summary>
/// Asks a server as many players do. Questions are sent when they are due, whether or not those before them were answered, and
/// each answer is timed from then.
/// </summary>
[Kind("server")]
sealed class ServerBenchmark : Benchmark
{
    const int Runs = 3;

    /// <summary>So long is each run; a shorter first look: KORVESSA_SECONDS=5.</summary>
    internal static readonly int seconds = int.Parse(Environment.GetEnvironmentVariable("KORVESSA_SECONDS") ?? "30");

    public override void Run()
    {
        JudgedBattles.Measure();
        using var server = new FilledServer();
        using var players = new Askers(server.address, server.tokens);
        string[] reads = ["/warbands", "/accounts/blessing", "/news", "/board/1?owner_id=0&offset=0&limit=15"];
        Warm(i => players.Ask("GET", reads[i % reads.Length], "", i));
        Measure(server, "reads", 20_000, i => players.Ask("GET", reads[i % reads.Length], "", i));
        Measure(server, "payments", 3_000, i => players.Ask("POST", "/fate/spend", """{"amount":1}""", i));
        Measure(server, "uploads", 1_000, i => players.Ask("PUT", $"/warbands/{i % FilledServer.Players + 1}", server.models[i % FilledServer.Players % server.models.Count].Text, i));
        Measure(server, "searches", 500, i => players.Ask("GET", $"/warbands/fetch?power={60 + i * 7 % 900}&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}&winRate=0", "", i));
        Console.WriteLine($"  {server.Memory >> 20} MB of memory in the end");
    }

    /// <summary>The runtime translates busy code anew, which takes it some seconds.</summary>
    static void Warm(Func<int, Task<bool>> ask) => Times(10_000, 8, ask);

    static void Measure(FilledServer server, string what, int aSecond, Func<int, Task<bool>> ask)
    {
        using var self = Process.GetCurrentProcess();
        for (int run = 1; run <= Runs; run++)
        {
            var (work, own) = (server.Work, self.TotalProcessorTime);
            var (times, failures) = Times(aSecond, seconds, ask);
            self.Refresh();
            (work, own) = (server.Work - work, self.TotalProcessorTime - own);
            Console.WriteLine(FormattableString.Invariant($"  {what,-9} {aSecond,6} a second: {Pace.Tell(times)}, {failures} refused, ")
                + FormattableString.Invariant($"{work.TotalMicroseconds / times.Length:0} µs of a processor each, and {own.TotalMicroseconds / times.Length:0} for who asks"));
        }
    }

    /// <returns>Milliseconds from when each question was due until its answer was there.</returns>
    static (double[] times, int failures) Times(int aSecond, int seconds, Func<int, Task<bool>> ask)
    {
        var times = new double[aSecond * seconds];
        var answers = new Task[times.Length];
        int failures = 0;
        Pace.Keep(aSecond, times.Length, (i, due) => answers[i] = Answer(i, due));
        Task.WaitAll(answers);
        return (times, failures);

        async Task Answer(int i, long due)
        {
            await Task.Yield(); // the next one must not wait for this
            if (!await ask(i)) Interlocked.Increment(ref failures);
            times[i] = Pace.MillisecondsSince(due);
        }
    }
}
