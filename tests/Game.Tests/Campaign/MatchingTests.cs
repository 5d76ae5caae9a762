namespace Korvessa.Tests.Campaign;

public class MatchingTests
{
    [TestCase(0, ExpectedResult = 200)]
    [TestCase(4, ExpectedResult = 208)]
    [TestCase(-4, ExpectedResult = 160)]
    [TestCase(60, ExpectedResult = 220)]
    [TestCase(-60, ExpectedResult = 100)]
    public int WhoeverLosesMeetsWeakerOnes(int winRate) => Matching.PowerFor(200, winRate);

    [Test]
    public void LuckCanTurnAfterAnyStreak()
    {
        var warband = new WarbandData();
        for (int battle = 0; battle < 60; battle++) warband.WinRate++;
        for (int battle = 0; battle < Matching.MostStreak + 1; battle++) warband.WinRate--;
        Assert.That(Matching.PowerFor(200, warband.WinRate), Is.LessThan(200));
    }
}
