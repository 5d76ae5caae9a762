using System.Net;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Time.Testing;
using Npgsql;

namespace Korvessa.Tests;

/// <summary>
/// A real server on a free port, with a folder and a clock of its own: <c>clock.Advance(...)</c> turns that. Where PostgreSQL
/// and Redis run there are two that share all, and every second player asks the other.
/// </summary>
sealed class TestServer : IAsyncDisposable
{
    /// <summary>Tests that look at the file in which a server keeps its data, if it has no database.</summary>
    internal const string OnFile = "OnFile";

    /// <summary>How long a test waits for what has to come. Only a fault makes it last so long, however busy the computer is.</summary>
    internal static readonly TimeSpan patience = TimeSpan.FromMinutes(3);

    internal readonly TestClock clock;
    internal readonly ServeOptions options = new()
    {
        data = Directory.CreateTempSubdirectory("korvessa-server").FullName, port = 0,
        questionsASecond = int.MaxValue, // the clock stands, and a whole evening passes within a second
    };
    static readonly BundleSource bundles =
        RealContent.Bundles("core", "translation", "abilities", "icons", "icons/custom", "skills", "spells", "items", "warbands", "maps", "dialogue", "effects", "glyphs", RulesVersion.Bundle);

    internal readonly Diary diary = new();
    readonly HttpClient web = new();
    WebApplication server;
    int players;
    bool isClosed;

    /// <summary>The other server; null if this one is alone.</summary>
    internal TestServer? Second { get; private init; }

    /// <summary>To found the house's own warbands takes seconds, so one server has done it for all.</summary>
    static readonly Lazy<Task<(byte[] file, string database)>> firstDay = new(LiveFirstDay);

    TestServer(Action<ServeOptions>? set, (byte[] file, string database) data)
    {
        clock = new(new DateTimeOffset(2026, 3, 7, 18, 5, 9, TimeSpan.Zero));
        if (Environment.GetEnvironmentVariable("KORVESSA_DATABASE") is { } place)
        {
            options.database = Copy(place, data.database);
            (options.redis, options.cluster) = (Environment.GetEnvironmentVariable("KORVESSA_REDIS") ?? "", options.data);
        }
        else if (data.file.Length > 0) File.WriteAllBytes(DataFile, data.file);
        set?.Invoke(options);
        server = Build();
        if (options.redis != "") Second = new(this, set);
    }

    /// <summary>Another over the same data.</summary>
    TestServer(TestServer first, Action<ServeOptions>? set)
    {
        clock = first.clock;
        set?.Invoke(options);
        (options.database, options.redis, options.cluster) = (first.options.database, first.options.redis, first.options.cluster);
        server = Build();
    }

    WebApplication Build()
    {
        var built = GameServer.Build(options, clock, bundles);
        built.Services.GetRequiredService<ILoggerFactory>().AddProvider(diary);
        return built;
    }

    /// <summary>A new database in the PostgreSQL that runs for the tests. On a busy computer it answers late, and isn't away for that.</summary>
    static string Copy(string place, string model)
    {
        string name = $"test{Guid.NewGuid():N}";
        using var connection = new NpgsqlConnection($"{place};Database=postgres;Pooling=false");
        connection.Open();
        using var command = new NpgsqlCommand($"CREATE DATABASE {name} TEMPLATE {model}", connection);
        command.ExecuteNonQuery();
        return $"{place};Timeout=60;Command Timeout=60;Database={name}";
    }

    static async Task<(byte[], string)> LiveFirstDay()
    {
        await using var test = new TestServer(null, ([], "template1"));
        await test.Begin();
        int factions = await test.Get<GameWorlds>().Run(_ => WarbandTemplate.GetWarbands().Length);
        while (test.Get<Store>().Read(data => data.Number($"SELECT COUNT(*) FROM warbands WHERE account = 0")) < 20 * factions) await Task.Delay(20);
        await test.Close();
        return (File.Exists(test.DataFile) ? File.ReadAllBytes(test.DataFile) : [], test.options.database.Split('=')[^1]);
    }

    internal static async Task<TestServer> Start(Action<ServeOptions>? set = null)
    {
        var test = new TestServer(set, await firstDay.Value);
        await test.Begin();
        return test;
    }

    async Task Begin()
    {
        await server.StartAsync();
        if (Second != null) await Second.Begin();
    }

    /// <summary>Where the data lie if there is no database.</summary>
    internal string DataFile => Path.Combine(options.data, "server.db");

    internal WebApplication Host => server;

    internal string Address => GameServer.AddressOf(server);

    internal T Get<T>() where T : notnull => server.Services.GetRequiredService<T>();

    /// <summary>Lets the clock run until something has come that takes its time.</summary>
    internal async Task<T> Pass<T>(Task<T> awaited)
    {
        for (; !awaited.IsCompleted; await Task.WhenAny(awaited, Task.Delay(20))) clock.Advance(TimeSpan.FromSeconds(1));
        return await awaited;
    }

    /// <summary>Lets the clock run, and whatever wakes by it do its work.</summary>
    internal async Task Pass(int seconds)
    {
        for (; seconds > 0; seconds--, await Task.Delay(20)) clock.Advance(TimeSpan.FromSeconds(1));
    }

    /// <summary>Closes the server and opens it again over the same data.</summary>
    internal async Task Restart()
    {
        await Close();
        await Open();
    }

    internal async Task Close()
    {
        if (isClosed) return;
        isClosed = true;
        if (Second != null) await Second.Close();
        await server.StopAsync();
        await server.DisposeAsync();
    }

    internal async Task Open()
    {
        isClosed = false;
        server = Build();
        await server.StartAsync();
        if (Second != null) await Second.Open();
    }

