namespace Korvessa;

/// <summary>A side that the computer plays.</summary>
public sealed class AIPlayer : Player
{
    public bool canMove = true, canAttack = true, canShoot = true;

    public AIPlayer() => isLedByComputer = true;

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        TakeStartTests();
        ShowOrGoOn();
        yield break;
    }

    public override void CheckActions()
    {
        if (!canMove) activeCharacter.ClearAction("move");
        if (!canAttack) activeCharacter.ClearAction("attack");
        if (!canShoot) activeCharacter.ClearAction("range");
        base.CheckActions();
        if (ActivePlayer && activeCharacter.HasActions()) Think();
    }

    public override void EndTurn()
    {
        Record("finish");
        base.EndTurn();
    }

    internal override void Compare(ActionData resolved) => battleController.Get<Testimony>()?.Compare(resolved);
}
