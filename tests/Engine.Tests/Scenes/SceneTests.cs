/*
 * Pins down how a World treats its objects, components and scenes: the order of their life calls,
 * when destruction and loading take effect, and what a fault may disturb. Each test builds a small
 * tree in the world that Open makes, moves time on with Run, and then looks at the world, its log
 * or the calls noted by small components. Much of what is asked for, such as Started, Destroy and
 * LoadScene, happens only while frames run, so the place of each Run matters as much as its
 * length.
 */
namespace Korvessa.Tests.Scenes;

public class SceneTests
{
    /// <summary>
    /// Witnesses share the list they are given, so the calls of several objects can be compared as
    /// one sequence.
    /// </summary>
    class Witness(List<string> said, string name) : Component
    {
        protected override void Created() => said.Add($"{name} created");
        protected override void Enabled() => said.Add($"{name} enabled");
        protected override void Started() => said.Add($"{name} started");
        protected override void Disabled() => said.Add($"{name} disabled");
        protected override void Destroyed() => said.Add($"{name} destroyed");
    }

    readonly List<string> said = [];
    World world = null!;

    [SetUp]
    public void Open()
    {
        // NUnit by default uses one instance of the class for all its tests, so the list would
        // otherwise keep the calls of the test before.
        said.Clear();
        world = new World();
    }

    [TearDown]
    public void Close() => world.Dispose();

    /// <summary>
    /// The calls go through the tree in rounds: Created for all, then Enabled for all, and Started
    /// only when a frame runs. Two frames are run to show that Started comes once.
    /// </summary>
    [Test]
    public void AWholeTreeStandsBeforeItsFirstComponentWakes()
    {
        world.Add(new SceneObject("house")
        {
            new Witness(said, "house"),
            new SceneObject("cellar") { new Witness(said, "cellar"), new SceneObject("rat") },
            new SceneObject("attic") { IsActive = false },
        });
        Assert.That(said, Is.EqualTo(new[] { "house created", "cellar created", "house enabled", "cellar enabled" }));
        said.Clear();
        world.Run(frames: 2);
        Assert.That(said, Is.EqualTo(new[] { "house started", "cellar started" }));
    }

    [Test]
    public void WhatIsSwitchedOffAboveSleepsBelow()
    {
        var cellar = new SceneObject("cellar") { new Witness(said, "cellar") };
        var house = world.Add(new SceneObject("house") { cellar });
        // An object is awake only if it and all above it are active. Switching the cellar off
        // while the house is off changes nothing it could notice, and switching the house on again
        // doesn't wake it, because its own switch is still off. Hence a single "disabled".
        house.IsActive = false;
        cellar.IsActive = false;
        house.IsActive = true;
        Assert.That(said, Is.EqualTo(new[] { "cellar created", "cellar enabled", "cellar disabled" }));
        cellar.IsActive = true;
        house.Destroy();
        Assert.That(cellar.Exists(), "destruction waits for the end of the frame");
        world.Run(frames: 1);
        Assert.That(cellar.Exists(), Is.False);
        // No frame had run before, so "started" is still due. It comes in the very frame at whose
        // end the object goes.
        Assert.That(said[3..], Is.EqualTo(new[] { "cellar enabled", "cellar started", "cellar disabled", "cellar destroyed" }));
    }

    [Test]
    public void TagsAreFoundInTheOrderInWhichTheSceneWasBuilt()
    {
        var things = Enumerable.Range(0, 4).Select(i => world.Add(new SceneObject($"{i}"))).ToList();
        // The tags are given in the order 2, 0, 3, but found in the order of building. Thing 3 is
        // missing because it is inactive.
        things[2].Tag = "spawn";
        things[0].Tag = "spawn";
        things[3].Tag = "spawn";
        things[3].IsActive = false;
        Assert.That(world.FindAllByTag("spawn").Select(thing => thing.name), Is.EqualTo(new[] { "0", "2" }));
        things[0].DestroyNow();
        Assert.That(world.FindByTag("spawn")!.name, Is.EqualTo("2"));
    }

