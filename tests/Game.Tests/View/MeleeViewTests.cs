/*
 * Puts a CameraScript before melees, shots and crowds and checks where it comes to rest. Tests
 * that need a wall call Open, which adds a Gap as the ISight and lets the view settle at the
 * heading Own; they then call LookInto or FocusFire and read the result, often through Turned,
 * which first lets time pass. Others build their own eye, or play a battle through Muster and Taps
 * in that battle's world. NUnit makes a new instance for each case, so the world field is not
 * shared, and Dispose ends it.
 */
using Korvessa.Tests.Battle;

namespace Korvessa.Tests.View;

/// <summary>From where the eye looks into a melee, and where it is afterwards.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class MeleeViewTests : IDisposable
{
    /// <summary>
    /// The heading in degrees from which the view starts and from which turns are measured.
    /// </summary>
    const float Own = 20;

    static readonly Vector3[] fighters = [new(5, 0, 5), new(7, 0, 5)];

    /// <summary>A wall all round them has one gap.</summary>
    sealed class Gap(float direction) : Component, ISight
    {
        /// <summary>
        /// Both can be changed after Open: direction moves the gap, and elsewhere is the share
        /// hidden outside it, where 1 means wholly.
        /// </summary>
        internal float direction = direction, elsewhere = 1;

        public float HiddenShare(Vector3 eye, Vector3 feet, Vector3 first)
        {
            // The heading runs from the eye to the feet, not the other way. A gap at 70 therefore
            // leaves sight free for headings above 50 and below 90.
            var way = feet - eye;
            return Math.Abs(Turns.Between(direction, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)))) < 20 ? 0 : elsewhere;
        }
    }

    readonly World world = new();

    public void Dispose() => world.Dispose();

    CameraScript Open(float gap, bool byKeys = false)
    {
        var eye = new CameraScript { minDistance = 20 };
        world.Add(new SceneObject("walls") { new Gap(gap) });
        world.Add(new SceneObject("eye") { new Camera(), eye });
        // The key goes down before the first frame and is not released, so the view meets a player
        // with keys from the start.
        if (byKeys) world.Part<Input>().ReportKey(Key.Right, true);
        eye.SetTarget(fighters[0]);
        eye.SetAngle(Own);
        // Settles the view first, so that a turn measured later comes from what the test does.
        world.Run(seconds: 2);
        return eye;
    }

    /// <summary>
    /// Lets a movement finish, then gives the turn away from Own, positive towards greater
    /// headings. Whole degrees allow exact comparison.
    /// </summary>
    float Turned(CameraScript eye)
    {
        world.Run(seconds: 2);
        return MathF.Round(Turns.Between(Own, float.RadiansToDegrees(MathF.Atan2(eye.Host.Forward.X, eye.Host.Forward.Z))));
    }

    [Test]
    public void ItTurnsForAMeleeAndBackWithTheNextTurn()
    {
        var eye = Open(gap: Own + 50);
        Assert.That(eye.LookInto(fighters, needed: 2), Is.True);
        float turned = Turned(eye);
        // The gap lies 50 beyond Own and is 20 wide to either side, so sight becomes free from a
        // turn of 30 on; the view need not go to its middle.
        Assert.That(turned, Is.InRange(30, 60));
        Assert.That(Vector3.Distance(eye.Host.Position, eye.Focus), Is.LessThan(28));

        // The target moves in both halves, so only turnsBack decides whether the old heading
        // returns.
        eye.LeaveMelee(turnsBack: false);
        eye.SetTarget(new Vector3(-9, 0, 3));
        Assert.That(Turned(eye), Is.EqualTo(turned), "to turn back while the same warrior acts makes dizzy");
        eye.LeaveMelee(turnsBack: true);
        eye.SetTarget(new Vector3(-9, 0, 7));
        Assert.That(Turned(eye), Is.Zero);
    }

    /// <summary>In a tower, say: two fight behind its wall.</summary>
    [TestCase(0.6f, false, ExpectedResult = 0)]
    [TestCase(1, false, ExpectedResult = 90)]
    [TestCase(1, true, ExpectedResult = 0)]
    public float ItLooksFromBeyondAWallOnlyAtWhomThatHidesWholly(float hidden, bool isGlance)
    {
        var eye = Open(gap: Own + 90);
        world.FindAll<Gap>().Single().elsewhere = hidden;
        eye.LookInto(fighters, needed: 2, isGlance);
        // Rounds to quarters, because any heading inside the gap will do: a turn of 75 gives 90,
        // and one of 20 gives 0.
        return 90 * MathF.Round(Turned(eye) / 90);
    }

    [Test]
    public void BlowsInAMeleeThatIsSeenDoNotMoveIt()
    {
        var eye = Open(gap: Own);
        eye.LookInto([.. fighters, new(5, 0, 7)], needed: 3);
        world.Run(seconds: 2);
        var place = eye.Host.Position;
        // The same pair in reverse order, then a reset: neither may shift the view by even a
        // fraction, hence the exact comparison.
        eye.LookInto([fighters[1], fighters[0]], needed: 2);
        eye.Reset();
        world.Run(seconds: 2);
        Assert.That(eye.Host.Position, Is.EqualTo(place));
    }

    /// <summary>Up on the screen stays up, left or right on the board, and one never looks back at one's own table's edge.</summary>
    [TestCase(90, 180, ExpectedResult = 90)]
    [TestCase(90, 0, ExpectedResult = 0)]
    [TestCase(50, -90, ExpectedResult = -90)]
    public float WhoPointsByKeysIsTurnedByAQuarterAtMost(float first, float second)
    {
        var eye = Open(Own + first, byKeys: true);
        eye.LookInto(fighters, needed: 2);
        world.Run(seconds: 2);
        // Moves the gap once the view has settled on the first one. The quarter counts from Own,
        // not from the present heading: with the gap at 180 the view stays at 90, while at -90 it
        // swings across to the other side.
        world.FindAll<Gap>().Single().direction = Own + second;
        eye.LookInto(fighters, needed: 2);
        return Turned(eye);
    }

    /// <summary>One blow follows another, and each time he would have to find his way about anew.</summary>
    [TestCase(0.4f, ExpectedResult = 0)]
    [TestCase(0.8f, ExpectedResult = 90)]
    public float WhoPointsByKeysIsTurnedOnlyForWhomHeCannotSeeOtherwise(float hidden)
    {
        var eye = Open(Own + 90, byKeys: true);
        world.FindAll<Gap>().Single().elsewhere = hidden;
        // Four stand in a square and all four are needed. With 0.4 of them hidden the view stays;
        // with 0.8 it takes the quarter turn to the gap.
        eye.LookInto([.. fighters, new(5, 0, 7), new(7, 0, 7)], needed: 4);
        return Turned(eye);
    }

    /// <summary>It looks over a marksman's shoulder only where that is hardly a turn.</summary>
    [TestCase(30, true, false, ExpectedResult = 30)]
    [TestCase(30, true, true, ExpectedResult = 0)]
    [TestCase(30, false, false, ExpectedResult = 0)] // an enemy, and others shoot after him
    [TestCase(180, true, false, ExpectedResult = 0)]
    public float AShotTurnsItByLittle(float aside, bool mayTurn, bool byKeys)
    {
        var eye = Open(Own, byKeys);
        // Nothing is hidden anywhere, so the direction of the shot alone can cause a turn.
        world.FindAll<Gap>().Single().elsewhere = 0;
        // The target is 16 away from the origin, turned aside from the present heading: with 30
        // aside it lies at heading 50.
        eye.FocusFire(default, Vector3.Transform(new(0, 2.5f, 16), Turns.AboutY(Own + aside)), mayTurn);
        return Turned(eye);
    }

    /// <summary>The coins of whoever aims lie at the lower left.</summary>
    [Test]
    public void NobodyAimsBehindHisCoins([Range(0, 315, 45)] int way)
    {
        var eye = Open(Own, byKeys: true);
        world.FindAll<Gap>().Single().elsewhere = 0;
        eye.FocusFire(default, Vector3.Transform(new(0, 2.5f, 16), Turns.AboutY(way)));
        world.Run(seconds: 2);
        var lens = eye.Need<Camera>();
        var seen = lens.ToScreen(new(0, 1.6f, 0));
        // Screen heights grow downwards, so this fails only if the point lies in the left 0.32 and
        // also below 0.66 of the height.
        Assert.That(seen.X > 0.32f * lens.Size.X || seen.Y < 0.66f * lens.Size.Y, $"{seen}");
    }

    /// <summary>He thinks of an enemy in a heap, and then of a way past it, for which he wants to see the town.</summary>
    [Test]
    public void AfterAGlanceItIsWhereItWas()
    {
        using var muster = new Muster("plain", "plain plain plain plain", isPlayed: true);
        var taps = new Taps(muster.world);
        muster.At(muster.Tall, 0, 1, -21);
        // Fills a square two apart: x is 11 or 13, z is -21 or -19.
        for (int i = 0; i < 4; i++) muster.At(muster.Small, i, 11 + 2 * (i % 2), -21 + 2 * (i / 2));
        muster.Begin();
        foreach (var foe in muster.Small.characters) foe.hiddenState = HiddenState.Visible;
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        var eye = CameraScript.Current!;
        muster.world.Run(seconds: 2);
        var (place, ahead) = (eye.Host.Position, eye.Host.Forward);
        // Indices 0 and 3 are opposite corners of the heap. Two glances in a row show that the
        // second does not replace the place to which the view returns.
        foreach (int foe in (int[])[0, 3])
        {
            taps.Tap(muster.Small.characters[foe]);
            muster.world.Run(seconds: 2);
            Assert.That(eye.IsInMelee);
        }
        // Picks a spot on the ground and no foe, which ends the glance.
        taps.Side.Pick(null, new(1, 0, -15));
        muster.world.Run(seconds: 2);
        Assert.That(Vector3.Distance(eye.Host.Position, place), Is.LessThan(0.1));
        // A dot product above 0.999 allows the direction to differ by about two and a half
        // degrees.
        Assert.That(Vector3.Dot(eye.Host.Forward, ahead), Is.GreaterThan(0.999));
    }

    /// <summary>In a crowd one finds whoever matters, and nobody else wears a colour that isn't his.</summary>
    [TestCase(-1, 3, 0, ExpectedResult = "actor near")]
    [TestCase(1, 3, 0, ExpectedResult = "actor near far")]
    [TestCase(-1, 15, 0, ExpectedResult = "")] // no melee, and his friend stands behind him
    [TestCase(-1, 15, 180, ExpectedResult = "actor")] // before him
    public string LinesRunRoundWhoeverActsAndWhomHeCanStrikeOrMeans(int picked, int east, float angle)
    {
        using var muster = new Muster("plain plain", "plain plain", isPlayed: true);
        muster.world.Part<Display>().isShown = true;
        var taps = new Taps(muster.world);
        (string name, Character who)[] people = [("actor", muster.At(muster.Tall, 0, 1, -21)), ("friend", muster.At(muster.Tall, 1, 1, -19)),
            ("near", muster.At(muster.Small, 0, east, -21)), ("far", muster.At(muster.Small, 1, east + 6, -21))];
        // Rim is read from the animator that Give hands to the character, so everybody needs a
        // figure before the battle begins.
        foreach (var (_, who) in people) Figures.Give(who);
        muster.Begin();
        foreach (var foe in muster.Small.characters) foe.hiddenState = HiddenState.Visible;
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        // The friend stands at z -19 and the actor at -21. At angle 0 one looks towards greater z
        // and sees the actor in front; at 180 the friend comes between.
        CameraScript.Current!.SetAngle(angle);
        if (picked >= 0) taps.Side.Pick(muster.Small.characters[picked], muster.Small.characters[picked].Position);
        muster.world.Run(seconds: 2);
        return string.Join(' ', people.Where(one => one.who.GetAnimator()!.Rim != null).Select(one => one.name));
    }

    /// <summary>Before anybody has moved, and while somebody elsewhere thinks.</summary>
    [Test]
    public void WhoeverStandsTogetherIsSeenAtRest([Values(-20, 0, 20)] int x, [Range(0, 315, 45)] int facing, [Values(10, 14)] int radius)
    {
        const float Panels = 0.05f;
        var eye = new CameraScript { inner = 15, limits = new(27, 0, 27) };
        world.Add(new SceneObject("eye") { new Camera(), eye });
        // Eight people on a circle, 45 degrees apart. With a radius of 14 the outermost stands at
        // z -34.
        Vector3[] people = [.. from way in Enumerable.Range(0, 8) select new Vector3(x, 0, -20) + Vector3.Transform(new(0, 0, radius), Turns.AboutY(45 * way))];
        eye.LookAlongStreet(people, facing);
        world.Run(seconds: 2);
        Assert.That(people.Where(place => !eye.InView(place, Panels)), Is.Empty);
    }

    /// <summary>Somebody stands in a corner of the board, and one looks along a street.</summary>
    [Test]
    public void InACornerOneStillSeesTheTown([Values(-25, 25)] int x, [Values(-25, 25)] int z)
    {
        const int Steps = 10;
        var eye = new CameraScript { inner = 15 };
        world.Add(new SceneObject("eye") { new Camera(), eye });
        var place = new Vector3(x, 0, z);
        // Negating both coordinates gives the heading from the corner to the middle of the board.
        eye.LookAlongStreet([place], float.RadiansToDegrees(MathF.Atan2(-x, -z)));
        eye.SetTarget(place);
        world.Run(seconds: 2);
        Assert.That(eye.InView(place, CameraScript.Comfort));
        var lens = eye.Need<Camera>();
        // A grid of 100 points at the centres of equal cells, from 0.05 to 0.95 of the screen
        // either way.
        var points = from i in Enumerable.Range(0, Steps * Steps) select new Vector2(i % Steps + 0.5f, i / Steps + 0.5f) / Steps * lens.Size;
        // Follows the ray through each point down to height 0 and counts it if it meets the ground
        // more than 34 from the middle on either axis. Fewer than a quarter of the points may do
        // so.
        int bare = points.Count(point => lens.FromScreen(point) is var sight && sight.At(-sight.Origin.Y / sight.Direction.Y) is var ground
            && Math.Max(Math.Abs(ground.X), Math.Abs(ground.Z)) > 34);
        Assert.That(bare, Is.LessThan(25), "bare table");
    }

    /// <summary>The coins of whoever acts lie at the lower left.</summary>
    [Test]
    public void NobodyActsBehindHisCoins([Range(0, 315, 45)] int street)
    {
        var eye = new CameraScript { inner = 15, limits = new(27, 0, 27) };
        world.Add(new SceneObject("eye") { new Camera(), eye });
        // Lies farther out than the 27 given as limits, so the view has to cope with somebody
        // beyond them.
        var place = new Vector3(-31, 0, -31);
        eye.SetAngle(street);
        eye.SetTarget(place);
        world.Run(seconds: 2);
        var lens = eye.Need<Camera>();
        var seen = lens.ToScreen(place);
        Assert.That(seen.X > 0.34f * lens.Size.X || seen.Y < 0.64f * lens.Size.Y, $"{seen}");
    }
}
