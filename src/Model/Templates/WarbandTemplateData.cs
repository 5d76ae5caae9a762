namespace Korvessa;

/// <summary>A faction: whom it is made of and how it starts.</summary>
[Kind("warband")]
public class WarbandTemplateData : Asset
{
    public WarbandType type;
    /// <summary>The text of a new warband's name.</summary>
    public string name = "";
    public string race = "";
    public int warriorLimit = 8;
    public int gold;
    /// <summary>Added to the chance of every item in its shop.</summary>
    public int rarity;
    public int leaderRange = 6;
    public bool canPromote = true;
    public bool hasTutorial;
    public string icon = "";
    /// <summary>What its icon stands on: told apart by this before any sign is.</summary>
    public Color shield = Color.White;
    public string description = "";
    public List<string> info = [];
    public string campName = "", tavernName = "", templeName = "t.camp.temple";
    /// <summary>What the way to the next fight is called.</summary>
    public string departure = "t.camp.fight";
    /// <summary>What each fight is called, wherever it is; empty if they go by their places.</summary>
    public string fightName = "";
    /// <summary>The scenes behind the pages of its camp.</summary>
    public string campScene = "tovrin_haven_diorama", tavernScene = "inn";
    /// <summary>Where the first lesson is fought, and against whom.</summary>
    public string firstMap = "barfight", firstFoes = "";
    public List<string> trees = [];
    public WarriorTemplateData? leaderTemplate;
    public List<WarriorTemplateData> templates = [];
    public List<WarriorTemplateData> hiredTemplates = [];
    public List<WarriorTemplateData> creatureTemplates = [];

    /// <summary>Hired swords first, then creatures, then the faction's own.</summary>
    public IEnumerable<WarriorTemplateData> All() => hiredTemplates.Concat(creatureTemplates).Concat(templates);

    public WarriorTemplateData? GetWarriorTemplate(string id) => Find(hiredTemplates, id) ?? Find(creatureTemplates, id) ?? Find(templates, id);

    public WarriorTemplateData NeedWarriorTemplate(string id) =>
        GetWarriorTemplate(id) ?? throw new InvalidOperationException($"{AssetName} has no kind of warrior \"{id}\"");

    static WarriorTemplateData? Find(List<WarriorTemplateData> list, string id)
    {
        foreach (var template in list)
            if (template.id == id) return template;
        return null;
    }

    /// <param name="present">Those beside whom it will stand, and from whom its name shall differ.</param>
    public CharacterData GenerateCharacter(WarriorTemplateData? template, GameRandom random, IReadOnlyList<CharacterData>? present = null)
    {
        if (template == null) return new CharacterData();
        var warrior = template.Generate(random, present);
        warrior.warband = type;
        return warrior;
    }

    public CharacterData GenerateCharacter(string id, GameRandom random, IReadOnlyList<CharacterData>? present = null) =>
        GenerateCharacter(GetWarriorTemplate(id), random, present);

    public List<WarriorTemplateData> GetAvailableTemplates(WarbandData warband) => Available(warband, templates);

    public List<WarriorTemplateData> GetAvailableHiredTemplates(WarbandData warband) => Available(warband, hiredTemplates);

    static List<WarriorTemplateData> Available(WarbandData warband, List<WarriorTemplateData> list) =>
        [.. list.Where(template => template.canHire && !ReleaseChannel.Excludes(template.excludeChannels)
            && warband.characters.Count(warrior => warrior.ActiveTemplate == template.id) < template.limit)];
}
