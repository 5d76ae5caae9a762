/*
 * Shows action records through BattleView.AnimateAction and counts how often finishedCallback is
 * called. The first test sends the whole of Records() through one battle, for either side and with
 * the figures in four conditions, and gathers what went wrong in a list so that one run names it
 * all. The second disturbs a single action on its way and measures when it and the action after it
 * end. Times are read from the world's clock, so they don't depend on the speed of the machine.
 */
namespace Korvessa.Tests.Battle;

/// <summary>A battle goes on when an action has been shown: if its end came twice, or never, everything after it would be wrong.</summary>
public class ActionEndTests
{
    /// <summary>
    /// Bare has no figures and loses the main camera too. The others have figures: complete ones,
    /// ones with an empty clip book, or ones whose host is inactive.
    /// </summary>
    public enum Stage { Bare, WithFigures, WithFiguresThatCannotMove, WithFiguresSwitchedOff }

    sealed class LongSpell : Spell
    {
        public override IEnumerator<Wait> Animate(BattleView view)
        {
            // Longer than the 15 seconds that separate this spell from everything else in the test
            // below, and shorter than the 100 for which the test waits.
            yield return Wait.Seconds(20);
        }
    }

    static readonly Vector3 outside = new(500, 0, 500);

    /// <summary>Everything that a record can say, with the warriors still to be put in.</summary>
    static IEnumerable<ActionData> Records()
    {
        // Nine types with both results make 18 records, whether or not the result means anything
        // to the type.
        foreach (string type in (string[])["recover", "reload", "rout", "flee", "stupid", "frenzy", "broken", "item", "move"])
            foreach (bool result in (bool[])[true, false])
                yield return new() { type = type, result = result };
        yield return new() { type = "move", result = true, endPosition = outside };
        yield return new() { type = "move", mentalState = MentalState.Fear };
        yield return new() { type = "flee", mentalState = MentalState.Broken };
        yield return new() { type = "poison", result = true };
        // Covers each outcome the enum holds, so a new AttackResult is tested without a change
        // here.
        foreach (string type in (string[])["attack", "range", "poison"])
            foreach (var outcome in Enum.GetValues<AttackResult>())
                yield return new() { type = type, targets = [new() { attackResult = outcome }] };
        // An index into the actor's spells: -1 is none, 0 the plain Spell and 1 the LongSpell.
        for (int spell = -1; spell < 2; spell++) yield return new() { type = "spell", selectedSpell = spell };
        // The enemy is spotted twice because only the first time takes time. No other record has
        // the type dance; it stands for a word the view doesn't know, which has to end as well.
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
        // The order matters: the records choose these spells by index, and the expectations below
        // count on 0 being short and 1 being long.
        actor.spells.AddRange([new Spell(), new LongSpell()]);
        int ends = 0;
        // Set once for all records. The counter goes back to 0 before each of them, so an end is
        // counted for the record that is being shown.
        view.finishedCallback = () => ends++;
        var wrong = new List<string>();
        bool spotted = false;
        foreach (var record in Records())
        {
            (record.character, actor.lastUsedSpell, ends) = (actor, record.selectedSpell, 0);
            // The victim is put into the first target, and Tell reads that one too, so there has
            // to be one.
            if (record.targets.Count == 0) record.targets.Add(new());
            record.targets[0].target = victim;
            // A zero vector counts as no destination. Then the actor goes 4 along x, with the sign
            // depending on his side; the records that name a place keep it.
            if (record.endPosition == default) record.endPosition = actor.Position + new Vector3(isEnemy ? -4 : 4, 0, 0);
            // Names what has to end before AnimateAction returns: spell_state, finish, dance, the
            // plain spell and the second enemySpotted. Anything else must not have ended yet at
            // that point.
            bool takesTime = record is not ({ type: "spell_state" or "finish" or "dance" } or { selectedSpell: 0 }) && !(record.type == "enemySpotted" && spotted);
            spotted |= record.type == "enemySpotted";

            view.AnimateAction(record);
            if (ends != (takesTime ? 0 : 1)) wrong.Add($"{Tell(record)} ended {ends} times within the call");
            double began = world.clock.Time;
            // Stops as soon as the end is told. An action that never ends uses up the 100 seconds
            // and is reported below with 0 ends.
            world.RunUntil(() => ends > 0, 100);
            // Only the long spell takes its time, and what an action before it has left behind doesn't end it.
            if (world.clock.Time - began > 15 != record.selectedSpell is 1) wrong.Add($"{Tell(record)} lasted {world.clock.Time - began} seconds");
            if (ends != 1) wrong.Add($"{Tell(record)} ended {ends} times");
        }
        Assert.That(wrong, Is.Empty);
    }

