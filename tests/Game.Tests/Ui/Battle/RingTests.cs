using Korvessa.Tests.Battle;

namespace Korvessa.Tests.Ui.Battle;

/// <summary>The ring of choices, walked round with a gamepad.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class RingTests : IDisposable
{
    readonly Muster muster = new("plain plain", "plain plain", isPlayed: true);
    readonly Taps taps;

    public RingTests()
    {
        GameInterface.Prepare(muster.world);
        taps = new Taps(muster.world);
        muster.world.Part<Input>().ReportGamepad(1, "a gamepad");
        muster.At(muster.Tall, 0, 1, -21);
        muster.At(muster.Small, 0, 3, -21).hiddenState = HiddenState.Visible;
        muster.Begin();
        Assert.That(muster.world.RunUntil(() => taps.MayChoose && Ring.Buttons.Count > 0, 10));
    }

    public void Dispose() => muster.Dispose();

    static RadialMenu Ring => GameUI.Current!.Need<RadialMenu>();

    void Hit(PadButton button)
    {
        foreach (bool isDown in (ReadOnlySpan<bool>)[true, false])
        {
            muster.world.Part<Input>().ReportGamepad(1, button, isDown);
            muster.world.Run(frames: 1);
        }
    }

    /// <summary>The ring already lies there, but nobody has seen yet for whom.</summary>
    [TestCase("a coin")]
    [TestCase("the street")]
    [TestCase("a button")]
    public void APressThatWasMeantForWhoeverPlayedBeforeIsLost(string what)
    {
        taps.Press(RadialActions.Finish);
        Assert.That(muster.world.RunUntil(() => taps.Side.Buttons.Count > 0, 60));
        muster.world.Run(seconds: 0.4);
        bool counted = Counts();
        muster.world.Run(seconds: 0.2);
        Assert.That((counted, Counts()), Is.EqualTo((false, true)));

        bool Counts()
        {
            var before = taps.Side.Choice;
            if (what == "a coin") Ring.Press(Ring.Buttons[0]);
            else if (what == "a button") Hit(PadButton.South);
            else
            {
                var sight = Ray.Towards(CameraScript.Current!.Host.Position, new(9, 0, -13));
                TargetPicker.Current!.OnPointerDown(sight);
                TargetPicker.Current!.OnPointerUp(sight);
            }
            return !ReferenceEquals(taps.Side.Choice, before);
        }
    }

    /// <summary>Or the next press would mean something else.</summary>
    [Test]
    public void WhoeverIsQuickMayPointBefore()
    {
        taps.Press(RadialActions.Finish);
        Assert.That(muster.world.RunUntil(() => taps.Side.Buttons.Count > 0, 60));
        muster.world.Run(seconds: 0.1);
        Hit(PadButton.RightStick);
        muster.world.Run(seconds: 0.5);
        Hit(PadButton.South);
        Assert.That(taps.Side.CurrentActionState, Is.EqualTo(ActionState.None), "he sets out towards his foe");
    }

    [Test]
    public void NobodyGivesHisPlaceAwayToLearnWhatACoinIs()
    {
        Hit(PadButton.South);
        Assert.That((taps.MayChoose, taps.Side.Choice.Opened?.Waits), Is.EqualTo((true, true)));
        Hit(PadButton.South);
        Assert.That(taps.MayChoose, Is.False);
    }

    /// <summary>Whoever has waited, or is the last of the round, can't wait any more; one step leads to the coin that ends his turn.</summary>
    [TestCase(PadButton.Right)]
    [TestCase(PadButton.Left)]
    public void NobodyWhoCantWaitEndsHisTurnOutOfHabit(PadButton step)
    {
        while (taps.Side.SkipDelays)
        {
            taps.Press(RadialActions.Skip);
            Assert.That(muster.world.RunUntil(() => taps.MayChoose, 60));
        }
        muster.world.Run(seconds: 4);
        Hit(PadButton.South);
        muster.world.Run(seconds: 0.5);
        Assert.That(taps.MayChoose, "one press threw the turn away");
        Hit(step);
        Hit(PadButton.South);
        Assert.That(taps.MayChoose, Is.False);
    }

    /// <summary>Whoever stands on a spell and then points at a foe means the spell, and not the blow that he is offered as well.</summary>
    [TestCase(1, 3)]
    [TestCase(2, 3)]
    [TestCase(1, 9)] // whom one could charge
    public void TheSpellThatOneStandsOnIsForWhomOnePointsAtNext(int presses, int foe)
    {
        muster.Small.characters[0].Position = new(foe, 0, -21);
        var warrior = taps.Side.ActiveCharacter;
        warrior.spells.Add(Spell.Get(new Beckon(), warrior)!);
        warrior.AddAction("spell");
        taps.Tap(warrior);
        muster.world.Run(seconds: 1);
        while (Ring.Selected?.Spell == null) Hit(PadButton.Right);
        Hit(PadButton.South);
        muster.world.Run(frames: 2);
        Assert.That(muster.world.Shows("t.button.close"), "its card isn't opened");
        for (int i = 0; i < presses; i++) Hit(PadButton.RightStick);
        muster.world.Run(seconds: 1);
        Assert.That((Ring.Selected?.Spell, taps.Side.Choice.Deed?.Spell), Is.EqualTo((warrior.spells[0], warrior.spells[0])));
        Hit(PadButton.South);
        muster.world.Run(seconds: 1);
        Assert.That(muster.Told, Does.StartWith("spell"));
    }

    /// <summary>The mouse's player sees the card of the spell as soon as he points at somebody whom it is for, so that its coin casts it at once.</summary>
    [Test]
    public void ACoinWhoseCardLiesOpenNeedsNoSecondClick()
    {
        var warrior = taps.Side.ActiveCharacter;
        warrior.spells.Add(Spell.Get(new Beckon(), warrior)!);
        warrior.AddAction("spell");
        taps.Tap(warrior);
        muster.world.Run(seconds: 1);
        var coin = Ring.Buttons.Single(button => button.Spell != null);
        Ring.Press(coin);
        taps.Tap(muster.Small.characters[0]);
        muster.world.Run(seconds: 1);
        muster.world.Part<Input>().ReportMouse(MouseButton.Left, isDown: true);
        muster.world.Run(frames: 1);
        Assert.That((taps.Side.Choice.Card, taps.Side.Choice.Opened), Is.EqualTo((coin, default(RadialButton))));
        Ring.Press(coin);
        muster.world.Run(seconds: 1);
        Assert.That(muster.Told, Does.StartWith("spell"));
    }

    [Test]
    public void WhoeverLooksAtAFriendEndsNoTurnByGoingBack()
    {
        taps.Tap(taps.Side.characters.Single(other => other != taps.Side.ActiveCharacter));
        muster.world.Run(seconds: 0.5);
        Assert.That((Ring.Buttons[0].Action, Ring.Buttons.Any(button => button.EndsTurn)), Is.EqualTo((RadialActions.Cancel, false)));
        Ring.Press(Ring.Buttons[0]);
        muster.world.Run(seconds: 0.2);
        Ring.Press(Ring.Buttons[0]); // the second half of a double click
        muster.world.Run(seconds: 0.5);
        Assert.That((taps.MayChoose, taps.Side.HasPicked, Ring.Buttons[0].EndsTurn), Is.EqualTo((true, false, true)));
    }

    /// <summary>Whoever knows many spells can end the turn, too, and press each coin by itself.</summary>
    [TestCase(1, 1280, 720)]
    [TestCase(7, 1280, 720)]
    [TestCase(9, 940, 530)]
    [TestCase(20, 940, 530)]
    [TestCase(9, 1024, 768)]
    public void HoweverManyCoinsThereAreAllLieInThePicture(int spells, int width, int height)
    {
        var warrior = taps.Side.ActiveCharacter;
        for (int i = 0; i < spells; i++) warrior.spells.Add(Spell.Get(new Beckon { icon = $"spell {i}" }, warrior)!);
        taps.Tap(warrior);
        muster.world.Run(seconds: 3);
        var ui = muster.world.Part<Interface>();
        ui.Draw(new(width, height));
        var coins = Ring.Buttons.Select(button => Rect.Around(muster.world.PlaceToPress(ActionNames.IconOf(button)) / ui.Scale, 56)).ToList();
        Assert.That(coins, Has.Count.EqualTo(spells + 2));
        Assert.That(coins.Where(coin => coin.X < 0 || coin.Y < 0 || coin.Right > ui.Size.X || coin.Bottom > ui.Size.Y), Is.Empty);
        Assert.That(from one in coins from other in coins where one != other && Vector2.Distance(one.Centre, other.Centre) < 56 select one, Is.Empty);
    }

    /// <summary>Where nothing is left to do a turn ends by itself, perhaps just before the player would have ended it.</summary>
    [TestCase("by itself", 1, ExpectedResult = 2)]
    [TestCase("by itself", 4, ExpectedResult = 1)]
    [TestCase("by hand", 1, ExpectedResult = 1)]
    public int PressesThatEndTheNextTurn(string ended, double later)
    {
        var first = taps.Side.ActiveCharacter;
        muster.world.Run(seconds: 1);
        if (ended == "by hand") taps.Press(RadialActions.Finish);
        else
        {
            first.ClearActions();
            taps.Side.CheckActions();
        }
        Assert.That(muster.world.RunUntil(() => taps.MayChoose && taps.Side.ActiveCharacter != first, 30));
        muster.world.Run(seconds: later);
        int presses = 0;
        for (; taps.MayChoose; presses++) Ring.Press(Ring.Buttons.Single(button => button.Action == RadialActions.Finish));
        return presses;
    }

    /// <summary>However soon after the turn has begun, and after each other.</summary>
    [Test]
    public void WhoeverIsPointedAtIsStruckByTheNextPress([Values(0, 0.2, 0.6)] double later)
    {
        muster.world.Run(seconds: later);
        Hit(PadButton.RightStick);
        Assert.That(Ring.Animating);
        Hit(PadButton.South);
        Assert.That(muster.world.RunUntil(() => muster.Told.StartsWith("attack"), 3), "the press was lost");
    }

    [Test]
    public void ABlowByGamepadAlone()
    {
        muster.world.Run(seconds: 2); // the camera arrives
        muster.Small.characters[0].Position = BattleGrid.GridPosition(taps.Side.ActiveCharacter.Position + 2 * CameraScript.Current!.Host.Right) with { Y = 0 };
        muster.world.Part<Input>().ReportGamepad(1, PadAxis.LeftX, 1);
        Assert.That(muster.world.RunUntil(() => taps.Offers(RadialActions.Attack), 3), "the cursor never found the foe");
        muster.world.Part<Input>().ReportGamepad(1, PadAxis.LeftX, 0);
        muster.world.Run(seconds: 0.5);
        Assert.That(Ring.Selected!.Action, Is.EqualTo(RadialActions.Attack));
        Hit(PadButton.South);
        Assert.That(muster.world.RunUntil(() => muster.Told.Contains("attack"), 5), muster.Told);
    }

    /// <summary>However shortly the stick is pushed; and where there is no way, the key that would go there ends no turn.</summary>
    [TestCase(true, ExpectedResult = "move")]
    [TestCase(false, ExpectedResult = "")]
    public string ATouchOfTheStickMeansTheNextCell(bool mayMove)
    {
        muster.world.Run(seconds: 2);
        if (!mayMove) taps.Side.ActiveCharacter.ClearAction("move");
        var before = taps.Side.ActiveCharacter.Position;
        muster.world.Part<Input>().ReportGamepad(1, PadAxis.LeftY, 1);
        muster.world.Run(frames: 1);
        muster.world.Part<Input>().ReportGamepad(1, PadAxis.LeftY, 0);
        muster.world.Run(seconds: 0.5);
        Hit(PadButton.South);
        muster.world.Run(seconds: 2);
        if (!mayMove) Assert.That(taps.MayChoose);
        else Assert.That(Vector3.Distance(taps.Side.characters[0].Position, before), Is.InRange(2, 3));
        return muster.Told.Split(' ')[0]; // there may be nothing left to do
    }

    /// <summary>The eye may have been turned a little, as at the beginning of a battle.</summary>
    [Test]
    public void UpOnTheStickIsUpOnTheScreen()
    {
        CameraScript.Current!.SetAngle(20);
        muster.world.Run(seconds: 2);
        for (int i = 0; i < 4; i++)
        {
            muster.world.Part<Input>().ReportGamepad(1, PadAxis.LeftY, 1);
            muster.world.Run(frames: 1);
            muster.world.Part<Input>().ReportGamepad(1, PadAxis.LeftY, 0);
            muster.world.Run(seconds: 0.5);
        }
        Vector3 from = OnScreen(taps.Side.ActiveCharacter.Position), to = OnScreen(taps.Side.Need<GamepadInputHandler>().Marker!.Value);
        Assert.That(from.Y - to.Y, Is.GreaterThan(50));
        Assert.That(Math.Abs(to.X - from.X), Is.LessThan(0.1f * (from.Y - to.Y)));

        static Vector3 OnScreen(Vector3 place) => CameraScript.Current!.Need<Camera>().ToScreen(place);
    }

    /// <summary>The row at the foot tells of a way back exactly where the key leads back. Elsewhere it opens the menu.</summary>
    [TestCase("", ExpectedResult = false)]
    [TestCase("card", ExpectedResult = true)]
    [TestCase("foe", ExpectedResult = true)]
    [TestCase("place where nothing can be done", ExpectedResult = true)]
    [TestCase("foe, and back by the coin", ExpectedResult = false)]
    public bool TheKeyThatGoesBackDoesWhatIsToldOfIt(string where)
    {
        muster.world.Run(seconds: 2);
        if (where == "card") Hit(PadButton.South);
        if (where.StartsWith("foe")) Hit(PadButton.RightStick);
        if (where.StartsWith("place"))
        {
            taps.Side.ActiveCharacter.ClearAction("move");
            taps.Side.Cursor.PointAt(taps.Side.ActiveCharacter.Position + new Vector3(0, 0, 6));
        }
        muster.world.Run(seconds: 1);
        if (where.EndsWith("coin")) Ring.Press(Ring.Buttons[0]);
        Strike(Key.T);
        bool isTold = muster.world.Shows("t.menu.key.back");
        Strike(Key.Escape);
        Assert.That(muster.world.Find<PauseMenu>() == null, Is.EqualTo(isTold));
        Assert.That((taps.Side.Cursor.Marker, taps.Side.MayTakeBack), Is.EqualTo((default(Vector3?), false)));
        return isTold;

        void Strike(Key key)
        {
            foreach (bool isDown in (ReadOnlySpan<bool>)[true, false])
            {
                muster.world.Part<Input>().ReportKey(key, isDown);
                muster.world.Run(frames: 2);
            }
        }
    }

    [Test]
    public void OneKeyAloneLeadsOutOfAPouchOfUselessThings()
    {
        var warrior = taps.Side.ActiveCharacter;
        warrior.data.items.SetPouchItem(1, "sword");
        DataWorld.Finish(muster.world, warrior.data.RefreshAttributes());
        DataWorld.Finish(muster.world, warrior.StartLoad());
        taps.Tap(warrior);
        taps.Press(RadialActions.Pouch);
        for (int i = 0; i < 3; i++)
        {
            muster.world.Run(seconds: 0.5);
            Hit(PadButton.South);
        }
        Assert.That(taps.Offers(RadialActions.Skip), "the same card opened and closed for ever");
    }

    [Test]
    public void FocusWhileAShotIsFramedStopsNothing()
    {
        muster.world.Run(seconds: 1);
        var view = muster.Battle.Need<BattleView>();
        var (shooter, victim) = (taps.Side.ActiveCharacter, muster.Small.characters[0]);
        bool hasSettled = false;
        shooter.Start(Frame());
        muster.world.Run(seconds: 0.2);
        Hit(PadButton.North);
        Assert.That(muster.world.RunUntil(() => hasSettled, 3), "the shot still waits for its camera");

        IEnumerator<Wait> Frame()
        {
            yield return view.FocusShot(shooter, victim);
            hasSettled = true;
        }
    }
}
