/*
 * Founds warbands through DataWorld.Found and checks what the draw has to keep: power near the
 * target, a fitting first location, repeatability by seed and names that can be told apart. The
 * last test goes a level lower: it writes a small bundle of its own, reads the records back into a
 * template and generates warriors from that, so its expected texts hang on the order of the draws
 * and not on the game's own lists of names.
 */
namespace Korvessa.Tests;

public class FoundingTests
{
    [TestCase("vandmark", 90)]
    [TestCase("grivnak", 250)]
    [TestCase("undead", 250)]
    [TestCase("witchhunters", 700)]
    public void ComesCloseToThePower(string faction, int power)
    {
        using var world = DataWorld.Make();
        for (int seed = 0; seed < 10; seed++)
        {
            var warband = DataWorld.Found(world, faction, seed, power: power);
            // A quarter of the target is allowed either way, ends included: for 90 that is 67.5 to
            // 112.5, for 700 it is 525 to 875.
            Assert.That(warband.GetTotalPowerLevel(), Is.EqualTo(power).Within(0.25f * power), $"seed {seed}");
            Assert.That(warband.IsValid());
            // A good total could still hide a warrior who counts for nothing, so each one is
            // looked at alone.
            Assert.That(warband.characters, Is.All.Matches<CharacterData>(warrior => warrior.GetPowerLevel() > 0));
        }
    }

    /// <summary>Whoever makes new warriors stronger has to look at the places too, or new players skip half of them.</summary>
    [TestCase("vandmark")]
    [TestCase("grivnak")]
    [TestCase("undead")]
    [TestCase("witchhunters")]
    public void ThreeNewWarriorsBeginTheCampaignAtItsBeginning(string faction)
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        for (int seed = 0; seed < 20; seed++)
            Assert.That(Scenario.GetClosestLocation(DataWorld.Found(world, faction, seed, size: 3)), Is.InRange(4, 8), $"seed {seed}");
    }

    [Test]
    public void TheSameSeedGivesTheSameWarband()
    {
        string[] first;
        using (var world = DataWorld.Make()) first = [.. DataWorld.Tell(DataWorld.Found(world, "undead", seed: 3, power: 500))];
        using (var world = DataWorld.Make())
        {
            // Time passes and another warband is founded first, so a draw that leaned on the clock
            // or on a generator left over from earlier calls would show here.
            world.Run(seconds: 12);
            DataWorld.Found(world, "undead", seed: 4);
            Assert.That(DataWorld.Tell(DataWorld.Found(world, "undead", seed: 3, power: 500)), Is.EqualTo(first));
        }
    }

    /// <summary>Whoever reads two names in one fight has to know at once who is who.</summary>
    [Test]
    public void NoTwoNamesOfAWarbandBeginAlike()
    {
        using var world = DataWorld.Make();
        // The slice compares two letters, case included, so Marla and Marven would clash; a name
        // of one letter would make it throw.
        foreach (string faction in WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType))
            for (int seed = 0; seed < 5; seed++)
                Assert.That(DataWorld.Found(world, faction, seed).characters.Select(warrior => warrior.name[..2]), Is.Unique, $"{faction} {seed}");
    }

    /// <summary>The order of the draws is part of old replays: this warrior was drawn when the game was young.</summary>
    [Test]
    public void AWarriorIsDrawnAsEver()
    {
        var bundle = new BundleWriter("small");
        bundle.AddRecord("names", new NameData { firstStart = ["Ol", "Mar", "Ti"], firstEnd = ["la", "ven"], lastStart = ["Kett", "Drum"], lastEnd = ["el", "ock"] });
        // Entry i has the red value i/255 and is printed as i further down, so the 3 0 4 that ends
        // the first expected line stands for the entries 3, 0 and 4.
        bundle.AddRecord("cloth", new WarriorColours { colours = [.. Enumerable.Range(0, 9).Select(i => new Color(i / 255f, 0, 0))] });
        var source = new BundleSource();
        source.Add(bundle);
        using var world = new World { bundles = source };
        // An empty equipment set stands beside the filled one, which is how the second expected
        // warrior comes to have four empty places.
        var kind = new WarriorTemplateData
        {
            id = "brewer", race = "human",
            names = (NameData)source.Read("small", "names")!, colours = (WarriorColours)source.Read("small", "cloth")!, hairColours = (WarriorColours)source.Read("small", "cloth")!,
            headSettings = new HeadSettings { heads = [new() { chance = 30 }, new() { chance = 70 }, new() { chance = 50 }], hairChances = [10, 20, 30, 40] },
            stats = [.. Enum.GetValues<Characteristic>().Where(stat => stat >= 0).Select(stat => new StatTemplateData { stat = stat, min = 10, max = 40 })],
            equipment = [new(), new() { slots = [new(ItemSlot.Head, "cap,hood,hat"), new(ItemSlot.Armour), new(ItemSlot.LeftHand, "jug"), new(ItemSlot.RightHand, "ladle,spoon")] }],
        };
        // One generator serves the three warriors in turn, so a draw added, dropped or moved in
        // Generate shifts what comes after it, later warriors included.
        var random = new GameRandom(12345);
        var warriors = Enumerable.Range(0, 3).Select(_ => kind.Generate(random)).Select(warrior =>
            $"{warrior.name}, head {warrior.head}, hair {warrior.hair}, {string.Join(' ', warrior.stats.stat)}, "
            + $"{string.Join(' ', warrior.items.slots.Select(place => place.item == "" ? "-" : place.item))}, {string.Join(' ', warrior.customColors.Select(colour => colour.r))}");
        Assert.That(warriors, Is.EqualTo(new[]
        {
            "Olla Drumock, head 2, hair 3, 15 18 25 17 22 16 32 10 14 15 0, cap - jug spoon, 3 0 4",
            "Marven Drumock, head 2, hair 3, 22 31 16 26 25 17 17 33 10 15 0, - - - -, 4 4 6",
            "Marla Kettock, head 1, hair 2, 36 36 29 29 23 25 15 10 26 15 0, cap - jug ladle, 0 3 3",
        }));
    }
}
