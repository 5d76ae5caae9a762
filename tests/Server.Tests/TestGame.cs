using System.Collections.Concurrent;
using QN.Platform;
using QN.Tech;

namespace Korvessa.Tests;

/// <summary>What a player's computer keeps from one evening to the next.</summary>
sealed class Computer
{
    internal readonly MemoryStorage files = new();
    internal readonly StubbornDisc disc;
    internal readonly Credentials secrets = new();

    internal Computer() => disc = new(files);
}

/// <summary>A whole game on one computer, whose line to the server loses the first answer to each question.</summary>
sealed class TestGame : IDisposable
{
    sealed class BadLine : HttpMessageHandler
    {
        readonly HttpMessageInvoker network = new(new SocketsHttpHandler());
        readonly ConcurrentDictionary<string, bool> lost = [];

        internal bool isCut;
        internal Damage? damage;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            if (isCut) throw new HttpRequestException("the line is dead");
            var response = await network.SendAsync(request, stop);
            if (damage != null) response.Content = new StringContent(damage.To(await response.Content.ReadAsStringAsync(stop)));
            return lost.TryAdd(request.Headers.GetValues("Request-Id").Single(), true) ? throw new HttpRequestException("the answer got lost") : response;
        }

        protected override void Dispose(bool isDisposing) => network.Dispose();
    }

    readonly BadLine line = new();
    internal readonly World world;
    internal readonly StubbornDisc disc;

    internal TestGame(TestServer server, Computer computer)
    {
        disc = computer.disc;
        world = new World
        {
            storage = disc, credentials = computer.secrets,
            bundles = RealContent.Bundles("translation", "core", "abilities", "skills", "spells", "items", "warbands", "icons", "icons/custom", "fonts", "interface", "glyphs", "maps", "dialogue", "effects",
                RulesVersion.Bundle),
        };
        FileSystem.Initialise(new GenericFS());
        GameSettings.Instance.Load();
        GameInterface.Prepare(world);
        ServerSettings.Use(ServerAddress.Read(server.Address));
        world.Part<Web>().answersInstead = new HttpMessageInvoker(line);
        Finish(GameController.Instance.Init());
        GameController.Instance.LoadPlayerData();
    }

    /// <summary>The line is cut, or whole again.</summary>
    internal bool IsCut { set => line.isCut = value; }

    /// <summary>What becomes of the server's answers on their way.</summary>
    internal Damage Damage { set => line.damage = value; }

    internal void Finish(IEnumerator<Wait> task)
    {
        var running = world.tasks.Start(task);
        Until(() => running.IsDone);
    }

    internal void Until(Func<bool> done) => Assert.That(world.RunUntil(done, seconds: 60), $"it never came; the log ends with {string.Join(" | ", world.log.Lines.TakeLast(5).Select(entry => entry.Text))}");

    /// <summary>Asks the server something, and waits for the answer.</summary>
    internal T Ask<T>(Action<Action<T>> question)
    {
        (bool isThere, T? answer) told = default;
        question(answer => told = (true, answer));
        Until(() => told.isThere);
        return told.answer!;
    }

    /// <summary>Begins the evening. Whoever isn't known writes address and password.</summary>
    internal void SignIn(string email = "", string form = "")
    {
        bool hasEnded = false;
        Client.Create(() => hasEnded = true).Authenticate();
        if (email != "")
        {
            Until(() => world.Shows("t.login.title.signin"));
            if (form != "") world.Press(form);
            world.Write(email);
            Strike(Key.Enter);
            world.Write("lantern");
            Strike(Key.Enter);
        }
        Until(() => hasEnded);
    }

    /// <summary>Goes on with a warband that lies here.</summary>
    internal void TakeUp(int slot = 0)
    {
        GameController.Instance.LoadWarband(slot);
        Finish(GameController.MakeReady(GameController.ActiveWarband));
    }

    /// <summary>The warbands that the server has.</summary>
    internal List<WarbandSummary> Stored() => Ask<List<WarbandSummary>>(answer => WarbandApi.GetWarbands((_, stored) => answer(stored)));

    /// <summary>The warbands that could come into a free place.</summary>
    internal List<WaitingWarband> Waiting() => Ask<List<WaitingWarband>>(found => world.tasks.Start(WaitingWarband.Find((_, waiting) => found(waiting))));

    void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }

    public void Dispose()
    {
        GameController.Instance.Save(pausing: true);
        world.Dispose();
        line.Dispose();
    }
}
