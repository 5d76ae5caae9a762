namespace Korvessa;

/// <summary>The sisters pray first and walk in second: the guide calls down sparks, and the matron follows them.</summary>
[Kind("sisters")]
public sealed class SistersTutorialSequence : TutorialSequence
{
    protected override Step[] Steps { get; } = [new(Deed.Cast, "f", "prayer"), new(Deed.Strike, "h", "d", Foe: 1)];

    public override int[] GetTurnOrder() => [2, 1, 0];

    public override ActionData? HandleChargeAttack() => base.HandleChargeAttack() == null ? null : Kill("attack");
}
