using Korvessa.Content;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>Worlds that have loaded the game's own data.</summary>
static class DataWorld
{
    static readonly string[] names = ["core", "translation", "abilities", "icons", "icons/custom", "icons/emblems", "skills", "spells", "items", "warbands", "maps", "dialogue", "effects", "glyphs", RulesVersion.Bundle];

    /// <summary>The same bundles, made from another folder. All that takes long to make is the game's own.</summary>
    internal static BundleSource BundlesOf(string content)
    {
        var source = BundleSource.Shipped();
        var packer = new Packer(content, "", Packer.AllWorkshops());
        foreach (string name in names) source.Add(packer.Make(name));
        return source;
    }

    /// <param name="files">Hand the same to the next world to start the game again on the same computer.</param>
    internal static World Make(Storage? files = null, BundleSource? bundles = null)
    {
        var world = new World { storage = files ?? new MemoryStorage(), bundles = bundles ?? RealContent.Bundles(names) };
        FileSystem.Initialise(new GenericFS());
        Localisation.Init();
        Finish(world, Localisation.Load());
        world.Part<Interface>().texts = key => Localisation.GetString(key);
        Finish(world, GameData.Load());
        return world;
    }

    /// <summary>The same with the whole game begun, so that its pages can be opened.</summary>
    internal static World Begin(Storage? files = null)
    {
        var world = Make(files);
        GameInterface.Prepare(world);
        Finish(world, GameController.Instance.Init());
        return world;
    }

    internal static void Finish(World world, IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Assert.That(world.RunUntil(() => running.IsDone, seconds: 60), "it never ended");
    }

    internal static WarbandData Found(World world, string faction, int seed, int size = 8, int power = 0)
    {
        var founding = new Founding(faction, seed) { size = size, power = power };
        Finish(world, founding.Run());
        return founding.Warband!;
    }

    /// <summary>All that makes the people of a warband who they are.</summary>
    internal static IEnumerable<string> Tell(WarbandData warband) => warband.characters.Select(warrior =>
        FormattableString.Invariant($"{warrior.id} {warrior.GetName()}, {warrior.ActiveTemplate}, ")
        + string.Join(' ', Enumerable.Range(0, StatLine.Count).Select(stat => warrior.stats.Get((Characteristic)stat)))
        + $", {string.Join(' ', warrior.items.All().Select(place => place.item + (place.themeName == "default" ? "" : "/" + place.themeName)))}"
        + $", {string.Join(' ', warrior.skills)}, level {warrior.level}, power {warrior.GetPowerLevel():r}");
}
