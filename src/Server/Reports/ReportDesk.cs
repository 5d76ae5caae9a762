using System.Text.Json;

namespace Korvessa.Server;

/// <summary>Takes reports of battles. They are a player's word, and count only once they are proven. Of live matches the server has heard itself.</summary>
[Kind("reports")]
sealed class ReportDesk : ServerPart
{
    /// <summary>The longest battles have a tenth of it.</summary>
    const int LargestReport = 2 << 20, MostWaiting = 50;

    static readonly JsonDocumentOptions asGamesWrite = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public override void Open(WebApplication server) => server.On("POST", "/matches", Take, largestBody: LargestReport);

    static Task<object> Take(Call call)
    {
        var report = call.Read<ReportHead>(mostRecords: int.MaxValue);
        var (seed, recording) = Recording(call.Body);
        return call.Change(data =>
        {
            int id = (int)data.Number($"SELECT id FROM reports WHERE warband = {report.player_warband_id} AND timestamp = {report.timestamp}");
            if (id == 0 && MayCount(data, report, seed, call.Account)) id = Keep(data, report, seed, recording, call.Now);
            return new MatchResponse { uri = $"/matches/{id}" };
        });
    }

    /// <returns>An empty one if nothing has happened in it.</returns>
    static (int seed, byte[] recording) Recording(string body)
    {
        using var document = JsonDocument.Parse(body, asGamesWrite);
        return document.RootElement.TryGetProperty("data", out var data) && data.TryGetProperty("record", out var record)
            && record.TryGetProperty("events", out var events) && events.GetArrayLength() > 0
            ? (record.TryGetProperty("seed", out var seed) ? seed.GetInt32() : 0, Packed.Pack(record.GetRawText())) : (0, []);
    }

    /// <summary>What never can is taken and forgotten, or the game would send it again and again.</summary>
    static bool MayCount(Data data, ReportHead report, int seed, int account)
    {
        var (own, other) = (report.player_warband_id, report.opponent_warband_id);
        if (data.Number($"SELECT COUNT(*) FROM warbands WHERE id = {own} AND account <> {Warbands.Nobody}") == 0) return false;
        Warbands.CheckOwner(data, own, account);
        if (report.online || report.data.result is not (0 or 1)) return false;
        if (data.Number($"SELECT COUNT(*) FROM warbands WHERE id = {other} AND account = {account}") > 0) return false;
        // It was told before, under another time.
        if (seed != 0 && data.Number($"SELECT COUNT(*) FROM reports WHERE warband = {own} AND seed = {seed}") > 0) return false;
        if (data.Number($"SELECT COUNT(*) FROM reports WHERE warband = {own} AND state = {(int)ProofState.Waiting}") >= MostWaiting)
            throw new Refusal(429, "So many battles are still being looked at.");
        return true;
    }

    static int Keep(Data data, ReportHead report, int seed, byte[] recording, long now)
    {
        int id = data.First($"""
            INSERT INTO reports (warband, opponent, timestamp, seed, received, won)
            VALUES ({report.player_warband_id}, {report.opponent_warband_id}, {report.timestamp}, {seed}, {now}, {report.data.result})
            RETURNING id
            """, row => row.GetInt32(0));
        if (recording.Length > 0) data.Run($"INSERT INTO recordings (report, recording) VALUES ({id}, {recording})");
        return id;
    }
}

/// <summary>A <see cref="MatchRequest"/> as far as it is looked at here: its recording is only kept.</summary>
public sealed class ReportHead
{
    public long timestamp;
    public bool online;
    public int player_warband_id, opponent_warband_id;
    public BattleOutcome data = new();
}

public sealed class BattleOutcome
{
    /// <summary>1 if the player has won.</summary>
    public int result = -1;
}
