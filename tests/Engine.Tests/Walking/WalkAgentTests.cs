/*
 * Checks the agent that walks an object along a found way, in worlds drawn as maps and run for
 * some seconds or frames. Walker puts a warrior with agent and collider into the world, SetOut
 * finds a way and has the agent follow it, and the tests then read the position, events and state
 * of links. The main demand is that the length of a frame changes nothing in what happens. Others
 * concern height over steps, waiting at links, stopping short and losing the way.
 */
using static Korvessa.Tests.DrawnPlace;

namespace Korvessa.Tests;

/// <summary>Warriors on their way.</summary>
public class WalkAgentTests
{
    /// <summary>
    /// The layer of the walker. The chests name it as a bit, 1u &lt;&lt; 10, so that they notice
    /// him.
    /// </summary>
    const int Player = 10;

    static WalkAgent Walker(World world, Vector3 place)
    {
        var agent = new WalkAgent();
        // The capsule's middle lies at half its height, so the object's position is at the feet,
        // as the agent's points on the ground are.
        var thing = new SceneObject("Brom") { agent, new CapsuleCollider { Radius = 0.85f, Height = 3.2f, Centre = new(0, 1.6f, 0) } };
        thing.layer = Player;
        thing.Position = place;
        world.Add(thing);
        return agent;
    }

    static WalkPath SetOut(WalkAgent agent, Vector3 to)
    {
        var path = new WalkPath();
        agent.FindPath(to, path);
        agent.Follow(path);
        return path;
    }

    /// <summary>A walk over a hill and round a house, past two chests, told by what happens on it.</summary>
    static string Walk(int stepsPerSecond)
    {
        using var world = new World { stepsPerSecond = stepsPerSecond };
        world.Walking(Blocks("000000", "0####0", "012100"));
        var agent = Walker(world, Cell(0, 0));
        var story = new List<string>();
        // Place and direction are written unrounded, so stories are equal only if the walker is at
        // the very same point at each event, whatever the frames.
        string Place() => FormattableString.Invariant($"{agent.Host.Position} facing {agent.Host.Yaw}");
        foreach (var cell in new[] { Cell(0, 2), Cell(2, 0, 1.8f) })
        {
            var chest = new SphereCollider { Radius = 0.5f, EnteredBy = 1u << Player };
            chest.Entered += _ => story.Add($"chest at {Place()}");
            world.Add(new SceneObject("chest") { chest }).Position = cell;
        }
        agent.Arrived += () => story.Add($"arrived at {Place()}");
        SetOut(agent, Cell(0, 2));
        // Replaces the first way before a frame has run. An arrival at the first goal would add a
        // line, and the story may have only two: one chest and one arrival.
        SetOut(agent, Cell(5, 2));
        world.Run(seconds: 10);
        return string.Join("\n", story);
    }

    [Test]
    public void AWalkIsTheSameAtEveryLengthOfFrame()
    {
        string story = Walk(20);
        Assert.That(story.Split('\n'), Has.Length.EqualTo(2));
        Assert.That(story, Does.StartWith("chest").And.Contain("arrived at <11, 0, 5>"));
        // With 5, 7 or 60 steps a second frames end at different points of the way, so events must
        // be told where they happen, not where a frame ends.
        Assert.That((Walk(5), Walk(60), Walk(7)), Is.EqualTo((story, story, story)));
    }

