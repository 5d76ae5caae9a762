namespace Korvessa;

/// <summary>A command that needs the game's data, and nothing that one could see.</summary>
public abstract class DataCommand : Command
{
    public sealed override int Run(string[] args)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        world.log.Written += line => { if (line.Level == LogLevel.Error) Console.Error.WriteLine(line.Text); };
        Localisation.Init();
        Finish(world, Localisation.Load());
        Finish(world, GameData.Load());
        return Run(args, world);
    }

    protected abstract int Run(string[] args, World world);

    protected static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        if (!world.RunUntil(() => running.IsDone)) throw new CommandException("the game's data could not be loaded");
    }
}
