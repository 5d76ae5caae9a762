using System.Text;

namespace Korvessa.Tests.Battle;

/// <summary>
/// A small fight that has to go on for ever as it once went: recordings and live matches break when a rule changes
/// unnoticed. When one changes on purpose, read what differs and keep the new fight.
/// </summary>
public class KeptFightTests
{
    [Test]
    public void GoesAsItWent()
    {
        string file = Path.Combine(RealContent.Root(), "tests/Game.Tests/Battle/Content/fight.txt");
        string now = Path.Combine(RealContent.Root(), "artifacts/fight.txt");
        string kept = File.ReadAllText(file), told = Fight();
        if (told != kept) File.WriteAllText(now, told);
        Assert.That(told.Split('\n'), Is.EqualTo(kept.Split('\n')), $"if this is right, copy {now} over {file}");
    }

    static string Fight()
    {
        using var muster = new Muster("captain soldier pikeman bowman", "eldest biter poisoner cranker", time: ScenarioTime.Middle, seed: 311);
        var tale = new StringBuilder();
        var records = MatchRecorder.CurrentRecord!.events;
        string[] before = [];
        for (int told = 0; muster.Battle.GetState() != GameState.GameOver;)
        {
            var state = BattleTale.Tell(muster.Rules).Split('\n');
            foreach (string change in state.Except(before)) tale.Append("    ").Append(change).Append('\n');
            before = state;
            bool goesOn = muster.world.RunUntil(() => records.Count > told || muster.Battle.GetState() == GameState.GameOver, 600);
            Assert.That(goesOn, "the fight stopped");
            for (; told < records.Count; told++)
                if (records[told].type != "finish") tale.Append(Tell(records[told], muster.Rules)).Append('\n');
        }
        return tale.Append($"won by {Scenario.Instance.GetWinningPlayer(muster.Battle.GetPlayers())?.warbandData.name}\n").ToString();
    }

    static string Tell(ActionData action, Ruleset rules)
    {
        var tale = new StringBuilder($"{rules.Round}, {rules.GetRNG().CallCount} throws: {rules.GetCharacter(action.index)!.Name} {action.type}");
        if (action.result) tale.Append(", true");
        if (action.mentalState != MentalState.None) tale.Append($", {action.mentalState}");
        if (action.type == "move")
            tale.Append(FormattableString.Invariant($", {action.moveRate} {action.moveDistance} to {action.endPosition.X} {action.endPosition.Z}"))
                .Append(action.charging ? ", charging" : "");
        foreach (var hit in action.targets)
            tale.Append($"; {rules.GetCharacter(hit.index)!.Name} {hit.attackResult}, {hit.damage} damage, {hit.stopped} stopped")
                .Append(hit.critical ? ", critical" : "").Append(hit.parried ? ", parried" : "").Append(hit.poisoned ? ", poisoned" : "");
        return tale.ToString();
    }
}
