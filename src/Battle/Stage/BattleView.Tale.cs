namespace Korvessa;

/// <summary>Tells in words what is seen: who did what to whom, and why somebody does what nobody ordered.</summary>
public sealed partial class BattleView
{
    const string Tale = "t.battle.tale.";

    /// <summary>What came of a blow, a shot, a spell or poison for one of those whom it met.</summary>
    void TellOutcome(ActionTarget outcome)
    {
        if (currentAction.type == "spell" && outcome is { attackResult: AttackResult.Hit, damage: 0 }) return; // the spell says what it has changed
        string deed = currentAction.type == "attack" || ShownSpell is { IsBlow: true } ? "blow." : currentAction.type == "range" ? "shot." : "harm.";
        string told = outcome.attackResult switch
        {
            AttackResult.Stunned when outcome.damage == 0 => "held",
            AttackResult.Stunned => deed + (fallen.Add(outcome.target) ? "down" : "hit"),
            AttackResult.Hit => deed + "hit", AttackResult.OutOfAction => deed + "out",
            AttackResult.Deflected => deed + "armour", AttackResult.Resisted => "resisted",
            _ => outcome.parried ? "blow.parried" : deed + "missed",
        };
        string cause = currentAction.type == "poison" ? Localisation.GetString("t.battle.msg.poison.damage") + ". " : "";
        Show(new(cause + Localisation.GetString(Tale + told), [("name", Actor), ("victim", outcome.target), ("damage", outcome.damage)]));
        if (outcome is { attackResult: AttackResult.OutOfAction, injury: BaseResult.Dead } && KnowsInjury(outcome.target.player))
            Say(Tale + "dead", ("victim", outcome.target));
    }

    /// <summary>How badly one's own people are hurt nobody knows before the battle is over.</summary>
    public static bool KnowsInjury(Player side) => BattleController.playbackMode != PlaybackMode.Normal || !side.IsLocal;

    /// <summary>Who casts what. An enemy has a name only once he is revealed.</summary>
    public void TellSpell(Spell spell) => SayOf(Tale + "cast", ("spell", Localisation.GetString(spell.NameKey)));

    /// <summary>Spells that hurt nobody say themselves what they have changed.</summary>
    void TellEffect(Spell spell)
    {
        if (!currentAction.result) SayOf(Tale + "nothing");
        else if (currentAction.targets is [{ attackResult: AttackResult.Resisted }]) return;
        else if ("t.battle.spell." + spell.AssetName is var told && Localisation.Knows(told)) SayOf(told);
    }

    /// <summary>A line about the actor and whom it means, if the player sees one of them.</summary>
    void SayOf(string key, params (string, object)[] values) =>
        Say(key, [("name", Actor), .. currentAction.targets.Take(1).Select(outcome => ("victim", (object)outcome.target)), .. values]);

    /// <summary>Whoever strikes or shoots in somebody else's turn has a reason.</summary>
    void TellInterruption()
    {
        if (Actor == ruleset.ActiveCharacter || Outcome.target != ruleset.ActiveCharacter) return;
        if (currentAction.type == "range") SayOf(Tale + "ambush");
        else if (previous is { type: "move", charging: true }) SayOf(Tale + "quicker");
        else Say(Tale + "turned", ("name", Outcome.target));
    }

    /// <summary>Before the player's own side may run, it is said once.</summary>
    void WarnOfRout()
    {
        const float Soon = 0.12f;
        if (hasWarnedOfRout || IsReplay || !ruleset.hpBasedRout || battleController.GetLocalPlayer() is not { } side
            || side.StandingShare() > Ruleset.hpThreshold + Soon) return;
        hasWarnedOfRout = true;
        MessageDisplay.Tell(Tale + "wavering", ("share", (int)MathF.Round(100 * Ruleset.hpThreshold)));
        if (side.Leader is { } leader) MessageDisplay.Tell(Tale + "nerve", ("name", leader), ("chance", Ruleset.ChanceToStay(leader)));
    }

    /// <summary>An enemy whom the player sees could decide the battle with its next run.</summary>
    void WarnOf(Character warrior)
    {
        var scenario = Scenario.Instance;
        if (warrior.player.IsLocal || IsReplay || !scenario.CouldWinNext(warrior)) return;
        Say($"{Tale}near.{scenario.type}".ToLowerInvariant(), ("name", warrior));
        BattleController.ShowHint("slipaway");
    }
}