    /// <summary>
    /// LoadScene finds this scene by the name in the attribute. The wait between the lamps gives
    /// the tests a moment at which the scene is half built.
    /// </summary>
    [Kind("test street")]
    class Street : Scene
    {
        protected override IEnumerator<Wait> Build()
        {
            Add(new SceneObject("first lamp"));
            progress = 0.5f;
            yield return Wait.Seconds(1);
            Add(new SceneObject("last lamp"));
        }
    }

    [Test]
    public void ASceneReplacesTheOthersWhenItIsBuilt()
    {
        var old = world.Add(new SceneObject("old"));
        var kept = world.Add(new SceneObject("kept"));
        kept.KeepAcrossScenes();
        var work = world.LoadScene("test street")!;
        world.Run(seconds: 0.5);
        // The first lamp has been added by now, but the world can't find it until the whole scene
        // is built, and the old objects stay until then.
        Assert.That((old.Exists(), work.Progress, world.FindByName("first lamp")), Is.EqualTo((true, 0.5f, (SceneObject?)null)));
        // This makes 1.5 seconds in all, enough for the scene's wait of 1.
        world.Run(seconds: 1);
        Assert.That((old.Exists(), kept.Exists(), work.IsDone), Is.EqualTo((false, true, true)));
        Assert.That(world.FindByName("last lamp").Exists());
        Assert.That(world.ActiveScene.Name, Is.EqualTo("test street"));
    }

    [Test]
    public void ASceneLoadedOverAnotherDoesNotTakeItsPlace()
    {
        world.Add(new SceneObject("backdrop"));
        var work = world.LoadScene("test street", over: true)!;
        world.Run(seconds: 2);
        // The world begins with a scene whose name is empty. Loading over it adds to the list and
        // leaves the active scene as it was.
        Assert.That(world.Scenes.Select(scene => scene.Name), Is.EqualTo(new[] { "", "test street" }));
        Assert.That(world.ActiveScene.Name, Is.Empty);
        world.UnloadScene(work.Scene);
        world.Run(frames: 1);
        Assert.That(world.FindByName("last lamp"), Is.Null);
    }

    [Test]
    public void AnUnknownSceneIsRefusedInWords()
    {
        Assert.That(world.LoadScene("the moon"), Is.Null);
        Assert.That(world.log.Errors.Single(), Does.Contain("the moon"));
    }

    class Faulty : Component
    {
        protected override void Update() => throw new InvalidOperationException("no hands");
    }

    class Counter : Component
    {
        public int frames;
        protected override void Update() => frames++;
    }

    /// <summary>
    /// Faulty throws in each Update it gets and is added before the counter, so the counter shows
    /// that the frame goes on after a fault. Three frames leave just one matching line in the log.
    /// </summary>
    [Test]
    public void AFaultInOneComponentIsToldAndStopsNoOther()
    {
        world.Add(new SceneObject("clock tower") { new Faulty() });
        var counter = world.Add(new Counter());
        world.Run(frames: 3);
        Assert.That(counter.frames, Is.EqualTo(3));
        Assert.That(world.log.Errors, Has.One.Contains("Faulty on clock tower").And.Contains("no hands"));
    }

    /// <summary>
    /// A plain call of a C# event ends at the first listener that throws. ReportQuit has to reach
    /// the second listener all the same, and log the fault with the name of the event.
    /// </summary>
    [Test]
    public void AFaultInOneListenerKeepsNothingFromTheOthers()
    {
        bool isSaved = false;
        var application = world.Part<Application>();
        application.Quit += () => throw new InvalidOperationException("no hands");
        application.Quit += () => isSaved = true;
        application.ReportQuit();
        Assert.That(isSaved);
        Assert.That(world.log.Errors.Single(), Does.Contain("Quit").And.Contain("no hands"));
    }

