namespace Korvessa;

/// <summary>Does what it is paid for, and holds ground that is worth holding.</summary>
[Kind("merc")]
public sealed class MercBehaviour : GrivnakBehaviour
{
    protected override (float move, float charge) Approach(Character foe) =>
        Scene == ScenarioType.Occupy ? IsInGoal(foe) ? (1, 3) : (0, 2) : base.Approach(foe);
}
