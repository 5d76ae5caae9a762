namespace Korvessa;

/// <summary>How a battle ended, as the player's side sees it.</summary>
/// <param name="Place">Where it was decided, if at any one place.</param>
/// <param name="Who">The sentence that names who decided it; empty if nobody did.</param>
public sealed record BattleEnd(Vector3? Place, string Who)
{
    /// <summary>Call it while everybody still stands where he fought.</summary>
    public static BattleEnd Of(BattleController battle)
    {
        var (sides, scenario) = (battle.GetPlayers(), Scenario.Instance);
        if (scenario.GetWinningPlayer(sides) is not { } winner) return new(null, "");
        if (winner.characters.Find(scenario.HasReachedGoal) is { } scorer)
        {
            string end = Tell($"{scenario.type}.{(winner.IsLocal ? "ours" : "theirs")}".ToLowerInvariant(), ("name", scorer.Name));
            return new(scorer.Position, scorer.fleeing ? Tell("panic", ("end", end)) : end);
        }
        if (sides.Exists(Scenario.IsBeaten)) return OfBeaten(battle.Get<BattleView>()?.CurrentActionOrNull, winner);
        if (scenario.type == ScenarioType.QuelliteHunt && winner.characters.MaxBy(warrior => warrior.CarriedQuellite) is { } bearer)
            return new(bearer.Position, Tell("quellitehunt", ("name", bearer.Name)));
        return OfHolders(sides, winner, scenario);
    }

    /// <param name="last">What was seen last.</param>
    static BattleEnd OfBeaten(ActionData? last, Player winner)
    {
        if (last is { type: "rout" })
        {
            // Whoever runs is soon gone: one sees before whom.
            var victor = winner.characters.Where(warrior => !warrior.isOutOfAction()).MinBy(warrior => Vector3.Distance(warrior.Position, last.startPosition));
            return new((victor ?? last.character).Position, Tell("ran", ("name", last.character.Name)));
        }
        if (last?.targets.Find(outcome => outcome.attackResult == AttackResult.OutOfAction) is not { } fall) return new(null, "");
        return new(fall.target.Position, Tell(last.character == fall.target ? "fell" : "felled", ("name", last.character.Name), ("victim", fall.target.Name)));
    }

    static BattleEnd OfHolders(List<Player> sides, Player winner, Scenario scenario)
    {
        var grounds = scenario.GetObjectives(winner);
        var held = grounds.FindAll(ground => scenario.GetOccupyObjectiveState(sides, ground).player == winner);
        return held.Count == 0 ? new(null, "")
            : new(held[0].Host.Position, Tell(winner.IsLocal ? "held.ours" : "held.theirs", ("held", held.Count), ("all", grounds.Count)));
    }

    static string Tell(string key, params ReadOnlySpan<(string, object)> values) => Localisation.GetString("t.battle.end." + key, values);

    /// <summary>The sentence that says what the end means for both warbands.</summary>
    public static string Tell(Player local, Player? opponent) =>
        Localisation.GetString(
            KeyFor(local.isWinner, local.IsRouted(), local.TeamOutOfAction(), opponent?.IsRouted() == true, opponent?.TeamOutOfAction() == true),
            ("warband", opponent?.GetWarbandName() ?? ""));

    public static string KeyFor(bool won, bool routed, bool wipedOut, bool theyRouted, bool theyAreWipedOut) => "t.battle.result." + (won
        ? theyRouted ? "routenemy" : theyAreWipedOut ? "wipeoutenemy" : "win"
        : routed ? "rout" : wipedOut ? "wipeout" : "lose");
}
