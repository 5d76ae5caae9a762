/*
 * Saves warbands with outdated, unknown or foreign content, loads them again and checks what the
 * repair takes, returns or leaves alone. Load carries a record through slot 0 and waits for its
 * attributes. The rule under test is that a thing is removed only when the content at hand shows
 * that it doesn't belong; where the template, the faction or the lists themselves are missing, the
 * record stays as it was.
 */
namespace Korvessa.Tests;

public class RepairTests
{
    /// <summary>
    /// Goes the way of the game: save, load, take the active warband, then run the world until the
    /// attributes are there. The tests must look at the warband it returns, not at the one they
    /// saved.
    /// </summary>
    static WarbandData Load(World world, WarbandData saved)
    {
        SaveData.SaveWarbandData(0, saved);
        GameController.Instance.LoadWarband(0);
        var warband = GameController.GetActiveWarband()!;
        DataWorld.Finish(world, warband.RefreshCharacterAttributes());
        return warband;
    }

    [Test]
    public void WhatHasLeftTheContentIsAllThatIsLost()
    {
        using var world = DataWorld.Make();
        var saved = DataWorld.Found(world, "vandmark", seed: 4, size: 5);
        var (captain, changed, stranger) = (saved.characters[0], saved.characters[1], saved.characters[2]);
        captain.items.SetSlotItem(ItemSlot.Head, "hat_of_last_year");
        // Firmgrip is known and stays; juggling is not, so it goes and its one point is paid back.
        captain.skills.AddRange(["firmgrip", "juggling"]);
        captain.xp = 12;
        captain.items.SetPouchItem(2, "human_healing_herb");
        changed.items.SetSlotItem(ItemSlot.RightHand, "grivnak_sword_1"); // it belongs to others now
        changed.items.SetSlotItemTheme(ItemSlot.RightHand, "gilded");
        // With the template unknown there is nothing to judge his equipment by, so even an unknown
        // hive must stay in his hand.
        stranger.template = "beekeeper";
        stranger.items.SetSlotItem(ItemSlot.RightHand, "smoking_hive");
        saved.AddItem("human_sword_1");
        saved.AddItem("hat_of_last_year");

        var warband = Load(world, saved);
        captain = warband.characters[0];
        Assert.That(captain.items.GetSlotItem(ItemSlot.Head), Is.Empty);
        Assert.That(captain.items.GetPouchItem(2), Is.EqualTo("human_healing_herb"));
        Assert.That(captain.skills, Does.Contain("firmgrip").And.Not.Contain("juggling"));
        Assert.That((captain.points, captain.level), Is.EqualTo((1, 4)), "the point comes back");

        Assert.That(warband.characters[1].items.GetSlotItem(ItemSlot.RightHand), Is.Empty);
        Assert.That(warband.GetThemeStashItem("grivnak_sword_1", "gilded"), Is.Not.Null, "its theme was paid for");
        // The unknown hat is gone from the stash, and the sword taken from the second warrior
        // isn't here either, because a themed item goes to the theme stash.
        Assert.That(warband.stash.Select(entry => entry.name), Is.EqualTo(new[] { "human_sword_1" }));

        stranger = warband.characters[2];
        Assert.That((stranger.template, stranger.items.GetSlotItem(ItemSlot.RightHand)), Is.EqualTo(("beekeeper", "smoking_hive")));
        Assert.That(stranger.IsFit, Is.False, "nobody knows how to put it on the field");
        Assert.That(warband.characters, Has.Count.EqualTo(5));
    }

    [Test]
    public void AWarbandWhoseFactionHasLeftTheContentWaitsForIt()
    {
        using var world = DataWorld.Make();
        var saved = DataWorld.Found(world, "vandmark", seed: 4, size: 5);
        saved.type = "beekeepers";
        // ToArray writes the texts down before loading, so the comparison is with the people as
        // they were saved.
        var people = saved.characters.Select(warrior => Json.Write(warrior)).ToArray();
        var warband = Load(world, saved);
        Assert.That(warband.characters.Select(warrior => Json.Write(warrior)), Is.EqualTo(people));
        Assert.That(warband.IsValid(), Is.False, "nobody knows how to put them on the field");
    }

