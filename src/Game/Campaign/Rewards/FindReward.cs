namespace Korvessa;

/// <summary>The gold and the things that warriors picked up on the way.</summary>
static class FindReward
{
    public static void Pay(Player side, WarbandData warband)
    {
        foreach (var warrior in side.characters)
        {
            if (warrior.HasTag("nopickup")) continue;
            // What a beast has found is its owner's. Gold without an owner is the warband's all the same.
            var finder = warrior.IsCreature ? warrior.Get<Creature>()?.owner : warrior;
            var report = finder == null ? null : side.warbandData.GetBattleResult(finder.data.id);
            foreach (var find in warrior.GetCollectedItems())
            {
                if (report != null) report.gold += find.gold;
                warband.gold += find.gold;
                if (find.type == "container") Unpack(find, report, warband);
            }
        }
    }

    static void Unpack(Pickup find, BattleResult? report, WarbandData warband)
    {
        foreach (string item in find.GetContents())
        {
            if (Equipment.GetItemManifest()?.GetEntry(item) is not { valid: true } entry) continue;
            report?.items.Add(entry.name);
            warband.AddItem(entry.name, SlotData.NoTheme);
            Metrics.ItemCollected(entry.name, entry.type);
        }
    }
}
