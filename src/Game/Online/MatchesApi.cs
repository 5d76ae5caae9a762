namespace Korvessa;

/// <summary>
/// Tells the server how battles went. A report stays on the disc until the server has taken it, across any number of evenings.
/// </summary>
public static class MatchesApi
{
    sealed class Queue
    {
        internal readonly List<MatchRequest> requests = [];
        internal bool isRead;
    }

    static readonly WorldSlot<Queue> queue = new(() => new());

    static string FilePath => FileSystem.persistentDataPath + "/match.dat";

    /// <summary>The reports that no server has taken yet, the oldest first.</summary>
    public static IReadOnlyList<MatchRequest> pendingRequests => queue.Value.requests;

    /// <summary>Begins a report, for a warband that the server knows.</summary>
    /// <param name="opponentWarband">Below 0 if nobody owns the other warband.</param>
    /// <returns>Null if there is nothing to report.</returns>
    public static MatchRequest? RecordMatch(int playerWarband, int opponentWarband)
    {
        if (playerWarband <= 0 || opponentWarband == 0) return null;
        var report = new MatchRequest
        {
            player_warband_id = playerWarband, opponent_warband_id = opponentWarband, timestamp = World.Current.clock.Now.Ticks,
        };
        LoadMatchRecords();
        queue.Value.requests.Add(report);
        SaveMatchRecords();
        return report;
    }

    /// <summary>The battle has ended, and the report is complete.</summary>
    public static void UpdateMatch(MatchRequest report)
    {
        SaveMatchRecords();
        Send(report);
    }

    /// <summary>There is nothing to report after all.</summary>
    public static void Forget(MatchRequest report)
    {
        if (queue.Value.requests.Remove(report)) SaveMatchRecords();
    }

    public static void ProcessPendingMatchRecords()
    {
        LoadMatchRecords();
        foreach (var report in pendingRequests) Send(report);
    }

    static void Send(MatchRequest report) => Api.Instance.Post("/matches", report, (err, text) =>
    {
        err?.ReportError();
        if (err == null && queue.Value.requests.Remove(report)) SaveMatchRecords();
        if (err == null && Json.TryRead<MatchResponse>(text) is { hasOtherRules: true }) TellOfOtherRules();
    });

    /// <summary>Once for each version of the game: what doesn't count is no less won.</summary>
    static void TellOfOtherRules()
    {
        const string ToldOf = "toldOfRules";
        if (GameSettings.GetString(ToldOf, "") == RulesVersion.Current) return;
        GameSettings.SetString(ToldOf, RulesVersion.Current);
        Herald.Current.VictoriesDontCount();
    }

    public static void SaveMatchRecords()
    {
        if (queue.Value.isRead) DataFile.Write(FilePath, new MatchHistory { requests = queue.Value.requests });
    }

    /// <summary>The reports are for another server, and would mean other warbands here.</summary>
    internal static void SetAside()
    {
        LoadMatchRecords();
        if (pendingRequests.Count > 0) DataFile.SetAside(FilePath);
        queue.Value.requests.Clear();
    }

    /// <summary>Reads what earlier evenings have left, once. As long as the disc refuses it, nothing is written in its place.</summary>
    public static void LoadMatchRecords()
    {
        if (queue.Value.isRead) return;
        var state = DataFile.Read<MatchHistory>(FilePath, out var history);
        if (state == FileState.Unreadable) return;
        if (state == FileState.Damaged) DataFile.SetAside(FilePath);
        queue.Value.requests.InsertRange(0, history?.requests ?? []);
        queue.Value.isRead = true;
    }
}

/// <summary>The reports that no server has taken yet, as they are kept on the disc.</summary>
public class MatchHistory
{
    public List<MatchRequest> requests = [];
}
