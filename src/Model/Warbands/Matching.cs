namespace Korvessa;

/// <summary>How strong the warbands should be that somebody meets.</summary>
public static class Matching
{
    /// <summary>So many victories or defeats more than the other kind count; then luck can turn within a few battles.</summary>
    public const int MostStreak = 10;

    /// <summary>A new warband is matched as if it had lost as often: its first evening is for learning.</summary>
    public const int OfNewcomers = -4;

    const int PercentForVictory = 1, PercentForDefeat = 5;

    /// <summary>Who wins often meets stronger ones; who keeps losing meets weaker ones, until he is on his feet again.</summary>
    /// <param name="winRate">Victories less defeats.</param>
    public static int PowerFor(int power, int winRate) =>
        (int)(power * (100L + (winRate > 0 ? PercentForVictory : PercentForDefeat) * Math.Clamp(winRate, -MostStreak, MostStreak)) / 100);
}
