/*
 * Plays many campaigns at once and prints how they went. Run puts each pair of faction and
 * campaign number into a queue, and worker threads take from it until it is empty. Play gives a
 * campaign a World of its own and adds its battles to the shared bag. The reports start after all
 * threads have ended, and they group and sort the battles themselves, as the bag has no order.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Korvessa.Benchmarks;

/// <summary>
/// Whole campaigns without a window: new warbands of each faction, led by the computer, from their founding until the city is
/// won. Tells how the road rises, and whether pay, prices and finds carry a warband along it. With KEEP=FOLDER each campaign leaves
/// its warband in a folder there, to be played on: <c>./play --data "FOLDER/vandmark 1"</c>. FACTIONS="vandmark undead" leaves the others out.
/// </summary>
/// <example><code>CAMPAIGNS=2 BATTLES=50 dotnet run -c Release --project benchmarks -- economy</code></example>
[Kind("economy")]
sealed class EconomyBenchmark : Benchmark
{
    /// <summary>
    /// A variable that is missing or no whole number gives the usual value, so BATTLES=abc means
    /// 300.
    /// </summary>
    static int Wished(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int wish) ? wish : usual;

    static readonly int campaigns = Wished("CAMPAIGNS", 5), mostBattles = Wished("BATTLES", 300), workers = Wished("WORKERS", Environment.ProcessorCount);

    /// <summary>
    /// Filled by several threads at once, which a plain list wouldn't bear.
    /// </summary>
    readonly ConcurrentBag<(string faction, int campaign, PlayedCampaign.Step step)> steps = [];

    public override void Run()
    {
        var bundles = BundleSource.Shipped();
        string[] factions = FactionsOf(bundles);
        // The campaign number is the outer loop, so with two factions both play their campaign 0
        // before either starts its campaign 1.
        var wishes = new ConcurrentQueue<(string faction, int campaign)>(from campaign in Enumerable.Range(0, campaigns) from faction in factions select (faction, campaign));
        var watch = Stopwatch.StartNew();
        var before = Environment.CpuUsage.TotalTime;
        var threads = Enumerable.Range(0, workers).Select(_ => new Thread(Work)).ToList();
        threads.ForEach(thread => thread.Start());
        // Nobody may read the steps before this, or battles would be missing from the reports.
        threads.ForEach(thread => thread.Join());
        double busy = (Environment.CpuUsage.TotalTime - before).TotalSeconds;
        // With 3000 battles in 600 s of processor time this says 30 s. The processor time covers
        // all workers and the opening of their worlds too.
        Console.WriteLine(FormattableString.Invariant($"  {steps.Count} battles in {watch.Elapsed.TotalSeconds:0} s; 150 of them keep one core busy for {150 * busy / steps.Count:0} s"));
        TellOfStages();
        TellOfCampaigns();
        new CampaignNews([.. steps.Select(played => (played.faction, played.campaign, played.step))]).Tell();

        void Work()
        {
            while (wishes.TryDequeue(out var wish)) Play(bundles, wish.faction, wish.campaign);
        }
    }

    static string[] FactionsOf(BundleSource bundles)
    {
        if (Environment.GetEnvironmentVariable("FACTIONS") is { } wished) return wished.Split(' ');
        // This World is opened just to read the templates and is closed again on return; the
        // campaigns don't use it.
        using var world = BattleBenchmark.Open(bundles);
        return [.. WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType)];
    }

    void Play(BundleSource bundles, string faction, int campaign)
    {
        using var world = BattleBenchmark.Open(bundles);
        // Campaign 0 runs for 1 second and campaign 4 for 5, so campaigns of one faction begin at
        // different times and take different courses.
        world.Run(seconds: campaign + 1); // chance begins with the time
        // Set before the campaign starts. Folders and reports count campaigns from 1, the code
        // from 0.
        if (Environment.GetEnvironmentVariable("KEEP") is { } folder) world.storage = new FolderStorage($"{folder}/{faction} {campaign + 1}");
        foreach (var step in new PlayedCampaign(world, faction).Play(mostBattles)) steps.Add((faction, campaign, step));
    }

    void TellOfStages()
    {
        foreach (var stage in steps.Select(played => played.step).Where(step => step.IsCampaign).GroupBy(step => step.Stage).OrderBy(stage => stage.Key))
            Console.WriteLine(FormattableString.Invariant(
                $"  stage {stage.Key,2}: power {stage.Average(step => step.Power),4:0} against {stage.Average(step => step.Opponent),4:0}, {stage.Count(step => step.Won)} of {stage.Count()} tries won, after {stage.Average(step => step.Battle),3:0} battles"));
    }

    void TellOfCampaigns()
    {
        foreach (var campaign in steps.GroupBy(played => (played.faction, played.campaign), played => played.step).OrderBy(campaign => campaign.Key))
        {
            // The last entry must be the last battle, as its power is printed below.
            var all = campaign.OrderBy(step => step.Battle).ToList();
            var longest = all.CountBy(step => step.Stage).MaxBy(stage => stage.Value);
            // A won campaign battle counts as the next stage: victory at stage 3 shows 4, while a
            // defeat there shows 3.
            Console.WriteLine($"  {campaign.Key.faction} {campaign.Key.campaign + 1}: stage {all.Max(step => step.Stage + (step is { Won: true, IsCampaign: true } ? 1 : 0))} after {all.Count} battles, "
                + $"{100 * all.Count(step => step.Won) / all.Count} of 100 won, power {all[^1].Power}, {longest.Value} battles for stage {longest.Key}");
        }
        // If no campaign lasted that long, the line is left out, since Average and Min throw on an
        // empty list.
        foreach (int battle in new[] { 5, 10 })
            if (steps.Where(played => played.step.Battle == battle).Select(played => played.step.People).ToList() is { Count: > 0 } people)
                Console.WriteLine(FormattableString.Invariant($"  people at battle {battle}: {people.Average():0.0}, at least {people.Min()}"));
        if (steps.Select(played => played.step).Where(step => step.Fit <= PlayedCampaign.Few).ToList() is { Count: > 0 } down)
            Console.WriteLine($"  whoever can send {PlayedCampaign.Few} or fewer wins {100 * down.Count(step => step.Won) / down.Count} of 100, in {down.Count} battles");
        // The first nine battles are left out here, so the shares don't mirror the founding.
        var settled = steps.Select(played => played.step).Where(step => step.Battle >= 10).ToList();
        if (settled.Count > 0)
            Console.WriteLine($"  from the tenth battle on: five are fit in {100 * settled.Count(step => step.Fit >= 5) / settled.Count} of 100 battles, over 300 gold lie idle in {100 * settled.Count(step => step.Gold > 300) / settled.Count}");
    }
}
