namespace Korvessa.Tests;

public class LocalisationTests
{
    static World Start(string lang = "en", string channel = "local")
    {
        var texts = new BundleWriter("translation");
        Add("en", ("t.greeting", "Hello"), ("t.item.long.sword", "Long sword"), ("t.found", "__name__ finds __gold__ gold, __name__"), ("t.hidden", "Here"),
            ("t.knock", "Who is there?"), ("t.knock.2", "Who knocks?"), ("t.knock.3", "Again?"));
        Add("fr", ("t.greeting", "Bonjour"), ("t.hidden", ""));
        Add("de", ("t.greeting", "Hallo"));
        texts.Add("translation_ru", "translation", "cut"u8.ToArray());
        var world = new World();
        world.bundles.Add(texts);
        CurrentBundleVersion.Use(channel: channel);
        _ = GameSettings.Instance;
        GameSettings.SetString("lang", lang);
        Localisation.Init();
        var loading = world.tasks.Start(Localisation.Load());
        Assert.That(world.RunUntil(() => loading.IsDone, seconds: 1));
        return world;

        void Add(string lang, params (string key, string text)[] lines) =>
            texts.Add("translation_" + lang, new TranslationTable { texts = lines.ToDictionary(line => line.key, line => line.text) });
    }

    [TestCase("fr", "local", "t.greeting", ExpectedResult = "Bonjour")]
    [TestCase("fr", "local", "t_item_long_sword", ExpectedResult = "Long sword")]
    [TestCase("xx", "local", "t.greeting", ExpectedResult = "Hello")]
    [TestCase("fr", "local", "t.lost_key", ExpectedResult = "MISSING: t.lost_key")]
    [TestCase("fr", "beta", "t.lost_key", ExpectedResult = "")]
    [TestCase("fr", "prod", "t.hidden", ExpectedResult = "")]
    public string FindsTextsByKey(string lang, string channel, string key)
    {
        using var world = Start(lang, channel);
        return Localisation.GetString(key);
    }

    [Test]
    public void FillsThePlacesOneAfterAnother()
    {
        using var world = Start();
        Assert.That(Localisation.GetString("t.found", ("name", "__gold__"), ("gold", -12)), Is.EqualTo("-12 finds -12 gold, -12"));
        Assert.That(Localisation.GetString("t.found", ("gold", 1.5f)), Is.EqualTo("__name__ finds 1.5 gold, __name__"));
    }

    /// <summary>The player's language may lack the newest wording, and the text may have but one.</summary>
    [TestCase("t.greeting", ExpectedResult = "t.greeting t.greeting t.greeting")]
    [TestCase("t.knock", ExpectedResult = "t.knock t.knock.2 t.knock.3 t.knock")]
    public string WordingsTakeTurns(string key)
    {
        using var world = Start("fr");
        return string.Join(' ', Enumerable.Range(0, key == "t.knock" ? 4 : 3).Select(_ => Wordings.Next(key)));
    }

    [Test]
    public void TheLastChoiceWinsEvenIfItsTableIsThereFirst()
    {
        using var world = Start();
        int switches = 0;
        Localisation.Instance!.Switched += () => switches++;
        Localisation.SetLanguage("fr");
        Localisation.SetLanguage("de");
        world.Run(frames: 3);
        Assert.That((Localisation.GetString("t.greeting"), GameSettings.GetString("lang", ""), switches), Is.EqualTo(("Hallo", "de", 1)));
        Localisation.SetLanguage("fr");
        Localisation.SetLanguage("de"); // back to what is shown
        world.Run(frames: 3);
        Assert.That((Localisation.GetString("t.greeting"), switches), Is.EqualTo(("Hallo", 1)));
    }

    [TestCase("ru")] // damaged
    [TestCase("pl")] // missing
    public void WithoutATableAllStaysAsItWas(string lang)
    {
        using var world = Start("fr");
        Localisation.SetLanguage(lang);
        world.Run(frames: 3);
        Assert.That((Localisation.GetString("t.greeting"), Localisation.CurrentLang, GameSettings.GetString("lang", "")), Is.EqualTo(("Bonjour", "fr", "fr")));
        Assert.That(world.log.Errors, Does.Contain("failed to load translation_" + lang));
    }
}
