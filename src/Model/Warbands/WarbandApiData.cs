namespace Korvessa;

/// <summary>A warband as it travels: to and from the game server, inside missions and recordings.</summary>
public class WarbandApiData
{
    public int id;
    public int version;
    public int seed;
    /// <summary>The content version of the program that sent it.</summary>
    public int bundle;
    public string name = "", type = "", race = "";
    /// <summary>Which of its faction's names it bears, if the game has named it; otherwise 0.</summary>
    public int givenName;
    /// <summary>All shards ever earned; those still to be sold are <see cref="shardsToSell"/>.</summary>
    public int shards;
    public int shardsToSell;
    public int gold;
    public bool canSellShards, canDonate, canPickMission;
    public string saveDate = "";
    public bool clearedDead;
    public int highestCharacterCount = -1;
    public int currentMission = -1;
    public List<int> visited = [];
    public List<string> lessons = [];
    public int idCount;
    public List<string> blessings = [];
    public string customIcon = "";
    public List<string> iconStash = [];
    public List<CharacterData> characters = [];
    public List<StashItemData> stash = [];
    public List<ThemeStashItemData> themeStash = [];
    public List<BattleResult> battleResults = [];
    /// <summary>Set by whoever fetched the warband.</summary>
    public int power;
    /// <summary>How new this state is; 0 if an older game has sent it.</summary>
    public long saves;
    /// <summary>When it was played, on whichever device.</summary>
    public List<Evening> evenings = [];
    /// <summary>The server's, if it has lent the warband: it comes back to it with the battle's recording.</summary>
    public string seal = "";

    public bool Valid => !string.IsNullOrEmpty(type);

    public int GetActiveCount() => characters.Count(warrior => !warrior.dead);

    /// <summary>Whoever goes among strangers leaves his chests at home. They are never cleared, for the lists may be the warband's own.</summary>
    public void LeaveChests() => (stash, themeStash, iconStash) = ([], [], []);

    /// <summary>Brings lists that came short from a file, a server or another player to their full length, and names into one line.</summary>
    public void Complete()
    {
        name = StringHelper.InOneLine(name);
        foreach (var warrior in characters) warrior.Complete();
    }
}
