using Korvessa.Tests.Battle;

namespace Korvessa.Tests.View;

/// <summary>What mouse and fingers do on the battlefield.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class PointingTests : IDisposable
{
    readonly Muster muster = new("plain plain", "plain plain", isPlayed: true);
    readonly Taps taps;
    readonly Input input;
    readonly Character warrior, foe;

    public PointingTests()
    {
        (taps, input) = (new Taps(muster.world), muster.world.Part<Input>());
        (warrior, foe) = (muster.At(muster.Tall, 0, 1, -21), muster.At(muster.Small, 0, 7, -21));
        muster.Begin();
        foe.hiddenState = HiddenState.Visible;
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        muster.world.Run(seconds: 2); // the camera arrives
    }

    public void Dispose() => muster.Dispose();

    static CameraScript Eye => CameraScript.Current!;

    static Vector2 OnScreen(Vector3 place)
    {
        var seen = Eye.Get<Camera>()!.ToScreen(place);
        return new(seen.X, seen.Y);
    }

    void Report(Vector2 place, bool? isDown = null, MouseButton button = MouseButton.Left)
    {
        input.ReportMouse(place);
        if (isDown is { } down) input.ReportMouse(button, down);
        muster.world.Run(frames: 1);
    }

    void Tap(Vector3 place)
    {
        Report(OnScreen(place), true);
        Report(OnScreen(place) + new Vector2(3, 2), false); // no hand is quite still
    }

    /// <returns>The cells at which the way ended meanwhile.</returns>
    List<Vector3> Drag(Vector3 from, Vector3 to, MouseButton button = MouseButton.Left)
    {
        var (start, end, ends) = (OnScreen(from), OnScreen(to), new List<Vector3>());
        Report(start, true, button);
        for (int step = 1; step <= 20; step++)
        {
            Report(Vector2.Lerp(start, end, step / 20f));
            if (taps.Side.Choice.Way is { Points: [.., var last] } && last != ends.LastOrDefault()) ends.Add(last);
        }
        Report(end, false, button);
        return ends;
    }

    [Test]
    public void ATapOnTheGroundShowsTheWayToItsCell()
    {
        Tap(new(4.4f, 0, -12.6f));
        Assert.That(taps.Side.Choice.Way?.Points[^1], Is.EqualTo(new Vector3(5, 0, -13)));
    }

    [Test]
    public void ASecondTapDoesWhatTheFirstHasShown()
    {
        Tap(new(5, 0, -13));
        Tap(new(9, 0, -13));
        Assert.That((taps.Side.Choice.Way?.Points[^1], muster.Told), Is.EqualTo((new Vector3(9, 0, -13), "")),
            "another place is another thought");
        Tap(new(9.5f, 0, -13.5f));
        Assert.That(muster.Told, Does.StartWith("move"));
        Assert.That(taps.Side.GetDestination(), Is.EqualTo(new Vector3(9, 0, -13)));
    }

    /// <summary>A house that has opened meanwhile shows another floor there.</summary>
    [Test]
    public void ASecondTapOnTheSameSpotMeansTheSame()
    {
        var place = new Vector3(5, 0, -13);
        Tap(place);
        var physics = muster.world.Part<Physics>();
        physics.place = new BlockIndex([.. physics.place.Blocks,
            Block.Between(place + new Vector3(-9, 2, -9), place + new Vector3(9, 2.3f, 9), Layers.Ground, walkable: true)]);
        Tap(place);
        Assert.That((muster.Told.Split(' ')[0], taps.Side.GetDestination()), Is.EqualTo(("move", place)));
    }

    [Test]
    public void ASecondTapOnTheSameSpotMeansTheSameAfterTheEyeHasSteppedAside()
    {
        var place = new Vector3(5, 0, -13);
        var spot = OnScreen(place);
        Tap(place);
        Eye.StepAside(new(-6, 0, 0));
        muster.world.Run(seconds: 2);
        Report(spot, true);
        Report(spot, false);
        Assert.That((muster.Told.Split(' ')[0], taps.Side.GetDestination()), Is.EqualTo(("move", place)));
    }

    [Test]
    public void ASecondTapMeansTheRingThatIsSeenThroughAWall()
    {
        var end = new Vector3(5, 0, -13);
        Tap(end + new Vector3(0.7f, 0, 0.7f));
        var before = end - 2 * Vector3.Normalize(Eye.Host.Forward with { Y = 0 });
        var physics = muster.world.Part<Physics>();
        physics.place = new BlockIndex([.. physics.place.Blocks, Block.Between(before - new Vector3(2, 0, 0.2f), before + new Vector3(2, 4, 0.2f), Layers.Obstacles)]);
        Tap(end);
        Assert.That((muster.Told.Split(' ')[0], taps.Side.GetDestination()), Is.EqualTo(("move", end)));
    }

    /// <summary>A friend before the end of the way is looked at only by a tap beside it.</summary>
    [TestCase(0, ExpectedResult = "move")]
    [TestCase(-1.2f, ExpectedResult = "")]
    public string ASecondTapMeansTheWayThroughAFriend(float higher)
    {
        var (end, friend) = (new Vector3(5, 0, -13), muster.Tall.characters[1]);
        Tap(end + new Vector3(0.7f, 0, 0.7f));
        friend.Position = end - 1.2f * Vector3.Normalize(Eye.Host.Forward with { Y = 0 });
        Tap(end + higher * Eye.Host.Up);
        return muster.Told.Split(' ')[0];
    }

    [Test]
    public void ATapOnTheRingBesideAFoeChargesHim()
    {
        Tap(foe.Position + new Vector3(0, 2, 0));
        Tap(taps.Side.Choice.Way!.Points[^1]);
        Assert.That(muster.Told, Does.StartWith("move"));
    }

    /// <summary>Whoever taps on a find beside the foe may want it without the blow.</summary>
    [Test]
    public void ATapOnAFindBesideAFoeIsNoCharge()
    {
        Tap(foe.Position + new Vector3(0, 2, 0));
        var end = taps.Side.Choice.Way!.Points[^1];
        DataWorld.Finish(muster.world, Pickup.Spawn("quellite", end, 0, null));
        Tap(end);
        Assert.That((taps.Side.Choice.Whom, muster.Told, taps.Side.Choice.Way?.Points[^1]), Is.EqualTo((default(Character), "", end)));
    }

    /// <summary>Another floor is seen right beside the end of the way on the screen.</summary>
    [Test]
    public void ATapBesideTheRingMeansWhatIsSeenThere()
    {
        var end = new Vector3(5, 0, -13);
        Tap(end);
        var (ring, toEye) = (OnScreen(end), Vector3.Normalize(Eye.Host.Position - end));
        var above = BattleGrid.GridPosition(end + 4.5f / toEye.Y * toEye) with { Y = 4.5f };
        Build(above);
        Report(ring + new Vector2(14, 0), true);
        Report(ring + new Vector2(14, 0), false);
        Assert.That(muster.Told, Is.Empty, "she was sent to where nobody pointed any more");
    }

    /// <summary>The words lie beside this turn's end of a longer way, and their button must not come to lie below the next click.</summary>
    [Test]
    public void NoButtonAppearsWhereOneHasJustTapped([Values(5, 6, 7)] int beyond)
    {
        GameInterface.Prepare(muster.world);
        warrior.Position = new(-15, 0, 15);
        taps.Side.SurveyGround();
        Eye.SetTarget(warrior.Position);
        muster.world.Run(seconds: 2);
        var place = BattleGrid.GridPosition(warrior.Position + Vector3.Transform(new(warrior.GetRun() + beyond, 0, 0), Turns.AboutY(55))) with { Y = 0 };
        var pixel = OnScreen(place);
        Tap(place);
        Assert.That(taps.Side.Choice.Way?.Meant, Is.EqualTo(place));
        Build(place with { Y = 4.5f });
        Assert.That(muster.world.Shows("t.battle.street.floor"));
        Assert.That(muster.world.Part<Interface>().Covers(pixel), Is.False);
    }

    /// <summary>To a place on which one can stand, but to which nothing leads.</summary>
    [Test]
    public void WhereNoWayLeadsNobodyIsSentElsewhere()
    {
        Tap(new(9, 0, -13));
        var island = new Vector3(-9, 9, -13);
        Build(island);
        for (int i = 0; i < 3; i++) Tap(island);
        Assert.That((muster.Told, taps.Side.Choice.Way), Is.EqualTo(("", default(MoveLine))));
    }

    /// <summary>Hangs a floor over the field, three cells wide.</summary>
    void Build(Vector3 middle)
    {
        Block[] blocks = [.. muster.world.Part<Physics>().place.Blocks,
            Block.Between(middle - new Vector3(3, 0.3f, 3), middle + new Vector3(3, 0, 3), Layers.Ground, walkable: true)];
        (muster.world.Part<Physics>().place, muster.world.Part<Walking>().ground) = (new BlockIndex(blocks), new Ground(blocks));
    }

    /// <summary>Its lid hides the ground behind it, and whoever stands beside it is easily met.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void AFindIsMetBeforeTheGroundBehindAndWhoeverStandsBesideIt(bool isBesideSomebody)
    {
        var find = new Vector3(5, 0, -13);
        var lid = find + new Vector3(0, 1.2f, 0);
        if (isBesideSomebody)
        {
            var arm = new SceneObject("a long arm") { new FigureView { figure = Figure.StandIn } };
            foe.GetAnimator()!.Host.Add(arm);
            for (float beside = 3; taps.Side.Choice.Whom != foe; beside -= 0.05f)
            {
                arm.Position = find + beside * Eye.Host.Right;
                Tap(lid);
                if (taps.Side.Choice.Whom == null) taps.Side.TakeBack();
            }
            taps.Side.TakeBack();
        }
        DataWorld.Finish(muster.world, Pickup.Spawn("satchel", find, 0, null));
        Tap(lid);
        Assert.That((taps.Side.Choice.Whom, taps.Side.Choice.Way?.Points[^1]), Is.EqualTo((default(Character), find)));
    }

    [Test]
    public void ASecondTapOnAFoeStrikes()
    {
        foe.Position = new(3, 0, -21);
        for (int i = 0; i < 2; i++) Tap(foe.Position + new Vector3(0, 2, 0));
        Assert.That(muster.Told, Does.StartWith("attack"));
    }

    /// <summary>Behind a head that is seen lies ground too.</summary>
    [TestCase(0, ExpectedResult = true)]
    [TestCase(0.6f, ExpectedResult = true)] // nearly missed
    [TestCase(1.5f, ExpectedResult = false)]
    public bool ATapOnAHatMeansWhoeverWearsIt(float aside)
    {
        var hat = new SceneObject("hat") { new FigureView { figure = Figure.StandIn } };
        foe.GetAnimator()!.Host.Add(hat);
        hat.LocalPosition = new(0, 2, 0);
        Tap(foe.Position + aside * Eye.Host.Right + new Vector3(0, 4.9f, 0));
        return taps.Side.Choice.Whom == foe;
    }

    /// <summary>Whoever fights stands before his foe: one can't click past him.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void ATapThroughOnesOwnSideMeansTheFoeBehind(bool isFriend)
    {
        var before = isFriend ? muster.At(muster.Tall, 1, 5, -17) : warrior;
        foe.Position = before.Position + 2 * Vector3.Normalize(Eye.Host.Forward with { Y = 0 });
        Tap((before.Position + foe.Position) / 2 + new Vector3(0, 1.5f, 0));
        Assert.That(taps.Side.Choice.Whom, Is.EqualTo(foe));
    }

    /// <summary>Nobody can stand on the wall that is there first, and then there is only the table.</summary>
    [TestCase(-3.8f, 2, -11, ExpectedResult = "<-3, 0, -11>")]
    [TestCase(1, 0, -50, ExpectedResult = "<1, 0, -31>")]
    public string EveryTapMeansTheNearestPlace(float x, float y, float z)
    {
        Tap(new(x, y, z));
        return $"{taps.Side.Choice.Way?.Points[^1]}";
    }

    /// <summary>Though the same place is the nearest to both.</summary>
    [Test]
    public void AnotherSpotOnTheWallIsAnotherThought()
    {
        Tap(new(-3.8f, 2, -10.3f));
        Tap(new(-3.8f, 2, -11.7f));
        Assert.That(($"{taps.Side.Choice.Way?.Points[^1]}", muster.Told), Is.EqualTo(("<-3, 0, -11>", "")));
        Report(OnScreen(warrior.Position)); // whoever reads the words first comes back to the same thing
        Tap(new(-3.8f, 2, -11.7f));
        Assert.That(muster.Told, Does.StartWith("move"));
    }

    /// <summary>A house from (-8, 0, -4) to (8, 8, 4), its ridge along x. The look goes down by 45 degrees, so high over the middle.</summary>
    [TestCase(8.5f, ExpectedResult = true, Description = "over the ridge")]
    [TestCase(6.5f, ExpectedResult = false, Description = "the tiles below it")]
    [TestCase(2, ExpectedResult = false, Description = "the wall")]
    public bool WhoeverLooksOverARoofMeansWhatLiesBehind(float height)
    {
        var house = Block.Between(new(-8, 0, -4), new(8, 8, 4), Layers.Obstacles);
        var way = Vector3.Normalize(new(0, -1, 1));
        var sight = new Ray(new Vector3(0, height, 0) - 20 * way, way);
        var entry = sight.At(Math.Max((8 - sight.Origin.Y) / way.Y, (-4 - sight.Origin.Z) / way.Z));
        return RoofLine.IsPassed(sight, entry, house);
    }

    /// <summary>A menu lies over the place that was chosen. Press and release may come in one frame, and a habit doubles each click.</summary>
    [TestCase("a click")]
    [TestCase("a slow click")]
    [TestCase("a double click")]
    [TestCase("a slow double click")]
    [TestCase("a finger")]
    public void WhateverClosesAMenuGoesNoFurther(string how)
    {
        GameInterface.Prepare(muster.world);
        GameUI.Current!.OpenSettings();
        muster.world.Run(frames: 2);
        var place = muster.world.PlaceToPress("t.battle.pause.continue");
        muster.world.Find<PauseMenu>()!.Close();
        muster.world.Run(frames: 2);
        Report(place, true);
        Report(place, false);
        var chosen = taps.Side.Choice.Way?.Points[^1];
        Assert.That(chosen, Is.Not.Null);
        GameUI.Current!.OpenSettings();
        muster.world.Run(seconds: 1);
        for (int i = 0; i < (how.Contains("double") ? 2 : 1); i++)
            foreach (bool isDown in (ReadOnlySpan<bool>)[true, false])
            {
                if (how != "a finger") input.ReportMouse(MouseButton.Left, isDown);
                else if (isDown) input.ReportTouch(1, place);
                else input.ReportTouchEnd(1);
                if (how.Contains("slow")) muster.world.Run(frames: 3);
            }
        muster.world.Run(seconds: 0.5);
        Assert.That((muster.world.Find<PauseMenu>(), muster.Told, taps.Side.Choice.Way?.Points[^1]), Is.EqualTo((default(PauseMenu), "", chosen)));
        muster.world.Run(seconds: 0.5);
        Report(place, true);
        Report(place, false);
        Assert.That(muster.Told, Does.StartWith("move"), "the next click is meant for the street");
    }

    /// <summary>What the first click shows for the first time brings advice, which comes to lie below the second.</summary>
    [Test]
    public void TheSecondHalfOfADoubleClickIsForWhomTheFirstWas()
    {
        GameInterface.Prepare(muster.world);
        var pixel = new Vector2(1080, 120);
        Report(pixel, true);
        Report(pixel, false);
        Assert.That(taps.Side.Choice.Way, Is.Not.Null);
        var advice = InstructionText.ShowInstruction("t.hint.cover");
        muster.world.Run(frames: 3);
        Assert.That(muster.world.Part<Interface>().Covers(pixel));
        Report(pixel, true);
        Report(pixel, false);
        Assert.That((muster.Told.Split(' ')[0], advice.IsShown), Is.EqualTo(("move", true)));
    }

    /// <summary>The first click opens the card of whoever is picked, and at the lower right that lies over him.</summary>
    [Test]
    public void ASecondClickMeetsWhoeverStandsBehindHisCard()
    {
        GameInterface.Prepare(muster.world);
        muster.At(muster.Tall, 0, -21, 17);
        muster.At(muster.Small, 0, -15, 17);
        Eye.SetTarget(foe.Position + new Vector3(6, 0, -15));
        muster.world.Run(seconds: 2);
        var pixel = OnScreen(foe.Position + Vector3.UnitY);
        for (int click = 0; click < 2; click++)
        {
            Assert.That(muster.Told, Is.Empty);
            Report(pixel, true);
            Report(pixel, false);
            muster.world.Run(seconds: 1);
        }
        Assert.That(muster.Told, Does.StartWith("move"));
    }

    /// <summary>Nobody means a place that he can't see.</summary>
    [Test]
    public void AClickOnTheCardOfSomebodyElsewhereMeansNothing()
    {
        GameInterface.Prepare(muster.world);
        Tap(foe.Position + Vector3.UnitY);
        muster.world.Run(seconds: 1);
        Report(new(1000, 600), true);
        Report(new(1000, 600), false);
        Assert.That(taps.Side.Choice.Whom, Is.EqualTo(foe));
    }

    /// <summary>Halfway to the friend it would leave the caster below his own coins.</summary>
    [Test]
    public void AfterASpellForAFriendTheEyeIsWithTheCasterAgain()
    {
        muster.At(muster.Tall, 0, 1, -11);
        var friend = muster.At(muster.Tall, 1, 1, -21);
        friend.HitPoints = 1;
        muster.Teach(warrior, new HealingHandsSpell { difficulty = -1, range = 30 });
        muster.PassUntilRound(2);
        muster.world.Run(seconds: 2);
        taps.Tap(friend);
        taps.Press(RadialActions.Magic);
        Assert.That(muster.world.RunUntil(() => Eye.IsInMelee, 10), "it shows both");
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        muster.world.Run(seconds: 2);
        Assert.That(Eye.Focus.Z, Is.EqualTo(warrior.Position.Z).Within(0.1));
    }

    /// <summary>Somebody asks something while the button is down.</summary>
    [TestCase(0)]
    [TestCase(60)]
    public void WhoeverLetsGoOverAQuestionMeansNoPlaceBehindIt(float pull)
    {
        var (from, focus) = (OnScreen(new(5, 0, -13)), Eye.Focus);
        Report(from, true);
        GameUI.Current!.OpenSettings();
        muster.world.Run(frames: 1);
        Report(from + new Vector2(pull, 0));
        Report(from + new Vector2(pull, 0), false);
        muster.world.Run(seconds: 1);
        Assert.That((taps.Side.Choice.Way, Vector3.Distance(Eye.Focus, focus) < 0.01f), Is.EqualTo((default(MoveLine), true)));
    }

    [Test]
    public void TheRightButtonTakesBackStepByStep()
    {
        Tap(foe.Position + new Vector3(0, 2, 0));
        Assert.That(taps.Offers(RadialActions.Attack));
        Drag(warrior.Position, warrior.Position + Eye.Host.Right, MouseButton.Right);
        Assert.That(taps.Offers(RadialActions.Attack), "turning the view took something back");
        Report(OnScreen(warrior.Position), true, MouseButton.Right);
        Report(OnScreen(warrior.Position), false, MouseButton.Right);
        Assert.That((taps.Side.HasPicked, taps.Offers(RadialActions.Skip)), Is.EqualTo((false, true)));
    }

    [TestCase(HiddenState.Visible, ExpectedResult = true)]
    [TestCase(HiddenState.Hint, ExpectedResult = false)]
    [TestCase(HiddenState.None, ExpectedResult = false)]
    public bool OnlyWhoCanBeSeenIsPointedAt(HiddenState seen)
    {
        foe.hiddenState = seen;
        Tap(foe.Position + new Vector3(0, 2.8f, 0));
        return taps.Side.Choice.Whom == foe;
    }

    [Test]
    public void NobodyIsSentToWhereSomebodyHides()
    {
        foe.hiddenState = HiddenState.None;
        Tap(foe.Position);
        Assert.That(taps.Side.Choice.Way, Is.Not.Null, "the ground there could be told from any other");
        Assert.That(Vector3.Distance(taps.Side.Choice.Way!.Points[^1], foe.Position), Is.GreaterThan(1));
    }

    [Test]
    public void WhoPullsTheActiveWarriorDrawsItsWay()
    {
        var (focus, to) = (Eye.Focus, new Vector3(1, 0, -13));
        Assert.That(Drag(warrior.Position, to), Is.EqualTo(new Vector3[] { new(1, 0, -19), new(1, 0, -17), new(1, 0, -15), to }));
        Assert.That(Drag(to, new(5, 0, -13)), Does.Contain(new Vector3(5, 0, -13)), "the end of the way can't be pulled on");
        Assert.That(Eye.Focus, Is.EqualTo(focus));
    }

    [Test]
    public void ADragOnTheGroundPullsTheMapAlong()
    {
        var before = Eye.Focus;
        Drag(new(-5, 0, -12), new(1, 0, -18));
        var way = Eye.Focus - before;
        Assert.That((way.X, way.Z), Is.EqualTo((-6f, 6f)).Using<(float, float)>((one, other) => Math.Abs(one.Item1 - other.Item1) < 3 && Math.Abs(one.Item2 - other.Item2) < 3));
        Assert.That(taps.Side.Choice.Way, Is.Null, "letting go was taken for a tap");
    }

    [Test]
    public void ADragThatIsCutOffLeavesNothingBehind()
    {
        Report(OnScreen(warrior.Position), true);
        input.ReportAway();
        muster.world.Run(frames: 2);
        var before = Eye.Focus;
        Drag(new(-5, 0, -12), new(1, 0, -12));
        Assert.That((Eye.Focus != before, taps.Side.Choice.Way), Is.EqualTo((true, (MoveLine?)null)));
    }

    [Test]
    public void TheRightButtonTurnsAndTheWheelZooms()
    {
        float angle = Eye.Angle, distance = Vector3.Distance(Eye.Host.Position, Eye.Focus);
        Drag(new(0, 0, -12), new Vector3(0, 0, -12) + 5 * Eye.Host.Right, MouseButton.Right);
        Assert.That(Eye.Angle, Is.GreaterThan(angle + 10));
        input.ReportWheel(new(0, 3));
        muster.world.Run(frames: 2);
        Assert.That(Vector3.Distance(Eye.Host.Position, Eye.Focus), Is.EqualTo(distance - 3.75f).Within(0.01f));
    }

    [Test]
    public void TheWheelLeavesTheMapAloneBehindAPanel()
    {
        var ui = muster.world.Part<Interface>();
        float distance = Vector3.Distance(Eye.Host.Position, Eye.Focus);
        input.ReportMouse((from x in Enumerable.Range(0, 64) from y in Enumerable.Range(0, 36) select new Vector2(20 * x + 10, 20 * y + 10)).First(ui.Covers));
        input.ReportWheel(new(0, 3));
        muster.world.Run(frames: 3);
        Assert.That(Vector3.Distance(Eye.Host.Position, Eye.Focus), Is.EqualTo(distance).Within(0.01f));
    }

    [Test]
    public void WhoIsShownAWayIntoCoverHearsWhatThatIsFor()
    {
        GameController.Instance.LoadPlayerData();
        DataWorld.Finish(muster.world, HintManager.LoadHintManager());
        bool Knows() => GameController.ActivePlayer.HintSeen("cover");
        Tap(new(5, 0, -13));
        Assert.That(Knows(), Is.False);
        Tap(muster.Grid.GetMoveList().First(cell => cell.IsUsable && Map.PointInCover(cell.position) != CoverType.None).position);
        Assert.That(Knows());
    }

    /// <summary>Apart they bring the camera closer, and turned they turn it; neither pulls nor taps.</summary>
    [Test]
    public void TwoFingersZoomAndTurn()
    {
        float angle = Eye.Angle, distance = Vector3.Distance(Eye.Host.Position, Eye.Focus);
        var middle = new Vector2(640, 360);
        for (int step = 0; step <= 10; step++)
        {
            var way = Vector2.Transform(new(100 + 5 * step, 0), Matrix3x2.CreateRotation(-0.05f * step));
            input.ReportTouch(1, middle - way);
            input.ReportTouch(2, middle + way);
            muster.world.Run(frames: 1);
        }
        Assert.That(Vector3.Distance(Eye.Host.Position, Eye.Focus), Is.LessThan(distance - 5));
        Assert.That(Eye.Angle - angle, Is.EqualTo(0.5f * float.RadiansToDegrees(0.5f)).Within(3));
        input.ReportTouchEnd(1);
        muster.world.Run(frames: 1);
        input.ReportTouch(2, middle);
        muster.world.Run(frames: 1);
        input.ReportTouchEnd(2);
        muster.world.Run(frames: 1);
        Assert.That(taps.Side.Choice.Way, Is.Null);
    }
}
