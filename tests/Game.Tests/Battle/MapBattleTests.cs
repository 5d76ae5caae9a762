namespace Korvessa.Tests.Battle;

public class MapBattleTests
{
    /// <summary>One famous place on each map, with the obstacles that lie only there.</summary>
    [TestCase(5, "map1", ScenarioType.StreetFight)]
    [TestCase(9, "map2", ScenarioType.HiddenTreasure)]
    [TestCase(6, "map3", ScenarioType.Occupy)]
    [TestCase(20, "map4", ScenarioType.Breakthrough)]
    [TestCase(41, "map5", ScenarioType.SurpriseAttack)]
    [TestCase(28, "map6", ScenarioType.DefendTheFind)]
    [TestCase(46, "map7", ScenarioType.Skirmish)]
    [TestCase(13, "map8", ScenarioType.QuelliteHunt)]
    [TestCase(11, "map9", ScenarioType.ChanceEncounter)]
    [TestCase(49, "map10", ScenarioType.Occupy)]
    public void TwoWarbandsFightOnEachMap(int location, string map, ScenarioType type)
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        var simulation = new Simulation(new MissionData { scenarioType = type, locationId = location, seed = 7 },
            DataWorld.Found(world, "vandmark", 1), DataWorld.Found(world, "grivnak", 2));
        simulation.Run(world);
        Assert.That(simulation.IsDecided);
        Assert.That(world.ActiveScene.Name, Is.EqualTo(map));
        var field = (Battlefield)world.bundles.Read("maps", map)!;
        Assert.That(field.At(location), Is.Not.SameAs(field.At(null)));
        Assert.That(world.Part<Walking>().ground, Is.SameAs(field.At(location).Walkable), "warriors walk round what lies only here");
    }

    /// <summary>
    /// Skirmishers lie in wait; who meets by chance comes to blows in the first round; who is surprised has a whole round against himself.
    /// </summary>
    [TestCase(ScenarioType.Skirmish, "attacker defender", false, false)]
    [TestCase(ScenarioType.ChanceEncounter, "", true, false)]
    [TestCase(ScenarioType.SurpriseAttack, "attacker", true, true)]
    public void EachFightBeginsInItsOwnWay(ScenarioType type, string hidden, bool meet, bool surprise)
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        foreach (int seed in (int[])[1, 2, 3])
        {
            bool hasBegun = false;
            var mission = new MissionData { scenarioType = type, seed = seed };
            new Simulation(mission, DataWorld.Found(world, "vandmark", seed), DataWorld.Found(world, "undead", seed)).Run(world, () =>
            {
                if (hasBegun) return;
                hasBegun = true;
                var (sides, order) = (BattleController.Current.GetPlayers(), BattleController.Current.GetRuleset().TurnSequence);
                float apart = sides[0].characters.Min(one => sides[1].characters.Min(other => Vector3.Distance(one.Position, other.Position)));
                Assert.That(apart < 1.5f * sides[0].characters[0].GetRun(), Is.EqualTo(meet), $"{apart} apart");
                foreach (var side in sides)
                    Assert.That(2 * side.characters.Count(warrior => warrior.InCover) > side.characters.Count,
                        Is.EqualTo(hidden.Contains(side.defender ? "defender" : "attacker")), $"those in cover, {side.defender}");
                int attackers = order.TakeWhile(turn => !turn.character.ownSide.defender).Count();
                Assert.That(attackers == sides.Find(side => !side.defender)!.characters.Count, Is.EqualTo(surprise));
            });
        }
    }

    /// <summary>Who takes his place in a cell needs walkable ground near its middle; whoever wants to come to him needs it there.</summary>
    [Test]
    public void WhereOneIsPutOthersCanCome([Range(1, 10)] int map)
    {
        using var world = DataWorld.Make();
        var walking = world.Part<Walking>();
        var ground = walking.ground = ((Battlefield)world.bundles.Read("maps", $"map{map}")!).At(null).Walkable;
        var heights = Enumerable.Range(0, ground.CellCount).Select(cell => ground.Cell(cell).Y).Distinct().ToArray();
        var traps = from x in Enumerable.Range(-16, 32)
                    from z in Enumerable.Range(-16, 32)
                    from height in heights
                    let middle = new Vector3(2 * x + 1, height, 2 * z + 1)
                    where walking.FindNearest(middle, 0.5f, out _) && !ground.TryFindCell(middle, out _)
                    select middle;
        Assert.That(traps, Is.Empty);
    }

    /// <summary>Otherwise the quicker side has both before anybody has fought.</summary>
    [Test]
    public void EachSideOfAHuntHasAPieceNearBy([Range(1, 10)] int map)
    {
        using var world = DataWorld.Make();
        var field = (Battlefield)world.bundles.Read("maps", $"map{map}")!;
        for (int zone = 0; zone < BattleZone.Count; zone += 2)
        {
            var (one, other) = (BattleZone.Between(field.zones, zone), BattleZone.Between(field.zones, zone + 1));
            var nearer = from corner in (int[])[1, -1]
                         select field.pickups.Where(place => MathF.Min(corner * place.X, corner * place.Z) > 6)
                             .Select(place => Vector3.Distance(place, one) < Vector3.Distance(place, other)).Distinct().Single();
            Assert.That(nearer, Is.Unique);
        }
    }
}
