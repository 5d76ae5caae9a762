namespace Korvessa;

/// <summary>Tells the player's platform what he has achieved.</summary>
public static class AchievementManager
{
    public static void UnlockAchievement(string id) { }

    public static void IncrementAchievement(string id, int amount) { }
}
