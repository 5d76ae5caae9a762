namespace Korvessa;

/// <summary>Never runs, wastes no blow on those who lie already, and lets spells do the work.</summary>
[Kind("necromancer")]
public sealed class NecroBehaviour : GrivnakBehaviour
{
    protected override bool OnlyWalks => true;

    protected override float ScoreMove(float weight, MoveCell cell, in Aim aim) => cell.length > idealMoveLength || LeadsNowhere(cell, aim) ? NoAction
        : weight + aim.Gain(cell) * 0.1f + Cover(cell) - (Scene == ScenarioType.DefendTheFind ? 0 : Danger(cell));

    protected override float Find(SceneObject pickup) =>
        Scene == ScenarioType.QuelliteHunt && pickup.Get<Pickup>()?.Contains("quellite") == true
            ? Vector3.Distance(character.Position, pickup.Position) <= runLength ? 6 : Judgement.farFind : base.Find(pickup);

    protected override (float move, float charge) Approach(Character foe) => Scene switch
    {
        ScenarioType.StreetFight => (0, 3),
        ScenarioType.QuelliteHunt => CarriesQuellite(foe) ? (2, 3.5f) : (0, 3),
        ScenarioType.Occupy => (0, IsInGoal(foe) ? 3 : 0),
        ScenarioType.DefendTheFind => (0, WouldLeavePost(foe) ? 0 : 3),
        _ => base.Approach(foe),
    };

    protected override float? Blow(Character foe) => !foe.isStunned() ? 4 : Scene switch
    {
        ScenarioType.StreetFight or ScenarioType.QuelliteHunt => null,
        ScenarioType.Breakthrough when !Side.defender => null,
        _ => 4,
    };

    protected override float? Shot(Character foe) => Scene == ScenarioType.Occupy && !IsInGoal(character) ? null : 3;
}
