namespace Korvessa.Tests.Battle;

/// <summary>Small warriors begin around (-22, -22), tall ones around (22, 22), or the other way round: the zone tells.</summary>
public class WinningTests
{
    /// <summary>A battle for this goal, with everybody standing where no goal is.</summary>
    static Muster Meet(ScenarioType scenario, ScenarioTime time = ScenarioTime.Start)
    {
        var muster = new Muster("plain plain", "plain plain", scenario, time);
        muster.Begin();
        foreach (int i in (ReadOnlySpan<int>)[0, 1])
        {
            muster.At(muster.Tall, i, 4 * i + 1, 1);
            muster.At(muster.Small, i, 4 * i + 1, 5);
        }
        return muster;
    }

    static string Winner(Muster muster) => Scenario.Instance.CheckWinCondition(muster.Battle.GetPlayers())
        ? Scenario.Instance.GetWinningPlayer(muster.Battle.GetPlayers())!.warbandData.type : "nobody";

    static void Go(Muster muster, Player side, int number, SceneObject to) => muster.At(side, number, to.Position.X, to.Position.Z);

    /// <summary>For what somebody got experience, by the last words of the texts' keys.</summary>
    static List<string> Reasons(Player side, Character warrior) =>
        side.warbandData.GetBattleResult(warrior.data.id).xpAwards.ConvertAll(line => line[(line.LastIndexOf('.') + 1)..]);

    static SceneObject Home(Player side) => side.spawn!.Host;

    [TestCase(ScenarioType.Skirmish, "routed", ExpectedResult = "grivnak")]
    [TestCase(ScenarioType.Skirmish, "fallen", ExpectedResult = "grivnak")]
    [TestCase(ScenarioType.Skirmish, "one fallen", ExpectedResult = "nobody")]
    [TestCase(ScenarioType.Occupy, "routed", ExpectedResult = "grivnak")] // whatever they came for
    [TestCase(ScenarioType.Skirmish, "both routed", ExpectedResult = "nobody")]
    public string TheLastOnesStanding(ScenarioType scenario, string how)
    {
        using var muster = Meet(scenario);
        if (how.EndsWith("routed")) muster.Tall.SetRouted(true);
        if (how == "both routed") muster.Small.SetRouted(true);
        foreach (var warrior in muster.Tall.characters.Take(how switch { "fallen" => 2, "one fallen" => 1, _ => 0 })) warrior.HitPoints = -9;
        return Winner(muster);
    }

