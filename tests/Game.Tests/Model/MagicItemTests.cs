/*
 * Uses books, candles and maps on a warrior of a freshly founded warband and looks at what is left
 * of them. The warband is made the active one before MagicItems.Use is called, and the item lies
 * in pouch 1 of the warrior who uses it. Use answers with a text when the item is gone and with
 * null when it is still there.
 */
namespace Korvessa.Tests;

/// <summary>Books and candles do their good once, and only to those whom it helps.</summary>
public class MagicItemTests
{
    [TestCase("street_wizard", "wizard_notebook", ExpectedResult = "one more spell, used up")]
    [TestCase("apprentice", "wizard_notebook", ExpectedResult = "no more spells, still there")]
    [TestCase("apprentice", "candle_of_company", ExpectedResult = "no more spells, used up, company")]
    [TestCase("apprentice", "map_of_korvessa", ExpectedResult = "no more spells, used up")]
    [TestCase("apprentice", "human_rope", ExpectedResult = "no more spells, still there")]
    public string WhatIsTaken(string kind, string item)
    {
        using var world = DataWorld.Make();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "undead", seed: 1, size: 1);
        var warrior = warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter(kind, new GameRandom(1)));
        // Counted before the item is used, since learning a spell adds to this same list.
        int known = warrior.skills.Count;
        warrior.items.SetPouchItem(1, item);
        string? told = MagicItems.Use(warband, warrior, item, new GameRandom(1));
        Assert.That(told == null, Is.EqualTo(warrior.items.HasItem(item)), "the player hears of what is gone");
        // Blessings of the warband are added at the end, so the candle's "company" shows there and
        // a blessing that nobody expected would fail the other cases.
        return string.Join(", ", new[] { warrior.skills.Count == known ? "no more spells" : "one more spell", warrior.items.HasItem(item) ? "still there" : "used up" }.Concat(warband.blessings));
    }

    [TestCase("linen_ledger", "wakingbell")]
    [TestCase("mended_psalter", "mending")]
    public void ABookSaysForWhomItIsWritten(string book, string spell)
    {
        using var world = DataWorld.Make();
        var request = Equipment.GetItemDataAsync(book)!;
        // The item data arrives while the world runs, so Asset may be read only after the request
        // is done.
        Assert.That(world.RunUntil(() => request.IsDone, seconds: 5));
        Assert.That(request.Asset!.Info, Has.Some.Contains(Localisation.GetString("t.skills.name." + spell)));
    }

    [Test]
    public void ASecondMapOfTheCityWaitsUntilTheFirstHasLedToABattle()
    {
        using var world = DataWorld.Make();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "undead", seed: 1, size: 1);
        var warrior = warband.characters[0];
        // No battle is fought between the two rounds. The first map is used up and leaves a count
        // of 0; the second leaves the warrior's pouch too, but the warband still counts 1, so it
        // was put by and not wasted.
        foreach (int kept in new[] { 0, 1 })
        {
            warrior.items.SetPouchItem(1, "map_of_korvessa");
            MagicItems.Use(warband, warrior, "map_of_korvessa", new GameRandom(1));
            Assert.That(warband.canPickMission);
            Assert.That(warband.GetItemCount("map_of_korvessa"), Is.EqualTo(kept));
            Assert.That(warrior.items.HasItem("map_of_korvessa"), Is.False);
        }
    }
}
