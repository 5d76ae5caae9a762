/*
 * Drives one figure's idle behaviour with an endless task: Created puts the host on its stage
 * point, Started begins the loop, and the loop alternates pauses with random animator settings.
 */
namespace Korvessa;

/// <summary>Stands at its place, looks round and sometimes shows off.</summary>
public sealed class Loiterer(StagePoint place) : Component
{
    const int Idles = 3;
    static readonly string[] acts = ["taunt", "sword 0"];

    protected override void Created()
    {
        Host.Position = place.Position;
        Host.Yaw = place.Yaw;
    }

    protected override void Started() => Start(PassTheTime());

    IEnumerator<Wait> PassTheTime()
    {
        var animator = Need<Animator>();
        var chance = World.chance;
        yield return Wait.Seconds(chance.Range(0f, 4f)); // or all would breathe as one
        while (true)
        {
            animator.Set("idleType", chance.Range(0, Idles));
            yield return Wait.Seconds(chance.Range(3f, 8f));
            // One round in six, on average, ends with one of the acts; otherwise only the idle
            // changes.
            if (chance.Range(0, 6) == 0) animator.Trigger(acts[chance.Range(0, acts.Length)]);
        }
    }
}
