/*
 * Fights battles, records them and has the referee judge the recordings by fighting them again in
 * the same world. An honest recording has to yield the winner of the battle and an empty fault,
 * whoever led the side and whatever was tapped. Altered, forbidden or computer-defying recordings
 * have to yield a fault. Open makes a new world with rules and scenarios before each test, and
 * Close disposes of it. Seeds are fixed, so a failure comes back with the seed or battle that its
 * message names.
 */
using System.Globalization;
using QN.Util;

namespace Korvessa.Tests.Battle;

public class RefereeTests
{
    /// <summary>More of them, by "RECORDINGS=1000 ./test", take their time.</summary>
    static readonly int recordings = int.Parse(Environment.GetEnvironmentVariable("RECORDINGS") ?? "60", CultureInfo.InvariantCulture);

    World world = null!;

    [SetUp]
    public void Open()
    {
        world = DataWorld.Make();
        DataWorld.Finish(world, Ruleset.LoadData());
        DataWorld.Finish(world, Scenario.Init());
    }

    [TearDown]
    public void Close() => world.Dispose();

    [Test]
    public void HonestBattlesComeOutAlike()
    {
        // With the usual 60 recordings this makes six battles, seeds 1 to 6.
        for (int seed = 1; seed <= recordings / 10; seed++)
        {
            var (recording, winner) = OwnBattle.Fight(world, seed, size: 8);
            Assert.That(Judge(recording), Is.EqualTo((winner, "")), $"seed {seed}");
        }
    }

    /// <summary>People tap anywhere and change their minds.</summary>
    [Test]
    public void WhateverSomebodyTapsIsHonest()
    {
        for (int seed = 1; seed <= recordings / 10; seed++) JudgeTaps(seed);
    }

    /// <summary>Nobody may be taken for a liar because of the spell that he knows.</summary>
    [Test]
    public void WhoeverCastsIsHonest()
    {
        // The current battle is looked up when the event comes, not here, so in each round of the
        // loop it is that battle's first player who is taught.
        EventManager.Subscribe("StopMenu", _ => world.tasks.Start(TeachAll(BattleController.Current.GetPlayers()[0])));
        for (int seed = 1; seed <= recordings / 5; seed++) JudgeTaps(seed);
    }

    (int Winner, string Fault) Judge(MatchRecord recording)
    {
        var verdict = Referee.Judge(world, recording);
        return (verdict.Winner, verdict.Fault);
    }

    void JudgeTaps(int seed)
    {
        // The same seed drives the battle and the taps, so that a failing seed can be fought again
        // tap by tap.
        var (recording, winner) = OwnBattle.Fight(world, seed, size: 8, _ => Fiddle(new Taps(world), new Fidget(seed)));
        Assert.That(Judge(recording), Is.EqualTo((winner, "")), $"seed {seed}");
    }

    static void Fiddle(Taps taps, Fidget fidget)
    {
        taps.PlayUntil(() => taps.Battle.GetState() == GameState.Playing);
        // The condition does the work: each time it is asked, it presses one button or fiddles
        // once, then tells whether the battle is over. An open dialogue goes first. A battle still
        // undecided after the given seconds fails the assertion.
        Assert.That(taps.World.RunUntil(() =>
        {
            if (taps.World.Shows("t.button.close")) taps.World.Press("t.button.close"); // this warband has no place on the disc
            else if (taps.World.Shows("t.button.ok")) taps.World.Press("t.button.ok");
            else fidget.Fiddle(taps.Side);
            return taps.Battle.GetState() == GameState.GameOver;
        }, seconds: 50_000));
    }

    static IEnumerator<Wait> TeachAll(Player side)
    {
        foreach (var warrior in side.characters)
        {
            // Actions name a spell by its number in the warrior's list, so the order must not
            // depend on the bundle or the culture.
            var names = World.Current.bundles.NamesIn("spells").Order(StringComparer.Ordinal);
            List<Spell> spells = [.. names.Select(id => Spell.Get(SpellData.GetAsset(id), warrior)!)];
            // All spells are loaded before the list is touched, so the warrior keeps his old ones
            // while this waits.
            foreach (var spell in spells) yield return Wait.For(spell.Load());
            warrior.spells.Clear();
            warrior.spells.AddRange(spells);
        }
    }

    /// <summary>
    /// Each lie changes one recorded outcome and returns whether there was anything to change.
    /// </summary>
    static readonly Func<ActionData, bool>[] lies =
    [
        action => { action.result = !action.result; return true; },
        action => { action.endHP++; return true; },
        action => Hurt(action, target => target.endHP--),
        action => Hurt(action, target => target.damage++),
        action => Hurt(action, target => target.attackResult = target.attackResult == AttackResult.OutOfAction ? AttackResult.Miss : AttackResult.OutOfAction),
        action => Hurt(action, target => target.critical = !target.critical),
    ];