    class Spawner : Component
    {
        public Latecomer? child;
        /// <summary>
        /// The child is added from within an Update, so the frame is already under way. The ??=
        /// makes it only once.
        /// </summary>
        protected override void Update() => child ??= World.Add(new Latecomer());
    }

    class Latecomer : Component
    {
        public readonly List<string> calls = [];
        protected override void Started() => calls.Add("started");
        protected override void Update() => calls.Add("update");
        protected override void LateUpdate() => calls.Add("late");
    }

    /// <summary>
    /// In the frame of its birth the child gets none of the three calls, not even LateUpdate, which
    /// would otherwise come without Started before it. The next frame brings all three in order.
    /// </summary>
    [Test]
    public void WhoComesInTheMiddleOfAFrameStartsWithTheNext()
    {
        var spawner = world.Add(new Spawner());
        world.Run(frames: 1);
        Assert.That(spawner.child!.calls, Is.Empty);
        world.Run(frames: 1);
        Assert.That(spawner.child.calls, Is.EqualTo(new[] { "started", "update", "late" }));
    }

    [Test]
    public void AComponentCanBeMadeSwitchedOff()
    {
        var counter = world.Add(new Counter { IsEnabled = false });
        world.Run(frames: 2);
        counter.IsEnabled = true;
        world.Run(frames: 1);
        Assert.That(counter.frames, Is.EqualTo(1));
    }

    /// <summary>
    /// Does in its last call what could bring it back or go round forever: it destroys its host
    /// again, switches itself off and starts a task without end.
    /// </summary>
    class Stubborn : Component
    {
        protected override void Destroyed()
        {
            Host.DestroyNow();
            IsEnabled = false;
            Start(Nothing());

            static IEnumerator<Wait> Nothing() { while (true) yield return Wait.Frame; }
        }
    }

    [Test]
    public void WhatGoesGoesOnceAndStartsNothingNew()
    {
        var thing = world.Add(new SceneObject("stubborn") { new Stubborn(), new SceneObject("child") { new Stubborn() } });
        thing.DestroyNow();
        Assert.That((thing.Exists(), world.Find<Stubborn>(inactiveToo: true)), Is.EqualTo((false, (Stubborn?)null)));
        // One refusal for the parent and one for the child. A second round of Destroyed would add
        // more.
        Assert.That(world.log.Errors, Has.Exactly(2).Contains("can't start a task: it is gone"));
    }

    [Test]
    public void ASparkGoesAfterItsTimeUnlessItWentBefore()
    {
        SceneObject[] sparks = [world.Add(new SceneObject("spark")), world.Add(new SceneObject("spark"))];
        foreach (var spark in sparks) spark.DestroyAfter(seconds: 1);
        // The timer of this spark is still pending when the spark goes, and must do no harm when
        // it runs out.
        sparks[1].DestroyNow();
        world.Run(seconds: 0.9);
        Assert.That(world.FindByName("spark"), Is.SameAs(sparks[0]));
        world.Run(seconds: 0.1);
        Assert.That(sparks[0].Exists(), Is.False);
    }

    [Test]
    public void WhoeverLooksForThingsMayChangeThem()
    {
        for (int i = 0; i < 3; i++) world.Add(new SceneObject("egg") { new Counter() }).Tag = "egg";
        // Each pass removes an object that the search has found, so the result must not break when
        // the world changes during the loop.
        foreach (var egg in world.FindAllByTag("egg")) egg.DestroyNow();
        foreach (var counter in world.FindAll<Counter>()) Assert.Fail("all are gone");
        Assert.That(world.FindByName("egg"), Is.Null);
    }

    class Attic : Scene
    {
        protected override IEnumerator<Wait> Build()
        {
            var (lamp, shelf) = (Add(new SceneObject("lamp")), Add(new SceneObject("shelf")));
            // The lamp was added as a root. Moving it under the shelf has to take it off the list
            // of roots, or it would stand in two places.
            lamp.SetParent(shelf);
            yield break;
        }
    }

