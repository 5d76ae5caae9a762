using Korvessa.Content;

namespace Korvessa.Tests;

[Kind("test_axe")]
public class TestAxe : Asset
{
    public int damage;
}

public class PackerTests
{
    class Smithy : Workshop
    {
        internal int made;
        public override string Bundle => "smithy";
        public override IEnumerable<string> Sources => ["ore"];
        public override void Make(BundleWriter bundle, ContentFolder content)
        {
            made++;
            bundle.Add("iron", content.Text("ore/iron.txt").ToUpperInvariant());
            if (content.Files("ore").Count() > 1) content.Text("arms/axe.json");
        }
    }

    string content = "", bundles = "";

    [SetUp]
    public void Write()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        (content, bundles) = ($"{folder}/content", $"{folder}/bundles");
        Author("ore/iron.txt", "hard");
        Author("arms/axe.json", """{"kind":"test_axe","damage":3} // sharp""");
        Author("icons/custom/list.txt", "skull");
    }

    [TearDown]
    public void Clean() => Directory.Delete(Path.GetDirectoryName(content)!, recursive: true);

    void Author(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName($"{content}/{file}")!);
        File.WriteAllText($"{content}/{file}", text);
    }

    [Test]
    public void MakesOnlyWhatChanged()
    {
        var smithy = new Smithy();
        string[] times = [.. Enumerable.Range(0, 3).Select(round =>
        {
            Assert.That(new Packer(content, bundles, smithy).Pack(), Is.Empty);
            Author("arms/axe.json", """{"kind":"test_axe","damage":4}""");
            return File.ReadAllText($"{bundles}/version.txt");
        })];
        Assert.That(smithy.made, Is.EqualTo(1));
        Assert.That((times[1] != times[0], times[2] == times[1]), Is.EqualTo((true, true)));
        Author("ore/iron.txt", "soft");
        new Packer(content, bundles, smithy).Pack();

        var source = new BundleSource(bundles);
        Assert.That(((TextAsset)source.Read("smithy", "iron")!).text, Is.EqualTo("SOFT"));
        Assert.That(((TestAxe)source.Read("arms", "axe")!).damage, Is.EqualTo(4));
        var list = (BundleList)source.Read(BundleList.Home, BundleList.Name)!;
        Assert.That(list.bundles.Select(bundle => bundle.name), Is.EqualTo(new[] { "arms", "icons/custom", "smithy" }));
    }

    [TestCase("smithy.bundle")]
    [TestCase("desktop.bundle")]
    [TestCase("made.json")]
    public void WhatIsDamagedIsMadeAnew(string damaged)
    {
        var packer = new Packer(content, bundles, new Smithy());
        packer.Pack();
        string file = $"{bundles}/{damaged}";
        var whole = File.ReadAllBytes(file);
        foreach (var now in new[] { whole[..(whole.Length / 2)], [.. whole[..^9], (byte)(whole[^9] ^ 1), .. whole[^8..]], [] })
        {
            File.WriteAllBytes(file, now);
            Assert.That(packer.Pack(), Is.Empty);
            Assert.That(File.ReadAllBytes(file), Is.EqualTo(whole));
        }
    }

    [Test]
    public void TellsAllFaultsAtOnceEachWithItsPlace()
    {
        Author("arms/axe.json", """{"kind":"test_axe","damge":3}""");
        Author("arms/bow.json", """{"kind":"test_bow"}""");
        Author("ore/gold.txt", "");
        string faults = string.Join("\n", new Packer(content, bundles, new Smithy()).Pack());
        Assert.That(faults, Does.Contain("content/arms/axe.json: ").And.Contain("damge").And.Contain("[Kind(\"test_bow\")]")
            .And.Contain("content/arms/axe.json is not among the sources"));
    }

    /// <summary>An author is no programmer: he has to read which of his files is wrong, and where.</summary>
    [TestCase("items", "folks.json", "{ rabbit", "content/folks.json: 'r' is an invalid start")]
    [TestCase("city", "core/scenariodata.json", "{ rabbit", "content/core/scenariodata.json: 'r' is an invalid start")]
    [TestCase("city", "core/scenariodata.json", """{"kind":"scenarios"}""", "content/core/scenariodata.json: there are 0 places")]
    [TestCase("warbands", "warbands/millers.json", """{"warband":{"kind":"warband"}}""", "content/warbands/millers.json: warband: it has no \"leader\"")]
    [TestCase("skills", "skills/human.json", """{"speed":{"loud":{"unlocks":"Ability"}}}""", "content/skills/human.json: speed: it unlocks \"Ability\"")]
    [TestCase("items", "items/arms.json", """{"axe":{"model":"gear,axe","themes":"black"}}""", "content/items/arms.json: axe: the theme \"black\" has no price")]
    [TestCase("spells", "spells/wizards.json", """{"hail":{"kind":null}}""", "content/spells/wizards.json: $.hail.kind is null")]
    [TestCase("dialogue", "dialogue/orcs.json", """{"kind":7}""", "content/dialogue/orcs.json: ")]
    public void AMistakeIsToldByItsPlaceAndNotByOurCode(string bundle, string file, string text, string fault)
    {
        foreach (string empty in new[] { "folks.json", "items/none.json" }) Author(empty, "{}");
        Author(file, text);
        var workshop = Array.FindAll(Packer.AllWorkshops(), workshop => workshop.Bundle == bundle);
        string faults = string.Join("\n", new Packer(content, bundles, workshop).Pack());
        Assert.That(faults, Does.Contain(fault).And.Not.Contain("   at "));
    }

    [Test]
    public void ABrokenTableHidesNoFaultOfTheOthers()
    {
        Author("abilities/broken.json", "{");
        Author("abilities/odd.json", """{"leap":{"kind":"test_leap"}}""");
        var abilities = Packer.AllWorkshops().Single(workshop => workshop.Bundle == "abilities");
        string faults = string.Join("\n", new Packer(content, bundles, abilities).Pack());
        Assert.That(faults, Does.Contain("content/abilities/broken.json: ").And.Contain("content/abilities/odd.json: leap: "));
    }
}
