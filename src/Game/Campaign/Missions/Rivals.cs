namespace Korvessa;

/// <summary>
/// Warbands to fight against for those who reach no server, founded and trained as a player would do it. The further the campaign
/// has come, the more factions are in the city, and the more kinds of their people.
/// </summary>
public static class Rivals
{
    internal const int NamesOfFaction = 10;

    /// <summary>The weakest come as a pair, for three would be too many.</summary>
    const int PowerOfThree = 60;

    /// <summary>Those whom a warband may meet anywhere, about as strong as itself.</summary>
    /// <param name="stage">That of the warband's campaign.</param>
    /// <param name="power">What each of them is about worth.</param>
    /// <param name="done">Gets them on a later frame. The factions take turns.</param>
    public static RunningTask Make(int stage, int power, int count, Action<List<WarbandApiData>> done) =>
        Make(Before(stage), null, power, count, done);

    /// <summary>
    /// One that holds a place of the campaign: at first those who come into the city at its stage, and later anybody, so that nobody
    /// has to beat the one faction that he can't beat.
    /// </summary>
    /// <param name="wasThere">Whether the warband has fought for the place before.</param>
    /// <param name="done">Gets it on a later frame.</param>
    public static RunningTask MakeGuard(MapLocation place, bool wasThere, Action<WarbandApiData?> done)
    {
        int stage = place.unlockOrder;
        var newcomers = wasThere ? null : Arrivals(arrival => arrival.stage > 0 && arrival.stage == stage).FirstOrDefault();
        return Make(Before(wasThere ? stage + 1 : stage), newcomers, place.ratingRequired, 1, found => done(found.FirstOrDefault()));
    }

    static List<Arrival> Before(int stage) => Arrivals(arrival => arrival.stage == 0 || arrival.stage < stage);

    static List<Arrival> Arrivals(Predicate<Arrival> isWanted)
    {
        var factions = WarbandTemplate.GetWarbands();
        return Scenario.Instance.GetData().arrivals.FindAll(arrival => isWanted(arrival) && factions.Contains(arrival.warband));
    }

    static RunningTask Make(List<Arrival> known, Arrival? newcomers, int power, int count, Action<List<WarbandApiData>> done)
    {
        var random = new GameRandom(GameController.GetRNG().Range(0, int.MaxValue));
        return Scheduler.StartRoutine(Found());

        IEnumerator<Wait> Found()
        {
            yield return Wait.Frame;
            if (newcomers != null) known.Add(newcomers);
            var factions = newcomers != null ? [newcomers.warband] : known.Select(arrival => arrival.warband).Distinct().ToList();
            if (factions.Count == 0) yield break;
            var kinds = known.SelectMany(arrival => arrival.kinds).ToHashSet();
            List<WarbandApiData> rivals = [];
            int first = random.Range(0, factions.Count * NamesOfFaction);
            for (int i = first; i < first + count; i++)
            {
                var faction = factions[i % factions.Count];
                var founding = new Founding(WarbandTemplate.GetWarbandStringFromType(faction), random.Range(0, int.MaxValue))
                {
                    power = power, size = power < PowerOfThree ? 2 : WarbandData.MaxWarriors,
                    // Whoever came last is seen first.
                    first = known.FindLast(arrival => arrival.warband == faction)!.kinds, kinds = kinds, beasts = kinds,
                };
                yield return Wait.For(founding.Run());
                if (founding.Warband is { } warband) rivals.Add(Travelling(warband, i / factions.Count % NamesOfFaction + 1));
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
