namespace Korvessa;

/// <summary>One kind of warrior: what it costs, can do, carries and looks like when it joins.</summary>
[Kind("warrior")]
public partial class WarriorTemplateData : Asset
{
    public string id = "";
    public WarriorType type;
    /// <summary>The most of this kind in one warband, the dead included.</summary>
    public int limit = int.MaxValue;
    /// <summary>The tavern offers it before the others.</summary>
    public bool priority;
    public string race = "";
    public string tags = "";
    public string label = "";
    public string description = "";
    public List<string> attributes = [];
    public bool canHire = true;
    public string excludeChannels = "";
    public string nick = "";
    public NameData? names;
    public int cost, fateCost;
    /// <summary>It costs the same however many are there to share with.</summary>
    public bool hasFixedPrice;
    public bool leader;
    public int xp;
    /// <summary>What each warrior of this kind adds to its warband's rating.</summary>
    public int xpAdjust;
    public string body = "", bodyBundle = "";
    /// <summary>A fixed choice, or -1 to draw one.</summary>
    public int head = -1, hair = -1, hairColourIndex = -1;
    /// <summary>How the computer plays it.</summary>
    public string behaviour = "merc";
    public string unarmedItem = "fist";
    public string headshotGroup = "";
    public bool canRun = true;
    public List<StatTemplateData> stats = [];
    public MentalState mentalState;
    public List<Characteristic> keyStats = [];
    public List<TreeTypeData> treeTypes = [];
    public List<string> skills = [];
    /// <summary>The types of item that it can use from the start.</summary>
    public List<string> unlocks = [];
    public List<string> abilities = [];
    /// <summary>The template of its object in battle.</summary>
    public string characterTemplate = "Character";
    /// <summary>One set is drawn; each place lists what may lie in it, with commas and no blanks.</summary>
    public List<EquipmentData> equipment = [new()];
    public HeadSettings? headSettings;
    public WarriorColours? colours;
    public WarriorColours? hairColours;
    /// <summary>Added to its owner's power if this is a pet.</summary>
    public float powerLevel;

    public List<string> GetTags() => [.. tags.Split(',')];

    public void GetTags(List<string> list) => list.AddRange(tags.Split(','));

    public string GetLabel() => Localisation.GetString($"t.{TextId}.label");

    public string GetDescription() => Localisation.GetString($"t.{TextId}.description");

    // Two factions are led by a captain, and only one of them has a warrant.
    public string TextId => id == "captain" && AssetName.StartsWith("witchhunters", StringComparison.Ordinal) ? "witchhunters_captain" : id;

    public StatTemplateData? GetStatData(Characteristic stat) => stats.Find(range => range.stat == stat);

    public HeadData? GetHeadAsset(int index) =>
        headSettings != null && (uint)index < headSettings.heads.Count ? headSettings.heads[index] : null;
}

/// <summary>The range from which a characteristic is drawn, both ends included.</summary>
public class StatTemplateData
{
    public Characteristic stat;
    public int min, max;
}

/// <summary>Parts of names: any start goes with any end.</summary>
[Kind("names")]
public class NameData : Asset
{
    public List<string> firstStart = [], firstEnd = [], lastStart = [], lastEnd = [];

    /// <param name="present">Those who already stand there: nobody's name begins like one of theirs, as long as there are enough starts.</param>
    public string RandomName(GameRandom random, IReadOnlyList<CharacterData>? present = null)
    {
        string[][] known = [.. (present ?? []).Select(warrior => warrior.name.Split(' '))];
        return Draw(random, firstStart, firstEnd, known.Select(name => name[0]))
            + (lastStart.Count == 0 ? "" : " " + Draw(random, lastStart, lastEnd, known.Select(name => name[^1])));
    }

    static string Draw(GameRandom random, List<string> starts, List<string> ends, IEnumerable<string> known)
    {
        if (starts.Count == 0) return "";
        int drawn = random.Range(0, starts.Count);
        // The next free one rather than another draw: whatever is drawn after the name stays as it is.
        string start = starts[drawn..].Concat(starts[..drawn]).FirstOrDefault(IsFree, starts[drawn]);
        return start + (ends.Count == 0 ? "" : ends[random.Range(0, ends.Count)]);

        // Who hears "Tannock" and "Taveth" in one fight confuses them, too.
        bool IsFree(string start) => !known.Any(name => name.StartsWith(start[..Math.Min(2, start.Length)], StringComparison.Ordinal));
    }
}

[Kind("colours")]
public class WarriorColours : Asset
{
    public Color[] colours = [];

    public int Count => colours.Length;

    public Color Get(int index) => (uint)index < colours.Length ? colours[index] : Color.White;
}

/// <summary>The heads and hair that a kind of warrior may have.</summary>
[Kind("heads")]
public class HeadSettings : Asset
{
    /// <summary>Whose heads they are.</summary>
    public List<string> races = [];
    public List<HeadData> heads = [];
    public List<int> hairChances = [];
}

public class HeadData
{
    public int chance;
    public string bundle = "", visual = "";
}

/// <summary>The colours of the sides in a battle.</summary>
[Kind("team_colours")]
public class TeamColourData : Asset, IShown
{
    public List<Color> colours = [];
}
