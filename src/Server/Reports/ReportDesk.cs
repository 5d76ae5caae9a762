using System.Text.Json;

namespace Korvessa.Server;

/// <summary>Takes reports of battles. They are a player's word, and count only once they are proven. Of live matches the server has heard itself.</summary>
[Kind("reports")]
sealed class ReportDesk : ServerPart
{
    const int LargestReport = 4 << 20;

    static readonly JsonDocumentOptions asGamesWrite = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public override void Open(WebApplication server) => server.On("POST", "/matches", Take, largestBody: LargestReport);

    static Task<object> Take(Call call)
    {
        var report = call.Read<MatchRequest>();
        var recording = report.data.record.events.Count > 0 ? Packed.Pack(Recording(call.Body)) : [];
        return call.Change(data =>
        {
            int id = data.First($"SELECT id FROM reports WHERE warband = {report.player_warband_id} AND timestamp = {report.timestamp}", row => row.GetInt32(0));
            if (id == 0 && MayCount(data, report, call.Account)) id = Keep(data, report, recording, call.Now);
            return new MatchResponse { uri = $"/matches/{id}" };
        });
    }

    static string Recording(string body)
    {
        using var document = JsonDocument.Parse(body, asGamesWrite);
        return document.RootElement.GetProperty("data").GetProperty("record").GetRawText();
    }

    /// <summary>What never can is taken and forgotten, or the game would send it again and again.</summary>
    static bool MayCount(Data data, MatchRequest report, int account)
    {
        if (data.Number($"SELECT COUNT(*) FROM warbands WHERE id = {report.player_warband_id} AND account <> {Warbands.Nobody}") == 0) return false;
        Warbands.CheckOwner(data, report.player_warband_id, account);
        return !report.online && report.data.result is (0 or 1) && data.Number($"SELECT COUNT(*) FROM warbands WHERE id = {report.opponent_warband_id} AND account = {account}") == 0;
    }

    static int Keep(Data data, MatchRequest report, byte[] recording, long now)
    {
        int id = data.First($"""
            INSERT INTO reports (warband, opponent, timestamp, received, won)
            VALUES ({report.player_warband_id}, {report.opponent_warband_id}, {report.timestamp}, {now}, {report.data.result})
            RETURNING id
            """, row => row.GetInt32(0));
        if (recording.Length > 0) data.Run($"INSERT INTO recordings (report, recording) VALUES ({id}, {recording})");
        return id;
    }
}
