using QN.Util;

namespace Korvessa;

/// <summary>
/// The protocol of a turn. What the active warrior may still do is a handful of tokens: "move", "attack", "range",
/// "reload", "item" and "spell". When the last one is gone, the turn is over.
/// </summary>
public abstract partial class Player
{
    public virtual void StartTurn()
    {
        ActivePlayer = true;
        activeCharacter = ruleset.ActiveCharacter;
        (target, moveAttack) = (null, false);
        opponents = ruleset.GetOpponents(this, activeCharacter);
        activeCharacter.StartTurn();
        rangedOpponents.Clear();
        currentRangedOpponent = null;
        UpdateActiveRangedItem();
        activeCharacter.GetMoveController().targetReachedCallback += MoveFinished;
        GrantActions();
        activeCharacter.readyCallback += FinishStartTurn;
        activeCharacter.EnableAgent(true);
        EventManager.Trigger("start_turn", activeCharacter);
    }

    public void UpdateActiveRangedItem()
    {
        if (activeCharacter == null) return;
        activeRangedItem = activeCharacter.GetSlotRangeItem(ItemSlot.LeftHand);
        ShotsLeft = activeCharacter.GetShotCount();
    }

    void GrantActions()
    {
        activeCharacter.ClearActions();
        if (activeCharacter.isStunned()) return;
        activeCharacter.AddAction("move");
        activeCharacter.AddAction("attack");
        GrantShot();
        for (int i = 0; i < EquipmentData.POUCH_COUNT; i++)
            if (activeCharacter.GetPouchSlotItem(i) is ConsumableItemData && !activeCharacter.GetPouchSlotState(i)) activeCharacter.AddAction("item");
    }

    /// <summary>Lets the active warrior shoot, or load, what it holds in its left hand now.</summary>
    void GrantShot()
    {
        if (activeRangedItem is not { } weapon) return;
        if (activeCharacter.Ammo != 0)
        {
            if (weapon.closeCombat || !activeCharacter.inCombat) activeCharacter.AddAction("range");
        }
        else if (weapon.reload) activeCharacter.AddAction("reload");
        FindRangedOpponents(activeCharacter);
    }

    /// <summary>A warrior has something else in its left hand than before.</summary>
    public void WeaponChanged(Character character)
    {
        if (!ActivePlayer || character != activeCharacter) return;
        UpdateActiveRangedItem();
        character.ClearAction("range");
        character.ClearAction("reload");
        if (!character.isStunned()) GrantShot();
    }

    void FinishStartTurn(SceneObject sender)
    {
        activeCharacter.readyCallback -= FinishStartTurn;
        activeCharacter.RefreshCoverState();
        Start(PrepareTurn());
    }

    IEnumerator<Wait> PrepareTurn()
    {
        SurveyGround();
        yield return Wait.For(FinishStartTurnRoutine());
    }

    /// <summary>Works out where the active warrior can go, as everybody stands now.</summary>
    public void SurveyGround()
    {
        ObstacleManager.BuildObstacles(activeCharacter);
        moveGrid.BuildMoveList(activeCharacter);
    }

    /// <summary>What comes between the beginning of a turn and the first choice.</summary>
    protected abstract IEnumerator<Wait> FinishStartTurnRoutine();

    /// <summary>The tests that a warrior takes when its turn starts. At most one of courage, flight, temper and loneliness takes the turn.</summary>
    protected void TakeStartTests()
    {
        CheckSpellState();
        RecoverKnockdownWounds();
        CheckRout(); // courage sinks by the round, also where nobody does anything
        if (!ResolveRout() && !CompulsoryFlee() && !CheckMentalEffects()) CheckAllAlone();
        PoisonDamage();
    }

    protected void ShowOrGoOn()
    {
        if (battleController.IsShowing) return; // a compulsory charge has begun
        if (battleController.ActionsQueued) battleController.ProcessActions();
        else CheckActions();
    }

    /// <summary>Takes away what is no longer possible, and ends the turn when nothing is left.</summary>
    public virtual void CheckActions()
    {
        if (!ActivePlayer) return; // the turn is ending already
        ruleset.UpdateCombatFlags();
        var warrior = activeCharacter;
        if (!warrior.HasAction("move")
            && (warrior.lastMoveRate != MoveRate.None && !warrior.charging || ruleset.FindOpponentInCombatRange(warrior) == null)
            || warrior.UsedActionCount("attack") >= warrior.GetAttacks()) warrior.ClearAction("attack");
        warrior.ResetSpells();
        if (!warrior.isStunned() && !isRouted && !warrior.HasUsedAction("recover"))
        {
            if (warrior.spells.Exists(spell => spell.IsAvailable())) warrior.AddAction("spell");
            else warrior.ClearAction("spell");
        }
        // Poison may have brought him down as his turn began, and who is set free plays in his own turn again.
        if (warrior.isOutOfAction() || warrior.isStunned() || warrior.player != this) warrior.ClearActions();
        if (!warrior.HasActions()) EndTurn();
    }

    public virtual void EndTurn()
    {
        activeCharacter.readyCallback += FinishEndTurn;
        activeCharacter.EnableAgent(false);
        ruleset.UpdateCombatFlags();
        activeCharacter.lastDamage = DamageType.None;
        foreach (var spell in activeCharacter.spells) spell.Deactivate();
        activeCharacter.ClearActions(); // whoever has his own bow back shoots with it in his next turn
        MessageDisplay.ShowQueue();
        UpdateHiddenState(activeCharacter);
        EventManager.Trigger("end_turn", activeCharacter);
        CurrentTurn++;
    }

    void FinishEndTurn(SceneObject sender)
    {
        activeCharacter.readyCallback -= FinishEndTurn;
        activeCharacter.GetMoveController().targetReachedCallback -= MoveFinished;
        (ActivePlayer, target) = (false, null); // in the turns of others nobody is stronger for whom he has had in mind
        ruleset.EndTurn();
    }
}
