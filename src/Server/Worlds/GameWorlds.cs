using System.Collections.Concurrent;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Server;

/// <summary>
/// Lets the game's own code work for the server: <c>await worlds.Run(world => ...)</c>. A few threads wait with a world each
/// that has loaded the content.
/// </summary>
public sealed class GameWorlds : IDisposable
{
    readonly BlockingCollection<Action<World>> waiting = [];
    readonly BundleSource bundles;
    readonly List<Thread> threads;

    public GameWorlds(BundleSource bundles)
    {
        this.bundles = bundles;
        threads = [.. Enumerable.Range(1, Math.Max(1, Environment.ProcessorCount / 2)).Select(number => new Thread(Work) { Name = $"world {number}", IsBackground = true })];
        foreach (var thread in threads) thread.Start();
    }

    public Task<T> Run<T>(Func<World, T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Add(world =>
        {
            try { done.SetResult(work(world)); }
            catch (Exception error) { done.SetException(error); }
        });
        return done.Task;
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
        foreach (var work in waiting.GetConsumingEnumerable()) work(world);
    }

    World Open()
    {
        var world = new World { bundles = bundles };
        world.clock.calendar = TimeProvider.System;
        FileSystem.Initialise(new GenericFS());
        Localisation.Init();
        foreach (var load in new[] { Localisation.Load(), GameData.Load(), ProductCatalogue.StartProductLoad() }) Finish(world, load);
        if (Thread.CurrentThread == threads[0]) // the others find the same
            foreach (string error in world.log.Errors) Console.Error.WriteLine($"The game's data are not whole: {error}");
        return world;
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        foreach (var thread in threads) thread.Join();
    }
}
