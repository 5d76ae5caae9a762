using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Ui.Battle;

public class NextBattleTests
{
    /// <summary>Whatever listens in a battle has to go with it, or the next one is told everything twice.</summary>
    [Test]
    public void TheSecondBattleBeginsAfresh()
    {
        using var muster = new Muster("plain", "plain", ScenarioType.QuelliteHunt, isPlayed: true);
        var before = GameUI.Current!;
        int shards = before.Counter.TotalQuellite;
        MessageDisplay.QueueMessage("never told");
        muster.Begin();

        Scenario.Create(new MissionData { scenarioType = ScenarioType.QuelliteHunt, seed = 8 });
        BattleController.Prepare(Muster.Warband(muster.world, "grivnak", "plain"));
        muster.world.LoadScene(Scenario.Instance.map);
        Assert.That(muster.world.RunUntil(() => GameUI.Current is { } frame && frame != before && muster.Battle.GetState() == GameState.Intro, 60));
        var messages = GameUI.Current!.Need<MessageDisplay>();
        MessageDisplay.ShowQueue();
        MessageDisplay.Show("once");
        muster.world.Run(frames: 2);
        Assert.That(messages.Lines.Select(line => line.Text), Is.EqualTo(new[] { "once" }));
        Assert.That((before.IsGone, before.Counter.TotalQuellite), Is.EqualTo((true, shards)), "the first battle still counts");
    }
}
