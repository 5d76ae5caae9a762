namespace Korvessa;

[Kind("check")]
sealed class CheckCommand : Command
{
    public override string Help => "reads all content as the game does, and names every fault";

    protected override int Run()
    {
        var bundles = BundleSource.Shipped();
        var faults = bundles.FindFaults();
        if (faults.Count == 0) faults = Judge(bundles); // only what can be read is worth a closer look
        foreach (string fault in faults) Console.WriteLine(fault);
        Console.Error.WriteLine(faults.Count switch { 0 => "The content has no faults.", 1 => "1 fault.", _ => $"{faults.Count} faults." });
        return faults.Count == 0 ? 0 : 1;
    }

    static List<string> Judge(BundleSource bundles)
    {
        var faults = new List<string>();
        using var world = DataCommand.OpenWorld(bundles, faults.Add);
        if (faults.Count == 0) faults.AddRange(ContentCheck.Faults());
        return faults;
    }
}
