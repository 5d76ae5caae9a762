namespace Korvessa;

/// <summary>How long ago the server got a warband, for who wants to delete it here.</summary>
public static class StoredAge
{
    /// <param name="stored">What the server has; null if it can't be reached.</param>
    public static string Of(string uri, List<WarbandSummary>? stored)
    {
        if (stored == null) return Localisation.GetString("t.load.age.offline");
        if (stored.Find(summary => summary.uri == uri) is not { } found || Between(found.timestamp, found.serverTime) is not { } age)
            return Localisation.GetString("t.load.age.unsaved");
        return age.TotalSeconds > 60
            ? Localisation.GetString("t.load.age.minutes", ("count", (int)age.TotalMinutes))
            : Localisation.GetString("t.load.age.seconds", ("count", (int)age.TotalSeconds));
    }

    static TimeSpan? Between(string timestamp, string serverTime) => Util.TryDateTimeFromString(serverTime) - Util.TryDateTimeFromString(timestamp);
}
