/*
 * Keeps the loaded template of each playable faction in one component, and translates between a
 * faction's type and its id. Init puts the component into the current world; PreloadTemplates must
 * then run to its end, because GetWarbandTemplate only reads the cache and loads nothing itself.
 * The cache is keyed by asset name, so reading and writing both go through AssetOf.
 * GenerateStartingWarband builds a new warband from a cached template and the leader it names.
 */
namespace Korvessa;

/// <summary>Knows the factions, and founds new warbands.</summary>
public sealed class WarbandTemplate : Component
{
    static readonly WorldSlot<WarbandTemplate> instance = new();

    /// <summary>
    /// Both lookups and the order of availableWarbands come from this list. An id is also the first
    /// half of an asset name: "orcs" asks for "orcs_warband".
    /// </summary>
    static readonly (WarbandType type, string id)[] ids =
    [
        (WarbandType.Vandmark, "vandmark"), (WarbandType.Carrowfell, "carrowfell"), (WarbandType.Saltreach, "saltreach"),
        (WarbandType.Grivnak, "grivnak"), (WarbandType.Undead, "undead"), (WarbandType.WitchHunters, "witchhunters"),
        (WarbandType.Sisters, "sisters"), (WarbandType.Possessed, "possessed"), (WarbandType.Dwarfs, "dwarfs"),
        (WarbandType.Strigoi, "strigoi"), (WarbandType.Orcs, "orcs"), (WarbandType.Creature, "creature"),
    ];

    /// <summary>The factions that can be played, in the order of the screens.</summary>
    public static readonly IReadOnlyList<WarbandType> availableWarbands =
        [.. ids.Select(faction => faction.type).Where(type => type != WarbandType.Creature)];

    readonly Dictionary<string, WarbandTemplateData> configCache = [];

    public static WarbandTemplate Instance => instance.Value;

    /// <summary>None before the game has loaded its content.</summary>
    public static WarbandTemplate? InstanceOrNull => instance.ValueOrNull;

    public static void Init()
    {
        // A second call must not replace the component, as the one in place holds the cache.
        if (InstanceOrNull != null) return;
        instance.Value = World.Current.Add(new WarbandTemplate());
        Instance.Host.KeepAcrossScenes();
    }

    public IEnumerator<Wait> PreloadTemplates()
    {
        // One after the other. Creature is not in the list, so asking for its template logs an
        // error and gives null.
        foreach (var type in availableWarbands) yield return Wait.For(Load(GetWarbandStringFromType(type)));
    }

    IEnumerator<Wait> Load(string id)
    {
        string asset = AssetOf(id);
        var request = AssetLoader.LoadAsync<WarbandTemplateData>("warbands", asset);
        // Only this faction is given up: the loop in PreloadTemplates goes on with the next.
        if (request == null)
        {
            Log.Error("failed to load warband template: " + asset);
            yield break;
        }
        yield return Wait.For(request);
        // A request that ends without an asset leaves no entry, and GetWarbands then omits the
        // faction. If the preload runs again, TryAdd keeps the template that is already in use.
        if (request.GetAsset<WarbandTemplateData>() is { } loaded) configCache.TryAdd(asset, loaded);
    }

    static string AssetOf(string id) => id + "_warband";

    /// <summary>The factions whose template is there.</summary>
    public static WarbandType[] GetWarbands() =>
        [.. availableWarbands.Where(type => InstanceOrNull?.configCache.ContainsKey(AssetOf(GetWarbandStringFromType(type))) == true)];

    public static string GetWarbandStringFromType(WarbandType type)
    {
        foreach (var faction in ids)
            if (faction.type == type) return faction.id;
        return "";
    }

    public static WarbandType GetWarbandTypeFromString(string id)
    {
        // The match is exact, case included: "Orcs" gives None.
        foreach (var faction in ids)
            if (faction.id == id) return faction.type;
        return WarbandType.None;
    }

    public WarbandTemplateData? GetWarbandTemplate(string id)
    {
        if (configCache.TryGetValue(AssetOf(id), out var template)) return template;
        Log.Error($"warband template {id} not loaded!");
        return null;
    }

    public WarbandTemplateData? GetWarbandTemplate(WarbandType type) => GetWarbandTemplate(GetWarbandStringFromType(type));

    public static void GenerateStat(Characteristic stat, WarriorTemplateData template, StatLineData line, GameRandom random)
    {
        // Range leaves out its upper end, hence the + 1: 2 to 4 can give 2, 3 or 4. Without a
        // range nothing is drawn and the line keeps its value.
        if (template.GetStatData(stat) is { } range) line.Set(stat, random.Range(range.min, range.max + 1));
    }

    /// <summary>A new warband with its leader and its first gold. Null if the faction has no template.</summary>
    public WarbandData? GenerateStartingWarband(string id, GameRandom random)
    {
        // A template that names no leader fails this pattern too, and gives null.
        if (GetWarbandTemplate(id) is not { leaderTemplate: { } leader } template) return null;
        var warband = new WarbandData
        {
            type = id, race = template.race, name = Localisation.GetString(template.name),
            totalShards = 0, gold = template.gold, clearedDead = true,
        };
        warband.SetTemplate(template);
        warband.AddCharacter(template.GenerateCharacter(leader, random));
        return warband;
    }

    /// <summary>A warband for the computer when a battle knows no other opponent.</summary>
    public WarbandData CreateAIWarband(int count, GameRandom random) => RivalWarband.Generate(this, count, random);
}
