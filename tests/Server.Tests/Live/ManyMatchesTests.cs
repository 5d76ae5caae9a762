using NUnit.Framework.Internal;
using Game = Korvessa.Tests.Live.LiveGames.Game;

namespace Korvessa.Tests.Live;

/// <summary>
/// Two games fight a match as the dice fall. Lines, servers, discs and clocks fail, and players think, leave or lie: at any moment, and above
/// all when the battle ends.
/// </summary>
public class ManyMatchesTests
{
    const int MostEvents = 5, LongestCut = 25, ShortClosure = 10, LongestHitch = 20;

    sealed class Tale : IDisposable
    {
        readonly GameRandom dice;
        readonly LiveGames live;
        readonly Game? liar;
        /// <summary>Whether both close their games as soon as they have fought, and so tell nothing again.</summary>
        readonly bool areInAHurry;
        readonly List<string> told = [];
        readonly List<(double at, Action what)> later = [];
        readonly Dictionary<Game, double> cutUntil = [];
        double now, fullUntil;
        /// <summary>For how long nobody could come back, and the longest of these times.</summary>
        double closed, longestClosed;
        int events;

        /// <summary>When the server last forgot what it had been told, and when a game broke down.</summary>
        double forgottenAt = double.NegativeInfinity, brokenAt = double.NegativeInfinity;
        /// <summary>Whether that came so close together that the server can't know whether somebody had waited in vain.</summary>
        bool isGoneUnseen;

        /// <summary>Who has left, or had no line for so long that the other need not wait.</summary>
        readonly HashSet<Game> gone = [];
        /// <summary>Who is signed out, so that the server closes every line of his.</summary>
        readonly HashSet<Game> unknown = [];
        /// <summary>In whose game the computer took the other's place, for there was no server.</summary>
        readonly HashSet<Game> alone = [];
        readonly HashSet<Game> won = [];
        /// <summary>How everybody stood when the battle came to its own end in a game.</summary>
        readonly Dictionary<Game, string> ends = [];
        /// <summary>Whether the server has forgotten what the games told it, and whether one of them can't have told it again in time.</summary>
        bool isForgotten, isUntold;
        /// <summary>Whether a lie may have been found out too late.</summary>
        bool isDeaf;

        internal Tale(int seed)
        {
            dice = new(seed);
            areInAHurry = seed % 2 == 0;
            live = new(seed, size: 3, losses: Falls(3) ? 10 : 0, Way.Exists ? new() { isPatient = true } : null);
            if (Falls(3)) liar = OneOf(live.games);
            foreach (var game in live.games)
            {
                game.company.hasMasters = Falls(2);
                live.KeepWarband(game);
            }
        }

        internal string Text => string.Join("\n", told);

        bool Falls(int of) => dice.Range(0, of) == 0;

        T OneOf<T>(IReadOnlyList<T> list) => list[dice.Range(0, list.Count)];

        Game PeerOf(Game game) => Array.Find(live.games, other => other != game)!;

        string NameOf(Game? game) => game == null ? "nobody" : $"{(game == liar ? "the liar " : "")}{(game == live.games[0] ? "Ann" : "Bea")}";

        void Tell(string what) => told.Add($"{now,5:0.0} {what}");

        void Later(double seconds, Action what) => later.Add((now + seconds, what));

