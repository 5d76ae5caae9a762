namespace Korvessa.Server;

/// <summary>What two players fight for, and with whom. The long texts are packed, for after the beginning nobody needs them.</summary>
/// <param name="Mission">As its creator sees it, with his warband as the opponent, in JSON.</param>
sealed record MatchPlan(byte[] Mission, int Creator, byte[] JoinersWarband, int Joiner)
{
    internal MissionData SeenBy(int side)
    {
        var mission = Json.Read<MissionData>(Packed.Unpack(Mission));
        return Frames.SeenBy(side, mission, side == 1 ? mission.opponent! : Json.Read<WarbandApiData>(Packed.Unpack(JoinersWarband)));
    }

    /// <summary>What the game of one side would have recorded.</summary>
    internal MatchRecord RecordingOf(int side, List<ActionData> deeds)
    {
        var mission = SeenBy(side);
        return new()
        {
            seed = mission.seed, locationId = mission.locationId, time = mission.time, scenarioType = mission.scenarioType, defender = mission.defender,
            map = Scenario.GetLocationsForID(mission.locationId)?.map ?? "", warbands = [SeenBy(1 - side).opponent!, mission.opponent!], events = deeds,
        };
    }
}

/// <param name="Rules">The <see cref="RulesVersion"/> by which it is fought. Only a server that has the same can judge it.</param>
/// <param name="IsLastTry">Whether a server has failed to judge it before.</param>
/// <param name="Tournament">By whose code the two have met; 0 without one, and null if an older server began the match.</param>
/// <param name="Powers">With how much each side has come, as <see cref="Examined.OwnPower"/> tells.</param>
sealed record KeptMatch(string Id, MatchPlan Plan, DateTimeOffset Begun, string Fate, string Rules, bool IsLastTry, int? Tournament, int[] Powers,
    List<ActionRequest>[] Deeds);

/// <summary>
/// Live matches on the disc. Each side's actions lie there once its battle is over, as a JSON list of the messages in which
/// they came, until the match has been fought again.
/// </summary>
sealed class MatchArchive(Store store)
{
    static readonly TimeSpan firstPause = TimeSpan.FromMinutes(5);

    /// <summary>Whether the database answers. Without it no player can say who he is, and so nobody comes back to his match.</summary>
    internal bool IsThere
    {
        get
        {
            try { return store.Read(data => data.Number($"SELECT 1")) == 1; }
            catch (StoreException) { return false; }
        }
    }

    /// <summary>What the victory will count for is settled now: later either of the two could change it.</summary>
    internal Task Begin(string id, MatchPlan plan, int creatorsPower, PlayerCard joiner, DateTimeOffset now)
    {
        string mission = Packed.Unpack(plan.Mission), warband = Packed.Unpack(plan.JoinersWarband);
        return store.Write(data => data.Run($"""
            INSERT INTO live_matches (id, creator, joiner, mission, joiners_warband, begun, rules, creators_power, joiners_power, tournament)
            VALUES ({id}, {plan.Creator}, {plan.Joiner}, {mission}, {warband}, {now.ToUnixTimeSeconds()}, {joiner.Rules}, {creatorsPower}, {joiner.Power},
                COALESCE((SELECT id FROM tournaments WHERE code = {joiner.Password}), 0))
            """));
    }

    /// <summary>The first end holds. Whoever writes another down never heard that the database had kept it, and it may have been judged since.</summary>
    internal Task End(string id, string fate, DateTimeOffset now) => store.Write(data => data.Run(
        $"UPDATE live_matches SET fate = {fate}, ended = {now.ToUnixTimeSeconds()} WHERE id = {id} AND ended = 0"));

    /// <summary>The matches of an account that aren't over, as far as that is written down.</summary>
    internal List<string> RunningOf(int account) =>
        store.Read(data => data.All($"SELECT id FROM live_matches WHERE ended = 0 AND (creator = {account} OR joiner = {account})", row => row.GetString(0)));

    internal Task Keep(string id, int side, List<Deeds.Piece> pieces) => store.Write(data =>
    {
        foreach (var piece in pieces)
            data.Run($"INSERT INTO live_deeds (live_match, side, first, packed) VALUES ({id}, {side}, {piece.First}, {piece.Packed}) ON CONFLICT DO NOTHING");
    });

    /// <summary>
    /// How long somebody has to wait yet who leaves again and again. Twice a day it happens to anybody, and three times that he never gets
    /// there; from then on each time takes twice as long as the one before.
    /// </summary>
    internal TimeSpan PauseOf(int account, DateTimeOffset now)
    {
        const int Free = 2, FreeMisses = 3;
        // What seems to end later than now was before somebody set the clock back.
        var left = store.Read(data => data.All($"""
            SELECT fate, ended FROM live_matches WHERE ended BETWEEN {now.AddDays(-1).ToUnixTimeSeconds()} AND {now.ToUnixTimeSeconds()}
            AND (creator = {account} AND fate IN ({MatchFate.LeftBy(0)}, {MatchFate.MissedBy(0)})
                OR joiner = {account} AND fate IN ({MatchFate.LeftBy(1)}, {MatchFate.MissedBy(1)})) ORDER BY ended
            """, row => (fate: row.GetString(0), ended: row.GetInt64(1))));
        int misses = 0;
        left.RemoveAll(match => (match.fate == MatchFate.MissedBy(0) || match.fate == MatchFate.MissedBy(1)) && ++misses <= FreeMisses);
        if (left.Count <= Free) return TimeSpan.Zero;
        var pause = firstPause * Math.Pow(2, Math.Min(left.Count - Free - 1, 8));
        return DateTimeOffset.FromUnixTimeSeconds(left[^1].ended) + pause - now;
    }

