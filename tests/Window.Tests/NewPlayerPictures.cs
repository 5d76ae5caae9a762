/*
 * Walks a new player's path from the title through the language choice, story and faction to the
 * camp and its load page, keeping pictures on the way. Each step presses a button by its text and
 * waits for what follows, so the order is that of the game and no step can be left out alone.
 * Nothing is measured; a case fails when a wait or a press does.
 */
using Korvessa.Engine.Desktop;
using Raylib_cs;

namespace Korvessa.Tests;

/// <summary>The way of a new player in pictures, for eyes, in windows of several shapes.</summary>
[NonParallelizable]
public class NewPlayerPictures
{
    [TestCase(1280, 720, "en")]
    [TestCase(1024, 576, "de")]
    [TestCase(1024, 576, "ru")]
    [TestCase(2560, 1080, "en")]
    public void FromTheTitleToTheCamp(int width, int height, string lang)
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        Raylib.SetWindowSize(width, height);
        // Width and language are both in the name, or the two cases 1024 wide would overwrite each
        // other.
        void Keep(string name) => window.Keep(world, $"menus {width} {lang} {name}.png");
        // Waits for the page, gives it 30 more frames and then keeps it under its own name.
        void Arrive(string page)
        {
            window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
            window.Pass(world, frames: 30);
            Keep(page);
        }

        world.LoadScene("entry");
        Arrive("start");
        world.Press("t.label.click");
        Arrive("intro");
        Localisation.SetLanguage(lang);
        window.Pass(world, frames: 4);
        // The button carries the language's name in that language. A new test case needs its own
        // arm here, or English is pressed.
        world.Press(lang switch { "de" => "Deutsch", "ru" => "Русский", _ => "English" });
        for (int shot = 1; shot <= 4; shot++)
        {
            // Each part of the story is awaited by its own text, since the parts follow without a
            // press.
            window.Until(world, () => world.Shows($"t.intro.text.{shot}"));
            window.Pass(world, frames: 50);
            Keep($"story {shot}");
        }
        Arrive("faction");
        world.Press("t.warband.label.undead");
        window.Pass(world, frames: 30);
        Keep("faction undead");
        world.Press("t.faction.button.found");
        Arrive("warband");
        world.Press("t.camp.menu");
        Arrive("menu");
        world.Press("t.menu.load");
        Arrive("load");
        world.Press("t.load.button.delete");
        window.Pass(world, frames: 20);
        Keep("delete");
    }
}
