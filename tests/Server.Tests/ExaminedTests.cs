namespace Korvessa.Tests;

/// <summary>Whatever a game says of its warband, others meet only what the rules can make of it.</summary>
public class ExaminedTests
{
    const int Captain = 0, Fencer = 1;

    World world = null!;
    string honest = "";

    [OneTimeSetUp]
    public void Found()
    {
        world = DataWorld.Make();
        honest = Json.Write(DataWorld.Found(world, "vandmark", seed: 7, size: 7).CopyToApiData());
    }

    [OneTimeTearDown]
    public void End() => world.Dispose();

    /// <summary>What others get of it, and where it stands.</summary>
    string Shown(Action<WarbandApiData> lie)
    {
        var warband = Json.Read<WarbandApiData>(honest);
        lie(warband);
        var seen = Examined.Of(world, Json.Read<WarbandApiData>(Json.Write(warband)));
        return $"{seen.Name}, {seen.Rating}, {seen.Power}: {seen.Offered}";
    }

    static void Each(WarbandApiData warband, Action<CharacterData> change) => warband.characters.ForEach(change);

    static readonly (string what, Action<WarbandApiData> lie)[] lies =
    [
        ("nobody whose death would matter", warband => Each(warband, warrior => warrior.type = WarriorType.Creature)),
        ("people of all factions", warband => Each(warband, warrior => warrior.warband = WarbandType.All)),
        ("people of no race", warband => Each(warband, warrior => warrior.race = "")),
        ("a rage that was never caught", warband => Each(warband, warrior => warrior.mentalState = MentalState.Frenzy | MentalState.Fear)),
        ("states that no wound leaves", warband => Each(warband, warrior => warrior.mentalHistory = [MentalState.Hatred, MentalState.Broken, (MentalState)15])),
        ("everybody a captain's watchdog", warband => Each(warband, warrior => warrior.overrideTemplate = "watchdog")),
        ("somebody else's trade", warband => Each(warband, warrior => warrior.overrideTemplate = warrior.leader ? "" : "quartermaster")),
        ("levels without lessons", warband => Each(warband, warrior => (warrior.level, warrior.points) = (99, 99))),
        ("wounds that make strong", warband => Each(warband, warrior => warrior.stats.AddHistory(Characteristic.Strength, StatHistoryType.Injury, 3, "4i"))),
        ("lessons that make weak", warband => Each(warband, warrior => warrior.stats.AddHistory(Characteristic.Leadership, StatHistoryType.SkillIncrease, -3, "x"))),
        ("the favour of a god", warband => warband.blessings = ["godsblessing", "hardtokill", ""]),
        ("a sword in each pouch", warband => Each(warband, warrior => warrior.items.pouches.ForEach(pouch => pouch.item = "human_sword_1"))),
        ("another faction's pet", warband => Each(warband, warrior => warrior.items.SetPetItem(0, "possessed_darksoul"))),
        ("a dog for those who can't handle one", warband => warband.characters[Fencer].items.SetPetItem(0, "vandmark_watchdog")),
        ("a shield on a lead", warband => Each(warband, warrior => warrior.items.pets[0] = new(ItemSlot.LeftHand, "human_shield_1"))),
        ("each lesson three times", warband => Each(warband, warrior => warrior.skills = [.. warrior.skills, .. warrior.skills, .. warrior.skills])),
        ("looks that nobody sells", warband => Each(warband, warrior => warrior.items.slots.ForEach(place => place.themeName = "invisible"))),
        ("a prize that nobody has won", warband => (warband.customIcon, warband.iconStash) = ("tournament_cup", ["tournament_cup"])),
        ("the sign of another faction", warband => (warband.customIcon, warband.iconStash) = ("anvil", ["anvil"])),
        ("signs that nobody sees", warband => (warband.name, warband.characters[0].name) = ($"\u202E{warband.name}\u200B", warband.characters[0].name.Insert(1, "\u2060"))),
        ("a name without a letter", warband => warband.name = "\u200B\u3164"),
        ("another race", warband => warband.race = "elf"),
        ("a chest for all to see", warband => (warband.gold, warband.shards, warband.saveDate, warband.visited) = (777, 777, "never", [7])),
        ("a clone", warband => warband.characters.Add(new CharacterData { id = 99, template = "watchdog", type = WarriorType.Warrior })),
        ("the dead", warband => warband.characters.Insert(1, new CharacterData { dead = true, template = "warrior" })),
    ];

    static IEnumerable<TestCaseData> Lies => lies.Select(entry => new TestCaseData(entry.lie) { TestName = $"OfLiesNothingIsLeft({entry.what})" });

    [TestCaseSource(nameof(Lies))]
    public void OfLiesNothingIsLeft(Action<WarbandApiData> lie) => Assert.That(Shown(lie), Is.EqualTo(Shown(_ => { })));

    [Test]
    public void NobodyHasLivedForEver()
    {
        var warband = Json.Read<WarbandApiData>(honest);
        Each(warband, warrior => warrior.xp = int.MaxValue);
        Assert.That(Examined.Of(world, warband).Rating, Is.Positive.And.LessThan(100_000));
    }

    /// <summary>Its own game doesn't count them, and a game may say that everybody has had this luck.</summary>
    [TestCase(MentalState.Frenzy, 1.3f)]
    [TestCase(MentalState.Fear, 1.1f)]
    [TestCase(MentalState.Stupid, 1f)]
    public void WoundsOfTheMindCountWhereWarbandsAreMatched(MentalState state, float more)
    {
        var warband = Json.Read<WarbandApiData>(honest);
        int power = Examined.Of(world, warband).Power;
        Each(warband, warrior => warrior.AddToMentalHistory(state));
        var seen = Examined.Of(world, warband);
        Assert.That((seen.OwnPower, (float)seen.Power), Is.EqualTo((power, power * more)).Using<(int own, float power)>((one, other) =>
            one.own == other.own && Math.Abs(one.power - other.power) <= 1));
    }
}
