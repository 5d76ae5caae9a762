using System.Diagnostics;
using System.Text;
using Korvessa.Server;

namespace Korvessa.Benchmarks;

/// <summary>
/// Asks a server of its own, in a process of its own, that keeps 20,000 warbands. Questions are sent when they are due, whether
/// or not those before them were answered, and each answer is timed from then.
/// </summary>
[Kind("server")]
sealed class ServerBenchmark : Benchmark
{
    const int Players = 20_000, Models = 200;

    /// <summary>So long and so often; a shorter first look: KORVESSA_SECONDS=5.</summary>
    static readonly int seconds = int.Parse(Environment.GetEnvironmentVariable("KORVESSA_SECONDS") ?? "30"), runs = 3;

    sealed record Model(string Upload, Examined Seen, byte[] Own);

    readonly string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
    readonly List<string> tokens = [];
    readonly List<Model> models = [];

    public override void Run()
    {
        Fill();
        var watch = Stopwatch.StartNew();
        using var server = Start(out string address);
        Console.WriteLine($"  ready after {watch.Elapsed.TotalSeconds:0.0} s");
        try
        {
            var load = new Load(address, tokens);
            string[] reads = ["/warbands", "/accounts/blessing", "/news", "/board/1?owner_id=0&offset=0&limit=15"];
            load.Warm(reads[0]);
            Measure(server, "reads", 20_000, i => load.Ask("GET", reads[i % reads.Length], "", i));
            Measure(server, "payments", 3_000, i => load.Ask("POST", "/fate/spend", """{"amount":1}""", i));
            Measure(server, "uploads", 1_000, i => load.Ask("PUT", $"/warbands/{i % Players + 1}", models[i % Players % Models].Upload, i));
            Measure(server, "searches", 500, i => load.Ask("GET", $"/warbands/fetch?power={60 + i * 7 % 900}&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}&winRate=0", "", i));
            server.Refresh();
            Console.WriteLine($"  {server.WorkingSet64 >> 20} MB of memory in the end");
        }
        finally
        {
            server.Kill();
            server.WaitForExit();
            Directory.Delete(folder, recursive: true);
        }
    }

    void Fill()
    {
        using (var worlds = new GameWorlds(BundleSource.Shipped()))
            models.AddRange(Task.WhenAll(Enumerable.Range(0, Models).Select(i => worlds.Run(world => Found(world, i)))).Result);
        using var store = Store.Open(new ServeOptions { data = folder });
        for (int from = 0; from < Players; from += 1000) store.Write(data =>
        {
            for (int id = from + 1; id <= from + 1000; id++) Add(data, id, models[(id - 1) % Models]);
        }).Wait();
    }

    static Model Found(World world, int seed)
    {
        var factions = WarbandTemplate.GetWarbands();
        var founding = new Founding(WarbandTemplate.GetWarbandStringFromType(factions[seed % factions.Length]), seed + 1) { power = 60 + seed * 5 };
        GameWorlds.Finish(world, founding.Run());
        var data = founding.Warband!.CopyToApiData();
        string text = Json.Write(data);
        return new(Json.Write(new WarbandRequest { data = data, hash = Api.GetHash(text) }), Examined.Of(world, data), Packed.Pack(text));
    }

    void Add(Data data, int id, Model model)
    {
        data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ({$"{id}@example.org"}, '', '', 0, 1000000)");
        tokens.Add(Tokens.Give(data, id, TimeProvider.System.GetUtcNow().ToUnixTimeSeconds()));
        data.Run($"""
            INSERT INTO warbands (account, name, faction, version, bundle, rating, power, holder, hash, saved)
            VALUES ({id}, {model.Seen.Name}, {model.Seen.Faction}, {SaveData.VERSION}, {model.Seen.Bundle}, {model.Seen.Rating}, {model.Seen.Power}, '', '', 0)
            """);
        data.Run($"INSERT INTO warband_texts (warband, own, offered) VALUES ({id}, {model.Own}, {Packed.Pack(model.Seen.Offered)})");
    }

    Process Start(out string address)
    {
        string program = typeof(GameServer).Assembly.Location.Replace($"{Path.DirectorySeparatorChar}Benchmarks{Path.DirectorySeparatorChar}", $"{Path.DirectorySeparatorChar}Server{Path.DirectorySeparatorChar}");
        var server = Process.Start(new ProcessStartInfo("dotnet", [program, "--data", folder, "--port", "0"]) { RedirectStandardOutput = true })!;
        string line = server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("the server did not start");
        address = line.Split(' ').First(word => word.StartsWith("http")).TrimEnd('.');
        return server;
    }

    static void Measure(Process server, string what, int aSecond, Func<int, Task<bool>> ask)
    {
        for (int run = 1; run <= runs; run++)
        {
            server.Refresh();
            var work = server.TotalProcessorTime;
            var (times, failures) = Load.AtRate(aSecond, seconds, ask);
            server.Refresh();
            work = server.TotalProcessorTime - work;
            Console.WriteLine(FormattableString.Invariant($"  {what,-9} {aSecond,6} a second: half within {times[times.Length / 2],6:0.0} ms, 99 of 100 within {times[times.Length * 99 / 100],6:0.0} ms, ")
                + FormattableString.Invariant($"the last {times[^1],6:0.0} ms, {failures} refused, {work.TotalMicroseconds / times.Length:0} µs of a processor each"));
        }
    }
}

/// <summary>Players who ask at a fixed rate.</summary>
sealed class Load(string address, List<string> tokens)
{
    readonly HttpMessageInvoker web = new(new SocketsHttpHandler { MaxConnectionsPerServer = 200, UseCookies = false, AllowAutoRedirect = false });

    internal async Task<bool> Ask(string verb, string path, string body, int number)
    {
        var message = new HttpRequestMessage(new HttpMethod(verb), address + Questions.Root + path);
        message.Headers.Add("XAUTHTOKEN", tokens[number % tokens.Count]);
        message.Headers.Add("Hash", Api.RequestHash(body));
        if (body != "")
        {
            message.Headers.Add("Request-Id", Guid.NewGuid().ToString("N"));
            message.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body));
        }
        using var response = await web.SendAsync(message, default);
        await response.Content.CopyToAsync(Stream.Null);
        return response.IsSuccessStatusCode;
    }

    internal void Warm(string path) => AtRate(5000, 3, i => Ask("GET", path, "", i));

    /// <returns>Milliseconds from when each question was due until its answer was there, the shortest first.</returns>
    internal static (double[] times, int failures) AtRate(int aSecond, int seconds, Func<int, Task<bool>> ask)
    {
        var times = new double[aSecond * seconds];
        var answers = new Task[times.Length];
        int failures = 0;
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < times.Length; i++)
        {
            double due = i * 1000.0 / aSecond;
            while (watch.Elapsed.TotalMilliseconds < due)
                if (due - watch.Elapsed.TotalMilliseconds > 1.5) Thread.Yield();
            answers[i] = Answer(i, due);
        }
        Task.WaitAll(answers);
        Array.Sort(times);
        return (times, failures);

        async Task Answer(int i, double due)
        {
            await Task.Yield(); // the next one must not wait for this
            if (!await ask(i)) Interlocked.Increment(ref failures);
            times[i] = watch.Elapsed.TotalMilliseconds - due;
        }
    }
}
