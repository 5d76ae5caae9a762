namespace Korvessa;

/// <summary>A side that the computer plays.</summary>
public class AIPlayer : Player
{
    public bool canMove = true, canAttack = true, canShoot = true;

    SideGoals Goals => field ??= new(this, battleController);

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
        if (!IsPerson) Record("finish"); // a person's own game has told of it
        base.EndTurn();
    }

    public override List<AIObjective> GetObjectives(Character character) => Goals.For(character, OwnSide(character));

    public override MoveCell? FindWinningStep(Character character) => Goals.FindWinningStep(character);
}