    [TestCase(true, ExpectedResult = 1)]
    [TestCase(false, ExpectedResult = -1)]
    public int VictoriesAndDefeatsAreCounted(bool isWon)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        muster.Begin();
        int before = GameController.ActiveWarband.WinRate;
        foreach (var warrior in (isWon ? muster.Small : muster.Tall).characters) warrior.HitPoints = -9;
        muster.Rules.EndTurn();
        return GameController.ActiveWarband.WinRate - before;
    }

    /// <summary>A prayer that could still be said is no reason to wait, but whoever may walk could fetch something.</summary>
    [TestCase(false, ExpectedResult = GameState.GameOver)]
    [TestCase(true, ExpectedResult = GameState.Playing)]
    public GameState TheLastBlowEndsABattle(bool mayWalk)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var taps = new Taps(muster.world);
        muster.Teach(muster.Tall.characters[0], new HeartsOfSteelSpell { difficulty = 200 });
        var warrior = muster.Begin();
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        if (!mayWalk) warrior.ClearAction("move");
        foreach (var foe in muster.Small.characters) foe.HitPoints = -9;
        taps.Side.CheckActions();
        muster.world.Run(seconds: 5);
        return muster.Battle.GetState();
    }

    /// <summary>Nor does a prayer keep a hunt open, unless an enemy has some of it. Only then one reads that there is a rest to be taken.</summary>
    [TestCase(false, ExpectedResult = GameState.GameOver)]
    [TestCase(true, ExpectedResult = GameState.Playing)]
    public GameState TheLastPieceEndsAHunt(bool hasEnemyOne)
    {
        using var muster = new Muster("plain", "plain", ScenarioType.QuelliteHunt, ScenarioTime.Middle, isPlayed: true);
        var taps = new Taps(muster.world);
        muster.Teach(muster.Tall.characters[0], new HeartsOfSteelSpell { difficulty = 200 });
        var warrior = muster.Begin();
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        warrior.ClearAction("move");
        for (int left = Scenario.Instance.quelliteCount; left > 0; left--)
        {
            var piece = new Pickup { type = "quellite" };
            piece.AddToContents("quellite");
            (hasEnemyOne && left == 1 ? muster.Small.characters[0] : warrior).AddCollectedItem(piece);
        }
        Assert.That(GameUI.Current!.Counter.Text != "", Is.EqualTo(hasEnemyOne));
        taps.Side.CheckActions();
        muster.world.Run(seconds: 5);
        return muster.Battle.GetState();
    }

    /// <summary>Whoever holds a place alone when they are counted would lose the battle by a step beyond it.</summary>
    [TestCase(8, false, ExpectedResult = false)]
    [TestCase(8, true, ExpectedResult = true)]
    [TestCase(7, false, ExpectedResult = true)]
    public bool TheComputerLeavesItsGroundOnlyWhile(int round, bool isHeldByAFriend)
    {
        using var muster = Meet(ScenarioType.Occupy);
        muster.PassUntilRound(round);
        var ground = Scenario.Instance.GetObjectives(muster.Tall)[0].Host.Position;
        var warrior = muster.At(muster.Tall, 0, ground.X, ground.Z);
        if (isHeldByAFriend) muster.At(muster.Tall, 1, ground.X + 2, ground.Z);
        muster.Grid.BuildMoveList(warrior);
        muster.Tall.KeepGround(warrior);
        Assert.That(muster.Grid.GetMoveList().Exists(cell => cell.IsUsable), "he can't even turn round on it");
        return muster.Grid.GetMoveList().Exists(cell => cell.IsUsable && Vector3.Distance(cell.position, ground) > 8);
    }

    [Test]
    public void NobodyWinsIfOneSideRunsAsTheLastOfTheOtherFalls()
    {
        using var muster = Meet(ScenarioType.Skirmish);
        muster.Tall.SetRouted(true);
        foreach (var warrior in muster.Small.characters) warrior.HitPoints = -9;
        muster.Rules.EndTurn();
        Assert.That((muster.Battle.GetState(), Scenario.Instance!.GetWinningPlayer(muster.Battle.GetPlayers())), Is.EqualTo((GameState.GameOver, (Player?)null)));
    }

    /// <summary>Each round costs some courage, whether or not anything happens in it.</summary>
    [Test]
    public void ABattleForGroundEndsThoughNobodyActs()
    {
        using var muster = Meet(ScenarioType.Occupy);
        foreach (var side in muster.Battle.GetPlayers().Cast<AIPlayer>()) side.canMove = side.canAttack = side.canShoot = false;
        muster.world.RunUntil(() => muster.Battle.GetState() == GameState.GameOver || muster.Rules.Round > Simulation.MostRounds, 10_000);
        Assert.That(muster.Battle.GetState(), Is.EqualTo(GameState.GameOver));
    }

    /// <summary>However slowly they went before.</summary>
    [Test]
    public void TheBeatenRun()
    {
        using var muster = Meet(ScenarioType.Skirmish);
        foreach (var warrior in muster.Tall.characters) warrior.Move(warrior.Position + Vector3.UnitX, runs: false);
        muster.world.Run(seconds: 1);
        muster.Tall.SetRouted(true);
        muster.Rules.EndTurn();
        muster.world.Run(seconds: 1);
        Assert.That(muster.Tall.characters.Select(warrior => warrior.NavAgent.speed), Has.All.EqualTo(muster.Tall.characters[0].GetAnimator()!.agentRunSpeed));
    }

    [Test]
    public void AStreetFightIsWonWhereTheOthersBegan()
    {
        using var muster = Meet(ScenarioType.StreetFight);
        Go(muster, muster.Small, 0, Home(muster.Small));
        Assert.That(Winner(muster), Is.EqualTo("nobody"));
        Go(muster, muster.Small, 0, Home(muster.Tall));
        muster.Small.characters[0].HitPoints = -9;
        Assert.That(Winner(muster), Is.EqualTo("nobody"), "whoever lies there has not arrived");
        Go(muster, muster.Small, 1, Home(muster.Tall));
        Assert.That(Winner(muster), Is.EqualTo("grivnak"));
    }

    [Test]
    public void ATreasureHasToComeHome()
    {
        using var muster = Meet(ScenarioType.HiddenTreasure);
        var finder = muster.Tall.characters[0];
        Go(muster, muster.Tall, 0, Home(muster.Tall));
        Assert.That(Winner(muster), Is.EqualTo("nobody"));
        finder.AddCollectedItem(new Pickup { type = "treasure" });
        Assert.That(Winner(muster), Is.EqualTo("vandmark"));
        Assert.That(ExperienceReward.ForGoal(finder), Is.EqualTo(2));
        Assert.That(Reasons(muster.Tall, finder), Is.EqualTo((string[])["treasure"]));
    }

    [Test]
    public void AHuntNeedsEveryPiece()
    {
        using var muster = Meet(ScenarioType.QuelliteHunt, ScenarioTime.Middle);
        int pieces = Scenario.Instance.quelliteCount;
        Assert.That(pieces, Is.InRange(2, 4).And.EqualTo(Scenario.CountQuelliteLeft()));
        for (int i = 0; i < pieces; i++)
        {
            Assert.That(Winner(muster), Is.EqualTo("nobody"));
            var piece = new Pickup { type = "quellite" };
            piece.AddToContents("quellite");
            muster.Small.characters[i % 2].AddCollectedItem(piece);
        }
        Assert.That(Winner(muster), Is.EqualTo("grivnak"));
    }

    [Test]
    public void TheFarEdgeIsForThoseWhoAttack()
    {
        using var muster = Meet(ScenarioType.Breakthrough);
        Assert.That((muster.Tall.defender, Scenario.Instance.GetObjectives(muster.Tall)), Is.EqualTo((true, new List<Objective>())));
        Go(muster, muster.Tall, 0, muster.Tall.spawn!.oppositeEdge!.Host);
        Assert.That(Winner(muster), Is.EqualTo("nobody"));
        Go(muster, muster.Small, 0, muster.Small.spawn!.oppositeEdge!.Host);
        Assert.That(Winner(muster), Is.EqualTo("grivnak"));
        Assert.That(muster.Small.characters.ConvertAll(ExperienceReward.ForGoal), Is.EqualTo((int[])[1, 0]));
    }

    /// <summary>What a player is promised of a place is what counts there.</summary>
    [Test]
    public void GroundIsHeldWhereItSaysSo()
    {
        using var muster = Meet(ScenarioType.Occupy);
        var (ground, warrior) = ((OccupyObjective)Scenario.Instance.GetObjectives(null)[0], muster.Tall.characters[0]);
        var held = new List<bool>();
        foreach (var (aside, above) in new[] { (0f, 0f), (0.95f, 0), (1.3f, 0), (0, 0.95f), (0, 1.05f), (0.95f, 0.95f), (0, -1) })
        {
            warrior.Position = ground.Host.Position + ground.radius * new Vector3(aside, above, 0);
            held.Add(ground.CharacterInBounds(warrior));
            Assert.That(ground.Reaches(warrior.Position), Is.EqualTo(held[^1]), $"{aside} aside, {above} above");
        }
        Assert.That(held, Has.Some.True.And.Some.False);
    }

    /// <summary>The same at an edge: whoever stands in the cell beside it hasn't reached it.</summary>
    [TestCase(0.7f, ExpectedResult = "True, True")]
    [TestCase(0.99f, ExpectedResult = "False, False")]
    public string AnEdgeIsReachedWhereItSaysSo(float outside)
    {
        using var muster = Meet(ScenarioType.Breakthrough);
        var (edge, warrior) = (Scenario.Instance.GetObjectives(muster.Small)[0], muster.Small.characters[0]);
        var corners = edge.Outline.ToList();
        warrior.Position = new(corners.Max(corner => corner.X) + outside, edge.Host.Position.Y, corners.Average(corner => corner.Z));
        return $"{edge.Reaches(warrior.Position)}, {edge.CharacterInBounds(warrior)}";
    }

    [Test]
    public void GroundCountsAfterTheEighthRound()
    {
        using var muster = Meet(ScenarioType.Occupy);
        var scenario = Scenario.Instance;
        var grounds = scenario.GetObjectives(null);
        Assert.That(grounds, Has.Count.InRange(2, 3));
        Go(muster, muster.Small, 0, grounds[0].Host);
        muster.PassUntilRound(8);
        Assert.That(Winner(muster), Is.EqualTo("nobody"));
        muster.PassUntilRound(9);
        Assert.That(muster.Battle.GetState(), Is.EqualTo(GameState.Playing), "the last turn of round 8 was still in round 8");
        Assert.That(Winner(muster), Is.EqualTo("grivnak"));

        muster.Small.isWinner = false;
        Go(muster, muster.Tall, 0, grounds[0].Host);
        Assert.That(Winner(muster), Is.EqualTo("nobody"), "one each: nobody holds it");
        Go(muster, muster.Tall, 1, grounds[0].Host);
        Assert.That((Winner(muster), scenario.GetOccupyObjectiveState(muster.Battle.GetPlayers(), grounds[0]).most), Is.EqualTo(("vandmark", 2)));
        Assert.That(scenario.GetContestedObjectives(muster.Tall, muster.Battle.GetPlayers(), grounds), Does.Not.Contain(grounds[0]));
    }

    [Test]
    public void WhoeverStaysHomeBringsAPieceOfTheFind()
    {
        using var muster = Meet(ScenarioType.DefendTheFind);
        Go(muster, muster.Tall, 0, Home(muster.Tall));
        Assert.That(muster.Tall.characters.ConvertAll(ShardReward.BroughtBy), Is.EqualTo((int[])[1, 0]));
    }

    /// <summary>Those who have lost and carry nothing home get only what they find, if there is anything.</summary>
    [TestCase(ScenarioType.Skirmish, ScenarioTime.Start, true)]
    [TestCase(ScenarioType.Skirmish, ScenarioTime.End, false)]
    [TestCase(ScenarioType.QuelliteHunt, ScenarioTime.Middle, false)]
    [TestCase(ScenarioType.DefendTheFind, ScenarioTime.Middle, false)]
    public void WhatAMissionPromisesIsFound(ScenarioType scenario, ScenarioTime time, bool finds)
    {
        using var muster = Meet(scenario, time);
        muster.Tall.characters.ForEach(warrior => warrior.GetCollectedItems().Clear());
        int promised = ShardReward.Potential(muster.Tall.warbandData, Scenario.Instance.GetMission());
        Assert.That((promised > 0, ShardReward.Pay(muster.Tall, muster.Tall.warbandData) > 0), Is.EqualTo((finds, finds)));
    }

    /// <summary>It need not be the first, and two find no more than one.</summary>
    [TestCase(ExpectedResult = 0)]
    [TestCase(1, ExpectedResult = 30)]
    [TestCase(0, 1, ExpectedResult = 30)]
    public int WhoeverKnowsWhereToLookFindsExtraGold(params int[] finders)
    {
        using var muster = Meet(ScenarioType.Skirmish);
        foreach (int number in finders) muster.Tall.characters[number].AddAbility(new TreasureGoldAbility { min = 30, max = 31 });
        return BattleReward.Pay(muster.Battle, muster.Tall, muster.Tall.warbandData).BonusGold;
    }

    /// <summary>Two small warbands are equal, but each counts itself for less and so meets a mighty one.</summary>
    [TestCase("", 5, 2)]
    [TestCase("xpBlessing", 10, 3, "blessing")]
    public void WhatABattleTeaches(string blessing, int xp, int level, params string[] more)
    {
        using var muster = Meet(ScenarioType.Skirmish);
        BlessingsApi.GetBlessings()[blessing] = 60;
        var (pupil, fallen) = (muster.Tall.characters[0], muster.Tall.characters[1]);
        (pupil.kills, pupil.AdjustedKillsXP) = (1, 3);
        fallen.MeetFate(BaseResult.Dead);
        ExperienceReward.Pay(muster.Battle, muster.Tall);
        var report = muster.Tall.warbandData.GetBattleResult(pupil.data.id);
        Assert.That((report.xp, pupil.data.xp, pupil.data.level, fallen.data.xp), Is.EqualTo((xp, xp, level, 0)));
        Assert.That(Reasons(muster.Tall, pupil), Is.EqualTo((string[])["survived", "small", "strong", .. more]));
    }
}