    [Test]
    public void FeetStayOnTheGround()
    {
        using var world = new World { stepsPerSecond = 60 };
        world.Walking(Blocks("001210"));
        var agent = Walker(world, Cell(0, 0));
        var path = SetOut(agent, Cell(5, 0));
        // The way is a single straight line over the hill, so the heights between its ends must
        // come from the ground.
        Assert.That(path.Corners.Length, Is.EqualTo(2));
        var heights = new SortedDictionary<int, float>();
        while (agent.IsWalking)
        {
            world.Run(frames: 1);
            float x = agent.Host.Position.X;
            // The walker goes 8 a second, 0.133 in a frame, so some frame ends within 0.067 of
            // each whole x he passes. The start at 1 is missing since the first frame already ends
            // at 1.133.
            if (MathF.Abs(x - MathF.Round(x)) < 0.08f) heights[(int)MathF.Round(x)] = agent.Host.Position.Y;
        }
        // The values belong to x 2 to 11. At x 4, the border between cells of height 0 and 0.9, he
        // is at 0.45: feet rise evenly from middle to middle instead of jumping at the edge.
        Assert.That(heights.Values, Is.EqualTo(new[] { 0, 0, 0.45f, 0.9f, 1.35f, 1.8f, 1.35f, 0.9f, 0.45f, 0 }).Within(0.1f));
    }

    [Test]
    public void AWalkerWaitsOnALinkUntilHeIsBroughtOver()
    {
        using var world = new World();
        world.Walking(Blocks("000440"), new GroundLink(LinkKind.Ladder, Cell(2, 0), Cell(3, 0, 3.6f)));
        var agent = Walker(world, Cell(0, 0));
        agent.crossesLinks = false;
        int arrivals = 0;
        agent.Arrived += () => arrivals++;
        SetOut(agent, Cell(4, 0, 3.6f));
        // The link ahead is known by its number as soon as he sets out, before he has come to it.
        Assert.That((agent.NextLink, agent.IsOnLink), Is.EqualTo((0, false)));
        world.Run(seconds: 3);
        Assert.That((agent.IsOnLink, agent.Host.Position, agent.LinkEnd), Is.EqualTo((true, Cell(2, 0), Cell(3, 0, 3.6f))));

        agent.CompleteLink();
        // The walker is set at the far end at once, and -1 says that no link is left. He then goes
        // on along the same way without being sent again.
        Assert.That((agent.NextLink, agent.Host.Position), Is.EqualTo((-1, Cell(3, 0, 3.6f))));
        world.Run(seconds: 3);
        Assert.That((arrivals, agent.Host.Position, agent.RemainingDistance), Is.EqualTo((1, Cell(4, 0, 3.6f), 0)));

        // Now he takes the ladder by himself, and downwards, so the link must work from its other
        // end too.
        agent.crossesLinks = true;
        SetOut(agent, Cell(0, 0));
        world.Run(seconds: 3);
        Assert.That((arrivals, agent.Host.Position), Is.EqualTo((2, Cell(0, 0))));
    }

    [Test]
    public void AWalkerStopsWhereHeIsToldTo()
    {
        using var world = new World();
        world.Walking(Blocks("000000"));
        var agent = Walker(world, Cell(0, 0));
        agent.stoppingDistance = 1.5f;
        SetOut(agent, Cell(3, 0));
        world.Run(seconds: 0.5);
        agent.movesObject = false;
        world.Run(seconds: 1);
        // Half a second takes him from 1 to 5; while the agent may not move the object, the next
        // second leaves it there.
        Assert.That(agent.Host.Position.X, Is.EqualTo(5).Within(1e-3));
        agent.movesObject = true;
        world.Run(seconds: 1);
        // The goal is at 7, and 1.5 before it is 5.5.
        Assert.That(agent.Host.Position.X, Is.EqualTo(5.5f).Within(1e-3));

        SetOut(agent, Cell(0, 0));
        agent.IsEnabled = false;
        agent.IsEnabled = true;
        world.Run(seconds: 1);
        Assert.That(agent.Host.Position.X, Is.EqualTo(5.5f).Within(1e-3), "who is switched off forgets his way");
        // The parts are evaluated from left to right: the warp off the ground fails, the next one
        // works, and only then is the position read.
        Assert.That((agent.Warp(new(50, 0, 1)), agent.Warp(Cell(1, 0)), agent.Host.Position), Is.EqualTo((false, true, Cell(1, 0))));
    }
}
