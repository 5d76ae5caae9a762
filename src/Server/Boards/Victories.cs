namespace Korvessa.Server;

/// <summary>Proven victories, as the boards of the month and of tournaments count them.</summary>
static class Victories
{
    /// <param name="isLive">Whether somebody has led the other side too, and not the computer.</param>
    /// <param name="power">With how much the winner has fought, if it isn't what he has now.</param>
    internal static void Add(Data data, int winner, int loser, long time, bool isLive, int? power = null)
    {
        Count(data, Board.OfMonth(time), winner);
        int tournament = (int)data.Number($"""
            SELECT tournaments.id FROM members mine JOIN members other ON mine.tournament = other.tournament
            JOIN tournaments ON tournaments.id = mine.tournament
            WHERE mine.warband = {winner} AND other.warband = {loser}
            AND (disable_ai = 0 OR {(isLive ? 1 : 0)} = 1) AND (max_power = 0 OR max_power >= {power ?? Warbands.PowerOf(data, winner)})
            """);
        if (tournament > 0) Count(data, Board.OfTournament(tournament), winner);
    }

    static void Count(Data data, int board, int warband) => data.Run($"""
        INSERT INTO victories (board, warband, count) VALUES ({board}, {warband}, 1) ON CONFLICT (board, warband) DO UPDATE SET count = victories.count + 1
        """);
}
