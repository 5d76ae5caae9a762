namespace Korvessa.Tests.Battle;

/// <summary>With Initiative 30 a warrior sees 60 far, clearly up to 30, and notices the hidden up to 6.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class HidingTests : IDisposable
{
    readonly Muster muster = new("plain", "plain");

    public void Dispose() => muster.Dispose();

    // The low wall at x -4 covers whoever stands at x -5.
    [TestCase(-5, 35, "", ExpectedResult = "None, hidden")]
    [TestCase(-5, 20, "", ExpectedResult = "Hint, hidden")]
    [TestCase(-5, -11, "", ExpectedResult = "Visible, seen")] // too near
    [TestCase(-21, 20, "", ExpectedResult = "Hint, seen")]
    [TestCase(-21, 5, "", ExpectedResult = "Visible, seen")]
    [TestCase(-5, 20, "ran", ExpectedResult = "Visible, seen")]
    [TestCase(-5, 20, "shot aloud", ExpectedResult = "Visible, seen")]
    [TestCase(-5, 20, "shot a bow", ExpectedResult = "Hint, hidden")]
    [TestCase(-5, 20, "cast", ExpectedResult = "Visible, seen")]
    [TestCase(-5, 20, "stunned", ExpectedResult = "Visible, seen")]
    [TestCase(-5, 20, "carries the treasure", ExpectedResult = "Visible, seen")]
    [TestCase(-21, 5, "untargetable", ExpectedResult = "None, hidden")]
    public string WhatTheOthersSee(float x, float foe, string how)
    {
        var warrior = muster.At(muster.Tall, 0, x, -9);
        muster.At(muster.Small, 0, foe, -9);
        switch (how)
        {
            case "ran": warrior.lastMoveRate = MoveRate.Run; break;
            case "shot aloud" or "shot a bow":
                warrior.ActiveItem = new RangedItemData { noisy = how == "shot aloud" };
                warrior.attackedLastTurn = true;
                warrior.CheckNoisyAction();
                break;
            case "cast": warrior.AddUsedAction("spell"); break;
            case "stunned": warrior.HitPoints = 0; break;
            case "carries the treasure": warrior.AddCollectedItem(new Pickup { type = "treasure" }); break;
            case "untargetable": warrior.AddAbility(AbilityManager.Get("untargetable")); break;
        }
        muster.Tall.UpdateHiddenStates(out _);
        return $"{warrior.hiddenState}, {(warrior.Hidden ? "hidden" : "seen")}";
    }

    [Test]
    public void SomebodyComesIntoView()
    {
        var warrior = muster.At(muster.Tall, 0, -21, -9);
        muster.At(muster.Small, 0, 25, -9);
        muster.Tall.UpdateHiddenStates(out _);
        muster.At(muster.Small, 0, 5, -9);
        Assert.That(muster.Tall.UpdateHiddenStates(out var revealed));
        Assert.That((revealed, muster.Tall.UpdateHiddenStates(out _)), Is.EqualTo((warrior, false)));
    }

    [Test]
    public void SoftSolesAreTwiceAsFarAway()
    {
        var warrior = muster.At(muster.Tall, 0, -5, -9);
        muster.At(muster.Small, 0, -10, -9);
        warrior.AddAbility(new DoubleRangeAbility());
        muster.Tall.UpdateHiddenStates(out _);
        Assert.That(warrior.Hidden);
    }
}
