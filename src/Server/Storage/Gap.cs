using System.Data.Common;

namespace Korvessa.Server;

/// <summary>
/// What a restore takes away: the warbands that were founded after the backup. Their games know them by their numbers still, so nobody
/// else gets one of these, and whoever comes with one is asked to send his warband anew.
/// </summary>
static class Gap
{
    /// <summary>No server gives out so many numbers a minute for long.</summary>
    const int AMinute = 32;

    static readonly DateTimeOffset begin = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <param name="restored">The data from the backup.</param>
    /// <param name="known">What <see cref="KnownIn"/> said of those before.</param>
    internal static void Leave(Store restored, List<(int first, int last)>? known, DateTimeOffset now)
    {
        Scripts.BringUpToDate(restored, () => { }); // the backup stays as it is
        using var data = restored.Open();
        restored.Begin(data);
        int last = restored.LastWarband(data);
        // By the clock, for the same backup may be restored again, and then nobody may be left who knows the numbers since.
        restored.SkipNumbers(data, (int)(now - begin).TotalMinutes * AMinute);
        foreach (var lost in known?.Where(numbers => numbers.first > last) ?? [(last + 1, restored.LastWarband(data))])
            data.Run($"INSERT INTO lost_warbands (first, last) VALUES ({lost.first}, {lost.last})");
        data.Run($"UPDATE warbands SET holder = '', was_taken = 0 WHERE account > 0"); // another device may have gone on since
        data.Run($"COMMIT");
    }

    /// <summary>The numbers of all warbands in data that are to be replaced, but for those that were deleted: they stay so.</summary>
    /// <returns>Null if nobody can say so any more.</returns>
    internal static List<(int first, int last)>? KnownIn(DataOptions place)
    {
        try
        {
            using var store = Store.OpenAsItIs(place, toChange: false);
            return store.Read(data => data.All($"SELECT id, id FROM warbands WHERE account > 0 UNION ALL SELECT first, last FROM lost_warbands",
                row => (row.GetInt32(0), row.GetInt32(1))));
        }
        catch (Exception error) when (error is StoreException or DbException) { return null; }
    }

    internal static bool Holds(Data data, int warband) =>
        data.Number($"SELECT COUNT(*) FROM lost_warbands WHERE first <= {warband} AND last >= {warband}") > 0;
}
