namespace Korvessa.Server;

/// <summary>A battle against the computer, as its player tells it.</summary>
/// <param name="Own">His warband as it is now.</param>
/// <param name="Other">The same of his opponent's, as others get it.</param>
/// <param name="Recording">All that happened, as a <see cref="MatchRecord"/>; empty if the report came without.</param>
sealed record Report(int Id, KnownWarband Own, KnownWarband Other, bool IsWon, string Recording);

/// <param name="Text">In JSON; empty if it is gone.</param>
sealed record KnownWarband(int Id, int Power, string Text)
{
    /// <param name="isLent">Whether it is wanted as others get it.</param>
    internal static KnownWarband Find(Data data, int id, bool isLent) =>
        data.First($"SELECT power, own, offered FROM warbands JOIN warband_texts ON warband = id WHERE id = {id}",
            row => new KnownWarband(id, row.GetInt32(0), Packed.Unpack(row.GetFieldValue<byte[]>(isLent ? 2 : 1)))) ?? new(id, 0, "");
}

/// <summary>Reports that wait until somebody has fought them again: <see cref="Decide"/> lets them count, or not.</summary>
sealed class Reports(Store store)
{
    /// <summary>Any that waits: several servers draw lots, so that two rarely take the same.</summary>
    internal Report? Next() => store.Read(data =>
    {
        var (id, own, other, isWon, packed) = data.First($"""
            SELECT id, warband, opponent, won, recording FROM reports LEFT JOIN recordings ON report = id
            WHERE state = {(int)ProofState.Waiting} ORDER BY RANDOM() LIMIT 1
            """, row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3) != 0, row.IsDBNull(4) ? [] : row.GetFieldValue<byte[]>(4)));
        if (id == 0) return null;
        return new Report(id, KnownWarband.Find(data, own, isLent: false), KnownWarband.Find(data, other, isLent: true), isWon, Packed.Unpack(packed));
    });

    internal Task Decide(Report report, ProofState state) => store.Write(data =>
    {
        long received = data.Number($"""
            UPDATE reports SET state = {(int)state} WHERE id = {report.Id} AND state = {(int)ProofState.Waiting} RETURNING received
            """);
        data.Run($"DELETE FROM recordings WHERE report = {report.Id}");
        if (received > 0 && state == ProofState.Proven && report.IsWon) Victories.Add(data, report.Own.Id, report.Other.Id, received, isLive: false);
    });
}
