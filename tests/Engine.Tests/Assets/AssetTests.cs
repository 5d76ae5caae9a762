namespace Korvessa.Tests;

[Kind("test_sword")]
public class TestSword : Asset
{
    public int damage = 1;
    public TextAsset? tale;
    public List<TestSword> betterOnes = [];
}

public class TestSabre : TestSword;

public class TestDance : Asset, IShown;

public class AssetTests
{
    static BundleSource Armoury()
    {
        var arms = new BundleWriter("arms/old");
        arms.Add("tale", "Once ...");
        Add("dagger", """{"damage":2,"tale":"arms/old,tale","betterOnes":["arms/old,sabre"]}""");
        Add("sabre", """{"damage":5}""");
        Add("ouroboros", """{"betterOnes":["arms/old,ouroboros"]}""");
        Add("rusty", """{"damage":""");
        Add("orphan", """{"tale":"arms/old,lost"}""");
        arms.Add("alien", "System.Diagnostics.Process", "{}"u8.ToArray());
        var source = new BundleSource();
        source.Add(arms);
        return source;

        void Add(string name, string json) => arms.Add(name, "test_sword", System.Text.Encoding.UTF8.GetBytes(json));
    }

    [Test]
    public void LoadsAreDoneOnALaterFrameAndSharedByAllWorlds()
    {
        var source = Armoury();
        using var world = new World { bundles = source };
        var load = world.Part<Assets>().Load("arms/old", "dagger");
        Assert.That(load.IsDone, Is.False);
        world.Run(frames: 1);
        var dagger = (TestSword)load.Asset!;
        Assert.That((dagger.AssetName, dagger.damage, dagger.tale!.text, dagger.betterOnes[0].damage), Is.EqualTo(("dagger", 2, "Once ...", 5)));
        Assert.That(source.Read("arms/old", "sabre"), Is.SameAs(dagger.betterOnes[0]));
        Assert.That(Json.Write(dagger), Is.EqualTo("""{"damage":2,"tale":"arms/old,tale","betterOnes":["arms/old,sabre"]}"""));
    }

    [TestCase("arms/old", "none", "")]
    [TestCase("arms/new", "dagger", "there is no bundle \"arms/new\"")]
    [TestCase("../arms", "dagger", "no name for a bundle")]
    [TestCase("/etc/passwd", "dagger", "no name for a bundle")]
    [TestCase("arms/old", "ouroboros", "refers to itself")]
    [TestCase("arms/old", "rusty", "\"rusty\" of bundle \"arms/old\" can't be loaded")]
    [TestCase("arms/old", "orphan", "there is no asset \"arms/old,lost\"")]
    [TestCase("arms/old", "alien", "no kind of asset is called")]
    public void WhatCantBeLoadedIsDoneTooAndTheLogSaysWhy(string bundle, string asset, string reason)
    {
        using var world = new World { bundles = Armoury() };
        var load = world.Part<Assets>().Load(bundle, asset);
        world.Run(frames: 1);
        Assert.That((load.IsDone, load.Asset), Is.EqualTo((true, (Asset?)null)));
        Assert.That(string.Join("", world.log.Errors), reason == "" ? Is.Empty : Does.Contain(reason));
    }

    [Test]
    public void WhatLiesInMemoryByChanceIsNeverWritten() =>
        Assert.Throws<ArgumentException>(() => new BinaryWriter(Stream.Null).WriteArray(new (int, bool)[1]));

    [Test]
    public void DamagedBundlesAreNoticed()
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        foreach (string name in new[] { "whole", "cut", "flipped" }) File.WriteAllBytes($"{folder}/{name}.bundle", Texts(name));
        File.WriteAllBytes($"{folder}/cut.bundle", Texts("cut")[..^40]);
        var data = Texts("flipped");
        data[data.AsSpan().IndexOf("All of us"u8)]++;
        File.WriteAllBytes($"{folder}/flipped.bundle", data);

        var source = new BundleSource("/nowhere", folder);
        Assert.That(((TextAsset)source.Read("whole", "credits")!).text, Is.EqualTo("All of us"));
        Assert.That(() => source.Read("cut", "credits"), Throws.InstanceOf<IOException>().With.Message.Contains("cut.bundle is damaged"));
        Assert.That(() => source.Read("flipped", "credits"), Throws.InstanceOf<IOException>().With.Message.Contains("checksum"));

