/*
 * Checks that a task in a World can wait first for a time and then, frame by frame, for a
 * condition.
 */
namespace Korvessa.Tests;
public class SmokeTests
{
    class Gate : Component
    {
        public bool blocked, open;
        /// <summary>
        /// Once the 1.5 seconds are over, blocked is looked at in each frame, so one frame after it
        /// clears is enough.
        /// </summary>
        public IEnumerator<Wait> Open() { yield return Wait.Seconds(1.5f); while (blocked) yield return Wait.Frame; open = true; }
    }
    [Test]
    public void GateWaitsForTheWarriorBelowIt()
    {
        using var world = new World();
        var gate = world.Add(new Gate { blocked = true });
        gate.Start(gate.Open());
        world.Run(seconds: 60);
        Assert.That(gate.open, Is.False);
        gate.blocked = false;
        world.Run(frames: 1);
        Assert.That(gate.open, Is.True);
    }
}
