using QN.Platform;
using QN.Tech;

namespace Korvessa;

/// <summary>A command that needs the game's data, and nothing that one could see.</summary>
public abstract class DataCommand : Command
{
    public sealed override int Run(string[] args)
    {
        using var world = OpenWorld(BundleSource.Shipped(), Console.Error.WriteLine);
        if (world.log.Errors.Any()) throw new CommandException("So the game's data is not whole, and nothing was done.");
        return Run(args, world);
    }

    protected abstract int Run(string[] args, World world);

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
