namespace Korvessa.Server;

/// <summary>A battle against the computer, as its player tells it.</summary>
/// <param name="Other">His opponent's warband as it is now.</param>
/// <param name="Recording">All that happened, as a <see cref="MatchRecord"/>.</param>
sealed record Report(int Id, int Account, int Warband, KnownWarband Other, long Received, bool IsLastTry, string Recording);

/// <summary>A warband as others get it.</summary>
/// <param name="Text">In JSON; empty if it is gone.</param>
sealed record KnownWarband(int Id, int Power, string Text)
{
    internal static KnownWarband Find(Data data, int id) =>
        data.First($"SELECT power, offered FROM warbands JOIN warband_texts ON warband = id WHERE id = {id}",
            row => new KnownWarband(id, row.GetInt32(0), Packed.Unpack(row.GetFieldValue<byte[]>(1)))) ?? new(id, 0, "");
}

/// <summary>Reports that wait until somebody has fought them again: <see cref="Decide"/> lets them count, or not.</summary>
sealed class Reports(Store store)
{
    /// <summary>So much an account may leave with the server that can't be judged yet, packed: some hundred battles.</summary>
    const int MostPutOff = 1 << 20;

    /// <summary>
    /// The oldest of any warband that has some, for people grow from one battle to the next. Several servers draw lots, so that two rarely
    /// take the same.
    /// </summary>
    internal Report? Next() => store.Read(data =>
    {
        int id = (int)data.Number($"""
            SELECT MIN(id) FROM reports WHERE state IN ({(int)ProofState.Waiting}, {(int)ProofState.LastTry}) GROUP BY warband ORDER BY RANDOM() LIMIT 1
            """);
        if (id == 0) return null;
        var (account, own, other, received, state, packed) = data.First($"""
            SELECT COALESCE(account, 0), reports.warband, opponent, received, state, recording FROM reports
            LEFT JOIN warbands ON warbands.id = reports.warband LEFT JOIN recordings ON report = reports.id WHERE reports.id = {id}
            """, row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt64(3), row.GetInt32(4),
                row.IsDBNull(5) ? [] : row.GetFieldValue<byte[]>(5)));
        return new Report(id, account, own, KnownWarband.Find(data, other), received, state == (int)ProofState.LastTry, Packed.Unpack(packed));
    });

    internal Task Decide(Report report, Judgement judged) => store.Write(data =>
    {
        var (state, own) = (judged.State, judged.Own);
        if (state == ProofState.Proven && !Acquaintances.Of(data, report.Warband).Include(own!, judged.Strength)) state = ProofState.Strangers;
        if (state is ProofState.Unjudged or ProofState.Strangers && !MayWait(data, report)) state = ProofState.Refuted;
        bool isFirst = data.Run($"""
            UPDATE reports SET state = {(int)state} WHERE id = {report.Id} AND state IN ({(int)ProofState.Waiting}, {(int)ProofState.LastTry})
            """) > 0;
        if (!isFirst || state is ProofState.Unjudged or ProofState.Strangers) return;
        data.Run($"DELETE FROM recordings WHERE report = {report.Id}");
        if (state != ProofState.Proven) return;
        Acquaintances.Meet(data, report.Warband, own!, judged.Strength);
        Victories.Add(data, report.Warband, report.Received, Victories.TournamentOf(data, report.Warband, report.Other.Id), own!.power, isLive: false);
    });

    /// <summary>After its last try a report is given up, and whoever makes up what can't be judged fills no disc.</summary>
    static bool MayWait(Data data, Report report) =>
        !report.IsLastTry && data.Number($"""
            SELECT COALESCE(SUM(LENGTH(recording)), 0) FROM warbands JOIN reports ON warband = warbands.id JOIN recordings ON report = reports.id
            WHERE account = {report.Account} AND (reports.id = {report.Id} OR state IN ({(int)ProofState.Unjudged}, {(int)ProofState.Strangers}))
            """) <= MostPutOff;

    /// <summary>The server has started anew, and perhaps can do now what it couldn't do before.</summary>
    internal Task TryAgain() => store.Write(data => data.Run($"UPDATE reports SET state = {(int)ProofState.LastTry} WHERE state = {(int)ProofState.Unjudged}"));
}
