namespace Korvessa.Tests.Battle;

/// <summary>A battle goes on when an action has been shown: if its end came twice, or never, everything after it would be wrong.</summary>
public class ActionEndTests
{
    public enum Stage { Bare, WithFigures, WithFiguresThatCannotMove, WithFiguresSwitchedOff }

    sealed class HastySpell : Spell
    {
        public override void Animate(BattleView view)
        {
            view.DelayedFinish(1);
            view.FinishAction();
            view.FinishAction();
        }
    }

    sealed class EndlessSpell : Spell
    {
        public override void Animate(BattleView view) { }
    }

    static readonly Vector3 outside = new(500, 0, 500);

    /// <summary>Everything that a record can say, with the warriors still to be put in.</summary>
    static IEnumerable<ActionData> Records()
    {
        foreach (string type in (string[])["recover", "reload", "rout", "flee", "stupid", "frenzy", "broken", "item", "move"])
            foreach (bool result in (bool[])[true, false])
                yield return new() { type = type, result = result };
        yield return new() { type = "move", result = true, endPosition = outside };
        yield return new() { type = "move", mentalState = MentalState.Fear };
        yield return new() { type = "flee", mentalState = MentalState.Broken };
        yield return new() { type = "poison", result = true };
        foreach (string type in (string[])["attack", "range", "poison"])
            foreach (var outcome in Enum.GetValues<AttackResult>())
                yield return new() { type = type, targets = [new() { attackResult = outcome }] };
        for (int spell = -1; spell < 2; spell++) yield return new() { type = "spell", selectedSpell = spell };
        foreach (string type in (string[])["enemySpotted", "enemySpotted", "spell_state", "finish", "dance"]) yield return new() { type = type };
    }

    [Test]
    public void EveryActionEndsOnce([Values] Stage stage, [Values] bool isEnemy)
    {
        using var muster = new Muster("plain plain", "plain plain", isPlayed: true);
        var (world, view) = (muster.world, muster.Battle.Get<BattleView>()!);
        if (stage == Stage.Bare) world.FindByTag("MainCamera")!.DestroyNow();
        else
            foreach (var warrior in muster.Rules.Characters)
                Figures.Give(warrior, stage == Stage.WithFiguresThatCannotMove ? new ClipBook() : null).Host.IsActive = stage != Stage.WithFiguresSwitchedOff;

        var (actor, victim) = isEnemy ? (muster.Small.characters[0], muster.Tall.characters[0]) : (muster.Tall.characters[0], muster.Small.characters[0]);
        actor.spells.AddRange([new HastySpell(), new EndlessSpell()]);
        int ends = 0;
        view.finishedCallback = () => ends++;
        var wrong = new List<string>();
        bool spotted = false;
        foreach (var record in Records())
        {
            (record.character, actor.lastUsedSpell, ends) = (actor, record.selectedSpell, 0);
            if (record.targets.Count == 0) record.targets.Add(new());
            record.targets[0].target = victim;
            if (record.endPosition == default) record.endPosition = actor.Position + new Vector3(isEnemy ? -4 : 4, 0, 0);
            bool takesTime = record is not ({ type: "spell_state" or "finish" or "dance" } or { selectedSpell: 0 }) && !(record.type == "enemySpotted" && spotted);
            spotted |= record.type == "enemySpotted";

            view.AnimateAction(record);
            if (ends != (takesTime ? 0 : 1)) wrong.Add($"{Tell(record)} ended {ends} times within the call");
            double began = world.clock.Time;
            world.RunUntil(() => ends > 0, 100);
            // Nobody can wait for the endless one; it is broken off, but not by what an action before it has left behind.
            if (world.clock.Time - began > 15 != record.selectedSpell is 1) wrong.Add($"{Tell(record)} lasted {world.clock.Time - began} seconds");
            if (ends != 1) wrong.Add($"{Tell(record)} ended {ends} times");
        }
        Assert.That(wrong, Is.Empty);
    }

    static string Tell(ActionData record) => $"{record.type} {record.result} {record.mentalState} {record.targets[0].attackResult} {record.selectedSpell}";
}
