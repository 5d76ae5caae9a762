namespace Korvessa.Tests.Live;

/// <summary>For what a live victory counts is settled when the two meet, whatever becomes of either of them before it is judged.</summary>
public class LiveVictoryTests
{
    const string Code = "moles";

    [TestCase("nothing happens", 1)]
    [TestCase("an older server has begun the match", 1)]
    [TestCase("the loser has given his people new numbers", 1)]
    [TestCase("the loser leaves the tournament", 1)]
    [TestCase("the winner grows", 1)]
    [TestCase("the winner brings more people than he has shown", 0)]
    public void InATournament(string what, int counted)
    {
        using var live = new LiveGames(seed: 7, size: 3);
        var (winner, loser) = (live.games[0], live.games[1]);
        foreach (var game in live.games) live.KeepWarband(game);
        Assert.That(live.RunUntil(() => Array.TrueForAll(live.games, game => game.warband > 0), 10));
        foreach (var game in live.games) Enter(game);
        Change("UPDATE tournaments SET max_power = (SELECT MAX(own_power) FROM warbands WHERE account > 0)");
        if (what == "the loser has given his people new numbers")
            loser.Do(() => GameController.ActiveWarband.characters.ForEach(warrior => warrior.id += 100));
        if (what == "the winner brings more people than he has shown") Change("UPDATE tournaments SET max_power = 20; UPDATE warbands SET own_power = 10");

        Assert.That(live.RunUntil(() => live.IsFighting, 300));
        live.RunUntil(() => false, 30);
        if (what == "an older server has begun the match") Change("UPDATE live_matches SET tournament = NULL, creators_power = 0, joiners_power = 0");
        if (what == "the loser leaves the tournament") Change($"DELETE FROM members WHERE warband = {loser.warband}");
        if (what == "the winner grows") Change("UPDATE warbands SET own_power = 10 * own_power");
        loser.Do(GameSocket.AbortGame);
        live.Prove(matches: 1);
        Assert.That(Victories(winner), Is.EqualTo((1, counted)));
        Assert.That(Victories(loser), Is.EqualTo((0, 0)));

        void Change(string sql) => live.server.Get<Store>().Write(data => data.RunScript(sql)).Wait();

        (int inMonth, int inTournament) Victories(LiveGames.Game game)
        {
            var boards = live.server.Get<Store>().Read(data => data.All($"SELECT board FROM victories WHERE warband = {game.warband}", row => row.GetInt32(0)));
            return (boards.Count(board => !Board.IsTournament(board)), boards.Count(Board.IsTournament));
        }
    }

    static void Enter(LiveGames.Game game)
    {
        foreach (string verb in new[] { "POST", "PUT" }) // the second finds that it is there already
            game.player.Ask(verb, "/tournament", new TournamentRequest { owner_id = game.warband, code = Code }).Wait();
        game.Do(() =>
        {
            GameController.ActiveWarband.code = Code;
            GameSocket.UpdateGamePassword();
        });
    }
}
