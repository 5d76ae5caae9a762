using Orleans.Core.Internal;
using QN.Tech;

namespace Korvessa.Tests.Live;

/// <summary>Two games and a server on one clock, which the test turns. In each game somebody plays whom the computer leads.</summary>
sealed class LiveGames : IDisposable
{
    internal sealed class Game
    {
        internal required TestPlayer player;
        internal required World world;
        internal required Link link;
        internal LiveCompany company = null!;
        internal WebSocket line = null!;
        /// <summary>Their numbers on the server, if that keeps the warband.</summary>
        internal int account, warband;

        /// <summary>Whether the game knows how its line is.</summary>
        internal bool IsUpToDate => line.ReadyState == (link.IsUp ? WebSocketState.Open : WebSocketState.Closed);

        /// <summary>Whether it is the opponent's turn, and not all of that is there.</summary>
        internal bool IsWaiting => world.Find<PVPManager>() is { IsWaiting: true };

        /// <summary>Does something within this game, by the next frame.</summary>
        internal void Do(Action what)
        {
            world.tasks.Start(Later());

            IEnumerator<Wait> Later()
            {
                yield return Wait.Frame;
                what();
            }
        }

        internal readonly List<(BattleReport report, string tale)> fought = [];
    }

    internal const double Frame = 0.05;

    internal readonly TestServer server;
    internal readonly Game[] games;
    internal readonly Way? way;
    internal readonly ManualResetEventSlim judge = new(true);
    int sent;

    /// <param name="way">By which the servers reach their database, if that shall be away.</param>
    internal LiveGames(int seed, int size = 5, int losses = 0, Way? way = null)
    {
        this.way = way;
        server = Done(TestServer.Start(options => way?.Lead(options)));
        games = [.. new[] { "ann", "bea" }.Select((name, i) => Open(name, seed + i, size, 1 + 5 * i, losses))];
    }

    static void Done(Task task) => task.GetAwaiter().GetResult();

    static T Done<T>(Task<T> task) => task.GetAwaiter().GetResult();

    Game Open(string name, int seed, int size, float patience, int losses)
    {
        var player = Done(server.Player(name));
        var world = DataWorld.Make();
        DataWorld.Finish(world, GameController.Instance.Init());
        var game = new Game { player = player, world = world, link = new Link(seed, losses), account = server.Get<Tokens>().Find(player.Token)!.Account };
        world.Part<Web>().socketsInstead = game.link.Dial;
        ServerSettings.Use(ServerAddress.Read(player.Server.Address));
        GameSettings.Instance.Load();
        Api.SetToken(player.Token);
        game.company = new LiveCompany(seed) { size = size, patience = patience, fought = (report, tale) => game.fought.Add((report, tale)) };
        world.Add(game.company);
        GameSocket.Begin();
        game.line = world.Find<WebSocket>()!;
        return game;
    }

    /// <summary>The same player starts the game once more, on the same computer.</summary>
    internal World OpenAgain(Game game)
    {
        var world = DataWorld.Make(game.world.storage);
        DataWorld.Finish(world, GameController.Instance.Init());
        ServerSettings.Use(ServerAddress.Read(server.Address)); // his own may be closed
        GameSettings.Instance.Load();
        Api.SetToken(game.player.Token);
        GameSocket.Begin();
        return world;
    }

    internal bool IsFighting => Array.TrueForAll(games, game => game.company.IsFighting);

    /// <summary>Closes a server and lets the players go on over the other one, or over the same one when it is back.</summary>
    internal void LoseServer()
    {
        Done(server.Second == null ? server.Restart() : server.Second.Close());
        foreach (var game in games) game.link.movedTo = server.Address.Replace("http", "ws");
    }

    /// <summary>The match that isn't over, as far as that is written down.</summary>
    IMatch? Running => server.Get<Store>().Read(data => data.Text($"SELECT id FROM live_matches WHERE ended = 0")) is not "" and var session
        ? server.Get<IGrainFactory>().GetGrain<IMatch>(session) : null;

    /// <summary>Has the match taken up from the disc again, as after the death of its server, while all lines stand.</summary>
    internal void MoveMatch()
    {
        if (Running is { } match) Done(match.AsReference<IGrainManagementExtension>().DeactivateOnIdle().AsTask());
    }

    /// <summary>Somebody looks for his next match, and so the server takes up one that it has lost sight of.</summary>
    internal void TakeUpMatch() => _ = Running?.Has(0);

    /// <summary>A player's game breaks down, and he starts it once more.</summary>
    internal void Restart(Game game)
    {
        game.link.Cut();
        game.world.Dispose();
        game.world = OpenAgain(game);
        game.world.Part<Web>().socketsInstead = game.link.Dial;
        game.line = game.world.Find<WebSocket>()!;
    }

    /// <summary>The store refuses the next change, as on a full disc. A database is away until there is a way again.</summary>
    internal void RefuseAChange()
    {
        if (way == null) server.Get<Store>().Write(data => data.Run($"PRAGMA query_only = ON")).ContinueWith(_ => { }).Wait();
        else way.Cut();
    }

