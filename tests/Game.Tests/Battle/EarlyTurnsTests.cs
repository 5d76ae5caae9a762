namespace Korvessa.Tests.Battle;

/// <summary>Who acts before the first round, with the factions as they are.</summary>
public class EarlyTurnsTests
{
    [TestCase("cunningplan", ExpectedResult = "miner stagehand")]
    [TestCase("loudvoice", ExpectedResult = "miner")] // goblins wait to be told
    public string MinersAndGoblinsWithAPlanActFirst(string skill)
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, Scenario.Init());
        DataWorld.Finish(world, Ruleset.LoadData());
        BattleController.playbackMode = PlaybackMode.Simulation;
        Scenario.Create(new MissionData { seed = 7 });
        var fair = Muster.Warband(world, "orcs", "prizewinner wrestler");
        fair.characters[0].skills.Add(skill);
        fair.characters[0].items.SetPetItem(0, "orcs_stagehand");
        BattleController.Prepare(fair);
        BattleController.Prepare(Muster.Warband(world, "dwarfs", "masterbuilder miner"));
        world.LoadScene(Scenario.Instance.map);
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 60), "the battle never came to its first turn");

        var early = BattleController.Current.GetRuleset().Characters.Where(warrior => warrior.ApplyAbilities(Question.ExtraTurn, false));
        return string.Join(' ', early.Select(warrior => warrior.data.template).Order());
    }
}
