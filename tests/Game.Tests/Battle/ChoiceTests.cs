/*
 * Sets up small situations and reads what an AIBehaviour decides in them. Nearly all tests go the
 * same way: a Muster places the warriors, Begin starts the battle, Grid.BuildMoveList finds the
 * cells within reach, and then AddBehaviour, Init and CalcActions leave the decision in
 * calculatedAction. Nothing is carried out, so only the choice is judged. The warriors have to
 * stand in their places before the move list is built. A few tests stop earlier and look at the
 * objectives that a side gives its warrior.
 */
namespace Korvessa.Tests.Battle;

/// <summary>
/// What the computer does where a person would not have to think. A warrior runs 16 far; its foe stands in the open, seen
/// by all.
/// </summary>
public class ChoiceTests
{
    /// <summary>
    /// With 16 to run, a foe 12 away can be charged and one 30 away only approached. A charge ends
    /// 2 away from him, the same distance at which the first case attacks at once.
    /// </summary>
    [TestCase("merc", 2, "", ExpectedResult = "Attack")]
    [TestCase("merc", 2, "has struck already", ExpectedResult = "None")]
    [TestCase("merc", 12, "", ExpectedResult = "Charge, ends 2 away")]
    [TestCase("merc", 12, "foe is hidden", ExpectedResult = "Move, ends nearer")]
    [TestCase("merc", 12, "a friend has struck him", ExpectedResult = "Charge, ends 2 away")]
    [TestCase("merc", 30, "", ExpectedResult = "Move, ends nearer")]
    [TestCase("merc", 12, "has a bow", ExpectedResult = "Fire")]
    [TestCase("merc", 12, "has a bow and has walked", ExpectedResult = "Fire")]
    [TestCase("merc", 12, "has a bow, foe is fighting", ExpectedResult = "Charge, ends 2 away")] // no arrows into a crowd
    [TestCase("merc", 12, "has an empty crossbow", ExpectedResult = "Charge, ends 2 away")]
    [TestCase("zombie", 12, "foe is hidden", ExpectedResult = "Move, ends nearer")]
    [TestCase("dog", 30, "", ExpectedResult = "None")] // nobody to follow, nobody to bite
    [TestCase("dog", 12, "", ExpectedResult = "Charge, ends 2 away")]
    [TestCase("rat", 12, "is nearly dead", ExpectedResult = "Move, ends farther")]
    [TestCase("unheard of", 2, "", ExpectedResult = "None")]
    public string TheComputerChooses(string behaviour, int distance, string how)
    {
        using var muster = new Muster("plain", "plain plain");
        // The second foe is out of action and in a far corner, which leaves a single one to decide
        // about.
        muster.At(muster.Small, 1, 25, 25).HitPoints = -5;
        var foe = muster.At(muster.Small, 0, -21, -21);
        var warrior = muster.At(muster.Tall, 0, -21 + distance, -21);
        // Arrange works on the warrior whose turn has begun, and before the move list is built,
        // because some of its cases take actions away.
        Arrange(muster.Begin(), foe, how);
        muster.Grid.BuildMoveList(warrior);

        var mind = AIBehaviour.AddBehaviour(warrior.Host, behaviour);
        mind.Init(muster.Battle);
        mind.CalcActions();
        // Distance is how far off the foe was at first, against which the chosen place is
        // measured.
        return Tell(mind.calculatedAction, foe, distance);
    }

    /// <summary>
    /// Reads the situation from the words of the test case, by their beginning or their end, so the
    /// wording matters. Text that fits none of the conditions only makes the foe visible.
    /// </summary>
    static void Arrange(Character warrior, Character foe, string how)
    {
        // Replaces whatever state the foe had before, and makes him visible in all cases but the
        // hidden one.
        foe.hiddenState = how.EndsWith("foe is hidden") ? HiddenState.Hint : HiddenState.Visible;
        // He is entered in his own list, which makes him count as fighting without a third warrior
        // on the board. The same is done for the warrior below.
        if (how.EndsWith("fighting")) foe.AddToCombatList(foe);
        if (how.StartsWith("a friend")) warrior.AddToCombatList(warrior);
        if (how == "has struck already") warrior.ClearActions();
        if (how == "is nearly dead") warrior.HitPoints = 1;
        // The empty crossbow consists of the reload action alone; no weapon is put into his hands.
        if (how == "has an empty crossbow") warrior.AddAction("reload");
        if (!how.StartsWith("has a bow")) return;
        warrior.SetSlotItem(ItemSlot.LeftHand, new RangedItemData { type = "bow", range = 20, strength = 30 });
        // Holding the bow is not enough: the action to shoot with is added by hand.
        warrior.AddAction("range");
        // His move is spent, and the shot has to be chosen all the same.
        if (how.EndsWith("has walked")) warrior.ClearAction("move");
    }

