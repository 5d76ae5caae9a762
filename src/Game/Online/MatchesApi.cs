namespace Korvessa;

/// <summary>
/// Tells the server how battles went. A report stays on the disc until the server has taken it, across any number of evenings: in a short
/// list, and each recording in a file of its own.
/// </summary>
public static partial class MatchesApi
{
    /// <summary>The oldest reports are given up if no server ever answers.</summary>
    const int Most = 500;

    sealed class Queue
    {
        internal readonly List<MatchRequest> requests = [];
        internal bool isRead;
        /// <summary>Of the battle that is being fought.</summary>
        internal MatchRequest? unfinished;
        internal RunningTask? sending;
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
        LoadMatchRecords();
        var report = new MatchRequest
        {
            player_warband_id = playerWarband, opponent_warband_id = opponentWarband,
            timestamp = Math.Max(World.Current.clock.Now.Ticks, pendingRequests.Select(earlier => earlier.timestamp + 1).DefaultIfEmpty().Max()),
        };
        queue.Value.requests.Add(report);
        queue.Value.unfinished = report;
        return report;
    }

    /// <summary>The battle has ended, and the report is complete.</summary>
    public static void UpdateMatch(MatchRequest report)
    {
        if (queue.Value.unfinished == report) queue.Value.unfinished = null;
        if (!queue.Value.requests.Contains(report)) return;
        KeepRecording(report);
        if (pendingRequests.Count > Most) Forget(pendingRequests[0]);
        else SaveMatchRecords();
        BeginSending();
    }

    /// <summary>There is nothing to report after all, or not any more.</summary>
    public static void Forget(MatchRequest report)
    {
        if (!queue.Value.requests.Remove(report)) return;
        SaveMatchRecords();
        DataFile.Delete(RecordingOf(report));
    }

    /// <returns>Whether all of them lie on the disc now.</returns>
    public static bool SaveMatchRecords() => queue.Value.isRead && DataFile.Write(FilePath, new MatchHistory { requests = queue.Value.requests });

    /// <summary>Reads what earlier evenings have left, once. As long as the disc refuses it, nothing is written in its place.</summary>
    public static void LoadMatchRecords()
    {
        if (queue.Value.isRead || !Read(FilePath, out var earlier)) return;
        queue.Value.requests.InsertRange(0, earlier);
        queue.Value.isRead = true;
        var whole = earlier.FindAll(report => report.data.record.events.Count > 0); // older games kept all in one file
        foreach (var report in whole) KeepRecording(report);
        if (whole.Count > 0) SaveMatchRecords();
    }

    /// <returns>Whether the disc has answered.</returns>
    static bool Read(string path, out List<MatchRequest> reports)
    {
        var state = DataFile.Read<MatchHistory>(path, out var history);
        if (state == FileState.Damaged) DataFile.SetAside(path);
        reports = state == FileState.Damaged ? FindWhole() : history?.requests ?? [];
        return state != FileState.Unreadable;
    }

    /// <summary>A list is lost, but not the reports that lie whole beside it. Those of other accounts stand in their own lists.</summary>
    static List<MatchRequest> FindWhole()
    {
        var others = DataFile.List(FileSystem.persistentDataPath).Where(file => Path.GetFileName(file).StartsWith("match ", StringComparison.Ordinal))
            .SelectMany(file => ReadOrNull<MatchHistory>(file)?.requests ?? []).Select(report => report.timestamp).ToHashSet();
        var whole = DataFile.List(Folder).Select(ReadOrNull<MatchRequest>).OfType<MatchRequest>().Where(report => !others.Contains(report.timestamp)).ToList();
        foreach (var report in whole) report.data.record = new();
        return [.. whole.OrderBy(report => report.timestamp)];

        static T? ReadOrNull<T>(string file) where T : class => DataFile.Read<T>(file, out var record) == FileState.Fine ? record : null;
    }

    /// <summary>Another account answers now, and knows other warbands by these numbers: what waits for the last one waits until that is back.</summary>
    public static void GoTo(string account, string before)
    {
        LoadMatchRecords();
        queue.Value.sending?.Stop();
        if (pendingRequests.Count > 0 && !DataFile.Write(PlaceOf(before), new MatchHistory { requests = queue.Value.requests })) DataFile.SetAside(FilePath);
        queue.Value.requests.Clear();
        if (Read(PlaceOf(account), out var own)) queue.Value.requests.AddRange(own);
        if (SaveMatchRecords() && own.Count > 0) DataFile.Delete(PlaceOf(account));
    }

    /// <param name="account">As a server tells it, so that it may hold anything.</param>
    static string PlaceOf(string account) => $"{FileSystem.persistentDataPath}/match {string.Concat(account.Where(char.IsAsciiLetterOrDigit).Take(40))}.dat";
}

/// <summary>The reports that no server has taken yet, as they are kept on the disc.</summary>
public class MatchHistory
{
    public List<MatchRequest> requests = [];
}
