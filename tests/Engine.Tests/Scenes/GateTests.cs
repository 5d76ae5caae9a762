/*
 * Walks a visitor up to a Gate in a World, to show that its collider, button, sound and task work
 * together.
 */
namespace Korvessa.Tests;

public class GateTests
{
    [Test]
    public void AComponentJoinsAColliderAButtonASoundAndATask()
    {
        using var world = new World();
        var gate = world.Add(new SceneObject("gate") { new Gate(SoundClip.From(new float[8000], 1, 8000)) });
        var visitor = world.Add(new SceneObject("visitor") { new SphereCollider { Radius = 0.5f } });
        visitor.Position = new(0, 0, 20);
        world.Run(frames: 2);
        Assert.That(() => world.Press("t.gate.open"), Throws.InvalidOperationException, "nobody is near");

        // The threshold is 4 deep around the gate, so z 20 lies outside it and z 1 inside.
        visitor.Position = new(0, 0, 1);
        world.Run(frames: 2);
        world.Press("t.gate.open");
        Assert.That(gate.Get<SoundSource>()!.IsPlaying);
        // The swing takes nine steps 0.1 seconds apart, so two seconds are ample.
        world.Run(seconds: 2);
        Assert.That(gate.Yaw, Is.EqualTo(90).Within(0.001f));
    }
}