        internal void Fight()
        {
            Assert.That(live.RunUntil(() => live.IsFighting, 2000), "they never met");
            foreach (var game in live.games)
            {
                game.company.fought += (_, _) =>
                {
                    game.company.Host.IsActive = false; // one match is enough
                    if (areInAHurry) Leave(game);
                };
                game.Do(() => BattleController.Current.decided += () => HearEnd(game));
            }
            if (liar != null) Later(dice.Range(0, 40), () => liar.Do(() => Lie(liar)));
            Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.fought.Count > 0), 3000, GoOn), "they never came to an end");
            live.RunUntil(() => later.Count == 0 && now > fullUntil, 300, GoOn);
            bool isOver = live.RunUntil(() => Count($"SELECT COUNT(*) FROM live_matches WHERE ended > 0") > 0, 600, () =>
            {
                GoOn();
                live.TakeUpMatch();
            });
            Assert.That(isOver, "the server never hears of the end");
            Assert.That(() =>
            {
                live.server.clock.Advance(TimeSpan.FromSeconds(5));
                return Count($"SELECT COUNT(*) FROM live_matches WHERE state = {(int)ProofState.Waiting}");
            }, Is.Zero.After((int)TestServer.patience.TotalMilliseconds, 20), "nobody judges it");
        }

        long Count(FormattableString matches) => live.server.Get<Store>().Read(data => data.Number(matches));

        void HearEnd(Game game)
        {
            var battle = BattleController.Current;
            var line = battle.Need<PVPManager>();
            if (Scenario.Instance.GetWinningPlayer(battle.GetPlayers()) is { IsLocal: true }) won.Add(game);
            if (line.IsLedByComputer) alone.Add(game);
            else if (line.IsEnabled || !won.Contains(game)) ends[game] = BattleTale.Tell(battle.GetRuleset()); // else the other has left
            string how = alone.Contains(game) ? " against the computer" : ends.ContainsKey(game) ? "" : ", for the other has left";
            Tell($"{NameOf(game)} has {(won.Contains(game) ? "won" : "lost")}{how}");
            if (Falls(2)) Happen(game);
        }

        void GoOn()
        {
            now += LiveGames.Frame;
            foreach (var one in later.FindAll(one => one.at <= now))
            {
                later.Remove(one);
                one.what();
            }
            foreach (var game in live.games) game.link.isDead = now < cutUntil.GetValueOrDefault(game);
            int cut = live.games.Count(game => !game.link.IsHeard || unknown.Contains(game));
            bool isClosed = cut == 2 || cut == 1 && live.way is { IsCut: true } || closed > 0 && !live.judge.IsSet; // then the clock outruns the lines
            closed = isClosed ? closed + LiveGames.Frame : 0;
            longestClosed = Math.Max(longestClosed, closed);
            if (now < fullUntil) live.RefuseAChange();
            else live.way?.Mend();
            if (events == MostEvents || !Falls(ends.Count > 0 ? 100 : 2000)) return;
            if (OneOf(live.games) is { fought.Count: 0 } somebody) somebody.Do(() => Happen(somebody));
        }

        /// <summary>Something happens to a player, or he does it, within his game.</summary>
        void Happen(Game game)
        {
            events++;
            if (game == liar)
            {
                Lie(game);
                return;
            }
            int seconds = OneOf([0, 15, 100]);
            switch (dice.Range(0, 12))
            {
                case 0 or 1:
                    Cut(game, seconds);
                    if (Falls(2)) Later(dice.Range(0, 60), () => Cut(PeerOf(game), 0)); // he isn't to go free by that
                    break;
                case 2:
                    Cut(game, seconds, isForBoth: true);
                    Later(dice.Range(0, 8), () => Cut(PeerOf(game), seconds, isForBoth: true));
                    break;
                case 3 when live.way is not { IsCut: true }: Forget("the match is moved", live.MoveMatch); break;
                case 3 or 4: Later(0, () => Forget("the server is started again", live.LoseServer)); break;
                case 5:
                    fullUntil = now + dice.Range(1, OneOf([30, 30, 300]));
                    isDeaf |= fullUntil - now > 30;
                    Tell($"the server can keep nothing until {fullUntil:0}, nor the first thing afterwards");
                    live.RefuseAChange();
                    break;
                case 6:
                    int minutes = OneOf([-180, -20, 10, 180]);
                    Tell($"the server's clock is set by {minutes} minutes");
                    live.server.clock.ahead += TimeSpan.FromMinutes(minutes);
                    break;
                case 7:
                    Tell("the judge is busy for 20 seconds");
                    live.OccupyJudge();
                    Later(20, live.judge.Set);
                    break;
                case 8: Think(game, dice.Range(5, 60)); break;
                case 9: Later(0, () => Restart(game)); break;
                case 10 when live.way is not { IsCut: true }: Later(0, () => SignOut(game)); break;
                default: Leave(game); break;
            }
        }

        /// <param name="isForBoth">Then nobody has gone, unless one of the two need not be there.</param>
        void Cut(Game game, int seconds, bool isForBoth = false)
        {
            Tell($"{NameOf(game)} has no line for {seconds} seconds");
            bool isStillCut = !game.link.IsUp; // until it has found back, the next cut only makes this one longer
            cutUntil[game] = Math.Max(now + seconds, cutUntil.GetValueOrDefault(game));
            game.link.isDead |= seconds > 0;
            game.link.Cut();
            if (!isStillCut && seconds <= LongestCut) return;
            isUntold = true;
            if (isStillCut || !isForBoth) gone.Add(game);
        }

        void Forget(string how, Action forget)
        {
            Tell(how);
            isForgotten = true;
            forgottenAt = now;
            isGoneUnseen |= now - brokenAt < LongestHitch;
            live.judge.Set(); // or nobody could go
            forget();
        }

        void Think(Game game, int seconds)
        {
            if (BattleController.Current.GetLocalPlayer() is not LocalPlayer side) return;
            Tell($"{NameOf(game)} thinks for {seconds} seconds");
            side.isLedByComputer = false;
            Later(seconds, () => game.Do(() =>
            {
                side.isLedByComputer = true;
                if (side.Buttons.Count > 0) side.EndTurn();
            }));
        }

        void Leave(Game game)
        {
            Tell($"{NameOf(game)} closes the game");
            isUntold = true;
            if (game.fought.Count == 0 || game.link.Lost > 0 || !game.link.IsUp) gone.Add(game); // else it is over, and the server knows that
            GameSocket.Disconnect();
            game.fought.Add((new(), "")); // nobody sees how it goes on there
        }

        void SignOut(Game game)
        {
            Tell($"{NameOf(game)} is signed out");
            isUntold |= gone.Add(game);
            unknown.Add(game);
            live.server.Type("revoke", $"{(game == live.games[0] ? "ann" : "bea")}@example.org", "entry").Wait();
        }

        void Restart(Game game)
        {
            brokenAt = now;
            isGoneUnseen |= now - forgottenAt < LongestHitch;
            Tell($"{NameOf(game)}'s game breaks down, and is started again");
            isUntold |= gone.Add(game);
            live.Restart(game);
            game.fought.Add((new(), ""));
        }

        void Lie(Game game)
        {
            switch (dice.Range(0, 6))
            {
                case 0:
                    var (name, tell) = OneOf(LiarTests.kinds);
                    bool hasLied = false;
                    Tell($"{NameOf(game)} waits for a chance to say: {name}");
                    game.link.lie = deed => hasLied = hasLied || tell(deed);
                    break;
                case 1:
                    Tell($"{NameOf(game)} never says any more that a turn is over");
                    game.link.hides = text => text.Contains("\"type\":\"finish\"");
                    break;
                case 2:
                    Tell($"{NameOf(game)} says nothing any more");
                    game.link.hides = text => !text.Contains("\"ping\"");
                    break;
                case 3:
                    Tell($"{NameOf(game)} accuses");
                    GameSocket.Accuse();
                    break;
                case 4:
                    Tell($"{NameOf(game)} says that the battle is over");
                    GameSocket.SendMsg(new EndOfMatch { sessionID = GameSocket.SessionID });
                    break;
                default: Leave(game); break;
            }
        }

        internal void Reckon()
        {
            var left = live.Blamed();
            var winners = live.server.Get<Store>().Read(data => data.All($"SELECT warband FROM victories WHERE count = 1", row => row.GetInt32(0)));
            Tell($"it is written down that {NameOf(left)} has left, and {NameOf(Array.Find(live.games, game => winners.Contains(game.warband)))} has won");
            foreach (var server in new[] { live.server, live.server.Second })
                Assert.That(server?.diary.lines.Where(line => line.Contains("unhandled")) ?? [], Is.Empty);
            bool isWhole = !isForgotten || !isUntold; // else somebody may have taken with him what he alone knew
            bool isBadLine = live.games.Any(game => game.link.Lost > 0); // what is lost there after the server has forgotten it, nobody asks for
            bool wasOpen = longestClosed < (isBadLine ? 1 : ShortClosure); // else his game may have given up; and a word by which one comes back gets lost, too
            foreach (var game in live.games.Where(game => game != liar && !gone.Contains(game)))
            {
                bool hasFought = ends.ContainsKey(game), hasLost = left == null && winners.Contains(PeerOf(game).warband); // the server may know it first
                bool hadNoServer = alone.Contains(game) && !wasOpen || isGoneUnseen || isForgotten && isBadLine || liar != null && (isForgotten || isDeaf);
                if (isWhole) Assert.That(left, Is.Not.EqualTo(game), $"{NameOf(game)} was honest and has stayed");
                Assert.That(hasFought || hasLost || won.Except(alone).Contains(game) || hadNoServer, $"{NameOf(game)} has stayed, and not won");
                bool isProvable = isWhole && (wasOpen || !isUntold) && (liar == null || !isForgotten); // a liar need not tell it again
                if (hasFought && won.Contains(game) && isProvable) Assert.That(winners, Is.EqualTo(new[] { game.warband }), $"{NameOf(game)} has won");
            }
            if (liar != null) return;
            if (!areInAHurry && gone.Count + alone.Count == 0) Assert.That(ends, Has.Count.EqualTo(2), "only one has fought to the end");
            if (ends.Count < 2 || !isWhole) return;
            Assert.That(ends.Values.Distinct().Count(), Is.EqualTo(1), "they tell of two battles");
            Assert.That(left, Is.Null, "both have fought to the end");
            Assert.That(winners, Is.EqualTo(won.Select(game => game.warband)), "both have fought to the end");
        }

        public void Dispose() => live.Dispose();
    }

    /// <summary>SEED=100 begins with others, and MATCHES=500 tells of so many.</summary>
    [Test]
    public void NobodyHonestPays()
    {
        int first = Number("SEED", 1), count = Number("MATCHES", 6);
        var red = new List<string>();
        for (int seed = first; seed < first + count; seed++)
        {
            using var tale = new Tale(seed);
            using var apart = new TestExecutionContext.IsolatedContext(); // or each red one would tell of those before it, too
            try
            {
                tale.Fight();
                tale.Reckon();
            }
            catch (Exception error) { red.Add($"tale {seed}: {error}\n{tale.Text}\n"); }
        }
        Assert.That(string.Join('\n', red), Is.Empty);

        static int Number(string name, int usual) => int.TryParse(Environment.GetEnvironmentVariable(name), out int number) ? number : usual;
    }
}
