using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Server;

/// <summary>
/// Lets the game's own code work for the server: <c>await worlds.Run(world => ...)</c>. It does so on a few threads, each with a
/// world that has loaded the content.
/// </summary>
public sealed class GameWorlds(BundleSource bundles, int most) : IDisposable
{
    readonly BlockingCollection<Action<World>> waiting = [];
    readonly List<Thread> threads = [];
    int idle, hasTold;

    /// <summary>The <see cref="RulesVersion"/> by which battles are fought here.</summary>
    public string Rules => field ??= RulesVersion.Of(bundles);

    /// <summary>A number for these and the content: warbands that bear another were examined by others.</summary>
    internal int Standard => field != 0 ? field
        : field = BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{CurrentBundleVersion.content} {Rules}")));

    /// <summary>One more, for work that may take its time and leaves things lying about.</summary>
    public GameWorlds Apart() => new(bundles, most: 1);

    public Task<T> Run<T>(Func<World, T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(world =>
        {
            try { done.SetResult(work(world)); }
            catch (Exception error) { done.SetException(error); }
        });
        if (Volatile.Read(ref idle) == 0) Hire();
        return done.Task;
    }

    /// <summary>To open a world takes a while and some memory, so there are no more than are needed.</summary>
    void Hire()
    {
        lock (threads)
        {
            if (threads.Count == most) return;
            var thread = new Thread(Work) { Name = $"world {threads.Count + 1}", IsBackground = true };
            threads.Add(thread);
            thread.Start();
        }
    }

    /// <summary>Lets the world live until the task has ended.</summary>
    public static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        if (!world.RunUntil(() => running.IsDone, seconds: 60)) throw new InvalidOperationException("what the game's own code began has no end");
    }

    void Work()
    {
        using var world = Open();
        Interlocked.Increment(ref idle);
        foreach (var work in waiting.GetConsumingEnumerable())
        {
            Interlocked.Decrement(ref idle);
            work(world);
            Interlocked.Increment(ref idle);
        }
    }

    World Open()
    {
        var world = new World { bundles = bundles };
        world.clock.calendar = TimeProvider.System;
        FileSystem.Initialise(new GenericFS());
        Localisation.Init();
        IEnumerator<Wait>[] loads = [Localisation.Load(), GameData.Load(), ProductCatalogue.StartProductLoad(), Ruleset.LoadData(), Scenario.Init()];
        foreach (var load in loads) Finish(world, load);
        if (Interlocked.Exchange(ref hasTold, 1) == 0) // the others find the same
            foreach (string error in world.log.Errors) Console.Error.WriteLine($"The game's data are not whole: {error}");
        return world;
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        foreach (var thread in threads) thread.Join();
    }
}