        Assert.That(source.FindFaults(), Has.Count.EqualTo(3).And.Some.Contains("no bundle \"desktop\"").And.Some.Contains("cut.bundle is damaged").And.Some.Contains("\"credits\" of bundle \"flipped\""));
        var list = new BundleWriter(BundleList.Home);
        list.AddRecord(BundleList.Name, new BundleList { bundles = [new() { name = "whole" }, new() { name = "lost" }] });
        File.WriteAllBytes($"{folder}/desktop.bundle", list.ToBytes());
        Assert.That(new BundleSource(folder).FindFaults(), Has.Count.EqualTo(3).And.Some.Contains("no bundle \"lost\""));
        Directory.Delete(folder, recursive: true);
    }

    [TestCase("test_sword", """{"damage":7}""", ExpectedResult = 7)]
    [TestCase("TestSabre", """{"damage":8}""", ExpectedResult = 8)]
    [TestCase("test_sword", """{"damage":""", ExpectedResult = 5)]
    [TestCase("test_sword", """{"tale":"arms,lost"}""", ExpectedResult = 5)]
    [TestCase("TextAsset", "I am a sword", ExpectedResult = 5)]
    [TestCase("sword of tomorrow", "{}", ExpectedResult = 5)]
    [TestCase("", "no bundle", ExpectedResult = 5)]
    public int TheNextFolderStandsInForTheFirstButBringsNothingBackThatDecides(string kind, string sword)
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        BundleWriter first = new("arms"), next = new("arms");
        first.Add("sword", kind, System.Text.Encoding.UTF8.GetBytes(sword));
        foreach (string name in new[] { "sword", "axe" }) next.AddRecord(name, new TestSword { damage = 5 });
        next.AddRecord("dance", new TestDance());
        next.Add("song", "I am a song");
        File.WriteAllBytes($"{Directory.CreateDirectory($"{folder}/first")}/arms.bundle", kind == "" ? [1, 2, 3] : first.ToBytes());
        File.WriteAllBytes($"{Directory.CreateDirectory($"{folder}/next")}/arms.bundle", next.ToBytes());
        var source = new BundleSource($"{folder}/first", $"{folder}/next");
        int damage = ((TestSword)source.Read("arms", "sword")!).damage;
        string[] all = kind == "" ? ["sword", "axe", "dance", "song"] : ["sword", "dance", "song"];
        Assert.That(source.NamesIn("arms"), Is.EquivalentTo(all));
        Assert.That(new[] { "sword", "axe", "dance", "song" }.Where(name => source.Read("arms", name) != null), Is.EqualTo(all));
        Directory.Delete(folder, recursive: true);
        return damage;
    }

    static byte[] Texts(string bundle)
    {
        var writer = new BundleWriter(bundle);
        writer.Add("credits", "All of us");
        return writer.ToBytes();
    }

    /// <summary>Somebody has swapped two files, or copied one over the other.</summary>
    [TestCase("items", "skills", ExpectedResult = new[] { "items.bundle is damaged: it holds the content of \"skills\"", "skills.bundle is damaged: it holds the content of \"items\"" })]
    [TestCase("skills", "skills", ExpectedResult = new[] { "items.bundle is damaged: it holds the content of \"skills\"" })]
    public string[] ABundleIsWhatItsNameSays(string inSkills, string inItems)
    {
        string folder = Directory.CreateTempSubdirectory("korvessa").FullName;
        foreach (var (name, content) in new[] { ("skills", inSkills), ("items", inItems), ("desktop", "desktop") })
            File.WriteAllBytes($"{folder}/{name}.bundle", Texts(content));
        var source = new BundleSource(folder);
        Assert.That(() => source.Read("items", "credits"), Throws.InstanceOf<IOException>(), "the game takes it");
        string[] faults = [.. source.FindFaults().Select(fault => fault[(folder.Length + 1)..])];
        Directory.Delete(folder, recursive: true);
        return faults;
    }
}
