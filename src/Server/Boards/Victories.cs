namespace Korvessa.Server;

/// <summary>Proven victories, as the boards of the month and of tournaments count them.</summary>
static class Victories
{
    internal static void Add(Data data, int winner, int loser, long time)
    {
        Count(data, Board.OfMonth(time), winner);
        int tournament = (int)data.Number($"""
            SELECT mine.tournament FROM members mine JOIN members other ON mine.tournament = other.tournament WHERE mine.warband = {winner} AND other.warband = {loser}
            """);
        if (tournament > 0) Count(data, Board.OfTournament(tournament), winner);
    }

    static void Count(Data data, int board, int warband) => data.Run($"""
        INSERT INTO victories (board, warband, count) VALUES ({board}, {warband}, 1) ON CONFLICT (board, warband) DO UPDATE SET count = victories.count + 1
        """);
}
