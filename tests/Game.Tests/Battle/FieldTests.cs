namespace Korvessa.Tests.Battle;

/// <summary>Places to begin, things to find, ways to go.</summary>
public class FieldTests
{
    [TestCase(0f, 0f, 1f, 1f)]
    [TestCase(1.9f, 0.5f, 1f, 1f)]
    [TestCase(2f, 2f, 3f, 3f)]
    [TestCase(-0.1f, -2f, -1f, -1f)]
    public void EveryPlaceIsTheMiddleOfACell(float x, float z, float cellX, float cellZ) =>
        Assert.That(BattleGrid.GridPosition(new(x, 5, z)), Is.EqualTo(new Vector3(cellX, 5, cellZ)));

    [Test]
    public void EverybodyBeginsInItsZoneOnAPlaceOfItsOwn()
    {
        using var muster = new Muster(string.Join(' ', Enumerable.Repeat("plain", 8)), string.Join(' ', Enumerable.Repeat("plain", 8)));
        Assert.That(muster.Rules.Characters.Select(warrior => warrior.Position), Is.Unique);
        foreach (var side in muster.Battle.GetPlayers())
            Assert.That(side.characters.TrueForAll(warrior => side.spawn!.PointInSpawn(warrior.Position)));
        Assert.That(muster.Tall.spawn!.oppositeSpawn, Is.SameAs(muster.Small.spawn));
    }

    /// <summary>Whoever writes no name of his own fights many who haven't either.</summary>
    [TestCase("The Lantern Oath", ExpectedResult = "The Lantern Oath against MISSING: t.warband.label.grivnak")]
    [TestCase("The Long Visit", ExpectedResult = "The Lantern Oath against The Long Visit")]
    public string NamesakesAreToldApart(string other)
    {
        using var muster = new Muster();
        (muster.Tall.warbandData.name, muster.Small.warbandData.name) = ("The Lantern Oath", other);
        return $"{muster.Tall.GetWarbandName()} against {muster.Small.GetWarbandName()}";
    }

    /// <summary>Both players of a live match prepare the map for themselves.</summary>
    [TestCase(ScenarioType.Skirmish, ScenarioTime.Middle)]
    [TestCase(ScenarioType.HiddenTreasure, ScenarioTime.Start)]
    [TestCase(ScenarioType.Occupy, ScenarioTime.End)]
    public void TheSameSeedLaysOutTheSameField(ScenarioType scenario, ScenarioTime time)
    {
        string Tell()
        {
            using var muster = new Muster(scenario: scenario, time: time);
            var finds = muster.world.FindAllByTag("Pickup").Select(thing => thing.Get<Pickup>()!)
                .Select(find => $"{find.type} {find.gold} {string.Join(' ', find.GetContents())} at {find.Host.Position}");
            var carried = muster.Rules.Characters.Select(warrior => $"{warrior.Name} at {warrior.Position}: {warrior.GetCollectedItems().Count}");
            return string.Join('\n', finds.Concat(carried).Append($"{Scenario.Instance.GetRNG().CallCount} draws"));
        }
        string first = Tell();
        Assert.That(first, Does.Contain("container")); // what the place itself offers
        Assert.That(Tell(), Is.EqualTo(first));
    }

    /// <summary>The outlined homes, with the side in whose colour each is; the first is the player's own.</summary>
    [TestCase(ScenarioType.StreetFight, ExpectedResult = "for 1, for 0")] // everybody has to reach the other's
    [TestCase(ScenarioType.HiddenTreasure, ExpectedResult = "for 0, hidden")]
    [TestCase(ScenarioType.Skirmish, ExpectedResult = "hidden, hidden")]
    public string HomesAreOutlined(ScenarioType scenario)
    {
        using var muster = new Muster(scenario: scenario);
        Color[] colours = [Color.Hex("#23697A"), Color.Hex("#A63C28")];
        return string.Join(", ", muster.Battle.GetPlayers().Select(side => side.spawn!.Get<Objective>()!)
            .Select(home => home.IsShown ? $"for {Array.IndexOf(colours, home.Colour)}" : "hidden"));
    }

    [Test]
    public void LateInTheNightBothBringQuelliteAndTheDefenderDrawsFirst()
    {
        using var muster = new Muster("plain porter plain", "plain", time: ScenarioTime.End);
        var carried = muster.Battle.GetPlayers().ConvertAll(side => side.characters.Sum(warrior => warrior.GetCollectedItems().Count));
        var draws = new GameRandom(7 + 3);
        Assert.That(carried, Is.EqualTo((int[])[draws.Range(1, 4), draws.Range(1, 4)]));
    }

