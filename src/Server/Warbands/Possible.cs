namespace Korvessa.Server;

/// <summary>
/// What the rules can make of a warband. Its player's game may say anything, and what is invented would stand above all others on the
/// boards, or keep the server busy.
/// </summary>
static class Possible
{
    const int MostInList = 1000, MostOfWarrior = 200, LongestText = 64;

    /// <summary>Wounds that stay may take so much away.</summary>
    const int Worst = -50;

    /// <summary>With older content newcomers may have been a little better.</summary>
    const int Spare = 5;

    /// <summary>How good a kind of warrior can be at everything by birth.</summary>
    static readonly WorldSlot<Dictionary<WarriorTemplateData, int[]>> born = new(() => []);

    /// <summary>How much better all skills of a tree make whoever has learnt them.</summary>
    static readonly WorldSlot<Dictionary<(SkillTreeType, string), int[]>> taught = new(() => []);

    /// <summary>Looks at how much there is of everything, before anything is made of it.</summary>
    /// <exception cref="Refusal">There is more than anybody can have.</exception>
    internal static void CheckSize(WarbandApiData warband)
    {
        if (warband.GetActiveCount() > WarbandData.MaxWarriors)
            throw new Refusal(400, $"No more than {WarbandData.MaxWarriors} warriors live in a warband.");
        int[] lists =
        [
            warband.stash.Count, warband.themeStash.Count, warband.iconStash.Count, warband.visited.Count, warband.blessings.Count,
            warband.battleResults.Count,
        ];
        if (lists.Max() > MostInList) throw new Refusal(400, $"Nobody has {lists.Max()} things of one kind.");
        CheckTexts([warband.race, warband.customIcon, warband.saveDate, .. warband.blessings]);
        foreach (var warrior in warband.characters) CheckSize(warrior);
    }

    static void CheckSize(CharacterData warrior)
    {
        int[] lists = [warrior.skills.Count, warrior.stats.history.Count, warrior.customColors.Count, warrior.mentalHistory.Count];
        if (lists.Max() > MostOfWarrior || warrior.stats.stat.Count > StatLine.Count) throw new Refusal(400, "Nobody has lived through so much.");
        CheckTexts([warrior.name, warrior.nick, warrior.race, warrior.template, warrior.overrideTemplate, .. warrior.skills]);
        CheckTexts(warrior.stats.history.Select(change => change.data));
        CheckTexts(warrior.items.All().SelectMany(place => new[] { place.item, place.themeName }));
    }

    static void CheckTexts(IEnumerable<string> texts)
    {
        foreach (string text in texts) Texts.Checked(text, "A name", LongestText);
    }

    /// <exception cref="Refusal">Somebody is better than he can be by birth, by all that is taught to his like, and by possession.</exception>
    internal static void CheckPeople(WarbandData warband)
    {
        foreach (var warrior in warband.characters)
        {
            string[] names = [warrior.template, warrior.ActiveTemplate]; // for he may have become something else
            var kinds = names.Distinct().Select(name => warband.GetTemplate()?.GetWarriorTemplate(name)).OfType<WarriorTemplateData>().ToList();
            var trees = warrior.TreeTypes.Concat(kinds.SelectMany(kind => kind.treeTypes)).Select(tree => (tree.type, tree.prefix)).ToHashSet();
            var (births, lessons) = (kinds.ConvertAll(Born), trees.Select(Taught).ToList());
            bool mayBePossessed = trees.Any(tree => tree.type == SkillTreeType.Possession);
            for (var stat = Characteristic.Move; (int)stat < StatLine.Count; stat++)
            {
                int best = births.Max(birth => birth[(int)stat]) + lessons.Sum(lesson => lesson[(int)stat]);
                if (mayBePossessed) best += Possession.Boost.GetValueOrDefault(stat);
                if (warrior.stats.Get(stat) is var value && (value > best || value < Worst))
                    throw new Refusal(400, $"Nobody like {Texts.ForLog(warrior.name)} has {value} as {StatLine.GetStringFromStat(stat)}.");
            }
        }
    }

    static int[] Born(WarriorTemplateData kind)
    {
        if (born.Value.TryGetValue(kind, out var known)) return known;
        var drawn = kind.GenerateStatLine(new GameRandom(1));
        return born.Value[kind] = [.. Enumerable.Range(0, StatLine.Count).Select(i => (Characteristic)i)
            .Select(stat => Math.Max(kind.GetStatData(stat)?.max ?? 0, drawn.Get(stat)) + (Skills.Increase(stat) == Spare ? Spare : 0))];
    }

    static int[] Taught((SkillTreeType type, string prefix) tree)
    {
        if (taught.Value.TryGetValue(tree, out var known)) return known;
        var sums = new int[StatLine.Count];
        foreach (var unlock in Skills.LoadSkillTree(tree.type, tree.prefix)?.skills.SelectMany(skill => skill.unlocks) ?? [])
            if (unlock.type == SkillType.Stat && StatLine.GetStatFromString(unlock.data) is >= 0 and var stat) sums[(int)stat] += Skills.Increase(stat);
        return taught.Value[tree] = sums;
    }
}
