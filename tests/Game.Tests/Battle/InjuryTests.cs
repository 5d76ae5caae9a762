namespace Korvessa.Tests.Battle;

/// <summary>What becomes of those who fall. Only the player's own warriors feel it afterwards.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class InjuryTests : IDisposable
{
    readonly Muster muster = new("plain plain", "plain plain", isPlayed: true);
    readonly Character warrior;
    readonly InjuryResolver resolver;

    public InjuryTests() => (warrior, resolver) = (muster.Tall.characters[0], muster.Battle.Get<InjuryResolver>()!);

    public void Dispose() => muster.Dispose();

    BattleResult Report => muster.Tall.warbandData.GetBattleResult(warrior.data.id);

    /// <summary>Has the injuries' own stream begin with this draw from the table, then with others that a test may name.</summary>
    void Draw(int place, int sum, params int[] then) => resolver.GetRNG().Seed =
        Dice.Seed(stream => stream.Range(0, sum) == place && Array.TrueForAll(then, draw => stream.Range(0, 101) == draw));

    static string Stats(CharacterData record) =>
        string.Join(' ', record.stats.history.Select(change => $"{change.stat} {change.amount} \"{change.data}\""));

    // The table's weights add up to 65.
    [TestCase(0, 50, ExpectedResult = "misses 1, Stupid")]
    [TestCase(0, 51, ExpectedResult = "misses 1")]
    [TestCase(5, ExpectedResult = "misses 1, Move -1 \"1i\"")]
    [TestCase(20, ExpectedResult = "misses 1, Wounds -1 \"5i\"")]
    [TestCase(35, 75, ExpectedResult = "misses 1")]
    [TestCase(35, 76, ExpectedResult = "misses 0")]
    [TestCase(59, ExpectedResult = "misses 0, Frenzy")]
    [TestCase(64, ExpectedResult = "misses 0, Fear")]
    public string AnInjury(int place, params int[] then)
    {
        Draw(place, 65, then);
        resolver.ResolveInjuryResult(Report, warrior);
        Assert.That((Report.injuries.Count, Report.missBattles), Is.EqualTo((place == 0 && then[0] <= 50 ? 2 : 1, warrior.data.injury)));
        string[] parts = [$"misses {warrior.data.injury}", Stats(warrior.data), .. warrior.data.mentalHistory.Select(state => $"{state}")];
        return string.Join(", ", parts.Where(part => part != ""));
    }

    [Test]
    public void WhoeverHasNoMindToLoseIsWell()
    {
        warrior.AddAbility(new SimpleBoolAbility { key = Question.Psych, value = false });
        Draw(59, 65);
        resolver.ResolveInjuryResult(Report, warrior);
        Assert.That((Report.injuries.Count, Report.recovery.Count, warrior.data.mentalHistory.Count), Is.EqualTo((0, 1, 0)));
    }

    [Test]
    public void AFateIsDrawnOnceUnlessItIsSettled()
    {
        warrior.HitPoints = -5;
        resolver.forcedResult = BaseResult.Recovered;
        int draws = resolver.GetRNG().CallCount;
        Assert.That(resolver.ResolveOutOfAction(muster.Small.characters[0]), Is.EqualTo(BaseResult.Recovered));
        Assert.That(resolver.GetRNG().CallCount, Is.EqualTo(draws));
        resolver.forcedResult = BaseResult.Invalid;
        Assert.That(resolver.ResolveOutOfAction(muster.Small.characters[0]), Is.Not.EqualTo(BaseResult.None));
        Assert.That(resolver.GetRNG().CallCount, Is.EqualTo(draws + 1));
    }

    /// <summary>A pet that dies is gone from the warband. A creature that somebody called has never been in it.</summary>
    [TestCase(true, ExpectedResult = "")]
    [TestCase(false, ExpectedResult = "hound")]
    public string TheDeathOfABeast(bool isPet)
    {
        warrior.data.items.SetPetItem(0, "hound");
        var beast = muster.Tall.characters[1];
        beast.data.type = WarriorType.Creature;
        beast.Host.Add(new Creature(warrior, isPet));
        beast.MeetFate(BaseResult.Dead);
        return warrior.data.items.GetPetItem(0);
    }

    [TestCase(100, 100, ExpectedResult = 1)]
    [TestCase(159, 100, ExpectedResult = 1)]
    [TestCase(161, 100, ExpectedResult = 0)]
    [TestCase(100, 110, ExpectedResult = 1)]
    [TestCase(100, 330, ExpectedResult = 4)]
    [TestCase(100, 9000, ExpectedResult = 11)]
    public int SurvivingTheMightyTeaches(int rating, int opponents) => Ratings.ForSurviving(rating, opponents, underdogMod: 10, overdogMod: 60);

    [TestCase(100, 119, ExpectedResult = false)]
    [TestCase(100, 120, ExpectedResult = true)]
    [TestCase(100, 100, ExpectedResult = false)]
    public bool AStreetTooDangerous(int power, int needed) => Ratings.IsLocked(power, needed, unlockMod: 20);
}
