using Korvessa.Tests.Battle;
using QN.Tech;

namespace Korvessa.Tests.View;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class CameraTests : IDisposable
{
    static readonly Vector3 here = new(5, 0, 5), there = new(15, 0, 9);

    readonly World world = new();

    public void Dispose() => world.Dispose();

    CameraScript Open()
    {
        var eye = new CameraScript();
        world.Add(new SceneObject("eye") { new Camera(), eye });
        world.Run(frames: 2);
        return eye;
    }

    double SecondsUntil(Wait settled)
    {
        double start = world.clock.Time;
        var task = world.tasks.Start(Sit());
        Assert.That(world.RunUntil(() => task.IsDone, 10), "it never settled");
        return world.clock.Time - start;

        IEnumerator<Wait> Sit() { yield return settled; }
    }

    [TestCase(20)]
    [TestCase(120)]
    public void ItFliesQuicklyAndStaysOnTheMap(int framesASecond)
    {
        world.stepsPerSecond = framesASecond;
        var eye = Open();
        eye.SetTarget(new Vector3(100, 0, -90));
        Assert.That(SecondsUntil(eye.Settled), Is.EqualTo(0.7).Within(0.1));
        Assert.That(eye.Focus, Is.EqualTo(new Vector3(32, 0, -32)));
        Assert.That(Vector3.Distance(eye.Host.Position, eye.Focus), Is.EqualTo(34).Within(0.1));
    }

    /// <summary>The battle waits for a shot to be framed while the player wants to see somebody else.</summary>
    [Test]
    public void WhoeverWaitsForAFlightIsNotForgottenForAnother()
    {
        var eye = Open();
        eye.FocusFire(here, there);
        var framed = eye.Settled;
        world.Run(seconds: 0.5);
        eye.SetTarget(new Vector3(-20, 0, 0));
        Assert.That(SecondsUntil(framed), Is.LessThan(1.1));
    }

    /// <summary>Twice in a hurry is once.</summary>
    [Test]
    public void WhoeverTurnsTheViewWhileItFliesIsHeardAndItArrives([Values(0, 0.2)] double later)
    {
        var eye = Open();
        eye.SetTarget(here);
        world.Run(seconds: later);
        var before = eye.Host.Position;
        for (int i = 0; i < 2; i++) eye.ChangeFacing(90);
        world.Run(frames: 1);
        Assert.That(Vector3.Distance(eye.Host.Position, before), Is.LessThan(2), "it leapt there");
        world.Run(seconds: 2);
        Assert.That((eye.Angle, eye.Focus), Is.EqualTo((90f, here)));
    }

    /// <summary>It looks over a marksman's shoulder then, and not as the player had it.</summary>
    [Test]
    public void WhoeverTurnsTheViewWhileHeAimsTurnsWhatHeSees()
    {
        var eye = Open();
        eye.FocusFire(default, new(10, 2.5f, 16));
        world.Run(seconds: 2);
        var ahead = eye.Host.Forward;
        eye.InputTurn(1);
        world.Run(frames: 1);
        Assert.That(Vector3.Distance(eye.Host.Forward, ahead), Is.LessThan(0.02));
    }

    [Test]
    public void AfterAShotItIsWhereThePlayerHadIt()
    {
        var eye = Open();
        eye.SetTarget(here);
        eye.Zoom(-40);
        eye.SetAngle(30);
        world.Run(seconds: 2);
        var (place, rotation) = (eye.Host.Position, eye.Host.Rotation);
        eye.FocusFire(here, there);
        world.Run(seconds: 2);
        Assert.That(Vector3.Distance(eye.Host.Position, place), Is.GreaterThan(5));
        eye.Reset();
        world.Run(seconds: 2);
        Assert.That(Vector3.Distance(eye.Host.Position, place), Is.LessThan(0.1));
        Assert.That(Math.Abs(Quaternion.Dot(eye.Host.Rotation, rotation)), Is.EqualTo(1).Within(1e-5));
    }

