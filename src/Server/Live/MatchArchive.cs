using System.Text;

namespace Korvessa.Server;

/// <summary>What two players fight for, and with whom.</summary>
/// <param name="Mission">As its creator sees it, with his warband as the opponent, in JSON.</param>
sealed record MatchPlan(string Mission, int Creator, string JoinersWarband, int Joiner)
{
    internal MissionData SeenBy(int side)
    {
        var mission = Json.Read<MissionData>(Mission);
        return Frames.SeenBy(side, mission, side == 1 ? mission.opponent! : Json.Read<WarbandApiData>(JoinersWarband));
    }
}

/// <summary>How a match ended, as it is written down.</summary>
static class MatchFate
{
    /// <summary>Both games came to the end of the battle.</summary>
    internal const string Fought = "fought";

    /// <param name="side">0 for the creator.</param>
    internal static string LeftBy(int side) => $"left by {side}";
}

sealed record KeptMatch(MatchPlan Plan, string Fate, List<byte[]>[] Deeds);

/// <summary>
/// Live matches on the disc. Each side's actions lie there once its battle is over, as a JSON list of the messages in which
/// they came, for whoever wants to fight the match again.
/// </summary>
sealed class MatchArchive(Store store)
{
    internal Task Begin(string id, MatchPlan plan, DateTimeOffset now) => store.Write(data => data.Run(
        $"INSERT INTO live_matches (id, creator, joiner, mission, joiners_warband, begun) VALUES ({id}, {plan.Creator}, {plan.Joiner}, {plan.Mission}, {plan.JoinersWarband}, {now.ToUnixTimeSeconds()})"));

    internal Task End(string id, string fate, DateTimeOffset now) => store.Write(data => data.Run(
        $"UPDATE live_matches SET fate = {fate}, ended = {now.ToUnixTimeSeconds()} WHERE id = {id}"));

    internal Task Keep(string id, int side, List<byte[]> deeds)
    {
        string text = $"[{string.Join(',', deeds.Select(Encoding.UTF8.GetString))}]";
        return store.Write(data =>
        {
            data.Run($"DELETE FROM live_deeds WHERE live_match = {id} AND side = {side}");
            data.Run($"INSERT INTO live_deeds (live_match, side, deeds) VALUES ({id}, {side}, {text})");
        });
    }

    internal KeptMatch? Find(string id) => store.Read(data => data.First(
        $"SELECT mission, creator, joiners_warband, joiner, fate FROM live_matches WHERE id = {id}",
        row => (plan: new MatchPlan(row.GetString(0), row.GetInt32(1), row.GetString(2), row.GetInt32(3)), fate: row.GetString(4)))) is { plan: { } plan } found
        ? new(plan, found.fate, [Deeds(id, 0), Deeds(id, 1)]) : null;

    List<byte[]> Deeds(string id, int side) =>
        store.Read(data => data.Text($"SELECT deeds FROM live_deeds WHERE live_match = {id} AND side = {side}")) is not "" and var text
            ? Json.Read<List<ActionRequest>>(text).ConvertAll(Frames.Of) : [];
}
