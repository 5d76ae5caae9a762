namespace Korvessa;

[Kind("battle/BattleController")]
public sealed class BattleControllerTemplate : Template
{
    public override SceneObject Build() =>
        new SceneObject("battle") { Tag = "BattleController" }.With(new BattleView(), new InjuryResolver(), new BattleController());
}

[Kind("battle/Pathfinder")]
public sealed class PathfinderTemplate : Template
{
    public override SceneObject Build() => new SceneObject("pathfinder") { Tag = "Pathfinder" }.With(new Pathfinder());
}
