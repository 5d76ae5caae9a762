using QN.Platform;

namespace Korvessa.Tests;

/// <summary>
/// Two players live through evenings as the dice fall: on three computers, one of which they share, with a line or without, in two windows at
/// once, at home or with friends, on discs that fill up or cling to what they have, with saves that were copied, settings that were lost, and a
/// server that goes back to a backup.
/// </summary>
public class ManyEveningsTests
{
    const int Ann = 0, Bob = 1, Hall = 0, Steps = 14;

    static readonly string[] players = ["ann@korvessa.example", "bob@korvessa.example"];

    sealed class Tale(int seed) : IDisposable
    {
        readonly TestServer server = TestServer.Start().GetAwaiter().GetResult(), friends = OpenLater();
        readonly GameRandom dice = new(seed);
        readonly Computer[] computers = [new(), new(), new()];
        /// <summary>Each fight leaves a number on the warband, and belongs to its owner.</summary>
        readonly Dictionary<int, string> fights = [];
        /// <summary>What a player has taken of the other on purpose is his, too.</summary>
        readonly HashSet<(string player, int fight)> taken = [];
        readonly List<string> told = [];
        int fought;
        bool hasBackup;

        /// <summary>Accounts of one number are told apart by when they were opened.</summary>
        static TestServer OpenLater()
        {
            var later = TestServer.Start().GetAwaiter().GetResult();
            later.clock.Advance(TimeSpan.FromDays(1));
            return later;
        }

        string Backup => Path.Combine(server.options.data, "monday");

        internal string Text => string.Join("\n", told);

        bool Falls(int of) => dice.Range(0, of) == 0;

        T OneOf<T>(IReadOnlyList<T> list) => list[dice.Range(0, list.Count)];

        internal void GoOn()
        {
            int computer = dice.Range(0, computers.Length);
            switch (dice.Range(0, 20))
            {
                case 0 when !hasBackup:
                    server.Type("backup", Backup).GetAwaiter().GetResult();
                    hasBackup = true;
                    break;
                case 1 when hasBackup:
                    server.Close().GetAwaiter().GetResult();
                    server.Type("restore", Backup).GetAwaiter().GetResult();
                    server.Open().GetAwaiter().GetResult();
                    told.Add("the server goes back");
                    break;
                case 2: CopySaves(computer); break;
                case 3: computers[computer].files.Delete("/memory/settings.dat"); break;
                case 4 or 5 or 6: PlayInTwoWindows(computer, SomebodyAt(computer)); break;
                default: Play(computer, SomebodyAt(computer)); break;
            }
        }

        void Play(int computer, string player)
        {
            var disc = computers[computer].disc;
            using (var game = Begin(computer, player, Falls(4) ? friends : server))
            {
                Fight(game);
                disc.refusesToWrite = Falls(4);
                for (int i = 0; i < 2; i++) Fight(game);
            }
            disc.refusesToWrite = false;
        }

        /// <summary>Empty if there is no line.</summary>
        string SomebodyAt(int computer) => Falls(3) ? "" : computer == Hall ? OneOf(players) : players[computer == 1 ? Ann : Bob];

        void CopySaves(int to)
        {
            var (from, target) = (OneOf(computers).files, computers[to].files);
            if (target.ListAll("/memory").Any(file => file.Contains("warband"))) return;
            bool isWhole = Falls(2);
            foreach (string file in from.ListAll("/memory"))
                if (isWhole || !file.Contains("settings")) target.Write(file, from.ReadBytes(file));
            told.Add($"{to} gets copies");
        }

        /// <summary>Starts the game and goes on with one of the warbands there, with one that waits, or with a new one.</summary>
        TestGame Begin(int computer, string player, TestServer at)
        {
            bool isProtected = computers[computer].disc.refusesToDelete = Falls(4);
            var game = Open(computer, player, at);
            computers[computer].disc.refusesToDelete = false;
            if (isProtected) FreePlaces(game);
            var free = Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).Where(slot => !SaveData.WarbandDataExists(slot)).ToList();
            int played = free.Count < SaveData.MAX_SAVE_SLOTS ? OneOf([.. Enumerable.Range(0, SaveData.MAX_SAVE_SLOTS).Except(free)]) : -1;
            if (free.Count > 0 && (played < 0 || Falls(3)))
            {
                if (game.Waiting() is { Count: > 0 } waiting)
                {
                    Take(game, free[0], OneOf(waiting));
                    played = free[0];
                }
                else if (played < 0)
                {
                    Assert.That(GameController.Instance.CreateNewWarband("vandmark"));
                    return game;
                }
            }
            game.TakeUp(played);
            return game;
        }

        /// <summary>The folder was protected until now. Whoever reads that a warband can't be read deletes it.</summary>
        void FreePlaces(TestGame game)
        {
            var page = game.world.Open(new SaveSlotPage());
            game.Until(() => page.IsReady);
            while (game.world.Shows("t.load.label.unreadable"))
            {
                game.world.Press("t.load.label.unreadable");
                game.world.Press("t.load.button.delete");
                game.Until(() => game.world.Shows(Localisation.GetString("t.dialog.title.warn")));
                game.world.Press(Localisation.GetString("t.load.button.delete"));
                game.world.Run(seconds: 1);
                told.Add("  a place is freed");
            }
            page.Close();
            game.world.Run(seconds: 1);
        }

