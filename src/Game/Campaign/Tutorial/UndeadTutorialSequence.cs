namespace Korvessa;

/// <summary>The household has no marksman: the guide charges, and whom she has felled is then called into service.</summary>
[Kind("undead")]
public sealed class UndeadTutorialSequence : TutorialSequence
{
    protected override Step[] Steps { get; } = [new(Deed.Move, "f", "a"), new(Deed.Strike, "g", "e", Foe: 0), new(Deed.Cast, "h", "f")];

    public override ActionData? HandleChargeAttack() => base.HandleChargeAttack() == null ? null : Kill("attack");
}
