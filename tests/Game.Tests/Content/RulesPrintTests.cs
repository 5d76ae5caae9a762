using Korvessa.Content;

namespace Korvessa.Tests;

public class RulesPrintTests
{
    string content = "", before = "";

    [OneTimeSetUp]
    public void Copy()
    {
        content = RealContent.Copy();
        before = Print();
    }

    [OneTimeTearDown]
    public void Delete() => Directory.Delete(content, recursive: true);

    string Print() => Convert.ToHexString(new Packer(content, "", Packer.AllWorkshops()).Make(RulesVersion.Bundle).Assets.Single().data);

    /// <summary>Otherwise nobody would ever find out why no victory counts.</summary>
    [Test]
    public void AGameWithoutThePrintSaysSo()
    {
        using var world = new World();
        for (int i = 0; i < 2; i++) _ = RulesVersion.Current; // what is found missing again isn't told again
        Assert.That(world.log.Lines.Single().Text, Does.Contain($"\"{RulesVersion.Bundle}\""));
    }

    /// <summary>Whoever runs a server may edit his content. Only what decides a battle parts its players from all others.</summary>
    [TestCase("spells/wizards.json", "\"damage\": 9", "\"damage\": 8", ExpectedResult = true)]
    [TestCase("core/rulesetdata.json", "\"meleeBase\": 50", "\"meleeBase\": 51", ExpectedResult = true)]
    [TestCase("maps/map2.txt", ".---.", ".   .", ExpectedResult = true)]
    [TestCase("maps/map2.txt", "light embers", "light mist", ExpectedResult = false)]
    [TestCase("spells/wizards.json", "{", "  // Nobody reads this.\n{\n", ExpectedResult = false)]
    [TestCase("spells/wizards.json", "spell_fireball_hit", "spell_zzap_hit", ExpectedResult = false)]
    [TestCase("abilities/habits.json", "cold eye", "warm eye", ExpectedResult = false)]
    [TestCase("items/blades.json", "\"cost\": 15", "\"cost\": 16", ExpectedResult = false)]
    [TestCase("warbands/names.json", "Matt ", "", ExpectedResult = false)]
    public bool PartsGames(string file, string was, string now)
    {
        string path = $"{content}/{file}", text = File.ReadAllText(path);
        int place = text.IndexOf(was, StringComparison.Ordinal);
        Assert.That(place, Is.Not.Negative, "the example is gone from the content");
        File.WriteAllText(path, text[..place] + now + text[(place + was.Length)..]);
        try { return Print() != before; }
        finally { File.WriteAllText(path, text); }
    }
}
