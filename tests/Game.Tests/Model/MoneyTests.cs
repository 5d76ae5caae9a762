/*
 * Pins down the game's prices and pay: shards into gold, rewards after wages, the cost of a
 * newcomer, and what the tavern and the shop offer. The plain sums are checked with fixed numbers,
 * where rounding and the order of the steps decide the last digit. Tavern and shop draw at random,
 * so they are run over seeds or factions and held to limits, except where fixed dice make one
 * price certain.
 */
using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

public class MoneyTests
{
    /// <summary>
    /// The worth doesn't grow in proportion: one shard brings 50, but ten bring 254 and not 500.
    /// </summary>
    [TestCase(0, ExpectedResult = 0)]
    [TestCase(1, ExpectedResult = 50)]
    [TestCase(5, ExpectedResult = 128)]
    [TestCase(10, ExpectedResult = 254)]
    public int ShardsAreWorth(int shards) => Shards.ToGold(shards);

    /// <summary>
    /// What follows the last dot names the file, a name without dots is taken whole, and an empty
    /// one falls back to korvessa.
    /// </summary>
    [TestCase("a.b.c", ExpectedResult = "products_c")]
    [TestCase("whole", ExpectedResult = "products_whole")]
    [TestCase("", ExpectedResult = "products_korvessa")]
    public string GoodsOf(string application) => ProductCatalogue.GetProductFile(application);

    /// <summary>
    /// One warrior leaves half: 67 gives 33.5, which goes up to 34, and 101 gives 50.5, which goes
    /// down to 50.
    /// </summary>
    [TestCase(67, 1, ExpectedResult = 34)]
    [TestCase(101, 1, ExpectedResult = 50)] // halves go to the even neighbour
    [TestCase(25, 3, ExpectedResult = 11)] // in double precision it would be 12
    public int IsLeftAfterWages(int gross, int warriors) => Shards.NetReward(gross, warriors);

    /// <summary>
    /// Three living people at 25 make 75; the dead elf adds nothing to that. The leader's book
    /// takes off a tenth, 67.5, rounded to 68. The dwarf's surcharge then doubles the rounded price
    /// to 136; doubling first would give 150 and end at 135.
    /// </summary>
    [TestCase(3, "", "human", ExpectedResult = 75)]
    [TestCase(3, "halfling_cook_book", "human", ExpectedResult = 68)]
    [TestCase(3, "halfling_cook_book", "dwarf", ExpectedResult = 136)] // who remembers the elf, though it is dead
    public int AskedByANewcomer(int people, string leaderHas, string race)
    {
        var warband = new WarbandData { characters = [.. Enumerable.Range(0, people).Select(i => new CharacterData { leader = i == 0 })] };
        warband.characters.Add(new CharacterData { race = "elf", dead = true });
        warband.characters[0].items.SetPouchItem(0, leaderHas);
        var newcomer = new WarriorTemplateData { id = "cook", cost = 25, race = race };
        return HirePool.WithSurcharge(warband, newcomer, HirePool.CalculateGoldCost(warband, newcomer));
    }

    [Test]
    public void TheTavernKeepsToItsLimits()
    {
        using var world = DataWorld.Make();
        for (int seed = 0; seed < 200; seed++)
        {
            var warband = DataWorld.Found(world, "vandmark", seed, size: 7);
            var template = warband.GetTemplate()!;
            HirePool.GenerateCharacters(warband, new GameRandom(seed));
            Assert.That(warband.Hires, Has.Count.EqualTo(4));
            // The limit of a kind holds for those already in the warband and those waiting in the
            // tavern together, so hiring all four can't break it.
            foreach (var kind in warband.characters.Concat(warband.Hires).GroupBy(warrior => warrior.ActiveTemplate))
                Assert.That(kind.Count(), Is.LessThanOrEqualTo(template.GetWarriorTemplate(kind.Key)!.limit), $"{kind.Key}, seed {seed}");
            // One hired sword may wait for each warrior beyond the third, and at most four, the
            // size of the tavern: five warriors allow two. It is an upper bound, so fewer are
            // fine.
            int hired = Math.Min(4, Math.Max(0, warband.GetCharacterCount(WarriorType.Warrior) - 3));
            Assert.That(warband.Hires.Count(warrior => warrior.type == WarriorType.HiredSword), Is.LessThanOrEqualTo(hired));
        }
    }

