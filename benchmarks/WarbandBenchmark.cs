using QN.Platform;
using QN.Tech;

namespace Korvessa.Benchmarks;

[Kind("warbands")]
sealed class WarbandBenchmark : Benchmark
{
    public override void Run()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        using var world = new World { bundles = BundleSource.Shipped(), storage = new FolderStorage(folder) };
        FileSystem.Initialise(new GenericFS());
        Finish(world, GameData.Load());

        var random = new GameRandom(1);
        WarbandData warband = null!;
        Measure("a warband of 8, founded and repaired", 1, () => warband = Found(random));
        Measure("the same, saved and flushed to the disc", 1, () => SaveData.SaveWarbandData(0, warband));
        Directory.Delete(folder, recursive: true);
    }

    static WarbandData Found(GameRandom random)
    {
        var catalogue = WarbandTemplate.Instance;
        var template = catalogue.GetWarbandTemplate("vandmark")!;
        var warband = catalogue.GenerateStartingWarband("vandmark", random)!;
        while (warband.characters.Count < 8)
            warband.AddCharacter(template.GenerateCharacter(template.templates[random.Range(1, 8)], random));
        foreach (var warrior in warband.characters) WarbandData.RefreshCharacterData(template, warrior, refund: true, random, warband);
        return warband;
    }
}