    /// <summary>Somebody shoots 16 units to the north, and something as high and wide as that stands behind or before him.</summary>
    [TestCase(2, 40, -4.5f, ExpectedResult = "over his shoulder")]
    [TestCase(5, 40, -4.5f, ExpectedResult = "from above")]
    [TestCase(60, 1.5f, 8, ExpectedResult = "from aside")]
    public string WhoShootsAndWhoIsShotAreBothSeen(float high, float wide, float at)
    {
        world.Part<Physics>().place = new BlockIndex([
            Block.Between(new(-30, -1, -30), new(30, 0, 30), Layers.Ground, walkable: true),
            Block.Between(new(-wide / 2, 0, at), new(wide / 2, high, at + 0.5f), Layers.Obstacles),
        ]);
        world.Add(new SceneObject("map").With(new Map { coverOfBlock = [Battlefield.Open, Battlefield.Open] }));
        var eye = Open();
        eye.FocusFire(default, new(0, 2.5f, 16));
        world.Run(seconds: 2);
        var ahead = eye.Host.Forward;
        float aside = Math.Abs(float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z)));
        Assert.That(aside, Is.LessThan(51), "one no longer knows who shoots at whom");
        return aside > 1 ? "from aside" : ahead.Y < -0.4f ? "from above" : "over his shoulder";
    }

    [Test]
    public void ItFollowsAFigureThatClimbsNotItsWarriorBelow()
    {
        using var muster = new Muster(isPlayed: true);
        var climber = muster.Tall.characters[0];
        Figures.Give(climber);
        CameraScript.Current!.SetTarget(climber.Host);
        climber.GetAnimator()!.Host.Position = climber.Position + new Vector3(0, 4, 0);
        muster.world.Run(frames: 1);
        Assert.That(CameraScript.Current!.Focus.Y, Is.EqualTo(7));
    }

    /// <summary>Otherwise the eye would flee from everybody who fights where a friend fell.</summary>
    [TestCase(0, ExpectedResult = false)]
    [TestCase(-2, ExpectedResult = true)]
    public bool AWarriorIsHiddenByThoseWhoStandBeforeHimNotByWhomHeStandsUpon(float south)
    {
        using var muster = new Muster(isPlayed: true);
        var (fallen, fighter) = (muster.Tall.characters[0], muster.Tall.characters[1]);
        var place = fallen.Position = fighter.Position;
        Figures.Give(fallen);
        Figures.Give(fighter);
        if (south == 0) fallen.Dead();
        else fallen.Position += new Vector3(0, 0, south);
        var figure = place + new Vector3(0, 0, 0.1f);
        return muster.Battle.GetMap().HiddenShare(place + new Vector3(0, 20, -20), figure, figure) > 0.3f;
    }

    /// <summary>Somebody moves unseen, and the eye is where neither he nor any of the player's people is.</summary>
    [TestCase(-1, ExpectedResult = "both")]
    [TestCase(5, ExpectedResult = "neither")]
    public string TheEyeGoesToANoiseOnlyTogetherWithAFriend(float north)
    {
        const int Tries = 30; // for most noises go unheard
        using var muster = new Muster("plain", "plain", isPlayed: true);
        muster.Begin();
        muster.world.Run(seconds: 3);
        var (friend, stranger) = (muster.At(muster.Tall, 0, 1, -21), muster.At(muster.Small, 0, 1, north));
        friend.GetStatLine().Initiative = 15;
        stranger.lastMoveRate = MoveRate.Run; // whoever hides isn't heard
        muster.Small.UpdateHiddenStates(out _);
        Assert.That(stranger.hiddenState, Is.EqualTo(HiddenState.Hint));
        var (eye, view) = (CameraScript.Current!, muster.Battle.Need<BattleView>());
        bool isOver = false;
        view.finishedCallback = () => isOver = true;
        eye.SetAngle(0);
        eye.SetTarget(new Vector3(-27, 0, 27));
        muster.world.Run(seconds: 2);
        for (int i = 0; i < Tries && !eye.InView(stranger.Position); i++)
        {
            isOver = false;
            view.AnimateAction(new("move", stranger) { result = true, endPosition = new(i % 2 == 0 ? 3 : 1, 0, north) });
            Assert.That(muster.world.RunUntil(() => isOver, 20));
            muster.world.Run(seconds: 1);
        }
        return (eye.InView(stranger.Position), eye.InView(friend.Position)) switch { (true, true) => "both", (false, false) => "neither", _ => "one" };
    }

    /// <summary>An enemy in the dark, far from everybody, shoots, casts on somebody or on himself, or reloads.</summary>
    [TestCase("range", true, ExpectedResult = "victim")]
    [TestCase("spell", true, ExpectedResult = "victim")]
    [TestCase("spell", false, ExpectedResult = "")]
    [TestCase("reload", false, ExpectedResult = "")]
    public string NoDeedTellsWhereAnUnseenEnemyStands(string deed, bool hasVictim)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        muster.Begin();
        muster.world.Run(seconds: 3);
        var (victim, stranger) = (muster.At(muster.Tall, 0, -25, -25), muster.At(muster.Small, 0, 25, 25));
        victim.GetStatLine().Initiative = 15;
        muster.Teach(stranger, new HealingHandsSpell());
        stranger.lastUsedSpell = 0;
        muster.Small.UpdateHiddenStates(out _);
        var (eye, view) = (CameraScript.Current!, muster.Battle.Need<BattleView>());
        eye.SetAngle(0);
        eye.SetTarget(new Vector3(27, 0, -27));
        muster.world.Run(seconds: 2);
        Assert.That(eye.InView(victim.Position) || eye.InView(stranger.Position), Is.False);

        var action = new ActionData(deed, stranger);
        action.AddTarget(hasVictim ? victim : stranger);
        bool isOver = false;
        view.finishedCallback = () => isOver = true;
        view.AnimateAction(action);
        List<Vector3> words = [];
        Assert.That(muster.world.RunUntil(() =>
        {
            words.AddRange(GameUI.Current!.Need<InfoDisplay>().Items.Select(item => item.Place));
            return isOver;
        }, 20));
        Assert.That(words, Has.None.EqualTo(stranger.Position));
        return (eye.InView(victim.Position) ? "victim" : "") + (eye.InView(stranger.Position) ? "stranger" : "");
    }

    [TestCase(0.1f, ExpectedResult = 0.1f)]
    [TestCase(0, ExpectedResult = 0.125f)]
    [TestCase(-1, ExpectedResult = 0.125f)]
    [TestCase(float.NaN, ExpectedResult = 0.125f)]
    public float ASpeedThatIsNoneCountsAsTheUsual(float stored)
    {
        _ = GameSettings.Instance;
        GameSettings.SetFloat("cameraZoomSpeed", stored);
        return Open().zoomSpeed;
    }
}
