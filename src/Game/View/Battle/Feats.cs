namespace Korvessa;

/// <summary>Counts what the player's warriors do in one battle that others would tell of.</summary>
public sealed class Feats
{
    const int RainOfBlows = 10, RapidFire = 15, RedDeath = 7;

    int attacks, shots, crimsonCount;
    /// <summary>The first who struck in this battle: only its blows count.</summary>
    Character? attackingCharacter;

    internal void BeginRound() => attacks = shots = 0;

    internal void Struck(Character attacker)
    {
        if (!attacker.player.IsLocal) return;
        attackingCharacter ??= attacker;
        if (attacker == attackingCharacter && ++attacks == RainOfBlows) AchievementManager.UnlockAchievement("rainofblows");
    }

    internal void Shot(Character shooter)
    {
        if (shooter.player.IsLocal && ++shots == RapidFire) AchievementManager.UnlockAchievement("rapidfire");
    }

    internal static void Hit(Character attacker, ActionTarget outcome)
    {
        if (attacker.player.IsLocal && outcome.injury == BaseResult.Dead) AchievementManager.UnlockAchievement("killer");
        if (outcome.target.player.IsLocal && outcome.parried) AchievementManager.IncrementAchievement("fencer", 1);
    }

    internal void Used(Character user, ItemData item)
    {
        if (!user.player.IsLocal) return;
        if (item.AssetName == "human_healing_herb") AchievementManager.UnlockAchievement("healer");
        if (item.AssetName == "human_mandrake") AchievementManager.UnlockAchievement("rootmuncher");
        if (item.AssetName == "human_crimson" && ++crimsonCount == RedDeath) AchievementManager.UnlockAchievement("reddeath");
    }
}
