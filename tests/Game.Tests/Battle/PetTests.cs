namespace Korvessa.Tests.Battle;

/// <summary>The pets of all factions, as they are sold or left behind.</summary>
public class PetTests
{
    [Test]
    public void EachFightsBesideItsOwnerToTheEnd()
    {
        var idle = new List<string>();
        using var world = DataWorld.Make(bundles: BundleSource.Shipped());
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        BattleController.playbackMode = PlaybackMode.Simulation;
        foreach (string faction in WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType))
            foreach (string item in PetsOf(world, faction))
            {
                Scenario.Create(new MissionData { seed = 7, scenarioType = ScenarioType.Skirmish });
                var people = WarbandTemplate.Instance.GetWarbandTemplate(faction)!;
                var owners = Muster.Warband(world, faction, string.Join(' ', people.templates.Where(kind => kind.canHire || kind.leader).Select(kind => kind.id).Take(3)));
                foreach (var owner in owners.characters) owner.items.SetPetItem(0, item);
                BattleController.Prepare(owners);
                BattleController.Prepare(Muster.Warband(world, "vandmark", "captain warrior warrior"));
                world.LoadScene(Scenario.Instance.map);
                Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.GameOver, 5000), item);
                if (!MatchRecorder.CurrentRecord!.events.Exists(action => action.type == "attack" && action.character.IsCreature)) idle.Add(item);
            }
        Assert.That((string.Join(' ', idle), string.Join('\n', world.log.Errors)), Is.EqualTo(("", "")));
    }

    /// <summary>Some run for the goal past all enemies. A beast knows no goal, so it would only stand there.</summary>
    [TestCase(ScenarioType.StreetFight)]
    [TestCase(ScenarioType.Breakthrough)]
    public void NoneIsSentOnAnErrand(ScenarioType type)
    {
        using var muster = new Muster("plain hound hound hound", "plain hound hound hound", type);
        foreach (var side in muster.Battle.GetPlayers())
            foreach (var beast in side.GetCreatures())
                Assert.That(side.GetObjectives(beast).Count(goal => goal.Type == AIObjectiveType.Character), Is.EqualTo(4));
    }

    static IEnumerable<string> PetsOf(World world, string faction)
    {
        var type = WarbandTemplate.GetWarbandTypeFromString(faction);
        return Equipment.GetItemManifest()!.entries.Where(entry => entry.slot == ItemSlot.Pet && (entry.warbands & type) != 0).Select(entry => entry.name);
    }
}
