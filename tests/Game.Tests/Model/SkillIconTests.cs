namespace Korvessa.Tests;

public class SkillIconTests
{
    /// <summary>Buttons of skills are small, so one tells them by their pictures.</summary>
    [Test]
    public void NoTwoSkillsOfAPageLookAlike()
    {
        var bundles = BundleSource.Shipped();
        var alike = from name in bundles.NamesIn("skills")
                    let tree = bundles.Read("skills", name) as SkillTreeData
                    where tree != null
                    from icon in tree.skills.Where(skill => skill.type != SkillType.SpellLevel).GroupBy(skill => skill.icon, Lesson)
                    where icon.Distinct().Count() > 1
                    select $"{name}: {string.Join(", ", icon.Distinct())}";
        Assert.That(alike, Is.Empty);

        static string Lesson(SkillData skill) => skill.group == "" ? skill.id : skill.group;
    }
}
