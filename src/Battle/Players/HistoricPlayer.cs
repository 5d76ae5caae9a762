namespace Korvessa;

/// <summary>A side of a recorded battle. It chooses nothing, and asks the recording what comes next.</summary>
public sealed class HistoricPlayer : Player
{
    public int index;

    PlaybackManager playbackManager => field ??= battleController.Need<PlaybackManager>();

    public override void Init(BattleController controller, WarbandData warband)
    {
        base.Init(controller, warband);
        IsLocal = index == 0;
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
}
