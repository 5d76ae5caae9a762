using System.Globalization;

namespace Korvessa;

/// <summary>
/// A whole warband, the player's or an opponent's. Saved under these names: renaming one loses it in old files.
/// </summary>
public partial class WarbandData : OwnedWarband
{
    public const int MaxWarriors = 8;

    public string name = "";
    public string type = "";
    public string race = "";
    public int version = SaveData.VERSION;
    public int seed;
    public string customIcon = "";
    /// <summary>The id of the next warrior who joins.</summary>
    public int idCount;
    public int highestCharacterCount = -1;
    public int currentMission = -1;
    public List<int> visited = [];
    /// <summary>The kinds of warriors whom it has fought.</summary>
    public List<string> met = [];
    /// <summary>What its player has been taught with it, in this order; empty if it began without lessons.</summary>
    public List<string> lessons = [];
    public List<string> blessings = [];
    public int gold, shards;
    /// <summary>All shards ever earned; -1 in files that are older than this number.</summary>
    public int totalShards = -1;
    public bool canSellShards, canDonate, canPickMission;
    public string saveDate = "";
    public bool clearedDead;
    public List<CharacterData> characters = [];
    public List<StashItemData> stash = [];
    public List<ThemeStashItemData> themeStash = [];
    public List<string> iconStash = [];
    public List<BattleResult> battleResults = [];
    public string crc = "";

    // What the camp offers is drawn anew after each load and each battle.
    readonly List<ShopItemData> shopContents = [];
    readonly List<CharacterData> hires = [];
    readonly List<MissionData> missions = [];
    WarbandTemplateData? template;
    PoolData poolData = new();

    public bool Valid => !string.IsNullOrEmpty(type);

    public int WinRate { get; set => field = Math.Clamp(value, -Matching.MostStreak, Matching.MostStreak); }

    public List<ShopItemData> ShopContents => shopContents;
    public List<CharacterData> Hires => hires;
    public List<MissionData> Missions => missions;
    public List<WarbandApiData> Pool => poolData.list;

    /// <summary>Whether anybody can go out and fight.</summary>
    public bool IsValid() => characters.Exists(warrior => warrior.IsFit);

    public int GetId() => Api.GetIDFromURI(uri);

    /// <summary>The picture under which the warband marches: its own choice, or its faction's.</summary>
    public string GetIcon()
    {
        if (customIcon != "" && CustomIconManager.GetManifest() is { } signs)
        {
            if (signs.GetEntry(customIcon) is { } own) return own.location;
            Log.Once(LogLevel.Warning, $"nobody has cut the sign \"{customIcon}\", so {name} marches under that of its faction");
        }
        return template?.icon ?? "";
    }

    public WarbandTemplateData? GetTemplate() => template;

    public WarbandTemplateData NeedTemplate() => template ?? throw new InvalidOperationException($"the faction \"{type}\" of {name} is not there");

    public void SetTemplate(WarbandTemplateData? value) => template = value;

    /// <summary>Its place on the disc.</summary>
    public int Slot { get; internal set; }

    public void LoadPool(int slot) => (poolData, Slot) = (PoolData.Load(slot), slot);

    /// <summary>A new warband has met nobody, whomever an earlier one in its slot knew.</summary>
    public void BeginPool(int slot)
    {
        (poolData, Slot) = (new(), slot);
        SavePool();
    }

    public void SavePool() => PoolData.Save(Slot, poolData);

    public void AddToVisited(int location)
    {
        if (!visited.Contains(location)) visited.Add(location);
    }

    public void Meet(IEnumerable<string> kinds) => met = [.. met.Union(kinds)];

    public BattleResult CreateBattleResult(int character)
    {
        var result = new BattleResult { character = character };
        battleResults.Add(result);
        return result;
    }

    public BattleResult GetBattleResult(int character) =>
        battleResults.Find(result => result.character == character) ?? CreateBattleResult(character);

    public WarbandData Copy() => new()
    {
        uri = uri, name = name, type = type, race = race, version = version, seed = seed, idCount = idCount,
        customIcon = customIcon, gold = gold, shards = shards, totalShards = totalShards, canSellShards = canSellShards,
        canDonate = canDonate, saveDate = saveDate, clearedDead = clearedDead, code = code,
        iconStash = iconStash, blessings = blessings,
        characters = [.. characters.Select(warrior => warrior.Copy())],
    };

    /// <summary>Brings lists that came short from a file, a server or another player to their full length.</summary>
    internal void Complete()
    {
        foreach (var warrior in characters) warrior.Complete();
    }
}
