namespace Korvessa.Tests;

/// <summary>Victories that are reported to a server, and what becomes of them there.</summary>
static class Reported
{
    /// <summary>Lets somebody's people beat somebody else's, as if the server had lent him these, and keeps both there.</summary>
    internal static async Task<MatchRecord> Fight(TestServer server, TestPlayer winner, TestPlayer loser, int size = 3)
    {
        var recording = await server.Get<GameWorlds>().Run(world =>
            Enumerable.Range(1, 20).Select(seed => OwnBattle.Fight(world, seed, size)).First(battle => battle.winner == 0).recording);
        foreach (var (player, warband) in new[] { winner, loser }.Zip(recording.warbands)) warband.id = await player.Send(warband);
        var lent = recording.warbands[1];
        long print = await server.Get<GameWorlds>().Run(world => Examined.Again(world, lent).Print);
        lent.seal = server.Get<Seals>().On(lent.id, print, server.Get<Tokens>().Find(winner.Token)!.Account);
        return recording;
    }

    /// <summary>An opponent of about this power, as a game takes him from the server.</summary>
    internal static async Task<WarbandApiData> Borrow(TestPlayer player, int power)
    {
        var lent = (await player.Ask<WarbandsResponse>("GET", $"/warbands/fetch?power={power}&version={SaveData.VERSION}&bundle={CurrentBundleVersion.content}&limit=1")).warbands.Single();
        (lent.data.id, lent.data.power, lent.data.seal) = (Api.GetIDFromURI(lent.uri), lent.power, lent.seal);
        foreach (var warrior in lent.data.characters) warrior.injury = 0;
        return lent.data;
    }

    /// <summary>Fights until the player has won.</summary>
    internal static Task<MatchRecord> Beat(TestServer server, int own, WarbandApiData people, MissionData mission) => server.Get<GameWorlds>().Run(world =>
    {
        for (;; mission.seed++)
        {
            var warband = new WarbandData { uri = $"/warbands/{own}" };
            warband.CopyFromApiData(people);
            SaveRepair.Repair(warband, new GameRandom(1));
            var (recording, winner) = OwnBattle.Fight(world, new Simulation(mission, warband));
            if (winner == 0) return recording;
        }
    });

    internal static Task<MatchResponse> Tell(TestPlayer player, int warband, MatchRecord recording, long time) =>
        player.Ask<MatchResponse>("POST", "/matches", new MatchRequest
        {
            player_warband_id = warband, opponent_warband_id = recording.warbands[1].id, timestamp = time, data = new() { result = 1, record = recording },
        });

    /// <summary>Waits until all reports are judged.</summary>
    /// <returns>How many victories stand on the boards.</returns>
    internal static async Task<int> Victories(TestServer server, int warband)
    {
        server.clock.Advance(TimeSpan.FromSeconds(5));
        while (server.Get<Reports>().Next() != null) await Task.Delay(20);
        return (int)server.Get<Store>().Read(data => data.Number($"SELECT COALESCE(SUM(count), 0) FROM victories WHERE warband = {warband}"));
    }
}
