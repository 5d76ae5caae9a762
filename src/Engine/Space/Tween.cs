namespace Korvessa.Engine;

/// <summary>
/// Changes something little by little, as a task that can be stopped or waited for:
/// <c>Start(Tween.Over(0.25f, Easing.Spring, share => door.Yaw = 90 * share))</c>.
/// </summary>
public static class Tween
{
    /// <param name="seconds">Of game time.</param>
    /// <param name="move">Gets the share of the way: 0 at once, then a little more each frame, and at the end exactly 1.</param>
    public static IEnumerator<Wait> Over(float seconds, Func<float, float> easing, Action<float> move)
    {
        var clock = World.Current.clock;
        double start = clock.Time;
        for (float share = 0; share < 1; share = (float)((clock.Time - start) / seconds))
        {
            move(easing(share));
            yield return Wait.Frame;
        }
        move(1);
    }
}
