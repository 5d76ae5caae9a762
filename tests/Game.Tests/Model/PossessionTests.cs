namespace Korvessa.Tests;

/// <summary>What a ritual makes of a warrior stands in the record before anybody sees it.</summary>
public class PossessionTests
{
    World world = null!;
    WarbandData warband = null!;

    [SetUp]
    public void Found()
    {
        world = DataWorld.Make();
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1, size: 3);
        (warband.stash, warband.themeStash) = ([], []);
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    static SkillData Table(string id, params (string word, int weight)[] outcomes) => new()
    {
        id = id, type = SkillType.Possession, unlocks = [.. outcomes.Select(outcome => new UnlockData { data = outcome.word, value = outcome.weight })],
    };

    static readonly SkillTreeData tree = new()
    {
        type = SkillTreeType.Possession, skills =
        [
            Table("lessergift", ("clovenHoofs", 1)), Table("greatergift", ("greatclaw", 1)),
            new() { id = "clovenhoofs" }, new() { id = "greatclaw" }, new() { id = "possessed" },
        ],
    };

    PossessionResult Perform(CharacterData warrior, bool isSaved, params (string word, int weight)[] outcomes) =>
        new Possession(warband, warrior, tree, new GameRandom(7)).Perform(Table("ritual", outcomes), isSaved);

    [TestCase(false, ExpectedResult = true)]
    [TestCase(true, ExpectedResult = false)]
    public bool DeathTurnsBackFromTheBlessed(bool isSaved)
    {
        Assert.That(Perform(warband.characters[1], isSaved, ("nothing", 0), ("death", 1)), Is.EqualTo(PossessionResult.Death));
        return warband.characters[1].dead;
    }

    [Test]
    public void TwoGiftsAreAllThatThereAre()
    {
        var warrior = warband.characters[1];
        warrior.items.SetSlotItem(ItemSlot.LeftHand, "human_shield_1");
        warrior.items.SetSlotItemTheme(ItemSlot.LeftHand, "gilded");
        var results = Enumerable.Range(0, 3).Select(_ => Perform(warrior, false, ("darkgift", 1))).ToList();
        Assert.That(results, Is.EqualTo(new[] { PossessionResult.DarkGift, PossessionResult.DarkGift, PossessionResult.Nothing }));
        Assert.That(warrior.skills, Is.SupersetOf(new[] { "lessergift", "clovenhoofs", "greatergift", "greatclaw" }));
        Assert.That((warrior.items.GetSlotItem(ItemSlot.LeftHand), warrior.items.GetSlotItemTheme(ItemSlot.LeftHand)), Is.EqualTo(("possessed_great_claw", "default")));
        Assert.That(warband.GetThemeStashItem("human_shield_1", "gilded"), Is.Not.Null, "the look was paid for");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void ADarkSoulFollowsWhoeverCanLeadIt(bool somebodyCan)
    {
        foreach (var other in warband.characters) other.Unlocks.Remove("pet");
        if (somebodyCan) warband.characters[2].Unlocks.Add("pet");
        warband.characters[1].items.SetPouchItem(0, "human_rope");
        Perform(warband.characters[1], false, ("darksoul", 1));
        Assert.That((warband.characters[1].dead, warband.GetItemCount("human_rope")), Is.EqualTo((true, 1)));
        Assert.That((warband.characters[2].items.GetPetItem(0), warband.GetItemCount("possessed_darksoul")),
            Is.EqualTo(somebodyCan ? ("possessed_darksoul", 0) : ("", 1)));
    }

    [Test]
    public void WhoeverSharesHisBodyIsStronger()
    {
        var warrior = warband.characters[1];
        int attacks = warrior.stats.Get(Characteristic.Attacks), wounds = warrior.stats.Get(Characteristic.Wounds);
        Perform(warrior, false, ("possessed", 1));
        Assert.That((warrior.stats.Get(Characteristic.Attacks) - attacks, warrior.stats.Get(Characteristic.Wounds) - wounds), Is.EqualTo((1, 3)));
        Assert.That(warrior.items.slots, Has.All.Matches<SlotData>(place => place.IsEmpty));
    }
}
