namespace Korvessa;

/// <summary>
/// Many battles of the computer against itself. Each follows from its seed alone; what is not chosen goes round in
/// turn, so that a long enough series fights every combination equally often, from both sides.
/// </summary>
public sealed class BattleSeries
{
    public string[] maps = [.. Kinds.Names<Scene>().Where(name => Kinds.Find<Scene>(name) == typeof(BattleScene))];
    public ScenarioType[] scenarios = Enum.GetValues<ScenarioType>();
    /// <summary>Every two of them meet.</summary>
    public string[] factions = [.. WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType)];
    /// <summary>The one of them that is always there, on the first side; without it all come to stand there.</summary>
    public string firstFaction = "";
    public int size = WarbandData.MaxWarriors;
    /// <summary>What each warband is worth; 0 for new ones.</summary>
    public int power;
    /// <summary>For battles full of spells.</summary>
    public bool hasMasters;
    /// <summary>If there are any, these fight each other, and nobody is made up.</summary>
    public List<WarbandApiData> compared = [];

    /// <summary>All that a battle needs to know, in the order in which it is needed.</summary>
    public static IEnumerator<Wait> LoadData()
    {
        Localisation.Init();
        yield return Wait.For(Localisation.Load());
        yield return Wait.For(GameData.Load());
        yield return Wait.For(Ruleset.LoadData());
        yield return Wait.For(Scenario.Init());
    }

    /// <summary>Makes the battle of a seed. Needs <see cref="LoadData"/>.</summary>
    public IEnumerator<Wait> Prepare(int seed, Action<Simulation> prepared)
    {
        var mission = MissionOf(seed);
        if (compared.Count > 0)
        {
            PoolData.SaveToCompare(new PoolData { list = PairOf(seed) });
            prepared(new Simulation(mission));
            yield break;
        }
        var (_, _, one, other, turn) = TurnOf(seed);
        var match = new EvenMatch(one, other, seed) { size = size, power = power, hasMasters = hasMasters };
        yield return Wait.For(match.Run());
        var warbands = firstFaction != "" || (turn & 1) == 0 ? match.Warbands : [match.Warbands[1], match.Warbands[0]];
        prepared(new Simulation(mission, warbands));
    }

    /// <summary>Where and what for the battle of a seed is fought, whoever fights it.</summary>
    public MissionData MissionOf(int seed)
    {
        var (map, scenario, _, _, turn) = TurnOf(seed);
        var random = new GameRandom(seed);
        return new()
        {
            seed = seed, scenarioType = scenario, time = TimeOf(scenario, random), locationId = PlaceOn(map, random), defender = turn >> 1 & 1,
        };
    }

    /// <summary>Every two of the warbands meet in turn, and later with their sides changed. One alone fights itself.</summary>
    List<WarbandApiData> PairOf(int seed)
    {
        int count = compared.Count, others = Math.Max(1, count - 1), number = seed & int.MaxValue;
        int turn = (number + number / scenarios.Length) % (count * others); // or some would always meet over the same goal
        int first = turn % count;
        return [compared[first], compared[(first + turn / count + 1) % count]];
    }

    /// <summary>
    /// All pairings meet once before any meets again, and each time for another goal or on another map, so that neighbours in a series
    /// differ in everything.
    /// </summary>
    public (string map, ScenarioType scenario, string one, string other, int turn) TurnOf(int seed)
    {
        var pairings = Pairings();
        int number = seed & int.MaxValue, pairing = number % pairings.Count, meeting = number / pairings.Count;
        int goal = meeting % scenarios.Length, place = meeting / scenarios.Length % maps.Length, cycle = meeting / scenarios.Length / maps.Length;
        var (one, other) = pairings[pairing];
        int turn = pairing + goal + place + place / 2 + cycle; // the half, or on each map a pair would always stand on the same sides
        return (maps[(pairing + goal + place) % maps.Length], scenarios[(pairing + goal) % scenarios.Length], one, other, turn);
    }

    /// <summary>Neighbours in the list of factions first, then those with one between them: so all have their turn early, and equally often.</summary>
    List<(string one, string other)> Pairings()
    {
        if (firstFaction != "") return [.. factions.Skip(1).Select(other => (firstFaction, other))];
        var pairings = new List<(string, string)>();
        for (int apart = 1; 2 * apart <= factions.Length; apart++)
            for (int i = 0; i < (2 * apart == factions.Length ? apart : factions.Length); i++)
                pairings.Add((factions[i], factions[(i + apart) % factions.Length]));
        return pairings;
    }

    static ScenarioTime TimeOf(ScenarioType scenario, GameRandom random)
    {
        var times = Scenario.Instance.GetData().scenarioTimes.FindAll(chance => chance.scenarioType == scenario);
        return times.Count == 0 ? ScenarioTime.Start
            : (ScenarioTime)random.ChanceFromTable([.. times.Select(chance => new ChanceEntry(chance.timeChance, chance.time))], 0);
    }

    static int PlaceOn(string map, GameRandom random)
    {
        var places = Scenario.Instance.GetData().locations.FindAll(location => location.active && location.map == map);
        return places.Count > 0 ? places[random.Range(0, places.Count)].id : throw new ArgumentException($"no location lies on the map \"{map}\"");
    }
}
