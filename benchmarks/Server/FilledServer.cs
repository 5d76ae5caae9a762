using System.Diagnostics;
using Korvessa.Server;

namespace Korvessa.Benchmarks;

/// <summary>A server in a process of its own, which keeps a warband for each of 20,000 players.</summary>
sealed class FilledServer : IDisposable
{
    internal const int Players = 20_000;
    const int Models = 200;

    /// <param name="Text">What its game sends to keep it.</param>
    internal sealed record Model(Upload Upload, string Text)
    {
        internal WarbandApiData Warband => Upload.Request.data;
    }

    readonly string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
    readonly Process process;

    internal readonly Uri address;
    internal readonly string rules = RulesVersion.Of(BundleSource.Shipped());
    internal readonly List<string> tokens = [];
    internal readonly List<Model> models = [];

    internal FilledServer()
    {
        Fill();
        var watch = Stopwatch.StartNew();
        string program = typeof(GameServer).Assembly.Location.Replace($"{Path.DirectorySeparatorChar}Benchmarks{Path.DirectorySeparatorChar}", $"{Path.DirectorySeparatorChar}Server{Path.DirectorySeparatorChar}");
        process = Process.Start(new ProcessStartInfo("dotnet", [program, "--data", folder, "--port", "0"]) { RedirectStandardOutput = true })!;
        string line = process.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server did not start");
        address = new(line.Split(' ').First(word => word.StartsWith("http")).TrimEnd('.'));
        Console.WriteLine($"  ready after {watch.Elapsed.TotalSeconds:0.0} s, with {Memory >> 20} MB of memory");
    }

    /// <summary>How long processors have worked for it.</summary>
    internal TimeSpan Work
    {
        get
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }

    internal long Memory
    {
        get
        {
            process.Refresh();
            return process.WorkingSet64;
        }
    }

    void Fill()
    {
        using var worlds = new GameWorlds(BundleSource.Shipped(), Environment.ProcessorCount);
        models.AddRange(Task.WhenAll(Enumerable.Range(0, Models).Select(i => worlds.Run(world => Found(world, i)))).Result);
        using var store = Store.Open(new ServeOptions { data = folder });
        for (int from = 0; from < Players; from += 1000) store.Write(data =>
        {
            for (int id = from + 1; id <= from + 1000; id++) Add(data, id, models[(id - 1) % Models], worlds.Standard);
        }).Wait();
    }

    static Model Found(World world, int seed)
    {
        var factions = WarbandTemplate.GetWarbands();
        var founding = new Founding(WarbandTemplate.GetWarbandStringFromType(factions[seed % factions.Length]), seed + 1) { power = 60 + seed * 5 };
        GameWorlds.Finish(world, founding.Run());
        var data = founding.Warband!.CopyToApiData();
        string text = Json.Write(data);
        var request = new WarbandRequest { data = data, hash = Api.GetHash(text) };
        return new(new(request, Packed.Pack(text), Examined.Of(world, data)), Json.Write(request));
    }

    void Add(Data data, int id, Model model, int standard)
    {
        data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ({$"{id}@example.org"}, '', '', 0, 1000000)");
        tokens.Add(Tokens.Give(data, id, "", TimeProvider.System.GetUtcNow().ToUnixTimeSeconds()));
        model.Upload.Add(data, id, now: 0, standard);
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
