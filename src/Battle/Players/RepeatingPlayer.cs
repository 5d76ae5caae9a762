namespace Korvessa;

/// <summary>
/// A side of a recorded battle that chooses again what its recording says, if the rules allow it. What comes of that is
/// rolled anew, and has to be what was recorded.
/// </summary>
public sealed class RepeatingPlayer : Player
{
    PlaybackManager recording => field ??= battleController.Need<PlaybackManager>();

    public override bool IsPerson => IsLocal;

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
        base.CheckActions();
        if (ActivePlayer && activeCharacter.HasActions()) Choose();
    }

    public override void EndTurn()
    {
        Record("finish");
        base.EndTurn();
    }

    void Choose()
    {
        if (recording.Left == 0)
        {
            recording.BreakOff();
            return;
        }
        var choice = FindChoice(recording.ToCome);
        if (ActionCheck.FindFault(choice, ruleset) is { } damage)
        {
            recording.Refute(damage);
            return;
        }
        choice.FindWarriors(ruleset);
        (target, moveAttack) = (choice.targets.Count == 0 ? null : choice.targets[0].target, choice.charging);
        MoveTo(choice.endPosition);
        if (IsAllowed(choice)) Begin(choice);
        else recording.Refute($"{activeCharacter.Name} may not \"{choice.type}\" here and now");
    }

    /// <summary>Whoever turns his back on a fight is struck before he moves, and perhaps never gets away.</summary>
    ActionData FindChoice(ReadOnlySpan<ActionData> toCome)
    {
        int own = ruleset.GetCharacterIndex(activeCharacter);
        if (toCome[0].index == own) return toCome[0];
        foreach (var action in toCome)
            if (action.type == "finish") break;
            else if (action.index == own) return action;
        return new ActionData("move", activeCharacter) { index = own };
    }

    bool IsAllowed(ActionData choice) => choice.type switch
    {
        "move" => activeCharacter.HasAction("move") && MayGo() && (!moveAttack || IsFoe(target) && ReachesFrom(destination)),
        "attack" => activeCharacter.HasAction("attack") && IsFoe(target) && ruleset.OpponentInCombatRange(activeCharacter, ChosenTarget),
        "range" => activeCharacter.HasAction("range") && IsFoe(target) && CanShoot(ChosenTarget),
        "reload" => activeCharacter.HasAction("reload"),
        "item" => activeCharacter.HasAction("item") && !activeCharacter.GetPouchSlotState(choice.selectedItem),
        "spell" => CanCast(activeCharacter.spells[choice.selectedSpell], choice.endPosition),
        "rout" => CanRout && activeCharacter == Leader,
        "skip" or "finish" => true,
        _ => false,
    };

    bool IsFoe(Character? other) => other != null && other.player != this && !other.isOutOfAction();

    /// <summary>Whoever is struck down while he breaks away from a fight never leaves his place.</summary>
    bool MayGo() => activeCharacter.inCombat && destination == activeCharacter.Position
        || moveGrid.FindCell(destination) is { IsUsable: true } cell && cell.position == destination;

    bool ReachesFrom(Vector3 place) => Vector3.Distance(ChosenTarget.Position, place) <= activeCharacter.GetAttackRange() + ChosenTarget.GetRadius();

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

    /// <summary>A spell that came to nothing may not say for whom it was; then anybody will do.</summary>
    bool CanMean(Spell spell)
    {
        target ??= ruleset.Characters.Find(other => spell.CanTarget(activeCharacter, other));
        return target != null && (target == activeCharacter || spell.CanTarget(activeCharacter, target));
    }

    void Begin(ActionData choice)
    {
        switch (choice.type)
        {
            case "move": StartMove(); break;
            case "attack": StartAttack(); break;
            case "range": StartRangeAttack(); break;
            case "reload": StartReload(); break;
            case "item": StartItemUse(choice.selectedItem); break;
            case "spell": StartMagicUse(choice.selectedSpell); break;
            case "rout": GiveUp(); break;
            case "skip": StartSkip(); break;
            case "finish": EndTurn(); break;
        }
    }
}
