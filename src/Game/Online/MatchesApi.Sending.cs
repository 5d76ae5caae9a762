using System.Net;

namespace Korvessa;

/// <summary>One report goes after the other, so that no frame takes long, and nothing else that is asked has to wait.</summary>
public static partial class MatchesApi
{
    /// <summary>Seconds from one report to the next, and until the server is asked again that has too much to do.</summary>
    const float Pace = 0.5f, Pause = 15;

    static string Folder => FileSystem.persistentDataPath + "/reports";

    static string RecordingOf(MatchRequest report) => $"{Folder}/{report.timestamp}.dat";

    /// <summary>Only victories over those whom the server has lent are proven by a recording. Of live matches it has heard itself.</summary>
    static bool CanCount(MatchRequest report) =>
        report is { online: false, opponent_warband_id: > 0, data: { result: 1, record.events.Count: > 0 } };

    /// <summary>Puts the whole report on the disc as it will be sent, and leaves the list short. If the disc refuses, it stays in the list.</summary>
    static void KeepRecording(MatchRequest report)
    {
        if (!CanCount(report) || DataFile.MakeFolder(Folder) && DataFile.Write(RecordingOf(report), report)) report.data.record = new();
    }

    /// <summary>The server knows who plays. It hears of each warband first, and then how that has fought.</summary>
    public static void ProcessPendingMatchRecords()
    {
        LoadMatchRecords();
        BeginSending(withWarbands: true);
    }

    static void BeginSending(bool withWarbands = false)
    {
        if (queue.Value.sending is not { IsDone: false }) queue.Value.sending = Scheduler.StartRoutine(SendAll(withWarbands));
    }

    static IEnumerator<Wait> SendAll(bool withWarbands)
    {
        HashSet<MatchRequest> refused = [];
        HashSet<int> warbands = [];
        while (queue.Value.requests.Find(report => report != queue.Value.unfinished && !refused.Contains(report)) is { } report)
        {
            if (DataFile.ReadText(RecordingOf(report), out string whole) == FileState.Unreadable)
            {
                refused.Add(report); // without its proof it would be in vain
                continue;
            }
            if (withWarbands && warbands.Add(report.player_warband_id)) yield return Wait.For(WarbandApi.Deliver(report.player_warband_id));
            ApiError? err = null;
            yield return Wait.For(Send(report, whole, answer => err = answer));
            if (err is { IsUnanswered: true } or { code: (int)HttpStatusCode.Unauthorized }) yield break; // the next sign-in goes on here
            bool isBusy = err is { code: (int)HttpStatusCode.TooManyRequests or (int)HttpStatusCode.ServiceUnavailable };
            if (err != null && !isBusy) refused.Add(report);
            yield return Wait.RealSeconds(isBusy ? Pause : Pace);
        }
    }

    /// <param name="whole">With its recording, as it was kept; empty if the list has all of it.</param>
    static RunningTask Send(MatchRequest report, string whole, Action<ApiError?> answered) =>
        Api.Instance.Post("/matches", whole == "" ? report : whole, (err, reply) =>
        {
            err?.ReportError();
            if (err == null) Forget(report);
            if (err == null && Json.TryRead<MatchResponse>(reply) is { hasOtherRules: true }) TellOfOtherRules();
            answered(err);
        });

    /// <summary>Once for each version of the game: what doesn't count is no less won.</summary>
    static void TellOfOtherRules()
    {
        const string ToldOf = "toldOfRules";
        if (GameSettings.GetString(ToldOf, "") == RulesVersion.Current) return;
        GameSettings.SetString(ToldOf, RulesVersion.Current);
        Herald.Current.VictoriesDontCount();
    }
}