    /// <summary>
    /// What happens to the action while it is shown. Fault changes nothing from outside: there the
    /// spell itself throws.
    /// </summary>
    public enum Mishap { None, ActorGone, ActorSwitchedOff, FiguresGone, Fault }

    sealed class BrokenSpell : Spell
    {
        public override IEnumerator<Wait> Animate(BattleView view)
        {
            // Because of this wait the exception comes while the world runs and not inside the
            // call of AnimateAction. It is also the one second after which the action is expected
            // to end.
            yield return Wait.Seconds(1);
            throw new InvalidOperationException("the words are forgotten");
        }
    }

    /// <summary>Whatever becomes of an action on its way: it ends once, and the next one is shown whole.</summary>
    [TestCase("attack", Mishap.None, 1.4)]
    [TestCase("attack", Mishap.ActorGone, 0.3)]
    [TestCase("attack", Mishap.ActorSwitchedOff, 0.3)]
    [TestCase("attack", Mishap.FiguresGone, 0.8)]
    [TestCase("spell", Mishap.Fault, 1)]
    public void AMishapEndsTheActionAndNotTheBattle(string type, Mishap mishap, double lasts)
    {
        using var muster = new Muster("plain plain", "plain", isPlayed: true);
        var (world, view) = (muster.world, muster.Battle.Get<BattleView>()!);
        var (actor, friend, victim) = (muster.Tall.characters[0], muster.Tall.characters[1], muster.Small.characters[0]);
        foreach (var warrior in muster.Rules.Characters) Figures.Give(warrior);
        actor.spells.Add(new BrokenSpell());
        // The record below names no spell, so this index is what leads the view to BrokenSpell.
        actor.lastUsedSpell = 0;
        var ends = new List<double>();
        view.finishedCallback = () =>
        {
            ends.Add(world.clock.Time);
            // The next action starts from within the callback of the first. Only the first end
            // does so, or each flight would start another.
            if (ends.Count == 1) view.AnimateAction(new() { type = "flee", character = friend, mentalState = MentalState.Broken });
        };
        view.Follow(actor.Host);
        world.Run(seconds: 2); // the camera has come down from the opening's view of the whole board
        double began = world.clock.Time;
        view.AnimateAction(new() { type = type, character = actor, targets = [new() { target = victim, attackResult = AttackResult.OutOfAction }] });
        // The mishap comes 0.2 seconds after the start, while an attack is still under way:
        // undisturbed it lasts 1.4. Without its actor it ends at about 0.3, without the figures at
        // about 0.8.
        world.Run(seconds: 0.2);
        if (mishap == Mishap.ActorGone) actor.Host.Destroy();
        if (mishap == Mishap.ActorSwitchedOff) actor.Host.IsActive = false;
        if (mishap == Mishap.FiguresGone)
            foreach (var warrior in muster.Rules.Characters) warrior.GetAnimator()!.Host.Destroy();
        // Both actions together take less than 5 seconds. The rest of the time is there to catch
        // an end that comes once too often.
        world.Run(seconds: 20);

        Assert.That(ends, Has.Count.EqualTo(2));
        Assert.That(ends[0] - began, Is.EqualTo(lasts).Within(0.11));
        // A flight lasts 3 seconds. A shorter one would mean that something left over from the
        // first action had ended it.
        Assert.That(ends[1] - ends[0], Is.EqualTo(3).Within(0.1));
        // The exception has to reach the log when the spell throws, and has no business there
        // otherwise.
        Assert.That(world.log.Errors.Any(error => error.Contains("the words are forgotten")), Is.EqualTo(mishap == Mishap.Fault));
    }

    static string Tell(ActionData record) => $"{record.type} {record.result} {record.mentalState} {record.targets[0].attackResult} {record.selectedSpell}";
}
