namespace Korvessa.Tests.Battle;

public class MapGhostTests
{
    const int House = 0, Loft = 1;

    /// <summary>Open ground, on it a house in the west, and in the east a loft with a parapet.</summary>
    static Map Build(World world)
    {
        world.Part<Physics>().place = new BlockIndex([
            Block.Between(new(-30, -1, -30), new(30, 0, 30), Layers.Ground, walkable: true),
            Block.Between(new(-13, 0, -3), new(-7, 8, 3), Layers.Obstacles),
            Block.Between(new(7, 4.2f, -3), new(13, 4.5f, 3), Layers.Ground, walkable: true),
            Block.Between(new(7, 4.5f, -3.2f), new(13, 6.5f, -3), Layers.Obstacles),
        ]);
        var map = new Map { coverOfBlock = [Battlefield.Open, House, Loft, Loft] };
        world.Add(new SceneObject("map").With(map));
        for (int i = 0; i < 2; i++) map.covers.Add(world.Add(new MapGhost { isHouse = i == House, isFloor = i == Loft }));
        return map;
    }

    [TestCase(-10, 0, 6, ExpectedResult = "house")] // behind it
    [TestCase(-10, 0, -5, ExpectedResult = "")] // before it
    [TestCase(0, 0, 6, ExpectedResult = "")]
    [TestCase(10, 0, 0, ExpectedResult = "loft")] // below it
    [TestCase(10, 3, 0, ExpectedResult = "loft")] // the same, but the camera looks over his head
    [TestCase(10, 4.5f, -2, ExpectedResult = "")] // on it, behind its own parapet
    public string TheEyeSeesThroughWhatStandsBeforeItsTarget(float x, float y, float z)
    {
        using var world = new World();
        var map = Build(world);
        Vector3 place = new(x, y, z), eye = place + new Vector3(0, 20, -20);
        map.HideMapPieces(eye, place);
        return string.Join(", ", new[] { "house", "loft" }.Where((_, cover) => map.covers[cover].IsOpen));
    }

    /// <summary>A spark, say. The eye looks over what it follows, and the floor above that is none on which anybody stands.</summary>
    [TestCase(-10, 0, 1, ExpectedResult = true)] // the player has only looked aside
    [TestCase(-10, 0, 4, ExpectedResult = false)]
    [TestCase(10, 4.5f, 1, ExpectedResult = false)] // whoever stands on the loft may not hang in the air
    public bool TheLoftOpensForWhatFliesBelowItAndAMomentLonger(float x, float y, double seconds)
    {
        using var world = new World();
        var map = Build(world);
        var eye = new CameraScript();
        world.Add(new SceneObject("eye") { new Camera(), eye, new ClearView() });
        eye.SetTarget(world.Add(new SceneObject("spark") { Position = new(10, 2, 0) }));
        world.Run(seconds: 5);
        Assert.That(map.covers[Loft].IsOpen);
        eye.SetTarget(new Vector3(x, y, 0));
        world.Run(seconds);
        return map.covers[Loft].IsOpen;
    }

    /// <summary>Otherwise the clock tower would be missing at first, and come back by itself.</summary>
    [Test]
    public void WhatIsOpenWhenTheBattleIsShownStaysSo()
    {
        using var world = DataWorld.Make();
        DataWorld.Finish(world, BattleSeries.LoadData());
        DataWorld.Finish(world, new BattleSeries { maps = ["map7"], scenarios = [ScenarioType.Skirmish] }.Prepare(3, simulation => simulation.Begin(world, isPlayed: true)));
        Assert.That(world.RunUntil(() => BattleController.CurrentOrNull?.GetState() == GameState.Intro, 60));
        var opened = Opened();
        world.Run(seconds: 4);
        Assert.That(Opened(), Is.EqualTo(opened));

        static List<MapGhost> Opened() => Map.Current.covers.FindAll(cover => cover.IsOpen);
    }

    /// <summary>A roof on posts, say, which would end in the air.</summary>
    [TestCase(0, ExpectedResult = true)]
    [TestCase(4.5f, ExpectedResult = false)]
    public bool WhatStandsOnTheLoftOpensWithIt(float height)
    {
        using var world = new World();
        var map = Build(world);
        map.covers.Add(world.Add(new MapGhost { carrier = map.covers[Loft] }));
        var place = new Vector3(10, height, 0);
        map.HideMapPieces(place + new Vector3(0, 20, -20), place, new(10, 0, 0));
        return map.covers[^1].IsOpen;
    }

    /// <summary>Whoever stands on the loft hangs in the air while one looks below it.</summary>
    [TestCase(10, 0, ExpectedResult = 0f)]
    [TestCase(0, 6, ExpectedResult = null)] // elsewhere
    public float? BelowSomebodyOnTheLoftOneSees(float x, float z)
    {
        using var world = new World();
        var map = Build(world);
        var place = new Vector3(x, 0, z);
        map.HideMapPieces(place + new Vector3(0, 20, -20), place);
        return map.SeenBelow(new(10, 4.5f, 0))?.Y;
    }

