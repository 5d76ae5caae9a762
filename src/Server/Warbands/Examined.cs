namespace Korvessa.Server;

/// <summary>
/// A warband as others may meet it. What a player's game says about its people and their gear is only his word, so it comes through
/// <see cref="CityGate"/> first, and its strength is worked out here.
/// </summary>
/// <param name="OwnPower">By the game's own formula, as its player reads it.</param>
/// <param name="Power">By which it is matched and ranked.</param>
sealed record Examined(string Name, string Faction, int Bundle, int Rating, int OwnPower, int Power, string Offered, long Print)
{
    const int MostWarriors = 64, LongestName = 64;

    /// <param name="prizes">The signs that the account was given, as <see cref="Warbands.PrizesOf"/> tells; nobody else bears one.</param>
    /// <exception cref="Refusal">The game's own code can make no warband of it.</exception>
    internal static Examined Of(World world, WarbandApiData data, IReadOnlyList<string>? prizes = null)
    {
        try { return Repair(world, data, prizes ?? []); }
        catch (Exception error) when (error is not Refusal) { throw new Refusal(400, $"No game can play this warband: {error.Message}"); }
    }

    /// <summary>The same for one that has fought, which stays as it is. What the game's own code can't do with it is the server's own fault.</summary>
    internal static Examined Again(World world, WarbandApiData data) => Repair(world, Json.Read<WarbandApiData>(Json.Write(data)), []);

    static Examined Repair(World world, WarbandApiData data, IReadOnlyList<string> prizes)
    {
        if (data.characters.Count > MostWarriors) throw new Refusal(400, $"A warband may have {MostWarriors} warriors, the dead among them.");
        string name = StringHelper.InOneLine(Texts.Checked(data.name, "A warband's name", LongestName));
        if (WarbandTemplate.GetWarbandTypeFromString(data.type) is WarbandType.None or WarbandType.Creature)
            throw new Refusal(400, "There is no such faction.");

        Possible.CheckSize(data);
        var warband = CityGate.LetIn(data);
        Possible.CheckPeople(warband);
        bool isPrize = CustomIconManager.GetManifest()?.GetEntry(warband.customIcon) is { rewarded: true };
        if (isPrize && !prizes.Contains(warband.customIcon)) warband.customIcon = "";
        if (name == "" || RefusedNames.Hold(name)) name = warband.name = Localisation.GetString(warband.GetTemplate()!.name); // the game lets nobody write it
        GameWorlds.Finish(world, warband.RefreshCharacterAttributes());
        var powers = warband.characters.ConvertAll(warrior => warrior.GetPowerLevel());
        int ownPower = Sum(powers), power = Sum(powers.Zip(warband.characters, (known, warrior) => known * (1 + GainOf(warrior))));
        return new(name, data.type, data.bundle, warband.GetRating(), ownPower, power, Json.Write(Travelling(warband, data, power)), Server.Print.Of(warband));

        int Sum(IEnumerable<float> all) => Math.Max(Math.Min(1, powers.Count), WarbandData.AddPower(all));
    }

    /// <summary>What a wound has done to a mind the game's own formula doesn't know, and a game may say that everybody has had such luck.</summary>
    static float GainOf(CharacterData warrior) => warrior.mentalHistory.Sum(state => warrior.mentalState.HasFlag(state) ? 0 : GainOf(state));

    /// <summary>With so much less power, warbands in which everybody is like that win every second battle.</summary>
    static float GainOf(MentalState state) => state switch
    {
        MentalState.Frenzy => 0.3f,
        MentalState.Fear => 0.1f,
        _ => 0,
    };

    static WarbandApiData Travelling(WarbandData warband, WarbandApiData sent, int power)
    {
        var data = warband.CopyToApiData();
        CleanNames(data);
        (data.id, data.bundle, data.power) = (sent.id, sent.bundle, power);
        return data;
    }

    static void CleanNames(WarbandApiData data)
    {
        foreach (var warrior in data.characters)
        {
            if (RefusedNames.Hold(warrior.nick)) warrior.nick = "";
            if (warrior.name == "" || RefusedNames.Hold(warrior.name)) warrior.name = data.name;
        }
    }

    /// <summary>
    /// For a game that fights by other rules than the server's. It examines by its own whom it meets, and has to see the same people as
    /// their owner: so only their names are looked at.
    /// </summary>
    internal WarbandApiData ByOtherRules(WarbandApiData sent)
    {
        var data = Json.Read<WarbandApiData>(Offered);
        (data.characters, data.blessings) = (sent.characters.FindAll(warrior => !warrior.dead), sent.blessings);
        CleanNames(data);
        return data;
    }
}
