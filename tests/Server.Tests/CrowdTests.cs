using System.Diagnostics;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;

using Korvessa.Tests.Live;

namespace Korvessa.Tests;

/// <summary>A thousand lines that do all they can to fill the server's memory, and one player who only has a question.</summary>
[Category(TestServer.OnFile)]
public class CrowdTests
{
    const int Lines = 1000, MostMegabytes = 500;

    static readonly TimeSpan length = TimeSpan.FromSeconds(10);

    readonly CancellationTokenSource end = new();
    Func<int, Task>[] ways = [];
    string address = "";
    List<string> tokens = [];
    WarbandApiData warband = new();

    /// <summary>Makes the data of a server that knows an account for each of them.</summary>
    async Task Found(string folder)
    {
        using (var store = Store.Open(new ServeOptions { data = folder }))
            tokens = await store.Write(data => Enumerable.Range(1, Lines + 1).Select(id =>
            {
                data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ({$"{id}"}, '', '', 0, 100)");
                return Tokens.Give(data, id, "", TimeProvider.System.GetUtcNow().ToUnixTimeSeconds());
            }).ToList());
        using var worlds = new GameWorlds(BundleSource.Shipped(), most: 1);
        warband = await worlds.Run(world =>
        {
            var founding = new Founding("vandmark", seed: 7) { power = 200 };
            GameWorlds.Finish(world, founding.Run());
            return founding.Warband!.CopyToApiData();
        });
    }