    [Test]
    public void OldRecordsAreBroughtUpToDate()
    {
        using var world = DataWorld.Make();
        // An early record: marks in the name, no version, ids missing or -1, eight attributes, no
        // places for items, and a ghoul without any equipment.
        var saved = Json.Read<WarbandData>("""
            {"name":"The: Old, Guard!","type":"undead","shards":12,"stash":[],"characters":[
            {"template":"necromancer","leader":true,"warband":16,"race":"human","id":-1,"stats":{"stat":[4,25,25,25,12,35,1,65]},"items":{"slots":[],"pouches":[{"item":"human_ale"}]}},
            {"template":"usher","warband":16,"dead":true,"items":{"slots":[{"slotType":1,"item":"undead_livery_1","themeName":""},{"slotType":3,"item":"human_sword_1","themeName":"gilded"}]}},
            {"template":"ghoul","warband":16,"race":"ghoul"}]}
            """);
        var warband = Load(world, saved);
        Assert.That(warband.name, Is.EqualTo("The Old Guard"));
        // The old shards move to the total and leave 0 to spend from, and the highest count is
        // that of the two living.
        Assert.That((warband.totalShards, warband.shards, warband.highestCharacterCount), Is.EqualTo((12, 0, 2)));
        Assert.That(warband.characters.Select(warrior => warrior.id), Is.EqualTo(new[] { 0, 1 }), "the dead were buried, once");
        // The dead usher's gilded sword is kept, while his livery without a theme goes nowhere, as
        // the empty stash below shows.
        Assert.That(warband.themeStash.Select(entry => (entry.name, entry.themeName)), Is.EqualTo(new[] { ("human_sword_1", "gilded") }));
        Assert.That(warband.stash, Is.Empty);
        var (steward, ghoul) = (warband.characters[0], warband.characters[1]);
        // Short lists are filled up, eight attributes to eleven and one pouch to four, and what
        // was in them keeps its place.
        Assert.That((steward.stats.stat.Count, steward.items.slots.Count, steward.items.pouches.Count), Is.EqualTo((11, 4, 4)));
        Assert.That(steward.items.GetPouchItem(0), Is.EqualTo("human_ale"));
        // A ghoul who came with nothing receives the claws and the skin of his kind.
        Assert.That(ghoul.items.GetSlotItem(ItemSlot.RightHand), Is.EqualTo("ghoul_claws"));
        Assert.That(ghoul.items.GetSlotItem(ItemSlot.Armour), Does.StartWith("ghoul_unarmoured_"));
    }

    [TestCase(false, ExpectedResult = "first_night soup_bowl tournament_cup")] // perhaps the player is on a train
    [TestCase(true, ExpectedResult = "soup_bowl tournament_cup")]
    public string KeepsTheIcons(bool serverHasAnswered)
    {
        using var world = DataWorld.Make();
        // An account that is there counts as the server's answer. It lists just the cup, so
        // first_night goes, while soup_bowl stays without being listed. The face of last year is
        // dropped in both cases, since it isn't in the content.
        if (serverHasAnswered) AccountData.Account = new AccountData { account_id = 3, icons = [new() { asset = "tournament_cup" }] };
        var warband = DataWorld.Found(world, "undead", seed: 1, size: 1);
        warband.iconStash.AddRange(["first_night", "soup_bowl", "tournament_cup", "face_of_last_year"]);
        return string.Join(' ', Load(world, warband).iconStash);
    }

    [Test]
    public void WithoutItsListsTheGameTakesNothingAway()
    {
        string[] people;
        var files = new MemoryStorage();
        using (var world = DataWorld.Make(files))
        {
            var warband = DataWorld.Found(world, "witchhunters", seed: 8, power: 300);
            warband.AddItem("human_sword_1");
            SaveData.SaveWarbandData(0, warband);
            // Kept as text, so that it outlives the first world.
            people = [.. warband.characters.Select(warrior => Json.Write(warrior.items) + Json.Write(warrior.skills))];
        }
        // The second world has the same storage but just the bundle of warbands, without the lists
        // of items and skills. An unknown name proves nothing there, and removing it would empty
        // the player's warband. The steps that follow are set up by hand, and the templates must
        // be loaded before the warband.
        using (var world = new World { storage = files, bundles = RealContent.Bundles("warbands") })
        {
            QN.Tech.FileSystem.Initialise(new QN.Platform.GenericFS());
            WarbandTemplate.Init();
            DataWorld.Finish(world, WarbandTemplate.Instance.PreloadTemplates());
            GameController.Instance.LoadWarband(0);
            var warband = GameController.GetActiveWarband()!;
            Assert.That(warband.characters.Select(warrior => Json.Write(warrior.items) + Json.Write(warrior.skills)), Is.EqualTo(people));
            Assert.That(warband.GetItemCount("human_sword_1"), Is.EqualTo(1));
        }
    }

    [Test]
    public void TheComputersOpponentsMayKeepWhatTheyDraw()
    {
        using var world = DataWorld.Make();
        // Seeded once, so the forty warbands differ from each other but are the same in each run.
        GameController.Instance.rand.Seed = 1;
        for (int i = 0; i < 40; i++)
        {
            var rivals = WarbandTemplate.Instance.CreateAIWarband(4, GameController.GetRNG());
            string before = string.Join('\n', rivals.characters.Select(warrior => Json.Write(warrior.items)));
            // The refresh would take away what a warrior may not carry, so unchanged items mean
            // that the draw for rivals keeps to the rules that players are held to.
            foreach (var warrior in rivals.characters) WarbandData.RefreshCharacterData(rivals.GetTemplate()!, warrior, refund: false, GameController.GetRNG(), rivals);
            Assert.That(string.Join('\n', rivals.characters.Select(warrior => Json.Write(warrior.items))), Is.EqualTo(before));
        }
    }
}
