namespace Korvessa;

/// <summary>A side of a recorded battle. It chooses nothing, and asks the recording what comes next.</summary>
public sealed class HistoricPlayer : Player
{
    PlaybackManager playbackManager => field ??= battleController.Need<PlaybackManager>();

    public override void Init(BattleController controller, WarbandData warband)
    {
        base.Init(controller, warband);
        IsLocal = Team == 0;
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        CheckActions();
        yield break;
    }

    public override void CheckActions()
    {
        if (!ActivePlayer) return;
        ruleset.UpdateCombatFlags();
        activeCharacter.ResetSpells();
        playbackManager.QueueAction();
    }

    /// <summary>Does what a record says, which has been checked. Nothing is rolled again.</summary>
    internal void HandleAction(ActionData action)
    {
        if (action.type is "skip" or "finish")
        {
            EndAs(action);
            return;
        }
        // A free strike or an ambush is no action of a turn, so only the active warrior's own are booked.
        if (ActivePlayer && ruleset.GetCharacter(action.index) == activeCharacter) Book(action);
        if (action.type == "frenzy") target = FindVictim(action);
        battleController.PlaybackAction(action);
    }

    /// <summary>Somebody rages, and only the charge that follows says at whom: it may be a friend.</summary>
    Character? FindVictim(ActionData rage)
    {
        foreach (var action in playbackManager.ToCome)
            if (action.type == "move" && action.index == rage.index)
                return action.targets is [{ index: var victim }, ..] && ActionCheck.FindFault(action, ruleset) == null ? ruleset.GetCharacter(victim) : null;
        return null;
    }

    void EndAs(ActionData action)
    {
        Ruleset.UseUp(action);
        if (action.type == "finish")
        {
            EndTurn();
            return;
        }
        if (action.result) ruleset.DelayTurn();
        CheckActions();
    }

    /// <summary>Most of what is recorded costs its actor nothing of the turn.</summary>
    void Book(ActionData action)
    {
        switch (action.type)
        {
            case "move": BookMove(); break;
            case "attack": BookAttack(); break;
            case "range": BookRangeAttack(); break;
            case "item": BookItemUse(action.selectedItem); break;
            case "spell": BookMagicUse(action.selectedSpell); break;
        }
    }
}
