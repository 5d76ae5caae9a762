namespace Korvessa;

/// <summary>Books what the active warrior begins to do, and resolves it where this game decides.</summary>
public abstract partial class Player
{
    protected void BookMove()
    {
        activeCharacter.ClearAction("reload");
        activeCharacter.ClearAction("move");
        activeCharacter.lastAction = Actions.Move;
        activeCharacter.lastMoveDistance = (int)travelledDistance;
        activeCharacter.lastMoveRate = activeCharacter.GetMove() < activeCharacter.lastMoveDistance ? MoveRate.Run : MoveRate.Move;
        ShotsLeft = activeCharacter.GetShotCount();
    }

    protected void BookAttack()
    {
        BookBlow(Actions.Attack);
        if (activeRangedItem is { closeCombat: false }) activeCharacter.ClearAction("range");
    }

    protected void BookRangeAttack()
    {
        BookBlow(Actions.RangeAttack);
        if (activeRangedItem is { closeCombat: false }) activeCharacter.ClearAction("attack");
        if (--ShotsLeft <= 0) activeCharacter.ClearAction("range");
    }

    void BookBlow(Actions action)
    {
        activeCharacter.ClearAction("reload");
        activeCharacter.ClearAction("move");
        activeCharacter.lastAction = action;
        activeCharacter.attackedLastTurn = true;
    }

    protected void BookItemUse(int index)
    {
        activeCharacter.ClearAction("reload");
        activeCharacter.ClearAction("item");
        activeCharacter.lastUsedItem = index;
    }

    protected void BookMagicUse(int index)
    {
        activeCharacter.ClearAction("reload");
        activeCharacter.ClearAction("spell");
        activeCharacter.lastUsedSpell = index;
        activeCharacter.spells[index].Try();
    }

    /// <summary>Walks, or charges, through whatever lies in wait on the way.</summary>
    public virtual void StartMove()
    {
        BookMove();
        if (!BreakFromCombatAttacks(activeCharacter)) SetOut();
        else (activeCharacter.lastMoveRate, activeCharacter.lastMoveDistance) = (MoveRate.None, 0); // whoever never got away lies still
        moveAttack = false;
        battleController.ProcessActions();
    }

    void SetOut()
    {
        activeCharacter.charging = moveAttack; // whoever still breaks away from a fight has not begun to charge
        var move = ruleset.ResolveMove(activeCharacter, target);
        battleController.Perform(move);
        if (!move.result || CheckAmbush(activeCharacter) || ReactionAttack(activeCharacter, target) || !moveAttack) return;
        BookAttack();
        battleController.Perform(ResolveBlow());
    }

    protected virtual ActionData ResolveBlow() => ruleset.ResolveAttack(activeCharacter, ChosenTarget);

    /// <summary>How likely the next blow hits, where the active warrior stands or at the end of the charge that is planned.</summary>
    protected int ChanceOfBlow(Character foe, List<Reason> reasons)
    {
        using var then = new WhatIf(activeCharacter, charges: moveAttack);
        return ruleset.GetMeleeToHit(activeCharacter, foe, reasons);
    }

    /// <summary>Whether the active warrior has another blow after the next one, if that leaves the foe standing.</summary>
    public bool HasBlowAfter(Character foe)
    {
        using var then = new WhatIf(activeCharacter, foe, moveAttack ? destination : activeCharacter.Position, charges: moveAttack);
        return activeCharacter.UsedActionCount("attack") + 1 < activeCharacter.GetAttacks();
    }

    protected virtual ActionData ResolveShot() => ruleset.ResolveRangeAttack(activeCharacter, ChosenTarget);

    public virtual void StartAttack()
    {
        BookAttack();
        Resolve(ResolveBlow());
    }

    public virtual void StartRangeAttack()
    {
        BookRangeAttack();
        Resolve(ResolveShot());
    }

    public virtual void StartReload() => Resolve(ruleset.ResolveReload(activeCharacter));

    public virtual void StartItemUse(int index)
    {
        BookItemUse(index);
        Resolve(ruleset.ResolveConsumable(activeCharacter, target));
    }

    /// <summary>A spell queues its own records. Even one that comes to nothing was this turn's spell.</summary>
    public virtual void StartMagicUse(int index)
    {
        BookMagicUse(index);
        if (activeCharacter.spells[index].Resolve(activeCharacter, target) is { } action) battleController.RecordAction(action);
        else activeCharacter.AddUsedAction("spell");
        battleController.ProcessActions();
    }

    void Resolve(ActionData action)
    {
        battleController.Perform(action);
        battleController.ProcessActions();
    }

    /// <summary>The leader calls everybody back.</summary>
    protected void GiveUp()
    {
        battleController.Perform(ruleset.ResolveRout(Leader ?? activeCharacter, force: true));
        activeCharacter.ClearActions();
        battleController.ProcessActions();
    }

    /// <summary>Whoever has done nothing yet comes once more after all others, instead of ending its turn.</summary>
    public bool SkipDelays => !BattleController.tutorialBattle && ruleset.CanSkip() && activeCharacter.LastUsedAction() == "";

    public virtual void StartSkip()
    {
        bool delays = SkipDelays;
        Record("skip", delays);
        if (delays) ruleset.DelayTurn();
        EndTurn();
    }

    /// <summary>Tells recording and peer of a choice that is not shown.</summary>
    /// <param name="result">For a skip: whether it put the turn off.</param>
    protected void Record(string type, bool result = false)
    {
        var action = new ActionData(type, activeCharacter) { result = result };
        action.GenerateIndices(ruleset);
        battleController.RecordAction(action);
    }

    protected virtual void MoveFinished(SceneObject sender)
    {
        if (activeCharacter.lastMoveRate > activeCharacter.GetWeaponMoveRate()) activeCharacter.ClearAction("range");
    }
}
