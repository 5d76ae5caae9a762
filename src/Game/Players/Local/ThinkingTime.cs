namespace Korvessa;

/// <summary>How long the player may think while somebody else is waiting. Then his warrior's turn is skipped.</summary>
sealed class ThinkingTime(LocalPlayer side)
{
    const float MOVE_TIMER = 30;

    RunningTask? running;
    double end;

    public float? SecondsLeft => running == null ? null : (float)(end - side.World.clock.RealTime);

    public void Begin()
    {
        Stop();
        if (!Scenario.Instance.GetMission().online) return;
        end = side.World.clock.RealTime + MOVE_TIMER;
        running = side.Start(SkipWhenLate());
    }

    IEnumerator<Wait> SkipWhenLate()
    {
        yield return Wait.RealSeconds(MOVE_TIMER);
        running = null;
        if (Scenario.Instance.GetMission().online) side.StartSkip(); // nobody waits any more if the opponent was lost
    }

    public void Stop()
    {
        running?.Stop();
        running = null;
    }
}
