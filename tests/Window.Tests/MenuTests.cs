/*
 * Drives the main menu through real key strokes and a real click, and checks that both open the
 * question about quitting. The text is looked up once the menu shows, then asked for after each
 * gesture. Escape must close the question in between, or the mouse check would pass on the one the
 * keys opened.
 */
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>The menu as a player meets it: with a keyboard, a mouse and eyes.</summary>
[NonParallelizable]
public class MenuTests
{
    const nuint Down = 0xFF54, Enter = 0xFF0D, Escape = 0xFF1B;

    [Test]
    public void KeysAndMouseReachTheButtons()
    {
        using var world = new World { bundles = BundleSource.Shipped() };
        GameInterface.Prepare(world);
        using var window = Window.Open("Korvessa");
        world.tasks.Start(Begin());
        window.Until(world, () => world.Shows("t.menu.quit"));
        window.Pass(world, frames: 20);

        string question = Localisation.GetString("t.dialog.quit");
        using var hands = new RealHands("Korvessa");
        void LittleWhile() => window.Pass(world, frames: 4);
        // Four strikes move the focus three buttons down, as the first moves nothing.
        for (int i = 0; i < 4; i++) hands.Strike(Down, LittleWhile); // the first only shows where the focus is
        hands.Strike(Enter, LittleWhile);
        Assert.That(world.Shows(question), "the keys did not open the question");
        window.Keep(world, "quit.png");
        hands.Strike(Escape, LittleWhile);
        window.Pass(world, frames: 10);
        Assert.That(world.Shows(question), Is.False);

        // A fixed pixel, which must lie on the quit button; moving the menu or changing the
        // window's size can break this.
        hands.Click(200, 400, LittleWhile);
        Assert.That(world.Shows(question), "the mouse did not open the question");

        // The texts are loaded first, then the diorama, then the menu over it. The last load isn't
        // waited for here, so the test itself waits for the quit button.
        IEnumerator<Wait> Begin()
        {
            yield return Wait.For(Localisation.Load());
            yield return Wait.For(world.LoadScene("road_to_korvessa_diorama")!);
            world.LoadScene("menu", over: true);
        }
    }
}
