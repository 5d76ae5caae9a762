namespace Korvessa.Tests;

/// <summary>Books and candles do their good once, and only to those whom it helps.</summary>
public class MagicItemTests
{
    [TestCase("street_wizard", "wizard_notebook", ExpectedResult = "one more spell, used up")]
    [TestCase("apprentice", "wizard_notebook", ExpectedResult = "no more spells, still there")]
    [TestCase("apprentice", "candle_of_company", ExpectedResult = "no more spells, used up, company")]
    [TestCase("apprentice", "human_rope", ExpectedResult = "no more spells, still there")]
    public string WhatIsTaken(string kind, string item)
    {
        using var world = DataWorld.Make();
        var warband = GameController.Instance.activeWarband = DataWorld.Found(world, "undead", seed: 1, size: 1);
        var warrior = warband.AddCharacter(warband.GetTemplate()!.GenerateCharacter(kind, new GameRandom(1)));
        int known = warrior.skills.Count;
        warrior.items.SetPouchItem(1, item);
        string? told = MagicItems.Use(warband, warrior, item, new GameRandom(1));
        Assert.That(told == null, Is.EqualTo(warrior.items.HasItem(item)), "the player hears of what is gone");
        return string.Join(", ", new[] { warrior.skills.Count == known ? "no more spells" : "one more spell", warrior.items.HasItem(item) ? "still there" : "used up" }.Concat(warband.blessings));
    }
}