    [Test]
    public void AnObjectStandsInOnePlaceHoweverOftenItIsMoved()
    {
        world.Add(new SceneObject("floor"));
        var work = world.LoadScene(new Attic(), over: true);
        world.Run(frames: 2);
        Assert.That(work.Scene.Roots.Select(thing => thing.name), Is.EqualTo(new[] { "shelf" }));
        var lamp = world.FindByName("lamp")!;
        // This takes the lamp from the shelf and from the attic's scene, so unloading the attic
        // leaves it alone. With the floor it makes the two roots counted below.
        world.ActiveScene.Add(lamp);
        world.UnloadScene(work.Scene);
        world.Run(frames: 1);
        Assert.That((lamp.Exists(), lamp.Parent, world.ActiveScene.Roots.Count), Is.EqualTo((true, (SceneObject?)null, 2)));
        // The flame is the lamp's own child, so this would close a circle.
        Assert.That(() => lamp.SetParent(lamp.Add(new SceneObject("flame"))), Throws.ArgumentException);
        lamp.DestroyNow();
        Assert.That(() => world.Add(lamp), Throws.InvalidOperationException, "the end of its scene would wait for it forever");
    }

    class Ruin : Scene
    {
        protected override IEnumerator<Wait> Build()
        {
            yield return Wait.Frame;
            throw new InvalidDataException("the plan is torn");
        }
    }

    /// <summary>
    /// A failed loading counts as done too, so whoever waits for IsDone doesn't wait forever, and
    /// HasFailed tells the difference.
    /// </summary>
    [Test]
    public void ASceneThatCantBeBuiltLeavesTheOthersStanding()
    {
        var old = world.Add(new SceneObject("old"));
        var work = world.LoadScene(new Ruin());
        world.Run(frames: 3);
        Assert.That((work.IsDone, work.HasFailed, old.Exists()), Is.EqualTo((true, true, true)));
        Assert.That(string.Join("", world.log.Errors), Does.Contain("the plan is torn"));
    }

    [Test]
    public void ChildrenStandWhereTheirParentCarriesThem()
    {
        var cart = world.Add(new SceneObject("cart"));
        var barrel = new SceneObject("barrel") { LocalPosition = new(0, 1, 2) };
        cart.Add(barrel);
        cart.Position = new(10, 0, 0);
        cart.Yaw = 90; // forward is now to the right
        // Turned by 90 degrees, the barrel's 2 forward become 2 along x: 10 + 2 = 12, with the
        // height of 1 unchanged. Leaving the parent keeps place and yaw in the world.
        AssertNear(barrel.Position, new(12, 1, 0));
        barrel.SetParent(null);
        AssertNear(barrel.Position, new(12, 1, 0));
        Assert.That(barrel.Yaw, Is.EqualTo(90).Within(1e-3));
        // The target is 4 higher and 7 further along z. FaceTowards turns level and ignores the
        // height, while LookAt below tilts as well.
        barrel.FaceTowards(new(12, 5, 7));
        AssertNear(barrel.Forward, Vector3.UnitZ);
        barrel.LookAt(barrel.Position + new Vector3(0, 3, 3));
        AssertNear(barrel.Forward, Vector3.Normalize(new(0, 1, 1)));

        static void AssertNear(Vector3 found, Vector3 expected) =>
            Assert.That(Vector3.Distance(found, expected), Is.LessThan(1e-4), $"{found} is not {expected}");
    }

    [Test]
    public void EachWorldHasItsOwnValueInASlot()
    {
        var purse = new WorldSlot<List<int>>(() => []);
        purse.Value.Add(7);
        // The slot is given no world, so its value depends on which one is current. The new World
        // takes over from the one made in Open, and after its disposal the 7 is back.
        using (new World()) Assert.That(purse.Value, Is.Empty);
        Assert.That(purse.Value, Is.EqualTo(new[] { 7 }));
    }
}
