namespace Korvessa;

/// <summary>Who holds a zone, and with how many warriors.</summary>
public class OccupyObjectiveState
{
    public int most = int.MinValue;
    public Player? player;
}

/// <summary>How a battle is won. Routing or felling the enemy always wins.</summary>
public sealed partial class Scenario
{
    const int OccupyRounds = 8, DefendRounds = 10;

    /// <summary>From the next round on, whoever holds the most ground at the end of a turn wins; null in battles for something else.</summary>
    public int? LastRound => type switch { ScenarioType.Occupy => OccupyRounds, ScenarioType.DefendTheFind => DefendRounds, _ => null };

    public bool CheckWinCondition(List<Player> sides) => RoutCondition(sides) || type switch
    {
        ScenarioType.StreetFight or ScenarioType.HiddenTreasure or ScenarioType.Breakthrough => SomebodyReachedGoal(sides),
        ScenarioType.QuelliteHunt => QuelliteHuntWinCondition(sides),
        ScenarioType.Occupy => OccupyWinCondition(sides, OccupyRounds),
        ScenarioType.DefendTheFind => OccupyWinCondition(sides, DefendRounds),
        _ => false,
    };

    public Player? GetWinningPlayer(List<Player> sides) => sides.Find(side => side.isWinner);

    static bool Crown(Player? side)
    {
        if (side == null) return false;
        side.isWinner = true;
        return true;
    }

    public static bool IsBeaten(Player side) => side.IsRouted() || side.TeamOutOfAction();

    static bool RoutCondition(List<Player> sides) =>
        sides.Count(IsBeaten) == sides.Count - 1 && Crown(sides.Find(side => !IsBeaten(side)));

    /// <summary>Whether one warrior decides the battle for its side by standing where it stands.</summary>
    public bool HasReachedGoal(Character warrior) => !warrior.isOutOfAction() && type switch
    {
        ScenarioType.StreetFight => !warrior.IsCreature && warrior.ownSide.spawn?.oppositeSpawn?.Get<Objective>()?.CharacterInBounds(warrior) == true,
        ScenarioType.HiddenTreasure => warrior.CarriesTreasure && !warrior.HasTag("nopickup")
            && warrior.ownSide.spawn?.Get<Objective>()?.CharacterInBounds(warrior) == true,
        ScenarioType.Breakthrough => !warrior.ownSide.defender && !warrior.IsCreature && HasBrokenThrough(warrior),
        _ => false,
    };

    /// <summary>The goal to which a warrior could walk and so decide the battle for its side.</summary>
    internal Objective? GoalOf(Character warrior)
    {
        bool canWin = type switch
        {
            ScenarioType.StreetFight or ScenarioType.Breakthrough => !warrior.IsCreature, ScenarioType.HiddenTreasure => warrior.CarriesTreasure, _ => false,
        };
        return canWin && !warrior.isOutOfAction() && GetObjectives(warrior.ownSide) is [var goal] ? goal : null;
    }

    /// <summary>Whether one more run would bring a warrior to where it decides the battle.</summary>
    public bool CouldWinNext(Character warrior) =>
        LastPieceFor(warrior) is { } piece ? IsOneRunFrom(warrior, piece.LiesNear)
        : GoalOf(warrior) is { } goal && !HasReachedGoal(warrior)
            && Interception.WayLeft(warrior).Length() <= warrior.GetRun() && IsOneRunFrom(warrior, goal.Reaches);

    /// <summary>Whether a warrior could run to any such place in one turn.</summary>
    public bool IsOneRunFrom(Character warrior, Predicate<Vector3> isGoal)
    {
        var reach = new Reach();
        ObstacleManager.FindReach(warrior, reach);
        foreach (int cell in reach.Cells)
            if (isGoal(reach.Position(cell))) return true;
        return false;
    }

    /// <summary>The only quellite that still lies there, if a warrior's side has all the rest.</summary>
    internal Pickup? LastPieceFor(Character warrior)
    {
        if (type != ScenarioType.QuelliteHunt || warrior.isOutOfAction() || warrior.HasTag("nopickup")) return null;
        var pieces = Pickup.AllSeen().Where(find => find.Contains("quellite")).ToList();
        int held = warrior.player.characters.Sum(friend => friend.CarriedQuellite);
        return pieces is [var last] && held + last.ItemCount("quellite") == quelliteCount ? last : null;
    }

