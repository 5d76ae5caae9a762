namespace Korvessa.Tests;

public class StartScreenTests
{
    [Test]
    public void EveryLanguageHasRoom([ValueSource(typeof(Localisation), nameof(Localisation.available))] string lang)
    {
        using var world = new World { bundles = RealContent.Bundles("fonts", "icons", "interface", "translation") };
        GameInterface.Prepare(world);
        world.tasks.Start(Localisation.Load());
        world.Run(seconds: 1);
        Localisation.SetLanguage(lang);
        world.Run(seconds: 1);
        Assert.That(Localisation.CurrentLang, Is.EqualTo(lang));
        var page = world.Open(new StartScreen());
        Assert.That(world.RunUntil(() => page.IsReady, seconds: 5));
        world.Run(seconds: 1);
        Assert.That(world.CutTexts(new(1024, 576)).Concat(world.CutTexts(new(3840, 2160))), Is.Empty);

        world.Press("t.menu.quit");
        world.Run(seconds: 1);
        Assert.That(world.CutTexts(new(1024, 576)), Is.Empty);
    }
}
