using System.IO.Hashing;
using System.Text;
using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>
/// The print of all content that decides a battle, by which <see cref="RulesVersion"/> tells rules apart. It is taken from the finished
/// records, so comments, blanks and the order in a file don't count, nor does what is only seen, heard or read.
/// </summary>
sealed class RulesPrint : Workshop
{
    static readonly string[] core = ["core/rulesetdata.json", "core/scenariodata.json"];
    static readonly Workshop[] deciding = [new Abilities(), new Items(), new MapWorkshop(), new SkillTrees(), new Spells(), new Warbands()];

    /// <summary>Kinds of records that decide nothing. A whole warband, written out, travels with the recording of its battle.</summary>
    static readonly HashSet<string> shownKinds = ["names", "colours", "heads", nameof(TextAsset)];

    /// <summary>Fields that decide nothing, wherever they stand. One that is missing here only parts games that could have met.</summary>
    static readonly HashSet<string> shownFields =
    [
        "icon", "label", "row", "col", "desc", "description", "info", "attributes", "title", "nick", // words and their places
        "model", "altModel", "shopModel", "itemModel", "variants", "variantSets", "body", "bodyBundle", "colours", "hairColours", "covers", "houses",
        "usedEffect", "activeEffect", "active_effect", "buffEffect", "mindControlledEffect", "healthParticleEffect", "effectTemplate",
        "activateParticleFX", "recoverActivateFX", "buffParticle", "bestBuffParticle", "killParticle",
        "clip", "hitClip", "clearClip", "usedSound",
        "shield", "campName", "campScene", "tavernName", "tavernScene", "templeName", "departure", "fightName", // the camp
        "cost", "fateCost", "rarity", "factionRarities", "priority", "hasFixedPrice", // and its prices
        "UnderdogXPMod", "OverdogXPMod", "campaignUnlockMod", // what follows from a battle
    ];

    public override string Bundle => RulesVersion.Bundle;

    public override IEnumerable<string> Sources => [.. core, .. deciding.SelectMany(workshop => workshop.Sources).Distinct()];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var print = new XxHash64();
        var plain = new BundleWriter(Bundle);
        foreach (string file in core) content.AddData(plain, file);
        Add(print, plain);
        foreach (var workshop in deciding)
        {
            var made = new BundleWriter(workshop.Bundle);
            workshop.Make(made, content);
            Add(print, made);
        }
        bundle.Add(RulesVersion.Print, print.GetCurrentHashAsUInt64().ToString("x16"));
    }

    static void Add(XxHash64 print, BundleWriter made)
    {
        foreach (var (name, kind, data) in made.Assets)
            if (!shownKinds.Contains(kind)) print.Append(Encoding.UTF8.GetBytes($"{name} {kind} {Tell(JsonNode.Parse(data))}\n"));
    }

    static string Tell(JsonNode? value) => value switch
    {
        JsonObject record => $"{{{string.Join(',', record.Where(field => !shownFields.Contains(field.Key))
            .OrderBy(field => field.Key, StringComparer.Ordinal).Select(field => $"{field.Key}:{Tell(field.Value)}"))}}}",
        JsonArray list => $"[{string.Join(',', list.Select(Tell))}]",
        _ => $"{value?.ToJsonString()}",
    };
}
