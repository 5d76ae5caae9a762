namespace Korvessa;

/// <summary>The side of the person at this device.</summary>
public sealed class LocalPlayer : Player
{
    public override bool IsPerson => true;

    protected override void Created()
    {
        base.Created();
        Host.Tag = "Player";
        IsLocal = true;
    }

    protected override IEnumerator<Wait> FinishStartTurnRoutine()
    {
        TakeStartTests();
        ShowOrGoOn();
        yield break;
    }
}
