namespace Korvessa.Server;

/// <summary>
/// A warband as others may meet it. What a player's game says about its people and their gear is only his word, so the game's
/// own repair has it first, and its strength is worked out here.
/// </summary>
sealed record Examined(string Name, string Faction, int Bundle, int Rating, int Power, string Offered)
{
    const int MostWarriors = 64, LongestName = 64;

    /// <exception cref="Refusal">The game's own code can make no warband of it.</exception>
    internal static Examined Of(World world, WarbandApiData data)
    {
        try { return Repair(world, data); }
        catch (Exception error) when (error is not Refusal) { throw new Refusal(400, $"No game can play this warband: {error.Message}"); }
    }

    static Examined Repair(World world, WarbandApiData data)
    {
        if (data.characters.Count > MostWarriors) throw new Refusal(400, $"A warband may have {MostWarriors} warriors, the dead among them.");
        string name = StringHelper.InOneLine(Texts.Checked(data.name, "A warband's name", LongestName));
        if (WarbandTemplate.GetWarbandTypeFromString(data.type) is WarbandType.None or WarbandType.Creature)
            throw new Refusal(400, "There is no such faction.");

        var warband = new WarbandData();
        warband.CopyFromApiData(data);
        Possible.CheckSize(warband);
        SaveRepair.Repair(warband, new GameRandom(data.seed));
        warband.characters.RemoveAll(warrior => warrior.dead || warrior.IsUnknown);
        Possible.CheckPeople(warband);
        if (RefusedNames.Hold(name)) name = warband.name = Localisation.GetString(warband.GetTemplate()!.name); // the game lets nobody write it
        GameWorlds.Finish(world, warband.RefreshCharacterAttributes());
        int power = warband.characters.Count == 0 ? 0 : Math.Max(1, warband.GetTotalPowerLevel());
        return new(name, data.type, data.bundle, warband.GetRating(), power, Json.Write(Travelling(warband, data, power)));
    }

    /// <summary>Only what matters in a battle: nobody learns what others have in their chests.</summary>
    static WarbandApiData Travelling(WarbandData warband, WarbandApiData sent, int power)
    {
        var data = warband.CopyToApiData();
        foreach (var warrior in data.characters)
        {
            if (RefusedNames.Hold(warrior.nick)) warrior.nick = "";
            if (RefusedNames.Hold(warrior.name)) warrior.name = data.name;
        }
        (data.id, data.version, data.bundle, data.power) = (sent.id, SaveData.VERSION, sent.bundle, power);
        (data.stash, data.themeStash, data.iconStash, data.visited, data.battleResults) = ([], [], [], [], []);
        (data.gold, data.shardsToSell) = (0, 0);
        return data;
    }
}
