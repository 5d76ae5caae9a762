namespace Korvessa;

/// <summary>Tells in words what is seen: who did what to whom, and why somebody does what nobody ordered.</summary>
public sealed partial class BattleView
{
    const string Tale = "t.battle.tale.";

    /// <summary>What came of a blow, a shot, a spell or poison for one of those whom it met.</summary>
    void TellOutcome(ActionTarget outcome)
    {
        string deed = currentAction.type switch { "attack" => "blow.", "range" => "shot.", _ => "harm." };
        string told = outcome.attackResult switch
        {
            AttackResult.Hit => deed + "hit", AttackResult.Stunned => deed + "down", AttackResult.OutOfAction => deed + "out",
            AttackResult.Deflected => deed + "armour", AttackResult.Resisted => "resisted",
            _ => outcome.parried ? "blow.parried" : deed + "missed",
        };
        Say(Tale + told, ("name", Actor), ("victim", outcome.target), ("damage", outcome.damage));
    }

    /// <summary>Whoever strikes or shoots in somebody else's turn has a reason.</summary>
    void TellInterruption()
    {
        if (Actor == ruleset.ActiveCharacter || Outcome.target != ruleset.ActiveCharacter) return;
        var (striker, struck) = (("name", (object)Actor), ("victim", (object)Outcome.target)); // one sees at least whom it befalls
        if (currentAction.type == "range") Say(Tale + "ambush", striker, struck);
        else if (previous is { type: "move", charging: true }) Say(Tale + "quicker", striker, struck);
        else Say(Tale + "turned", ("name", Outcome.target));
    }

    /// <summary>An enemy whom the player sees could decide the battle with its next run.</summary>
    void WarnOf(Character warrior)
    {
        var scenario = Scenario.Instance;
        if (!warrior.player.IsLocal && !IsReplay && scenario.CouldWinNext(warrior)) Say($"{Tale}near.{scenario.type}".ToLowerInvariant(), ("name", warrior));
    }
}
