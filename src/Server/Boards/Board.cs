namespace Korvessa.Server;

/// <summary>The numbers of boards: one for power, a month such as 202603 for its victories, and far above them the tournaments.</summary>
static class Board
{
    internal const int Power = 1;
    const int FirstTournament = 1_000_000;

    internal static int OfMonth(long seconds, int monthsBefore = 0)
    {
        var time = DateTimeOffset.FromUnixTimeSeconds(seconds);
        var month = new DateOnly(time.Year, time.Month, 1).AddMonths(-monthsBefore);
        return month.Year * 100 + month.Month;
    }

    internal static int OfTournament(int tournament) => FirstTournament + tournament;

    internal static bool IsTournament(int board) => board > FirstTournament;
}