    /// <summary>The treasure lies for itself, and a bag only where there is something in it.</summary>
    [TestCase(4, 5, ExpectedResult = "container 9, treasure 0")]
    [TestCase(ExpectedResult = "treasure 0")]
    public string AFallenCarrierLeavesABag(params int[] gold)
    {
        using var muster = new Muster("plain", "plain plain");
        muster.Begin();
        var carrier = muster.Tall.characters[0];
        DataWorld.Finish(muster.world, Pickup.Spawn("treasure", Vector3.Zero, 0, carrier.AddCollectedItem));
        foreach (int pieces in gold) carrier.AddCollectedItem(new Pickup { gold = pieces });
        carrier.HitPoints = -5;
        carrier.Die();
        muster.world.Run(frames: 3);
        Assert.That(carrier.GetCollectedItems(), Is.Empty);
        var dropped = muster.world.FindAllByTag("Pickup").Select(thing => thing.Get<Pickup>()!)
            .Where(find => Vector3.Distance(find.Host.Position, carrier.Position) < 0.1f).Select(find => $"{find.type} {find.gold}");
        return string.Join(", ", dropped.Order());
    }

    /// <summary>The first of the tall ones stands here, about to go; the enemy is far away.</summary>
    static Muster OnTheField(float x, float z)
    {
        var muster = new Muster("plain", "plain");
        muster.At(muster.Small, 0, 25, 25);
        muster.Begin();
        muster.Grid.BuildMoveList(muster.At(muster.Tall, 0, x, z));
        return muster;
    }

    /// <summary>A run of 16 from beside the high wall, which is 12 wide and lies across z 6.</summary>
    [TestCase(1f, -11f, ExpectedResult = "free, 16 away")]
    [TestCase(1f, -13f, ExpectedResult = "not listed")]
    [TestCase(1f, 5f, ExpectedResult = "taken, 0 away")] // its own place
    [TestCase(1f, 7f, ExpectedResult = "free, 13 away")] // round the end of the wall
    [TestCase(1f, 15f, ExpectedResult = "taken, endless away")] // near, but not for feet
    [TestCase(3f, -1f, ExpectedResult = "taken, 6 away")] // somebody stands there
    public string HowFarItIs(float x, float z)
    {
        using var muster = OnTheField(1, 5);
        muster.At(muster.Small, 0, 3, -1);
        muster.Grid.BuildMoveList(muster.Tall.characters[0]);
        var cell = muster.Grid.GetMoveList().Find(cell => cell.position.X == x && cell.position.Z == z);
        return cell == null ? "not listed" : $"{(cell.IsUsable ? "free" : "taken")}, {(cell.length < 99 ? $"{cell.length:0}" : "endless")} away";
    }

    [Test]
    public void AChargeEndsWhereABlowReaches()
    {
        using var muster = OnTheField(-21, -21);
        var warrior = muster.Tall.characters[0];
        var foe = muster.At(muster.Small, 0, -11, -21);
        muster.Grid.BuildMoveList(warrior);
        Assert.That(muster.Grid.GetChargePosition(warrior, foe, out var place, out float length));
        Assert.That((place, length), Is.EqualTo((new Vector3(-13, 0, -21), 8f)));
        warrior.ClearAction("move");
        Assert.That(muster.Grid.GetChargePosition(warrior, foe, out _, out _), Is.False);
    }

    [Test]
    public void APathIsCutAtARunAndEndsOnAFreeCell()
    {
        using var muster = OnTheField(-21, -21);
        var path = muster.Grid.LimitPath([new(-21, 0, -21), new(-21, 3, -15), new(21, 3, -15)], 10);
        Assert.That(path, Is.EqualTo((Vector3[])[new(-21, 0, -21), new(-21, 3, -15), new(-17, 0, -15)]));
    }

    [Test]
    public void WhoIsStuckIsCarriedAlongItsWay()
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var warrior = muster.At(muster.Tall, 0, 1, 5);
        muster.Begin();
        muster.world.Run(frames: 5);
        foreach (var place in (Vector3[])[new(1, 0, 8), new(7, 0, 6)]) // behind the high wall, and where it ends
            DataWorld.Finish(muster.world, Pickup.Spawn("quellite", place, 0, null));
        int arrivals = 0;
        warrior.GetMoveController().targetReachedCallback += _ => arrivals++;
        warrior.Move(new(1, 0, 13));
        warrior.NavAgent.speed = 0;
        muster.world.RunUntil(() => arrivals > 0, 10);
        Assert.That((warrior.Position, arrivals), Is.EqualTo((new Vector3(1, 0, 13), 1)));
        Assert.That(warrior.GetCollectedItems().Select(find => find.Host.Position), Is.EqualTo((Vector3[])[new(7, 0, 6)]));
    }
}
