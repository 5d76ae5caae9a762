namespace Korvessa.Server;

/// <summary>Proven victories, as the boards of the month and of tournaments count them.</summary>
static class Victories
{
    /// <param name="isLive">Whether somebody has led the other side too, and not the computer.</param>
    internal static void Add(Data data, int winner, int loser, long time, bool isLive)
    {
        Count(data, Board.OfMonth(time), winner);
        int tournament = (int)data.Number($"""
            SELECT tournaments.id FROM members mine JOIN members other ON mine.tournament = other.tournament
            JOIN tournaments ON tournaments.id = mine.tournament JOIN warbands ON warbands.id = mine.warband
            WHERE mine.warband = {winner} AND other.warband = {loser}
            AND (disable_ai = 0 OR {(isLive ? 1 : 0)} = 1) AND (max_power = 0 OR power <= max_power)
            """);
        if (tournament > 0) Count(data, Board.OfTournament(tournament), winner);
    }

    static void Count(Data data, int board, int warband) => data.Run($"""
        INSERT INTO victories (board, warband, count) VALUES ({board}, {warband}, 1) ON CONFLICT (board, warband) DO UPDATE SET count = victories.count + 1
        """);
}
