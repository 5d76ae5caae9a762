using System.Text.Json;

namespace Korvessa.Server;

/// <summary>Takes reports of battles. They are a player's word, and count only once they are proven. Of live matches the server has heard itself.</summary>
[Kind("reports")]
sealed class ReportDesk : ServerPart
{
    /// <summary>The longest battles have a tenth of it.</summary>
    const int LargestReport = 2 << 20, MostWaiting = 50;

    static readonly JsonDocumentOptions asGamesWrite = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    GameWorlds worlds = null!;

    public override void Open(WebApplication server)
    {
        worlds = server.Services.GetRequiredService<GameWorlds>();
        server.On("POST", "/matches", Take, largestBody: LargestReport);
    }

    Task<object> Take(Call call)
    {
        var report = call.Read<ReportHead>(mostRecords: int.MaxValue);
        var recording = Recording(call.Body);
        var (seed, rules) = recording.Length == 0 ? (0, "") : (report.data.record.seed, report.data.record.rules);
        return call.Change(data =>
        {
            if (recording.Length > 0 && rules != worlds.Rules)
                return new MatchResponse { uri = "/matches/0", hasOtherRules = report.data.result == 1 && Owns(data, report.player_warband_id, call.Account) };
            int id = (int)data.Number($"SELECT id FROM reports WHERE warband = {report.player_warband_id} AND timestamp = {report.timestamp}");
            if (id == 0 && MayCount(data, report, seed, call.Account)) id = Keep(data, report, seed, recording, call.Now);
            return new MatchResponse { uri = $"/matches/{id}" };
        });
    }

    /// <returns>An empty one if nothing has happened in it.</returns>
    static byte[] Recording(string body)
    {
        using var document = JsonDocument.Parse(body, asGamesWrite);
        return MemberOf(MemberOf(document.RootElement, "data"), "record") is { } record
            && MemberOf(record, "events") is { ValueKind: JsonValueKind.Array } events && events.GetArrayLength() > 0 ? Packed.Pack(record.GetRawText()) : [];
    }

    static JsonElement? MemberOf(JsonElement? record, string name) =>
        record is { ValueKind: JsonValueKind.Object } known && known.TryGetProperty(name, out var member) ? member : null;

    static bool Owns(Data data, int warband, int account) =>
        data.Number($"SELECT COUNT(*) FROM warbands WHERE id = {warband} AND account = {account}") > 0;

    /// <summary>What never can is taken and forgotten, or the game would send it again and again.</summary>
    static bool MayCount(Data data, ReportHead report, int seed, int account)
    {
        var (own, other) = (report.player_warband_id, report.opponent_warband_id);
        if (!Owns(data, own, account) || Owns(data, other, account)) return false;
        if (report.online || report.data.result != 1) return false;
        // It was told before, under another time.
        if (data.Number($"SELECT COUNT(*) FROM reports WHERE warband = {own} AND seed = {seed}") > 0) return false;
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
    public RecordingHead record = new();
}

/// <summary>What tells one <see cref="MatchRecord"/> from another.</summary>
public sealed class RecordingHead
{
    public int seed;
    public string rules = "";
}
