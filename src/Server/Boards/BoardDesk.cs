using System.Data.Common;

namespace Korvessa.Server;

/// <summary>Compares warbands: by power, by this month's and last month's victories, and within each tournament.</summary>
[Kind("boards")]
sealed class BoardDesk : ServerPart
{
    const int MostRows = 100;

    public override void Open(WebApplication server)
    {
        server.On("GET", "/board/subscriptions/{warband}", Subscriptions);
        server.On("GET", "/board/{board}", Page);
    }

    static LeaderboardSubscriptions Subscriptions(Call call)
    {
        int warband = call.Number("warband");
        var tournaments = call.Ask(data =>
        {
            if (warband > 0) Warbands.CheckOwner(data, warband, call.Account);
            return data.All($"SELECT id, tournament FROM members WHERE warband = {warband}", row =>
                new LeaderboardSubscription { id = row.GetInt32(0), name = "t.board.tournament", leaderboard = Board.OfTournament(row.GetInt32(1)) });
        });
        return new()
        {
            subscriptions =
            [
                new() { name = "t.board.month", leaderboard = Board.OfMonth(call.Now) },
                new() { name = "t.board.power", leaderboard = Board.Power },
                .. tournaments,
            ],
        };
    }

    static LeaderboardResponse Page(Call call)
    {
        int board = call.Number("board"), own = call.Number("owner_id");
        int offset = Math.Max(0, call.Number("offset")), limit = Math.Clamp(call.Number("limit", 15), 1, MostRows);
        int month = Board.OfMonth(call.Now), lastMonth = Board.OfMonth(call.Now, monthsBefore: 1);
        var page = Board.IsTournament(board) ? new LeaderboardResponse { name = "t.board.tournament", type = LeaderboardResponse.Tournament, metric = "wins" }
            : board == month ? new() { name = "t.board.month", metric = "wins", parent_id = lastMonth }
            : board == lastMonth ? new() { name = "t.board.month.last", metric = "wins", child_id = month }
            : board == Board.Power ? new() { name = "t.board.power", metric = "power" }
            : throw new Refusal(404, "There is no such board.");

        var rows = call.Ask(data => board == Board.Power
            ? data.All($"""
                SELECT power, CASE shown_name WHEN '' THEN name ELSE shown_name END, id FROM welcome_warbands
                WHERE account > 0 AND version = {SaveData.VERSION} ORDER BY power DESC, id DESC LIMIT {limit} OFFSET {offset}
                """, Row)
            : data.All($"""
                SELECT count, CASE shown_name WHEN '' THEN name ELSE shown_name END, id FROM victories JOIN welcome_warbands ON id = warband
                WHERE board = {board} ORDER BY count DESC, id DESC LIMIT {limit} OFFSET {offset}
                """, Row));
        if (rows.Count == 0) return page;

        int best = rows[0].value;
        long rank = 1 + call.Ask(data => board == Board.Power
            ? data.Number($"SELECT COUNT(*) FROM welcome_warbands WHERE account > 0 AND version = {SaveData.VERSION} AND power > {best}")
            : data.Number($"SELECT COUNT(*) FROM victories JOIN welcome_warbands ON id = warband WHERE board = {board} AND count > {best}"));
        for (int i = 0; i < rows.Count; i++)
        {
            if (i > 0 && rows[i].value < rows[i - 1].value) rank = 1 + offset + i;
            if (!page.leaderboard.TryGetValue($"{rank}", out var equals)) equals = page.leaderboard[$"{rank}"] = [];
            equals.Add(new() { metric = rows[i].value, name = rows[i].name, highlight = rows[i].id == own });
        }
        return page;

        static (int value, string name, int id) Row(DbDataReader row) => (row.GetInt32(0), row.GetString(1), row.GetInt32(2));
    }
}
