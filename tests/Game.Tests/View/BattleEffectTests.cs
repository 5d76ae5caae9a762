using Korvessa.Tests.Battle;
using QN.Util;

namespace Korvessa.Tests.View;

public class BattleEffectTests
{
    [Test]
    public void TenStepsRaiseDustAtATime()
    {
        using var world = new World();
        var dust = world.Add(new FootstepEffectManager());
        for (int step = 0; step < 11; step++) EventManager.Trigger("step", world.Add(new SceneObject { LocalPosition = new(step, 0, 0) }));
        Assert.That(dust.Host.Children.Where(cloud => cloud.IsActive).Select(cloud => cloud.Position.X), Is.EqualTo(Enumerable.Range(0, 10)));
    }

    [TestCase("", ExpectedResult = true)]
    [TestCase("unseen", ExpectedResult = false)]
    [TestCase("fallen", ExpectedResult = false)]
    [TestCase("robbed", ExpectedResult = false)]
    public bool WhoCarriesTheTreasureGlows(string state)
    {
        using var muster = new Muster(isPlayed: true);
        muster.Begin();
        var carrier = muster.Small.characters[0];
        carrier.hiddenState = HiddenState.Visible;
        carrier.AddCollectedItem(new Pickup { type = "treasure" });
        muster.world.Run(frames: 1);
        switch (state)
        {
            case "unseen": carrier.hiddenState = HiddenState.Hint; break;
            case "fallen": carrier.HitPoints = -99; break;
            case "robbed": carrier.GetCollectedItems().Clear(); break;
        }
        muster.world.Run(frames: 2);
        return carrier.Host.Children.Any(thing => thing.name == "treasure_carried");
    }
}
