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

    /// <summary>How good anybody can be at something: by birth, by all that is taught, and by possession.</summary>
    static readonly WorldSlot<int[]> best = new(FindBest);

    /// <summary>Looks at how much there is of everything, before anything is made of it.</summary>
    /// <exception cref="Refusal">There is more than anybody can have.</exception>
    internal static void CheckSize(WarbandData warband)
    {
        if (warband.GetCharacterCount() > warband.MaxCharacterCount())
            throw new Refusal(400, $"No more than {warband.MaxCharacterCount()} warriors live in a warband.");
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
        if (lists.Max() > MostOfWarrior || warrior.stats.stat.Count != StatLine.Count) throw new Refusal(400, "Nobody has lived through so much.");
        CheckTexts([warrior.name, warrior.nick, warrior.race, warrior.template, warrior.overrideTemplate, .. warrior.skills]);
        CheckTexts(warrior.stats.history.Select(change => change.data));
        CheckTexts(warrior.items.All().SelectMany(place => new[] { place.item, place.themeName }));
    }

    static void CheckTexts(IEnumerable<string> texts)
    {
        foreach (string text in texts) Texts.Checked(text, "A name", LongestText);
    }

    /// <exception cref="Refusal">Somebody is better than anybody can be.</exception>
    internal static void CheckPeople(WarbandData warband)
    {
        foreach (var warrior in warband.characters)
            for (var stat = Characteristic.Move; (int)stat < StatLine.Count; stat++)
                if (warrior.stats.Get(stat) is var value && (value > best.Value[(int)stat] || value < Worst))
                    throw new Refusal(400, $"Nobody has {value} as {StatLine.GetStringFromStat(stat)}.");
    }

    static int[] FindBest()
    {
        var kinds = WarbandTemplate.GetWarbands().Select(type => WarbandTemplate.Instance.GetWarbandTemplate(type)!)
            .SelectMany(faction => faction.All().Concat(faction.leaderTemplate is { } leader ? [leader] : [])).ToList();
        return [.. Enumerable.Range(0, StatLine.Count).Select(i => (Characteristic)i)
            .Select(stat => kinds.Max(kind => ByBirth(kind, stat)) + kinds.Max(kind => ByTraining(kind, stat)) + Possession.Boost.GetValueOrDefault(stat))];
    }

    static int ByBirth(WarriorTemplateData kind, Characteristic stat) =>
        Math.Max(kind.GetStatData(stat)?.max ?? 0, kind.GenerateStatLine(new GameRandom(1)).Get(stat));

    static int ByTraining(WarriorTemplateData kind, Characteristic stat) => Skills.Increase(stat) * kind.treeTypes
        .SelectMany(tree => Skills.LoadSkillTree(tree.type, tree.prefix)?.skills ?? []).SelectMany(skill => skill.unlocks)
        .Count(unlock => unlock.type == SkillType.Stat && StatLine.GetStatFromString(unlock.data) == stat);
}
