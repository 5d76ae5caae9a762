namespace Korvessa.Tests;

public class AnimatorTests
{
    const string Movements = """
        idle loops 2
        idle @0 : torso 10
        walk loops 1 when moving
        walk @0 : torso 20
        walk @0 event right
        walk @0.5 event left
        run loops 0.5 when moving, run
        run @0 : torso 30
        hit lasts 0.4
        hit answers hurt
        hit @0.1 : torso -40
        stab lasts 0.8
        stab @0.2 : armR 90
        stab @0.3 event Finished
        stab @0.7 event sheathed
        lie stays 0.5
        lie answers die
        lie @0.5 : body -100
        """;

    World world = null!;
    Animator animator = null!;
    List<string> told = null!;

    [SetUp]
    public void StandSomebodyThere()
    {
        world = new World();
        told = [];
        animator = Somebody("");
    }

    [TearDown]
    public void Leave() => world.Dispose();

    Animator Somebody(string name)
    {
        var somebody = world.Add(new Animator(ClipText.Read(Movements, "movements")));
        somebody.Entered += clip => told.Add(name + "+" + clip.name);
        somebody.Left += clip => told.Add(name + "-" + clip.name);
        somebody.Happened += happened => told.Add(name + happened);
        somebody.Finished += () => told.Add(name + "finished");
        return somebody;
    }

    [TestCase("hurt", ExpectedResult = "+idle -idle +hit finished -hit +idle")]
    [TestCase("stab", ExpectedResult = "+idle -idle +stab finished sheathed -stab +idle")]
    [TestCase("die", ExpectedResult = "+idle -idle +lie finished")]
    [TestCase("sing", ExpectedResult = "+idle -idle +sing finished -sing +idle")] // nobody waits for ever
    public string PlaysWhatAnswersATriggerAndReturns(string trigger)
    {
        world.Run(frames: 2);
        animator.Trigger(trigger);
        Assert.That(told, Is.EqualTo(new[] { "+idle" }), "nothing is told inside the call");
        world.Run(seconds: 3);
        return string.Join(' ', told);
    }

    [Test]
    public void ATriggerIsAcceptedFromAnyStateAndEndsTheWaitOnce()
    {
        animator.Trigger("die");
        world.Run(seconds: 2);
        animator.Trigger("stab");
        world.Run(seconds: 0.2);
        animator.Trigger("hurt");
        world.Run(seconds: 3);
        Assert.That(told.Count(line => line == "finished"), Is.EqualTo(2), "the fall and the blow; the stab was cut short");
        Assert.That(animator.Current!.name, Is.EqualTo("idle"));
    }

    [Test]
    public void AFinishMayStartTheNextMovement()
    {
        int left = 3;
        animator.Finished += () => { if (--left > 0) animator.Trigger("stab"); };
        animator.Trigger("stab");
        world.Run(seconds: 4);
        Assert.That(string.Join(' ', told), Is.EqualTo("+stab finished -stab +stab finished -stab +stab finished sheathed -stab +idle"));
    }

    [Test]
    public void EventsComeInTheSameOrderAtAnyFrameLength()
    {
        string[] Tell(double frame)
        {
            using var other = world = new World();
            told = [];
            var (first, second) = (Somebody("a "), Somebody("b "));
            world.Step(0.1);
            first.Set("moving", true);
            second.Trigger("stab");
            for (double passed = 0; passed < 1.999; passed += frame) world.Step(frame);
            return [.. told];
        }
        Assert.That(Tell(0.2), Is.EqualTo(Tell(1.0 / 60)));
        Assert.That(told.Count(line => line == "a left"), Is.EqualTo(2));
    }

    /// <summary>Or his feet would slide. A blow that he meets lasts as long as ever.</summary>
    [Test]
    public void WhoeverHurriesTakesQuickerSteps()
    {
        animator.pace = 2;
        animator.Set("moving", true);
        world.Run(seconds: 1.9);
        Assert.That(told.Count(line => line is "left" or "right"), Is.EqualTo(8));
        animator.Trigger("hurt");
        world.Run(seconds: 0.3);
        Assert.That(told, Has.No.Member("finished"));
    }

    [Test]
    public void TheLoopThatAsksForMostWins()
    {
        animator.Set("run", true);
        Assert.That(animator.Current!.name, Is.EqualTo("idle"));
        animator.Set("moving", true);
        Assert.That(animator.Current!.name, Is.EqualTo("run"));
    }

    [Test]
    public void SomebodySwitchedOffFinishesLater()
    {
        animator.Trigger("hurt");
        animator.Host.IsActive = false;
        world.Run(seconds: 1);
        Assert.That(told, Does.Not.Contain("finished"));
        animator.Host.IsActive = true;
        world.Run(seconds: 1);
        Assert.That(told, Does.Contain("finished"));
    }

    [Test]
    public void AMovementIsReachedWithoutAJumpFromWhatWasSeen()
    {
        world.Run(frames: 1);
        Assert.That(animator.Pose[Bone.Torso].X, Is.EqualTo(10));
        animator.Trigger("hurt");
        float last = 10, lowest = 10;
        for (int i = 0; i < 100; i++)
        {
            world.Step(0.01);
            float now = animator.Pose[Bone.Torso].X;
            Assert.That(Math.Abs(now - last), Is.LessThan(10));
            last = now;
            lowest = Math.Min(lowest, now);
        }
        Assert.That(lowest, Is.LessThan(-30), "the blow can't be seen");
        Assert.That(last, Is.EqualTo(10).Within(0.01));
    }

    [Test]
    public void ASteadyFrameAllocatesNothing()
    {
        var view = animator.Host.Add(new FigureView { figure = new Figure { skeleton = new() { build = new() { scale = 1 } } } });
        animator.Set("moving", true);
        world.Run(seconds: 10);
        Vector4[] bones = view.Bones;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 200; i++)
        {
            world.Step(0.05);
            bones = view.Bones;
        }
        long spent = GC.GetAllocatedBytesForCurrentThread() - before;
        Assert.That(bones[3 * (int)Bone.Torso].Length(), Is.GreaterThan(0));
        Assert.That(spent, Is.LessThan(20 * 200), "only the test's own notes of footsteps");
    }
}