    static string Tell(WeightedAction choice, Character foe, int distance)
    {
        // Measured from the chosen place and not from where the warrior stands, as he hasn't moved
        // yet.
        float left = Vector3.Distance(choice.Position, foe.Position);
        return choice.Action switch
        {
            BehaviourActions.Charge => $"Charge, ends {left:0} away",
            BehaviourActions.Move => $"Move, ends {(left < distance ? "nearer" : "farther")}",
            _ => $"{choice.Action}",
        };
    }

    /// <summary>The foe is near as the crow flies, but a high wall lies between, and its ends are far, above all for who never runs.</summary>
    [TestCase("zombie", 4, -1, 25)]
    [TestCase("zombie", 3, 5, 11)]
    [TestCase("necromancer", 3, 5, 11)]
    public void WhoSeeksAFoeBehindAWallGoesRoundIt(string behaviour, int move, int from, int to)
    {
        // Warrior and foe both stand at x 1. Going straight at him would keep that x, so a place
        // at 5 or beyond shows that the way round was taken.
        const int End = 5;
        using var muster = new Muster("plain", "plain");
        muster.At(muster.Small, 0, 1, to).hiddenState = HiddenState.Hint;
        var warrior = muster.At(muster.Tall, 0, 1, from);
        // Set before the move list is built, as it limits how far he gets in one turn.
        warrior.GetStatLine().Move = move;
        muster.Begin();
        muster.Grid.BuildMoveList(warrior);
        var mind = AIBehaviour.AddBehaviour(warrior.Host, behaviour);
        mind.Init(muster.Battle);
        mind.CalcActions();
        Assert.That(mind.calculatedAction.Position.X, Is.GreaterThanOrEqualTo(End));
    }

    /// <summary>Whatever else there is to be had, and however good a place lies beside it.</summary>
    [TestCase("merc", 1, 3, 1)]
    [TestCase("merc", 15, 3, 1)] // just within a run
    [TestCase("merc", 9, 9, 1)]
    [TestCase("grivnak", 9, 9, 4)]
    [TestCase("grivnak", 5, -1, 4)]
    public void APieceWithinReachIsTaken(string behaviour, float x, float z, int pieces)
    {
        using var muster = new Muster("plain", "plain", ScenarioType.QuelliteHunt);
        Lay(x, z);
        // The other pieces lie in a row at x -25, from z -23 upwards in steps of 2, far from the
        // one beside the warrior.
        for (int far = 1; far < pieces; far++) Lay(-25, -25 + 2 * far);
        muster.At(muster.Small, 0, 25, 25);
        // From here the piece at 15, 3 is exactly 16 away, which is the whole run.
        var warrior = muster.At(muster.Tall, 0, -1, 3);
        muster.Begin();
        muster.Grid.BuildMoveList(warrior);
        // Gives cover to each cell in reach except the one with the piece. That makes it the
        // poorest place to stand in, and it has to be chosen nevertheless.
        foreach (var cell in muster.Grid.GetMoveList()) cell.inCover = cell.position != new Vector3(x, 0, z);

        var mind = AIBehaviour.AddBehaviour(warrior.Host, behaviour);
        mind.Init(muster.Battle);
        mind.CalcActions();
        Assert.That((mind.calculatedAction.Action, mind.calculatedAction.Position), Is.EqualTo((BehaviourActions.Move, new Vector3(x, 0, z))));

        void Lay(float x, float z) => DataWorld.Finish(muster.world, Pickup.Spawn("quellite", new(x, 0, z), 0, null));
    }

