namespace Korvessa;

/// <summary>
/// One warrior: who it is, what became of it and what it carries. Saved under these names: renaming one loses it
/// in old files.
/// </summary>
public partial class CharacterData
{
    public int id = -1;
    public WarriorType type;
    public WarbandType warband;
    public string name = "";
    public string nick = "";
    public string race = "";
    public string template = "";
    /// <summary>Takes the place of the template once a skill has made something else of the warrior.</summary>
    public string overrideTemplate = "";
    public int hair = -1, head = -1;
    public bool dead, leader;
    public MentalState mentalState;
    public List<MentalState> mentalHistory = [];
    /// <summary>Which of the warband's places it has: the first that nobody living had when it joined.</summary>
    public int slot = -1;
    public int level, points, xp;
    /// <summary>Battles that it still has to miss.</summary>
    public int injury;
    public StatLineData stats = new();
    public EquipmentData items = new();
    public List<string> skills = [];
    public List<ColorData> customColors = [];

    // What follows from the content is worked out after each load.
    List<TreeTypeData> treeTypes = [];
    List<string> unlocks = [];
    List<ItemLevelData> itemLevels = [];
    List<ItemData> itemCache = [];
    List<AbilityData> abilityCache = [];
    List<string> toAdd = [], existing = [];
    bool refreshing;

    public string ActiveTemplate => string.IsNullOrEmpty(overrideTemplate) ? template : overrideTemplate;

    /// <summary>Today's content has no such kind of warrior: it is kept as it is, and stays at home.</summary>
    public bool IsUnknown { get; internal set; }

    /// <summary>Whether the warrior can take part in the next battle.</summary>
    public bool IsFit => !dead && injury <= 0 && !IsUnknown;

    public List<TreeTypeData> TreeTypes => treeTypes;
    public List<string> Unlocks => unlocks;
    public List<ItemLevelData> ItemLevels => itemLevels;

    public string GetName() => string.IsNullOrEmpty(nick) ? name : nick;

    public void ClearMentalHistory() => mentalHistory.Clear();

    public void AddToMentalHistory(MentalState state)
    {
        if (!mentalHistory.Contains(state)) mentalHistory.Add(state);
    }

    public MentalState GetMentalState() => mentalHistory.Aggregate(mentalState, (all, state) => all | state);

    public ItemLevel GetItemLevel(string itemType)
    {
        foreach (var entry in itemLevels)
            if (entry.itemType == itemType) return entry.itemLevel;
        return ItemLevel.Basic;
    }

    public void IncreaseItemLevel(string itemType)
    {
        var entry = itemLevels.FindLast(entry => entry.itemType == itemType);
        if (entry == null) itemLevels.Add(entry = new ItemLevelData { itemType = itemType });
        if (entry.itemLevel < ItemLevel.Master) entry.itemLevel++;
    }

    public bool HasPermanentInjury() => PermanentInjuryCount() > 0;

    /// <summary>Each level that it reaches brings a point for a skill.</summary>
    public void GainExperience(int amount)
    {
        xp += amount;
        int gained = Math.Max(0, Experience.Level(xp) - level);
        (level, points) = (level + gained, points + gained);
    }

    /// <summary>Whether there is something to heal in somebody who lives. A face that frightens others, or knowing no fear, is a gift.</summary>
    public bool IsAiling => injury > 0 || HasPermanentInjury() || mentalHistory.Exists(state => state is not (MentalState.Fear or MentalState.FearImmune));

    /// <summary>Makes the warrior sound in body and mind, even if it was dead.</summary>
    public void Heal()
    {
        (dead, injury) = (false, 0);
        ClearMentalHistory();
        stats.ClearInjuries();
    }

    public int PermanentInjuryCount() => stats.history.Count(change => change.type == StatHistoryType.Injury);

    public CharacterData Copy()
    {
        var copy = (CharacterData)MemberwiseClone();
        copy.mentalHistory = [.. mentalHistory];
        copy.stats = stats.Copy();
        copy.items = EquipmentData.Copy(items);
        copy.skills = [.. skills];
        copy.customColors = [.. customColors.Select(colour => new ColorData(colour.r, colour.g, colour.b, colour.a))];
        copy.treeTypes = [.. treeTypes.Select(tree => tree.Copy())];
        copy.unlocks = [.. unlocks];
        copy.itemLevels = [.. itemLevels.Select(level => new ItemLevelData { itemType = level.itemType, itemLevel = level.itemLevel })];
        (copy.itemCache, copy.abilityCache, copy.toAdd, copy.existing, copy.refreshing) = ([], [], [], [], false);
        return copy;
    }

    /// <summary>Takes over what its kind knows, and forgets what came from skills.</summary>
    /// <param name="birth">The kind that it once was. Nobody changes his nature by taking the lead.</param>
    internal void Adopt(WarriorTemplateData kind, WarriorTemplateData birth)
    {
        (type, race, mentalState) = (birth.type, birth.race, birth.mentalState);
        treeTypes.Clear();
        treeTypes.AddRange(kind.treeTypes.Select(tree => tree.Copy()));
        unlocks.Clear();
        unlocks.AddRange(kind.unlocks);
        itemLevels.Clear();
    }

    /// <summary>Brings lists that came short from a file, a server or another player to their full length, and names into one line.</summary>
    internal void Complete()
    {
        (name, nick) = (StringHelper.InOneLine(name), StringHelper.InOneLine(nick));
        stats.Complete();
        items.Complete();
    }
}
