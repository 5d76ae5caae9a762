namespace Korvessa.Tests;

/// <summary>Somebody who has never seen the game, and strikes the key that every lesson shows him.</summary>
sealed class Newcomer(World world, string faction, string lang)
{
    const double MostSeconds = 600;

    readonly List<string> pages = [];

    internal void PlayUntil(Func<bool> isOver)
    {
        double start = world.clock.Time;
        while (!isOver())
        {
            if (world.clock.Time - start > MostSeconds) Assert.Fail($"it never came to that; the way was {string.Join(", ", pages)}, and now there is {Seen()}");
            Read();
            Act();
            world.Run(seconds: 0.5f);
        }
    }

    string Seen() => string.Join(", ", world.Scenes.Select(scene => scene.Name)) + (TutorialSequence.Instance?.Marked is { } place ? $" with a mark at {place}" : "");

    /// <summary>All words have to be there, and to have room.</summary>
    void Read()
    {
        string page = MenuSystem.GetActiveMenuScreenName();
        if (page != "" && pages.LastOrDefault() != page) pages.Add(page);
        if (LevelManager.loading || page == "") return;
        Assert.That(world.Shows("MISSING"), Is.False, page);
        Assert.That(world.UnreadableTexts(Display.Smallest).Except(Names()), Is.Empty, page);
    }

    /// <summary>Chance makes some of them too long for a card.</summary>
    static IEnumerable<string> Names() =>
        GameController.GetActiveWarband() is { } warband ? warband.characters.Concat(warband.Hires).Select(warrior => warrior.GetName()) : [];

    void Act()
    {
        if (Localisation.CurrentLang != lang && pages.LastOrDefault() == "intro") Localisation.SetLanguage(lang);
        if (pages.LastOrDefault() == "faction" && world.Shows("t.faction.button.found") && !world.Find<FadeCover>().Exists())
        {
            world.Press("t.warband.label." + faction);
            world.Press("t.faction.button.found");
        }
        else if (world.Shows("t.intro.skip")) world.Press("t.intro.skip");
        else Strike(Key.Enter);
    }

    internal void Strike(Key key)
    {
        foreach (bool isDown in new[] { true, false })
        {
            world.Part<Input>().ReportKey(key, isDown);
            world.Run(frames: 1);
        }
    }
}