    [TestCase("grivnak", ExpectedResult = BehaviourActions.Attack)]
    [TestCase("merc", ExpectedResult = BehaviourActions.Attack)]
    public BehaviourActions NobodyLeavesAFightForWhoeverCarriesQuellite(string behaviour)
    {
        using var muster = new Muster("plain", "plain plain", ScenarioType.QuelliteHunt);
        var foe = muster.At(muster.Small, 0, -21, -21);
        // The thief is 40 away from the warrior, while the other foe stands only 2 from him.
        var thief = muster.At(muster.Small, 1, 21, -21);
        var piece = new Pickup();
        piece.AddToContents("quellite");
        thief.AddCollectedItem(piece);
        var warrior = muster.At(muster.Tall, 0, -19, -21);
        muster.Begin();
        warrior.AddToCombatList(foe);
        // Both can be seen, so the fight isn't preferred merely because nobody knows of the thief.
        foe.hiddenState = thief.hiddenState = HiddenState.Visible;
        muster.Grid.BuildMoveList(warrior);
        var mind = AIBehaviour.AddBehaviour(warrior.Host, behaviour);
        mind.Init(muster.Battle);
        mind.CalcActions();
        return mind.calculatedAction.Action;
    }

    /// <summary>A thief brings the treasure home. Meanwhile a warrior has another foe beside him, or nobody and an empty weapon.</summary>
    [TestCase(40, "has a foe beside him", ExpectedResult = BehaviourActions.Attack)]
    [TestCase(40, "has an empty crossbow", ExpectedResult = BehaviourActions.Reload)]
    [TestCase(15, "has a foe beside him", ExpectedResult = BehaviourActions.Move)]
    [TestCase(15, "has an empty crossbow", ExpectedResult = BehaviourActions.Move)]
    public BehaviourActions AThiefIsWorthAllElseOnlyWhenHeIsAboutToWin(float wayHome, string how)
    {
        using var muster = new Muster("plain", "plain plain", ScenarioType.HiddenTreasure);
        var (home, away) = (muster.Small.Home.Host.Position, muster.Tall.Home.Host.Position);
        // A point on the straight line between the homes, wayHome away from the thief's own. At 15
        // he is close enough to outweigh a fight or a reload; at 40 he isn't.
        var place = home + wayHome * Vector3.Normalize(away - home);
        var thief = muster.At(muster.Small, 0, place.X, place.Z);
        thief.AddCollectedItem(new Pickup { type = "treasure" });
        var foe = muster.At(muster.Small, 1, home.X, away.Z);
        // Two away from the other foe, on the side towards the middle, so that he stays on the
        // board whichever end is his.
        var warrior = muster.At(muster.Tall, 0, home.X, away.Z + (away.Z > 0 ? -2 : 2));
        muster.Begin();
        thief.hiddenState = foe.hiddenState = HiddenState.Visible;
        // Either the foe is in the fight or he is put out of action, so that nobody stands beside
        // the warrior while he reloads.
        if (how == "has a foe beside him") warrior.AddToCombatList(foe);
        else foe.HitPoints = -5;
        Arrange(warrior, foe, how);
        muster.Grid.BuildMoveList(warrior);
        var mind = AIBehaviour.AddBehaviour(warrior.Host, "merc");
        mind.Init(muster.Battle);
        mind.CalcActions();
        return mind.calculatedAction.Action;
    }

    [Test]
    public void AWalkerNeverRuns()
    {
        using var muster = new Muster("plain", "plain");
        muster.At(muster.Small, 0, -21, -21).hiddenState = HiddenState.Visible;
        var warrior = muster.At(muster.Tall, 0, 15, -21);
        muster.Begin();
        muster.Grid.BuildMoveList(warrior);
        // The foe is 36 away, out of reach for both, so each goes as far as he will. The same
        // warrior and the same move list serve for both behaviours: only the second stops at a
        // walk.
        foreach (var (behaviour, longest) in new[] { ("darksoul", warrior.GetRun()), ("zombie", warrior.GetMove()) })
        {
            var mind = AIBehaviour.AddBehaviour(warrior.Host, behaviour);
            mind.Init(muster.Battle);
            mind.CalcActions();
            Assert.That(mind.calculatedAction.Length, Is.EqualTo(longest).Within(0.01f), behaviour);
        }
    }

