namespace Korvessa;

[Kind("check")]
sealed class CheckCommand : DataCommand
{
    public override string Help => "reads all content as the game does, and names every fault";

    protected override int Run(string[] args, World world)
    {
        var faults = ContentCheck.Faults();
        foreach (string fault in faults) Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "The content has no faults." : $"{faults.Count} faults.");
        return faults.Count == 0 ? 0 : 1;
    }
}
