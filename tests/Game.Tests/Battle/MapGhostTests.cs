namespace Korvessa.Tests.Battle;

public class MapGhostTests
{
    [Test]
    public void TheEyeSeesThroughWhatStandsBeforeItsTarget()
    {
        using var world = new World();
        var map = new Map();
        var house = new StageView();
        world.Add(new SceneObject("map").With(map));
        world.Add(new SceneObject("house") { layer = Layers.Ghost }.With(house, new BoxCollider { Size = new(6, 8, 6) }, new MapGhost()));
        Assert.That(LookTo(new(0, 0, 10)), Is.True, "behind the house");
        Assert.That(LookTo(new(0, 0, -6)), Is.False, "before it");
        Assert.That(LookTo(new(9, 0, 10)), Is.False, "beside it");

        bool LookTo(Vector3 target)
        {
            var eye = new Vector3(target.X, 4, -20);
            map.UpdateGhostChecker(target);
            map.HideMapPieces(eye, target - eye, Turns.Looking(target - eye), Vector3.Distance(eye, target), Layers.Mask(Layers.Ghost));
            return house.isSeeThrough;
        }
    }
}
