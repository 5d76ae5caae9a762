using Korvessa.Engine.Desktop;

namespace Korvessa;

/// <summary>Opens what only those need who make the game.</summary>
[Kind("scene")]
sealed class SceneCommand : Command
{
    [Option("[NAME]", "which one; without a name you hear which there are")]
    public string name = "";

    [Option("--data FOLDER", "keeps there what it writes, instead of beside the saves")]
    public string data = new LaunchOptions().data;

    public override string Help => "opens a scene for those who make the game, such as all finds side by side";

    protected override int Run()
    {
        string[] known = [.. Kinds.Names<WorkScene>()];
        if (name == "")
        {
            foreach (string one in known) Console.WriteLine($"  {one,-11}  {Kinds.Make<WorkScene>(one)!.Help}");
            return 0;
        }
        name = Options.OneOf(known, name, "scene");
        using var world = new LaunchOptions { data = data }.MakeWorld();
        world.log.Written += line => (line.Level == LogLevel.Error ? Console.Error : Console.Out).WriteLine(line.Text);
        GameInterface.Prepare(world);
        if (Kinds.Make<WorkScene>(name)!.IsShown)
        {
            using var window = Window.Open("Korvessa");
            world.LoadScene(name);
            window.Show(world);
        }
        else
        {
            world.waitsForOutside = true;
            var work = world.LoadScene(name);
            world.RunUntil(() => work is { IsDone: true });
        }
        return world.log.Errors.Any() ? 1 : 0;
    }
}
