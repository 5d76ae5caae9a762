namespace Korvessa;

public partial class WarbandData
{
    /// <summary>The warband as it travels. The warriors are copies; the stashes stay the warband's own lists.</summary>
    public WarbandApiData CopyToApiData() => new()
    {
        id = GetId(), saves = saves, version = version, seed = seed, bundle = CurrentBundleVersion.content,
        name = name, type = type, race = race,
        shards = totalShards, shardsToSell = shards, gold = gold,
        canSellShards = canSellShards, canDonate = canDonate, canPickMission = canPickMission,
        saveDate = saveDate, clearedDead = clearedDead, highestCharacterCount = highestCharacterCount,
        currentMission = currentMission, visited = [.. visited], lessons = [.. lessons], idCount = idCount,
        blessings = blessings, customIcon = customIcon, iconStash = iconStash,
        characters = [.. characters.Select(warrior => warrior.Copy())],
        stash = stash, themeStash = themeStash, battleResults = [.. battleResults],
    };

    /// <summary>Takes over a warband that has travelled. Its address, code and template are for the caller to set.</summary>
    public void CopyFromApiData(WarbandApiData data)
    {
        data.Complete();
        (saves, evenings) = (data.saves, [.. data.evenings]);
        (name, race, type, seed, idCount) = (data.name, data.race, data.type, data.seed, data.idCount);
        (clearedDead, customIcon, saveDate) = (data.clearedDead, data.customIcon, data.saveDate);
        (gold, totalShards, shards) = (data.gold, data.shards, data.shardsToSell);
        (canSellShards, canDonate, canPickMission) = (data.canSellShards, data.canDonate, data.canPickMission);
        (highestCharacterCount, currentMission, visited) = (data.highestCharacterCount, data.currentMission, [.. data.visited]);
        lessons = [.. data.lessons];
        (iconStash, stash, themeStash, blessings) = (data.iconStash, data.stash, data.themeStash, data.blessings);
        characters.AddRange(data.characters.Select(warrior => warrior.Copy()));
        battleResults = [.. data.battleResults];
    }
}
