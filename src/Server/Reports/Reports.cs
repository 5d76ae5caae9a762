namespace Korvessa.Server;

/// <summary>A battle as one side tells it.</summary>
/// <param name="Recording">All that happened, as a <see cref="MatchRecord"/>; empty if the report came without.</param>
public sealed record Report(int Id, int Warband, int Opponent, bool IsLive, bool IsWon, string Recording);

/// <summary>Reports that wait until somebody has fought them again: <see cref="Decide"/> lets them count, or not.</summary>
public sealed class Reports(Store store)
{
    enum State { Waiting, Proven, Refuted }

    /// <summary>The oldest that wait.</summary>
    public List<Report> Waiting(int most) => store.Read(data => data.All($"""
        SELECT id, warband, opponent, online, won, recording FROM reports LEFT JOIN recordings ON report = id
        WHERE state = {(int)State.Waiting} ORDER BY id LIMIT {most}
        """, row => new Report(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3) != 0, row.GetInt32(4) != 0,
            row.IsDBNull(5) ? "" : Packed.Unpack(row.GetFieldValue<byte[]>(5)))));

    public Task Decide(int report, bool isProven) => store.Write(data =>
    {
        var state = isProven ? State.Proven : State.Refuted;
        var (warband, opponent, received, won) = data.First($"""
            UPDATE reports SET state = {(int)state} WHERE id = {report} AND state = {(int)State.Waiting} RETURNING warband, opponent, received, won
            """, row => (row.GetInt32(0), row.GetInt32(1), row.GetInt64(2), row.GetInt32(3)));
        data.Run($"DELETE FROM recordings WHERE report = {report}");
        if (!isProven || won == 0) return; // also what was decided before
        Count(data, Board.OfMonth(received), warband);
        int tournament = (int)data.Number($"""
            SELECT mine.tournament FROM members mine JOIN members other ON mine.tournament = other.tournament WHERE mine.warband = {warband} AND other.warband = {opponent}
            """);
        if (tournament > 0) Count(data, Board.OfTournament(tournament), warband);
    });

    static void Count(Data data, int board, int warband) => data.Run($"""
        INSERT INTO victories (board, warband, count) VALUES ({board}, {warband}, 1) ON CONFLICT (board, warband) DO UPDATE SET count = victories.count + 1
        """);
}
