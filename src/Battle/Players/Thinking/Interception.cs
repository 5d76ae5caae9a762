namespace Korvessa;

/// <summary>How to stop a foe who could end the battle by walking.</summary>
public static class Interception
{
    const int Steps = 8;

    /// <summary>What a foe still has to walk to where he would win, as the crow flies; nothing if he can't win so.</summary>
    public static Vector3 WayLeft(Character foe)
    {
        if (Scenario.Instance.GoalOf(foe) is not { } goal) return Vector3.Zero;
        var ((low, high), home) = (goal.Extent, foe.Position);
        return new Vector3(Math.Clamp(home.X, low.X, high.X), home.Y, Math.Clamp(home.Z, low.Z, high.Z)) - home;
    }

    /// <summary>How near a foe is to his goal: from 0, at which nobody minds, to 1. Whoever lies on the ground needs a turn more.</summary>
    public static float Alarm(Character foe)
    {
        float way = WayLeft(foe).Length(), run = foe.GetRun();
        return way == 0 ? 0 : Math.Clamp(1 - (way + (foe.isStunned() ? run : 0)) / (Ruleset.GetData().judgement.alarm * run), 0, 1);
    }

    /// <summary>The first place on the foe's way that a warrior reaches before him, or else the end of that way.</summary>
    public static Vector3 MeetingPoint(Character warrior, Character foe)
    {
        var (from, way) = (foe.Position, WayLeft(foe));
        for (int step = 0; step < Steps; step++)
        {
            var point = from + way * step / Steps;
            if (Vector3.Distance(point, warrior.Position) * foe.GetRun() <= Vector3.Distance(point, from) * warrior.GetRun()) return point;
        }
        return from + way;
    }
}
