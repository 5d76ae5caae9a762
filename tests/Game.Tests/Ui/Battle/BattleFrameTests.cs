using Korvessa.Tests.Battle;
using QN.Util;

namespace Korvessa.Tests.Ui.Battle;

/// <summary>What stands around a battle, from its opening to its result.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class BattleFrameTests : IDisposable
{
    readonly Muster muster = new("plain plain", "plain plain", isPlayed: true);

    public void Dispose() => muster.Dispose();

    static GameUI Frame => GameUI.Current!;

    [Test]
    public void WhoeverReadsOnThroughTheTourBeginsTheBattleOnce()
    {
        var opening = Frame.Need<MapInfo>();
        opening.Continue();
        Assert.That(muster.Battle.GetState(), Is.EqualTo(GameState.Intro), "nobody can have read it yet");
        muster.world.Run(seconds: 1.1);
        for (int i = 0; i < 2; i++) opening.Continue();
        Assert.That((muster.Battle.GetState(), muster.Rules.Round), Is.EqualTo((GameState.Playing, 1)));
        muster.world.Run(seconds: 1);
        Assert.That((opening.Share, Frame.panels.Share), Is.EqualTo((0, 1)));
    }

    [TestCase(false, ExpectedResult = GameState.Intro)]
    [TestCase(true, ExpectedResult = GameState.Playing)]
    public GameState WhoeverNeverReadsOnBeginsOnlyWhereSomebodyElseWaits(bool isLive)
    {
        Scenario.Instance.GetMission().online = isLive;
        muster.world.Run(seconds: 15);
        Assert.That(muster.Battle.GetState(), Is.EqualTo(GameState.Intro));
        muster.world.Run(seconds: 7);
        return muster.Battle.GetState();
    }

    /// <summary>The eye has gone this way, and none of the player's people is in view any more.</summary>
    [TestCase(1, 0, ExpectedResult = "left")]
    [TestCase(-1, 0, ExpectedResult = "right")]
    [TestCase(0, 1, ExpectedResult = "foot")]
    [TestCase(0, -1, ExpectedResult = "top")]
    public string WhatLiesBeyondThePictureIsPointedAtFromItsEdge(int east, int north)
    {
        const float Edge = 50, Bars = 84, Lines = 104;
        muster.Begin();
        muster.world.Run(seconds: 3);
        foreach (var friend in muster.Tall.characters) friend.Position = new(-25 * east, 0, -25 * north);
        var eye = CameraScript.Current!;
        eye.SetAngle(0);
        eye.SetTarget(new Vector3(25 * east, 0, 25 * north));
        muster.world.Run(seconds: 2);
        var discs = muster.world.Part<Interface>().Draw(new(1280, 720)).items
            .FindAll(item => item is { kind: InterfaceItemKind.Surface, style: (int)SurfaceKind.Disc } && item.color == Inks.OursBright);
        var at = discs.Single().place.Centre;
        return at.X < Edge ? "left" : at.X > 1280 - Edge ? "right" : at.Y < Bars + Edge ? "top" : at.Y > 720 - Lines - Edge ? "foot" : $"{at}";
    }

    /// <summary>Whoever plays by keys reads at the foot what they do.</summary>
    [Test]
    public void ASignAtTheEdgeLeavesTheWordsForKeysFree()
    {
        Play();
        foreach (bool isDown in new[] { true, false }) muster.world.Part<Input>().ReportKey(Key.Tab, isDown);
        foreach (var friend in muster.Tall.characters) friend.Position = new(25, 0, -25);
        var eye = CameraScript.Current!;
        eye.SetAngle(0);
        eye.SetTarget(new Vector3(-25, 0, 10));
        muster.world.Run(seconds: 2);
        var ui = muster.world.Part<Interface>();
        ui.Draw(new(1280, 720)); // signs make room for what was seen before
        var surfaces = ui.Draw(new(1280, 720)).items.FindAll(item => item.kind == InterfaceItemKind.Surface);
        var sign = surfaces.Single(item => item.style == (int)SurfaceKind.Disc && item.color == Inks.OursBright).place;
        var keys = surfaces.FindAll(item => item.style == (int)SurfaceKind.Keycap && item.place.Y > 600);
        Assert.That(sign.Bottom, Is.GreaterThan(500).And.LessThan(keys.Min(key => key.place.Y)));
    }

    /// <summary>Two blows may land on somebody within a second.</summary>
    [Test]
    public void WordsOverOneWarriorLeaveRoomForEachOther()
    {
        muster.world.Run(frames: 1);
        Frame.ShowInfo("first", default);
        muster.world.Run(seconds: 0.5);
        Frame.ShowInfo("second", default);
        double now = muster.world.clock.Time;
        var heights = Frame.Need<InfoDisplay>().Items.Select(item => item.RiseAt(now)).ToList();
        Assert.That(heights[0] - heights[1], Is.EqualTo(1).Within(1e-4));
    }

    [TestCase("far", 0, ExpectedResult = 1)]
    [TestCase("far", 5, ExpectedResult = 2)]
    [TestCase("spent", 0, ExpectedResult = 2)]
    public int WhoeverIsToldTheSameTwiceReadsItOnce(string next, float aside)
    {
        Frame.ShowInfo("far", default);
        muster.world.Run(seconds: 0.3);
        Frame.ShowInfo(next, new(aside, 0, 0));
        return Frame.Need<InfoDisplay>().Items.Count;
    }

    /// <summary>His turn has just begun, and poison works at once.</summary>
    [Test]
    public void PoisonIsNotWrittenOverTheNameOfWhoSuffersIt()
    {
        const float Steep = 0.6f; // so much is left of a height for an eye that looks down
        var victim = muster.Tall.characters[0];
        muster.Begin();
        muster.world.Run(frames: 1);
        muster.Battle.Need<BattleView>().AnimateAction(new ActionData("poison", victim) { result = true });
        muster.world.Run(frames: 2);
        double now = muster.world.clock.Time;
        var heights = Frame.Need<InfoDisplay>().Items.Where(item => item.Place with { Y = 0 } == victim.Position with { Y = 0 })
            .Select(item => Steep * item.Place.Y + item.RiseAt(now)).ToList();
        Assert.That(heights, Has.Count.EqualTo(2));
        Assert.That(Math.Abs(heights[0] - heights[1]), Is.GreaterThan(0.9f));
    }

    /// <summary>Whoever stands at the upper edge of the screen says it below what is written there, and two things below each other.</summary>
    [TestCase(640, 10)]
    [TestCase(640, 60)]
    [TestCase(640, 100)]
    [TestCase(150, 110)]
    public void WordsAtTheUpperEdgeLieUnderNothing(float left, float height)
    {
        Play();
        Scenario.Instance.type = ScenarioType.QuelliteHunt;
        EventManager.Trigger("quellitespawned", 2);
        Frame.NewTurn(muster.Small, isKnown: false);
        muster.world.Run(seconds: 3);
        var ui = muster.world.Part<Interface>();
        ui.Draw(new(1280, 720));
        var sight = CameraScript.Current!.Need<Camera>().FromScreen(new(left, height));
        foreach (string text in (ReadOnlySpan<string>)["Doesn't", "dare"]) Frame.ShowInfo(text, sight.At(40) - new Vector3(0, 3, 0));
        muster.world.Run(frames: 1);
        var items = ui.Draw(new(1280, 720)).items.Where(item => item is { kind: InterfaceItemKind.Text, text: not (null or "") }).ToList();
        var words = items.FindAll(item => item.text is "Doesn't" or "dare");
        Assert.That(words, Has.Count.EqualTo(2));
        Assert.That(items.Any(item => item.text!.Contains("enemyturn")));
        Assert.That(from word in words from other in items where word != other && BoxOf(word).Within(BoxOf(other)) is { Width: > 0, Height: > 0 }
            select $"{word.text} and {other.text}", Is.Empty);

        static Rect BoxOf(InterfaceItem item) => new(item.place.X, item.place.Bottom - item.size, item.place.Width, item.size);
    }

    /// <summary>The opponent left while the player was called away.</summary>
    [Test]
    public void NoMenuLiesOnTheResult()
    {
        Play();
        Scenario.Instance.GetMission().online = true;
        Frame.OpenSettings();
        muster.Battle.GameOver();
        muster.world.Run(seconds: 3);
        Assert.That((muster.world.Find<PauseMenu>(), Frame.Need<GameResultDisplay>().IsShown), Is.EqualTo((default(PauseMenu), true)));
    }

    [Test]
    public void TheSettingsTellALogOfAllSixStreams()
    {
        Frame.OpenSettings();
        Assert.That(muster.world.log.Lines.Select(line => line.Text).Where(line => line.Contains(" Seed: ")).Select(line => line.Split(' ')[2]),
            Is.EqualTo(new[] { "7", "8", "9", "10", "11", "12" }));
    }

    [Test]
    public void TheBarsFollowTheSidesButNotInTheMiddleOfAnAction()
    {
        var victim = muster.Small.characters[0];
        muster.Begin();
        muster.world.Run(frames: 2);
        Assert.That(Frame.Bars.Select(bar => bar.amount), Is.EqualTo(new[] { 1f, 1f }).Within(0.001f));
        victim.HitPoints = -99;
        muster.world.Run(frames: 2);
        Assert.That(Frame.Bars[1].amount, Is.EqualTo(0.5f).Within(0.001f));
        muster.Battle.Need<BattleView>().AnimateAction(new ActionData("reload", muster.Tall.characters[0]));
        muster.Small.characters[1].HitPoints = -99;
        muster.world.Run(frames: 2);
        Assert.That(Frame.Bars[1].amount, Is.EqualTo(0.5f).Within(0.001f));
    }

    [TestCase(5, "quellite", "quellite", ExpectedResult = 3)]
    [TestCase(2, "quellite", "quellite", ExpectedResult = 0)]
    [TestCase(1, "human_ale", ExpectedResult = 1)]
    public int ShardsThatAreTakenLieThereNoMore(int spawned, params string[] taken)
    {
        var find = new Pickup { type = "container" };
        foreach (string item in taken) find.AddToContents(item);
        EventManager.Trigger("quellitespawned", spawned);
        EventManager.Trigger("pickup_collected", muster.Tall.characters[0], find);
        return Frame.Counter.TotalQuellite;
    }

    [Test]
    public void WhatWasToldLastStaysUntilThePlayerGoesOn()
    {
        var messages = Frame.Need<MessageDisplay>();
        foreach (string text in (ReadOnlySpan<string>)["one", "two", "three", "four"]) MessageDisplay.Show(text);
        muster.world.Run(frames: 1);
        Assert.That(Told(), Is.EqualTo("one"));
        muster.world.Run(seconds: 1);
        Assert.That(Told(), Is.EqualTo("one two"));
        muster.world.Run(seconds: 9);
        Assert.That(Told(), Is.EqualTo("two three four"));
        muster.At(muster.Small, 0, 3, -21).hiddenState = HiddenState.Visible;
        muster.Begin();
        var taps = new Taps(muster.world);
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        taps.Tap(muster.Small.characters[0]);
        muster.world.Run(seconds: 1);
        Assert.That(Told(), Is.Empty);
        MessageDisplay.Show("after a quiet moment");
        muster.world.Run(frames: 1);
        Assert.That(messages.Lines, Has.Count.EqualTo(1));

        string Told() => string.Join(' ', messages.Lines.Select(line => line.Text));
    }

    [TestCase(false, 9, ExpectedResult = "older newer")]
    [TestCase(true, 1.9, ExpectedResult = "older newer")] // everybody may read it first
    [TestCase(true, 3, ExpectedResult = "newer")]
    public string AnOlderLineMakesWayForWhoeverStandsBehindIt(bool standsThere, double age)
    {
        muster.Begin();
        Assert.That(muster.world.RunUntil(() => new Taps(muster.world).MayChoose, 10));
        muster.world.Run(seconds: 2); // the eye arrives
        if (standsThere)
        {
            var eye = CameraScript.Current!.Need<Camera>();
            var sight = eye.FromScreen(eye.Size * new Vector2(0.5f, 0.96f));
            muster.Tall.characters[1].Position = sight.At(-sight.Origin.Y / sight.Direction.Y);
        }
        foreach (string text in (ReadOnlySpan<string>)["older", "newer"]) // the second at once, for nothing else waits
        {
            MessageDisplay.Show(text);
            muster.world.Run(seconds: 0.1);
            Assert.That(muster.world.Shows(text));
        }
        muster.world.Run(seconds: age);
        return string.Join(' ', new[] { "older", "newer" }.Where(text => muster.world.Shows(text)));
    }

    [Test]
    public void WhoHasReadHowToWinPutsItAwayWithAClick()
    {
        Play();
        var info = Frame.Need<MapInfo>();
        info.Recall();
        muster.world.Run(seconds: 1);
        muster.world.Press(info.Conditions[1]);
        Assert.That(info.RecallsConditions, Is.False);
    }

    /// <summary>In a battle one learns it by meeting them; whoever watches an old one knows from the beginning.</summary>
    [TestCase(PlaybackMode.Normal, ExpectedResult = "t.battle.text.enemyturn")]
    [TestCase(PlaybackMode.Historic, ExpectedResult = "t.battle.text.enemyturnnamed")]
    public string TheNextSideIsNamedOnceItIsKnown(PlaybackMode mode)
    {
        Play();
        BattleController.playbackMode = mode;
        while (muster.Rules.ActivePlayer != muster.Small) muster.Rules.EndTurn();
        return Frame.EnemyTurn.Split(' ')[^1];
    }

    /// <summary>As in the lines at the foot.</summary>
    [Test]
    public void AnEnemyHasANameOnlyAsLongAsHeIsSeen()
    {
        muster.world.bundles = RealContent.Bundles("translation");
        Localisation.Init();
        DataWorld.Finish(muster.world, Localisation.Load());
        muster.Begin();
        while (muster.Rules.ActivePlayer != muster.Small) muster.Rules.EndTurn();
        var foe = muster.Rules.ActiveCharacter;
        Frame.NewTurn(muster.Small, isKnown: true);
        var named = new[] { HiddenState.Visible, HiddenState.Hint, HiddenState.Visible }.Select(seen =>
        {
            foe.hiddenState = seen;
            return Frame.EnemyTurn.Contains(foe.Name);
        });
        Assert.That(named, Is.EqualTo((bool[])[true, false, true]));
    }

    /// <summary>The first press of the key that goes back closes the papers, and only the next one opens the pause.</summary>
    [Test]
    public void WhatLiesOpenIsClosedFirst()
    {
        Play();
        Frame.Need<MapInfo>().Recall();
        Assert.That((Pauses(Key.Escape), Frame.Need<MapInfo>().RecallsConditions), Is.EqualTo((false, false)));
        Assert.That(Pauses(Key.Escape));
    }

    /// <summary>The keys that do so in a lesson, whoever speaks there.</summary>
    [TestCase(Key.P)]
    [TestCase(Key.F10)]
    [TestCase(Key.Pause)]
    public void ThePauseHasItsKeys(Key key)
    {
        Play();
        Assert.That(Pauses(key));
        muster.world.Run(seconds: 1);
        Pauses(key);
        muster.world.Run(seconds: 1);
        Assert.That(muster.world.Find<PauseMenu>(), Is.Null, "the same key ends it");
    }

    bool Pauses(Key key)
    {
        foreach (bool isDown in (ReadOnlySpan<bool>)[true, false])
        {
            muster.world.Part<Input>().ReportKey(key, isDown);
            muster.world.Run(frames: 2);
        }
        return muster.world.Find<PauseMenu>() != null;
    }

    [Test]
    public void ASignAtTheEdgeLeadsTheEyeToWhatItPointsAt()
    {
        Play();
        var (eye, ours) = (CameraScript.Current!, muster.Tall.characters[0]);
        eye.SetTarget(new Vector3(28, 0, 28));
        muster.world.Run(seconds: 3);
        Assert.That(eye.InView(ours.Position), Is.False);
        muster.world.Press("leader");
        muster.world.Run(seconds: 3);
        Assert.That(eye.InView(ours.Position));
    }

    void Play()
    {
        GameInterface.Prepare(muster.world);
        foreach (var warrior in muster.Tall.characters) warrior.Position = new(-25, 0, -25);
        muster.Begin();
        Assert.That(muster.world.RunUntil(() => new Taps(muster.world).MayChoose, 10));
    }

    [Test]
    public void AStoryGoesOnFromLineToLine()
    {
        var speech = Frame.GetCharacterHUD(0);
        var speaker = muster.Tall.characters[0];
        bool isOver = false;
        speech.Show(speaker, "first", 0, 0, () => speech.Show(speaker, "second", 0, 0, () => isOver = true));
        muster.world.Run(seconds: 1);
        speech.OnClick();
        muster.world.Run(seconds: 1);
        Assert.That((speech.Text, speech.Share), Is.EqualTo(("second", 1)), "the first line took the second with it");
        muster.world.Run(seconds: 9); // nobody clicks
        Assert.That((isOver, speech.Share), Is.EqualTo((true, 0)));
    }

    [Test]
    public void ASpeechThatStandsForItsTimeCantBeLeftStanding()
    {
        var speech = Frame.GetCharacterHUD(1);
        speech.Show(muster.Small.characters[0], "Boots!", 3);
        muster.world.Run(seconds: 1);
        speech.OnClick();
        muster.world.Run(seconds: 3);
        Assert.That(speech.Share, Is.Zero);
    }

    [Test]
    public void TheResultIsCountedAndItsButtonActsOnce()
    {
        var result = Frame.Need<GameResultDisplay>();
        int left = 0;
        result.Show(true, shards: 3, bonusGold: 0, "They run.", () => left++);
        var counted = new List<int>();
        Assert.That(muster.world.RunUntil(() =>
        {
            result.Continue();
            if (!counted.Contains(result.ShardCount)) counted.Add(result.ShardCount);
            return left > 0;
        }, 20));
        result.Continue();
        Assert.That((string.Join(' ', counted), left), Is.EqualTo(("0 1 2 3", 1)));
    }

    [TestCase(25, ExpectedResult = "25 gold, stamped, then not")]
    [TestCase(-1, ExpectedResult = "nothing")]
    public string GoldIsCountedAndMarkedForAMoment(int gold)
    {
        var result = Frame.Need<GameResultDisplay>();
        result.Show(true, shards: 0, gold, "They run.", () => { });
        Assert.That(muster.world.RunUntil(() => result.CanContinue, 20));
        if (result.GoldGroup == 0) return "nothing";
        muster.world.Run(seconds: 1);
        string IsStamped() => result.GoldStamp.Share > 0 ? "stamped" : "not";
        string first = IsStamped();
        muster.world.Run(seconds: 3);
        return $"{result.Gold} gold, {first}, then {IsStamped()}";
    }
}
