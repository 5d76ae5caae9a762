namespace Korvessa;

/// <summary>What is told of a warrior's deed as soon as it is resolved.</summary>
static class Deeds
{
    internal static void Report(ActionData action)
    {
        switch (action.type)
        {
            case "attack":
                ReportBlow(action, "Melee");
                break;
            case "range":
                ReportBlow(action, "Ranged");
                break;
            case "spell":
                foreach (var outcome in action.targets) ReportKill(action.character, outcome, "Spell");
                break;
            case "item":
                ReportUse(action.character, action.character.GetPouchSlotItem(action.selectedItem), "Item", 0);
                break;
        }
    }

    static void ReportBlow(ActionData action, string kind)
    {
        var (attacker, outcome) = (action.character, action.targets[0]);
        ReportUse(attacker, attacker.ActiveItem, kind, outcome.damage);
        ReportKill(attacker, outcome, kind);
        AchievementManager.CheckCombatAchievements(attacker, outcome.damage);
    }

    static void ReportKill(Character attacker, ActionTarget outcome, string kind)
    {
        if (outcome.attackResult != AttackResult.OutOfAction) return;
        Metrics.CustomEvent("playerKill", ("targetID", "unused"), ("targetType", outcome.target.data.ActiveTemplate), ("matchID", "unused"),
            ("attackerIsPlayer", attacker.player.IsLocal), ("attackType", kind), ("injury", outcome.injury));
    }

    static void ReportUse(Character user, ItemData? item, string kind, int hits) =>
        Metrics.CustomEvent("itemActioned", ("action", kind), ("itemID", item?.AssetName ?? ""), ("itemName", item?.GetLocalisedName() ?? ""),
            ("itemType", item?.type ?? ""), ("hits", hits), ("userLevel", user.data.level), ("userXP", user.data.xp));
}