    /// <summary>In every faction somebody waits there whom four can pay from one evening's gold; hired swords come from the fifth warrior on.</summary>
    [TestCase(1, 0)]
    [TestCase(4, 0)]
    [TestCase(5, 1)]
    [TestCase(6, 2)]
    public void SomebodyPlainIsAlwaysInTheTavern(int people, int swords)
    {
        using var world = DataWorld.Make();
        foreach (var type in WarbandTemplate.GetWarbands())
        {
            var faction = WarbandTemplate.Instance.GetWarbandTemplate(type)!;
            var warband = new WarbandData
            {
                type = WarbandTemplate.GetWarbandStringFromType(type), characters = [.. Enumerable.Range(0, people).Select(_ => new CharacterData())],
            };
            HirePool.GenerateCharacters(warband, new GameRandom(people));
            // Four times the cost within 80 means a cost of at most 20. The cheap candidate is
            // expected in the first place of the list, not just somewhere in it.
            Assert.That(4 * faction.GetWarriorTemplate(warband.Hires[0].ActiveTemplate)!.cost, Is.LessThanOrEqualTo(80), warband.type);
            Assert.That(warband.Hires.Count(candidate => candidate.type == WarriorType.HiredSword), Is.EqualTo(swords), warband.type);
        }
    }

    /// <summary>What costs 100 elsewhere.</summary>
    [TestCase("sword", 0, 3, ExpectedResult = 133)] // rare: each warrior adds a tenth of the price so far
    [TestCase("sword", 0, 0, ExpectedResult = 100)]
    [TestCase("sword", 100, 3, ExpectedResult = 100)] // common
    [TestCase("consumable", 0, 3, ExpectedResult = 100)]
    public int TheShopAsks(string type, int rarity, int people)
    {
        using var world = new World();
        var warband = new WarbandData { type = "grivnak", characters = [.. Enumerable.Range(0, people).Select(_ => new CharacterData())] };
        var item = new ItemManifestEntry { type = type, cost = 100, rarity = rarity, warbands = WarbandType.Grivnak };
        // Fixed dice and a manifest of one item leave the price as the thing under test. The
        // surcharge compounds: 100, 110, 121, 133.1, cut to 133.
        ShopRoll.Fill(warband, new WarbandTemplateData(), new ItemManifest { entries = [item] }, includeAll: true, Dice.Rolling(50, 50));
        // Single throws unless exactly one offer came out, so an item that was filtered away fails
        // here too.
        return warband.ShopContents.Single().cost;
    }

    [Test]
    public void TheShopSellsOnlyWhatSomebodyMayUse()
    {
        using var world = DataWorld.Make();
        var warband = DataWorld.Found(world, "grivnak", seed: 2);
        var manifest = Equipment.GetItemManifest()!;
        for (int seed = 0; seed < 50; seed++)
        {
            // Restock draws from the game's shared generator, which is set anew for each round so
            // that a failing seed can be run again.
            GameController.Instance.rand.Seed = seed;
            ShopRoll.Restock(warband, GameController.GetRNG());
            Assert.That(warband.ShopContents, Has.Count.InRange(15, 60));
            Assert.That(warband.ShopContents, Is.Ordered.Descending.By(nameof(ShopItemData.cost)));
            foreach (var offer in warband.ShopContents)
            {
                var entry = manifest.GetEntry(offer.name)!;
                Assert.That(entry.rarity, Is.GreaterThan(0), $"{offer.name} is for nobody's money");
                // The lower bound of half the list price holds for the plain look; offers with
                // another theme are let through.
                Assert.That(offer.themeName != "default" || offer.cost >= entry.cost / 2, offer.name);
                // An item of other factions may be on sale if it names templates of its own that
                // may use it.
                Assert.That((entry.warbands & WarbandType.Grivnak) != 0 || entry.includeTemplates != "", offer.name);
            }
        }
    }
}
