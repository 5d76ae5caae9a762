using System.Text.Json;
using System.Text.Json.Nodes;

namespace Korvessa;

/// <summary>One page of a board, as the server tells it.</summary>
sealed class BoardPage
{
    /// <summary>One warband on it.</summary>
    internal sealed record Rank(string Position, string Name, int Value, bool IsOwn);

    internal string name = "", metric = "";
    internal bool isTournament;

    /// <summary>The boards before and after it; 0 for none.</summary>
    internal int parent, child;
    internal readonly List<Rank> ranks = [];

    /// <returns>Null if the text holds no board.</returns>
    internal static BoardPage? Read(string text)
    {
        try
        {
            if (JsonNode.Parse(text) is not JsonObject told) return null;
            var page = new BoardPage
            {
                name = $"{told["name"]}", metric = $"{told["metric"]}", isTournament = Number(told["type"], 1) == 0,
                parent = Number(told["parent_id"]), child = Number(told["child_id"]),
            };
            foreach (var (position, rows) in told["leaderboard"]!.AsObject())
                foreach (var row in rows!.AsArray())
                    page.ranks.Add(new($"#{position}", $"{row!["name"]}", Number(row["metric"]), row["highlight"]?.GetValue<bool>() == true));
            return page;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or NullReferenceException)
        {
            Log.Error($"the server's board can't be read: {error.Message}");
            return null;
        }
    }

    static int Number(JsonNode? value, int whenAbsent = 0) => value?.GetValue<int>() ?? whenAbsent;
}
