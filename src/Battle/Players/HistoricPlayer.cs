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
        battleController.PlaybackAction(action);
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
