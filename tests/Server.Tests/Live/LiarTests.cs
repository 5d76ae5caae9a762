using System.Globalization;

namespace Korvessa.Tests.Live;

/// <summary>An opponent who has rebuilt his game, so that it says of a battle whatever he likes.</summary>
public class LiarTests
{
    /// <summary>More of them, by "LIES=1000 ./test", take their time.</summary>
    static readonly int lies = int.Parse(Environment.GetEnvironmentVariable("LIES") ?? "24", CultureInfo.InvariantCulture);

    internal static readonly (string name, Func<ActionRequest, bool> tell)[] kinds =
    [
        ("somebody else acts", deed => { deed.action.index = (deed.action.index + 1) % 6; return true; }),
        ("it is another turn", deed => { deed.group++; return true; }),
        ("he walks where he can't", deed => Change(deed.action.type == "move", () => deed.action.endPosition += new Vector3(0, 0, 24))),
        ("he reaches across the map", deed => Change(deed.action.type == "move",
            () => (deed.action.type, deed.action.targets) = ("attack", [new() { index = deed.action.index < 3 ? 5 : 0, damage = 9 }]))),
        ("he strikes harder", deed => Hurt(deed, outcome => outcome.damage++)),
        ("he kills", deed => Hurt(deed, outcome => (outcome.damage, outcome.attackResult, outcome.injury) = (99, AttackResult.OutOfAction, BaseResult.Dead))),
        ("whoever falls dies", deed => Hurt(deed, outcome => outcome.injury = outcome.injury == BaseResult.Dead ? BaseResult.Recovered : BaseResult.Dead)),
        ("he isn't hurt", deed => { deed.action.endHP++; return true; }),
    ];

    static bool Change(bool fits, Action change)
    {
        if (fits) change();
        return fits;
    }

    static bool Hurt(ActionRequest deed, Action<ActionTarget> change) => Change(deed.action.targets.Count > 0, () => change(deed.action.targets[0]));

    /// <summary>Each match has one lie, sooner or later, and whoever was lied to has won it by that, in his game and on the server.</summary>
    [Test]
    public void WhoeverLiesHasLost()
    {
        using var live = new LiveGames(seed: 31, size: 3);
        var (honest, liar) = (live.games[0], live.games[1]);
        var dice = new GameRandom(31);
        string lie = "", session = "";
        int told = 0;
        double late = 0;
        for (int match = 0; match < lies; match++)
        {
            var (name, tell) = kinds[match % kinds.Length];
            int truths = dice.Range(0, 30);
            lie = "";
            liar.link.lie = deed =>
            {
                if (lie == "" && --truths < 0 && tell(deed)) (lie, session) = ($"{name}: {Json.Write(deed)}", deed.sessionID);
            };
            Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.fought.Count > match), 5000, () =>
            {
                if (honest.world.Find<BattleController>() is not { } battle || battle.GetState() == GameState.GameOver) return;
                late = battle.IsShowing || battle.Get<PVPManager>() is null or { IsWaiting: true } ? 0 : late + LiveGames.Frame;
            }), lie);
            if (lie == "") continue; // the battle was over before he came to it
            told++;
            // He may have won before he lied about the rest of his turn.
            bool hadWon = live.GameOf(MatchFate.WinnerOf(LineTests.FateOf(live.server, session)), session) == liar;
            Assert.That(honest.fought[match].report.WinningSide, Is.EqualTo(hadWon ? -1 : 0), lie);
            Assert.That(late, Is.LessThan(3), lie); // he reads why he has won
            live.server.Get<Store>().Write(data => data.Run($"UPDATE live_matches SET ended = 1 WHERE ended > 0")).Wait(); // or he would have to pause
        }
        Assert.That(told, Is.GreaterThan(lies / 2));
        live.Prove(lies, told);
    }

    /// <summary>He lies about the end of the turn that wins him the battle, and the honest one's line breaks before the server has answered.</summary>
    [Test]
    public void NobodyIsBeatenByALieWhileTheServerLooksIntoIt()
    {
        using var live = new LiveGames(seed: 31, size: 3);
        var (honest, liar) = (live.games[0], live.games[1]);
        bool hasLied = false, isCut = false;
        liar.link.lie = deed =>
        {
            if (hasLied || deed.action.type != "finish" || !HasWon()) return;
            deed.action.endHP++;
            hasLied = true;
        };
        for (int match = 0; !hasLied; match++)
            Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.fought.Count > match), 5000, () =>
            {
                if (isCut || honest.world.Find<BattleController>()?.Get<PVPManager>() is not { Difference: not "" }) return;
                honest.link.Cut();
                isCut = true;
            }));
        Assert.That((isCut, honest.fought[^1].report.WinningSide), Is.EqualTo((true, 0)));

        bool HasWon() => liar.world.Find<BattleController>()!.GetPlayers().Exists(side => side is RemotePlayer && (side.TeamOutOfAction() || side.IsRouted()));
    }

    /// <summary>He falls silent anywhere. Some turns end without him when the server fights them again, and still it is his word that is missing.</summary>
    [Test]
    public void WhoeverKeepsBackAWordIsWaitedFor()
    {
        using var live = new LiveGames(seed: 31, size: 3);
        var told = new List<ActionRequest>[] { [], [] };
        KeptMatch? match = null;
        for (int i = 0; i < 2; i++)
        {
            var (game, deeds) = (live.games[i], told[i]);
            game.link.lie = deed =>
            {
                match ??= live.server.Get<MatchArchive>().Find(deed.sessionID);
                if (deed.order == deeds.Count) deeds.Add(deed);
            };
        }
        live.Fight(matches: 1);
        if (live.GameOf(0, match!.Id) == live.games[1]) Array.Reverse(told);
        for (int side = 0; side < 2; side++)
            foreach (var missing in told[side])
            {
                var before = told.Select(deeds => deeds.FindAll(deed => (deed.group, deed.order).CompareTo((missing.group, missing.order)) < 0));
                var verdict = live.server.Get<Arena>().Judge(match with { Deeds = [.. before] }).GetAwaiter().GetResult();
                if (verdict.Winner < 0) Assert.That((verdict.Fault, verdict.Turn), Is.EqualTo(("", side)), Json.Write(missing));
            }
    }

    /// <summary>His battle is over, and he keeps back that his turn is. Nobody waits for that as long as for somebody who thinks.</summary>
    [Test]
    public void WhoeverHidesTheEndKeepsNobodyWaiting()
    {
        using var live = new LiveGames(seed: 41, size: 3);
        var (honest, liar) = (live.games[0], live.games[1]);
        liar.link.hidesItsEnd = true;
        for (int match = 0, hidden = 0; hidden < 2; match++)
        {
            Assert.That(live.RunUntil(() => liar.fought.Count > match, 5000));
            if (honest.IsWaiting) hidden++;
            Assert.That(live.RunUntil(() => honest.fought.Count > match, 30), $"match {match}");
        }
    }
}
