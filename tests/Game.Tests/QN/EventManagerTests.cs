/*
 * Checks in which order EventManager calls its listeners and from when a change among them counts.
 * The listeners write into heard, which each test compares with the expected lines. NUnit by
 * default runs the tests of a fixture on one object, so Open has to empty that list as well as
 * make a new World.
 */
namespace Korvessa.Tests;

public class EventManagerTests
{
    World world = null!;
    readonly List<string> heard = [];

    [SetUp]
    public void Open()
    {
        world = new World();
        heard.Clear();
    }

    [TearDown]
    public void Close() => world.Dispose();

    void First(object[] arguments) => heard.Add($"first {arguments.Length}");

    [Test]
    public void ListenersHearInTheirOrderAndAreRemovedOneByOne()
    {
        EventManager.Subscribe("start_turn", First);
        EventManager.Register("start_turn");
        EventManager.Subscribe("start_turn", arguments => heard.Add($"second {arguments[0]}"));
        EventManager.Subscribe("start_turn", First);
        EventManager.Trigger("start_turn", "Brom");
        // Only the earlier of First's two entries goes: Ada is heard by "second" and then by
        // First, once.
        EventManager.Unsubscribe("start_turn", First); // a new delegate of the same method
        EventManager.Trigger("start_turn", "Ada");
        EventManager.Trigger("end_turn");
        Assert.That(heard, Is.EqualTo(new[] { "first 1", "second Brom", "first 1", "second Ada", "first 1" }));
    }

    [Test]
    public void WhoComesOrGoesMeanwhileCountsFromTheNextEvent()
    {
        // Once changes the list while it is being called. First still hears that event, and "late"
        // hears only the second.
        void Once(object[] arguments)
        {
            heard.Add("once");
            EventManager.Unsubscribe("step", Once);
            EventManager.Unsubscribe("step", First);
            EventManager.Subscribe("step", _ => heard.Add("late"));
        }
        EventManager.Subscribe("step", Once);
        EventManager.Subscribe("step", First);
        EventManager.Trigger("step");
        EventManager.Trigger("step");
        Assert.That(heard, Is.EqualTo(new[] { "once", "first 0", "late" }));
    }
}
