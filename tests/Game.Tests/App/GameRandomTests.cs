namespace Korvessa.Tests;

public class GameRandomTests
{
    static int[] Draws(int seed, int count = 12)
    {
        var stream = new GameRandom(seed);
        return [.. Enumerable.Range(0, count).Select(_ => stream.Range(0, 101))];
    }

    [Test]
    public void DrawsTheNumbersThatReplaysReckonWith() =>
        Assert.That(Draws(12345), Is.EqualTo(new[] { 6, 7, 78, 51, 80, 83, 16, 74, 26, 51, 23, 39 }));

    [TestCase(int.MinValue, int.MaxValue)]
    [TestCase(-77, 77)]
    public void SeedsOfEitherSignAreAlike(int seed, int same) => Assert.That(Draws(seed, 100), Is.EqualTo(Draws(same, 100)));

    [Test]
    public void CountsOperationsAndStartsAnewWithItsSeed()
    {
        using var world = new World();
        var stream = new GameRandom(5);
        int first = stream.Range(0, 1000);
        Assert.That(stream.Range(5, 5), Is.EqualTo(5));
        stream.Range(0f, 1f);
        stream.PickCubePoints();
        stream.ClampedChance(-1, reroll: true); // always drawn twice
        Assert.That(stream.CallCount, Is.EqualTo(7));
        stream.Seed = 5;
        Assert.That((stream.CallCount, stream.Range(0, 1000)), Is.EqualTo((0, first)));
    }

    [Test]
    public void ChancesKeepTheirBorders()
    {
        using var world = new World();
        int rerolls = 0;
        GameRandom.Rerolled = () => rerolls++;
        var stream = new GameRandom(1);
        const int rolls = 20_000;
        int Passed(Func<bool> roll) => Enumerable.Range(0, rolls).Count(_ => roll());
        Assert.That(Passed(() => stream.Chance(100)), Is.EqualTo(rolls));
        Assert.That(Passed(() => stream.Chance(0)), Is.EqualTo(rolls / 101).Within(60));
        Assert.That(Passed(() => stream.ClampedChance(100, reroll: false)), Is.EqualTo(rolls * 91 / 101).Within(200));
        Assert.That(rerolls, Is.Zero);
        Assert.That(Passed(() => stream.ClampedChance(50, reroll: true)), Is.EqualTo(rolls * (1 - 50.0 / 101 * 50 / 101)).Within(250));
        Assert.That(rerolls, Is.EqualTo(rolls * 50 / 101).Within(250));
    }

    [TestCase(10, ExpectedResult = "last")] // every draw lies beyond the table
    [TestCase(-20, ExpectedResult = "first")]
    public object? TablesAreDrawnFromWithinTheirEnds(int rollMod) => new GameRandom(3)
        .ChanceFromTable([new(0, "never"), new(5, "first"), new(5, "last")], rollMod);
}
