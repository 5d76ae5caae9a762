namespace Korvessa.Server;

/// <summary>A warband that the server is to keep.</summary>
/// <param name="Own">Its text as it was sent, packed. Only its owner gets it.</param>
/// <param name="Examined">What others may get of it.</param>
sealed record Upload(WarbandRequest Request, byte[] Own, Examined Examined)
{
    /// <param name="standard">As <see cref="GameWorlds.Standard"/> has it.</param>
    /// <returns>The number of the new warband.</returns>
    internal int Add(Data data, int account, long now, int standard)
    {
        int id = data.First($"""
            INSERT INTO warbands (account, name, faction, version, bundle, rating, own_power, power, examined, holder, hash, saved, saves)
            VALUES ({account}, {Examined.Name}, {Examined.Faction}, {Request.data.version}, {Examined.Bundle}, {Examined.Rating}, {Examined.OwnPower},
                {Examined.Power}, {standard}, {Request.device_token}, {Request.hash}, {now}, {Request.data.saves})
            RETURNING id
            """, row => row.GetInt32(0));
        Acquaintances.Meet(data, id, Request.data, Examined.Power);
        data.Run($"INSERT INTO warband_texts (warband, own, offered, print) VALUES ({id}, {Own}, {Packed.Pack(Examined.Offered)}, {Examined.Print})");
        return id;
    }
}
