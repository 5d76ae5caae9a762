namespace Korvessa;

/// <summary>Counts what the player's warriors do in one battle that others would tell of.</summary>
public sealed class Feats
{
    const int RainOfBlows = 10, RapidFire = 15, RedDeath = 7;

    int round, attacks, shots, crimsonCount;
    /// <summary>The first who struck in this battle: only its blows count.</summary>
    Character? attackingCharacter;

    /// <summary>Call it with each action that is shown, in the round in which it is.</summary>
    internal void See(ActionData action, int round)
    {
        if (round != this.round) (this.round, attacks, shots) = (round, 0, 0);
        if (action.character.player.IsLocal) CountDeed(action);
        foreach (var outcome in action.targets)
            if (outcome.parried && outcome.target.player.IsLocal) AchievementManager.IncrementAchievement("fencer", 1);
    }

    void CountDeed(ActionData action)
    {
        var actor = action.character;
        if (action.targets.Exists(outcome => outcome.injury == BaseResult.Dead)) AchievementManager.UnlockAchievement("killer");
        switch (action.type)
        {
            case "attack":
                attackingCharacter ??= actor;
                if (actor == attackingCharacter && ++attacks == RainOfBlows) AchievementManager.UnlockAchievement("rainofblows");
                break;
            case "range" when ++shots == RapidFire:
                AchievementManager.UnlockAchievement("rapidfire");
                break;
            case "item":
                CountDraught(actor.GetPouchSlotItem(action.selectedItem)?.AssetName);
                break;
        }
    }

    void CountDraught(string? item)
    {
        if (item == "human_healing_herb") AchievementManager.UnlockAchievement("healer");
        if (item == "human_mandrake") AchievementManager.UnlockAchievement("rootmuncher");
        if (item == "human_crimson" && ++crimsonCount == RedDeath) AchievementManager.UnlockAchievement("reddeath");
    }
}
