namespace Korvessa;

/// <summary>Warbands to fight against for those who reach no server, founded and trained as a player would do it.</summary>
public static class Rivals
{
    internal const int NamesOfFaction = 10;

    /// <summary>The weakest come as a pair, for three would be too many.</summary>
    const int PowerOfThree = 60;

    /// <param name="power">What each of them is about worth.</param>
    /// <param name="done">Gets them on a later frame. The factions take turns.</param>
    public static RunningTask Make(int power, int count, Action<List<WarbandApiData>> done)
    {
        var random = new GameRandom(GameController.GetRNG().Range(0, int.MaxValue));
        return Scheduler.StartRoutine(Found());

        IEnumerator<Wait> Found()
        {
            yield return Wait.Frame;
            var factions = WarbandTemplate.GetWarbands();
            if (factions.Length == 0) yield break;
            List<WarbandApiData> rivals = [];
            int first = random.Range(0, factions.Length * NamesOfFaction);
            for (int i = first; i < first + count; i++)
            {
                string faction = WarbandTemplate.GetWarbandStringFromType(factions[i % factions.Length]);
                int size = power < PowerOfThree ? 2 : WarbandData.MaxWarriors;
                var founding = new Founding(faction, random.Range(0, int.MaxValue)) { power = power, size = size };
                yield return Wait.For(founding.Run());
                if (founding.Warband is { } warband) rivals.Add(Travelling(warband, i % NamesOfFaction + 1));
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
