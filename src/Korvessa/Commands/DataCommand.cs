using Microsoft.Win32.SafeHandles;
using QN.Platform;
using QN.Tech;

namespace Korvessa;

/// <summary>A command that needs the game's data, and mostly nothing that one could see.</summary>
public abstract class DataCommand : Command
{
    const int BrokenPipe = 32;

    protected sealed override int Run()
    {
        var bundles = BundleSource.Shipped();
        bundles.isSeen = MayOpenWindow;
        using var world = OpenWorld(bundles, Console.Error.WriteLine);
        if (world.log.Errors.Any()) throw new CommandException("So the game's data is not whole, and nothing was done.");
        NoticeClosedPipe();
        try { return Run(world); }
        // Whoever reads has enough, or the disc is full.
        catch (IOException error) { return error.HResult == BrokenPipe ? 0 : throw new CommandException(error.Message); }
    }

    protected abstract int Run(World world);

    protected virtual bool MayOpenWindow => false;

    // The console writes on and on where nobody reads any more; a stream tells of it.
    static void NoticeClosedPipe()
    {
        if (OperatingSystem.IsWindows() || !Console.IsOutputRedirected) return;
        var output = new FileStream(new SafeFileHandle(1, ownsHandle: false), FileAccess.Write, bufferSize: 0);
        if (!output.CanSeek) Console.SetOut(new StreamWriter(output) { AutoFlush = true });
    }

    /// <summary>A world on this thread that has loaded the game's data. What it saves is gone with it.</summary>
    /// <param name="tellError">Gets each error of the log.</param>
    internal static World OpenWorld(BundleSource bundles, Action<string> tellError)
    {
        var world = new World { bundles = bundles };
        world.log.Written += line => { if (line.Level == LogLevel.Error) tellError(line.Text); };
        FileSystem.Initialise(new GenericFS());
        Finish(world, BattleSeries.LoadData());
        return world;
    }

    internal static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        if (!world.RunUntil(() => running.IsDone)) throw new CommandException("the game's data could not be loaded");
    }
}
