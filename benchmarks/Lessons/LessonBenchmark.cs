using System.Collections.Concurrent;
using static System.FormattableString;

namespace Korvessa.Benchmarks;

/// <summary>
/// What lessons are worth to those who fight: of two twin warbands one learns these, and the other those, for as many points. Over a
/// few thousand battles each lesson meets all others of its faction, and shows whether it wins more or less than they do. Together they
/// win half, and a lesson that is of no use in battle wins 45 of 100: whatever lies clearly above that is worth its points. POWER=300
/// gives the lessons to warbands that have grown, and LESSONS="defence coldeye" has these learnt more often;
/// LESSONS="magic" shows what all magic of each faction is worth. FACTIONS="undead strigoi" leaves out all others.
/// </summary>
/// <example><code>BATTLES=8000 WORKERS=3 dotnet run -c Release --project benchmarks -- lessons</code></example>
[Kind("lessons")]
sealed class LessonBenchmark : Benchmark
{
    static int Wished(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int wish) ? wish : usual;

    /// <summary>Every two of them are the same battle with its sides changed.</summary>
    static readonly int battles = Wished("BATTLES", 4000), workers = Wished("WORKERS", Environment.ProcessorCount), power = Wished("POWER", 0);
    static readonly string[] wished = Words("LESSONS") ?? [""], chosen = Words("FACTIONS") ?? [];

    static string[]? Words(string name) => Environment.GetEnvironmentVariable(name)?.Split(' ');

    /// <summary>What a battle between twins can't show: here these can only lose.</summary>
    static readonly Dictionary<string, string> hidden = new()
    {
        ["helps after the battle"] = "streetwise haggler shardnose loosefloor toughhide",
        ["needs other foes"] = "coldblood unafraid witchscent oldfiles oldpatients longlist herewego acquiredtaste",
        ["needs a second pistol"] = "bothbarrels",
        ["one who knows it is enough"] = "cunningplan lastlantern nightshift longbreath",
    };

    static string Reservation(string lesson) =>
        hidden.FirstOrDefault(reason => reason.Value.Split(' ').Contains(lesson)).Key is { } why ? $", {why}" : "";

    readonly ConcurrentBag<Trial> trials = [];

    /// <param name="Pupils">How many of the warband have learnt it.</param>
    readonly record struct Trial(string Lesson, int Pupils, bool Won);

    public override void Run()
    {
        var bundles = BundleSource.Shipped();
        int next = -1;
        var threads = Enumerable.Range(0, workers).Select(_ => new Thread(Work)).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        Tell();

        void Work()
        {
            using var world = BattleBenchmark.Open(bundles);
            while (Interlocked.Increment(ref next) is var number && number < battles) Fight(world, number);
        }
    }

    void Fight(World world, int number)
    {
        int seed = number / 2;
        string[] factions = chosen.Length > 0 ? chosen : [.. WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType)];
        var twins = new LessonTwins(factions[seed % factions.Length], seed)
        {
            power = power, first = wished[seed / factions.Length % wished.Length],
        };
        Finish(world, twins.Found());
        var sides = number % 2 == 0 ? twins.Classes : [.. twins.Classes.Reverse()];
        var report = new Simulation(new BattleSeries().MissionOf(seed), [.. sides.Select(side => side.Warband)]).Run(world);
        if (!report.IsDecided) return;
        foreach (var side in sides)
            foreach (var (lesson, pupils) in side.Lessons)
                if (pupils > 0) trials.Add(new(lesson, pupils, sides[report.WinningSide] == side));
    }

    void Tell()
    {
        foreach (var lesson in trials.GroupBy(trial => trial.Lesson).OrderByDescending(Share))
        {
            string worth = Invariant($"{lesson.Key,-18} wins {Share(lesson),4:0.0} of 100 against as many points in others");
            string weight = Invariant($"{lesson.Count()} battles, learnt by {lesson.Average(trial => trial.Pupils):0.0} of a warband{Reservation(lesson.Key)}");
            Console.WriteLine($"  {worth}: {weight}");
        }

        static double Share(IEnumerable<Trial> lesson) => 100.0 * lesson.Count(trial => trial.Won) / lesson.Count();
    }
}
