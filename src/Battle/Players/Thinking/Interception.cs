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

    /// <summary>In how many turns a foe could be where he wins; never if he can't win so. Whoever lies on the ground needs one more.</summary>
    static float TurnsLeft(Character foe) => WayLeft(foe).Length() is > 0 and var way ? way / foe.GetRun() + (foe.isStunned() ? 1 : 0) : float.PositiveInfinity;

    /// <summary>How near a foe is to his goal: from 0, at which nobody minds, to 1.</summary>
    public static float Alarm(Character foe) => Math.Clamp(1 - TurnsLeft(foe) / Ruleset.GetData().judgement.alarm, 0, 1);

    /// <summary>Whether a foe has to be stopped now, whatever else could be done.</summary>
    public static bool IsLastChance(Character foe) => TurnsLeft(foe) <= Ruleset.GetData().judgement.lastChance;

    /// <summary>Whether a warrior is one of the two of his side who are free to go after a foe and nearest to him.</summary>
    public static bool IsNearest(Character warrior, Character foe)
    {
        float distance = Vector3.DistanceSquared(warrior.Position, foe.Position);
        return warrior.player.characters.Count(friend => friend != warrior && !friend.isOutOfAction() && !friend.isStunned() && !friend.inCombat
            && Vector3.DistanceSquared(friend.Position, foe.Position) < distance) < 2;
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