    /// <summary>The disc or the database has died, and an empty one stands in its place.</summary>
    internal async Task LoseData()
    {
        if (options.database == "")
        {
            foreach (string file in Directory.GetFiles(options.data, "server.db*")) File.Delete(file);
            return;
        }
        await using var connection = new NpgsqlConnection($"{options.database};Pooling=false");
        await connection.OpenAsync();
        await using var command = new NpgsqlCommand("DROP SCHEMA public CASCADE; CREATE SCHEMA public", connection);
        await command.ExecuteNonQueryAsync();
    }

    /// <summary>Makes an account and signs in.</summary>
    internal async Task<TestPlayer> Player(string name)
    {
        var own = players++ % 2 == 0 ? this : Second ?? this;
        var player = new TestPlayer(own, "");
        var login = await player.Ask<LoginResponse>("POST", Api.LoginPath, TestPlayer.Login($"{name}@example.org", "rabbit" + name, create: true));
        Assert.That(login.status, Is.Positive);
        return new TestPlayer(own, login.token);
    }

    /// <summary>Does what the operator types behind <c>./play serve</c>.</summary>
    internal Task<string> Type(params string[] words) =>
        TypeAnywhere([.. words, "--data", options.data, .. options.database == "" ? Array.Empty<string>() : ["--database", options.database]]);

    internal static Task<string> TypeAnywhere(params string[] words)
    {
        var command = Kinds.Make<OperatorCommand>(words[0])!;
        new Options(command, command.Place).Read(words[1..]);
        return command.Work();
    }

    internal Task<HttpResponseMessage> Send(HttpRequestMessage message)
    {
        message.RequestUri = new Uri(Address + message.RequestUri);
        return web.SendAsync(message);
    }

    public async ValueTask DisposeAsync()
    {
        await Close();
        if (Second != null) await Second.DisposeAsync();
        web.Dispose();
        Directory.Delete(options.data, recursive: true);
    }
}

/// <summary>
/// Runs on as the test turns it, and a trace further whenever it is read, for no real one stands still. Whoever sets the computer's clock
/// only changes what it shows.
/// </summary>
sealed class TestClock(DateTimeOffset start) : FakeTimeProvider(start)
{
    /// <summary>By how much it was set.</summary>
    internal TimeSpan ahead;

    long reads;

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;

    public override long GetTimestamp() => base.GetUtcNow().Ticks + Interlocked.Increment(ref reads);
}

/// <summary>Asks as the game does.</summary>
sealed class TestPlayer(TestServer server, string token)
{
    internal TestServer Server => server;

    internal string Token => token;

    /// <summary>The address from which he asks, if it isn't this computer's own: the server believes what a proxy here says of it.</summary>
    internal string place = "";

    /// <summary>Sends a warband of about this power up.</summary>
    /// <returns>Its number.</returns>
    internal async Task<int> Warband(int power = 200)
    {
        return Api.GetIDFromURI((await Ask<WarbandResponse>("POST", "/warbands", await WarbandText(power))).uri);
    }

    /// <summary>Sends a warband up as it is: a new one, or a new state of one that is there.</summary>
    /// <returns>Its number.</returns>
    internal async Task<int> Send(WarbandApiData warband, int id = 0)
    {
        var request = new WarbandRequest { data = warband, hash = Api.GetHash(Json.Write(warband)) };
        if (id == 0) return Api.GetIDFromURI((await Ask<WarbandResponse>("POST", "/warbands", request)).uri);
        await Ask<WarbandResponse>("PUT", $"/warbands/{id}", request);
        return id;
    }

    internal static int PowerOf(TestServer server, int warband) => (int)server.Get<Store>().Read(data => data.Number($"SELECT power FROM warbands WHERE id = {warband}"));

    /// <summary>Asks for opponents who are as strong as this one, so that it is among them, whatever the house's own are worth.</summary>
    internal async Task<List<WarbandResponse>> OpponentsLike(int warband) => (await Ask<WarbandsResponse>("GET",
        $"/warbands/fetch?power={PowerOf(server, warband)}&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}")).warbands;

    /// <summary>What is sent for that.</summary>
    internal async Task<string> WarbandText(int power = 200) => await server.Get<GameWorlds>().Run(world =>
    {
        var founding = new Founding("vandmark", seed: 7) { power = power };
        GameWorlds.Finish(world, founding.Run());
        var data = founding.Warband!.CopyToApiData();
        return Json.Write(new WarbandRequest { data = data, hash = Api.GetHash(Json.Write(data)) });
    });

    internal static LoginRequest Login(string address, string password, bool create = false, bool reset = false) =>
        new() { userID = address, platform = "portal", info = new() { password = password, create = create, reset = reset } };

    internal async Task<(int status, string reply)> Ask(string verb, string path, object? record = null, string requestId = "")
    {
        string body = record as string ?? (record == null ? "" : Json.Write(record));
        var message = new HttpRequestMessage(new HttpMethod(verb), new Uri(Questions.Root + path, UriKind.Relative));
        if (body != "") message.Content = new StringContent(body, Encoding.UTF8, "application/json");
        if (token != "") message.Headers.Add("XAUTHTOKEN", token);
        if (requestId != "") message.Headers.Add("Request-Id", requestId);
        if (place != "") message.Headers.Add("X-Forwarded-For", place);
        message.Headers.Add("Hash", Api.RequestHash(body));
        using var response = await server.Send(message);
        return ((int)response.StatusCode, await response.Content.ReadAsStringAsync());
    }

    internal async Task<T> Ask<T>(string verb, string path, object? record = null)
    {
        var (status, reply) = await Ask(verb, path, record);
        Assert.That(status, Is.EqualTo((int)HttpStatusCode.OK), reply);
        return Json.Read<T>(reply);
    }
}