        void Take(TestGame game, int slot, WaitingWarband warband)
        {
            if (AccountData.IsKnown && warband.Aside is { IsOwn: false } others)
                foreach (int fight in others.Warband.visited) taken.Add((AccountData.Address, fight));
            bool isThere = false;
            warband.Take(slot, _ => isThere = true);
            game.Until(() => isThere);
            game.world.Run(seconds: 1);
        }

        TestGame Open(int computer, string player, TestServer at)
        {
            var game = new TestGame(at, computers[computer]);
            told.Add($"{(player == "" ? "somebody without a line" : player)} begins on {computer}{(at == friends ? " with friends" : "")}");
            if (player == "") game.IsCut = true;
            else SignIn(game, player);
            var check = game.world.tasks.Start(SaveCheck.ValidateSaveData());
            while (!check.IsDone)
            {
                game.Until(() => check.IsDone || game.world.Shows("t.button.close"));
                if (!check.IsDone) game.world.Press("t.button.close");
                game.world.Run(seconds: 1);
            }
            return game;
        }

        /// <summary>Whoever isn't known any more, after the server has gone back, opens his account anew.</summary>
        static void SignIn(TestGame game, string player)
        {
            if (AccountData.Address != player) Client.SignOut();
            bool hasEnded = false;
            Client.Create(() => hasEnded = true).Authenticate();
            game.Until(() => hasEnded || game.world.Shows("t.login.title.signin"));
            if (!hasEnded) PortalPlatform.Instance.Register(player, "lantern", (_, _) => { });
            game.Until(() => hasEnded);
            game.world.Find<LoginDialog>()?.Close();
            Assert.That(Client.Authenticated);
        }

        void Fight(TestGame game)
        {
            int number = 1000 + fought++;
            bool isPausing = Falls(3);
            game.world.tasks.Start(Fight());
            game.world.Run(seconds: dice.Range(0, 2) + 0.1);

            IEnumerator<Wait> Fight()
            {
                yield return Wait.Frame; // from here on in this window, though another was opened later
                if (GameController.GetActiveWarband() is not { } warband) yield break; // it was played on in the other window
                warband.AddToVisited(number);
                if (!game.disc.refusesToWrite) fights[number] = warband.owner; // else it may be lost with the server
                GameController.Instance.Save(isPausing);
                told.Add($"  {number} for {warband.owner} in {warband.Slot}, {warband.uri}: {string.Join(" ", warband.visited)}");
            }
        }

        /// <summary>Meanwhile somebody may come and play in a third.</summary>
        void PlayInTwoWindows(int computer, string player)
        {
            var first = Begin(computer, player, server);
            Fight(first);
            using (var second = Begin(computer, player, server))
            {
                if (Falls(2)) Fight(second);
                if (Falls(2)) Play(computer, SomebodyAt(computer));
                if (Falls(2)) Fight(first);
                if (Falls(2)) Fight(second);
            }
            Fight(first);
            first.world.Dispose(); // it breaks down
        }

        /// <summary>Each player looks on all computers, at home and with friends, for what he has fought for.</summary>
        internal void Reckon()
        {
            HashSet<(string player, int fight)> found = [];
            foreach (var at in new[] { server, friends })
                foreach (string player in players)
                    for (int computer = 0; computer < computers.Length; computer++)
                        foreach (int fight in Find(computer, player, at)) found.Add((player, fight));
            Assert.That(fights.Where(fight => !players.Any(player => (fight.Value == "" || fight.Value == player) && found.Contains((player, fight.Key)))),
                Is.Empty, "lost");
            Assert.That(from at in new[] { server, friends } from one in Stored(at) from fight in one.warband.visited
                        where fights.GetValueOrDefault(fight, "") is not "" and var owner && owner != one.player && !taken.Contains((one.player, fight))
                        select (one.player, fight), Is.Empty, "in the wrong account");
        }

        IEnumerable<int> Find(int computer, string player, TestServer at)
        {
            using var game = Open(computer, player, at);
            List<WarbandData?> there = [.. SaveData.Warbands];
            foreach (var one in game.Waiting())
                there.Add(one.Aside?.Warband ?? game.Ask<WarbandData?>(answer => WarbandApi.GetWarband(one.Stored!.uri, (_, known) => answer(known))));
            return there.SelectMany(warband => warband?.visited ?? []);
        }

        static List<(string player, WarbandApiData warband)> Stored(TestServer at) => at.Get<Store>().Read(data => data.All(
            $"SELECT address, own FROM warband_texts JOIN warbands ON warband = warbands.id JOIN accounts ON accounts.id = account",
            row => (row.GetString(0), Json.Read<WarbandApiData>(Packed.Unpack(row.GetFieldValue<byte[]>(1))))));

        public void Dispose()
        {
            foreach (var at in new[] { server, friends }) at.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
    }

    /// <summary>SEED=100 begins with others, and TALES=500 tells so many.</summary>
    [Test]
    public void NoFightIsLostAndNoneReachesTheAccountOfAnother()
    {
        int first = Number("SEED", 1), count = Number("TALES", 2);
        for (int seed = first; seed < first + count; seed++)
        {
            using var tale = new Tale(seed);
            try
            {
                for (int i = 0; i < Steps; i++) tale.GoOn();
                tale.Reckon();
            }
            catch (Exception error) { throw new AssertionException($"tale {seed}: {error.Message}\n{tale.Text}", error); }
        }

        static int Number(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int number) ? number : usual;
    }
}
