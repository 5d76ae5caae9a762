namespace Korvessa;

/// <summary>A skill as its page shows it: alone, or with the ranks that follow each other.</summary>
public sealed class Lesson(IReadOnlyList<SkillData> ranks)
{
    /// <summary>The rank to be learnt next, or the last.</summary>
    public SkillData Next(CharacterData warrior) => ranks.FirstOrDefault(rank => rank.GetState(warrior) != SkillState.Unlocked) ?? ranks[^1];

    public int Learnt(CharacterData warrior) => ranks.TakeWhile(rank => rank.GetState(warrior) == SkillState.Unlocked).Count();

    public int Ranks => ranks.Count;

    /// <summary>The lessons of a page, column by column and from above to below.</summary>
    public static List<Lesson>[] Of(SkillTreeData page, int columns)
    {
        var lessons = Enumerable.Range(0, columns).Select(_ => new List<Lesson>()).ToArray();
        var taught = page.skills.Where(skill => skill.active && !ReleaseChannel.Excludes(skill.excludeChannels) && skill.col < columns);
        foreach (var group in taught.GroupBy(skill => skill.group == "" ? skill.id : skill.group).OrderBy(group => group.First().row))
            lessons[group.First().col].Add(new([.. group.OrderBy(skill => skill.groupIndex)]));
        return lessons;
    }
}
