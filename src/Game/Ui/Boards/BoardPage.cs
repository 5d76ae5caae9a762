namespace Korvessa;

/// <summary>One page of a board.</summary>
sealed class BoardPage(LeaderboardResponse told)
{
    /// <summary>One line of the board: a warband and its place.</summary>
    internal sealed record Rank(string Position, string Name, int Value, bool IsOwn);

    internal readonly string name = told.name, metric = told.metric;
    internal readonly bool isTournament = told.type == LeaderboardResponse.Tournament;

    /// <summary>The numbers of the boards before and after this one; 0 for none.</summary>
    internal readonly int parent = told.parent_id, child = told.child_id;

    internal readonly List<Rank> ranks =
        [.. from place in told.leaderboard from row in place.Value
            select new Rank($"#{place.Key}", StringHelper.InOneLine(row.name), row.metric, row.highlight)];

    /// <returns>Null if the text holds no board.</returns>
    internal static BoardPage? Read(string text)
    {
        if (Json.TryRead<LeaderboardResponse>(text) is { } told) return new(told);
        Log.Error($"the server's board of {text.Length} letters can't be read");
        return null;
    }
}
