namespace Korvessa;

/// <summary>Brings a saved warband up to today's record and content, and loses nothing that it can keep.</summary>
public static class SaveRepair
{
    public static void Repair(WarbandData warband, GameRandom random)
    {
        if (warband.seed == 0) warband.seed = GameRandom.GetSeedFromTime();
        random.Seed = warband.seed;
        if (warband.totalShards == -1) (warband.totalShards, warband.shards) = (warband.shards, 0);
        if (warband.highestCharacterCount == -1) warband.highestCharacterCount = warband.GetCharacterCount();
        if (Equipment.GetItemManifest() is { } items) ClearStash(warband, items);
        if (CustomIconManager.GetManifest() is { } icons) ClearIcons(warband, icons);
        warband.SetTemplate(WarbandTemplate.InstanceOrNull?.GetWarbandTemplate(warband.type));
        RepairWarriors(warband, random);
        DressGhouls(warband, skin: () => World.Current.chance.Range(1, 3));
    }

    static void ClearStash(WarbandData warband, ItemManifest items)
    {
        warband.stash.RemoveAll(entry => items.GetEntry(entry.name) == null);
        warband.themeStash.RemoveAll(entry => items.GetEntry(entry.name) == null);
    }

    static void ClearIcons(WarbandData warband, IconManifest icons)
    {
        foreach (string icon in warband.iconStash.ToArray())
        {
            if (icons.GetEntry(icon) is { } known && !IsTakenBack(known, warband)) continue;
            warband.iconStash.Remove(icon);
            if (warband.customIcon == icon) warband.customIcon = "";
        }
    }

    // Before the server has answered nobody knows what the account was given.
    static bool IsTakenBack(CustomIconData icon, WarbandData warband) =>
        icon.rewarded && AccountData.IsKnown && !AccountData.Account.IconAvailable(icon.AssetName, warband.GetId());

    static void RepairWarriors(WarbandData warband, GameRandom random)
    {
        // Old saves kept their dead for ever: those are buried once.
        foreach (var warrior in warband.characters.ToArray())
        {
            if (warrior.dead && !warband.clearedDead)
            {
                warband.RemoveCharacter(warrior, stash: false);
                continue;
            }
            if (warrior.id == -1) warrior.id = warband.idCount++;
            WarbandData.RefreshCharacterData(warband.GetTemplate(), warrior, refund: true, random, owner: warband);
        }
        warband.clearedDead = true;
    }

    /// <summary>The first came without claws and skin.</summary>
    internal static void DressGhouls(WarbandData warband, Func<int> skin)
    {
        if (warband.type != "undead") return;
        foreach (var ghoul in warband.characters.Where(warrior => warrior.template == "ghoul"))
        {
            if (ghoul.items.GetSlotItem(ItemSlot.RightHand) == "") ghoul.items.SetSlotItem(ItemSlot.RightHand, "ghoul_claws");
            if (ghoul.items.GetSlotItem(ItemSlot.Armour) == "") ghoul.items.SetSlotItem(ItemSlot.Armour, $"ghoul_unarmoured_{skin()}");
        }
    }
}
