using System.Text.Json;
using Korvessa.Content;

namespace Korvessa.Tests;

public class TranslationsTests
{
    string folder = "";

    [SetUp]
    public void Open() => folder = Directory.CreateTempSubdirectory("korvessa").FullName;

    [TearDown]
    public void Clean() => Directory.Delete(folder, recursive: true);

    void Write(string lang, params (string key, string text)[] texts)
    {
        Directory.CreateDirectory($"{folder}/translation/{lang}");
        File.WriteAllText($"{folder}/translation/{lang}/all.json", JsonSerializer.Serialize(texts.ToDictionary(text => text.key, text => text.text)));
        File.WriteAllText($"{folder}/translation/{lang}/words.txt", "# what holds\nKriegerbande: Trupp* Schar\n");
    }

    static readonly (string, string) value = ("t.stat.label.weaponskill", "Nahkampf");

    static IEnumerable<TestCaseData> Texts()
    {
        yield return Case("the warband waits", null).Returns("""de: "t.new" is missing: the warband waits""");
        yield return Case("Wait by the fire, __name__", "Warte by the fire, __name__").Returns("""de: "t.new" is still English: "by the fire" """.TrimEnd());
        yield return Case("Ask __name__ by the fire", "Frag __name__ by the Feuer").Returns(""); // two are often a name
        yield return Case("The warband", "Der Trupp").Returns("""de: "t.new" says "Trupp"; everywhere else that is "Kriegerbande" """.TrimEnd());
        yield return Case("The warband", "Die Kriegerbande ist scharf").Returns("");
        yield return Case("Weapon Skill +__bonus__%", "Kampfkunst +__bonus__%").Returns(
            """de: "t.new" lacks "Nahkampf +__bonus__%", as the sheet calls it: "Kampfkunst +__bonus__%" """.TrimEnd());
        yield return Case("All get +5 Weapon Skill", "Alle: Nahkampf +5").Returns("");
        yield return Case("Hello __name__", "Hallo").Returns("""de: "t.new" has the places , but in English __name__""");

        static TestCaseData Case(string english, string? german) => new(english, german);
    }

    [TestCaseSource(nameof(Texts))]
    public string PackingNamesWhatALanguageGetsWrong(string english, string? german)
    {
        foreach (string lang in Localisation.available)
            Write(lang, lang == "en" ? [("t.stat.label.weaponskill", "Weapon Skill"), ("t.new", english)]
                : german == null && lang == "de" ? [value] : [value, ("t.new", lang == "de" ? german! : english.Replace(' ', '-'))]);
        return string.Join("; ", Unfinished().Where(line => line.StartsWith("de: ")));
    }

    /// <summary>What the packed texts say is still to be done, and packing in a line.</summary>
    IEnumerable<string> Unfinished()
    {
        var packer = new Packer(folder, $"{folder}/bundles", new Translations());
        Assert.That(packer.Pack(), Is.Empty, "whoever writes in one language can go on");
        var bundles = new BundleSource($"{folder}/bundles");
        string[] lines = bundles.NamesIn("translation").Contains("unfinished") ? ((TextAsset)bundles.Read("translation", "unfinished")!).text.Split('\n') : [];
        Assert.That(packer.Remarks, Has.Count.EqualTo(lines.Length > 0 ? 1 : 0));
        return lines;
    }

    /// <summary>A translation that isn't there, and one that was made for another English text.</summary>
    [Test]
    public void EnglishStandsInForWhatALanguageLacks()
    {
        foreach (string lang in Localisation.available)
            Write(lang, lang == "en" ? [("t.old", "Hello __name__"), ("t.new", "Loud boots")] : [("t.old", "Hallo")]);
        Assert.That(Unfinished(), Has.Exactly(2 * (Localisation.available.Length - 1)).Items);

        using var world = new World { bundles = new BundleSource($"{folder}/bundles") };
        Localisation.Init();
        var loading = world.tasks.Start(Localisation.Load());
        Assert.That(world.RunUntil(() => loading.IsDone, seconds: 1));
        Localisation.SetLanguage("de");
        Assert.That(world.RunUntil(() => Localisation.CurrentLang == "de", seconds: 1));
        Assert.That(Localisation.GetString("t.new") + Localisation.GetString("t.old", ("name", "Brom")), Is.EqualTo("Loud bootsHello Brom"));
    }

    /// <summary>A "~" stands for a blank at which no line ends.</summary>
    [TestCase("fr", "Qui ? Moi : « Non ! »", ExpectedResult = "Qui~? Moi~: «~Non~!~»")]
    [TestCase("ru", "Он — там", ExpectedResult = "Он~— там")]
    [TestCase("pl", "Klany z Carrowfell i w domu", ExpectedResult = "Klany z~Carrowfell i~w~domu")]
    [TestCase("de", "Um __gain__ % oder 5 %, wer ?", ExpectedResult = "Um __gain__~% oder 5~%, wer ?")]
    public string WhatBelongsTogetherStaysOnOneLine(string lang, string text)
    {
        foreach (string other in Localisation.available) Write(other, ("t.a", other != "en" ? text : text.Contains("__gain__") ? "__gain__" : "Yes"));
        new Packer(folder, $"{folder}/bundles", new Translations()).Pack();
        var table = (TranslationTable)new BundleSource($"{folder}/bundles").Read("translation", "translation_" + lang)!;
        return table.texts["t.a"].Replace('\u00A0', '~');
    }
}
