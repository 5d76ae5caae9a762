namespace Korvessa;

/// <summary>
/// The side of a person elsewhere. His own game tells what his warriors do, and this one does it again: it believes nothing that
/// doesn't come out alike. If the line between them is lost for good, the computer leads the side to the end.
/// </summary>
[Kind("RemotePlayer")]
public sealed class RemotePlayer : RepeatingPlayer
{
    PVPManager pvpManager => field ??= battleController.Need<PVPManager>();

    public override bool IsPerson => !isLedByComputer;

    public override void StartTurn()
    {
        base.StartTurn();
        if (!isLedByComputer) GameSocket.Instance?.StartMsgTimer();
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        if (!isLedByComputer) pvpManager.StartWait();
        double soon = World.clock.Time + 1;
        yield return Wait.Until(() => IsThere || World.clock.Time > soon);
        if (!IsThere) LocalPlayer.CurrentOrNull?.LookHome();
        yield return Wait.Until(() => IsThere);
        yield return Wait.For(base.FinishStartTurnRoutine());
    }

    /// <summary>Whether all is known that he does in this turn.</summary>
    bool IsThere => isLedByComputer || !pvpManager.IsWaiting;

    protected override void Choose()
    {
        if (isLedByComputer) Think();
        else base.Choose();
    }

    public override void EndTurn()
    {
        if (!isLedByComputer) GameSocket.Instance?.ClearMsgTimer();
        base.EndTurn();
    }

    /// <summary>From now on the computer plays, beginning with what is left of this turn.</summary>
    public void SetAIControlled() => isLedByComputer = true;
}