    /// <summary>Until <see cref="judge"/> is free, the server fights no battle again. Whoever asks it to has to wait.</summary>
    internal void OccupyJudge()
    {
        judge.Reset();
        server.Get<Arena>().Fight(_ => judge.Wait(TestServer.patience));
    }

    /// <summary>Lets them fight, and compares how each match ended in both games.</summary>
    internal void Fight(int matches, Action? each = null)
    {
        Assert.That(RunUntil(() => Array.TrueForAll(games, game => game.fought.Count >= matches), 5000 * matches, each), "they never came to an end");
        for (int i = 0; i < matches; i++)
        {
            Assert.That(games[1].fought[i].tale, Is.EqualTo(games[0].fought[i].tale), $"match {i}");
            Assert.That(games[0].fought[i].report.IsDecided);
        }
    }

    /// <summary>Has the server keep the warband with which the game will fight first.</summary>
    /// <param name="saysSo">Whether the game tells others by which number.</param>
    internal void KeepWarband(Game game, bool saysSo = true)
    {
        game.world.tasks.Start(Send());

        IEnumerator<Wait> Send()
        {
            yield return Wait.Until(() => GameController.GetActiveWarband() != null);
            var warband = GameController.ActiveWarband.CopyToApiData();
            var kept = Done(game.player.Ask<WarbandResponse>("POST", "/warbands", new WarbandRequest { data = warband, hash = Api.GetHash(Json.Write(warband)) }));
            if (saysSo) GameController.ActiveWarband.uri = kept.uri;
            game.warband = Api.GetIDFromURI(kept.uri);
        }
    }

    /// <summary>Waits until the server has fought all matches again, and found them true but for some.</summary>
    internal void Prove(int matches, int lies = 0)
    {
        var store = server.Get<Store>();
        long Count(ProofState state) => store.Read(data => data.Number($"SELECT COUNT(*) FROM live_matches WHERE ended > 0 AND state = {(int)state}"));
        bool isOver = RunUntil(() => store.Read(data => data.Number($"SELECT COUNT(*) FROM live_matches WHERE ended > 0")) >= matches, 120);
        Assert.That(isOver, "the server hasn't heard that they are over");
        server.clock.Advance(TimeSpan.FromSeconds(5));
        Assert.That(SpinWait.SpinUntil(() => Count(ProofState.Waiting) == 0, TestServer.patience));
        // Some lies change nothing, for the battle was over. And one may join an offer that its creator has just given up.
        Assert.That(Count(ProofState.Refuted), Is.InRange(lies * 3 / 4, lies));
        Assert.That(Count(ProofState.Proven), Is.GreaterThanOrEqualTo(matches - lies));
    }

    /// <summary>Of whom the server says that he has left the match; null if it blames nobody.</summary>
    internal Game? Blamed()
    {
        var (session, fate) = server.Get<Store>().Read(data => data.First($"SELECT id, fate FROM live_matches ORDER BY begun", row => (row.GetString(0), row.GetString(1))));
        return GameOf(MatchFate.LeaverOf(fate), session);
    }

    /// <param name="side">0 for the match's creator; below it is nobody.</param>
    internal Game? GameOf(int side, string session)
    {
        long creator = server.Get<Store>().Read(data => data.Number($"SELECT creator FROM live_matches WHERE id = {session}"));
        return side < 0 ? null : Array.Find(games, game => side == 0 == (game.account == creator));
    }

    internal bool RunUntil(Func<bool> condition, double seconds, Action? each = null)
    {
        for (double passed = 0; passed < seconds; passed += Frame)
        {
            if (condition()) return true;
            each?.Invoke();
            foreach (var game in games) game.world.Step(Frame);
            server.clock.Advance(TimeSpan.FromSeconds(Frame));
            Settle();
        }
        return false;
    }

    /// <summary>
    /// The clock stands while anything is on its way, so that a busy computer makes no slow line: in the time in which a message
    /// gets from one thread to the next there, minutes of a match would pass.
    /// </summary>
    void Settle()
    {
        if (sent == (sent = games.Sum(game => game.link.Sent)) && Array.TrueForAll(games, game => game.IsUpToDate)) return;
        for (int i = 0; i < 2; i++) // first what each has said, and then what the other was told of it
        {
            foreach (var game in games) game.link.Ask();
            WaitUntil(game =>
            {
                if (!game.IsUpToDate) game.world.Step(0);
                return !game.link.IsBusy && game.IsUpToDate;
            });
        }
    }

    /// <summary>Only for a busy judge the clock doesn't stand.</summary>
    void WaitUntil(Predicate<Game> condition)
    {
        var patience = judge.IsSet ? TestServer.patience : TimeSpan.FromMilliseconds(5);
        Assert.That(SpinWait.SpinUntil(() => Array.TrueForAll(games, condition), patience) || !judge.IsSet, "the server says nothing");
    }

    public void Dispose()
    {
        judge.Set();
        foreach (var game in games.Reverse()) game.world.Dispose();
        server.DisposeAsync().AsTask().GetAwaiter().GetResult();
        way?.Dispose();
    }
}
