namespace Korvessa;

/// <summary>
/// A side that chooses again what a recording, or an opponent elsewhere, says of it, if the rules allow it. What comes of that is
/// rolled anew, and has to be what was told.
/// </summary>
public class RepeatingPlayer : Player
{
    Testimony testimony => field ??= battleController.Need<Testimony>();

    public override bool IsPerson => IsLocal || Scenario.IsLive;

    /// <summary>What comes of a lie isn't true, and it shall end no turn, and no battle.</summary>
    bool IsRefuted => !isLedByComputer && testimony.Difference != "";

    public override void Init(BattleController controller, WarbandData warband)
    {
        base.Init(controller, warband);
        IsLocal = Team == 0;
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        TakeStartTests();
        ShowOrGoOn();
        yield break;
    }

    public override void CheckActions()
    {
        if (IsRefuted) return;
        base.CheckActions();
        if (ActivePlayer && activeCharacter.HasActions()) Choose();
    }

    public override void EndTurn()
    {
        Record("finish");
        if (!IsRefuted) base.EndTurn();
    }

    internal override void Compare(ActionData resolved)
    {
        if (!isLedByComputer) testimony.Compare(resolved);
    }

    protected virtual void Choose()
    {
        if (testimony.ToCome.IsEmpty)
        {
            testimony.BreakOff();
            return;
        }
        if (!testimony.IsOf(this))
        {
            testimony.Refute($"it isn't his turn, but that of {activeCharacter.Name}");
            return;
        }
        var choice = FindChoice(testimony.ToCome);
        if (ActionCheck.FindFault(choice, ruleset) is { } damage)
        {
            testimony.Refute(damage);
            return;
        }
        choice.FindWarriors(ruleset);
        (target, moveAttack) = (choice.targets.Count == 0 ? null : choice.targets[0].target, choice.charging);
        MoveTo(choice.endPosition);
        if (FindDeed(choice) is not { } begin)
        {
            testimony.Refute($"{activeCharacter.Name} may not \"{choice.type}\" here and now");
            return;
        }
        if (AIControlled(activeCharacter)) activeCharacter.GetBehaviour().Remember(Told(choice)); // where it was recorded the computer chose it
        begin();
    }

    static BehaviourActions Told(ActionData choice) => choice.type switch
    {
        "move" => choice.charging ? BehaviourActions.Charge : BehaviourActions.Move,
        "attack" => BehaviourActions.Attack,
        "range" => BehaviourActions.Fire,
        "spell" => BehaviourActions.Spell,
        _ => BehaviourActions.None,
    };

    /// <summary>
    /// Some of what follows from a choice is told before it: whoever turns his back on a fight is struck before he moves, and perhaps
    /// never gets away; and a cry to battle comes after the blows that it has called forth.
    /// </summary>
    ActionData FindChoice(ReadOnlySpan<ActionData> toCome)
    {
        int own = ruleset.GetCharacterIndex(activeCharacter);
        if (toCome[0].type == "finish") return toCome[0];
        foreach (var action in toCome)
            if (action.type == "finish") break;
            else if (action.index == own && (action.type == "spell" || action.selectedSpell == activeCharacter.lastUsedSpell)) return action;
        return new ActionData("move", activeCharacter) { index = own };
    }

    /// <summary>What a choice comes to here, or nothing if the rules don't allow it.</summary>
    Action? FindDeed(ActionData choice) => choice.type switch
    {
        "move" when activeCharacter.HasAction("move") && MayGo() && (!moveAttack || MayCharge()) => StartMove,
        "attack" when activeCharacter.HasAction("attack") && IsFoe(target) && ruleset.OpponentInCombatRange(activeCharacter, ChosenTarget) => StartAttack,
        "range" when activeCharacter.HasAction("range") && IsFoe(target) && CanShoot(ChosenTarget) => StartRangeAttack,
        "reload" when activeCharacter.HasAction("reload") => StartReload,
        "item" when activeCharacter.HasAction("item") && !activeCharacter.GetPouchSlotState(choice.selectedItem) => () => StartItemUse(choice.selectedItem),
        "spell" when CanCast(activeCharacter.spells[choice.selectedSpell], choice.endPosition) => () => StartMagicUse(choice.selectedSpell),
        "rout" when CanRout && activeCharacter == Leader => GiveUp,
        "skip" => StartSkip,
        "finish" => EndTurn,
        _ => null,
    };

    bool IsFoe(Character? other) => other != null && other.player != this && !other.isOutOfAction();

    /// <summary>Whoever is struck down while he breaks away from a fight never leaves his place.</summary>
    bool MayGo() => activeCharacter.inCombat && destination == activeCharacter.Position
        || moveGrid.FindCell(destination) is { IsUsable: true } cell && cell.position == destination;

    /// <summary>Nobody runs at somebody whom he can't see, or who stands beyond the end of his way.</summary>
    bool MayCharge() => IsFoe(target) && ChosenTarget.hiddenState == HiddenState.Visible
        && Vector3.Distance(ChosenTarget.Position, destination) <= activeCharacter.GetAttackRange() + ChosenTarget.GetRadius();

    bool CanShoot(Character foe)
    {
        FindRangedOpponents(activeCharacter);
        return RangedOpponents.Contains(foe) || CanShootOpponent(activeCharacter, foe);
    }

    bool CanCast(Spell spell, Vector3 place) => activeCharacter.HasAction("spell") && spell.IsAvailable() && spell.Type switch
    {
        SpellType.Target => CanMean(spell),
        SpellType.Attack => target != null && spell.CanAttack(activeCharacter, target),
        SpellType.Move => spell.CanMove(place),
        _ => true,
    };

    /// <summary>Some spells find their victims by themselves, and one that came to nothing may not say for whom it was: then anybody will do.</summary>
    bool CanMean(Spell spell)
    {
        if (spell.CanUse()) return true;
        var told = target;
        target = null;
        if (spell.CanUse()) return true;
        target = told == null ? ruleset.Characters.Find(other => spell.CanTarget(activeCharacter, other)) : null;
        return target != null;
    }
}
