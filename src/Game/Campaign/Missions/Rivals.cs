namespace Korvessa;

/// <summary>Warbands to fight against for those who reach no server, founded and trained as a player would do it.</summary>
public static class Rivals
{
    internal const int NamesOfFaction = 10;

    /// <summary>The weakest come as a pair, for three would be too many.</summary>
    const int PowerOfThree = 60;

    /// <summary>The factions that are in the city while a warband fights for this stage's place.</summary>
    public static WarbandType[] At(int stage) => Choose(arrival => arrival.stage == 0 || arrival.stage < stage);

    /// <summary>Who may hold this stage's place: whoever comes into the city there, or else anybody.</summary>
    public static WarbandType[] Guards(int stage)
    {
        var newcomers = stage == 0 ? [] : Choose(arrival => arrival.stage == stage);
        return newcomers.Length > 0 ? newcomers : At(stage);
    }

    static WarbandType[] Choose(Func<Arrival, bool> isWanted) =>
        [.. Scenario.Instance.GetData().arrivals.Where(isWanted).Select(arrival => arrival.warband).Intersect(WarbandTemplate.GetWarbands())];

    /// <param name="power">What each of them is about worth.</param>
    /// <param name="factions">They take turns.</param>
    /// <param name="done">Gets them on a later frame.</param>
    public static RunningTask Make(int power, int count, WarbandType[] factions, Action<List<WarbandApiData>> done)
    {
        var random = new GameRandom(GameController.GetRNG().Range(0, int.MaxValue));
        return Scheduler.StartRoutine(Found());

        IEnumerator<Wait> Found()
        {
            yield return Wait.Frame;
            if (factions.Length == 0) yield break;
            List<WarbandApiData> rivals = [];
            int first = random.Range(0, factions.Length * NamesOfFaction);
            for (int i = first; i < first + count; i++)
            {
                string faction = WarbandTemplate.GetWarbandStringFromType(factions[i % factions.Length]);
                int size = power < PowerOfThree ? 2 : WarbandData.MaxWarriors;
                var founding = new Founding(faction, random.Range(0, int.MaxValue)) { power = power, size = size };
                yield return Wait.For(founding.Run());
                if (founding.Warband is { } warband) rivals.Add(Travelling(warband, i / factions.Length % NamesOfFaction + 1));
                yield return Wait.Frame;
            }
            done(rivals);
        }
    }

    static WarbandApiData Travelling(WarbandData warband, int name)
    {
        warband.name = Localisation.GetString($"t.warband.rival.{warband.type}.{name}");
        var rival = warband.CopyToApiData();
        rival.power = warband.GetTotalPowerLevel();
        (rival.stash, rival.themeStash) = ([], []);
        return rival;
    }
}
