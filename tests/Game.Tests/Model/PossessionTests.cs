/*
 * Performs rituals on warriors and reads the outcome from their records: death, gifts, pets, lost
 * equipment and changed attributes. Found builds a fresh world and warband before each test, and
 * EndWorld disposes the world after it. The first tests go through Perform with small tables whose
 * outcome is certain. Later ones take the game's own rites and force the result, then refresh,
 * send or reload the record to see that what was given survives.
 */
namespace Korvessa.Tests;

/// <summary>What a ritual makes of a warrior stands in the record before anybody sees it.</summary>
public class PossessionTests
{
    World world = null!;
    /// <summary>
    /// Perform reads this field, and some tests put another warband in its place; they set the
    /// active warband of the game along with it.
    /// </summary>
    WarbandData warband = null!;

    [SetUp]
    public void Found()
    {
        world = DataWorld.Make();
        // The stashes are emptied because several tests count what a ritual puts into them.
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "vandmark", seed: 1, size: 3);
        (warband.stash, warband.themeStash) = ([], []);
    }

    [TearDown]
    public void EndWorld() => world.Dispose();

    /// <summary>
    /// Each outcome becomes an unlock with the word as data and its weight as value. A table with
    /// one outcome of weight 1 leaves nothing to chance.
    /// </summary>
    static SkillData Table(string id, params (string word, int weight)[] outcomes) => new()
    {
        id = id, type = SkillType.Possession, unlocks = [.. outcomes.Select(outcome => new UnlockData { data = outcome.word, value = outcome.weight })],
    };

    /// <summary>
    /// Holds one lesser and one greater gift, so a warrior can receive two and no more. The table
    /// says "clovenHoofs" while the skill is "clovenhoofs": the word has to be brought to lower
    /// case to find the skill.
    /// </summary>
    static readonly SkillTreeData tree = new()
    {
        type = SkillTreeType.Possession, skills =
        [
            Table("lessergift", ("clovenHoofs", 1)), Table("greatergift", ("greatclaw", 1)),
            new() { id = "clovenhoofs" }, new() { id = "greatclaw" }, new() { id = "possessed" },
        ],
    };

    /// <summary>
    /// Each call starts with a new Possession and the same seed, so what differs between two calls
    /// in a row comes from the warrior's record.
    /// </summary>
    PossessionResult Perform(CharacterData warrior, bool isSaved, params (string word, int weight)[] outcomes) =>
        new Possession(warband, warrior, tree, new GameRandom(7)).Perform(Table("ritual", outcomes), isSaved);

    [TestCase(false, ExpectedResult = true)]
    [TestCase(true, ExpectedResult = false)]
    public bool DeathTurnsBackFromTheBlessed(bool isSaved)
    {
        // An outcome of weight 0 can't be drawn, which leaves death. The result is Death for the
        // blessed as well; what saves him shows in the record alone.
        Assert.That(Perform(warband.characters[1], isSaved, ("nothing", 0), ("death", 1)), Is.EqualTo(PossessionResult.Death));
        return warband.characters[1].dead;
    }

    [Test]
    public void TwoGiftsAreAllThatThereAre()
    {
        var warrior = warband.characters[1];
        warrior.items.SetSlotItem(ItemSlot.LeftHand, "human_shield_1");
        warrior.items.SetSlotItemTheme(ItemSlot.LeftHand, "gilded");
        // ToList runs the three rituals here, before the record is read below. The first two use
        // up both gifts and the third finds none left.
        var results = Enumerable.Range(0, 3).Select(_ => Perform(warrior, false, ("darkgift", 1))).ToList();
        Assert.That(results, Is.EqualTo(new[] { PossessionResult.DarkGift, PossessionResult.DarkGift, PossessionResult.Nothing }));
        Assert.That(warrior.skills, Is.SupersetOf(new[] { "lessergift", "clovenhoofs", "greatergift", "greatclaw" }));
        // The claw takes the shield's place and doesn't inherit its gilded look.
        Assert.That((warrior.items.GetSlotItem(ItemSlot.LeftHand), warrior.items.GetSlotItemTheme(ItemSlot.LeftHand)), Is.EqualTo(("possessed_great_claw", "default")));
        Assert.That(warband.GetThemeStashItem("human_shield_1", "gilded"), Is.Not.Null, "the look was paid for");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void ADarkSoulFollowsWhoeverCanLeadIt(bool somebodyCan)
    {
        // The unlock is taken from everyone first, so that it rests on the test case whether
        // anybody can lead a pet.
        foreach (var other in warband.characters) other.Unlocks.Remove("pet");
        if (somebodyCan) warband.characters[2].Unlocks.Add("pet");
        warband.characters[1].items.SetPouchItem(0, "human_rope");
        Perform(warband.characters[1], false, ("darksoul", 1));
        // The rope of the dead warrior is still counted for the warband, so his belongings aren't
        // lost with him.
        Assert.That((warband.characters[1].dead, warband.GetItemCount("human_rope")), Is.EqualTo((true, 1)));
        // The soul goes to the third warrior as a pet if he can lead it; if nobody can, it is kept
        // among the warband's items.
        Assert.That((warband.characters[2].items.GetPetItem(0), warband.GetItemCount("possessed_darksoul")),
            Is.EqualTo(somebodyCan ? ("possessed_darksoul", 0) : ("", 1)));
    }

    /// <summary>The game's own rites: what they give is still there when the warband is loaded the next time.</summary>
    [TestCase(GiftResults.DaemonSoul), TestCase(GiftResults.BlackBlood), TestCase(GiftResults.Spines), TestCase(GiftResults.Tentacle)]
    [TestCase(GiftResults.ClovenHoofs), TestCase(GiftResults.Hideous), TestCase(GiftResults.ScorpionTail), TestCase(GiftResults.GreatClaw)]
    public void AGiftStays(GiftResults gift)
    {
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "possessed", seed: 1, size: 3);
        var bearer = warband.GetTemplate()!.GenerateCharacter("cupbearer", new GameRandom(1))!;
        warband.AddCharacter(bearer);
        bearer.items.SetSlotItem(ItemSlot.RightHand, "human_great_hammer_1");
        DataWorld.Finish(world, bearer.RefreshAttributes());
        var rites = Skills.GetSkillTree(SkillTreeType.Possession, bearer.TreeTypes)!;
        // Both results are forced, so the seed has no say in which gift comes.
        new Possession(warband, bearer, rites, new GameRandom(1)) { forcedPossessionResult = PossessionResult.DarkGift, forcedGiftResult = gift }
            .Perform(rites.FindSkill("firstcup")!, isSaved: false);

        // This is the check that a loaded record goes through. A skill it didn't accept would be
        // taken away and paid back as a point, so zero points below means that nothing was
        // refunded.
        WarbandData.RefreshCharacterData(warband.GetTemplate(), bearer, refund: true, new GameRandom(1), warband);
        Assert.That((bearer.skills.Contains(gift.ToString().ToLowerInvariant()), bearer.points), Is.EqualTo((true, 0)));
        Assert.That(bearer.items.GetSlotItem(ItemSlot.LeftHand), Is.EqualTo(gift == GiftResults.GreatClaw ? "possessed_great_claw" : ""));
        // For the claw the right hand must be empty; for the other gifts this holds whatever is in
        // it.
        Assert.That(bearer.items.GetSlotItem(ItemSlot.RightHand) == "" || gift != GiftResults.GreatClaw, "a claw can't hold the other end of a hammer");
    }

    /// <summary>Today, after the next start of the game, and where others meet him.</summary>
    [TestCase("cupbearer", ExpectedResult = "possessed_darksoul, possessed_darksoul, possessed_darksoul")]
    [TestCase("possessed_prem", ExpectedResult = ", , ")] // who came as he is has never led anything
    public string WhoeverIsPossessedKeepsHisPet(string born)
    {
        warband = GameController.Instance.activeWarband = DataWorld.Found(world, "possessed", seed: 1, size: 3);
        var bearer = warband.GetTemplate()!.GenerateCharacter(born, new GameRandom(1))!;
        warband.AddCharacter(bearer);
        bearer.items.SetPetItem(0, "possessed_darksoul");
        var rites = Skills.GetSkillTree(SkillTreeType.Possession, bearer.TreeTypes)!;
        new Possession(warband, bearer, rites, new GameRandom(1)) { forcedPossessionResult = PossessionResult.Success }
            .Perform(rites.FindSkill("lastcup")!, isSaved: false);
        // From here on both cases have the same template, so it can't tell who may keep a pet; the
        // record has to remember how he came.
        Assert.That(bearer.ActiveTemplate, Is.EqualTo("possessed_prem"));

        // Written before the refresh below, so the opponent's view rests on what the ritual left
        // behind and not on a later repair.
        var sent = Json.Write(warband.CopyToApiData());
        var met = CityGate.LetIn(Json.Read<WarbandApiData>(sent)).characters.Find(warrior => warrior.id == bearer.id)!;
        string now = bearer.items.GetPetItem(0);
        WarbandData.RefreshCharacterData(warband.GetTemplate(), bearer, refund: true, new GameRandom(1), warband);
        // The order is now, after a refresh, and as met by others. Three empty names joined give
        // the ", , " of the second case.
        return $"{now}, {bearer.items.GetPetItem(0)}, {met.items.GetPetItem(0)}";
    }

    /// <summary>Nobody meets a warband that has lost its people to the wells before the battle.</summary>
    [Test]
    public void OpponentsComeWithGiftsAndAlive()
    {
        // Twelve warbands are pooled because gifts are a matter of chance; at least four people
        // among all of them must show one.
        var people = Enumerable.Range(1, 12).SelectMany(seed => DataWorld.Found(world, "possessed", seed, power: 1000).characters).ToList();
        Assert.That(people, Has.None.Matches<CharacterData>(warrior => warrior.dead));
        Assert.That(people.Count(warrior => Possession.SeenOn(warrior).Any()), Is.GreaterThan(3));
    }

    [Test]
    public void WhoeverSharesHisBodyIsStronger()
    {
        var warrior = warband.characters[1];
        // Read beforehand, since the ritual changes these same attributes: one more attack and
        // three more wounds are expected.
        int attacks = warrior.stats.Get(Characteristic.Attacks), wounds = warrior.stats.Get(Characteristic.Wounds);
        Perform(warrior, false, ("possessed", 1));
        Assert.That((warrior.stats.Get(Characteristic.Attacks) - attacks, warrior.stats.Get(Characteristic.Wounds) - wounds), Is.EqualTo((1, 3)));
        Assert.That(warrior.items.slots, Has.All.Matches<SlotData>(place => place.IsEmpty));
    }
}