    bool SomebodyReachedGoal(List<Player> sides) => Crown(sides.Find(side => side.characters.Exists(HasReachedGoal)));

    /// <summary>Whether a side has all that a hunt is for, so that it wins with the end of this turn.</summary>
    public bool HasAllQuellite(Player side) => type == ScenarioType.QuelliteHunt && QuelliteOf(side) == quelliteCount;

    static int QuelliteOf(Player side) => side.characters.Where(warrior => !warrior.HasTag("nopickup")).Sum(warrior => warrior.CarriedQuellite);

    // Only the first two sides can win, and only when nothing lies about any more.
    bool QuelliteHuntWinCondition(List<Player> sides) =>
        sides.Sum(QuelliteOf) == quelliteCount && Crown(sides.Take(2).FirstOrDefault(HasAllQuellite));

    bool OccupyWinCondition(List<Player> sides, int limit)
    {
        List<Player?> holders = [];
        foreach (var zone in GetObjectives(null))
        {
            var holder = GetOccupyObjectiveState(sides, zone, isTold: World.log.IsHeard).player;
            if (zone is OccupyObjective) zone.ChangeColour(holder);
            holders.Add(holder);
        }
        if (Ruleset.Current.Round <= limit) return false;
        foreach (var side in sides) Log.Info($"player {side.Host.name} has {holders.Count(holder => holder == side)}");
        if (FrontRunner(holders) is not { } winner) return false;
        Log.Info($"player {winner.Host.name} is the winner!");
        return Crown(winner);
    }

    /// <summary>Whose zones are more than those of any other side.</summary>
    static Player? FrontRunner(IEnumerable<Player?> holders)
    {
        var ranks = holders.OfType<Player>().GroupBy(holder => holder).OrderByDescending(zones => zones.Count()).ToList();
        return ranks is [var first, .. var others] && !others.Exists(other => other.Count() == first.Count()) ? first.Key : null;
    }

    /// <summary>Who holds the most ground, as everybody stands now.</summary>
    internal Player? FindFrontRunner(List<Player> sides) =>
        FrontRunner(GetObjectives(null).Select(zone => GetOccupyObjectiveState(sides, zone).player));

    public static bool HasBrokenThrough(Character warrior) => warrior.ownSide.spawn?.oppositeEdge?.CharacterInEdge(warrior) == true;

    /// <summary>Nobody holds a zone in which two sides stand equally strong.</summary>
    /// <param name="isTold">The log hears who has how many there. Not for what somebody merely imagines.</param>
    public OccupyObjectiveState GetOccupyObjectiveState(List<Player> sides, Objective zone, bool isTold = false)
    {
        var state = new OccupyObjectiveState();
        foreach (var side in sides)
        {
            int inside = side.GetSentient().Count(warrior => !warrior.isOutOfAction() && zone.CharacterInBounds(warrior));
            if (isTold) Log.Info($"player {side.Host.name} has {inside} in {zone.Host.name}");
            if (inside <= 0 || inside < state.most) continue;
            state.player = inside == state.most ? null : side;
            state.most = inside;
        }
        return state;
    }

    public List<Objective> GetContestedObjectives(Player player, List<Player> sides, List<Objective> zones) =>
        zones.FindAll(zone => GetOccupyObjectiveState(sides, zone).player != player);

    /// <summary>The goals of a side; the zones to hold are the same for all.</summary>
    public List<Objective> GetObjectives(Player? player)
    {
        if (type == ScenarioType.Occupy) return Objective.FindObjectivesByTag("OccupyObjective");
        if (type == ScenarioType.DefendTheFind) return Objective.FindObjectivesByTag("DefendObjective");
        var goal = type switch
        {
            ScenarioType.StreetFight => player?.spawn?.oppositeSpawn?.Get<Objective>(),
            ScenarioType.HiddenTreasure => player?.spawn?.Get<Objective>(),
            ScenarioType.Breakthrough when player is { defender: false } => player.spawn?.oppositeEdge?.Get<Objective>(),
            _ => null,
        };
        return goal == null ? [] : [goal];
    }

    public Objective? FindClosestObjective(List<Objective> zones, Character character) =>
        zones.MinBy(zone => Vector3.DistanceSquared(zone.Host.Position, character.Position));
}
