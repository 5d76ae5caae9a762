using System.Diagnostics;
using QN.Platform;

namespace Korvessa.Benchmarks;

/// <summary>Sixteen warriors of sixteen kinds get their bodies, heads and arms, then each takes up another weapon.</summary>
[Kind("figures")]
sealed class FigureBenchmark : Benchmark
{
    const int Warriors = 16, Rounds = 5;

    public override void Run()
    {
        for (int round = 0; round < Rounds; round++)
        {
            // Nothing has been read yet, as when the first battle begins.
            using var world = new World { bundles = BundleSource.Shipped(), storage = new MemoryStorage() };
            FileSystem.Initialise(new GenericFS());
            Finish(world, Localisation.Load());
            Finish(world, GameData.Load());
            var people = WarbandTemplate.GetWarbands().Select(type => WarbandTemplate.Instance.GetWarbandTemplate(type)!)
                .SelectMany(faction => faction.templates.Select(kind => faction.GenerateCharacter(kind, new GameRandom(7)))).Take(Warriors).ToList();
            foreach (var warrior in people) Finish(world, warrior.RefreshAttributes());

            var places = people.ConvertAll(_ => world.Add(new SceneObject("place")));
            Measure(world, "loaded and dressed", people.Zip(places).Select(one => Dress(one.First, one.Second)));
            var sword = (ItemData)world.bundles.Read("items", "human_sword_2")!;
            Measure(world, "another weapon", people.Zip(places).Select(one => Rearm(one.First, one.Second, sword)));
        }
    }

    static IEnumerator<Wait> Dress(CharacterData warrior, SceneObject place)
    {
        yield return Wait.For(AnimatedCharacter.LoadRig(warrior, place, true, null));
        yield return Wait.For(place.GetBelow<AnimatedCharacter>()!.LoadModels(warrior));
    }

    static IEnumerator<Wait> Rearm(CharacterData warrior, SceneObject place, ItemData sword)
    {
        yield return Wait.For(place.GetBelow<AnimatedCharacter>()!.SwapItemVisual(warrior, ItemSlot.RightHand, sword));
    }

    static void Measure(World world, string what, IEnumerable<IEnumerator<Wait>> work)
    {
        int frame = world.clock.Frame;
        var watch = Stopwatch.StartNew();
        var tasks = work.Select(task => world.tasks.Start(task)).ToList();
        world.RunUntil(() => tasks.TrueForAll(task => task.IsDone));
        Console.WriteLine(FormattableString.Invariant($"  {what}: {watch.Elapsed.TotalMilliseconds:0} ms of work in {world.clock.Frame - frame} frames"));
    }
}
