namespace Korvessa.Server;

/// <summary>A battle against the computer, as its player tells it.</summary>
/// <param name="Recording">All that happened, as a <see cref="MatchRecord"/>; empty if the report came without.</param>
public sealed record Report(int Id, int Warband, int Opponent, bool IsWon, string Recording);

/// <summary>Reports that wait until somebody has fought them again: <see cref="Decide"/> lets them count, or not.</summary>
public sealed class Reports(Store store)
{
    /// <summary>Any that waits: several servers draw lots, so that two rarely take the same.</summary>
    public Report? Next() => store.Read(data => data.First($"""
        SELECT id, warband, opponent, won, recording FROM reports LEFT JOIN recordings ON report = id WHERE state = {(int)ProofState.Waiting} ORDER BY RANDOM() LIMIT 1
        """, row => new Report(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3) != 0, row.IsDBNull(4) ? "" : Packed.Unpack(row.GetFieldValue<byte[]>(4)))));

    public Task Decide(Report report, bool isProven) => store.Write(data =>
    {
        var state = isProven ? ProofState.Proven : ProofState.Refuted;
        long received = data.Number($"UPDATE reports SET state = {(int)state} WHERE id = {report.Id} AND state = {(int)ProofState.Waiting} RETURNING received");
        data.Run($"DELETE FROM recordings WHERE report = {report.Id}");
        if (received > 0 && isProven && report.IsWon) Victories.Add(data, report.Warband, report.Opponent, received);
    });
}
