/*
 * Animates the hand as one task: close, play an effect at the knuckles, hold, open. Grasp waits
 * for each Turn, and Turn sets the pose through Stand every frame.
 */
namespace Korvessa;

/// <summary>The fingers of the temple's hand. They close over what it is given, and open again.</summary>
public sealed class TakingHand(Stage fingers) : Component
{
    const float Bend = 74, CloseSeconds = 0.7f, HoldSeconds = 1.6f, OpenSeconds = 1.4f;

    readonly Vector3 knuckles = fingers.Point("knuckles").Position;

    public void Take()
    {
        // Two grasps at once would both set the rotation; a new one starts again from angle 0.
        StopAllTasks();
        Start(Grasp());
    }

    IEnumerator<Wait> Grasp()
    {
        yield return Wait.For(Turn(0, Bend, CloseSeconds));
        Effects.Play("thread_of_fate", knuckles);
        yield return Wait.Seconds(HoldSeconds);
        yield return Wait.For(Turn(Bend, 0, OpenSeconds));
    }

    IEnumerator<Wait> Turn(float from, float to, float seconds)
    {
        for (double start = World.clock.Time; World.clock.Time - start < seconds;)
        {
            Stand(from + (to - from) * Easing.Smooth((float)(World.clock.Time - start) / seconds));
            yield return Wait.Frame;
        }
        // The loop ends once the time is up, usually short of the goal, so the exact end angle is
        // set here.
        Stand(to);
    }

    /// <summary>Turned about the knuckles.</summary>
    void Stand(float angle)
    {
        Host.Rotation = Turns.AboutX(angle);
        // Rotation carries the knuckles from k to R·k; shifting by k - R·k brings them back, so
        // they stay put while the rest turns.
        Host.Position = knuckles - Vector3.Transform(knuckles, Host.Rotation);
    }
}
