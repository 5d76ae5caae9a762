namespace Korvessa.Server;

/// <summary>Who has a warband, and how new its state is.</summary>
/// <param name="Device">The device that sent it last; empty after a restore, when nobody can say so any more.</param>
/// <param name="WasTaken">Whether that device took it over from another.</param>
/// <param name="Saves">How often it had been saved; 0 if an older game has sent it.</param>
sealed record Holding(string Device, bool WasTaken, long Saves)
{
    internal static Holding Of(Data data, int warband) => data.First($"SELECT holder, was_taken, saves FROM warbands WHERE id = {warband}",
        row => new Holding(row.GetString(0), row.GetInt32(1) != 0, row.GetInt64(2)))!;

    /// <summary>
    /// Whether a state goes on from here. A device may have got another name, or have the only state that is newer than a backup, so its
    /// name decides only where nobody has counted.
    /// </summary>
    internal bool IsFollowedBy(string device, long saves)
    {
        bool isHere = device == Device || Device == "";
        return saves > 0 && Saves > 0 ? saves > Saves || saves == Saves && isHere : isHere || saves > 0 && !WasTaken;
    }
}