    /// <summary>What a side cares for depends on why it came.</summary>
    [TestCase(ScenarioType.Skirmish, ExpectedResult = "Self Friendly Map Character")]
    [TestCase(ScenarioType.StreetFight, ExpectedResult = "Self Friendly Map Character")]
    [TestCase(ScenarioType.Breakthrough, ExpectedResult = "Self Friendly Character")] // it defends
    [TestCase(ScenarioType.QuelliteHunt, ExpectedResult = "Self Friendly Pickup Character")]
    public string ObjectivesOf(ScenarioType scenario)
    {
        using var muster = new Muster("plain plain", "plain", scenario);
        muster.Begin();
        // The types are joined in the order in which the side returns them, so a changed order
        // fails as well.
        return string.Join(' ', muster.Tall.GetObjectives(muster.Tall.characters[0]).Select(objective => objective.Type));
    }

    [Test]
    public void WhoeverIsOutrunStaysWhereTheOthersWantToGo()
    {
        using var muster = new Muster("plain", "plain", ScenarioType.StreetFight);
        muster.Begin();
        var warrior = muster.Tall.characters[0];
        Assert.That(Goal(), Is.EqualTo(muster.Small.Home.Host));
        warrior.AddCollectedItem(new Pickup { type = "treasure" }); // heavy
        // The treasure slows him down, and his goal on the map changes from the enemy's home to
        // his own.
        Assert.That(Goal(), Is.EqualTo(muster.Tall.Home.Host));

        // Asks anew at each call, since the answer depends on what he carries. Single also fails
        // if there is no map objective or more than one.
        SceneObject Goal() => muster.Tall.GetObjectives(warrior).Single(objective => objective.Type == AIObjectiveType.Map).Target;
    }

    /// <summary>He has a foe beside him, and a place in reach. Another may be the enemy's already.</summary>
    [TestCase(8, false, ExpectedResult = BehaviourActions.Attack)]
    [TestCase(9, false, ExpectedResult = BehaviourActions.Move)] // and wins
    [TestCase(9, true, ExpectedResult = BehaviourActions.Move)] // or else they would have won
    public BehaviourActions GroundThatDecidesTheBattleIsTaken(int round, bool isBehind)
    {
        using var muster = new Muster("plain", "plain plain", ScenarioType.Occupy);
        var grounds = Scenario.Instance.GetObjectives(null).ConvertAll(ground => ground.Host.Position);
        // He is 9 from the first ground, with the foe 2 beyond him on the side away from it.
        var warrior = muster.At(muster.Tall, 0, grounds[0].X + 9, grounds[0].Z);
        var foe = muster.At(muster.Small, 0, grounds[0].X + 11, grounds[0].Z);
        muster.At(muster.Small, 1, 29, 29);
        muster.Begin();
        // In round 8 the ground can wait and he fights; in round 9 it decides and he goes.
        muster.PassUntilRound(round);
        // Puts the enemy on the other ground. It comes after the passing of the rounds, so he has
        // not stood there in the rounds before.
        if (isBehind) muster.At(muster.Small, 1, grounds[1].X, grounds[1].Z);
        // Both actions are given to him here, after the rounds have passed, so that going and
        // striking are equally open to him.
        warrior.AddAction("move");
        warrior.AddAction("attack");
        warrior.AddToCombatList(foe);
        foe.hiddenState = HiddenState.Visible;
        muster.Grid.BuildMoveList(warrior);
        var mind = AIBehaviour.AddBehaviour(warrior.Host, "merc");
        mind.Init(muster.Battle);
        mind.CalcActions();
        return mind.calculatedAction.Action;
    }

    [Test]
    public void GroundThatIsHeldByTwoNeedsOnlyOne()
    {
        using var muster = new Muster("plain plain", "plain", ScenarioType.Occupy);
        muster.Begin();
        var ground = Scenario.Instance.GetObjectives(null)[0].Host;
        var guard = muster.At(muster.Tall, 0, ground.Position.X, ground.Position.Z);
        Assert.That(Goals(), Is.Empty, "alone it stays");
        muster.At(muster.Tall, 1, ground.Position.X, ground.Position.Z + 2);
        // The friend 2 away holds the ground as well. That frees the guard for one other ground,
        // and the one he stands on is no goal.
        Assert.That(Goals(), Has.Count.EqualTo(1).And.No.Member(ground.name));

        // Keeps only the goals on the map, by name. They are worked out anew at each call, so the
        // second one sees the friend who has arrived.
        List<string> Goals() => [.. muster.Tall.GetObjectives(guard)
            .Where(objective => objective.Type == AIObjectiveType.Map).Select(objective => objective.Target.name)];
    }
}