    /// <summary>
    /// Beside it a server runs that nobody bothers. It tells how quickly this computer answers while the crowd, and whatever else runs
    /// here, keeps its processors busy.
    /// </summary>
    [Test]
    public async Task NobodyFillsTheMemory()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa-crowd").FullName, twin = folder + "-quiet";
        await Found(folder);
        Directory.CreateDirectory(twin);
        foreach (string file in Directory.GetFiles(folder)) File.Copy(file, Path.Combine(twin, Path.GetFileName(file)));
        using (var server = new ServerProcess(folder))
        using (var quiet = new ServerProcess(twin))
        {
            address = server.Address;
            ways = [NeverSayWhoTheyAre, MakeUpVersions, TellLongTales, DontListen, SendLongQuestions];
            var crowd = Enumerable.Range(0, Lines).Select(i => Task.Run(() => Again(i, ways[i % ways.Length]))).ToList();
            double[] waits = await Task.WhenAll(Ask(server), Ask(quiet));
            var (memory, said) = (server.MostMemory, server.Said);
            server.Kill();
            end.Cancel();
            await Task.WhenAll(crowd);
            TestContext.Out.WriteLine(FormattableString.Invariant(
                $"{memory} MB, and {quiet.MostMemory} without them; questions take {waits[0]:0.0} ms, and {waits[1]:0.0} without them"));
            Assert.That(memory, Is.LessThan(MostMegabytes));
            Assert.That(waits[0], Is.LessThan(50 + 20 * waits[1]), "a busy computer answers nobody quickly");
            Assert.That(said, Has.Length.LessThan(20), "nobody reads such a log");
        }
        foreach (string place in new[] { folder, twin }) Directory.Delete(place, recursive: true);
    }

    /// <summary>Asks now and then, on a thread and a line of his own, for those of the others are busy.</summary>
    /// <returns>The milliseconds within which half of the answers came.</returns>
    Task<double> Ask(ServerProcess server) => Task.Factory.StartNew(() =>
    {
        var (waits, answer, place) = (new List<double>(), new byte[1 << 14], new Uri(server.Address));
        byte[] question = Encoding.ASCII.GetBytes(
            $"GET {Questions.Root}/news HTTP/1.1\r\nHost: x\r\nXAUTHTOKEN: {tokens[Lines]}\r\nHash: {Api.RequestHash("")}\r\n\r\n");
        using var line = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        line.Connect(place.Host, place.Port);
        using var pause = new ManualResetEvent(false);
        for (var watch = Stopwatch.StartNew(); watch.Elapsed < length && server.MostMemory < 3 * MostMegabytes; pause.WaitOne(50))
        {
            long asked = Stopwatch.GetTimestamp();
            line.Send(question);
            int heard = line.Receive(answer);
            waits.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            Assert.That(Encoding.ASCII.GetString(answer, 0, heard), Does.StartWith("HTTP/1.1 200"));
        }
        waits.Sort();
        return waits[waits.Count / 2];
    }, TaskCreationOptions.LongRunning);

    /// <summary>Whoever is thrown out comes back.</summary>
    async Task Again(int who, Func<int, Task> way)
    {
        while (!end.IsCancellationRequested)
            try { await way(who); }
            catch (Exception error) when (error is WebSocketException or SocketException or IOException or OperationCanceledException) { await Task.Delay(1000); }
    }

    static string Long(int letters) => new('x', letters);

    async Task<Talk> Enter(int who, string version = CurrentBundleVersion.version, string word = "")
    {
        var line = await Talk.Open(address, end.Token);
        await line.Say(new Identifier { token = tokens[who], version = version, content = CurrentBundleVersion.content, gamePassword = word }, end.Token);
        return line;
    }

    async Task NeverSayWhoTheyAre(int who)
    {
        using var line = await Talk.Open(address, end.Token);
        byte[] frame = Encoding.UTF8.GetBytes(Json.Write(new UpdatePasswordRequest { gamePassword = Long(500_000) }));
        for (int i = 0; i < 40; i++) await line.Send(frame, end.Token);
        await line.Hear();
    }

    async Task MakeUpVersions(int who)
    {
        for (int i = 0; ; i++)
        {
            using var line = await Enter(who, $"{i}.{Long(400_000)}", Long(90_000));
            await line.Hear("ack");
        }
    }

    /// <summary>Two of them begin a match and do more in it than anybody could.</summary>
    async Task TellLongTales(int who)
    {
        bool isFirst = who / ways.Length % 2 == 0;
        using var line = await Enter(who, word: $"{who / ways.Length / 2}");
        await line.Hear("ack");
        var mission = Talk.Mission(warband);
        if (isFirst) await line.Say(new GameRequest { type = "creategame", sequence = 1, mission = mission }, end.Token);
        else await line.Say(new GameRequest { type = "joingame", sequence = 1, sessionID = await line.HearOf("gamefound"), mission = mission }, end.Token);
        string session = await line.HearOf("gamestart");
        for (int order = 0; order < 400; order++)
            await line.Say(new ActionRequest { sequence = order + 2, sessionID = session, order = order, action = new() { type = "move", spell = Long(order < 200 ? 7_000 : 500_000) } }, end.Token);
        await line.Say(new ServerMessage("endgame") { sessionID = session }, end.Token);
        for (int order = 400; order < 2000; order++)
            await line.Say(new ActionRequest { sequence = order + 2, sessionID = session, order = order, action = new() { type = "move" } }, end.Token);
    }

    async Task DontListen(int who)
    {
        var crowned = Json.Read<WarbandApiData>(Json.Write(warband));
        foreach (var warrior in crowned.characters) warrior.name = warrior.nick = Long(30_000);
        using var line = await Enter(who);
        await line.Say(new GameRequest { type = "creategame", sequence = 1, mission = Talk.Mission(who % 2 == 0 ? crowned : warband) }, end.Token);
        for (int i = 0; i < 900; i++) await line.Say(new ServerMessage("findgame") { sequence = i + 2 }, end.Token);
        await Task.Delay(length, end.Token);
    }

    /// <summary>They promise a lot, send nearly all of it, and then fall silent.</summary>
    async Task SendLongQuestions(int who)
    {
        using var line = new TcpClient();
        var place = new Uri(address);
        await line.ConnectAsync(place.Host, place.Port, end.Token);
        string head = $"POST {Questions.Root}/matches HTTP/1.1\r\nHost: x\r\nXAUTHTOKEN: {tokens[who]}\r\nContent-Length: 2000000\r\n\r\n";
        await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(head + Long(1_900_000)), end.Token);
        await line.GetStream().ReadExactlyAsync(new byte[1000], end.Token);
    }
}