    /// <summary>
    /// Changes the first target only. Without targets it returns false, and the caller draws
    /// another lie.
    /// </summary>
    static bool Hurt(ActionData action, Action<ActionTarget> change)
    {
        if (action.targets.Count == 0) return false;
        change(action.targets[0]);
        return true;
    }

    [Test]
    public void NoAlteredOutcomeCounts()
    {
        var dice = new GameRandom(5);
        // Counts the lies told, not the battles. The count is looked at between battles only, and
        // one battle adds at most 20: for 60 recordings it takes at least three battles, and up to
        // 79 lies may be judged.
        for (int battle = 0, altered = 0; altered < recordings; battle++)
        {
            string honest = Json.Write(OwnBattle.Fight(world, seed: 100 + battle, size: 4).recording);
            for (int i = 0; i < 20; i++)
            {
                // Read anew from the text each time, so that a fault can only come from this one
                // lie and not from those before it.
                var recording = Json.Read<MatchRecord>(honest);
                int lie = dice.Range(0, lies.Length), at = dice.Range(0, recording.events.Count);
                if (!lies[lie](recording.events[at])) continue;
                altered++;
                Assert.That(Referee.Judge(world, recording).Fault, Is.Not.Empty, $"battle {battle}, lie {lie} in action {at}, {recording.events[at].type}");
            }
        }
    }

    [Test]
    public void NobodyDoesWhatTheRulesForbid()
    {
        string honest = Json.Write(OwnBattle.Fight(world, seed: 3, size: 4).recording);
        // With four on each side, indices 0 to 3 are the first side's and 7 is one of the other's.
        // Where a cheat sets two members in one tuple assignment, both calls of Own are evaluated
        // before anything is assigned. Both therefore find the same move, though its type changes
        // in that very statement; as two statements, the second would find another action.
        foreach (var (name, cheat) in new (string, Action<MatchRecord>)[]
        {
            ("runs across the map", match => Own(match, "move").endPosition = match.events.Last(action => action.type == "move").endPosition with { Y = 0 }),
            ("strikes somebody far away", match => (Own(match, "move").type, Own(match, "move").targets) = ("attack", [new ActionTarget { index = 7 }])),
            ("shoots twice as often", match => match.events.InsertRange(1, match.events.Where(action => action.type is "attack" or "range").Take(1))),
            ("uses what it hasn't got", match => (Own(match, "move").type, Own(match, "move").selectedItem) = ("item", 2)),
            ("casts a spell nobody taught it", match => (Own(match, "move").type, Own(match, "move").selectedSpell) = ("spell", 9)),
            ("gives up for the other side", match => match.events[0] = new ActionData { type = "rout", index = 7 }),
            ("does what nobody knows", match => match.events[0].type = "win"),
            ("leaves out a turn", match => match.events.RemoveRange(0, match.events.FindIndex(action => action.type == "finish") + 1)),
            ("goes on after the end", match => match.events.Add(match.events[^1])),
        })
        {
            var recording = Json.Read<MatchRecord>(honest);
            cheat(recording);
            var (winner, fault) = Judge(recording);
            // A forbidden action leaves no winner, and a fault besides.
            Assert.That(winner, Is.EqualTo(-1), name);
            Assert.That(fault, Is.Not.Empty, name);
        }
        var cut = Json.Read<MatchRecord>(honest);
        // Keeps the first half, rounded down: of 101 events 50 stay. Unlike a cheat, a mere break
        // gives no fault, only no winner.
        cut.events.RemoveRange(cut.events.Count / 2, cut.events.Count - cut.events.Count / 2);
        Assert.That(Judge(cut), Is.EqualTo((-1, "")), "a battle without its end has no winner");
    }

    /// <summary>All is as the rules have it but the other side's will: it does nothing, or not the best that it can.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void NobodyChoosesForTheComputer(bool mayWalk)
    {
        // The second player's computer is held back before play starts, while the first side is
        // led by the computer as well. The battle itself runs to its end and the first side wins;
        // it is the other side's choices that give the recording away.
        var (recording, winner) = OwnBattle.Fight(world, seed: 4, size: 4, side =>
        {
            var other = (AIPlayer)BattleController.Current.GetPlayers()[1];
            (other.canMove, other.canAttack, other.canShoot) = (mayWalk, false, false);
            side.isLedByComputer = true;
            BattleController.Current.StartPlaying();
        });
        Assert.That(winner, Is.Zero);
        Assert.That(Judge(recording).Fault, Is.Not.Empty);
    }

    /// <summary>
    /// Finds the first action of this type by one of the first side's four. The callers count on
    /// there being one.
    /// </summary>
    static ActionData Own(MatchRecord match, string type) => match.events.Find(action => action.type == type && action.index < 4)!;
}
