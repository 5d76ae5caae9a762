/*
 * Checks items from three sides: the lines that describe them to the player, the effect of a
 * consumable in battle, and the loading of their data. The descriptions come from
 * Equipment.GetItemAttributes, which weighs the item against the owner's level with that type, so
 * the owner is trained before it is asked. The other two tests build a Muster or a bare World with
 * just what they need.
 */
using Korvessa.Tests.Battle;

namespace Korvessa.Tests;

public class ItemTests
{
    static readonly RangedItemData bow = new()
    {
        range = 12, baseAccuracy = 2, strength = 30, ammo = 4, noisy = false, info = ["t.item.info.rope"],
        stats = [new() { stat = Characteristic.Initiative, baseValue = -5, masterValue = 0 }],
    };

    static readonly CombatItemData hammer = new()
    {
        type = "hammer", reach = 1.5f, masterReach = 1.5f, twoHanded = true, spellBonus = 5,
        stats = [new() { stat = Characteristic.Defence, baseValue = 30, masterValue = 25 }, new() { stat = Characteristic.CriticalHit, baseValue = 10, masterValue = 10 }],
    };

    /// <summary>
    /// A basic owner sees the master's value in brackets where it differs: Initiative -5 and 0
    /// become "-5(0)", while a reach of 1.5 at both levels stands alone. A master sees his own
    /// value without brackets. Defence reads as the opponent's limit on the hammer but as a bonus
    /// on armour, where the 18 of a master isn't mentioned.
    /// </summary>
    static IEnumerable<TestCaseData> Items()
    {
        yield return new TestCaseData(bow, ItemLevel.Basic).Returns(
            "Range : 12; Shoots : After a walk; Accuracy : 90%(100%); Strength : 30; Shots : 1; Shots before reloading : 4(unlimited); Initiative : -5(0); Lets its owner climb where there is an iron ring.");
        yield return new TestCaseData(bow, ItemLevel.Master).Returns(
            "Range : 12; Shoots : After a walk; Accuracy : 100%; Strength : 30; Shots : 1; Shots before reloading : unlimited; Initiative : 0; Lets its owner climb where there is an iron ring.");
        yield return new TestCaseData(hammer, ItemLevel.Basic).Returns(
            "Strength : 0; Reach : 1.5; Two-handed; Opponent's Max Defence : 30(25); Critical : +10%; Spell Bonus : 5%");
        yield return new TestCaseData(new ArmourItemData { weight = 2, stats = [new() { stat = Characteristic.Defence, baseValue = 15, masterValue = 18 }] }, ItemLevel.Basic).Returns(
            "Weight : 2; Defence : +15");
    }

    /// <summary>
    /// The culture is fixed because the expected texts hold a decimal point, as in 1.5; a culture
    /// with a decimal comma would break them.
    /// </summary>
    [TestCaseSource(nameof(Items)), SetCulture("en-GB")]
    public string TellsWhatItDoes(ItemData item, ItemLevel level)
    {
        using var world = DataWorld.Make();
        var owner = new CharacterData();
        if (level == ItemLevel.Master) owner.IncreaseItemLevel(item.type);
        return string.Join("; ", Equipment.GetItemAttributes(owner, item).Select(Write));

        static string Write(ItemLine line) => line.Name + (line.Value == "" ? "" : $" : {line.Value}") + (line.Master == "" ? "" : $"({line.Master})");
    }

    [TestCase(false, ExpectedResult = 2)]
    [TestCase(true, ExpectedResult = 1)] // a second one in another pouch does nothing
    public int HelpsInABattle(bool oneUse)
    {
        using var muster = new Muster();
        var draught = new ConsumableItemData { ability = "healing", oneUse = oneUse };
        // The same warrior takes the draught twice, and the count is of the calls that returned
        // true.
        return Enumerable.Range(0, 2).Count(_ => draught.Activate(muster.Tall.characters[0]));
    }

    [Test]
    public void AnItemThatCannotBeLoadedKeepsNobodyWaiting()
    {
        var bundle = new BundleWriter("core");
        // The manifest knows the ghost, so a request is handed out, but its bundle "attic" is
        // never added. The request must end as done and failed together, or whoever waits on
        // IsDone would wait forever.
        bundle.AddRecord("itemmanifest", new ItemManifest { entries = [new() { name = "ghost", bundle = "attic" }] });
        using var world = new World();
        world.bundles.Add(bundle);
        DataWorld.Finish(world, Equipment.LoadItemManifest());
        var request = Equipment.GetItemDataAsync("ghost")!;
        world.Run(frames: 5);
        Assert.That((request.IsDone, request.HasFailed), Is.EqualTo((true, true)));
    }
}
