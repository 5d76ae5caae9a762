/*
 * Plays one touch on a warrior's figure with real mouse input: a sideways pull must turn it and
 * let it turn back, and a click must open the warrior's page. The test starts the game, founds a
 * three-strong warband and opens its page before the hands touch anything. The helpers share the
 * world and window fields, which hold live objects only inside the test's using blocks.
 */
using Korvessa.Engine.Desktop;

namespace Korvessa.Tests;

/// <summary>The people in the camp, in a real player's hand.</summary>
[NonParallelizable]
public class FigureTouchTests
{
    World world = null!;
    Window window = null!;

    [Test]
    public void APullTurnsAFigureAndATapVisitsIt()
    {
        using (world = new World { bundles = BundleSource.Shipped() })
        {
            GameInterface.Prepare(world);
            using (window = Window.Open("Korvessa"))
            {
                var game = GameController.Instance;
                var starting = game.Start(game.Init());
                world.RunUntil(() => starting.IsDone, seconds: 60);
                var founding = new Founding("vandmark", seed: 4) { size = 3 };
                starting = world.tasks.Start(founding.Run());
                world.RunUntil(() => starting.IsDone, seconds: 60);
                game.activeWarband = founding.Warband;
                Open("warband");
                using var hands = new RealHands("Korvessa");
                PullAndTap(hands, game.activeWarband!.characters[2]);
            }
        }
    }

    void PullAndTap(RealHands hands, CharacterData warrior)
    {
        // While the lineup or the warrior's place is missing, the chain gives null, and null ==
        // true is false, so the wait goes on.
        window.Until(world, () => world.Find<Lineup>()?.PlaceOf(warrior)?.loaded == true);
        var figure = world.Find<Lineup>()!.PlaceOf(warrior)!;
        // Aims 1.8 above the figure's foot point, projected to pixels. The same pixel serves the
        // later click.
        var chest = world.Find<DriftingEye>()!.Need<Camera>().ToScreen(figure.Host.Position + new Vector3(0, 1.8f, 0));
        float before = figure.Host.Yaw;
        hands.Pull((int)chest.X, (int)chest.Y, by: 80, LittleWhile);
        Assert.That(Math.Abs(figure.Host.Yaw - before), Is.GreaterThan(30));
        Assert.That(MenuSystem.GetActiveMenuScreenName(), Is.EqualTo("warband"), "a pull is no tap");
        world.Run(seconds: 3);
        // The angle must be back within 0.1 before the click is tried.
        Assert.That(figure.Host.Yaw, Is.EqualTo(before).Within(0.1f), "it never turned back");

        hands.Click((int)chest.X, (int)chest.Y, LittleWhile);
        Arrive("equip");
        Assert.That(MenuSystem.SelectedCharacter, Is.EqualTo(warrior));
    }

    void LittleWhile() => window.Pass(world, frames: 2);

    void Open(string page)
    {
        MenuSystem.LoadMenuScreen(page, record: true);
        Arrive(page);
    }

    /// <summary>
    /// The name alone is not enough: loading must have ended and the page must be ready.
    /// </summary>
    void Arrive(string page) =>
        window.Until(world, () => MenuSystem.GetActiveMenuScreenName() == page && !LevelManager.loading && world.Find<Page>() is { IsReady: true });
}