    [TestCase(4.5f, ExpectedResult = true)]
    [TestCase(0, ExpectedResult = false)] // below it like everybody else
    public bool TheBeamsOfAnOpenedLoftCarryWhoeverStandsOnIt(float height)
    {
        using var muster = new Muster("plain", "plain", isPlayed: true);
        var map = Build(muster.world);
        var loft = map.covers[Loft].Host.Add(new StageView());
        muster.Tall.characters[0].Position = new(10, height, 0);
        map.HideMapPieces(new(10, 20, -20), new Vector3(8, 0, 0));
        return loft.beams.Contains(new(10, 4.5f, 0));
    }

    /// <summary>Nobody can tell otherwise who stands below the loft and who on it.</summary>
    [Test]
    public void OnlyAShapeIsSeenOfWhoeverIsAboveTheFight()
    {
        using var muster = BeginBelow(new(8, 0, 0), [new(10, 0, 0), new(10, 4.5f, 2)]);
        Assert.That(muster.Rules.Characters.Select(warrior => warrior.GetAnimator()!.IsHatched), Is.EqualTo([false, false, true]));
        ((LocalPlayer)muster.Tall).Pick(muster.Small.characters[1], new(10, 4.5f, 2));
        muster.world.Run(seconds: 1);
        Assert.That(muster.Small.characters[1].GetAnimator()!.IsHatched, Is.False, "he is aimed at");
    }

    /// <summary>The eye has looked elsewhere for long. Whoever takes it in his hand, or points there, may want to climb to the loft.</summary>
    [TestCase(-9, 6, House, "looks on", ExpectedResult = true)]
    [TestCase(-9, 6, House, "pulls", ExpectedResult = true)]
    [TestCase(20, 6, House, "looks on", ExpectedResult = false)] // it hides none of them
    [TestCase(5.5f, 0, Loft, "looks on", ExpectedResult = true)]
    [TestCase(5.5f, 0, Loft, "pulls", ExpectedResult = false)]
    [TestCase(5.5f, 0, Loft, "points up", ExpectedResult = false)]
    public bool NothingComesBackOverAFight(float x, float z, int cover, string player)
    {
        using var muster = BeginBelow(new(x, 0, z), [new(x + 4, 0, z), new(x + 4, 0, z + 2)]);
        var eye = CameraScript.Current!;
        eye.SetTarget(new Vector3(-10, 0, -20));
        eye.SetAngle(0);
        if (player == "pulls") eye.InputDrag(new(5, 0));
        if (player == "points up")
        {
            muster.Rules.ActiveCharacter.ClearAction("move"); // or a way would lead below the loft, for this one has no ladder
            LocalPlayer.CurrentOrNull!.Cursor.PointAt(new(12, 4.5f, -2));
        }
        muster.world.Run(seconds: 5);
        return Map.Current.covers[cover].IsOpen;
    }

    static Muster BeginBelow(Vector3 own, Vector3[] foes)
    {
        var muster = new Muster("plain", "plain plain", isPlayed: true);
        muster.world.Part<Display>().isShown = true;
        muster.Tall.characters[0].Position = own;
        for (int i = 0; i < foes.Length; i++) muster.Small.characters[i].Position = foes[i];
        foreach (var warrior in muster.Rules.Characters) Figures.Give(warrior);
        muster.Begin();
        foreach (var foe in muster.Small.characters) foe.hiddenState = HiddenState.Visible;
        Build(muster.world);
        var taps = new Taps(muster.world);
        Assert.That(muster.world.RunUntil(() => taps.MayChoose, 10));
        muster.world.Run(seconds: 2);
        return muster;
    }

    [TestCase(5, ExpectedResult = true)]
    [TestCase(3.3f, ExpectedResult = true)] // leaning on it
    [TestCase(-3.3f, ExpectedResult = false)] // the same on the near side
    public bool AWallHidesWhoeverStandsBehindIt(float z)
    {
        using var world = new World();
        var place = new Vector3(-10, 0, z);
        return Build(world).IsHiddenFrom(place + new Vector3(0, 20, -20), place);
    }

    /// <summary>What is never opened for an eye counts where it looks for a better place.</summary>
    [TestCase(10, 4.5f, -2, 3, ExpectedResult = true)] // its own parapet
    [TestCase(10, 4.5f, -2, 40, ExpectedResult = false)] // over which one looks from above
    [TestCase(10, 0, 0, 20, ExpectedResult = false)] // below the loft, which opens
    public bool TheEyeMisses(float x, float y, float z, float higher)
    {
        using var world = new World();
        Vector3 place = new(x, y, z), eye = place + new Vector3(0, higher, -20);
        return Build(world).HiddenShare(eye, place, first: new(0, 0, -20)) > 0.3f;
    }
}
