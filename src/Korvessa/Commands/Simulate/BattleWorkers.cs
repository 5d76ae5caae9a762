namespace Korvessa;

/// <summary>Threads with a world each, which fight the battles of a series side by side. They share the content, which never changes.</summary>
sealed class BattleWorkers(BundleSource bundles, BattleSeries series, string? recordings)
{
    int errors;

    /// <summary>How many lines of the log told of an error.</summary>
    internal int Errors => errors;

    /// <summary>The battles' reports in the order of their seeds, each as soon as it and those before it are done.</summary>
    internal IEnumerable<BattleReport> Fight(int seed, int count, int workers)
    {
        var reports = new TaskCompletionSource<BattleReport>?[count];
        for (int i = 0; i < count; i++) reports[i] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        int next = -1;
        for (int i = 0; i < Math.Min(workers, count); i++)
            new Thread(Work) { IsBackground = true, Name = $"battles {i + 1}" }.Start();
        for (int i = 0; i < count; i++)
        {
            yield return reports[i]!.Task.GetAwaiter().GetResult();
            reports[i] = null; // whoever asked has it now, and thousands would stay
        }

        void Work()
        {
            int number = -1;
            try
            {
                using var world = DataCommand.OpenWorld(bundles, error => TellError(error, seed + number));
                world.Part<Assets>().KeepAll();
                world.stepsPerSecond = Simulation.StepsPerSecond;
                while ((number = Interlocked.Increment(ref next)) < count) reports[number]!.SetResult(Fight(world, seed + number));
            }
            catch (Exception error) when (number < count)
            {
                // Without this battle nobody could go on counting, so the whole series fails, with the reason.
                foreach (var report in reports) report?.TrySetException(new InvalidOperationException($"battle {seed + number} failed", error));
            }
        }
    }

    BattleReport Fight(World world, int seed)
    {
        Simulation battle = null!;
        DataCommand.Finish(world, series.Prepare(seed, prepared => battle = prepared));
        var report = battle.Run(world);
        if (recordings != null) File.WriteAllText(Path.Combine(recordings, $"{seed}.json"), Json.Write(MatchRecorder.CurrentRecord!, indented: true));
        return report;
    }

    void TellError(string error, int seed)
    {
        Interlocked.Increment(ref errors);
        Console.Error.WriteLine($"battle {seed}: {error}");
    }
}
