namespace Korvessa.Content;

/// <summary>
/// Models of all that warriors hold, each fit for every build. Beside each weapon lie its other looks:
/// "sword_gilded" and "sword_fish".
/// </summary>
sealed class GearWorkshop : Workshop
{
    public override string Bundle => "gear";

    public override IEnumerable<string> Sources => [FigureWorkshop.PosesFile];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var bench = new CarvingBench(FigureWorkshop.Clips(content));
        var all = new Dictionary<string, Action<Figurine>>();
        foreach (var (name, carve) in Armoury.weapons)
        {
            all[name] = carve;
            all[name + "_gilded"] = it => Armoury.Gilded(it, name);
            all[name + "_fish"] = it => Armoury.Fish(it, name);
        }
        foreach (var (name, carve) in Shields.all.Concat(PouchThings.all)) all[name] = carve;
        FigureWorkshop.AddAll(bundle, all.Keys, name => bench.Carve(name, Builds.Human, all[name]));
    }
}
