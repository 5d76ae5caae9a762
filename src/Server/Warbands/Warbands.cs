namespace Korvessa.Server;

/// <summary>What several parts ask about warbands.</summary>
static class Warbands
{
    /// <summary>The account of warbands that were given up. Boards go on telling their names.</summary>
    internal const int Nobody = -1;

    internal static string Uri(int id) => $"/warbands/{id}";

    /// <exception cref="Refusal">There is no such warband, or it belongs to somebody else.</exception>
    internal static void CheckOwner(Data data, int warband, int account)
    {
        int owner = data.First($"SELECT account FROM warbands WHERE id = {warband}", row => (int?)row.GetInt32(0)) ?? Nobody;
        if (owner == Nobody && Gap.Holds(data, warband)) throw new Refusal(410, "The server has lost this warband. Send it anew.");
        if (owner == Nobody) throw new Refusal(404, "There is no such warband.");
        if (owner != account) throw new Refusal(403, "This warband belongs to somebody else.");
    }

    internal static List<string> PrizesOf(Data data, int account) =>
        data.All($"SELECT asset FROM icons WHERE account = {account}", row => row.GetString(0));

    /// <summary>As its player reads it, for he has to know what a tournament allows.</summary>
    internal static int PowerOf(Data data, int warband) => (int)data.Number($"SELECT own_power FROM warbands WHERE id = {warband}");
}
