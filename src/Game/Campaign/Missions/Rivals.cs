namespace Korvessa;

/// <summary>
/// Warbands to fight against for those who reach no server, founded and trained as a player would do it. The further the campaign
/// has come, the more factions are in the city, and the more kinds of their people. Each brings somebody whom the player has never met,
/// as long as such a kind is in the city, or soon will be.
/// </summary>
public static class Rivals
{
    internal const int NamesOfFaction = 10;

    /// <summary>The weakest come as a pair, for three would be too many.</summary>
    const int PowerOfThree = 60;

    /// <summary>Whoever can send so many meets as many. Who has more meets one more, and who is down meets one fewer, and gets up again.</summary>
    const int Enough = 5;

    /// <summary>Out of so many factions comes whoever is met next. If fewer have anybody new, the next one comes into the city early.</summary>
    const int LeastChoice = 3;

    /// <summary>Nobody is met more places of the campaign before his own, so that there are new faces up to the last.</summary>
    const int MostEarly = 12;

    /// <summary>Those whom a player's warband may meet anywhere.</summary>
    /// <param name="power">What each of them is about worth, if the player can still learn from that.</param>
    /// <param name="done">Gets them on a later frame. The factions take turns.</param>
    public static RunningTask Make(WarbandData player, int power, int count, Action<List<WarbandApiData>> done) =>
        Make(player, Before(player.currentMission), null, Math.Max(power, LeastWorth(player)), count, done);

    /// <summary>From anybody weaker his warriors learn nothing, and whoever keeps losing would never get up again.</summary>
    static int LeastWorth(WarbandData player) => (int)MathF.Ceiling(player.GetVolatilePowerLevel() * 100f / (100 + Ruleset.GetData().OverdogXPMod));

    /// <summary>
    /// One that holds a place of the campaign: at first those who come into the city at its stage, as strong as the place asks. If they
    /// win, others follow who may be anybody, and are no stronger than the player: so nobody has to beat the one faction that he
    /// can't beat, or waits until he is as strong as before.
    /// </summary>
    /// <param name="done">Gets it on a later frame.</param>
    public static RunningTask MakeGuard(MapLocation place, WarbandData player, Action<WarbandApiData?> done)
    {
        int stage = place.unlockOrder, power = place.ratingRequired;
        bool wasThere = player.visited.Contains(place.id);
        if (wasThere) power = Math.Min(power, Math.Max(LeastWorth(player), Matching.PowerFor(player.GetVolatilePowerLevel(), Math.Min(0, player.WinRate))));
        var newcomers = wasThere ? null : Arrivals(arrival => arrival.stage > 0 && arrival.stage == stage).FirstOrDefault();
        return Make(player, Before(wasThere ? stage + 1 : stage), newcomers, power, 1, found => done(found.FirstOrDefault()));
    }

    static List<Arrival> Before(int stage) => Arrivals(arrival => arrival.stage == 0 || arrival.stage < stage);

    static List<Arrival> Arrivals(Predicate<Arrival> isWanted)
    {
        var factions = WarbandTemplate.GetWarbands();
        return Scenario.Instance.GetData().arrivals.FindAll(arrival => isWanted(arrival) && factions.Contains(arrival.warband));
    }

    /// <summary>Those of a faction whom the player meets next, even if they would come into the city a little later; null if he has met all.</summary>
    static Arrival? Strangers(WarbandType faction, WarbandData player)
    {
        var people = WarbandTemplate.Instance.GetWarbandTemplate(faction);
        return Arrivals(arrival => arrival.warband == faction && arrival.stage <= player.currentMission + MostEarly
            && arrival.kinds.Exists(IsStranger)).FirstOrDefault();

        bool IsStranger(string kind) => !player.met.Contains(kind) && people?.GetWarriorTemplate(kind) != null; // a beast only follows somebody
    }

    /// <summary>In the order in which they come: those in whose ranks the player would meet somebody new, or all if they are too few.</summary>
    static List<WarbandType> Factions(List<Arrival> known, WarbandData player)
    {
        var present = known.Select(arrival => arrival.warband).Distinct().ToList();
        var strange = Arrivals(_ => true).Select(arrival => arrival.warband).Distinct().Where(faction => Strangers(faction, player) != null)
            .Where((faction, place) => place < LeastChoice || present.Contains(faction)).ToList();
        return strange.Count < LeastChoice ? present : strange;
    }

    static RunningTask Make(WarbandData player, List<Arrival> known, Arrival? newcomers, int power, int count, Action<List<WarbandApiData>> done)
    {
        var random = new GameRandom(); // a battle may have begun since the server was asked for them, and its dice are its own
        return Scheduler.StartRoutine(Found());

        IEnumerator<Wait> Found()
        {
            yield return Wait.Frame;
            if (newcomers != null) known.Add(newcomers);
            // Who is new is seen first. It is settled now, for while they are founded the player may set out, and meet the last of them.
            List<Arrival> next = newcomers != null ? [newcomers]
                : [.. Factions(known, player).Select(faction => Strangers(faction, player) ?? known.FindLast(arrival => arrival.warband == faction)!)];
            if (next.Count == 0) yield break;
            int size = MostPeople(player, power);
            List<WarbandApiData> rivals = [];
            int first = random.Range(0, next.Count * NamesOfFaction);
            for (int i = first; i < first + count; i++)
            {
                var strangers = next[i % next.Count];
                var kinds = known.SelectMany(arrival => arrival.kinds).Concat(player.met).Concat(strangers.kinds).ToHashSet();
                var founding = new Founding(WarbandTemplate.GetWarbandStringFromType(strangers.warband), random.Range(0, int.MaxValue))
                {
                    power = power, size = size,
                    first = [.. strangers.kinds.OrderBy(player.met.Contains)], kinds = kinds, beasts = kinds,
                };
                yield return Wait.For(founding.Run());
                if (founding.Warband is { } warband) rivals.Add(Travelling(warband, i / next.Count % NamesOfFaction + 1));
                yield return Wait.Frame;
            }
            done(rivals);
        }
    }

    /// <summary>What they lack in number they make up for by training.</summary>
    static int MostPeople(WarbandData player, int power)
    {
        int fit = player.characters.Count(warrior => warrior.IsFit);
        return Math.Clamp(fit + Math.Clamp(fit - Enough, -1, 1), Math.Clamp(fit, 1, 2), power < PowerOfThree ? 2 : WarbandData.MaxWarriors);
    }

    static WarbandApiData Travelling(WarbandData warband, int name)
    {
        var rival = warband.CopyToApiData();
        (rival.power, rival.givenName) = (warband.GetTotalPowerLevel(), name);
        rival.LeaveChests();
        Name(rival);
        return rival;
    }

    /// <summary>Whom the game has named is called so in the language that the player reads now.</summary>
    internal static void Name(WarbandApiData rival)
    {
        string key = $"t.warband.rival.{rival.type}.{rival.givenName}";
        if (rival.givenName > 0 && Localisation.Knows(key)) rival.name = Localisation.GetString(key);
    }
}
