namespace Korvessa.Benchmarks;

/// <summary>Two warbands that are alike but for what they have learnt, and that has cost them the same.</summary>
sealed class LessonTwins(string faction, int seed)
{
    /// <summary>More at a time tell more in one battle, and hide each other.</summary>
    const int LessonsEach = 3;

    readonly GameRandom random = new(seed);

    /// <summary>What each warband is worth before; 0 for new ones.</summary>
    internal int power;

    /// <summary>A lesson that one of them learns for certain, if its faction teaches it; spells too, which nobody learns by chance here.</summary>
    internal string first = "";

    /// <summary>As <see cref="first"/>: whoever can cast learns all that there is for him, and nobody else anything.</summary>
    internal const string AllMagic = "magic";

    /// <summary>What a warband has been taught, and how many were there who could use it.</summary>
    internal sealed record Class(WarbandData Warband, Dictionary<string, int> Lessons);

    internal Class[] Classes { get; private set; } = [];

    internal IEnumerator<Wait> Found()
    {
        var warbands = new List<WarbandData>();
        for (int i = 0; i < 2; i++)
        {
            var founding = new Founding(faction, seed) { power = power };
            yield return Wait.For(founding.Run());
            warbands.Add(founding.Warband!);
        }
        var taught = warbands[0].characters.SelectMany(Common).Select(NameOf).Distinct().ToList();
        RandomUtil.ShuffleList(random, taught);
        if (taught.Remove(first)) taught.Insert(0, first);
        if (first == AllMagic) taught.Clear();
        var lessons = taught.Chunk(LessonsEach).Append([]).Append([]);
        Classes = [.. warbands.Zip(lessons, (warband, own) => new Class(warband, own.ToDictionary(lesson => lesson, _ => 0)))];
        for (int i = 0; i < warbands[0].characters.Count; i++)
        {
            if (first == AllMagic) TeachMagic(Classes[0], warbands[0].characters[i], warbands[1].characters[i]);
            else Teach(i);
            foreach (var warband in warbands) yield return Wait.For(warband.characters[i].RefreshAtOnce());
        }
    }

    /// <summary>What has to be known before, both learn; and whoever paid less takes other lessons for the rest.</summary>
    void Teach(int place)
    {
        CharacterData[] twins = [.. Classes.Select(one => one.Warband.characters[place])];
        foreach (string lesson in Classes.SelectMany(one => one.Lessons.Keys))
            if (Next(twins[0], lesson) is { } skill) Prepare(skill, twins);
        int[] paid = [.. Classes.Zip(twins, (one, warrior) => one.Lessons.Keys.Sum(lesson => Learn(one, warrior, lesson)))];
        int poorer = paid[0] < paid[1] ? 0 : 1;
        Spend(twins[poorer], paid[1 - poorer] - paid[poorer]);
    }

    void TeachMagic(Class casters, CharacterData caster, CharacterData twin)
    {
        int paid = 0;
        while (Skills.Open(caster).FirstOrDefault(lesson => Training.IsMagic(lesson.skill, lesson.subject)).skill is { } skill)
        {
            Skills.UnlockSkill(caster, skill);
            paid += skill.cost;
        }
        if (paid > 0) casters.Lessons[$"{AllMagic} of {faction}"] = casters.Lessons.GetValueOrDefault($"{AllMagic} of {faction}") + 1;
        Spend(twin, paid);
    }

    static void Prepare(SkillData skill, CharacterData[] twins)
    {
        foreach (var needed in skill.dependencies.Where(dependency => !dependency.IsMet(twins[0])))
        {
            if (Skills.FindSkill(needed.items[0], twins[0].TreeTypes) is not { } first) continue;
            Prepare(first, twins);
            foreach (var warrior in twins) Skills.UnlockSkill(warrior, first);
        }
    }

    int Learn(Class one, CharacterData warrior, string lesson)
    {
        if (Next(warrior, lesson) is not { } skill) return 0;
        Skills.UnlockSkill(warrior, skill);
        Training.TakeUp(warrior, skill);
        one.Lessons[lesson]++;
        return skill.cost;
    }

    void Spend(CharacterData warrior, int points)
    {
        while (Common(warrior).Where(skill => skill.cost <= points && skill.GetState(warrior) == SkillState.Available).ToList() is { Count: > 0 } open)
        {
            var skill = open[random.Range(0, open.Count)];
            Skills.UnlockSkill(warrior, skill);
            points -= skill.cost;
        }
    }

    /// <summary>A lesson is called after what it teaches, for each faction has its own word for it.</summary>
    static string NameOf(SkillData skill) => skill.unlocks[0].data;

    SkillData? Next(CharacterData warrior, string lesson) =>
        Common(warrior).FirstOrDefault(skill => NameOf(skill) == lesson && skill.GetState(warrior) != SkillState.Unlocked);

    /// <summary>Values and habits that everybody of the kind may learn, if he has the arms for them.</summary>
    IEnumerable<SkillData> Common(CharacterData warrior) =>
        from tree in warrior.TreeTypes
        where tree.type != SkillTreeType.Possession && (tree.type != SkillTreeType.Shooting || warrior.GetRangedShots() > 0)
        from skill in Skills.LoadSkillTree(tree.type, tree.prefix)?.skills ?? []
        where skill.type is SkillType.Stat or SkillType.Ability && tree.type != SkillTreeType.Magic || NameOf(skill) == first
        where skill.dependencies.TrueForAll(needed => needed.dependencyType == SkillDependencyType.List)
        select skill;
}