    internal KeptMatch? Find(string id)
    {
        var found = store.Read(data => data.First($"""
            SELECT mission, creator, joiners_warband, joiner, begun, fate, rules, state, tournament, creators_power, joiners_power
            FROM live_matches WHERE id = {id}
            """, row =>
        {
            var plan = new MatchPlan(Packed.Pack(row.GetString(0)), row.GetInt32(1), Packed.Pack(row.GetString(2)), row.GetInt32(3));
            bool isLastTry = row.GetInt32(7) == (int)ProofState.LastTry;
            return new KeptMatch(id, plan, DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(4)), row.GetString(5), row.GetString(6), isLastTry,
                row.IsDBNull(8) ? null : row.GetInt32(8), [row.GetInt32(9), row.GetInt32(10)], []);
        }));
        return found == null ? null : found with { Deeds = [DeedsOf(id, 0), DeedsOf(id, 1)] };
    }

    /// <summary>Any match that is over and was not fought again yet.</summary>
    internal KeptMatch? NextToJudge()
    {
        string id = store.Read(data => data.Text(
            $"SELECT id FROM live_matches WHERE state IN ({(int)ProofState.Waiting}, {(int)ProofState.LastTry}) AND ended > 0 ORDER BY RANDOM() LIMIT 1"));
        return id == "" ? null : Find(id);
    }

    /// <summary>It was fought by other rules, so nothing can be said of it.</summary>
    internal Task LeaveUnjudged(KeptMatch match) => store.Write(data =>
        data.Run($"UPDATE live_matches SET state = {(int)ProofState.OtherRules} WHERE id = {match.Id} AND state <> {(int)ProofState.Proven}"));

    /// <summary>The server itself has failed, so the match waits for its next start. Perhaps another server has started by now.</summary>
    internal Task PutOff(KeptMatch match) => store.Write(data =>
        data.Run($"UPDATE live_matches SET state = {(int)ProofState.Unjudged} WHERE id = {match.Id} AND state = {(int)ProofState.Waiting}"));

    internal Task TryAgain() => store.Write(data =>
        data.Run($"UPDATE live_matches SET state = {(int)ProofState.LastTry} WHERE state = {(int)ProofState.Unjudged}"));

    /// <summary>From now on only its end matters, for whoever comes back late.</summary>
    /// <returns>False if another server was quicker. Then this one may have read only what that had left of the match.</returns>
    internal Task<bool> Judge(KeptMatch match, Verdict verdict) => store.Write(data =>
    {
        var state = verdict.Fault == "" ? ProofState.Proven : ProofState.Refuted;
        string fate = MatchFate.ByBattle(match.Fate, verdict);
        long ended = data.Number($"""
            UPDATE live_matches SET state = {(int)state}, fate = {fate}, mission = '', joiners_warband = ''
            WHERE id = {match.Id} AND state IN ({(int)ProofState.Waiting}, {(int)ProofState.LastTry}) RETURNING ended
            """);
        data.Run($"DELETE FROM live_deeds WHERE live_match = {match.Id}");
        if (ended > 0 && MatchFate.CountsFor(fate, verdict) is >= 0 and var winner) Count(data, match, winner, ended);
        return ended > 0;
    });

    static void Count(Data data, KeptMatch match, int winner, long ended)
    {
        int own = NumberOf(winner);
        if (own == 0) return;
        if (match.Tournament is { } tournament) Victories.Add(data, own, ended, tournament, match.Powers[winner], isLive: true);
        else if (NumberOf(1 - winner) is > 0 and var other)
            Victories.Add(data, own, ended, Victories.TournamentOf(data, own, other), Warbands.PowerOf(data, own), isLive: true);

        // Whoever wasn't known when the match began may be by now. Whoever was has fought, even if his player has given him up since.
        int NumberOf(int side)
        {
            var fought = match.Plan.SeenBy(1 - side).opponent!;
            return fought.id > 0 ? fought.id : OwnOf(data, side == 0 ? match.Plan.Creator : match.Plan.Joiner, fought);
        }
    }

    /// <summary>Which of the account's warbands somebody fights with, whatever number his game says; 0 if it has none like that.</summary>
    internal static int OwnOf(Data data, int account, WarbandApiData fought) =>
        data.All($"SELECT id FROM warbands WHERE account = {account} ORDER BY id = {fought.id} DESC, id", row => row.GetInt32(0))
            .Find(id => Acquaintances.Of(data, id).Include(fought, fought.power));

    List<ActionRequest> DeedsOf(string id, int side) =>
        Deeds.Read(store.Read(data => data.All($"SELECT packed, deeds FROM live_deeds WHERE live_match = {id} AND side = {side} ORDER BY first",
            row => row.IsDBNull(0) ? row.GetString(1) : Packed.Unpack(row.GetFieldValue<byte[]>(0)))));
}
