using Korvessa.Engine.Desktop;

namespace Korvessa;

/// <summary>Opens a battle in the window at once. It knows no warband of the player's, and no save or setting is touched.</summary>
[Kind("battle")]
sealed class BattleCommand : DataCommand
{
    readonly BattleChoice choice = new();

    public override string Help => "lets you fight a battle at once, and keeps nothing of it";

    protected override bool MayOpenWindow => true;

    protected override object[] OptionOwners => [choice];

    protected override int Run(World world)
    {
        Simulation battle = null!;
        Finish(world, choice.Series(isPlayed: true).Prepare(choice.seed, prepared => battle = prepared));
        using var window = OpenWindow(world);
        battle.Begin(world, isPlayed: true);
        GameController.Instance.inMatch = true;
        while (window.Frame(world) && GameController.InMatch()) { }
        return 0;
    }

    internal static Window OpenWindow(World world)
    {
        world.waitsForOutside = false;
        GameInterface.Prepare(world);
        var window = Window.Open("Korvessa");
        window.Frame(world, 0); // from now on there is somebody to see it
        return window;
    }
}
