namespace Korvessa.Tests.Battle;

public class TurnSortTests
{
    /// <summary>Letters are as quick as their digit says. What happens to equals is part of the rules, for replays need it.</summary>
    [TestCase("a5 b5", ExpectedResult = "a5 b5")]
    [TestCase("a5 b5 c7", ExpectedResult = "c7 b5 a5")] // three are swapped pair by pair
    [TestCase("a5 b5 c7 d5", ExpectedResult = "c7 a5 b5 d5")] // up to sixteen keep the order of equals
    [TestCase("a1 b2 c1 d2 e1 f2 g1 h2 i1 j2 k1 l2 m1 n2 o1 p2", ExpectedResult = "b2 d2 f2 h2 j2 l2 n2 p2 a1 c1 e1 g1 i1 k1 m1 o1")]
    public string Quickest(string warriors)
    {
        var list = warriors.Split(' ').ToList();
        TurnSort.Sort(list, (a, b) => b[1].CompareTo(a[1]));
        return string.Join(' ', list);
    }

    /// <summary>The class library sorts alike today. Should it ever sort otherwise, this test may go; ours may not change.</summary>
    [Test]
    public void LargeCrowdsAreSortedAsTheyAlwaysWere()
    {
        var random = new GameRandom(5);
        for (int count = 17; count < 200; count += 9)
        {
            List<(int speed, int number)> ours = [.. Enumerable.Range(0, count).Select(number => (random.Range(0, 12), number))];
            List<(int speed, int number)> library = [.. ours];
            TurnSort.Sort(ours, (a, b) => b.speed.CompareTo(a.speed));
            library.Sort((a, b) => b.speed.CompareTo(a.speed));
            Assert.That(ours, Is.EqualTo(library));
        }
    }
}
