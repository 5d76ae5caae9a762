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

    /// <summary>Does what a record says. Nothing is rolled again.</summary>
    internal void HandleAction(ActionData action)
    {
        switch (action.type)
        {
            case "move" or "attack" or "range" or "item" or "spell":
                // A free strike or an ambush is no action of a turn, so only the active warrior's own are booked.
                if (ActivePlayer && ruleset.GetCharacter(action.index) == activeCharacter) Book(action);
                break;
            case "skip" or "finish":
                Ruleset.UseUp(action);
                if (action.type == "finish") EndTurn();
                else
                {
                    if (action.result) ruleset.DelayTurn();
                    CheckActions();
                }
                return;
            case "rout" or "frenzy" or "spell_state" or "broken" or "stupid" or "poison" or "recover" or "flee" or "reload": break;
            default: return;
        }
        battleController.PlaybackAction(action);
    }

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
