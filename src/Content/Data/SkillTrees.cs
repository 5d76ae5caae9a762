using System.Text.Json.Nodes;

namespace Korvessa.Content;

/// <summary>
/// The skills, from one file for each sort of people: "combat" in human.json is the tree "human_combat". Each skill
/// stands under its id.
/// </summary>
sealed class SkillTrees : Workshop
{
    const int Columns = 3;

    public override string Bundle => "skills";

    public override IEnumerable<string> Sources => ["skills"];

    public override void Make(BundleWriter bundle, ContentFolder content)
    {
        var names = new JsonArray();
        Table.OpenAll(content, "skills", (file, trees, faults) =>
        {
            string prefix = Path.GetFileNameWithoutExtension(file);
            foreach (var (subject, tree) in trees)
                faults.Try($"content/{file}: {subject}", () =>
                {
                    DataFile.Add(bundle, $"{prefix}_{subject}", "skill_tree", Tree(subject, tree!.AsObject()));
                    names.Add($"{Bundle},{prefix}_{subject}");
                });
        });
        DataFile.Add(bundle, "skilltree_manifest", "skill_trees", new JsonObject { ["entries"] = names });
    }

    static JsonObject Tree(string subject, JsonObject skills)
    {
        var type = Skills.GetTreeType(subject);
        if (type == SkillTreeType.None) throw new InvalidDataException($"it is none of {string.Join(", ", Skills.treeTypes)}");
        return new()
        {
            ["type"] = (int)type, ["label"] = "t.skills.tree." + subject,
            ["skills"] = new JsonArray([.. skills.SelectMany((skill, place) => Ranks(subject, skill.Key, (JsonObject)skill.Value!.DeepClone(), place))]),
        };
    }

    /// <summary>One skill, or several that follow each other: "firmgrip", "firmgrip2" and so on.</summary>
    static IEnumerable<JsonObject> Ranks(string subject, string id, JsonObject skill, int place)
    {
        Complete(subject, skill, place);
        skill.Remove("ranks", out var ranks);
        for (int rank = 0; rank < (ranks?.GetValue<int>() ?? 1); rank++)
        {
            var one = (JsonObject)skill.DeepClone();
            one["id"] = rank == 0 ? id : $"{id}{rank + 1}";
            if (ranks != null) (one["group"], one["groupIndex"]) = (id, rank);
            if (rank > 0) one["dependencies"] = rank == 1 ? id : $"{id}{rank}";
            yield return one;
        }
    }

    static void Complete(string subject, JsonObject skill, int place)
    {
        skill.TryAdd("cost", 1);
        skill.TryAdd("row", place / Columns);
        skill.TryAdd("col", place % Columns);
        // A skill is of the kind of what it does first, and shows that too: its button has no room for words.
        var words = skill.Needed("unlocks").Split(',')[0].Split(' ');
        if (words.Length < 2) throw new InvalidDataException($"it unlocks \"{words[0]}\", where two words are needed, such as \"Ability sidestep\"");
        skill.TryAdd("type", words[0]);
        skill.TryAdd("icon", "icons," + IconOf(words[0], words[1]));
    }

    static string IconOf(string kind, string what) => kind switch
    {
        nameof(SkillType.Ability) => "habit_" + what,
        nameof(SkillType.Spell) or nameof(SkillType.SpellLevel) => "spell_" + what,
        _ => icons.GetValueOrDefault(what, what),
    };

    /// <summary>For values, and for the first of the arms that a skill lets one use; the others are called as their icons.</summary>
    static readonly Dictionary<string, string> icons = new()
    {
        ["weaponskill"] = "fight", ["ballisticskill"] = "aim",
        ["sword"] = "dagger", ["flail"] = "mace", ["claws"] = "habit_gentleclaws", ["twohammer"] = "hammer",
        ["shortbow"] = "bow", ["longbow"] = "habit_longbow", ["crossbow"] = "shoot", ["crossbow_repeater"] = "habit_repeater", ["thrown"] = "habit_knives",
        ["shield"] = "buckler", ["mediumarmour"] = "habit_armourwork", ["heavyarmour"] = "armour",
    };
}
