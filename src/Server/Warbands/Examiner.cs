namespace Korvessa.Server;

/// <summary>Looks again at warbands that were examined by other rules than today's.</summary>
sealed class Examiner(Store store, GameWorlds worlds)
{
    /// <summary>Whom today's game can't play has no power, and so is lent to nobody.</summary>
    static readonly Examined nobody = new("", "", Bundle: 0, Rating: 0, OwnPower: 0, Power: 0, Offered: "", Print: 0);

    /// <returns>What others get of it from now on.</returns>
    internal async Task<Examined> Renew(int warband)
    {
        var (own, hash, account) = store.Read(data => data.First($"""
            SELECT own, hash, account FROM warbands JOIN warband_texts ON warband = id WHERE id = {warband}
            """, row => (row.GetFieldValue<byte[]>(0), row.GetString(1), row.GetInt32(2))));
        if (own == null) return nobody; // it was given up a moment ago
        var prizes = store.Read(data => Warbands.PrizesOf(data, account));
        var seen = await worlds.Run(world => Examine(world, own, prizes));
        await store.Write(data =>
        {
            // Unless its owner has sent it anew meanwhile.
            bool isSame = data.Run($"""
                UPDATE warbands SET power = {seen.Power}, own_power = {seen.OwnPower}, rating = {seen.Rating}, examined = {worlds.Standard}
                WHERE id = {warband} AND hash = {hash}
                """) > 0;
            if (isSame) data.Run($"UPDATE warband_texts SET offered = {Packed.Pack(seen.Offered)}, print = {seen.Print} WHERE warband = {warband}");
        });
        return seen;
    }

    static Examined Examine(World world, byte[] own, List<string> prizes)
    {
        try { return Examined.Of(world, Json.Read<WarbandApiData>(Packed.Unpack(own)), prizes); }
        catch (Refusal) { return nobody; }
    }
}
