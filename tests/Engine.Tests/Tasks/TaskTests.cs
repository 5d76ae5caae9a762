/*
 * Checks tasks written as iterators that yield what they wait for: frames, seconds, the end of a
 * frame or other tasks. Each test starts tasks on a component in a fresh world, runs the world for
 * some frames or seconds and compares the words that the tasks left in a shared list, so the order
 * of events is what gets tested. Ending a task early must still run its finally blocks, and
 * several helpers exist just to show that.
 */
namespace Korvessa.Tests.Tasks;

public class TaskTests
{
    class Host : Component;

    World world = null!;
    Host host = null!;
    readonly List<string> said = [];

    [SetUp]
    public void Open()
    {
        // NUnit keeps one fixture object for the tests, and disposing the last world may have
        // added words through finally blocks, so the list is emptied here.
        said.Clear();
        world = new World();
        host = world.Add(new Host());
    }

    [TearDown]
    public void Close() => world.Dispose();

    /// <summary>
    /// An iterator's body runs only when it is stepped, so the word is said when the task runs and
    /// not when Say is called.
    /// </summary>
    IEnumerator<Wait> Say(string word) { said.Add(word); yield break; }

    [Test]
    public void FirstStepAndFinishedInnerTasksCostNoFrame()
    {
        host.Start(Outer());
        // The world has not run yet, so all three words must have been said inside Start.
        Assert.That(said, Is.EqualTo(new[] { "begin", "inner", "end" }));

        IEnumerator<Wait> Outer()
        {
            said.Add("begin");
            yield return Wait.For(Say("inner"));
            yield return Wait.For(host.Start(Say("end")));
        }
    }

    [TestCase(5)]
    [TestCase(20)]
    [TestCase(60)]
    public void SleepersWakeInTheOrderInWhichTheyAreDue(int stepsPerSecond)
    {
        world.stepsPerSecond = stepsPerSecond;
        host.Start(Tick("a", 0.07f, 4)); // due at .07 .14 .21 .28
        host.Start(Tick("b", 0.1f, 3)); // due at .1 .2 .3
        world.Run(seconds: 1);
        // At 5 steps a second the first frame lasts 0.2 s and covers a at .07 and .14 and b at .1.
        // The order holds only if sleepers wake by due time and the next sleep counts from that
        // time, not from the frame.
        Assert.That(string.Concat(said), Is.EqualTo("ababaab"));

        IEnumerator<Wait> Tick(string name, float seconds, int times)
        {
            for (int i = 0; i < times; i++)
            {
                yield return Wait.Seconds(seconds);
                said.Add(name);
            }
        }
    }

    [Test]
    public void GameSecondsStandStillInAPauseAndRealOnesDoNot()
    {
        world.clock.timeScale = 0;
        host.Start(After(Wait.Seconds(1), "game"));
        host.Start(After(Wait.RealSeconds(1), "real"));
        world.Run(seconds: 5);
        Assert.That(said, Is.EqualTo(new[] { "real" }));
    }

    IEnumerator<Wait> After(Wait wait, string word)
    {
        yield return wait;
        said.Add(word);
    }

    /// <summary>
    /// Has no end of its own, so "cleaned up" can only come from someone disposing the iterator.
    /// </summary>
    IEnumerator<Wait> WaitForEver()
    {
        try { while (true) yield return Wait.Frame; }
        finally { said.Add("cleaned up"); }
    }

    IEnumerator<Wait> Around(IEnumerator<Wait> inner)
    {
        try { yield return Wait.For(inner); }
        finally { said.Add("outer too"); }
    }

    /// <summary>
    /// Runs once for each way of ending. The inner finally must come before the outer one, and each
    /// just once.
    /// </summary>
    [Test]
    public void ATaskEndsWithItsObjectAndCleansUp([Values("stop", "switch off", "destroy")] string how)
    {
        var task = host.Start(Around(WaitForEver()));
        // Lets the task get well into its waiting before it is ended.
        world.Run(frames: 2);
        if (how == "stop") task.Stop();
        if (how == "switch off") host.Host.IsActive = false;
        if (how == "destroy") host.Host.Destroy();
        world.Run(frames: 1);
        Assert.That(said, Is.EqualTo(new[] { "cleaned up", "outer too" }));
        Assert.That(task.IsDone);
    }

