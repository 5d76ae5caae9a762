using System.Net;
using System.Text.Json.Serialization;

namespace Korvessa;

/// <summary>The blessings that the game server has granted to the player, each with the seconds that it still lasts.</summary>
public static class BlessingsApi
{
    const float FetchEach = 3600;

    sealed class State
    {
        internal readonly Dictionary<string, int> blessings = [];
        internal RunningTask? routine;
        internal bool donationNotifed, viaExpiry;
        /// <summary>Since when the seconds count.</summary>
        internal double toldAt;
        /// <summary>Questions on their way, and what their answers have told so far. Pages that ask at once all hear the same news.</summary>
        internal int unanswered;
        internal readonly HashSet<string> ended = [];
    }

    static readonly WorldSlot<State> state = new(() => new());

    public static Dictionary<string, int> GetBlessings() => state.Value.blessings;

    public static bool HasBlessing(string id) => GetBlessings().ContainsKey(id);

    /// <summary>Whether the player has been told of a free donation since the game was started.</summary>
    public static bool donationNotifed => state.Value.donationNotifed;

    /// <summary>Whether the player has come to the temple because he was told that something has ended.</summary>
    public static bool viaExpiry
    {
        get => state.Value.viaExpiry;
        set => state.Value.viaExpiry = value;
    }

    /// <summary>Asks the server now, and from now on each hour.</summary>
    /// <param name="answered">Told whether the blessings are known now. They are not if the server can't be reached.</param>
    public static void FetchBlessings(Action<bool>? answered = null)
    {
        StopCheckRoutine();
        state.Value.unanswered++;
        Api.Instance.Get("/accounts/blessing", (err, text) =>
        {
            bool isKnown = Receive(err, text);
            if (--state.Value.unanswered == 0) state.Value.ended.Clear();
            answered?.Invoke(isKnown);
        });
        state.Value.routine = Scheduler.StartRoutine(FetchLater());
    }

    public static void StopCheckRoutine() => Scheduler.CancelRoutine(state.Value.routine);

    static IEnumerator<Wait> FetchLater()
    {
        yield return Wait.RealSeconds(FetchEach);
        state.Value.routine = null; // or it would stop itself
        FetchBlessings();
    }

    /// <returns>Whether the blessings are known now.</returns>
    static bool Receive(ApiError? err, string text)
    {
        LetTimePass();
        if (err is { code: not ApiError.Refused })
        {
            err.ReportError();
            if (err.code is ApiError.SignedOut or (int)HttpStatusCode.Unauthorized) GetBlessings().Clear();
            return false; // they were paid for, and last as long as they did before the line was cut
        }
        GetBlessings().Clear();
        var reply = Json.TryRead<BlessingsResponse>(text) ?? new();
        foreach (var (id, seconds) in reply.active.Zip(reply.time)) GetBlessings()[id] = seconds;
        TellOfExpired(reply.expired.FindAll(state.Value.ended.Add));
        return true;
    }

    static void LetTimePass()
    {
        double now = World.Current.clock.RealTime;
        int passed = (int)(now - state.Value.toldAt);
        state.Value.toldAt = now;
        foreach (var (id, seconds) in GetBlessings().ToList())
            if (seconds > passed) GetBlessings()[id] = seconds - passed;
            else GetBlessings().Remove(id);
    }

    static void TellOfExpired(List<string> expired)
    {
        bool isFree = expired.Remove(Blessing.DonationCooldown);
        if (expired.Count > 0) Herald.Current.BlessingsEnded(expired);
        if (isFree) DonateExpired();
    }

    /// <summary>Tells the player that a donation is free again.</summary>
    public static void DonateExpired()
    {
        state.Value.donationNotifed = true;
        Herald.Current.GiftIsFree();
    }
}
