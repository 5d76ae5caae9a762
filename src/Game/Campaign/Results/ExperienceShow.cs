namespace Korvessa;

/// <summary>What the experience bar of a page shows at one moment.</summary>
/// <param name="Fill">The share of the way to the next level.</param>
/// <param name="Amount">The experience in all.</param>
public readonly record struct ExperienceShow(float Fill, int Amount, int Level)
{
    const float FullSeconds = 2, StampSeconds = 0.325f, RestSeconds = 1;

    /// <summary>Each new level fills the bar once, and is stamped before the next begins.</summary>
    /// <param name="seconds">Since the bar began to fill.</param>
    public static ExperienceShow At(int startingXP, int xp, float seconds)
    {
        int current = startingXP, target = startingXP + xp, level = Skills.CalculateLevel(startingXP);
        for (int last = Skills.CalculateLevel(target); level < last; level++)
        {
            int next = Skills.GetXpForLevel(level + 1);
            if (seconds < FullSeconds + StampSeconds) return Between(current, next, level, seconds / FullSeconds);
            (seconds, current) = (seconds - FullSeconds - StampSeconds, next);
        }
        return Between(current, target, level, seconds / RestSeconds);
    }

    static ExperienceShow Between(int from, int to, int level, float share)
    {
        share = Math.Clamp(share, 0, 1);
        float low = Skills.GetXpForLevel(level), whole = Skills.GetXpForLevel(level + 1) - low, now = from + (to - from) * share;
        return new((now - low) / whole, (int)now, level);
    }
}