    [Test]
    public void ATaskThatDestroysItsOwnObjectFinishesItsStep()
    {
        host.Start(Suicide());
        // No frame has run: the step goes on to its next yield after the object is gone, and only
        // then is the iterator disposed, all within Start.
        Assert.That(said, Is.EqualTo(new[] { "still here", "cleaned up" }));

        IEnumerator<Wait> Suicide()
        {
            try
            {
                host.Host.DestroyNow();
                said.Add("still here");
                yield return Wait.Frame;
                said.Add("never");
            }
            finally { said.Add("cleaned up"); }
        }
    }

    [Test]
    public void AFaultEndsItsTaskIsToldWithTheObjectsNameAndStopsNoOther()
    {
        host.Start(After(Wait.Frame, "fine"));
        host.Start(Around(Fail()));
        world.Run(frames: 3);
        // Both tasks go on in the same frame, and their order is left open.
        Assert.That(said, Is.EqualTo(new[] { "outer too", "fine" }).Or.EqualTo(new[] { "fine", "outer too" }));
        // Single also demands that a fault passing through two nested iterators is told once, not
        // once for each.
        Assert.That(world.log.Errors.Single(), Does.Contain("Host").And.Contain("the rope broke"));

        static IEnumerator<Wait> Fail()
        {
            // Waits first, so that the fault comes while the world runs and not inside Start.
            yield return Wait.Frame;
            throw new InvalidOperationException("the rope broke");
        }
    }

    [Test]
    public void WaitingForARunningTaskGoesOnWhenItEnds()
    {
        var first = host.Start(After(Wait.Seconds(1), "first"));
        host.Start(After(Wait.For(first), "second"));
        world.Run(seconds: 0.9);
        Assert.That(said, Is.Empty);
        world.Run(seconds: 0.1);
        // The waiting task must go on within the same run that ends the first one.
        Assert.That(said, Is.EqualTo(new[] { "first", "second" }));
    }

    [Test]
    public void TheEndOfTheFrameComesAfterAllUpdates()
    {
        // The component gets the test's own list, so its words and the task's fall into one order.
        world.Add(new Speaker { said = said });
        host.Start(After(Wait.EndOfFrame, "end"));
        world.Run(frames: 1);
        Assert.That(said, Is.EqualTo(new[] { "update", "late", "end" }));
    }

    [Test]
    public void AllTasksAreCleanedUpAtTheEndOfTheWorld()
    {
        using (var other = new World())
        {
            var sleeper = other.tasks.Start(Careful(Wait.Seconds(9)));
            // With the sleeper this makes five tasks, each held by a different kind of wait, one
            // of them by another task that ends with the same world.
            foreach (var wait in new[] { Wait.Frame, Wait.RealSeconds(9), Wait.EndOfFrame, Wait.For(sleeper) }) other.tasks.Start(Careful(wait));
        }
        Assert.That(said, Has.Count.EqualTo(5));

        IEnumerator<Wait> Careful(Wait wait)
        {
            try { yield return wait; }
            finally { said.Add("cleaned up"); }
        }
    }

    /// <summary>
    /// At 20 steps a second ten frames make exactly 0.5 s. At 7, three give 0.429 and four give
    /// 0.571, so the last share must be cut to 1 rather than overshoot.
    /// </summary>
    [TestCase(20)]
    [TestCase(7)]
    public void AMovementBeginsAtOnceAndEndsExactlyAtItsEnd(int stepsPerSecond)
    {
        world.stepsPerSecond = stepsPerSecond;
        var shares = new List<float>();
        var movement = host.Start(Tween.Over(0.5f, Easing.Spring, shares.Add));
        Assert.That(shares, Is.EqualTo(new[] { 0f }));
        world.Run(seconds: 0.4);
        Assert.That((movement.IsDone, shares.Max() > 1), Is.EqualTo((false, true)), "a spring swings past its end");
        world.Run(seconds: 0.2);
        Assert.That((movement.IsDone, shares[^1]), Is.EqualTo((true, 1f)));
    }

    class Speaker : Component
    {
        public List<string> said = [];
        protected override void Update() => said.Add("update");
        protected override void LateUpdate() => said.Add("late");
    }
}
