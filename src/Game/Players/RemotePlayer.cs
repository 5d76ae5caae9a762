namespace Korvessa;

/// <summary>
/// The side of a person elsewhere. His own game resolves what his warriors do, and this one plays it back without a throw of
/// its dice. If the line between them is lost for good, the computer leads the side to the end.
/// </summary>
[Kind("RemotePlayer")]
public sealed class RemotePlayer : AIPlayer
{
    bool aiControlled;

    PVPManager pvpManager => field ??= battleController.Need<PVPManager>();

    public override bool IsPerson => !aiControlled;

    public override void StartTurn()
    {
        base.StartTurn();
        if (!aiControlled) GameSocket.Instance?.StartMsgTimer();
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        if (aiControlled) yield return Wait.For(base.FinishStartTurnRoutine());
        else pvpManager.StartWait();
    }

    public override void CheckActions()
    {
        if (aiControlled) base.CheckActions();
        else if (ActivePlayer)
        {
            ruleset.UpdateCombatFlags();
            activeCharacter.ResetSpells();
            pvpManager.QueueAction();
        }
    }

    public override void EndTurn()
    {
        if (!aiControlled) GameSocket.Instance?.ClearMsgTimer();
        base.EndTurn();
    }

    /// <summary>From now on the computer plays, beginning with what is left of this turn.</summary>
    public void SetAIControlled()
    {
        aiControlled = true;
        if (ActivePlayer && activeCharacter.Ready) CheckActions();
    }
}
