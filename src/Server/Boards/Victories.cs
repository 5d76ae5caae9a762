namespace Korvessa.Server;

/// <summary>Proven victories, as the boards of the month and of tournaments count them.</summary>
static class Victories
{
    /// <param name="tournament">In which it counts too, if the winner is there and wasn't too strong for it; 0 without one.</param>
    /// <param name="power">With how much he has fought.</param>
    /// <param name="isLive">Whether somebody has led the other side too, and not the computer.</param>
    internal static void Add(Data data, int winner, long time, int tournament, int power, bool isLive)
    {
        Count(data, Board.OfMonth(time), winner);
        // What is played goes on, and isn't cleared away.
        bool countsThere = data.Run($"""
            UPDATE tournaments SET used = CASE WHEN used > {time} THEN used ELSE {time} END
            WHERE id = {tournament} AND EXISTS (SELECT 1 FROM members WHERE tournament = tournaments.id AND warband = {winner})
            AND (disable_ai = 0 OR {(isLive ? 1 : 0)} = 1) AND (max_power = 0 OR max_power >= {power})
            """) > 0;
        if (countsThere) Count(data, Board.OfTournament(tournament), winner);
    }

    static void Count(Data data, int board, int warband) => data.Run($"""
        INSERT INTO victories (board, warband, count) VALUES ({board}, {warband}, 1) ON CONFLICT (board, warband) DO UPDATE SET count = victories.count + 1
        """);

    /// <summary>The one in which both warbands are; 0 if there is none.</summary>
    internal static int TournamentOf(Data data, int warband, int other) => (int)data.Number($"""
        SELECT mine.tournament FROM members mine JOIN members theirs ON mine.tournament = theirs.tournament
        WHERE mine.warband = {warband} AND theirs.warband = {other}
        """);
}
