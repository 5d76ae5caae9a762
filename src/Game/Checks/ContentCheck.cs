namespace Korvessa;

/// <summary>
/// Looks through all content as the game has loaded it, and names every fault with its place. The world has to have
/// loaded the game's data.
/// </summary>
public sealed class ContentCheck
{
    readonly List<string> faults = [];

    internal readonly BundleSource source = World.Current.bundles;
    internal readonly List<ItemData> items = [];
    internal readonly List<WarbandTemplateData> factions = [];
    internal readonly SkillTreeManifest trees;
    internal readonly ItemManifest manifest;

    readonly HashSet<string> icons, effects, sounds, models;
    readonly Dictionary<string, TranslationTable> languages;
    readonly TranslationTable texts;

    ContentCheck()
    {
        manifest = Need<ItemManifest>("core", "itemmanifest");
        trees = Need<SkillTreeManifest>("skills", "skilltree_manifest");
        languages = Localisation.available.ToDictionary(lang => lang, lang => Need<TranslationTable>("translation", "translation_" + lang));
        texts = languages["en"];
        icons = [.. from bundle in new[] { "icons", "icons/factions", "icons/emblems" } from asset in source.NamesIn(bundle) select $"{bundle},{asset}"];
        effects = [.. source.NamesIn("effects")];
        sounds = [.. source.NamesIn("sounds")];
        models = [.. from bundle in new[] { "figures", "bodies", "armour", "heads", "gear" } from asset in source.NamesIn(bundle) select $"{bundle},{asset}"];
        foreach (var type in WarbandTemplate.GetWarbands()) factions.Add(WarbandTemplate.Instance.GetWarbandTemplate(type)!);
        foreach (var entry in manifest.entries)
            if (source.Read(entry.bundle, entry.name) is ItemData item) items.Add(item);
            else Fault(PlaceOf(entry), "has no definition");
    }

    /// <summary>One line for each fault; none if all is well.</summary>
    public static IReadOnlyList<string> Faults()
    {
        var check = new ContentCheck();
        Action[] finders =
        [
            new ItemFaults(check).Find, new AbilityFaults(check).Find, new SkillFaults(check).Find, new SpellFaults(check).Find, new WarbandFaults(check).Find,
            new PlaceFaults(check).Find, new GlyphFaults(check).Find, new SpeechFaults(check).Find, new HintFaults(check).Find,
            check.FindUnfinishedTexts,
        ];
        foreach (var find in finders)
        {
            try { find(); }
            catch (InvalidDataException error) { check.faults.Add(error.Message); } // what it needs is missing
        }
        return check.faults;
    }

    /// <exception cref="InvalidDataException">It is missing, so there is nothing to look at.</exception>
    internal T Need<T>(string bundle, string asset) where T : Asset =>
        source.Read(bundle, asset) as T ?? throw new InvalidDataException($"there is no {typeof(T).Name} \"{asset}\" in the bundle \"{bundle}\"");

    internal void Fault(string place, string what) => faults.Add($"{place}: {what}");

    internal void Unless(bool isFine, string place, string what)
    {
        if (!isFine) Fault(place, what);
    }

    /// <summary>While somebody works on the English texts, they are ahead of the other languages.</summary>
    void FindUnfinishedTexts()
    {
        if (source.NamesIn("translation").Contains(TranslationTable.Unfinished))
            faults.AddRange(Need<TextAsset>("translation", TranslationTable.Unfinished).text.Split('\n'));
    }

    internal static string PlaceOf(ItemManifestEntry entry) => $"{entry.path}: {entry.name}";

    /// <summary>A key as its author has to write it, whatever the id in it looks like.</summary>
    static string AsWritten(string key) => key.Replace('_', '.');

    /// <param name="numbers">What the text may tell by name.</param>
    internal void Text(string place, string key, params ReadOnlySpan<(string name, object value)> numbers)
    {
        key = AsWritten(key);
        string text = texts.texts.GetValueOrDefault(key, "");
        Unless(text != "", place, $"there is no text \"{key}\"");
        foreach (var (name, _) in numbers) text = text.Replace($"__{name}__", "");
        if (numbers.Length > 0) Unless(!text.Contains("__"), place, $"it has not all numbers that \"{key}\" tells");
    }

    /// <summary>What is added to a characteristic stands in the texts by hand, so each language is held against it.</summary>
    internal void Sum(string place, string key, string stat, int sum)
    {
        key = AsWritten(key);
        string english = texts.texts.GetValueOrDefault(key, "");
        foreach (var table in languages.Values)
        {
            string text = table.texts.GetValueOrDefault(key, ""), told = $"{table.texts.GetValueOrDefault("t.stat.label." + stat, stat)} +{sum}";
            bool isMissing = table != texts && text == english; // which is told elsewhere
            Unless(isMissing || text.Contains(told), place, $"\"{key}\" doesn't say \"{told}\"");
        }
    }

    /// <summary>A picture in the interface, as "bundle,asset".</summary>
    internal void Icon(string place, string icon) => Unless(icons.Contains(icon), place, $"there is no icon \"{icon}\"");

    internal void Effect(string place, string effect) => Unless(effects.Contains(effect), place, $"there is no effect \"{effect}\"");

    /// <summary>Something carved, as "bundle,asset".</summary>
    internal void Model(string place, string model) => Unless(models.Contains(model), place, $"nobody carves the model \"{model}\"");

    internal void Sound(string place, string sound) => Unless(sounds.Contains(sound + ".1"), place, $"there is no sound \"{sound}\"");

    internal void Ability(string place, string ability) =>
        Unless(AbilityManager.Get(ability) != null, place, $"there is no ability \"{ability}\"");

    internal void Item(string place, string item) => Unless(manifest.GetEntry(item) != null, place, $"there is no item \"{item}\"");

    internal void Unique(string place, IEnumerable<string> ids)
    {
        foreach (var same in ids.GroupBy(id => id).Where(same => same.Count() > 1)) Fault(place, $"\"{same.Key}\" is there {same.Count()} times");
    }
}
