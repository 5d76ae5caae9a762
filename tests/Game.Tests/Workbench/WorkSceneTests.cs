using QN.Tech;

namespace Korvessa.Tests;

public class WorkSceneTests
{
    static World Open(string scene)
    {
        var world = DataWorld.Make();
        var work = world.LoadScene(scene)!;
        Assert.That(world.RunUntil(() => work.IsDone, seconds: 600));
        Assert.That((work.HasFailed, world.log.Errors.FirstOrDefault()), Is.EqualTo((false, default(string))));
        return world;
    }

    static string[] Lines(string file) => FileSystem.ReadFile($"{FileSystem.persistentDataPath}/{file}")!.Split('\n');

    [Test]
    public void EveryItemStandsInTheReportAndInItsTable()
    {
        using (Open("item_report")) Assert.That(Lines("item_info.txt"), Has.Exactly(Equipment.GetItemManifest()!.entries.Count).StartsWith("Name: ").And.None.Contains("MISSING"));
        using var world = Open("item_tables");
        Assert.That(Lines("items.csv"), Has.Some.StartsWith("human_healing_herb,Healing herb,10,0,0,"));
        foreach (string table in new[] { "armour", "head", "combat", "ranged", "miscleft", "items" })
            Assert.That(Lines(table + ".csv").SkipLast(1).Select(line => line.Count(letter => letter == ',')).Distinct().Count(), Is.EqualTo(1), $"{table} has ragged lines");
    }

    [Test]
    public void ThrownAxesAreInTwoTablesAndEnemiesFearWhatTheyTake()
    {
        using var world = new World();
        var axe = new RangedItemData { slot = ItemSlot.RightHand, moveRate = MoveRate.Run, reach = 1.5f, masterReach = 2.5f, stats = [new() { stat = Characteristic.Defence, baseValue = -5 }] };
        Assert.That(ItemTablesScene.Tables([axe]).Where(table => table.lines.Count() == 2).Select(table => $"{table.name} {table.lines.Last().Split(',')[^2]}"),
            Is.EqualTo(new[] { "combat no", "ranged yes and sprint" }));
        Assert.That(ItemReportScene.Tell(axe), Does.Contain("\t\tEnemy Defence:\n\t\t\tBase: -5\n"));
        Assert.That(ItemReportScene.Tell(new ArmourItemData { stats = axe.stats }), Does.Contain("\t\tDefence:\n"));
    }

    [Test]
    public void AllFindsLieApart()
    {
        using var world = Open("finds");
        var finds = world.FindAllByTag("Pickup").Select(find => find.Position).ToList();
        Assert.That(finds, Has.Count.EqualTo(Scenario.Instance.GetData().locations.Sum(place => place.pickups.Count)).And.Unique);
    }
}
