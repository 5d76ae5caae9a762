namespace Korvessa.Tests.Battle;

public class HitRollsTests
{
    [TestCase(30, 50, ExpectedResult = "3 rolls, 0 draws")]
    [TestCase(35, 50, ExpectedResult = "4 rolls, 1 draws")]
    [TestCase(35, 51, ExpectedResult = "3 rolls, 1 draws")]
    [TestCase(9, 90, ExpectedResult = "1 rolls, 1 draws")]
    [TestCase(-15, 0, ExpectedResult = "-1 rolls, 0 draws")]
    public string EachFullTenOfStrengthRolls(int strength, int draw)
    {
        var dice = Dice.Rolling(draw);
        return $"{HitRolls.Count(strength, dice)} rolls, {dice.CallCount} draws";
    }

    const bool Again = true, Once = false;

    [TestCase(60, 1f, Once, Once, new[] { 60 }, ExpectedResult = "1 hits, 0 stopped")]
    [TestCase(60, 1f, Once, Once, new[] { 61 }, ExpectedResult = "0 hits, 0 stopped")]
    [TestCase(100, 1f, Once, Once, new[] { 91 }, ExpectedResult = "0 hits, 0 stopped")] // nobody always hits
    [TestCase(90, 0f, Once, Once, new[] { 9 }, ExpectedResult = "1 hits, 0 stopped")] // and no armour stops everything
    [TestCase(90, 0f, Once, Once, new[] { 10 }, ExpectedResult = "0 hits, 1 stopped")]
    [TestCase(60, 0.5f, Once, Once, new[] { 30 }, ExpectedResult = "1 hits, 0 stopped")]
    [TestCase(60, 0.5f, Once, Once, new[] { 31 }, ExpectedResult = "0 hits, 1 stopped")]
    [TestCase(60, 0.5f, Again, Once, new[] { 31, 60 }, ExpectedResult = "1 hits, 0 stopped")]
    [TestCase(60, 0.5f, Again, Once, new[] { 31, 61 }, ExpectedResult = "0 hits, 1 stopped")]
    [TestCase(60, 0.5f, Again, Once, new[] { 61, 0 }, ExpectedResult = "0 hits, 0 stopped")] // a miss stays a miss
    [TestCase(60, 0.5f, Once, Again, new[] { 30, 60 }, ExpectedResult = "1 hits, 0 stopped")]
    [TestCase(60, 0.5f, Once, Again, new[] { 30, 61 }, ExpectedResult = "0 hits, 1 stopped")]
    [TestCase(-10, 1f, Again, Again, new[] { 0 }, ExpectedResult = "0 hits, 0 stopped")] // too afraid to hit
    public string ArmourStopsItsShareOfHits(int toHit, float defence, bool attackerAgain, bool defenderAgain, int[] draws)
    {
        var (hits, stopped) = HitRolls.Roll(1, toHit, defence, attackerAgain, defenderAgain, Dice.Rolling(draws));
        return $"{hits} hits, {stopped} stopped";
    }

    [Test]
    public void EveryRollCounts() =>
        Assert.That(HitRolls.Roll(3, 60, 0.5f, false, false, Dice.Rolling(20, 45, 80)), Is.EqualTo((1, 1)));
}
