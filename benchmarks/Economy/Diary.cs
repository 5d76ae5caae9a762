namespace Korvessa.Benchmarks;

/// <summary>All that a warband has met so far, so that each battle can tell what was new about it.</summary>
sealed class Diary
{
    /// <summary>The market after the founding is no news: nobody has seen another.</summary>
    readonly HashSet<string> met = [];

    /// <summary>What the next battle brings for the first time, in words such as "map map3".</summary>
    readonly List<string> news = [];

    internal void Read(BattleController battle, Player own)
    {
        var mission = Scenario.Instance.GetMission();
        Note("map", Scenario.Instance.map);
        Note("place", $"{mission.locationId}"); // each has a name, walls and finds of its own
        Note("mission", $"{mission.scenarioType} {(mission.defender == 1 ? "attacked" : "defended")}");
        foreach (var side in battle.GetPlayers())
        {
            foreach (var warrior in side.characters)
                if (warrior.lastUsedSpell >= 0) Note("spell", warrior.spells[warrior.lastUsedSpell].AssetName);
            if (side == own) continue;
            Note("faction", side.GetWarbandType());
            foreach (var foe in side.characters.Select(foe => foe.data)) Note("kind", foe.leader ? $"{side.GetWarbandType()} {foe.template}" : foe.template);
        }
        foreach (string item in own.warbandData.battleResults.SelectMany(result => result.items)) Note("thing", item);
    }

    internal void Read(List<ShopItemData> market)
    {
        foreach (var offer in market) Note("thing", offer.name);
    }

    void Note(string sort, string name)
    {
        if (met.Add($"{sort} {name}")) news.Add($"{sort} {name}");
    }

    /// <summary>Gives out the news since it was last asked, and goes on with an empty page.</summary>
    internal List<string> TurnPage()
    {
        List<string> page = [.. news];
        news.Clear();
        return page;
    }
}
