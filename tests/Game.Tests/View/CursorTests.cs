using Korvessa.Tests.Battle;

namespace Korvessa.Tests.View;

/// <summary>What keys and gamepad do on the battlefield.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class CursorTests : IDisposable
{
    readonly Muster muster = new("plain plain", "plain plain", isPlayed: true);
    readonly Taps taps;
    readonly Input input;
    readonly Character warrior;
    readonly GamepadInputHandler cursor;

    public CursorTests()
    {
        GameInterface.Prepare(muster.world);
        (taps, input) = (new Taps(muster.world), muster.world.Part<Input>());
        input.ReportGamepad(1, "a gamepad");
        cursor = taps.Side.Get<GamepadInputHandler>()!;
        warrior = muster.At(muster.Tall, 0, 1, -21);
        foreach (var foe in muster.Small.characters) foe.Position = new(29, 0, 29);
        muster.Begin();
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        muster.world.Run(seconds: 2); // the camera arrives
    }

    public void Dispose() => muster.Dispose();

    static CameraScript Eye => CameraScript.Current!;

    void Push(PadAxis axis, float value, double seconds)
    {
        input.ReportGamepad(1, axis, value);
        muster.world.Run(seconds: seconds);
        input.ReportGamepad(1, axis, 0);
        muster.world.Run(frames: 2);
    }

    void Press(PadButton button)
    {
        input.ReportGamepad(1, button, true);
        muster.world.Run(frames: 1);
        input.ReportGamepad(1, button, false);
        muster.world.Run(frames: 1);
    }

    [Test]
    public void TheStickLeadsACursorToTheEndOfTheWay()
    {
        Assert.That(cursor.Marker, Is.Null, "it is seen before it is used");
        var right = Eye.Host.Right;
        Push(PadAxis.LeftX, 1, seconds: 0.5);
        var end = BattleGrid.GridPosition(warrior.Position + 10 * right) with { Y = 0 };
        Assert.That((cursor.Marker, taps.Side.Choice.Way?.Points[^1]), Is.EqualTo((end, end)));

        taps.Press(RadialActions.Move);
        muster.world.Run(frames: 2);
        Assert.That(cursor.Marker, Is.Null, "it stays while the warrior walks");
    }

    [TestCase(0.01)]
    [TestCase(0.3)] // a slow computer
    public void ATapMeansTheNextCell(double frameSeconds)
    {
        var next = BattleGrid.GridPosition(warrior.Position + 2 * Eye.Host.Right) with { Y = 0 };
        foreach (float pushed in new[] { 1f, 0, 0 })
        {
            input.ReportGamepad(1, PadAxis.LeftX, pushed);
            muster.world.Step(frameSeconds);
        }
        Assert.That(cursor.Marker, Is.EqualTo(next));
    }

    [Test]
    public void AStickThatHardlyLeansMovesNothing()
    {
        Push(PadAxis.LeftX, 0.25f, seconds: 1);
        Assert.That((cursor.Marker, taps.Side.Choice.Way), Is.EqualTo(((Vector3?)null, (MoveLine?)null)));
    }

    [Test]
    public void TheCameraComesAlong()
    {
        Push(PadAxis.LeftX, 1, seconds: 1.5);
        Assert.That(muster.world.RunUntil(() => Vector3.Distance(Eye.Focus, cursor.Marker!.Value) < 12, 2));
    }

    /// <summary>Whoever stands on a roof is near, and yet nobody comes to him.</summary>
    [TestCase(0, 6, 12)]
    [TestCase(8, 12, 6)]
    public void OnePressPointsAtTheNearestEnemyAndTheNextAtTheOneBehind(int height, int first, int second)
    {
        Character near = muster.Small.characters[1], far = muster.Small.characters[0];
        (near.Position, far.Position) = (warrior.Position + new Vector3(0, 0, first), warrior.Position + new Vector3(0, height, second));
        foreach (var foe in new[] { near, far }) foe.hiddenState = HiddenState.Visible;
        var picked = new List<Character?>();
        for (int i = 0; i < 3; i++)
        {
            Press(PadButton.RightStick);
            picked.Add(taps.Side.Choice.Whom);
        }
        Assert.That(picked, Is.EqualTo(new[] { near, far, near }));
    }

    /// <summary>The coin on which one stands may be for friends, too, and the nearest of all is one.</summary>
    [Test]
    public void NoKeyLeadsAHurtfulSpellToAFriend()
    {
        Character friend = muster.At(muster.Tall, 1, 3, -21), foe = muster.At(muster.Small, 0, 1, -15);
        foe.hiddenState = HiddenState.Visible;
        warrior.spells.Add(Spell.Get(new HealthDrainSpell(), warrior)!);
        warrior.AddAction("spell");
        taps.Tap(warrior);
        muster.world.Run(seconds: 1);
        var ring = GameUI.Current!.Need<RadialMenu>();
        while (ring.Selected?.Spell == null) Press(PadButton.Right);
        for (int i = 0; i < 2; i++)
        {
            Press(PadButton.RightStick);
            Assert.That((taps.Side.Choice.Whom, taps.Side.Choice.Deed?.Spell), Is.EqualTo((foe, warrior.spells[0])));
        }
    }

    /// <summary>A spell for friends lies ready on the ring, and the nearest of all is one.</summary>
    [TestCase(true, false, ExpectedResult = "foe")]
    [TestCase(true, true, ExpectedResult = "friend")]
    [TestCase(false, false, ExpectedResult = "friend")]
    public string FriendsAreNextOnlyIfTheyAreMeant(bool seesFoe, bool walksToSpell)
    {
        Character friend = muster.At(muster.Tall, 1, 3, -21), foe = muster.At(muster.Small, 0, 1, -11);
        foe.hiddenState = seesFoe ? HiddenState.Visible : HiddenState.None;
        warrior.spells.Add(Spell.Get(new EyeofGodSpell(), warrior)!);
        warrior.AddAction("spell");
        taps.Tap(warrior);
        muster.world.Run(seconds: 1);
        var ring = GameUI.Current!.Need<RadialMenu>();
        Assert.That(ring.Selected?.Spell, Is.Not.Null);
        for (int i = 0; walksToSpell && i < ring.Buttons.Count; i++) Press(PadButton.Right);
        for (int i = 0; i < 2; i++) // and not to somebody else by the next press
        {
            Press(PadButton.RightStick);
            muster.world.Run(seconds: 0.5f);
        }
        return taps.Side.Choice.Whom == friend ? "friend" : taps.Side.Choice.Whom == foe ? "foe" : "nobody";
    }

    /// <summary>Whoever has looked at the other coins, and then points at somebody else, means to go there.</summary>
    [TestCase("next target")]
    [TestCase("stick")]
    public void TheMainKeyDoesWhatStandsBesideTheNewGoal(string how)
    {
        for (int i = 0; i < 2; i++) muster.At(muster.Small, i, 1 + 4 * i, 21).hiddenState = HiddenState.Visible;
        taps.Tap(warrior);
        Point();
        var ring = GameUI.Current!.Need<RadialMenu>();
        Press(PadButton.Right);
        Assert.That(ring.Selected?.Action, Is.EqualTo(RadialActions.Cancel));
        Point();
        Assert.That(ring.Selected?.Action, Is.EqualTo(RadialActions.Move));

        void Point()
        {
            if (how == "stick") Push(PadAxis.LeftX, 1, seconds: 0.2);
            else Press(PadButton.RightStick);
            muster.world.Run(seconds: 1);
        }
    }

    /// <summary>The eye comes home, and the next push begins there, too.</summary>
    [Test]
    public void TheKeyThatShowsTheWarriorLeadsTheCursorBackToHim()
    {
        Push(PadAxis.LeftX, 1, seconds: 1.5);
        Press(PadButton.North);
        muster.world.Run(seconds: 2);
        var next = BattleGrid.GridPosition(warrior.Position + 2 * Eye.Host.Right) with { Y = 0 };
        Push(PadAxis.LeftX, 1, seconds: 0.02);
        Assert.That(cursor.Marker, Is.EqualTo(next));
    }

    /// <summary>Whoever has walked goes on to nobody to whom he could do nothing, as long as there is somebody else.</summary>
    [Test]
    public void WhoCanWalkNoMoreChoosesAmongThoseInReach()
    {
        Character beside = muster.Small.characters[1], far = muster.Small.characters[0];
        (beside.Position, far.Position) = (warrior.Position + new Vector3(0, 0, 2), warrior.Position + new Vector3(0, 0, 12));
        foreach (var foe in new[] { beside, far }) foe.hiddenState = HiddenState.Visible;
        warrior.ClearAction("move");
        for (int i = 0; i < 2; i++)
        {
            Press(PadButton.RightStick);
            Assert.That((taps.Side.Choice.Whom, taps.Side.Choice.Deed?.Action), Is.EqualTo((beside, (RadialActions?)RadialActions.Attack)));
        }
        beside.Position += new Vector3(0, 0, 6);
        taps.Tap(warrior);
        Press(PadButton.RightStick);
        Assert.That(taps.Side.Choice.Whom, Is.EqualTo(beside), "one may look at those out of reach");
    }

    [Test]
    public void TheCursorStaysOnTheBoard()
    {
        Push(PadAxis.LeftX, 1, seconds: 10);
        Assert.That(muster.world.Part<Physics>().place.Bounds.Contains(cursor.Marker!.Value));
    }

    [Test]
    public void TheCameraTurnsByAQuarterAtATime()
    {
        float angle = Eye.Angle;
        Press(PadButton.RightShoulder);
        Press(PadButton.RightShoulder);
        muster.world.Run(seconds: 2);
        Assert.That(Eye.Angle, Is.EqualTo(angle + 90));
    }

    /// <summary>A loft hangs over the ground, and a closed house stands there too.</summary>
    [Test]
    public void EveryFloorCanBeReached()
    {
        var place = BattleGrid.GridPosition(warrior.Position + 4 * Eye.Host.Right) with { Y = 0 };
        var twoCells = 4 * Vector3.Normalize(Eye.Host.Forward with { Y = 0 });
        muster.world.Part<Physics>().place = new BlockIndex([.. muster.world.Part<Physics>().place.Blocks, Loft(place), Loft(place + twoCells)]);
        Push(PadAxis.LeftX, 1, seconds: 0.2);
        Assert.That(cursor.Marker, Is.EqualTo(place));
        Press(PadButton.Up);
        Assert.That(cursor.Marker, Is.EqualTo(place with { Y = 4.5f }));
        var heights = new List<float>();
        foreach (float way in new[] { 1, 1, -1, -1 })
        {
            Push(PadAxis.LeftY, way, seconds: 0.05);
            heights.Add(cursor.Marker!.Value.Y);
        }
        Assert.That(heights, Is.EqualTo(new[] { 0, 4.5f, 0, 4.5f }), "there is a hole in the loft");
        Press(PadButton.Up);
        Assert.That(cursor.Marker, Is.EqualTo(place));

        static Block Loft(Vector3 place) => Block.Between(place + new Vector3(-1, 4.2f, -1), place + new Vector3(1, 4.5f, 1), Layers.Ground, walkable: true);
    }
}
